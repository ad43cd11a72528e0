/*
 * Draws one place at a table and handles the presses on it. Initialize binds the view to a table
 * key and a place, SetSeatInfo gives it the record of whoever sits there, and Refresh turns that
 * record into what is seen: UpdateState picks the visible group at once, CorRefresh fills in the
 * player after a delay. Routines run in slots by purpose, so a restart replaces the run before it,
 * and OnHidden and Clear stop them all. The table is looked up afresh by its key and may be gone
 * by then.
 */
#include "table/seats/player_seat.h"

#include "app/account/account_manager.h"
#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/sound/sound_manager.h"
#include "app/streaming_mode.h"
#include "app/text/amounts.h"
#include "app/text/players.h"
#include "app/ui_util.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/services/gps_manager.h"
#include "table/cards/hand_made_signal.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/screen/table_lookups.h"
#include "table/seats/hand_cover_button.h"
#include "table/seats/seat_ring.h"
#include "table/seats/seat_tools.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace table {

using namespace engine;
using namespace TableCommonFuction;
using packets::_e_select_flag;

namespace {

constexpr int kBingoSound = 61;
constexpr auto kProfileAtTable = ui::enums::ProfilePopup::E_SCENE_TYPE::Ingame;

void Tell(std::string_view term) {
    ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                 app::Say(term), {}, {}, {}, ui::TextAnchor::Left);
}

// The seats of all tables hear of a time chip. An older grant at another table must not start anew.
bool IsJustGranted(const TimeChipGaugeInfo& gauge) {
    constexpr double kRounding = 0.01;  // seconds
    // With a total of 30 seconds and 20 remaining, 10 were used when the gauge was recorded, so
    // the grant counts as new only while less than 10.01 seconds have passed since its start.
    return RealNow() - gauge.mStartTime < double(gauge.mTotalTime) - gauge.mRemainTime + kRounding;
}

}  // namespace

void PlayerSeat::Initialize(int64 gcKey, int32 seatIndex, packets::_e_game_limit gameType,
                            SeatRingType ringType, Ref<Object> transformFoldCardDest, bool isMySeat,
                            bool isBountyTounament) {
    mGCKey = gcKey;
    mSeatIndex = seatIndex;
    ringType_ = ringType;
    _playerHoleCards->GetObject().SetActive(true);
    _playerHoleCards->Initialize(gcKey, gameType, ringType, seatIndex, transformFoldCardDest, isMySeat,
                                 isBountyTounament);
    _timeGauge->Init(_fxMyTurnEffect);
    _timeGauge->SetSeat(gcKey, isMySeat);
    _playerStatusPanel->Initialize(gcKey, ringType, seatIndex, isMySeat);
    _playerStatusPanel->DisplayActionText({}, true);
    _playerPortrait->SetDirection(SeatSide(SeatUse::Flag, ringType, seatIndex) == UIDirection::Left);
    ShowMyTurnEffect(false);
    ShowBadBeatJackpotHUD(false);
    ShowPiggyJackpotHUD(false);
    ShowReserveStraddleHUD(false, true);
    SetShown(_goBingoEffect, false);
    GetObject().SetActive(true);
    // Uses the record already held. With none, the place shows as blank or on offer until
    // SetSeatInfo and another Refresh.
    Refresh();
}

void PlayerSeat::PlaceLabels(const SeatPrefab& place) {
    gains_->SetLocalPosition(place.GetTransformAcquiredChip(false)->LocalPosition());
    _winProb->GetObject().SetLocalPosition(place.odds_->LocalPosition());
    const auto bounty = GetObject().GetBelow<PlayerBounty>(true);
    bounty->GetObject().SetLocalPosition(place.bounty_->LocalPosition());
}

void PlayerSeat::OnCreated() {
    if (!_goEmptyState) return;  // his own seat has none
    ui::BusyCover::Attach(*_goEmptyState, [this] {
        const session::UnderWay& under_way = session::NetworkManager::Instance()->under_way;
        const TablePtr table = Table();
        // A pending seat wish covers only the seat that was pressed, which OnClickEmptySeat left
        // in mDisplaySeatIndex; an OtherTable wish covers the free seats alike.
        return under_way.Has(session::Wish::OtherTable(mGCKey)) ||
               (table && table->mDisplaySeatIndex == mSeatIndex &&
                under_way.Has(session::Wish::Seat(mGCKey)));
    });
}

