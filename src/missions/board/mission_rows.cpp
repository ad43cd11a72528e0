// What the replies about missions do.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "missions/model/mission_board.h"
#include "net/packets/lobby/system/lobby.h"

namespace missions {
namespace {

using namespace packets;
using commands::For;
using Collected = MissionBoard::Collected;

// The board learns of it first, as the page may be waiting for that.
template <class P>
auto CollectionRow(Collected what, const char* toast) {
    const auto note = [what](bool success) { MissionBoard::Instance()->OnCollected(what, success); };
    return For<P>().OnError([note] { note(false); }).Does([note, toast](const P& reply) {
        for (const _s_mission_reward_collect_info& gained : reply.lists)
            app::AccountManager::Instance()->SetCurrency(gained.currency, gained.reward_collect_after,
                                                         gained.sequence);
        app::SignalManager::Instance()->EmitUpdateGold();
        note(true);
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text(toast), 0.5,
                                                     app::Toast::Icon::Check);
        session::Send(P_Get_Lobby_Info_REQ{});
    });
}

const commands::Rows mission_rows{
    For<P_Mission_List_RES>()
        .OnError([] { MissionBoard::Instance()->OnListRefused(); })
        .Does([](const P_Mission_List_RES& reply) { MissionBoard::Instance()->OnList(reply); }),
    CollectionRow<P_Mission_Reward_Collect_RES>(Collected::One, "inbox_gift_reception"),
    CollectionRow<P_Mission_Reward_Collect_All_RES>(Collected::All, "inbox_gift_reception_all"),
    CollectionRow<P_Mission_Progress_Reward_Collect_RES>(Collected::Prize, "krv_pc_mission_recieve_all"),
};

}  // namespace
}  // namespace missions
