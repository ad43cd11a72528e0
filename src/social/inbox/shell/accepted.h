#pragma once

#include "commands/boxes.h"
#include "net/packets/core/record.h"

namespace social {

// Whether a question was answered: null stands for no reply. The player is told of a refusal.
template <class Reply>
bool Accepted(const Reply* reply) {
    return reply && !commands::IsError(reply->errCd, packets::NameOf(packets::TypeOf<Reply>::value));
}

}  // namespace social