void PlayerSeat::OnShown() {
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateTimeChipGaugeInfo, this,
                                                  &PlayerSeat::OnUpdateTimeChipGaugeInfo);
}

void PlayerSeat::OnHidden() {
    StopAllRoutines();
    // HideAnimation runs as a routine, so the stop above can cut it off halfway; EndVanish deals
    // with the object it leaves in between.
    EndVanish(GetObject());
}

TablePtr PlayerSeat::Table() const { return GetTableInfo(mGCKey); }
UserPtr PlayerSeat::User() const { return mSeatInfo ? mSeatInfo->mUserInfo : nullptr; }
bool PlayerSeat::IsMySeat() const { return mSeatInfo && mSeatInfo->mIsMySeat; }

// A seated user isn't enough: with none of the three groups visible in the tree, the place counts
// as empty too.
bool PlayerSeat::IsEmtpy() const {
    const auto shown = [](const Ref<Object>& group) { return group && group->ActiveInTree(); };
    return !User() || !(shown(_goPlayState) || shown(_goEmptyState) || shown(_goReserveState));
}

// Compares records, not users, so handing in the same record keeps the labels. For another one the
// pending win chance is stopped as well, or it would appear over the new player. The name and
// portrait change only with Refresh.
void PlayerSeat::SetSeatInfo(SeatPtr info) {
    // What was said of the player before must not stick to the next one.
    if (info != mSeatInfo) {
        _playerStatusPanel->Reset();
        winProb_.Stop();
        _winProb->Hide();
    }
    mSeatInfo = std::move(info);
    _playerHoleCards->SetSeatInfo(mSeatInfo);
}

void PlayerSeat::Reset() {
    _playerHoleCards->Reset();
    _playerStatusPanel->Reset();
    _timeGauge->Stop();
    for (const Ref<AcquiredChipsFX>& gain : {_acquiredChipsFX, _acquiredPayOutChipsFX})
        if (gain) gain->Reset();
    ShowBadBeatJackpotHUD(false);
    ShowPiggyJackpotHUD(false);
    // Restarting the slot with false also replaces a chance still waiting to appear.
    DisplayWinProb(false, 0, Equity::None, 0, 0, 5);
    Refresh();
}

void PlayerSeat::Clear() {
    Reset();
    SetSeatInfo(nullptr);
    SetEmptyState();
    // Stops the routines that Reset has just started, the hiding of the win chance among them,
    // hence the direct Hide below.
    StopAllRoutines();
    mIsStreamingHandOn = true;  // as on a new table's record
    _winProb->Hide();
    if (_aniRebuyEffect) _aniRebuyEffect->GetObject().SetActive(false);
    _playerPortrait->Clear();
    _playerHoleCards->ClearOpenCardList();
    _playerStatusPanel->Clear();
    _communityController->Init();
}

// --- What the seat shows

void PlayerSeat::UpdateState() {
    const TablePtr table = Table();
    if (!table) return;
    // An occupied place shows a reservation or a player. A free one is offered only to somebody
    // without a seat, at a table that is no tournament; otherwise it stays blank.
    if (User())
        mSeatInfo->IsReserve() ? SetReserveState() : SetPlayState();
    else if (IsTounamentGame(table->mSiNumber) || table->IsMyPlayerInTable())
        SetEmptyState();
    else
        SetTakeSeatState();
    _communityController->Enable_Community(mGCKey, mSeatIndex, ringType_);
}

void PlayerSeat::ShowGroup(const Ref<Object>& group) {
    for (const Ref<Object>& each : {_goPlayState, _goEmptyState, _goReserveState})
        SetShown(each, each == group);
}

// Shows none of the groups, unlike SetTakeSeatState, which shows _goEmptyState, the seat on offer.
void PlayerSeat::SetEmptyState() {
    ShowGroup(nullptr);
    _playerStatusPanel->SetActionText({}, false);
}

void PlayerSeat::SetTakeSeatState() { ShowGroup(_goEmptyState); }
void PlayerSeat::SetReserveState() { ShowGroup(_goReserveState); }

void PlayerSeat::SetPlayState() {
    ShowGroup(_goPlayState);
    _playerPortrait->ShowCustomAvatar();
    // Reached from Refresh, so refreshing an occupied seat puts out its portrait light and cancels
    // an acquire-chip one still waiting.
    StopPortraitFX();
}

