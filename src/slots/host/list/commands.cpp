// What the lobby server says of the machines without being asked.
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "lobby/model/slot_list.h"
#include "net/packets/lobby/slot/slots.h"

namespace slots {
namespace {

using namespace packets;
using commands::For;

const commands::Rows rows{
    For<P_SLOT_INFO_LIST_RENEWAL_INFO>().Does(lobby::RefreshSlotList),
    For<P_SLOT_LOSS_LIMIT_INFO>().ToWindows().Does([](const P_SLOT_LOSS_LIMIT_INFO& info) {
        app::SignalManager::Instance()->EmitSlotLossLimitInfo(info);
    }),
    For<P_SLOT_UN_PROCEED_INFO>().ToWindows().Does([](const P_SLOT_UN_PROCEED_INFO& info) {
        app::SignalManager::Instance()->EmitSlotUnproceedInfo(info);
    }),
};

}  // namespace
}  // namespace slots
