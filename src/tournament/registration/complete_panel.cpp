/*
 * Fills the panel that says how a registration went, and puts the time until the start into words.
 * UpdateInfo takes the remaining seconds once, and the virtual UntilStart words them, so the
 * derived class changes only the wording.
 */
#include "tournament/registration/complete_panel.h"

#include "app/text/server_time.h"
#include "app/text/term.h"

namespace tournament {

void MTT_Confirm_Complete::UpdateInfo(std::string_view tour_name, int32_t time) {
    _textTournamentName->Set(tour_name);
    _textCompleteMsg->Set(time > 0 ? UntilStart(time - engine::UnixSeconds(app::GetCurrentUTCTime())) : "");
}

void MTT_Confirm_Complete::UpdateAuthInfo(std::string_view tour_name) {
    _textTournamentName->Set(tour_name);
    _textCompleteMsg->SetTerm("club_mtt_regi_wait_main");
}

void MTT_Confirm_Complete::UpdateCancelInfo(bool isLimit) {
    if (_goLimitText) _goLimitText->SetActive(isLimit);
}

// 93784 seconds give 1 day, 2 hours and 3 minutes. Under an hour it counts minutes and seconds
// instead.
std::string MTT_Confirm_Complete::UntilStart(int64_t seconds) const {
    using engine::Terms;
    if (seconds < 0) return Terms::Text("krv_game_playings");
    const int64_t days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
    if (seconds < 3600) return app::FillTerm("krv_game_soon_be", minutes, seconds % 60);
    const std::string rest = app::FillTerm("krv_soon_game_go", hours, minutes);
    return days == 0 ? rest : fmt::format("{}{} {}", days, Terms::Text("krv_day"), rest);
}

// Without a day part the hours aren't wrapped at 24: 93784 seconds show as 26 hours and 3 minutes.
std::string Confirm_CompletePanel::UntilStart(int64_t seconds) const {
    if (seconds < 0) return engine::Terms::Text("mtt_register_playing");
    if (seconds < 3600) return app::FillTerm("mtt_register_success", seconds / 60, seconds % 60);
    return app::FillTerm("mtt_register_success_hour", seconds / 3600, seconds / 60 % 60);
}

}  // namespace tournament
