// The ring's anchors, and the markers that it puts on them.
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;
using packets::_e_select_flag;
using Anchor = SeatRing::Anchor;
using Anchors = SeatRing::Anchors;

const std::vector<Ref<SeatPrefab>>& SeatRing::GetSeatPrefabList(SeatRingType ringType) const {
    static const std::vector<Ref<SeatPrefab>> none;
    // The order must follow the numeric values of SeatRingType, because the type is the index. A
    // value past the end, or a negative one that wraps to a huge size_t, yields the empty list.
    const std::array rings{&_seatPrefabHeadsUp, &_seatPrefab3Max,     &_seatPrefab4Max,
                           &_seatPrefab6Max,    &_seatPrefabFullring, &_seatPrefabHeadsUpAof};
    return size_t(ringType) < rings.size() ? *rings[size_t(ringType)] : none;
}

// Asks each place for the variant that other players use, and keeps missing anchors as null
// entries, so that the result's index is still the display seat.
Anchors SeatRing::OtherAnchors(SeatRingType ringType, AnchorOf anchor) const {
    Anchors anchors;
    for (const Ref<SeatPrefab>& place : GetSeatPrefabList(ringType))
        anchors.push_back((*place.*anchor)(false));
    return anchors;
}

// Prefers the place's own-player variant and falls back to the common one when the layout has
// none. Null means that the ring type has no such place or that neither anchor exists.
Anchor SeatRing::MyAnchor(SeatRingType ringType, AnchorOf anchor) const {
    const auto& places = GetSeatPrefabList(ringType);
    const size_t mine = TableCommonFuction::GetMyDisplaySeatIndex(ringType);
    if (mine >= places.size()) return {};
    const Anchor own = (*places[mine].*anchor)(true);
    return own ? own : (*places[mine].*anchor)(false);
}

Anchors SeatRing::GetTransformPlayerSeat(SeatRingType ring) const {
    return OtherAnchors(ring, &SeatPrefab::GetTransformPlayerSeat);
}
Anchor SeatRing::GetTransformMyPlayerSeat(SeatRingType ring) const {
    return MyAnchor(ring, &SeatPrefab::GetTransformPlayerSeat);
}

Anchors SeatRing::GetTransformDealer(SeatRingType ring) const {
    return OtherAnchors(ring, &SeatPrefab::GetTransformDealer);
}
Anchor SeatRing::GetTransformMyDealer(SeatRingType ring) const {
    return MyAnchor(ring, &SeatPrefab::GetTransformDealer);
}

Anchors SeatRing::GetTransformChip(SeatRingType ring) const {
    return OtherAnchors(ring, &SeatPrefab::GetTransformChip);
}
Anchor SeatRing::GetTransformMyChip(SeatRingType ring) const {
    return MyAnchor(ring, &SeatPrefab::GetTransformChip);
}

Anchors SeatRing::GetTransformAcquiredChip(SeatRingType ring) const {
    return OtherAnchors(ring, &SeatPrefab::GetTransformAcquiredChip);
}
Anchor SeatRing::GetTransformMyAcquiredChip(SeatRingType ring) const {
    return MyAnchor(ring, &SeatPrefab::GetTransformAcquiredChip);
}

Anchors SeatRing::GetTransformOuts(SeatRingType ring) const {
    return OtherAnchors(ring, &SeatPrefab::GetTransformOuts);
}
Anchor SeatRing::GetTransformMyOuts(SeatRingType ring) const {
    return MyAnchor(ring, &SeatPrefab::GetTransformOuts);
}

Anchor SeatRing::GetDealerButtonSlotTransform(int32 displayIndex) const {
    const auto& places = GetSeatPrefabList(mRingType);
    if (displayIndex < 0 || displayIndex >= std::ssize(places)) return {};
    if (displayIndex == GetMyPlayerDisplaySeatIndex()) return GetTransformMyDealer(mRingType);
    return places[displayIndex]->GetTransformDealer(false);
}

// A missing anchor gives a default Vec2, which looks like a real point; a caller that must tell
// them apart has to ask for the transform.
Vec2 SeatRing::GetDealerButtonSlotPosition(int32 displayIndex) const {
    const Anchor anchor = GetDealerButtonSlotTransform(displayIndex);
    return anchor ? anchor->WorldPosition() : Vec2{};
}

// --- The dealer and the blinds

void SeatRing::SetBlindIconDealer(int32 displayIndex) {
    // PutAt runs first and its answer decides visibility, so a seat without an anchor hides the
    // button instead of leaving it at the last dealer.
    SetShown(_goBlindIconDealer, PutAt(_goBlindIconDealer, GetDealerButtonSlotTransform(displayIndex)));
}

void SeatRing::ShowBlindIconDealer() { SetShown(_goBlindIconDealer, true); }
void SeatRing::HideBlindIconDealer() { SetShown(_goBlindIconDealer, false); }

// No index is stored: the dealer is the seat whose anchor is the button's parent, which works
// because PutAt parents the button to the anchor itself. Answers -1 when the button is hidden or
// sits on none of this ring's anchors.
int32 SeatRing::ShownDealer() const {
    if (!_goBlindIconDealer || !_goBlindIconDealer->ActiveInTree()) return -1;
    for (int32 i = 0; i < GetSeatCount(); ++i)
        if (GetDealerButtonSlotTransform(i).Get() == _goBlindIconDealer->Parent()) return i;
    return -1;
}

