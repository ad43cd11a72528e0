/*
 * Repeats the player's hole cards in a panel of its own and switches the cover over the cards on
 * the table. SetCard and SetState both go through ShowCard, which shows either the cards with the
 * hand's text or the line about the player's state. mCardList outlasts a change of state, so the
 * cards can return without being set again. The cover button changes the table, the seat, the
 * lobby and the bingo board together.
 */
#include "table/modes/streaming_table_panel.h"

#include <algorithm>
#include <set>

#include "platform_sdk/log/ov_log.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"

namespace table {

using namespace TableCommonFuction;

// Null if the panel isn't below a HoldemGameTable.
TablePtr StreamingTablePanel::Table() const {
    const auto view = GetObject().GetAbove<HoldemGameTable>();
    return view ? view->GetTableInfo() : nullptr;
}

// A window without the bar may still be higher than the table, and show the panel's upper part.
void StreamingTablePanel::FollowWindow() { GetObject().SetOutOfSight(Window && !Window->HasStreamingBar()); }

// --- Cards and state

void StreamingTablePanel::SetCard(const SeatInfo& seat) {
    std::vector<int32> values;
    for (const Card& card : seat.mHoleCardList)
        if (!card.IsBack()) values.push_back(card.Value());
    SetCard(values);
}

void StreamingTablePanel::SetCard(const std::vector<int32>& values) {
    mCardList = values;
    ShowCard(!values.empty(), true);
}

void StreamingTablePanel::ClearCard() {
    _textHand->Clear();
    SetCard(std::vector<int32>());
}

void StreamingTablePanel::SetDesign(CardBase& card) const {
    const TablePtr table = Table();
    if (!table) return;
    card.SetGCKey(table->mGCKey);
    card.SetBountyCard(table->mTourIsBountyTounament);
}

void StreamingTablePanel::RefreshCard() {
    for (const auto& card : mHoleCards) {
        SetDesign(*card);
        card->RefreshCardImage();
    }
}

void StreamingTablePanel::ShowCard(bool show, bool isAdd) {
    // The new cards are already in mCardList by now; they just aren't drawn while the player sits
    // out.
    if (show && isAdd && mState == LiveHandState::Sitout) return;
    // A repeated value means this is no real hand: {5, 5} makes a set of 1 against a size of 2,
    // and cards and texts all stay hidden. An empty list passes, so the state line can appear.
    const bool isHand = std::set(mCardList.begin(), mCardList.end()).size() == mCardList.size();
    for (size_t i = 0; i < mHoleCards.size(); ++i) {
        // Each card is reset first, so one beyond the end of the list doesn't keep an old face.
        mHoleCards[i]->Reset();
        SetDesign(*mHoleCards[i]);
        if (isHand && show && i < mCardList.size()) mHoleCards[i]->DisplayCard(mCardList[i]);
    }
    _textHand->Show(isHand && show);
    _textState->Show(isHand && !show);
}

void StreamingTablePanel::SetState(LiveHandState state, bool isAddAction) {
    using enum LiveHandState;
    ShowCard(false, true);
    mState = state;
    // Relies on the order of LiveHandState: a state after StageEnd keeps the old text and doesn't
    // bring the cards back.
    if (state > StageEnd) return;
    const bool back = state == Sitout && !isAddAction;
    if (back)
        _textState->Clear();
    else
        _textState->SetTerm(state == View     ? "common_view"
                            : state == Sitout ? "common_leftseat"
                                              : "common_standing");
    // mState is already Sitout when the player is back, so isAdd has to be false there or ShowCard
    // would return at once.
    if ((back || state == Wait) && !mCardList.empty()) ShowCard(true, !back);
}

// --- The cover

void StreamingTablePanel::StreammingHandProtecterToggle(bool isOn) {
    mIsOn = isOn;
    _goOn->SetActive(isOn);
    _goOff->SetActive(!isOn);
}

void StreamingTablePanel::OnClickOnOffButton() {
    const TablePtr table = Table();
    if (!table) return;
    const bool cover = !mIsOn;
    table->mIsShowStremmingHandProtecter = cover;
    // Heads-up tables have no bingo board to cover.
    if (IsAOFGame(table->mSiNumber) && !IsAOFHeadsUp(table->mGCKey)) CoverBingo(*table, cover);
    if (const auto seat = GetMyPlayerSeat(table->mGCKey)) {
        seat->ShowStremmingHandProtecter(cover, false);
        seat->StreammingHandProtecterToggle(cover);
    }
    if (Window) Window->Send_P_Hand_OnOff_INFO_TableToLobby_PC(Window->GCKey(), cover);
    StreammingHandProtecterToggle(cover);
    orvane::OVLog::SendGameLog("option", "broadcast", orvane::EventLevel::VeryLow,
                               {{"broadcast_mode", 2},
                                {"broadcast_status", int(cover)},
                                {"table_session_no", table->mNumber},
                                {"user_id", UserInfo::OfAccount()->_userNumber}});
}

// The lit cells of the bingo board would give the cards away.
void StreamingTablePanel::CoverBingo(const TableInfo& table, bool cover) {
    const auto view = GetObject().GetAbove<HoldemGameTable>();
    const auto seat = GetMyPlayerSeat(table.mGCKey);
    if (seat) seat->Refresh();
    if (!cover) {
        view->PlayAnimationAofBingoPanOpen();
        return bingo_.Restart(*this, CorShowBingoHits());
    }
    // A routine still waiting would light the hits up again after the board has closed.
    bingo_.Stop();
    view->PlayAnimationAofBingoPanClose();
    for (int32 card = 0; seat && card < 2; ++card) seat->_playerHoleCards->ShowBingoEffect(card, false);
}

engine::Routine StreamingTablePanel::CorShowBingoHits() {
    co_await engine::RealSeconds(0.5);
    // The table and the seat are looked up after the wait, as either may have gone in the
    // meantime.
    const TablePtr table = Table();
    if (!table) co_return;
    const auto view = GetObject().GetAbove<HoldemGameTable>();
    view->CheckBingo();
    const auto seat = GetMyPlayerSeat(table->mGCKey);
    if (!seat || !seat->_playerHoleCards->HasCardData()) co_return;
    for (const auto& cell : table->mAofBingoBoardConfigList) {
        const auto held = std::find(mCardList.begin(), mCardList.end(), cell.bingo_number);
        // Cells already flagged are passed over. For the others, the place in mCardList picks the
        // card to light: with {12, 25} held, a cell of 25 lights card 1.
        if (cell.flag || held == mCardList.end()) continue;
        view->PlayAnimationAofHighLight(cell.bingo_index);
        seat->_playerHoleCards->ShowBingoEffect(int32(held - mCardList.begin()), true);
    }
}

void StreamingTablePanel::OnClickHideTabButton() {
    // Only asks for the bar to go. The panel follows by itself once the window reports no bar.
    if (Window) Window->Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(false);
}

}  // namespace table
