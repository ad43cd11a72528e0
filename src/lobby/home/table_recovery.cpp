/*
 * Brings back the tables after a lost link, from the list of the player's seats and the list of
 * tables that he watched. RejoinTables first compares the seats with the limit. Too many lead to a
 * choice; otherwise it returns to them all and then opens the watched tables that aren't among
 * them.
 */
#include "lobby/home/table_recovery.h"

#include "app/data_manager.h"
#include "commands/boxes.h"
#include "lobby/model/return_to_tables.h"
#include "table/model/lost_link.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using app::DataManager;
using packets::int32;
using Tables = packets::List<packets::P_CONN_LockList>;

void AskWhichTables(int32 limit) {
    commands::Tell(
        app::Say("multi_table_recovery_notice", limit),
        [] {
            // Read when the notice is answered, not when it opens, so that the popup shows the
            // list as it is by then.
            const Tables& tables = DataManager::Instance()->GetLockList();
            if (!tables.empty()) ui::ShowLockListPopup(tables);
        },
        "Notice");
}

// Several tables of a tournament open one: the player's own.
bool IsHeld(const Tables& tables, const session::TableDataInfo& way) {
    return std::ranges::any_of(tables, [&](const packets::P_CONN_LockList& held) {
        // Someone who watched table 12 of tournament 7 and sits at its table 15 holds it already.
        // Without a tournament, the table numbers have to match.
        return way._tournamentNumber != 0 ? held.tourNo == way._tournamentNumber
                                          : held.tableNo == way._tableNumber;
    });
}

}  // namespace

bool HasTablesToRejoin() {
    return !DataManager::Instance()->GetLockList().empty() || !table::WatchedTables().empty();
}

void RejoinTables() {
    const Tables tables = DataManager::Instance()->GetLockList();
    // Emptied at once, so a second call finds nothing to open, even if this one ends at the
    // choice.
    const auto watched = std::exchange(table::WatchedTables(), {});
    const int32 limit = table::TableCommonFuction::GetMaxTableCount();
    const auto popups = ui::PopupManager::Instance();
    // The link was lost while he was choosing from them.
    const bool is_choosing = popups->GetInstantiatePopup(ui::PopupType::LockList) != nullptr;
    // The limit itself still fits: if it is 4, four seats are rejoined directly and five lead to
    // the choice.
    if (int32(tables.size()) > limit)
        return is_choosing ? ui::ShowLockListPopup(tables) : AskWhichTables(limit);
    popups->ClosePopup(ui::PopupType::LockList);
    if (!tables.empty()) ReturnToTables(tables);
    for (const auto& [gc_key, way] : watched)
        if (!IsHeld(tables, way)) table::OpenAgain(way);
}

}  // namespace lobby
