// What the lobby server says of other players' spin-and-goes.
#include "app/account/account_manager.h"
#include "commands/command_row.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/spin/lobby/top_spiner_board.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;
using table::PcLobby;

// A game counts as the player's own if the player is in its list or its table is open here.
// PcLobby is set in the PC program alone; elsewhere the table model is asked instead.
bool IsOthersGame(const P_PNG_Multiple_INFO& info) {
    const int64 me = app::AccountManager::Instance()->userNumber;
    if (std::ranges::count(info.list_data, me, &_s_multiple_info_data::user_no) > 0) return false;
    return PcLobby ? !PcLobby->IsOpenedTable(info.table_no)
                   : !table::TableInfoManager::Instance()->IsExistTableNumbur(info.table_no);
}

// The PC program tells it once, where the player is. No window comes forward for it.
void AnnounceMultiple(std::shared_ptr<const P_PNG_Multiple_INFO> info) {
    const ui::SceneType scene = ui::Host().Scene();
    if (!IsOthersGame(*info) || scene == ui::SceneType::Intro) return;
    if (PcLobby) {
        // A player at a table gets the news in that table's window, and the lobby then shows
        // nothing.
        if (const auto window = PcLobby->TableOfPlayer())
            return commands::PcWindows::OfLobby()->Send(*info, *window);
        ui::ShowSpinAndGoBroadcastPopup(info);
    } else if (scene != ui::SceneType::Slot && scene != ui::SceneType::SlotEnd) {
        ui::PopupManager::Instance()->ShowBroadcastToast(*info, 2.5);
    }
}

// Serves the live and the ended games, whose row types differ but can both be made into
// TopSpinerTotalData. The signal is raised once, after the last row, so that listeners find the
// whole batch.
template <class Games>
void AddTopSpiners(const Games& games) {
    for (const auto& game : games)
        SpinAndGoManager::Instance()->AddTopSpinerTotalData(TopSpinerTotalData(game));
    TopSpinerBoard::RowsArrived.Raise();
}

void TakeLiveSpiners(const P_PNG_Top_Spiner_Live_INFO& info) {
    // The reference is to the model's own copy, so the sorting below orders the list that the
    // model keeps and leaves the packet as it came.
    auto& games = SpinAndGoManager::Instance()->_topSpinerLiveList = info.datas;
    // The highest multiple comes first, and among equal multiples the highest total: (100, 500),
    // (100, 200), (10, 900). Full ties keep the server's order.
    std::ranges::stable_sort(games, std::greater(),
                             [](const auto& game) { return std::pair(game.mutiple, game.total_reward); });
    AddTopSpiners(games);
}

void TakeEndedSpiners(const P_PNG_Top_Spiner_END_INFO& info) {
    SpinAndGoManager::Instance()->_topSpinerEndList = info.datas;
    AddTopSpiners(info.datas);
}

const commands::Rows spin_lobby_rows{
    For<P_PNG_Multiple_INFO>().Does(AnnounceMultiple),
    For<P_PNG_Top_Spiner_Live_INFO>().Does(TakeLiveSpiners),
    For<P_PNG_Top_Spiner_END_INFO>().Does(TakeEndedSpiners),
};

}  // namespace
}  // namespace tournament
