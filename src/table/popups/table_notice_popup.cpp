/*
 * Shows a notice and closes it by a countdown or at the end of its clip, whichever comes first.
 * For insurance, the end of the clip, or a newer notice, leads on to the offer, and a flag lets
 * that happen once per notice. Closing a run-it announcement hands the stored result to the table
 * view before the caller's callback runs.
 */
#include "table/popups/table_notice_popup.h"

#include "engine/anim/animation_controller.h"
#include "engine/content/terms.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

using enum E_NOTICE_TYPE;

const ui::PopupClass<TableNoticePopup> table_notice_popup_row(ui::PopupType::TableNotice);

// By type. A plain notice has none.
constexpr const char* kClips[] = {nullptr,      "Run_It_3_Times_1", "Run_It_3_Times_1", "Insurance_1",
                                  "ShowDown_1", "FinalTable_1",     "GameStart_1"};

}  // namespace

bool TableNoticePopup::Fill() {
    _type = E_NOTICE_TYPE(Number("Type", int(Unknown)));
    offer_due_ = _type == Notice_Insurance;
    _onPopupClose = Boxed<std::function<void()>>("callback");
    _textMsg->Set(GetParam().GetString("message"));
    // One is added to the given time, so a PlayTime of 3 counts down from 4.
    const double time = double(Boxed<float>("PlayTime")) + 1;
    countdown_.Start(
        time, time, {}, [this] { ClosePopup(); }, 0.1);

    // A negative type turns into a huge index here, which matches no message object and fails the
    // range check below.
    const auto shown = size_t(_type);
    for (size_t i = 0; i < _goMessageType.size(); ++i) _goMessageType[i]->SetActive(i == shown);
    // The smaller size guards both the layout's list and the clip table. Without a clip, the
    // countdown is what ends the notice.
    if (shown >= std::min(_goMessageType.size(), std::size(kClips)) || !kClips[shown]) return true;
    if (const auto animation = _goMessageType[shown]->Get<engine::AnimationController>())
        animation->PlayForward(kClips[shown], [this](engine::AnimationController&) { OnAnimationEnd(); });
    return true;
}

void TableNoticePopup::OnAnimationEnd() {
    // The clip may end after the popup has closed. If the player's own offer has just opened, the
    // popup isn't closed from here.
    if (!IsClose() && !OfferInsurance()) ClosePopup();
}

void TableNoticePopup::GiveWay(E_NOTICE_TYPE next) {
    // When the next notice is about insurance too, it brings its own offer, so this one is
    // dropped.
    if (next != Notice_Insurance) OfferInsurance();
    ClosePopup();
}

bool TableNoticePopup::OfferInsurance() {
    // The flag is cleared before the other checks, so a second call finds nothing due even if this
    // one fails below.
    if (!std::exchange(offer_due_, false)) return false;
    const TablePtr table = Table();
    const SeatPtr seat = MySeat();
    const auto popups = Controller();
    // With an empty list all have decided already, and nothing would take the message away.
    if (!seat || !popups || !table->mAiiProposeInfo || table->mAiiSeatList.empty()) return false;
    const bool mine =
        std::count(table->mAiiSeatList.begin(), table->mAiiSeatList.end(), seat->mRealSeatIndex);
    // Whoever has to decide gets the offer; the others get a message for the same time that they
    // are waiting.
    if (mine)
        popups->ShowAllinInsurancePopup(mGCKey, table->mAiiProposeInfo);
    else
        popups->ShowNoticeMessage(engine::Terms::Text("insurance_choice"), table->mAiiProposeInfo->timeCount,
                                  ui::NoticeMessage::Type::Normal);
    return mine;
}

// The boards are dealt however their announcement ends: the hand waits for them.
void TableNoticePopup::OnClosed() {
    // Taken out of the field first, so it can't run a second time, and called last, after the
    // boards.
    const auto closed = std::exchange(_onPopupClose, {});
    if (_type == Notice_RIT_Twice || _type == Notice_RIT_3Times) {
        const TablePtr table = Table();
        const auto view = TableCommonFuction::GetHoldemGameTable(mGCKey);
        if (view && table && table->mRitResultInfo) view->ProcessRit(table->mRitResultInfo);
    }
    if (closed) closed();
}

}  // namespace table
