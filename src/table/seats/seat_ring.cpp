/*
 * Owns the seat views of one table and keeps them matched to the places of the current ring. Init
 * stores the game table, through which the table's data is reached, and makes or destroys views to
 * fit the ring's anchors. ArrangeSeat then hands each view its record and redraws it, while
 * lighter methods redraw only cards or options. Two views share the bottom place: loops over
 * GetPlayerSeat visit the one in use, whereas AllSeats also reaches the other.
 */
#include "table/seats/seat_ring.h"

#include "app/game_setting_manager.h"
#include "engine/ui/layout.h"
#include "table/cards/player_hole_cards.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/effects/acquired_chips_fx.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;
using packets::_e_game_limit;
using TableCommonFuction::GetMyDisplaySeatIndex;

void SeatRing::Create(_e_game_limit gameType, int32 seatCount) {
    // Other game types make no seats ahead of need. Init passes no_limit whatever its own game
    // type, so this test does not stop it from filling the list.
    if (gameType != _e_game_limit::no_limit && gameType != _e_game_limit::pot_limit) return;
    while (std::ssize(mPlayerSeatList) < seatCount) mPlayerSeatList.push_back(MakeSeat(false));
    // Made once and kept outside the list, so that Init can shrink the list without destroying it.
    if (!mMyPlayerSeat) mMyPlayerSeat = MakeSeat(true);
}

Ref<PlayerSeat> SeatRing::MakeSeat(bool isMySeat) {
    return Layouts::Build(isMySeat ? "MyPlayerSeat" : "PlayerSeat", GetObject(), false)->Get<PlayerSeat>();
}

void SeatRing::Init(Ref<HoldemGameTable> gameTable, int64 gcKey, _e_game_limit gameType,
                    SeatRingType ringType, Anchor transformFoldCardDest, bool isBountyTounament) {
    mGameTable = gameTable;
    mGCKey = gcKey;
    SetRingType(ringType);

    const Anchors anchors = GetTransformPlayerSeat(ringType);
    // The anchors decide how many views there are. Going from a ring of 9 to one of 6, Create adds
    // nothing and the loop below destroys views 8, 7 and 6.
    const int32 count = int32(anchors.size());
    Create(_e_game_limit::no_limit, count);
    // The body runs before pop_back, so the object is destroyed while the list still holds its
    // Ref.
    for (; std::ssize(mPlayerSeatList) > count; mPlayerSeatList.pop_back())
        mPlayerSeatList.back()->GetObject().Destroy();

    const auto place = [&](PlayerSeat& seat, const Anchor& anchor, int32 index, bool isMySeat) {
        PutAt(seat.GetObject(), anchor);
        seat.Initialize(gcKey, index, gameType, ringType, transformFoldCardDest, isMySeat, isBountyTounament);
    };
    const int32 bottom = GetMyDisplaySeatIndex(ringType);
    for (int32 i = 0; i < count; ++i) {
        place(*mPlayerSeatList[i], anchors[i], i, false);
        mPlayerSeatList[i]->PlaceLabels(*GetSeatPrefabList(ringType)[i]);
    }
    // Gets the same index as the list view at the bottom and starts hidden; ToggleMyPlayerSeat
    // shows it once the table reports that the player sits.
    place(*mMyPlayerSeat, GetTransformMyPlayerSeat(ringType), bottom, true);
    mMyPlayerSeat->GetObject().SetActive(false);
}

void SeatRing::SetRingType(SeatRingType ringType) {
    mRingType = ringType;
    // The ring type serves as an index, so the order of the enum has to match this list. A type
    // beyond its end hides every ring.
    for (size_t i = 0; i < _seatRingObject.size(); ++i) SetShown(_seatRingObject[i], i == size_t(ringType));
}

int32 SeatRing::GetSeatCount() const { return TableCommonFuction::GetSeatCount(mRingType); }

// Where Window is set, its focus decides; otherwise the game table does, and without one the
// answer is no.
bool SeatRing::IsShow() const { return Window ? Window->IsFocus() : mGameTable && mGameTable->IsShow(); }

TablePtr SeatRing::Table() const { return mGameTable ? mGameTable->GetTableInfo() : nullptr; }

// --- Seats

