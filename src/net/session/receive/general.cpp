#include "net/packets/game/connection.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts general_rows{
    On<P_GENERAL_Rank_Change_NOTI>(),
};

}  // namespace
}  // namespace session
