/*
 * Fills a box with the player's rake-back grade, its percentage and gauge, and the time left, all
 * read from the data manager. A change of terms starts the routine in the slot again: it writes
 * the grade once after half a second, then the remaining time at once and every 60 seconds, until
 * hiding the box clears the slot.
 */
#include "pc/lobby/shell/pc_lobby_rakeback.h"

#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "app/text/term.h"

namespace pc {

// The fraction is cut off first, so 0.9 seconds already gives the text for the end. 90,000 seconds
// give 1 day, 7,199 give 1 hour, and 59 give 1 minute because 59 / 60 is raised from 0.
std::string RakebackTimeText(double seconds_left) {
    const auto seconds = int64_t(seconds_left);
    if (seconds >= 86'400) return app::FillTerm("krv_card_deck_day", seconds / 86'400);
    if (seconds >= 3'600) return app::FillTerm("krv_card_deck_hour", seconds / 3'600);
    if (seconds >= 1) return app::FillTerm("krv_card_deck_min", std::max<int64_t>(1, seconds / 60));
    return engine::Terms::Text("tresure_end_day");
}

void PCLobbyRakeback::OnCreated() { engine::Terms::Changed().Add(this, &PCLobbyRakeback::Get_RakebackGrade); }

engine::Routine PCLobbyRakeback::KeepUpToDate() {
    co_await engine::Seconds(0.5);
    const auto data = app::DataManager::Instance();
    _text_RakebackGrade_value->Set(data->GetRakebackGrade());
    _text_RakebackGradePercent_value->Set(data->GetRakebackGradePer());
    // The rate can exceed 1, and the gauge must not fill beyond its whole length.
    _img_RakebackGradePercentGauage_value->SetShown(std::min(1.f, data->GetRakebackGradePerRate()));
    for (;; co_await engine::Seconds(60)) UpdateRakebackRemainData();
}

void PCLobbyRakeback::UpdateRakebackRemainData() {
    const std::string& end = app::DataManager::Instance()->MyRake_Info.end_dt;
    // An empty end date means there is nothing to count down to, so the box for it is hidden and
    // the text is left as it was.
    _go_RakebackRemainDate->Show(!end.empty());
    if (!end.empty()) _text_RakebackRemainDate->Set(RakebackTimeText(app::GetLeftSecondByUTCTimeString(end)));
}

}  // namespace pc