Ref<PlayerSeat> SeatRing::GetPlayerSeat(int32 displayIndex) const {
    // The empty Ref past the end is what stops the loops in this class that count up from 0
    // without a seat count.
    if (displayIndex < 0 || displayIndex >= std::ssize(mPlayerSeatList)) return {};
    // If the bottom place is 3, index 3 gives mMyPlayerSeat while the player has a real seat, and
    // mPlayerSeatList[3] while the player only watches.
    const bool mine = displayIndex == GetMyDisplaySeatIndex(mRingType) && GetMyPlayerRealSeatIndex() >= 0;
    return mine ? mMyPlayerSeat : mPlayerSeatList[displayIndex];
}

Ref<PlayerSeat> SeatRing::GetPlayerSeatOfUser(int64 userNumber) const {
    if (!Table()) return {};
    // IsEmptySeat is tested first, as it rules out a place without a record before mSeatInfo is
    // followed.
    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i)
        if (!IsEmptySeat(i) && seat->mSeatInfo->mUserInfo->_userNumber == userNumber) return seat;
    return {};
}

// A result does not mean that the player sits: the view exists while the player only watches, too.
Ref<PlayerSeat> SeatRing::GetMyPlayerSeat() const { return Table() ? mMyPlayerSeat : nullptr; }

int32 SeatRing::GetMyPlayerRealSeatIndex() const {
    const TablePtr table = Table();
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    return seat ? seat->mRealSeatIndex : -1;
}

int32 SeatRing::GetMyPlayerDisplaySeatIndex() const {
    const TablePtr table = Table();
    return table ? table->GetMySeatIndex() : -1;
}

bool SeatRing::IsEmptySeat(int32 displayIndex) const {
    const Ref<PlayerSeat> seat = GetPlayerSeat(displayIndex);
    // A place outside the ring counts as empty, just like one without a record.
    return !seat || !seat->mSeatInfo || seat->mSeatInfo->IsEmpty();
}

bool SeatRing::IsCardReceivableSeat(int32 displayIndex) const {
    const Ref<PlayerSeat> seat = GetPlayerSeat(displayIndex);
    return seat && seat->mSeatInfo && seat->mSeatInfo->GetCardCount() > 0;
}

// Use this where nothing may linger in the unused bottom view, as in Reset and Clear.
std::vector<Ref<PlayerSeat>> SeatRing::AllSeats() const {
    std::vector<Ref<PlayerSeat>> seats = mPlayerSeatList;
    if (mMyPlayerSeat) seats.push_back(mMyPlayerSeat);
    return seats;
}

int32 SeatRing::ShownTurn() const {
    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i)
        if (seat->_timeGauge->IsShown()) return i;
    return -1;
}

// --- Drawing the seats anew

void SeatRing::ToggleMyPlayerSeat() {
    const TablePtr table = Table();
    if (!table || !mMyPlayerSeat) return;
    const bool sits = table->IsMyPlayerInTable();
    const int32 place = GetMyDisplaySeatIndex(mRingType);
    mMyPlayerSeat->GetObject().SetActive(sits);
    // Where the ring is too short for the bottom place, the player's own view has still been
    // switched by now.
    if (place >= std::ssize(mPlayerSeatList)) return;
    mPlayerSeatList[place]->GetObject().SetActive(!sits);
    mGameTable->ToggleMyChips(sits, place);
}

void SeatRing::ArrangeSeat() {
    const TablePtr table = Table();
    if (!table) return;
    // Has to come before the loops: DisplayActionText clears the label of a panel that is not
    // active in the tree, so the right view must be active by then.
    ToggleMyPlayerSeat();
    // Of the two views of the bottom place, the hidden one must not keep a player.
    for (const Ref<PlayerSeat>& seat : AllSeats())
        if (seat != GetPlayerSeat(seat->mSeatIndex)) seat->SetSeatInfo(nullptr);

    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i) {
        const SeatPtr info = table->GetSeatInfoDisplaySeatIndex(i);
        seat->SetSeatInfo(info);
        seat->Refresh();
        // Puts back the last action without its effect, as this is a redraw and not a new action.
        // Folded players are left out.
        if (info && !info->mIsFoldedInGame)
            seat->_playerStatusPanel->DisplayActionText(info->mSelectFlag, false);
        seat->_playerHoleCards->Refresh();
        // The view may have held another player's record until now, so a timer still running for
        // it is stopped before the gauge is set from the new one, which may be null.
        seat->_timeGauge->Stop();
        seat->_timeGauge->UpdateUI(info);
    }
}

void SeatRing::UpdateUISeat(float delay) {
    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i) seat->Refresh(delay);
}