UIDirection SeatRing::GetBlindDiretion(SeatRingType ringType, int32 seatIndex) {
    return SeatSide(SeatUse::Blind, ringType, seatIndex);
}

void SeatRing::ShowBlindIcon(SeatRingType ringType, _e_select_flag flag, int32 displayIndex,
                             int32 dealerButtonIndex, float /*displayTime*/, float delay) {
    const bool small = flag == _e_select_flag::CO_BTN_SMALL;
    const Ref<Object> icon = small                                ? _goBlindIconSB
                             : flag == _e_select_flag::CO_BTN_BIG ? _goBlindIconBB
                                                                  : nullptr;
    const float side = GetBlindDiretion(ringType, displayIndex) == UIDirection::Right ? 1 : -1;
    // When the dealer also posts the small blind, as in heads-up play, both icons share an anchor,
    // so the blind moves aside. With both at seat 1, a Right direction gives +smallBlindShift and
    // another one -smallBlindShift; with the dealer at seat 2 the shift is 0.
    const float shift = small && displayIndex == dealerButtonIndex ? side * smallBlindShift : 0;
    mCorShowBlindIcon.Restart(*this, CorShowBlindIcon(icon, displayIndex, shift, delay));
}

Routine SeatRing::CorShowBlindIcon(Ref<Object> icon, int32 displayIndex, float shift, float delay) {
    co_await Delay(delay);
    const bool placed = PutAt(icon, GetDealerButtonSlotTransform(displayIndex));
    // The offset is relative to the anchor, so it must follow the reparenting.
    if (placed) icon->SetAnchoredPosition({shift, 0});
    SetShown(icon, placed);
}

void SeatRing::HideBlindIcon(_e_select_flag flag) {
    if (flag == _e_select_flag::CO_BTN_SMALL) SetShown(_goBlindIconSB, false);
    if (flag == _e_select_flag::CO_BTN_BIG) SetShown(_goBlindIconBB, false);
}

void SeatRing::ShowBlindIconPB(SeatRingType, int32 realIndex, int32 displayIndex, float displayTime,
                               float delay) {
    if (!_goBlindIconPB || !GetDealerButtonSlotTransform(displayIndex)) return;
    // Kept by the server's seat number, so that it follows its player when the ring turns.
    PostIcon& post = postIcons_[realIndex];
    if (!post.icon) post.icon = _goBlindIconPB->Clone(GetObject());
    post.showing.Restart(*this, CorShowBlindIconPB(post.icon, realIndex, displayIndex, displayTime, delay));
}

Routine SeatRing::CorShowBlindIconPB(Ref<Object> icon, int32 realIndex, int32 displayIndex, float displayTime,
                                     float delay) {
    co_await Delay(delay);
    SetShown(icon, PutAt(icon, GetDealerButtonSlotTransform(displayIndex)));
    co_await Delay(displayTime);
    SetShown(icon, false);
    // Reached when the display time has run out; a run that HidePostIcons stops leaves the seat in
    // the table's list.
    if (const TablePtr table = Table()) table->RemovePostSeatIndex(realIndex);
}

void SeatRing::HidePostIcons() {
    for (auto& [seat, post] : postIcons_) {
        // Stopped first, or a run still in its delay would show the icon again.
        post.showing.Stop();
        SetShown(post.icon, false);
    }
}

// --- Bad-beat care

void SeatRing::InitBadBeatCarePrefab(SeatRingType ringType) {
    if (!_goBadBeatCare) return;
    // Clones are made for the missing places, so repeated calls are cheap: going from 6 seats to 9
    // adds three. Markers from a larger ring stay in the map.
    for (int32 i = 0; i < TableCommonFuction::GetSeatCount(ringType); ++i)
        if (Ref<Object>& marker = mBadBeatCareDic[i]; !marker) marker = _goBadBeatCare->Clone(GetObject());
    HideBadBeatCarePanel();
}

void SeatRing::UpdateUIBadBeatCare(float delayTime) {
    InitBadBeatCarePrefab(mRingType);
    // The call above has just hidden the markers, so nothing stale shows during the delay.
    mCorUpdateUIBadBeatCare.Restart(*this, CorUpdateUIBadBeatCare(delayTime));
}

Routine SeatRing::CorUpdateUIBadBeatCare(float delay) {
    co_await Delay(delay);
    const Anchors bets = GetTransformChip(mRingType);
    for (const auto& [place, marker] : mBadBeatCareDic) {
        // Skips markers left from a larger ring. The empty check must precede the dereference
        // below.
        if (IsEmptySeat(place) || place >= std::ssize(bets)) continue;
        const SeatInfo& seat = *GetPlayerSeat(place)->mSeatInfo;
        // `bets` holds the common anchors, so the player's own seat asks for its own variant.
        if (seat.IsBadBeatCareChip())
            SetShown(marker, PutAt(marker, seat.mIsMySeat ? GetTransformMyChip(mRingType) : bets[place]));
    }
}

void SeatRing::HideBadBeatCarePanel() {
    for (const auto& [place, marker] : mBadBeatCareDic) SetShown(marker, false);
}

}  // namespace table
