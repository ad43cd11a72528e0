#include "lobby/model/slot_list.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/last_played_game.h"
#include "engine/ui/ui.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/session/send.h"

namespace lobby {
namespace {

using namespace packets;
using app::DataManager;

struct Manner {
    bool keeps_old = false;  // if it fails; also for what comes unasked until the next call
    bool quiet = false;
};

void Ask(Manner manner) {
    const auto take = [keeps_old = manner.keeps_old](const P_SLOT_INFO_LIST_RES* reply) {
        auto& machines = DataManager::Instance()->SlotListInfo;
        if (!keeps_old) machines.clear();
        if (!reply || !Succeeded(reply->err)) return SlotListFailed.Raise();
        machines = reply->slot_infos;
        if (reply->last_play_slot_no != 0)
            app::LastPlayedGameManager::Instance()->SaveLastPlayedSlotGame(int(reply->last_play_slot_no));
        SlotListCame.Raise(machines);
    };
    P_SLOT_INFO_LIST_REQ request;
    request.user_no = uint64(app::AccountManager::Instance()->userNumber);
    session::Send(request, DataManager::Instance().Get(), take, manner.quiet);
}

}  // namespace

void LoadSlotList() { Ask({}); }

// Nobody waits for a list that the server has changed.
void RefreshSlotList() { Ask({.keeps_old = true, .quiet = !engine::Ui::Get().input.Handling()}); }

}  // namespace lobby
