/*
 * Picks the one climb worth telling out of a rank change packet and opens its popup once the table
 * it came with is in front. ShowRankingNotice asks ClimbToShow, which puts the entries through
 * CheckRankingShowCondition, and hands the choice to TellInFront. That one joins the shared line
 * of notices with two closures, one to open the popup and one to say whether its turn may come,
 * and both look the table up anew by its key.
 */
#include "table/sequencer/ranking_notice.h"

#include "app/game_setting_manager.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "ui/openers/people.h"
#include "ui/popup/notice_line.h"

namespace table {

using namespace packets;

// From 10,900 to 10,050 is 850 places, short of the 1,000 asked beyond rank 10,000; from 10,050 to
// 9,950 is 100, which is just enough there. Within the first 100 a single place will do. An old
// rank of 0 never counts as a climb.
bool CheckRankingShowCondition(int32 prevRank, int32 newRank) {
    if (newRank < 1 || newRank >= prevRank) return false;
    return newRank <= 100 || prevRank - newRank >= (newRank <= 10'000 ? 100 : 1'000);
}

const _s_genenral_rank_change_info* ClimbToShow(const P_GENERAL_Rank_Change_NOTI& info) {
    using enum _e_ranking_rank_type;
    const _s_genenral_rank_change_info *event = nullptr, *other = nullptr;
    for (const auto& change : info.rank_change_info_list) {
        if (!CheckRankingShowCondition(int32(change.old_rank), int32(change.cur_rank))) continue;
        // Nothing ranks above a rake race, so the search can end here; an event has to wait, as a
        // rake race may still follow it in the list.
        if (change.rank_type == _rake_race_) return &change;
        if (change.rank_type != _mtt_event_ && change.rank_type != _ring_event_)
            other = &change;
        else if (!event)
            event = &change;
    }
    return event ? event : other;
}

void ShowRankingNotice(const P_GENERAL_Rank_Change_NOTI& info, int64 gcKey) {
    using Type = ui::enums::RankingNoticePopup::Type;
    const auto* climb = ClimbToShow(info);
    if (!climb || !app::GameSettingManager::Instance()->IsShowRankEffect()) return;
    // The climb is copied because the pointer leads into the packet's list, and the popup may open
    // long after this call.
    TellInFront(gcKey, ui::PopupType::RankingNotice, [climb = *climb] {
        const bool rake_race = climb.rank_type == _e_ranking_rank_type::_rake_race_;
        ui::ShowRankingNoticePopup(rake_race ? Type::RakeRace : Type::Daily, climb.ranking_name,
                                   int32(climb.old_rank), int32(climb.cur_rank), int64(climb.cur_point));
    });
}

void TellInFront(int64 gcKey, const ui::PopupKind& kind, std::function<void()> open) {
    const auto view = [gcKey] { return TableCommonFuction::GetHoldemGameTable(gcKey); };
    // For a closed table the condition answers true and the opening does nothing, so the notice
    // does not wait for a table that will not come to the front.
    ui::NoticeLine::Instance()->Tell(
        kind,
        [view, open = std::move(open)] {
            if (view()) open();
        },
        [view] { return !view() || view()->IsInFront(); });
}

}  // namespace table