// Changes the group at once and the details after the delay. A second call in between replaces the
// first, so only the latest delay counts.
void PlayerSeat::Refresh(float delay) {
    UpdateState();
    refresh_.Restart(*this, CorRefresh(delay));
}

Routine PlayerSeat::CorRefresh(float delay) {
    co_await Delay(delay);
    // Checked after the wait, since Clear or SetSeatInfo may have dropped the record meanwhile.
    if (!mSeatInfo) co_return;
    DisplayFold(mSeatInfo->IsSitout() || mSeatInfo->mIsFoldedInGame);
    if (const UserPtr user = User()) DisplayPlayer(user);
    _playerHoleCards->_isMyCard = mSeatInfo->mIsMySeat;
}

void PlayerSeat::DisplayPlayer(const UserPtr& user) {
    _playerPortrait->SetAvatar(user->_avatarImageName);
    _playerPortrait->SetFrame(user->_frameIdx, user->_framelv);
    _playerPortrait->DisplayNationalFlag(user->_country);
    PlayerStatusPanel& panel = *_playerStatusPanel;
    panel.SetNickName(user->_nickName.empty() ? user->_userID : user->_nickName);
    panel.DisplayTag(user->_tag, mSeatInfo->mIsMySeat, user->_isHaveNote);
    panel.DisplayBounty(user->_bounty);
    panel.DisplayState(mSeatInfo);
    panel.SetUserInfo(user);
    app::SetHighlightPlayer_TMP(user->_userlabel, app::UIUtil::HexByColor(panel.GetNickNameDefaultColor()),
                                panel.GetNickName(), _userBadge);
}

void PlayerSeat::SetHighlightPlayer(packets::_e_client_label label) {
    app::SetHighlightPlayer_TMP(label, "#ffffff", _playerStatusPanel->GetNickName(), _userBadge);
}

void PlayerSeat::DisplayTag(int32 tag, bool isMySeat, bool isShowNote) {
    _playerStatusPanel->DisplayTag(tag, isMySeat, isShowNote);
}

// --- During a hand

void PlayerSeat::SetAction(_e_select_flag flag) {
    // Any action stops the gauge; only a fold goes on to change the cards and the portrait.
    _timeGauge->Stop();
    if (flag != _e_select_flag::CO_BTN_FOLD) return;
    DisplayFold(true);
    // The flag is true only when streaming mode is on and the player's cards are covered.
    _playerHoleCards->PlayFoldAnimation(app::StreamingMode::Instance()->IsStreamingMode() &&
                                        mIsStreamingHandOn);
}

void PlayerSeat::DisplayFold(bool isFold) {
    SetShown(_goFoldImage, isFold);
    _playerPortrait->SetFrame_GrayScale(isFold);
}

void PlayerSeat::DisplayWinProb(bool isShow, int32 prob, Equity equityType, float delay, int32 boradIndex,
                                int32 communityOpenCount) {
    const auto display = [=, this](float signalDelay) {
        app::SignalManager::Instance()->EmitUpdateHandMade(boradIndex, communityOpenCount, signalDelay,
                                                           mGCKey);
        _winProb->Display(prob, equityType);
        _winProb->Show(isShow);
        if (isShow) _playerStatusPanel->SetActionText({}, false);  // it would lie on the opened cards
    };
    // An inactive view shows the result at once and hands the delay to the signal. An active one
    // waits first and then signals with 0, so the delay isn't counted twice: 2 seconds mean a
    // signal now with 2, or one after 2 seconds with 0.
    if (!IsActive()) return display(delay);
    winProb_.Restart(*this, CorDisplayWinProb(display, delay));
}

// Takes the function by value so that the routine owns it across the wait; a reference could
// dangle.
Routine PlayerSeat::CorDisplayWinProb(std::function<void(float)> display, float delay) {
    co_await Seconds(delay);
    display(0);
}

void PlayerSeat::ShowMyTurnEffect(bool isShow, bool isTimeChip, bool is5Sec) {
    _fxMyTurnEffect->Show(isShow, isTimeChip, is5Sec);
}

void PlayerSeat::ShowReserveStraddleHUD(bool isShow, bool isImmediate) {
    _reserveStraddleHUD->Show(isShow, isImmediate);
}

void PlayerSeat::ShowBadBeatJackpotHUD(bool isShow, int64 amountValue, bool isImmediate) {
    if (!_badBeatJackpotHUD) return;
    isShow ? _badBeatJackpotHUD->Show(mGCKey, amountValue, 1, isImmediate)
           : _badBeatJackpotHUD->Hide(isImmediate);
}

