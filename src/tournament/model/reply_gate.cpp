/*
 * Turns a reply's error code into a go-ahead, leaving any message to commands::IsError.
 */
#include "tournament/model/reply_gate.h"

#include "commands/boxes.h"

namespace tournament {

bool Accepted(packets::_e_lcs_err_t code) { return !commands::IsError(code, "Velmora_PacketCallback"); }

}  // namespace tournament
