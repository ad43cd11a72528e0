#include "net/packets/lobby/ring/lists.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts messages_rows{
    On<P_RingGame_Recommend_Config_INFO>(),
};

}  // namespace
}  // namespace session
