/*
 * Shows the state of the player's time attack and lets the player claim its reward or start it
 * again. The figures live in SpinAndGoManager: the panel asks the server through it, draws what it
 * holds and draws again whenever the SngTimeAttack signal arrives. Refresh chooses between the
 * running, completed and ended looks, and only the running one keeps the CountDown routine going.
 * The button acts by the same state.
 */
#include "tournament/spin/lobby/time_attack_info_panel.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/draw/styles.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/session/send.h"
#include "tournament/model/reply_gate.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/time_attack.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

using app::MoneyType;

void TimeAttackInfoPanel::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::SngTimeAttack, this,
                                                &TimeAttackInfoPanel::OnTimeAttack);
}

void TimeAttackInfoPanel::OnTimeAttack(const studio::QNVariant&) {
    // A hidden panel can skip the signal, because UpdateInfo draws everything afresh when it is
    // shown.
    if (IsActive()) Refresh();
}

void TimeAttackInfoPanel::UpdateInfo() {
    GetObject().SetActive(true);
    SpinAndGoManager::Instance()->NetworkProcessTimeAttackInfo();
    // Draws what the manager holds now, without waiting for the server.
    Refresh();
}

// --- What it shows

void TimeAttackInfoPanel::Refresh() {
    const SpinAndGoManager& attack = *SpinAndGoManager::Instance();
    const int64_t reward = attack.GetTimeAttackReward(attack._timeAttackUniqueNumber);
    const std::string amount = app::DisplayChipText(reward, MoneyType::Gold);
    ShowPointsTable();
    // Once its time has run out the server knows nothing of it any more. The figures stay.
    if (attack._timeAttackUniqueNumber != 0) {
        _textReward->Set(amount);
        _imageCurrency->Set(
            "027.spinandgo",
            fmt::format("timeattack_coin{}", attack.GetTimeAttackSorNumber(attack._timeAttackUniqueNumber)));
        ShowGauge();
    }

    const bool running = attack._state == SpinAndGoManager::Running;
    const bool won = attack._state == SpinAndGoManager::Completed;
    // Button and caption share one style name, and a completed time attack takes the variant
    // ending in -main.
    const std::string style = won ? button_style_ + "-main" : button_style_;
    _btn_timeAttack->SetStyle(style);
    // The button can be pressed while there is something to restart or to claim; in any other
    // state it stays visible but dead.
    _btn_timeAttack->SetInteractable(running || won);
    _textState->SetStyle(style);
    _textState->SetTerm(running ? "krv_restarts" : won ? "krv_rewards_get" : "common_quit");

    // The routine writes the date and the description itself, so the lines below are left to the
    // other states. Restarting it also hands it the current reward.
    if (running) return countdown_.Restart(*this, CountDown(reward));
    // The routine has no end of its own and would write over the two texts below.
    countdown_.Stop();
    _textDate->SetTerm("png_timeattack_end");
    _textDesc->SetRich(won ? app::FillTerm("png_time_attack_description2", amount) : "");
}

// Rows without an entry in the list are hidden, and entries beyond the last row are not shown. The
// cells for the places lie in one flat list, three to a row, so row 2 uses cells 6, 7 and 8. That
// list must therefore hold three cells for each row.
void TimeAttackInfoPanel::ShowPointsTable() {
    const auto& table = SpinAndGoManager::Instance()->_timeAttackRankPointList;
    for (size_t row = 0; row < _pointsRow.size(); ++row) {
        _pointsRow[row]->SetActive(row < table.size());
        if (row >= table.size()) continue;
        _textBuyin[row]->Set(app::DisplayChipText(table[row].buyin, MoneyType::Gold));
        size_t cell = 3 * row;
        for (const int32_t points : {table[row].rank_1no, table[row].rank_2no, table[row].rank_3no})
            _textPlacePoints[cell++]->Set(SpinAndGoManager::DisplayRankingPoint(points) + " pts");
    }
}

void TimeAttackInfoPanel::ShowGauge() {
    const SpinAndGoManager& attack = *SpinAndGoManager::Instance();
    _textGaugePoint->SetRich(fmt::format("<color=#FFD100>{}</color> / {} pts",
                                         SpinAndGoManager::DisplayRankingPoint(attack._currentPoint),
                                         SpinAndGoManager::DisplayRankingPoint(attack._rankPoint)));
    const float fill = TimeAttackGauge(attack._currentPoint, attack._rankPoint);
    _sliderTimeAttack->SetShown(fill);
    // The glowing picture appears once the gauge is full.
    _sliderTimeAttack->Set("027.spinandgo", fill < 1 ? "timeattack_gauge_no_glow" : "timeattack_gauge_on");
}

// The first pass runs without waiting, so the texts are there at once. The points are read anew
// each time, while the reward stays the one given at the start.
engine::Routine TimeAttackInfoPanel::CountDown(int64_t reward) {
    for (;; co_await engine::Seconds(0.1)) {
        const SpinAndGoManager& attack = *SpinAndGoManager::Instance();
        const std::string left = TimeAttackTimeLeft();
        // With 3,000 of 5,000 points 2,000 are missing. Points beyond the goal count as 0 missing
        // and not as a negative number.
        const int32_t missing = std::max(attack._rankPoint - attack._currentPoint, 0);
        _textDate->Set(left);
        _textDesc->SetRich(app::FillTerm("png_time_attack_description1", left,
                                         SpinAndGoManager::DisplayRankingPoint(missing),
                                         app::DisplayChipUnitText(reward, MoneyType::Gold)));
    }
}

// --- The button

void TimeAttackInfoPanel::OnClickButton() {
    SpinAndGoManager& attack = *SpinAndGoManager::Instance();
    // The state is read at the click and not taken from the button's look, as it may have changed
    // since the last Refresh.
    if (attack._state == SpinAndGoManager::Completed) {
        packets::P_PNG_Time_Attack_Reward_REQ request;
        request.time_attack_unique_no = attack._timeAttackUniqueNumber;
        // The panel stays open until the reply arrives, and OnReward closes it if the claim was
        // accepted.
        session::Send(request, this, &TimeAttackInfoPanel::OnReward);
    } else if (attack._state == SpinAndGoManager::Running) {
        attack.SendStartTimeAttack(attack._timeAttackUniqueNumber);
        ClosePanel();
        Restarted.Raise();
    }
}

void TimeAttackInfoPanel::OnReward(const packets::P_PNG_Time_Attack_Reward_RES& reply) {
    // After a refusal the panel stays open and the state is asked for again, since the one shown
    // may be out of date.
    if (!Accepted(reply)) return SpinAndGoManager::Instance()->NetworkProcessTimeAttackInfo();
    // The reply already holds the new gold balance, so it is shown at once; the balance request
    // below follows it up.
    app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, reply.cur_gold);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("inbox_gift_reception"), 2.5,
                                                 app::Toast::Icon::Info);
    session::Send(packets::P_Get_Balance_REQ{});
    SpinAndGoManager::Instance()->NetworkProcessTimeAttackInfo();
    ClosePanel();
}

}  // namespace tournament
