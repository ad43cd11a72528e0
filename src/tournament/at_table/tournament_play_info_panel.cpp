/*
 * Writes a running tournament's standing into its texts. Places, stacks and purchases change only
 * when Refresh brings an update, while the two clocks are worked out from the present time in
 * ShowTimes. There is no routine here, so the owner has to call ShowTimes again and again.
 */
#include "tournament/at_table/tournament_play_info_panel.h"

#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

void TournamentPlayInfoPanel::Clear() {
    // Comes first, because it writes counts into the entries, which the dash then replaces.
    Refresh({}, 0);
    _textEntries->Set("-");
    _textPlayTime->Clear();
    _textLRTime->Clear();
}

void TournamentPlayInfoPanel::Refresh(const packets::P_MTT_InGame_Detail_Update_Data& update,
                                      int64 bigBlind) {
    // No chips at all means no figure yet, and gives a dash without asking StackText.
    const auto stack = [bigBlind](int32 chips) { return chips == 0 ? "-" : StackText(chips, bigBlind); };
    RefreshRank(update.my_position);
    _textEntries->Set(engine::FillText("{0:n0} / {1:n0}", update.remain_user_cnt, update.join_user_cnt));
    _textAverageStack->Set(stack(update.avgerage));
    _textLargestStack->Set(stack(update.largest));
    _textSmallestStack->Set(stack(update.smallest));
    _textTotalBuyIns->Set(CountOrDash(update.total_buyin_cnt));
    _textRebuys->Set(CountOrDash(update.rebuy_cnt));
    _textAddons->Set(CountOrDash(update.add_on_cnt));
}

void TournamentPlayInfoPanel::RefreshRank(int32 rank_) { _textMyPosition->Set(CountOrDash(rank_)); }

void TournamentPlayInfoPanel::ShowTimes(const packets::P_MTT_InGame_Detail_Data& detail,
                                        packets::tour::_e_state state) {
    using packets::tour::_e_lr_state;
    const int64 running = engine::UnixSeconds(app::GetCurrentUTCTime()) - detail.time_start;
    _textPlayTime->Set(
        fmt::format("({} {})", app::FillTerm("common_progresstime"), app::GetTimeStringHour(int32(running))));
    // For both kinds lr_time counts from the start: 3600 after 1500 seconds of play leaves 2100.
    // Other kinds pass 0, and outside play the text is empty.
    const bool offered = detail.lr_type == _e_lr_state::time || detail.lr_type == _e_lr_state::blind;
    _textLRTime->Set(
        state == packets::tour::_e_state::play ? LateEntryText(offered ? detail.lr_time - running : 0) : "");
}

}  // namespace tournament
