/*
 * Shows the figures of one single-table game: rank, players left, prizes and the running time.
 * Each update writes the figures over and decides whether the clock routine runs, which then goes
 * on by itself until the next update.
 */
#include "tournament/at_table/sng_play_info_panel.h"

#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

void SNGPlayInfoPanel::Clear() {
    UpdateInfo({});
    UpdatePrizeInfo({}, false);
    // Must come after UpdateInfo, which has just written counts into the same text.
    _textEntries->Set("-");
}

void SNGPlayInfoPanel::UpdateInfo(const SingleTable::Detail& detail) {
    _textMyRank->Set(CountOrDash(detail.rank));
    _textEntries->Set(engine::FillText("{0:n0} / {1:n0}", detail.remain_players, detail.reg_players));
    // The old clock ends before the text is cleared, or it would write a time again for a game
    // that is not in play.
    mCorDoUpdateTime.Stop();
    _textPlayTime->Clear();
    if (detail.state == packets::tour::_e_state::play)
        mCorDoUpdateTime.Restart(*this, DoUpdateTime(detail.time_start));
}

engine::Routine SNGPlayInfoPanel::DoUpdateTime(int32 time_start) {
    for (;; co_await engine::Seconds(0.2)) {
        const int64 running = engine::UnixSeconds(app::GetCurrentUTCTime()) - time_start;
        _textPlayTime->Set(app::FillTerm("common_progresstime") + " " +
                           app::GetTimeStringHour(int32(running)));
    }
}

void SNGPlayInfoPanel::UpdatePrizeInfo(const packets::List<packets::_s_prize_info>& prizes, bool of_club) {
    const app::MoneyType money = of_club ? app::MoneyType::Club_Chip : app::MoneyType::Gold;
    int64 total = 0;
    // The layout sets the limit: with 3 places and 5 prizes, the last 2 are neither shown nor part
    // of the total.
    for (size_t place = 0; place < std::min(_goPrize.size(), _textPrize.size()); ++place) {
        _goPrize[place]->Show(place < prizes.size());
        if (place >= prizes.size()) continue;
        _textPrize[place]->Set(app::DisplayChipText(prizes[place].curreny_1_Cnt, money));
        total = engine::CappedSum(total, prizes[place].curreny_1_Cnt);
    }
    _text_TotalPrize->Set(total < 1 ? "-" : app::DisplayChipText(total, money));
}

}  // namespace tournament