void PlayerSeat::ShowPiggyJackpotHUD(bool isShow, int64 amountValue, bool isImmediate) {
    if (!_piggyJackpotHUD) return;
    isShow ? _piggyJackpotHUD->Show(mGCKey, amountValue, 3, isImmediate)
           : _piggyJackpotHUD->Hide(isImmediate);
}

void PlayerSeat::OnUpdateTimeChipGaugeInfo() {
    const TablePtr table = Table();
    if (!table || !IsActive()) return;
    const TimeChipGaugeInfo& gauge = table->mTimeChipGaugeInfo;
    if (!gauge.mIsSet || !IsJustGranted(gauge)) return;
    // The grant names a seat by its id, while this view knows its place on display, so the id is
    // converted before comparing.
    if (ConvertToDisplaySeatIndex(gauge.mSeatId, table) != mSeatIndex) return;
    _timeGauge->PlayTimeChip(gauge.mTotalTime, gauge.mRemainTime, gauge.mIsImmediate, true);
}

// --- Effects

void PlayerSeat::PlayPortraitFX(PlayerPortraitFX::Type type, int64 val, MoneyType moneyType, bool playsound) {
    _playerPortraitFX->Play(type, val, moneyType, playsound);
}

void PlayerSeat::StopPortraitFX() {
    // Without this, a win light still waiting out its delay would come on after the stop.
    acquireChip_.Stop();
    _playerPortraitFX->Stop();
}

void PlayerSeat::PlayAnimationAcquireChip(float delay) { acquireChip_.Restart(*this, CorAcquireChip(delay)); }

Routine PlayerSeat::CorAcquireChip(float delay) {
    co_await Delay(delay);
    PlayPortraitFX(PlayerPortraitFX::Type::Win);
}

void PlayerSeat::PlayAnimationAutoSettle(int64 userChips, int64 settleChip, bool isMySeat,
                                         packets::_e_auto_settle_type, float delay) {
    autoSettle_.Restart(*this, CorAutoSettle(userChips, settleChip, isMySeat, delay));
}

Routine PlayerSeat::CorAutoSettle(int64 userChips, int64 settleChip, bool isMySeat, float delay) {
    // The ring may turn meanwhile, and this view show somebody else.
    const SeatPtr seat = mSeatInfo;
    if (!seat) co_return;
    co_await Delay(delay);
    if (const TablePtr table = Table()) {
        // The chips go to the player kept from the start, while the panel draws whoever is in the
        // view now.
        if (seat->mUserInfo) seat->mUserInfo->SetChip(userChips);
        _playerStatusPanel->DisplayState(mSeatInfo);
        if (_acquiredChipsFX) {
            _acquiredChipsFX->Reset();
            _acquiredChipsFX->Play(mGCKey, settleChip, table->mBBValue, table->mMoneyType, isMySeat, false,
                                   0);
        }
        co_await Seconds(1.5);
    }
    // Cleared even if the table has gone; the state is then drawn again without the settlement.
    seat->mAutoSettleType = {};
    seat->mIsAutoSettle = false;
    _playerStatusPanel->DisplayState(mSeatInfo);
}

void PlayerSeat::DisplayRebuyEffect(bool isShow, int64 bigBlindValue, int64 rebuyChip) {
    if (!_aniRebuyEffect) return;
    const bool inBigBlinds = app::GameSettingManager::Instance()->IsShowTrBBChip();
    _textRebuyChip->Set("+ " +
                        app::DisplayChipText(rebuyChip, MoneyType::Tournament, inBigBlinds, bigBlindValue));
    _aniRebuyEffect->GetObject().SetActive(isShow);
    // The clip hides its object when done, so no second call with false is needed.
    if (isShow)
        _aniRebuyEffect->PlayForward(
            "ReEn1", [](AnimationController& effect) { effect.GetObject().SetActive(false); });
}

void PlayerSeat::Play_BingoEffect() {
    if (!_goBingoEffect) return;
    app::SoundManager::Instance()->PlaySound(kBingoSound);
    _goBingoEffect->SetActive(true);
    // Drops the hiding left from an earlier run: a second bingo 4 seconds into the first would
    // otherwise vanish after 2.2 seconds instead of 6.2.
    CancelCalls("bingo");
    After(
        6.2, [this] { SetShown(_goBingoEffect, false); }, CallClock::Real, "bingo");
}

