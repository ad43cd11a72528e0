/*
 * Counts down a blind level and the time to the next break, from stakes given by the caller and
 * clocks kept in the tournament model. Set stores the tournament and the break schedule, takes the
 * level and starts a routine that calls ShowTimes about ten times a second. ShowTimes reads the
 * model afresh and moves on to a higher level by itself, so the panel stays right between calls of
 * Set.
 */
#include "tournament/at_table/tournament_blinds_info_panel.h"

#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

constexpr int32 kHour = 3600;

int32 SecondsSinceBreakBegan(const Breaks& breaks, engine::UtcTime now) {
    // With breaks at minute 55, 10:05 gives 600, the ten minutes since 9:55. Adding an hour and
    // taking the remainder again keeps the result within 0 to 3599 even for a negative difference.
    return int32(((engine::UnixSeconds(now) - int64(breaks.minute) * 60) % kHour + kHour) % kHour);
}

// As the player's table was told: a break for add-ons follows no schedule.
std::optional<int32> ToldSecondsLeft(int32 tournament) {
    const auto tables = table::TableInfoManager::Instance();
    const table::TablePtr table = tables->GetTableInfoByGCKey(tables->GetGCKeyByTourNumber(tournament));
    // A start of 0 means that the table was told of no break. The result below may fall under zero
    // when the break runs over, which the countdown shows as 00:00.
    if (!table || table->mTourBreakStartTime == 0) return std::nullopt;
    return table->mTourBreakTimeSeconds -
           int32(engine::World::Get().clock.RealTime() - table->mTourBreakStartTime);
}

}  // namespace

int32 Breaks::SecondsToNext(engine::UtcTime now) const {
    // The outer remainder makes the very moment a break begins 0 and not 3600. Five minutes into a
    // break the answer is already 3300, for the one after it.
    return (kHour - SecondsSinceBreakBegan(*this, now)) % kHour;
}

int32 Breaks::SecondsLeft(engine::UtcTime now) const {
    // A break of 5 minutes that began 120 seconds ago has 300 - 120 = 180 left. From 300 seconds
    // on, the result stays at 0.
    return std::max(0, length * 60 - SecondsSinceBreakBegan(*this, now));
}

void TournamentBlindsInfoPanel::Set(int32 tournamentID_, packets::tour::_e_tour_type tourType_,
                                    bool isBreakTime_, int32 level_, int64 remainTime_,
                                    int64 currentSmallBlind_, int64 currentBigBlind_, int64 currentAnte_,
                                    int64 nextSmallBlind_, int64 nextBigBlind_, int64 nextAnte_,
                                    int32 breaktime_, int32 breakinterval_) {
    // Must be set before SetBlindTime, which looks the tournament up by this number.
    _tournamentID = tournamentID_;
    breaks_ = {breaktime_, breakinterval_};
    _obj_AnteGroup->Show(tourType_ != packets::tour::_e_tour_type::png_game);
    TakeLevel(level_, remainTime_, {currentSmallBlind_, currentBigBlind_, currentAnte_},
              {nextSmallBlind_, nextBigBlind_, nextAnte_});
    ShowLevel(isBreakTime_);
    SetBlindTime();
}

void TournamentBlindsInfoPanel::TakeLevel(int32 level, int64 seconds, Stakes now, Stakes next) {
    using app::GetChipsUnit;
    curLevel = level;
    _remainTime = seconds;
    // An unchanged small blind counts as the last level only from level 26 on. Lower down, the
    // countdown goes on as usual.
    _isLastBlind = level > 25 && now.small == next.small;
    _textCurrentBlinds->Set(GetChipsUnit(now.small) + " / " + GetChipsUnit(now.big));
    _textNextBlinds->Set(GetChipsUnit(next.small) + " / " + GetChipsUnit(next.big));
    _textCurrentAnte->Set(GetChipsUnit(now.ante));
    _textNextAnte->Set(GetChipsUnit(next.ante));
}

void TournamentBlindsInfoPanel::SetBlindTime() {
    GetObject().SetActive(true);
    if (!TournamentManager::Instance()->GetTournamentInfo(_tournamentID))
        return engine::LogError("TournamentBlindsInfoPanel::SetBlindTime: tournamentInfo == null !! [{}]",
                                _tournamentID);
    ShowTimes();
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
}

engine::Routine TournamentBlindsInfoPanel::DoUpdateTime() {
    for (;;) {
        // Waits before it writes, since SetBlindTime has already shown the times once.
        co_await engine::Seconds(0.1);
        ShowTimes();
    }
}

void TournamentBlindsInfoPanel::ShowLevel(bool isBreak) {
    const std::string level = curLevel == 0 ? "-" : std::to_string(curLevel);
    _textLevel->Set(isBreak ? app::FillTerm("common_braketime")
                            : app::FillTerm("mtt_blinds_level") + " " + level);
}

void TournamentBlindsInfoPanel::ShowTimes() {
    const TournamentInfo* info = TournamentManager::Instance()->GetTournamentInfo(_tournamentID);
    if (!info) return;
    if (info->isTournamentEnd) return _textLeftTime->Set(app::FillTerm("common_end"));
    // The model's clock begins anew with each level, and the caller may hear of that much later.
    if (info->currentLevel > curLevel)
        TakeLevel(info->currentLevel, info->currentBlindsTime, {info->smallBlind, info->bigBlind, info->ante},
                  {info->nextSmallBlind, info->nextBigBlind, info->nextAnte});

    // Players who wait for the start have a level, too.
    const auto since = [](int64 ticks) {
        return app::GetCurrentUTCTime() - engine::FromTicksSinceYear1(ticks);
    };
    const engine::Ticks elapsed = since(info->blindCountingStartTime);
    // A start that is 0 or still ahead means that play has not begun, so dashes stand in place of
    // a countdown.
    const bool waits =
        info->tounamentStartTime == 0 || since(info->tounamentStartTime) < engine::Ticks::zero();
    if (waits || elapsed < engine::Ticks::zero()) return _textLeftTime->Set("--:--");

    const auto countdown = [](int64 seconds) {
        return seconds > 0 ? app::GetTimeStringSecond(int32(seconds), false) : "00:00";
    };
    const engine::UtcTime now = app::GetCurrentUTCTime();
    // Only whole seconds count as elapsed: 12.9 seconds into a level of 600 leave 588.
    const int64 level_left = _remainTime - std::chrono::floor<std::chrono::seconds>(elapsed).count();
    const bool scheduled = breaks_.minute >= 0;
    const std::optional<int32> told = ToldSecondsLeft(_tournamentID);
    ShowLevel(info->isBreakTime);
    // What the table was told wins over the schedule. With neither, the break's end is unknown and
    // dashes are shown.
    if (info->isBreakTime)
        _textLeftTime->Set(told || scheduled ? countdown(told.value_or(breaks_.SecondsLeft(now))) : "--:--");
    else if (_isLastBlind)
        _textLeftTime->Set(app::FillTerm("krv_max_blind"));
    else
        _textLeftTime->Set(countdown(level_left));

    if (!scheduled || info->isBreakTime) return _textBreakTime->Clear();
    const int64 to_next = breaks_.SecondsToNext(now);
    // When the model says that a break comes next, the earlier time counts: with 90 seconds left
    // in the level and 240 to the scheduled minute, it shows 90.
    _textBreakTime->Set(
        fmt::format("({} {})", app::FillTerm("mtt_break_in"),
                    countdown(info->isNextBreakTime ? std::min(level_left, to_next) : to_next)));
}

}  // namespace tournament
