// What the lobby server says of the machines without being asked.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "engine/ui/ui.h"
#include "lobby/home/home_channels.h"
#include "slots/host/list/slot_rows.h"

namespace slots {
namespace {

using namespace packets;
using commands::For;

const commands::Rows rows{
    For<P_SLOT_INFO_LIST_RENEWAL_INFO>().Does(AskForMachines),
    For<P_SLOT_LOSS_LIMIT_INFO>().ToWindows().Does([](const P_SLOT_LOSS_LIMIT_INFO& info) {
        app::SignalManager::Instance()->EmitSlotLossLimitInfo(info);
    }),
    For<P_SLOT_UN_PROCEED_INFO>().ToWindows().Does([](const P_SLOT_UN_PROCEED_INFO& info) {
        app::SignalManager::Instance()->EmitSlotUnproceedInfo(info);
    }),
};

}  // namespace

void AskForMachines() {
    P_SLOT_INFO_LIST_REQ request;
    request.user_no = uint64(app::AccountManager::Instance()->userNumber);
    const auto take = [](const P_SLOT_INFO_LIST_RES* reply) {
        if (!reply || !Succeeded(reply->err)) return lobby::SlotListFailed.Raise();
        app::DataManager::Instance()->SlotListInfo = reply->slot_infos;
        lobby::SlotListCame.Raise(reply->slot_infos);
    };
    const auto commands = commands::CommandManager::Instance().Get();
    const bool asked_for = engine::Ui::Get().input.Handling();  // nobody waits for one that has changed
    asked_for ? session::Send(request, commands, take) : session::SendQuietly(request, commands, take);
}

}  // namespace slots
