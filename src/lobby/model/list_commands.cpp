// The packets of the ring-game lists. Each list has a start, which may be refused, pushes, and an end.
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "lobby/model/group_feed.h"
#include "lobby/model/return_to_tables.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/ring/lists.h"

namespace lobby {
namespace {

using namespace packets;
using app::SignalManager;
using commands::For;

// The game room has a list of tables of its own.
void RouteTables(const P_RingGame_Table_Change_INFO& push) {
    const ui::SceneType scene = app::SceneManager::Instance()->GetCurrentSceneType();
    if (scene == ui::SceneType::GameRoom) SignalManager::Instance()->EmitUpdateTableInfo(push);
    if (scene == ui::SceneType::Lobby) SignalManager::Instance()->EmitUpdateTableListInfo(push);
}

bool HasNobodyAsked(const P_RingGame_Table_detail_Info_Start_RES& reply) {
    return !Succeeded(reply.errorCode) && IsSeatKept(reply.table_no);
}

const commands::Rows list_rows{
    For<P_RingGame_Group_Info_Start_RES>().First(
        [](const P_RingGame_Group_Info_Start_RES& reply) { GroupFeed::Instance()->OnStarted(reply); }),
    For<P_RingGame_Group_Change_INFO>().Does([](const P_RingGame_Group_Change_INFO& push) {
        SignalManager::Instance()->EmitUpdateGroupListInfo(push);
    }),
    For<P_RingGame_Group_Info_End_RES>().IgnoresErrors(),

    For<P_RingGame_Table_Info_Start_RES>(),
    For<P_RingGame_Table_Change_INFO>().Does(RouteTables),
    For<P_RingGame_Table_Info_End_RES>().IgnoresErrors(),

    For<P_RingGame_Table_detail_Info_Start_RES>().First(HasNobodyAsked),
    For<P_RingGame_Table_detail_Change_INFO>().Does([](const P_RingGame_Table_detail_Change_INFO& push) {
        SignalManager::Instance()->EmitUpdateTableUserInfo(push);
    }),
    For<P_RingGame_Table_detail_Info_End_RES>().IgnoresErrors(),

    For<P_Game_Option_List_INFO>().Stores(&P_Game_Option_List_INFO::_gameOptionList,
                                          &app::DataManager::GameOptions),
};

}  // namespace
}  // namespace lobby
