// What the lobby server says of the machines without being asked.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "engine/ui/ui.h"
#include "lobby/home/home_channels.h"
#include "slots/host/list/slot_rows.h"

namespace slots {
namespace {

using namespace packets;
using commands::For;

// Takes the list that was asked for again.
class ListKeeper : public engine::Component {
public:
    static ListKeeper& Instance() {
        static engine::Ref<ListKeeper> instance;
        if (!instance) instance = &engine::World::Get().ServiceRoot().AddChild("slot list").Add<ListKeeper>();
        return *instance;
    }
    void AskAgain() {
        P_SLOT_INFO_LIST_REQ request;
        request.user_no = uint64(app::AccountManager::Instance()->userNumber);
        // Nobody waits for a list that the server has changed.
        const session::Handler handler = session::HandlerOf(this, &ListKeeper::OnList);
        session::SendRequest(session::kLobby, request, P_SLOT_INFO_LIST_REQ::kPid, &handler,
                             !engine::Ui::Get().input.Handling());
    }

private:
    void OnList(const P_SLOT_INFO_LIST_RES* reply) {
        if (!reply || !Succeeded(reply->err)) return lobby::SlotListFailed.Raise();
        app::DataManager::Instance()->SlotListInfo = reply->slot_infos;
        lobby::SlotListCame.Raise(reply->slot_infos);
    }
    EXPOSE(ListKeeper)
};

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

void AskForMachines() { ListKeeper::Instance().AskAgain(); }

}  // namespace slots
