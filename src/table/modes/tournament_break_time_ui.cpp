/*
 * Counts a break down, then clears it from the table and the tournament manager and hides the
 * overlay. The time left is worked out from the real clock on each pass, so slow frames don't make
 * it drift.
 */
#include "table/modes/tournament_break_time_ui.h"

#include "app/text/durations.h"
#include "net/packets/game/tournament.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/tournament_manager.h"

namespace table {

void TournamentBreakTimeUI::Show(bool isShow, int64 gcKey, double startTime, int remainTime) {
    SetShown(isShow, gcKey);
    if (!isShow) return;
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    mStartTime = startTime;
    // A table with mIsEnterDelayCheck set loses the opening delay from its time.
    mRemainTime = remainTime - (table && table->mIsEnterDelayCheck ? OpenDelay() : 0);
    _aniPopupShowHide->PlayForward("BreakeTime");
    countdown_.Restart(*this, CorCountdown());
}

std::pair<double, int> TournamentBreakTimeUI::GetBreakTimeInfo() const {
    return IsShow() ? std::pair(mStartTime, mRemainTime) : std::pair(0.0, 0);
}

engine::Routine TournamentBreakTimeUI::CorCountdown() {
    co_await engine::NextFrame();
    // Runs one second past the end: with 60 seconds the text reaches zero at 60 and stays there
    // until 61. If the time is long over, the body is skipped and the break ends at once.
    for (double elapsed;
         (elapsed = engine::World::Get().clock.RealTime() - mStartTime) <= mRemainTime + 1.0;) {
        _textTime->Set(app::GetTimeStringSecond(std::max(0, mRemainTime - int(elapsed)), false));
        co_await engine::Seconds(0.1);
    }
    EndBreak();
    HideAfter("BreakeTimeEnd");
}

void TournamentBreakTimeUI::EndBreak() {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    if (!table) return;
    // Cleared before UpdateUIInfo gets the table, so the view isn't updated from a break that is
    // over.
    table->mTourIsBreakTime = false;
    table->mTourBreakStartTime = 0;
    tournament::TournamentManager::Instance()->SetBreak(table->mTourIndex, false);
    if (const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey)) {
        view->ShowAddOnButton(false, false);
        view->UpdateUIInfo(table);
    }
}

void TournamentBreakTimeUI::OnClickShowInfoButton() {
    wants_info_ = true;
    session::SendTo(mGCKey, packets::P_TGM_Break_Time_Info_REQ{});
}

void TournamentBreakTimeUI::OnHidden() {
    // Drops an unused wish, so that an answer arriving after the overlay has gone no longer counts
    // as asked for.
    wants_info_ = false;
    if (const auto popups = TableCommonFuction::GetTablePopupController(mGCKey))
        popups->ClosePopup(ui::PopupType::TournamentBreakTime);
}

}  // namespace table
