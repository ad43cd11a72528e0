// What the replies about missions do, beside what the MissionBoard takes from them.
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/lobby.h"

namespace missions {
namespace {

using namespace packets;
using commands::For;

// Also for a reply that came too late for the page.
template <class P>
auto CollectionRow(const char* toast) {
    return For<P>().Does([toast](const P& reply) {
        for (const _s_mission_reward_collect_info& gained : reply.lists)
            app::AccountManager::Instance()->SetCurrency(gained.currency, gained.reward_collect_after,
                                                         gained.sequence);
        app::SignalManager::Instance()->EmitUpdateGold();
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text(toast), 0.5,
                                                     app::Toast::Icon::Check);
        session::Send(P_Get_Lobby_Info_REQ{});
    });
}

const commands::Rows mission_rows{
    For<P_Mission_List_RES>(),
    CollectionRow<P_Mission_Reward_Collect_RES>("inbox_gift_reception"),
    CollectionRow<P_Mission_Reward_Collect_All_RES>("inbox_gift_reception_all"),
    CollectionRow<P_Mission_Progress_Reward_Collect_RES>("krv_pc_mission_recieve_all"),
};

}  // namespace
}  // namespace missions
