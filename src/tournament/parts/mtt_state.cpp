/*
 * Runs the badge of a tournament's row. SetInfo works out the first state and starts DoUpdateTime,
 * which asks Advance in each pass what time has made of that state, switches the panels when it
 * changed and rewrites the time line. When Advance wants fresh data, the ticking ends and
 * UpdateList reloads the open list after a pause. The ticking starts again only with the next
 * SetInfo.
 */
#include "tournament/parts/mtt_state.h"

#include "app/text/durations.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "app/ui_util.h"
#include "studio/debug.h"
#include "tournament/parts/open_screens.h"
#include "tournament/parts/state_colors.h"

namespace tournament {
namespace {

struct TimeLine {
    const char* caption;
    std::string value;
    const char* color;
};

// Nothing is returned for a state without a clock or date, and ShowTime then leaves the texts as
// they are.
std::optional<TimeLine> TimeLineOf(State state, const Schedule& schedule, engine::UtcTime now) {
    using namespace state_colors;
    const Times times = TimesOf(schedule, now);
    const auto clock = app::GetTimeStringDayHourMinSeconds_Digit;
    const auto date = [&](const char* color) {
        return TimeLine{"krv_strat_times", DateIn("krv_mds_tournament", schedule.start), color};
    };
    switch (state) {
        case State::Announced:
            return date(kIdle);
        case State::Invitational:
            return date(kInvited);
        case State::Register:
        case State::Unregister:
            // With the start 90000 seconds ahead the date is shown, from 86399 a clock in kPlain,
            // and from 3599 the same clock in kSoon.
            if (!times.InLastDay()) return date(kPlain);
            return TimeLine{"mtt_info_time1", clock(times.to_start), times.InLastHour() ? kSoon : kPlain};
        case State::Late_Reg:
            return TimeLine{"tournament_deadline", clock(times.to_late_end), kClosing};
        case State::Observe:
        case State::Enter:
        case State::BustOut:
            if (schedule.players == 0) return {};
            return TimeLine{"common_progresstime", clock(times.running), kRunning};
        case State::Wait:
            // Times are never negative, so an overdue start would show a clock standing at zero.
            if (schedule.start <= now) return {};
            return TimeLine{"mtt_info_time7", clock(times.to_start), kHeld};
        default:
            return {};
    }
}

}  // namespace

void MTT_State::SetInfo(MTT_ListInfo info, OnChangeState onChangeState) {
    _listInfo = std::move(info);
    // The callback stays empty until the end of this call, so neither the old nor the new one
    // hears of anything that happens within it.
    _onChangeState = nullptr;
    // Unknown keeps SetMTTState from logging the first state of a new row as a change.
    _curTournyState = State::Unknown;
    _text_timeInfo_top->Clear();
    _text_timeInfo_Bottom->Clear();
    SetMTTState(StateOf(_listInfo, Rules::Row));
    mCorDoUpdateTime.Restart(*this, DoUpdateTime());
    _onChangeState = std::move(onChangeState);
}

// A pending reload is dropped too: a row hidden in the seconds after the start asks for nothing.
void MTT_State::OnHidden() {
    mCorDoUpdateTime.Stop();
    mCorUpdateList.Stop();
}

void MTT_State::SetMTTState(State state) {
    if (_curTournyState != State::Unknown) studio::QNDebug::Log("MTT_State", "List Mtt State Chaged");
    _curTournyState = state;
    // The pairs hold references to the members, so the table copies no Ref. A state without an
    // entry, such as Unknown, hides every panel.
    const std::pair<State, const engine::Ref<engine::Object>&> panels[] = {
        {State::Announced, _panel_expected},
        {State::Register, _panel_regist},
        {State::Observe, _panel_observe},
        {State::Late_Reg, _panel_lateReg},
        {State::Unregister, _panel_registComplete},
        {State::Enter, _panel_running},
        {State::Finish, _panel_finish},
        {State::BustOut, _panel_bustOut},
        {State::Pause, _panel_pause},
        {State::Invitational, _panel_invitation},
        {State::Wait, _panel_wait}};
    for (const auto& [shows, panel] : panels)
        if (panel) panel->SetActive(shows == state);

    const bool paused = state == State::Pause;
    for (const auto& text : {_text_timeInfo_top, _text_timeInfo_Bottom}) text->Show(!paused);
    _text_pauseInfo->Show(paused);
    if (paused) _text_pauseInfo->Set(app::FillTerm("krv_live_history_day_type", 1));
    // Raised last, so that a listener finds CurTournyState and the panels already changed.
    Changed.Raise(state);
}

void MTT_State::ShowTime(const Schedule& schedule, engine::UtcTime now) {
    const std::optional<TimeLine> line = TimeLineOf(_curTournyState, schedule, now);
    if (!line) return;
    _text_timeInfo_top->SetTerm(line->caption);
    _text_timeInfo_Bottom->Set(line->value);
    for (const auto& text : {_text_timeInfo_top, _text_timeInfo_Bottom})
        text->SetColor(app::UIUtil::ColorByHex(line->color));
}

engine::Routine MTT_State::DoUpdateTime() {
    // A held start is overdue in every new list too, so such a row asks no oftener than the lists do anyway.
    const bool overdue =
        _curTournyState == State::Wait && ScheduleOf(_listInfo).start <= app::GetCurrentUTCTime();
    // The wait is the loop's step: the first pass runs before it, and continue still reaches it.
    for (;; co_await engine::Seconds(0.1)) {
        const Schedule schedule = ScheduleOf(_listInfo);
        const engine::UtcTime now = app::GetCurrentUTCTime();
        const Tick tick =
            Advance(_curTournyState, schedule, StandingIn(_listInfo.data->tournament_id), now, Rules::Row);
        // The state goes first, because ShowTime picks its line by _curTournyState.
        if (tick.state != _curTournyState) SetMTTState(tick.state);
        ShowTime(schedule, now);
        if (!tick.reload) continue;
        // The reload waits in a slot of its own, since this routine ends below.
        mCorUpdateList.Restart(*this, UpdateList(overdue ? 60 : 3));
        // Called through a copy, as the listener may give the badge new info and so replace
        // _onChangeState while it runs.
        if (const OnChangeState tell = _onChangeState; tell && tick.starts)
            tell(packets::tour::_e_state::play);
        co_return;
    }
}

engine::Routine MTT_State::UpdateList(double seconds) {
    co_await engine::Seconds(seconds);
    UpdateShownListPage();
}

}  // namespace tournament
