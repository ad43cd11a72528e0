/*
 * Sets how slot packets are received, with many answers marked Empty.
 */
#include "net/packets/lobby/slot/slots.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// P_SLOT_UN_PROCEED_INFO ends in INFO, but its command and label add _RES. The list's label has a
// space after "packet", not an underscore.
const Receipts slot_rows{
    On<P_SLOT_INFO_LIST_RES>().Drop().KeepsOverlay().ThenHandler().Label("packet {}"),
    On<P_SLOT_ENTER_RES>().Empty(),
    On<P_SLOT_BUYIN_RES>().Empty(),
    On<P_SLOT_BET_RES>().Empty(),
    On<P_SLOT_SPIN_RES>().Empty(),
    On<P_SLOT_CHOICE_RES>().Empty(),
    On<P_SLOT_SPECIAL_RES>().Empty(),
    On<P_SLOT_LEAVE_RES>().Empty(),
    On<P_SLOT_UN_PROCEED_INFO>().Command("Cmd_P_SLOT_UN_PROCEED_INFO_RES").Label("packet_{}_RES"),
    On<P_SLOT_LOSS_LIMIT_RES>().Drop(),
};

}  // namespace
}  // namespace session
