// The player's own turn, and the choices offered ahead of it.
#include "app/game_setting_manager.h"
#include "app/real_time.h"
#include "app/sound/sound_manager.h"
#include "app/vibration.h"
#include "engine/base/log.h"
#include "net/session/network_manager.h"
#include "table/input/action_controls.h"
#include "table/input/reserve_controls.h"
#include "table/input/resume_shield.h"
#include "table/model/test_manager.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/stage.h"

namespace table {

using namespace packets;
using enum _e_select_flag;

// The offer to show cards doesn't wait for the steps before it. After that there is nothing left to choose.
void NHPLOFXController::CorP_Select_Reserve_INFO(const Stage& stage, const P_Select_Reserve_INFO& info) {
    if (stage.input->IsShowShowCardButton()) return;
    if (info.isShow) stage.input->SetControls(InputController::Reserve);
    stage.input->_reserveControls->Set(info.revBtnFlags, info.isShow);
}

void Stage::AlertPlayer() const {
    constexpr int32 kTurnSound = 1, kVibrationMilliseconds = 400;
    if (view->IsShow() && app::GameSettingManager::Instance()->IsVibration())
        app::Vibration::Vibrate(kVibrationMilliseconds);
    app::SoundManager::Instance()->PlaySound(kTurnSound);
    MySeatView()->PlayPortraitFX(PlayerPortraitFX::Type::Turn, 0, app::MoneyType::Gold, true);
    popups->PausePopup();
}

// For developers: calls, checks or goes all-in, whichever is offered.
static void ProcessAutoAction(ActionControls& controls) {
    const float delay = TestManager::Instance()->GetAutoActionCallDelay();
    if (const auto call = controls.GetActionButton(CO_BTN_CALL)) return call->Call(delay);
    if (const auto check = controls.GetActionButton(CO_BTN_CHECK)) return check->Check(delay);
    if (const auto all_in = controls.GetActionButton(CO_BTN_ALLIN)) return all_in->Allin();
    if (const auto raise = controls.GetActionButton(CO_BTN_ALLIN_RAISE)) raise->AllinRaise();
}

// News are read one a frame, also those that a silent network delivers all at once, for all tables.
static engine::Routine AwaitNews() {
    constexpr int kPackets = 6;
    constexpr double kTime = 0.1;  // seconds
    const double end = app::QNRealTime::time() + kTime;
    const auto network = session::NetworkManager::Instance();
    for (int i = 0; i < kPackets || app::QNRealTime::time() < end || network->HasEvent(); ++i)
        co_await engine::NextFrame();
}

engine::Routine NHPLOFXController::CorP_Select_CMD(const Stage& stage, const P_Select_CMD& info) {
    const double came_at = app::QNRealTime::time();
    if (stage.input->_reserveControls->IsReserveAction()) co_await AwaitNews();
    const SeatPtr seat = stage.table->GetMySeatInfo();
    if (!seat) {
        TableCommonFuction::ShowQaExceptionPopup("[CorP_Select_CMD] IsMyPlayerInTable == false");
        co_return;
    }
    // On a slow link the question crosses his wish to sit out, whose reply doesn't wait its turn.
    if (seat->IsSitout()) {
        engine::LogWarning("[CorP_Select_CMD] IsSitout == true");
        co_return;
    }
    const P_Select& offer = info._rSelect;
    if (!stage.AreAmounts({offer._long_betChip, offer._long_raiseChip, offer._long_maxRaiseChip,
                           info._long_userChip, info._long_halfBetPotChip, info.calc_bet_pot_chip}))
        co_return;

    const SelectPtr turn = stage.Share(info);
    // Once somebody has acted since, or while the table is about to be sent anew, this turn is over: what he
    // has chosen ahead answers none that he may never have seen.
    const bool is_over = !mP_Select_INFO.empty() || stage.view->_shield->IsUp();
    const double waited = app::QNRealTime::time() - came_at;
    const bool answered = !is_over && stage.input->_reserveControls->RunSelectReq(stage.gcKey, turn, waited);
    stage.input->_actionControls->Set(stage.gcKey, turn);
    const bool goes_on = !answered && stage.input->_bettingControls->GoesOn(info);
    stage.input->SetControls(goes_on ? InputController::Betting : InputController::Action);
    if (!answered) stage.AlertPlayer();
    if (TestManager::Instance()->IsAutoActionCall()) ProcessAutoAction(*stage.input->_actionControls);
}

}  // namespace table
