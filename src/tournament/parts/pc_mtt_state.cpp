/*
 * Draws a state and two time strings that its host supplies; no clock runs here. SetMTTState has
 * to come before the two updates, because they choose caption, color and visibility by the state
 * and the hour flag it stored. A later change of state alone leaves the old texts standing until
 * they are called again.
 */
#include "tournament/parts/pc_mtt_state.h"

#include "app/text/term.h"
#include "app/ui_util.h"
#include "tournament/parts/state_colors.h"

namespace tournament {

void PC_MTT_State::SetMTTState(State state, bool isUnderHour) {
    _curState = state;
    _isUnderHour = isUnderHour;
    const std::pair<State, const engine::Ref<engine::Object>&> panels[] = {
        {State::Announced, _panel_expected},
        {State::Register, _panel_regist},
        {State::RegistAlert, _panel_regist_alert},
        {State::Observe, _panel_observe},
        {State::Late_Reg, _panel_lateReg},
        {State::Unregister, _panel_registComplete},
        {State::Enter, _panel_running},
        {State::BustOut, _panel_bustOut},
        {State::Invitational, _panel_invitation},
        {State::Wait, _panel_wait},
        {State::Abnormal, _panel_abnormal}};
    for (const auto& [shows, panel] : panels)
        if (panel) panel->SetActive(shows == state);
    // Finish and Pause have no panel above, so the whole group goes. Unknown has none either, but
    // leaves the group active.
    if (_layoutGroup_State) _layoutGroup_State->SetActive(state != State::Finish && state != State::Pause);
}

void PC_MTT_State::Update_MainTime(std::string_view strTime) {
    using namespace state_colors;
    using engine::Terms;
    const auto show = [&](std::string_view caption, std::string_view value, const char* color) {
        _text_main->Set(caption);
        _text_mainTime->Set(value);
        _text_mainTime->SetColor(app::UIUtil::ColorByHex(color));
    };
    // The string changes its place with the state: mostly it is the value beside a caption, for
    // Finish and Abnormal it is filled into the caption, and for Pause it is the caption itself.
    switch (_curState) {
        case State::Announced:
        case State::Invitational:
            return show(Terms::Text("infopopup_prearranged"), strTime, kIdle);
        case State::Register:
        case State::Unregister:
        case State::RegistAlert:
            // The color follows the host's flag, not the state: RegistAlert without the flag is
            // still kPlain.
            return show(Terms::Text("mtt_info_time1") + " ", strTime, _isUnderHour ? kSoon : kPlain);
        case State::Finish:
        case State::Abnormal:
            return show(app::FillTerm("krv_end_done", std::string(strTime)),
                        Terms::Text("common_tournament_finished"), kIdle);
        case State::Pause:
            return show(strTime, Terms::Text("mtt_list_enter"), kIdle);
        case State::Wait:
            return show(Terms::Text("mtt_info_time7"), strTime, kHeld);
        // Caption and color stay as the last known state left them.
        case State::Unknown:
            return _text_mainTime->Set(strTime);
        default:
            return show(Terms::Text("common_progresstime"), strTime, kRunning);
    }
}

void PC_MTT_State::Update_SubTime(std::string_view strTime) {
    using enum State;
    if (_curState == Unknown) return;
    constexpr State kWithSubTime[] = {Announced, Register, Late_Reg, Unregister, RegistAlert};
    // Other known states empty the text, so a deadline shown in Late_Reg goes with the first call
    // after the change to Enter.
    _text_subTimeinfo->Set(std::ranges::count(kWithSubTime, _curState) > 0 ? strTime : "");
}

}  // namespace tournament
