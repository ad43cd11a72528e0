/*
 * Carries an offer to run the board several times through its panels: proposing, confirming, and
 * the progress that is shown meanwhile. Fill chooses the panel and starts the countdown; Propose
 * and Confirm close the popup and send the answer. Time can be bought while the countdown runs. A
 * second popup turns the feature off, and a signal then reaches the offers open at all active
 * tables.
 */
#include "table/offers/run_it_multi_time_popup.h"

#include "app/account/account_manager.h"
#include "app/settings/change_setting.h"
#include "app/table_joints.h"
#include "app/text/term.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/game_table.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace table {
namespace {

namespace PopupType = ui::PopupType;
using enum RunItMultiTimePopup::E_PANEL_TYPE;
using Progress = RunItMultiTimePopup::RunItMultiProgressType;

const ui::PopupClass<RunItMultiTimePopup> run_it_multi_time_popup_row(PopupType::RunItMultiTime);
const ui::PopupClass<RunItMultiTimeOFFPopup> off_row(PopupType::RunItMultiTimeOFF);

constexpr const char* STRING_UNKNOWN_USER = "Unknown User";

}  // namespace

void RunItMultiTimePopup::OnCreated() {
    TablePopupBase::OnCreated();
    // Covers the button while a purchase for this table is under way, so the wait for the server
    // can be seen.
    ui::BusyCover::Attach(_btnBuyTime->GetObject(), [this] {
        return session::NetworkManager::Instance()->under_way.Has(session::Wish::TimeChip(mGCKey));
    });
}

bool RunItMultiTimePopup::Fill() {
    SetCloseAllPopup(false);
    // A missing panel type becomes -1, which the code below treats as no panel at all.
    mPanelType = E_PANEL_TYPE(Number("panel_type", -1));
    mRitType = packets::_e_rit(Number("ritType"));
    mTotalTime = double(Number("totalTime"));
    const auto progress = Progress(Number("progress_type", -1));
    // Only a panel that asks has options. The time bar is also there while others are still to
    // propose or decide.
    const bool asks = mPanelType == Panel_Propose || mPanelType == Panel_Confirm;
    const bool waits =
        mPanelType == Panel_Progress && (progress == Progress::Propose || progress == Progress::Decision);

    _goPropose->SetActive(mPanelType == Panel_Propose);
    _goConfirm->SetActive(mPanelType == Panel_Confirm);
    _goProgress->SetActive(mPanelType == Panel_Progress);
    _goOptions->SetActive(asks);
    _timeLeft->GetObject().SetActive(asks || waits);
    _textConfirmComment->Set(app::FillTerm("rit_select_info", NameAt("proposeSeatIdx"),
                                           TableCommonFuction::GetRITString(mRitType, false)));
    _textProgressComment->Set(ProgressText(progress));
    // Without any time left in the data no countdown starts, so the popup doesn't close by itself
    // and no time can be bought.
    if (const int64 remain = Number("time"); remain > 0) StartCountdown(double(remain));
    return true;
}

void RunItMultiTimePopup::StartCountdown(double remain) {
    // When the time is over the popup just closes; no answer is sent from here.
    countdown_.Start(
        remain, mTotalTime, [this] { _timeLeft->Show(countdown_); }, [this] { ClosePopup(); });
}

std::string RunItMultiTimePopup::NameAt(const char* seatKey) const {
    const SeatPtr seat = TableCommonFuction::GetSeatInfo(mGCKey, int32(Number(seatKey, -1)));
    // A seat that has emptied meanwhile still needs a name in the sentence.
    return seat && seat->mUserInfo ? seat->mUserInfo->_nickName : STRING_UNKNOWN_USER;
}

std::string RunItMultiTimePopup::ProgressText(Progress progress) const {
    // Indexed by the progress, so the order has to follow the enum from Propose to Deny. Other
    // values, such as the -1 of a missing type, give an empty text.
    constexpr const char* kTerms[] = {"rit_otherplayer_info", "rit_receive_info", "rit_request_info",
                                      "rit_reject_info"};
    if (progress < Progress::Propose || progress > Progress::Deny) return {};
    return app::FillTerm(kTerms[int(progress)],
                         NameAt(progress == Progress::Propose ? "proposeSeatIdx" : "confirmSeatIdx"),
                         TableCommonFuction::GetRITString(mRitType, false));
}

void RunItMultiTimePopup::AddTimeCount(uint16 addTime, uint16 /*remainTime*/) {
    // With 4 seconds left and 10 added, the countdown starts again at 14, still measured against
    // mTotalTime. Once it has stopped, added time can't revive it.
    if (countdown_.Running()) StartCountdown(countdown_.Left() + addTime);
}

// Closing counts as an answer where one is asked for: skipping a proposal or refusing to confirm.
// A progress panel isn't affected.
void RunItMultiTimePopup::Close() {
    if (mPanelType == Panel_Propose) OnClickSkipButton();
    if (mPanelType == Panel_Confirm) OnClickCancelButton();
}

void RunItMultiTimePopup::OnClosed() {
    // The popup that turns the feature off belongs to this offer and mustn't outlast it.
    if (const auto popups = Controller()) popups->ClosePopup(PopupType::RunItMultiTimeOFF);
}

void RunItMultiTimePopup::Propose(packets::_e_rit ritTy) {
    // Only the first answer gets through, so a double press can't send two requests.
    if (!CloseAnswered()) return;
    packets::P_RIT_PROPOSE_REQ request;
    request.ritTy = ritTy;
    session::SendTo(mGCKey, request);
    OnClosed();
}

void RunItMultiTimePopup::Confirm(bool isAccept) {
    if (!CloseAnswered()) return;
    packets::P_RIT_CONFIRM_REQ request;
    request.isAccept = isAccept;
    session::SendTo(mGCKey, request);
    OnClosed();
}

void RunItMultiTimePopup::OnClickRitOffButton() { Controller()->ShowRunItMultiPopupOFF(mGCKey); }

void RunItMultiTimePopup::OnClickBuyTime() {
    const session::Wish wish = session::Wish::TimeChip(mGCKey);
    // The countdown is checked first, so that Begin doesn't mark a purchase as under way when it
    // will not be sent.
    if (!countdown_.Running() || !session::NetworkManager::Instance()->under_way.Begin(wish)) return;
    packets::P_RIT_Buy_Add_Time_REQ request;
    // The request carries the jewels that this side believes the player has.
    request.curJewel = app::AccountManager::Instance()->GetCurrency(packets::_e_currency::jewel);
    session::SendTo(mGCKey, request);
}

void RunItMultiTimeOFFPopup::OnClick_Confirm() {
    if (!CloseAnswered()) return;
    // The setting holds for the player and not for one table, so the signal goes to the offers at
    // his other tables as well.
    app::RequestSettingChange("run_it_multi_time", 0);
    SendSignal_RITOFF();
}

// Lets code outside the table module close the offers through the same path.
static const studio::Receiver close_run_it_offers(app::CloseRunItOffers, [] { SendSignal_RITOFF(); });

void SendSignal_RITOFF() {
    const auto tables = GameTableController::Current();
    // There may be no table screen at the moment, and then there is nothing to close.
    if (!tables) return;
    for (const auto& table : tables->GetAllActiveTable())
        if (const auto offer =
                table->_tablePopupController->GetPopup<RunItMultiTimePopup>(PopupType::RunItMultiTime))
            offer->SetRitOff();
}

}  // namespace table