void PlayerSeat::HideAnimation(float playTime) { hide_.Restart(*this, Vanish(GetObject(), playTime)); }

// --- The cover over the player's own cards

void PlayerSeat::ShowStremmingHandProtecter(bool isOn, bool isAniSkip) {
    // The cards take the reverse of the cover: covered means not shown. IsMySeat also proves that
    // mSeatInfo is set before it is read.
    if (IsMySeat() && mSeatInfo->GetCardCount() > 0) _playerHoleCards->Streaming_Show(!isOn, isAniSkip);
    _playerStatusPanel->ToggleShowHandText(!isOn);
    if (const auto button = GetObject().GetBelow<HandCoverButton>(true)) button->Display(isOn);
}

void PlayerSeat::OnClickStremmingHandToggle() {
    const TablePtr table = Table();
    if (!table) return;
    // mIsStreamingHandOn holds the covered state, so a press flips it. The result goes to the
    // table's record, the cards, the window if there is one, and last to the flag, which SetAction
    // reads for the fold.
    const bool covered = !mIsStreamingHandOn;
    table->mIsShowStremmingHandProtecter = covered;
    ShowStremmingHandProtecter(covered, false);
    if (Window) Window->Send_P_Hand_OnOff_INFO_TableToLobby_PC(Window->GCKey(), covered);
    CoverHand(mGCKey, covered);
    mIsStreamingHandOn = covered;
}

// --- The player's presses

void PlayerSeat::OnClickEmptySeat() {
    const TablePtr table = Table();
    if (!table || IsMySeat() || User() || mSeatIndex < 0 || IsTableBusy(mGCKey)) return;
    // Marks the pressed seat so that its busy cover can tell it from the other free seats.
    table->mDisplaySeatIndex = mSeatIndex;
    if (table->mIsGPSRestriction) {
        if (!orvane::GPSManager::CheckEnableGPS()) return;
        orvane::GPSManager::Instance()->LoadGPSInfo();
        // The wait begins before the position is known; CorSeatReq later sends the request or
        // takes the wait back.
        AwaitSeat(mGCKey, true);
        return seatReq_.Restart(*this, CorSeatReq());
    }
    if (table->mTourIsViewOnly == 1) return Tell("ingame_sit_error");
    RequestSeat({});
}

// Seats are offered only to a player who watches, and then the ring isn't turned: the place is the server's
// seat number.
void PlayerSeat::RequestSeat(packets::P_Gps_info place) {
    packets::P_Seat_REQ request;
    request._byte_isAdd = 1;
    request._byte_seatIdx = int8(mSeatIndex);
    request._byte_actSeatState = packets::_e_seat_state_t::SD_SITDOWN;
    request.gps = place;
    session::SendTo(mGCKey, request);
    AwaitSeat(mGCKey, true);
}

Routine PlayerSeat::CorSeatReq() {
    const Ref<orvane::GPSManager> gps = orvane::GPSManager::Instance();
    while (!gps->isLoadComplete && !gps->isTimeout) co_await Seconds(0.1);
    // The loop ends on a position or a timeout; a position wins if both are set.
    if (gps->isLoadComplete) co_return RequestSeat({packets::_e_gps::gps, gps->latitude, gps->longititude});
    // Takes back the wait begun in OnClickEmptySeat, as no request goes out.
    AwaitSeat(mGCKey, false);
    Tell("clubgame_gps_load_error");
}

void PlayerSeat::OnClickPlayerSeat() {
    const UserPtr user = User();
    if (!user) return;
    const ui::SeatedPlayer player = user;
    if (IsMySeat())
        ui::ShowInGameMyProfilePopup(user->_userNumber, mGCKey, user->_totalBuyIn, user->_winLoss,
                                     kProfileAtTable, player, 0);
    else
        ui::ShowInGameProfilePopup(user->_userNumber, mGCKey, user->_clubNum, kProfileAtTable, player);
}

bool PlayerSeat::CheckBuyinCurrency() {
    const TablePtr table = Table();
    if (!table) return false;
    // The minimum itself is enough: a balance of 200 passes for a minimum of 200. Without a table
    // the answer is false and no box appears.
    const bool enough =
        app::AccountManager::Instance()->GetCurrency(GetTableCurrency(table)) >= table->mMinBuyinValue;
    if (!enough) ShowNoMoneyBox(*table);
    return enough;
}

}  // namespace table
