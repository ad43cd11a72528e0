/*
 * Draws one table's row and sends the player's presses on to the table's window. The row's look
 * rests on the card list and two flags, one for a click that holds the highlight and one for
 * sitting out. SetView and SetWait go through Reset, so they drop the hand, stop the timer and end
 * a sit-out before they choose an icon. SetSitout just hides the cards and keeps the list. Through
 * the two callbacks the row's owner clears highlights and clicks across all rows.
 */
#include "pc/lobby/streaming/item_streaming.h"

#include "engine/core/world.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/streaming/broadcast_log.h"
#include "pc/lobby/streaming/streaming_manager.h"

namespace pc {

static constexpr engine::Color COLOR_ON{141, 141, 141, 255};
static constexpr engine::Color COLOR_OFF{100, 100, 100, 255};
static constexpr float HORIZON_LAYOUT_SPACE_2CARD = 10;
static constexpr float HORIZON_LAYOUT_SPACE_4CARD = 2;

void item_Streaming::SetCallBack(std::function<void()> click, std::function<void()> pointerLeave) {
    on_click_ = std::move(click);
    on_pointer_leave_ = std::move(pointerLeave);
}

void item_Streaming::Show(int64_t gcKey) {
    mGCKey = gcKey;
    // This must come before ShowSelect, which ignores calls while a click is held. Otherwise a
    // reused row would keep the highlight of its former table.
    mIsClick = false;
    ShowSelect(false);
    SetView();
    SetCardOnOffToggle(true);
    _textGameTitle->Clear();
    _textNumber->SetColor(gcKey != 0 ? COLOR_ON : COLOR_OFF);
    _goOn->SetActive(gcKey != 0);
    _goToggleHand->SetActive(gcKey != 0);
}

void item_Streaming::SetCardOnOffToggle(bool isOn) {
    mIsOn = isOn;
    _goToggleOn->SetActive(isOn);
    _goToggleOff->SetActive(!isOn);
}

void item_Streaming::ShowSelect(bool isShow) {
    if (!mIsClick) _goSelect->SetActive(isShow);
}

// --- Cards and timer

void item_Streaming::SetCard(const std::vector<uint16_t>& list) {
    mCardList = list;
    _horizonLayoutGroupCard->SetSpacing(
        {list.size() == 2 ? HORIZON_LAYOUT_SPACE_2CARD : HORIZON_LAYOUT_SPACE_4CARD, 0});
    // The sit-out icon is left alone: a hand that arrives during a sit-out is stored but not
    // drawn.
    _goIconView->SetActive(false);
    _goIconWait->SetActive(false);
    ShowCard(!sits_out_);
}

void item_Streaming::ClearCard() {
    mCardList.clear();
    ShowCard(false);
}

void item_Streaming::ShowCard(bool isShow) {
    // No hand holds the same card twice, so two equal values at the front mean that the cards
    // aren't known yet, and the slots stay reset.
    const bool unrevealed = mCardList.size() > 1 && mCardList[0] == mCardList[1];
    for (size_t i = 0; i < _holeCards.size(); ++i) {
        _holeCards[i]->Reset();
        if (isShow && !unrevealed && i < mCardList.size()) _holeCards[i]->DisplayCard(mCardList[i]);
    }
}

// The timer is given no table: the lobby process has no record of one, and the warning sound and the time-out
// are the business of the table's window.
void item_Streaming::SetTime(uint16_t remainTime, double startTime) {
    const double now = engine::World::Get().clock.RealTime();
    if (startTime == 0) startTime = now;
    // With 18 seconds reported 5.4 seconds ago, 12.6 are left, rounded to 13. Below 1 nothing
    // starts, and a timer that already runs isn't stopped.
    const double left = std::round(remainTime - (now - startTime));
    if (left < 1) return;
    _goTurn->SetActive(true);
    _timeBank->Play(0, false, uint16_t(left), startTime, packets::_e_time::turnWaitTime);
}

void item_Streaming::ShowTimer(bool isShow) {
    if (isShow) return;
    _timeBank->Stop();
    _goTurn->SetActive(false);
}

// --- States

void item_Streaming::Reset() {
    sits_out_ = false;
    ClearCard();
    ShowTimer(false);
}

void item_Streaming::ShowIcon(const engine::Ref<engine::Object>& icon) {
    for (const auto& one : {_goIconView, _goIconWait, _goIconSitOut}) one->SetActive(one == icon);
}

void item_Streaming::SetView() {
    Reset();
    ShowIcon(_goIconView);
}

void item_Streaming::SetWait() {
    Reset();
    ShowIcon(_goIconWait);
}

void item_Streaming::SetEx() {
    if (mCardList.size() < 2 && !sits_out_) SetWait();
}

void item_Streaming::SetSitout(bool isSitout) {
    sits_out_ = isSitout;
    ShowIcon(isSitout ? _goIconSitOut : _goIconWait);
    ShowCard(false);
    ShowTimer(false);
}

// --- The player's presses

void item_Streaming::OnClickPanel() {
    if (mGCKey == 0 || _goSelect->Active()) return;
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->BroadCast_P_Table_Highlight_RES_PC(mGCKey, true, true, false);
    // The callback comes first, since it may clear the highlight of every row. This row is lit
    // after that, and mIsClick is set last because ShowSelect does nothing once it is set.
    if (on_click_) on_click_();
    ShowSelect(true);
    mIsClick = true;
}

void item_Streaming::OnPointerExit() {
    if (on_pointer_leave_) on_pointer_leave_();
}

void item_Streaming::OnClickHandToggle() {
    // The switch flips first, so the packet, the store and the log all get the new value.
    SetCardOnOffToggle(!mIsOn);
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Send_P_Hand_OnOff_INFO_LobbyToTable_PC(mGCKey, mIsOn);
    StreamingManager::Instance()->SetCardOnOffToggle(mGCKey, mIsOn);
    LogBroadcast(BroadcastSwitch::Cover, mIsOn);
}

}  // namespace pc
