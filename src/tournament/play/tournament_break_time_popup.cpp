/*
 * Fills two pages from one server reply, the ranking list and this table's players, opens on the
 * first of them, and works out the time left anew from the table view's clock on each fixed frame.
 */
#include "tournament/play/tournament_break_time_popup.h"

#include "app/account/account_manager.h"
#include "app/text/durations.h"
#include "engine/core/world.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentBreakTimePopup> break_time_row(ui::PopupType::TournamentBreakTime);

bool TournamentBreakTimePopup::Fill() {
    const auto reply = Boxed<std::shared_ptr<const packets::P_TGM_Break_Time_Info_RES>>("info");
    if (!reply) return false;
    const auto& players = reply->table_list_data;
    // The player's own row is looked up among this table's players, not in the ranking list. If it
    // isn't there, the leaders' page gets a null pointer.
    const auto me =
        std::ranges::find(players, app::AccountManager::Instance()->userNumber, &RankedPlayer::user_no);
    _pageBreakTimes.at(ChipLeader)->Set(mGCKey, reply->rank_list_data, me == players.end() ? nullptr : &*me);
    _pageBreakTimes.at(TablePage)->Set(mGCKey, players, nullptr);
    _swipe->GoTo(ChipLeader);
    ShowTimeLeft();
    return true;
}

// The clock is the notice's, which comes only when the last hand has ended.
void TournamentBreakTimePopup::ShowTimeLeft() {
    const auto view = table::TableCommonFuction::GetHoldemGameTable(mGCKey);
    const auto [start, seconds] = view ? view->GetBreakTimeInfo() : std::pair(0.0, 0);
    // With a start at 100.0, 60 seconds and a clock at 112.7, 60 - 12 leaves 48. Once the break
    // has run out, the result stays at 0.
    const int left = std::max(0, seconds - int(engine::World::Get().clock.RealTime() - start));
    std::string text = app::GetTimeStringSecond(left, false);
    std::erase(text, ' ');
    _textTimer->Set(text);
}

}  // namespace tournament
