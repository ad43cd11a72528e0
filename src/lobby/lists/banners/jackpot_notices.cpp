// Somebody has won a jackpot at another table.
#include "app/account/account_manager.h"
#include "commands/command_row.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using namespace packets;
using commands::For;
using table::PcLobby;
using ui::SceneType;
using Win = P_RingGame_Jackpot_Winner_Prize_INFO;
using BadBeat = P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO;

// An open table shows its own jackpot.
template <class Notice>
bool IsNews(const Notice& info) {
    const bool at_open_table = PcLobby
                                   ? PcLobby->IsOpenedTable(info.table_no)
                                   : table::TableInfoManager::Instance()->IsExistTableNumbur(info.table_no);
    return info.user_no != app::AccountManager::Instance()->userNumber && !at_open_table &&
           ui::Host().Scene() != SceneType::Intro;
}

// The PC program tells it once, where the player is. No window comes forward for it.
template <class Notice>
void Announce(const Notice& info) {
    if (!IsNews(info)) return;
    if (PcLobby) {
        if (const auto window = PcLobby->TableOfPlayer())
            return commands::PcWindows::OfLobby()->Send(info, *window);
    } else if (ui::Host().Scene() == SceneType::Slot || ui::Host().Scene() == SceneType::SlotEnd) {
        return;
    }
    ui::PopupManager::Instance()->ShowBroadcastToast(info, 2.5);
}

// The jackpot in its banner has shrunk.
void RefreshLists(const BadBeat& info) {
    const auto lists = ui::PopupManager::Instance()->Find<MultiTablePopup>();
    if (lists && IsNews(info)) lists->UpdateCurrentPage();
}

const commands::Rows jackpot_notice_rows{
    For<Win>().Does(Announce<Win>), For<BadBeat>().Does(Announce<BadBeat>).Does(RefreshLists),
    For<P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO>(),  // a broken piggy bank is told only at its table
};

}  // namespace
}  // namespace lobby
