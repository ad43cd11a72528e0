/*
 * Declares the view of one place at the table, a component that gathers child widgets for
 * portrait, status panel, hole cards, timer and effects around one seat record. The ring calls
 * Initialize first, then SetSeatInfo when another record belongs at the place, and Refresh to draw
 * it. The ring also reaches straight into the public widgets and mSeatInfo, so a change to those
 * touches more than this class. Delayed work is declared as routines, beside the slots that hold
 * them.
 */
#pragma once

#include "app/enums.h"
#include "engine/anim/animation_controller.h"
#include "engine/ui/image.h"
#include "net/packets/game/records.h"
#include "net/packets/game/seating.h"
#include "table/cards/player_hole_cards.h"
#include "table/model/table_common.h"
#include "table/model/types.h"
#include "table/seats/community_controller.h"
#include "table/seats/effects/acquired_chips_fx.h"
#include "table/seats/effects/fx_my_turn_effect.h"
#include "table/seats/labels/bad_beat_jackpot_hud.h"
#include "table/seats/labels/piggy_jackpot_hud.h"
#include "table/seats/labels/reserve_straddle_hud.h"
#include "table/seats/labels/win_prob.h"
#include "table/seats/player_portrait_fx.h"
#include "table/seats/player_status_panel.h"
#include "table/seats/time_gauge.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace table {

// A forward declaration is enough here, since PlaceLabels takes the prefab by reference; code that
// reads its anchors needs the full header.
class SeatPrefab;

// One place at the table: free, reserved, or with a player. All that it shows is read from the seat's record.
class PlayerSeat : public engine::Component {
public:
    // Runs again on the same object for each further table of a pooled screen, so it must
    // overwrite what the last table left. seatIndex is the display place, not the real seat.
    void Initialize(int64 gcKey, int32 seatIndex, packets::_e_game_limit gameType, app::SeatRingType ringType,
                    engine::Ref<engine::Object> transformFoldCardDest, bool isMySeat, bool isBountyTounament);
    // The ring calls this right after Initialize for the views in its list, but not for the
    // player's own view.
    void PlaceLabels(const SeatPrefab& place);  // where they cover nothing, and no neighbour covers them
    // Null is a valid argument: the ring passes it to whichever view of the bottom place is not in
    // use.
    void SetSeatInfo(SeatPtr info);
    void Refresh(float delay = 0);
    void Reset();  // for the next hand
    void Clear();  // for the next table

    void UpdateState();
    void SetEmptyState();
    void SetTakeSeatState();
    void SetReserveState();
    void SetPlayState();

    bool IsMySeat() const;
    bool IsEmtpy() const;
    // The reference is to the member itself, so after a change of record it shows the new one.
    // Copy the pointer to hold on to the old record.
    const SeatPtr& GetSeatInfo() const { return mSeatInfo; }
    engine::Ref<ui::PlayerPortrait> GetPlayerPortrait() const { return _playerPortrait; }
    engine::Ref<PlayerHoleCards> GetHoleCards() const { return _playerHoleCards; }
    engine::Ref<PlayerStatusPanel> GetPlayerStatusPanel() const { return _playerStatusPanel; }
    engine::Ref<TimeGauge> GetTimeGauge() const { return _timeGauge; }
    engine::Ref<CommunityController> GetCommunityController() const { return _communityController; }

    // --- During a hand
    void SetAction(packets::_e_select_flag flag);
    void DisplayFold(bool isFold);
    // `prob` is in hundredths of a percent.
    void DisplayWinProb(bool isShow, int32 prob, Equity equityType, float delay, int32 boradIndex,
                        int32 communityOpenCount);
    void DisplayTag(int32 tag, bool isMySeat, bool isShowNote);
    void DisplayRebuyEffect(bool isShow, int64 bigBlindValue, int64 rebuyChip);
    void SetHighlightPlayer(packets::_e_client_label label);
    void ShowMyTurnEffect(bool isShow, bool isTimeChip = false, bool is5Sec = false);
    void ShowReserveStraddleHUD(bool isShow, bool isImmediate);
    void ShowBadBeatJackpotHUD(bool isShow, int64 amountValue = 0, bool isImmediate = false);
    void ShowPiggyJackpotHUD(bool isShow, int64 amountValue = 0, bool isImmediate = false);
    void PlayPortraitFX(PlayerPortraitFX::Type type, int64 val = 0,
                        app::MoneyType moneyType = app::MoneyType::Gold, bool playsound = true);
    void StopPortraitFX();
    void PlayAnimationAcquireChip(float delay);
    void PlayAnimationAutoSettle(int64 userChips, int64 settleChip, bool isMySeat,
                                 packets::_e_auto_settle_type type, float delay);
    void Play_BingoEffect();
    void HideAnimation(float playTime);

