/*
 * Draws the small button that stands for one table among several: its face, cards, countdown and
 * highlights. Table and card news is reduced to one wanted face, and SetFace has the last word
 * because cards, blind play and a pending result can override the wish. Turn times and questions
 * share a single countdown, which starts through SetState and ends through ShowTimer. Clicks are
 * passed on to the current table controller, if there is one.
 */
#include "table/screen/multi_table_button.h"

#include <cmath>

#include "app/real_time.h"
#include "table/cards/multi_btn_card.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/game_table_controller.h"
#include "table/seats/time_bank.h"

namespace table {
namespace {

// Parts that a button lacks are skipped, so callers can switch any of them without asking.
void Switch(const engine::Ref<engine::Object>& object, bool on) {
    if (object) object->SetActive(on);
}

}  // namespace

void MultiTableButton::OnCreated() {
    _canvasGroup = GetObject().Get<engine::AlphaGroup>();
    _timeBank = GetObject().GetBelow<TimeBank>(true);
    if (_goHoldemHoleCard) _holdemHoleCard = _goHoldemHoleCard->GetAllBelow<MultiBtnCard>(true);
    if (_goOmahaHoleCard) _omahaHoleCard = _goOmahaHoleCard->GetAllBelow<MultiBtnCard>(true);
}

SeatPtr MultiTableButton::MySeat() const { return mTableInfo ? mTableInfo->GetMySeatInfo() : nullptr; }
int MultiTableButton::GetTableIndex() const { return mTableInfo ? mTableInfo->mIndex : -1; }

void MultiTableButton::SetFace(Face face) {
    // The order of these overrides matters. Cards without known cards become Wait, two hidden
    // cards become BlindAllIn, and a result beats every other face, Plus included.
    if (face == Face::Cards && card_count_ == 0) face = Face::Wait;
    if (face == Face::Cards && blind_) face = Face::BlindAllIn;
    if (has_result_) face = Face::Result;
    Switch(_goIconPlus, face == Face::Plus);
    Switch(icon_result_, face == Face::Result);
    Switch(_goIconView, face == Face::View);
    Switch(_goIconWait, face == Face::Wait);
    Switch(_goIconSitOut, face == Face::SitOut);
    Switch(_goIconBlindAllIn, face == Face::BlindAllIn);
    Switch(_goHoldemHoleCard, face == Face::Cards && card_count_ == 2);
    Switch(_goOmahaHoleCard, face == Face::Cards && card_count_ == 4);
}

void MultiTableButton::ShowMultiButton(const TablePtr& tableInfo) {
    // Without a table the button is hidden and forgets its table, but cards and flags stay until
    // Reset.
    GetObject().SetActive(tableInfo != nullptr);
    mTableInfo = tableInfo;
    if (tableInfo) SetState(State::ShowTable);
}

void MultiTableButton::Reset() {
    mTableInfo = nullptr;
    mIsShowTable = mIsTournyFinalTable = blind_ = has_result_ = false;
    // Flags and card count are cleared before SetFace, since a leftover result would win over
    // Plus.
    card_count_ = 0;
    ShowTimer(false);
    ShowHighlight(false);
    SetFace(Face::Plus);
}

void MultiTableButton::RefreshMultiButton(const TablePtr& tableInfo) {
    // A null argument means the table already known, which is how the calls inside this class use
    // it.
    if (tableInfo) mTableInfo = tableInfo;
    if (!mTableInfo) return;
    const SeatPtr seat = MySeat();
    if (!seat) return SetFace(Face::View);
    if (seat->mIsAutoSettle) return SetFace(Face::Wait);
    if (seat->IsSitout()) return SetFace(Face::SitOut);
    // Reached only by a seated player who is neither settling automatically nor sitting out.
    // Having folded, not being in play and a tournament break all lead to Wait.
    const bool waits = seat->mIsFoldedInGame || !seat->mIsInPlay || mTableInfo->mTourIsBreakTime;
    SetFace(waits ? Face::Wait : Face::Cards);
}

void MultiTableButton::SetCard(const std::vector<int32>& cardList) {
    // Only two or four cards make a hand. With any other number the earlier card count and blind
    // flag stay, but the face turns to View, Wait or SitOut.
    const bool whole = cardList.size() == 2 || cardList.size() == 4;
    if (whole) {
        card_count_ = cardList.size();
        // Exactly two card backs mean blind play. Four backs do not, and are drawn as cards.
        blind_ = cardList == std::vector{CardDefine::kBackValue, CardDefine::kBackValue};
    }
    const SeatPtr seat = MySeat();
    if (seat && seat->IsSitout())
        SetFace(Face::SitOut);
    else
        SetFace(whole ? Face::Cards : mTableInfo && !seat ? Face::View : Face::Wait);
    // A player who sits out still gets his cards drawn here, so they are ready when the face
    // changes back.
    if (!whole || blind_) return;
    const auto& views = card_count_ == 2 ? _holdemHoleCard : _omahaHoleCard;
    for (size_t i = 0; i < std::min(views.size(), card_count_); ++i)
        views[i]->DisplayCard(cardList[i], card_count_ == 2);
}

void MultiTableButton::ShowCard(bool isShow) {
    // The countdown is stopped even when no table is known.
    if (!isShow) ShowTimer(false);
    if (!mTableInfo) return;
    const SeatPtr seat = MySeat();
    if (!seat) return SetFace(Face::View);
    SetFace(isShow ? Face::Cards : seat->IsSitout() ? Face::SitOut : Face::Wait);
}

void MultiTableButton::SetTime(int seconds, float spent) {
    // A turn countdown replaces any question, so the remembered end is dropped. ShowQuestion has
    // to set its own end after calling SetTime for the same reason.
    question_ends_ = 0;
    mRemainTime = seconds;
    // The start is dated back by the time already spent: 15 seconds with 5 spent leave 10.
    mStartTime = app::QNRealTime::time() - spent;
    SetState(State::TimeCount);
}

void MultiTableButton::ShowQuestion(double left) {
    constexpr double kSameClock = 0.5;  // seconds; an offer that is made again may have another one
    const double ends = left > 0 ? app::QNRealTime::time() + left : 0;
    // Ends are compared, not remaining times. With 10 left at time 100 and 8.2 left at 102, the
    // ends are 110 and 110.2, so the countdown runs on undisturbed. With no question before and
    // none now both are 0, and a turn countdown is not stopped.
    if (std::abs(ends - question_ends_) < kSameClock) return;
    if (left > 0)
        SetTime(int(std::ceil(left)), 0);
    else
        ShowTimer(false);
    question_ends_ = ends;
}

void MultiTableButton::ShowResult(bool is_there) {
    // The face is worked out anew only when the flag changes, and after it is stored, because
    // SetFace reads it.
    if (std::exchange(has_result_, is_there) != is_there) RefreshMultiButton();
}

void MultiTableButton::SetState(State state) {
    mState = state;
    if (state == State::TimeCount) {
        Switch(_goTurn, true);
        if (_timeBank)
            _timeBank->Play(0, false, uint16(mRemainTime), mStartTime, packets::_e_time::turnWaitTime);
    } else if (state == State::ShowTable) {
        ShowTimer(false);
        RefreshMultiButton();
    } else if (state == State::Viewer && !mTableInfo) {
        SetFace(Face::View);
    }
}

void MultiTableButton::ShowTimer(bool isShow) {
    // This method can only stop the countdown. Starting one needs the times and goes through
    // SetTime.
    if (isShow) return;
    if (_timeBank) _timeBank->Stop();
    Switch(_goTurn, false);
}

void MultiTableButton::ShowTable(bool isShow) {
    constexpr float kBehind = 0.7f;  // its cards must still be read
    mIsShowTable = isShow;
    const bool lit = isShow && mTableInfo;
    Switch(_goLight, lit);
    _canvasGroup->SetOpacity(lit ? 1 : kBehind);
}

void MultiTableButton::ShowHighlight(bool isShow) { Switch(_goHighlightRect, isShow); }

void MultiTableButton::Glow(double seconds) {
    Switch(glow_, true);
    // The pending switch-off is cancelled so that a new glow gets its full time: 3 seconds asked
    // for at 0 and again at 2 end at 5.
    CancelCalls("glow");
    After(
        seconds, [this] { Switch(glow_, false); }, engine::CallClock::Game, "glow");
}

void MultiTableButton::OnClick() {
    if (const auto pool = GameTableController::Current()) pool->OnClickTableButton(_ButtonIndex);
}

void MultiTableButton::OnClickAddTableButton() {
    if (const auto pool = GameTableController::Current()) pool->OnClickEmptyTableButton();
}

void MultiTableButton::Hover(bool over) {
    // The request needs a window and a table key, the highlight on this button appears without
    // them.
    if (Window && mGCKey != 0) Window->Send_P_Table_Highlight_REQ_PC(mGCKey, over, over);
    ShowHighlight(over);
}

}  // namespace table
