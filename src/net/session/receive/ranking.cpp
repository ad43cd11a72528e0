/*
 * Lists two notices that both keep the overlay and set neither a command nor a label.
 */
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts ranking_rows{
    On<P_PUB_NOTIFY>().KeepsOverlay(),
    On<P_PUB_Schedule_Status_NOTIFY>().KeepsOverlay(),
};

}  // namespace
}  // namespace session