    // --- The cover over the player's own cards while an audience watches
    bool IsStreamingMode() const { return mIsStreamingHandOn; }
    // Stores the flag and redraws nothing. ToggleStremmingMode leaves the flag alone in its own
    // body and passes both arguments on to ShowStremmingHandProtecter.
    void StreammingHandProtecterToggle(bool isOn) { mIsStreamingHandOn = isOn; }
    void ToggleStremmingMode(bool isOn, bool isAniSkip) { ShowStremmingHandProtecter(isOn, isAniSkip); }
    void ShowStremmingHandProtecter(bool isOn, bool isAniSkip);
    void OnClickStremmingHandToggle();

    void OnClickEmptySeat();
    void OnClickPlayerSeat();
    // Whether the player can afford the smallest buy-in. If not, a box says so and leads to the shop.
    bool CheckBuyinCurrency();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

    int64 mGCKey = -1;
    // Does not identify a view: the list view at the bottom and the player's own view hold the
    // same index. ArrangeSeat compares a view with GetPlayerSeat(mSeatIndex) to tell which of the
    // two is in use.
    int32 mSeatIndex = -1;  // the display place
    bool mIsStreamingHandOn = true;
    // May be null, and a record may in turn lack mUserInfo, so check both before reading the
    // player.
    SeatPtr mSeatInfo;

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<PlayerPortraitFX> _playerPortraitFX;
    engine::Ref<PlayerStatusPanel> _playerStatusPanel;
    engine::Ref<PlayerHoleCards> _playerHoleCards;
    engine::Ref<TimeGauge> _timeGauge;
    engine::Ref<CommunityController> _communityController;
    engine::Ref<AcquiredChipsFX> _acquiredChipsFX, _acquiredPayOutChipsFX;  // a layout may lack either

private:
    TablePtr Table() const;
    UserPtr User() const;
    void ShowGroup(const engine::Ref<engine::Object>& group);
    void DisplayPlayer(const UserPtr& user);
    void RequestSeat(packets::P_Gps_info place);
    void OnUpdateTimeChipGaugeInfo();

    // A routine runs on after the call that started it has returned, so these take their arguments
    // by value; a reference to a caller's local would dangle after the first wait.
    engine::Routine CorRefresh(float delay);
    engine::Routine CorDisplayWinProb(std::function<void(float)> display, float delay);
    engine::Routine CorAcquireChip(float delay);
    engine::Routine CorAutoSettle(int64 userChips, int64 settleChip, bool isMySeat, float delay);
    engine::Routine CorSeatReq();

    engine::Ref<engine::Object> gains_;  // what it wins, and what its insurance pays
    engine::Ref<engine::Object> _goPlayState, _goEmptyState, _goReserveState, _goFoldImage, _goBingoEffect;
    engine::Ref<engine::Image> _userBadge;
    engine::Ref<FxMyTurnEffect> _fxMyTurnEffect;
    engine::Ref<WinProb> _winProb;
    engine::Ref<ReserveStraddleHUD> _reserveStraddleHUD;
    engine::Ref<BadBeatJackpotHUD> _badBeatJackpotHUD;
    engine::Ref<PiggyJackpotHUD> _piggyJackpotHUD;
    engine::Ref<engine::AnimationController> _aniRebuyEffect;
    engine::Ref<engine::Text> _textRebuyChip;

    app::SeatRingType ringType_ = app::SeatRingType::None;
    // One slot for each kind of delayed work, so that one can be restarted or stopped without
    // touching the others.
    engine::RoutineSlot refresh_, winProb_, acquireChip_, autoSettle_, seatReq_, hide_;
    // Members are named here a second time, so renaming or removing one means editing this list
    // too. Plain state such as mSeatInfo, ringType_ and the slots is left out.
    EXPOSE(PlayerSeat, _playerPortrait, _playerPortraitFX, _playerStatusPanel, _playerHoleCards, _timeGauge,
           _communityController, _acquiredChipsFX, _acquiredPayOutChipsFX, gains_, _goPlayState,
           _goEmptyState, _goReserveState, _goFoldImage, _goBingoEffect, _userBadge, _fxMyTurnEffect,
           _winProb, _reserveStraddleHUD, _badBeatJackpotHUD, _piggyJackpotHUD, _aniRebuyEffect,
           _textRebuyChip, OnClickEmptySeat, OnClickPlayerSeat, OnClickStremmingHandToggle)
};

}  // namespace table
