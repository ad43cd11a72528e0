/*
 * Shows the notice of a tournament's start and runs its clock. Show takes over the state and the
 * seconds left, picks the look for waiting or starting, and restarts the countdown, which later
 * hides the notice itself.
 */
#include "table/modes/tournament_start_notice_ui.h"

#include "app/text/durations.h"
#include "app/text/term.h"
#include "engine/content/terms.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using packets::tour::_e_state;

constexpr int kWaitMinutes = 5;

double Now() { return engine::World::Get().clock.RealTime(); }

}  // namespace

void TournamentStartNoticeUI::Show(bool isShow, int64 gcKey,
                                   std::shared_ptr<const packets::P_TGM_GameStart_NOTI> info) {
    SetShown(isShow, gcKey);
    if (info) mCurrstate = info->tour_state;
    if (info && info->isStart && info->is_wait_Start) toast_.Restart(*this, CorToast());
    UpdateUI(info && info->tour_state == _e_state::wait && !info->is_wait_Start);
    if (!isShow) return;
    UpdateUIText();
    mStartTime = Now();
    if (info) mRemainTime = info->_remain_secs;
    mRemainTime -= OpenDelay();
    // A repeated Show only refreshes the clock: the entering clip runs again only after mIsShow
    // was reset.
    if (!std::exchange(mIsShow, true)) _aniPopupShowHide->PlayForward("TounamentStart");
    countdown_.Restart(*this, CorCountdown());
}

void TournamentStartNoticeUI::UpdateUI(bool isWait) {
    const engine::Color color = isWait ? mWaitColor : engine::Color{};
    _imgTimeBar->SetTint(color);
    _txtTimer->SetColor(color);
    _txtNormal->Show(!isWait);
    _txtBlindInfo->Show(!isWait);
    _txtWait->Show(isWait);
    _txtWaitInfo->Show(isWait);
}

void TournamentStartNoticeUI::UpdateUIText() {
    _txtWaitInfo->Set(app::FillTerm("mtt_wait_flash", kWaitMinutes));
}

void TournamentStartNoticeUI::SetTimer(int sec) {
    _txtTimer->Set(sec < 1 ? "00 : 00" : app::GetTimeStringSecond(sec, false));
}

engine::Routine TournamentStartNoticeUI::CorToast() {
    co_await engine::Seconds(0.5);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("mtt_info_wait_start"), 2.5,
                                                 app::Toast::Icon::Info);
}

engine::Routine TournamentStartNoticeUI::CorCountdown() {
    co_await engine::NextFrame();
    for (;;) {
        const double elapsed = Now() - mStartTime;
        // With 10 seconds to go, a start leaves with its clip just after 10 seconds. A wait stands
        // at "00 : 00" until 12 seconds have passed, when sec is -2, and then vanishes without a
        // clip.
        if (mCurrstate != _e_state::wait && elapsed > mRemainTime) break;
        const int sec = mRemainTime - int(elapsed);
        SetTimer(sec);
        if (sec < -1) co_return SetShown(false, 0);
        co_await engine::Seconds(0.1);
    }
    // Reset before the closing clip, so that a Show during it plays the entering clip again and
    // thereby keeps the notice.
    mIsShow = false;
    HideAfter("TounamentEnd");
}

}  // namespace table
