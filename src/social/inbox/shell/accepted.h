#pragma once

#include "app/text/errors.h"
#include "net/packets/core/record.h"

namespace social {

// Whether a question was answered: null stands for no reply. The player is told of a refusal.
template <class Reply>
bool Accepted(const Reply* reply) {
    if (!reply || Succeeded(reply->errCd)) return reply;
    app::ShowError(reply->errCd, packets::NameOf(packets::TypeOf<Reply>::value));
    return false;
}

}  // namespace social
