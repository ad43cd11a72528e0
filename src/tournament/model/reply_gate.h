#pragma once

#include "net/packets/shared/errors.h"

namespace tournament {

// Tells the player of an error, where it has a text. An error without one is still no success.
bool Accepted(packets::_e_lcs_err_t code);

// The first line of a reply handler; the session has hidden the overlay and read the reply by then.
//
//     Send(request, this, [this](const P_X_RES& reply) {
//         if (!Accepted(reply)) return;
template <class Reply>
requires requires(Reply reply) { reply.errCd; }
bool Accepted(const Reply& reply) { return Accepted(reply.errCd); }

}  // namespace tournament
