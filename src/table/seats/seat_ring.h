#pragma once

#include <map>
#include <vector>

#include "app/enums.h"
#include "net/packets/game/records.h"
#include "table/model/seat_sides.h"
#include "table/model/types.h"
#include "table/seats/seat_prefab.h"

namespace table {

class HoldemGameTable;
class PlayerSeat;

// The seats of one table and the markers between them. Display places count clockwise from the top; while the
// player sits, a seat view of its own stands in for the one at the bottom.
class SeatRing : public engine::Component {
public:
    using Anchor = SeatPrefab::Anchor;
    using Anchors = std::vector<Anchor>;
    using SeatRingType = app::SeatRingType;

    // Makes seat views ahead of need.
    void Create(packets::_e_game_limit gameType, int32 seatCount);
    // Also for each further table that a pooled screen shows.
    void Init(engine::Ref<HoldemGameTable> gameTable, int64 gcKey, packets::_e_game_limit gameType,
              SeatRingType ringType, Anchor transformFoldCardDest, bool isBountyTounament);
    void SetRingType(SeatRingType ringType);
    int32 GetSeatCount() const;
    bool IsShow() const;

    // --- Seats. A place outside the ring has none.
    engine::Ref<PlayerSeat> GetPlayerSeat(int32 displayIndex) const;
    engine::Ref<PlayerSeat> GetPlayerSeatOfUser(int64 userNumber) const;
    engine::Ref<PlayerSeat> GetMyPlayerSeat() const;
    int32 GetMyPlayerRealSeatIndex() const;  // -1 while the player only watches
    int32 GetMyPlayerDisplaySeatIndex() const;
    bool IsEmptySeat(int32 displayIndex) const;
    bool IsCardReceivableSeat(int32 displayIndex) const;

    // --- Anchors, by display place
    const std::vector<engine::Ref<SeatPrefab>>& GetSeatPrefabList(SeatRingType ringType) const;
    Anchors GetTransformPlayerSeat(SeatRingType ringType) const;
    Anchors GetTransformDealer(SeatRingType ringType) const;
    Anchors GetTransformChip(SeatRingType ringType) const;
    Anchors GetTransformAcquiredChip(SeatRingType ringType) const;
    Anchors GetTransformOuts(SeatRingType ringType) const;
    Anchor GetTransformMyPlayerSeat(SeatRingType ringType) const;
    Anchor GetTransformMyDealer(SeatRingType ringType) const;
    Anchor GetTransformMyChip(SeatRingType ringType) const;
    Anchor GetTransformMyAcquiredChip(SeatRingType ringType) const;
    Anchor GetTransformMyOuts(SeatRingType ringType) const;

    // --- Drawing the seats anew
    void ArrangeSeat();  // after the ring has turned
    void ToggleMyPlayerSeat();
    void UpdateUISeat(float delay = 0);
    void UpdateUIPlayerSeatCard();
    void UpdateUIInGameOption(bool isChanged);
    void UpdateUICardImage();
    void HideSelectEffect();
    void ShowPlayerSeat(bool isShow);
    void Reset();  // for the next hand
    void Clear();  // for the next table
    void ClaerRitUI();

    // --- Markers
    void SetBlindIconDealer(int32 displayIndex);
    void ShowBlindIconDealer();
    void HideBlindIconDealer();
    // The icon stays until it is hidden, whatever the display time.
    void ShowBlindIcon(SeatRingType ringType, packets::_e_select_flag flag, int32 displayIndex,
                       int32 dealerButtonIndex, float displayTime, float delay = 0);
    void HideBlindIcon(packets::_e_select_flag flag);
    // Afterwards the seat leaves the table's list of posted blinds: without a time, inside the call.
    void ShowBlindIconPB(SeatRingType ringType, int32 realIndex, int32 displayIndex, float displayTime,
                         float delay = 0);
    static UIDirection GetBlindDiretion(SeatRingType ringType, int32 seatIndex);
    Anchor GetDealerButtonSlotTransform(int32 displayIndex) const;
    engine::Vec2 GetDealerButtonSlotPosition(int32 displayIndex) const;
    void InitBadBeatCarePrefab(SeatRingType ringType);
    void UpdateUIBadBeatCare(float delayTime);
    void HideBadBeatCarePanel();

    void PlayAnimationHide(float playTime);
    void PlayAnimationHideRitUI(float delay);

    // The display places at which the button and a running timer are seen, or -1.
    int32 ShownDealer() const;
    int32 ShownTurn() const;

    void OnHidden() override;

    int64 mGCKey = -1;
    engine::Ref<HoldemGameTable> mGameTable;
    SeatRingType mRingType = SeatRingType::SixMax;
    engine::Ref<PlayerSeat> mMyPlayerSeat;  // never in the list
    std::vector<engine::Ref<PlayerSeat>>
        mPlayerSeatList;  // by display place; after Init, as many as the ring has

private:
    using AnchorOf = Anchor (SeatPrefab::*)(bool) const;
    struct PostIcon {
        engine::Ref<engine::Object> icon;
        engine::RoutineSlot showing;
    };

    TablePtr Table() const;
    engine::Ref<PlayerSeat> MakeSeat(bool isMySeat);
    std::vector<engine::Ref<PlayerSeat>> AllSeats() const;  // with the player's own
    Anchors OtherAnchors(SeatRingType ringType, AnchorOf anchor) const;
    Anchor MyAnchor(SeatRingType ringType, AnchorOf anchor) const;
    void HidePostIcons();
    void CloseRitPopup();

    engine::Routine CorShowBlindIcon(engine::Ref<engine::Object> icon, int32 displayIndex, float shift,
                                     float delay);
    engine::Routine CorShowBlindIconPB(engine::Ref<engine::Object> icon, int32 realIndex, int32 displayIndex,
                                       float displayTime, float delay);
    engine::Routine CorUpdateUIBadBeatCare(float delay);
    engine::Routine CorPlayAnimationHideRitUI(float delay);

    std::vector<engine::Ref<engine::Object>> _seatRingObject;  // by ring type, each with its places
    std::vector<engine::Ref<SeatPrefab>> _seatPrefabHeadsUp, _seatPrefab3Max, _seatPrefab4Max,
        _seatPrefab6Max, _seatPrefabFullring, _seatPrefabHeadsUpAof;
    engine::Ref<engine::Object> _goBlindIconSB, _goBlindIconBB, _goBlindIconDealer;
    engine::Ref<engine::Object> _goBlindIconPB, _goBadBeatCare;  // copied for each seat that needs one
    float smallBlindShift = 22;                                  // beside the dealer's button

    std::map<int32, PostIcon> postIcons_;  // by real seat
    std::map<int32, engine::Ref<engine::Object>> mBadBeatCareDic;
    engine::RoutineSlot mCorShowBlindIcon, mCorPlayAnimationHide, mCorPlayAnimationHideRitUI,
        mCorUpdateUIBadBeatCare;
    EXPOSE(SeatRing, _seatRingObject, _seatPrefabHeadsUp, _seatPrefab3Max, _seatPrefab4Max, _seatPrefab6Max,
           _seatPrefabFullring, _seatPrefabHeadsUpAof, _goBlindIconSB, _goBlindIconBB, _goBlindIconDealer,
           _goBlindIconPB, _goBadBeatCare, smallBlindShift)
};

}  // namespace table
