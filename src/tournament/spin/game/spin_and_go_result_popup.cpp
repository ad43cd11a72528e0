/*
 * Shows the player how a spin-and-go ended and offers the ways out of the table. Fill takes the
 * reward out of the popup's parameters, and the display methods and the retry button then read it
 * from reward_. Two things go on after Fill: the retry price, which waits for the list of offers,
 * and the time left of the time attack, which a routine keeps up to date. Both exits end in
 * OnClickExit, which closes the popup and leaves the table.
 */
#include "tournament/spin/game/spin_and_go_result_popup.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/anim/tween.h"
#include "net/packets/game/tournament.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/popup_kinds.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/time_attack.h"
#include "tournament/parts/leave_table.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoResultPopup> spin_result_row(ui::PopupType::SpinAndGoResult);

bool SpinAndGoResultPopup::Fill() {
    NoUseOnAosBack();
    reward_ = Boxed<std::shared_ptr<const Reward>>("RewardInfo");
    // Everything below reads through reward_, so without a reward the popup is not filled at all.
    if (!reward_) return false;
    const studio::QNVariant& bag = GetParam();
    _player->Set(bag.GetString("UserName"), bag.GetString("UserImageName"), bag.GetString("NationalFlag"),
                 reward_->user_label);
    _textTournamentName->Set(reward_->tournament_name);
    DisplayRank(reward_->rank);
    DisplayReward();
    _goWinningHand->Set(reward_->winning_hand);
    DisplayTimeAttack();
    _goSpinAndGoRetryButton->SetActive(!table::Window);
    // The price is worked out from the list of offers, so it is drawn in the callback. In a table
    // window the retry button is hidden and the list is not asked for.
    if (!table::Window)
        SpinAndGoManager::Instance()->GetSpinAndGoList(this, [this](const auto&) { DisplayRetryPrice(); });
    PlayOpenSound();
    return true;
}

// --- What it shows

void SpinAndGoResultPopup::DisplayRank(int rank) {
    constexpr const char* kMedals[] = {"1F3C6", "1F948", "1F949"};
    // Places 1 to 3 have a medal, place 3 taking the entry at index 2. Testing the lower end as
    // well keeps a rank of 0 from reading before the array.
    const bool has_medal = rank >= 1 && rank <= std::ssize(kMedals);
    _imageTrophy->Show(has_medal);
    if (has_medal) _imageTrophy->Set("emoji", kMedals[rank - 1]);
    _textRankRibon->Set(RankText(rank));
}

void SpinAndGoResultPopup::DisplayReward() {
    // One prize of either kind is enough for the winning view, so a player who gets an item but no
    // gold does not see the failure.
    const bool money_in = reward_->first_amount != 0 || reward_->second_amount != 0 ||
                          reward_->item_category_1 != 0 || reward_->item_category_2 != 0;
    _goSpinAndGoMoneyIn->SetActive(money_in);
    _goSpinAndGoFail->SetActive(!money_in);
    const std::string gold = app::DisplayChipText(reward_->first_amount, app::MoneyType::Gold);
    // The amount is written out for gold alone. With another currency the text stays empty, even
    // though the winning view is shown.
    _textSpinAndGoReward->Set(
        reward_->first_type == packets::_e_currency::gold ? app::FillTerm("sop_coin", gold) : "");
    const int64 multiple = Number("spinAndGoMultiple");
    _textSpinAndGoMultiple->Set(multiple == 0 ? "" : fmt::format("x{}", multiple));
}

void SpinAndGoResultPopup::DisplayTimeAttack() {
    constexpr double kGaugeSeconds = 2;
    const auto points = SpinAndGoManager::DisplayRankingPoint;
    _goTimeAttackProgress->SetActive(HasOwnTimeAttack());
    _goTimeAttackReady->SetActive(!HasOwnTimeAttack());
    _textTimeAttackPoint->Set(points(reward_->png_ta_point) + " Pts");
    _textTimeAttackRankingPoint->SetRich(
        fmt::format("<color=#FFC105>{}</color> / <color=#FFFFFF>{} Pts</color>",
                    points(reward_->png_ta_point_cur), points(reward_->png_ta_point_max)));
    // A routine left from an earlier filling must not go on writing the time once the progress
    // view is hidden.
    if (!HasOwnTimeAttack()) return mCorDoUpdateTimeAttakTime.Stop();

    mCorDoUpdateTimeAttakTime.Restart(*this, DoUpdateTimeAttakTime());
    const int64 now = reward_->png_ta_point_cur, target = reward_->png_ta_point_max;
    // The current points already include those of this game. With 32,340 now and 12,340 won, the
    // gauge is set to 20,000 first and then moves to 32,340 within two seconds.
    _sliderTimeAttack->SetShown(TimeAttackGauge(now - reward_->png_ta_point, target));
    engine::Animate(*_sliderTimeAttack, engine::Tween::Fill(TimeAttackGauge(now, target)),
                    {.seconds = kGaugeSeconds, .ease = engine::Ease::Linear});
}

engine::Routine SpinAndGoResultPopup::DoUpdateTimeAttakTime() {
    const auto attack = SpinAndGoManager::Instance();
    // The state is tested before each text, so a time attack that is not running shows its end at
    // once. Otherwise the time is renewed ten times a second until the state changes.
    for (; attack->_state == SpinAndGoManager::Running; co_await engine::Seconds(0.1))
        _textTimeAttackLeftTime->Set(TimeAttackTimeLeft());
    _textTimeAttackLeftTime->SetTerm("png_timeattack_end");
}

// The button buys in at once, and as before.
void SpinAndGoResultPopup::DisplayRetryPrice() {
    // This can run well after Fill, when the table may be gone.
    const table::TablePtr table = Table();
    if (!table) return;
    const int64 gold = SpinAndGoManager::Instance()->RetryPrice(
        table->mSngOptionNo, reward_->is_png_insurance, reward_->is_png_png_ticket);
    // Ticket and gold are shown independently of each other, so a retry that needs both shows
    // both.
    _goRetryTicket->Show(reward_->is_png_png_ticket);
    _goRetryGold->Show(gold > 0);
    _textRetryPrice->Set(app::DisplayChipText(gold, app::MoneyType::Gold));
}

// --- The buttons

void SpinAndGoResultPopup::OnClickExit() {
    if (CloseAnswered()) LeaveTable(mGCKey);
}

void SpinAndGoResultPopup::OnClickSpinAndGoRetry() {
    const table::TablePtr table = Table();
    if (IsClose() || !table) return;
    // The retry is noted before leaving, while the table can still be asked for its option number.
    // The test of IsClose above keeps a second press from noting it again during closing.
    SpinAndGoManager::Instance()->ReserveRetryInfo(table->mSngOptionNo, reward_->is_png_insurance,
                                                   reward_->is_png_png_ticket);
    OnClickExit();
}

void SpinAndGoResultPopup::OnClickTimeAttackShortcut() {
    if (table::Window) return table::Window->Send_P_TimeAttack_REQ_PC();
    ShowTimeAttack();
}

}  // namespace tournament