void SeatRing::UpdateUIPlayerSeatCard() {
    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i) {
        const SeatPtr& info = seat->mSeatInfo;
        if (!info) continue;
        PlayerHoleCards& cards = *seat->_playerHoleCards;
        // The player's own cards and unopened hands are drawn by Refresh. Another player's opened
        // hand is turned over from two cards up; with 0 or 1, the small cards stand in for the
        // large ones.
        if (!info->IsCardOpen() || info->mIsMySeat) {
            cards.Refresh();
        } else if (info->GetCardCount() > 1) {
            cards.OpenCard(true, false, true);
            cards.Show(true);
        } else {
            cards._cardOpen = false;
            cards.Show(false);
            cards.ShowSmallCards(true);
        }
    }
}

void SeatRing::UpdateUIInGameOption(bool isChanged) {
    if (!Table()) return;
    for (const Ref<PlayerSeat>& seat : AllSeats()) {
        PlayerStatusPanel& panel = *seat->_playerStatusPanel;
        const UserPtr user = seat->mSeatInfo ? seat->mSeatInfo->mUserInfo : nullptr;
        seat->_playerHoleCards->RefreshCardImage();
        // The flag and the choice of HUD are read again only on a change of settings; card images
        // and texts are redrawn on each call.
        if (isChanged) {
            seat->_playerPortrait->DisplayNationalFlag(user ? user->_country : "");
            panel.ReadHudSettings();
        }
        // Also reaches a seat without a player, which panel.Refresh below does not.
        panel.UpdateUIHUD();
        if (user) panel.Refresh(mGCKey, user->_chips);
    }
}

void SeatRing::UpdateUICardImage() {
    for (const Ref<PlayerSeat>& seat : AllSeats()) seat->_playerHoleCards->RefreshCardImage();
}

void SeatRing::HideSelectEffect() {
    for (int32 i = 0; const Ref<PlayerSeat> seat = GetPlayerSeat(i); ++i)
        seat->_playerHoleCards->HideSelectEffect();
}

void SeatRing::ShowPlayerSeat(bool isShow) {
    for (const Ref<PlayerSeat>& seat : mPlayerSeatList)
        seat->GetObject().SetActive(isShow && seat->mSeatInfo && !seat->IsMySeat());
    if (mMyPlayerSeat) mMyPlayerSeat->GetObject().SetActive(isShow);
}

void SeatRing::Reset() {
    if (!Table()) return;
    for (const Ref<PlayerSeat>& seat : AllSeats()) seat->Reset();
    for (const Ref<Object>& icon : {_goBlindIconSB, _goBlindIconBB, _goBlindIconDealer})
        SetShown(icon, false);
    HideBadBeatCarePanel();
}

void SeatRing::Clear() {
    // Unlike Reset, this does not ask for a table first, so the views can be emptied even when the
    // table is already gone.
    for (const Ref<PlayerSeat>& seat : AllSeats()) seat->Clear();
    ClaerRitUI();
    for (const Ref<Object>& icon : {_goBlindIconSB, _goBlindIconBB, _goBlindIconDealer})
        SetShown(icon, false);
    // Reset leaves the icons of posted blinds alone; they go here and when the ring is hidden.
    HidePostIcons();
    HideBadBeatCarePanel();
}

void SeatRing::ClaerRitUI() {
    CloseRitPopup();
    for (const Ref<PlayerSeat>& seat : AllSeats()) seat->_communityController->HideCommunityBubble(false);
}

void SeatRing::CloseRitPopup() {
    if (mGameTable && mGameTable->_tablePopupController)
        mGameTable->_tablePopupController->ClosePopup(ui::PopupType::RunItMultiTime);
}

void SeatRing::PlayAnimationHide(float playTime) {
    mCorPlayAnimationHide.Restart(*this, Vanish(GetObject(), playTime));
}

void SeatRing::PlayAnimationHideRitUI(float delay) {
    mCorPlayAnimationHideRitUI.Restart(*this, CorPlayAnimationHideRitUI(delay));
}

Routine SeatRing::CorPlayAnimationHideRitUI(float delay) {
    co_await Delay(delay);
    // Closes the popup alone; the community bubbles of the seats stay until ClaerRitUI.
    CloseRitPopup();
}

void SeatRing::OnHidden() {
    StopAllRoutines();
    HidePostIcons();
    // Follows StopAllRoutines, so that no running Vanish can work on the object after its effect
    // has been ended.
    EndVanish(GetObject());
}

}  // namespace table
