/*
 * Binds a table's record to the parts that draw it, redraws them as the game goes on, and lets go
 * of the record when the table is emptied. The parts are looked up once on creation; Initialize
 * then gives them a record and its key, and Clear drops the record so the same object can serve
 * another table. Reset lies between the two: it empties the hand but stays bound. Drawing calls
 * such as UpdateUI and UpdateUITableColor do nothing while mTableInfo is null. Closing sends its
 * request first, and outside the PC window a routine takes the table away a frame later.
 */
#include "table/screen/holdem_game_table.h"

#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "app/streaming_mode.h"
#include "app/text/term.h"
#include "engine/store/preferences.h"
#include "engine/ui/ui.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/seating.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "table/cards/player_hole_cards.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/input/betting_controls.h"
#include "table/input/hot_key_guide_controller.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/resume_shield.h"
#include "table/input/straddle_toggle.h"
#include "table/model/game_kinds.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/model/tournament_joints.h"
#include "table/modes/aof_ui.h"
#include "table/modes/piggy_jackpot_ui.h"
#include "table/modes/png_ui.h"
#include "table/modes/streaming_table_panel.h"
#include "table/modes/table_display_number.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/modes/tournament_break_time_ui.h"
#include "table/modes/tournament_hand_for_hand_ui.h"
#include "table/modes/tournament_stand_by_ui.h"
#include "table/modes/tournament_start_notice_ui.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/effects/acquired_chips_fx.h"
#include "table/seats/hand_displayer.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/seats/time_chip_icon.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "table/view/blinds_panel.h"
#include "table/view/pot_display.h"
#include "table/view/rit_replay.h"
#include "table/view/table_arrival.h"
#include "table/view/table_buttons.h"
#include "table/view/table_felt.h"
#include "table/view/user_tags.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using app::DelegateManager;
using app::eDelegateEnum;
using packets::tour::_e_state;

// The comma fold runs one lookup per argument, from left to right, and takes each part's type from
// the Ref it fills. A new part therefore only needs its member added to one of the calls in
// OnCreated.
template <class... Parts>
void FindBelow(engine::Object& root, engine::Ref<Parts>&... parts) {
    ((parts = root.GetBelow<Parts>(true)), ...);
}

// Leaving a sit-and-go that hasn't begun takes the registration back. The table closes with the answer.
bool WaitsForSitAndGo(const TableInfo& table) {
    // Relies on the order of _e_state: a state greater than reg counts as begun, and the table is
    // then closed in the ordinary way.
    if (table.mTourType != packets::tour::_e_tour_type::sng_game || table.mTourState > _e_state::reg)
        return false;
    // In the PC window a table with no state yet, without a seat of his, or where his play is over
    // has nothing to take back, so CloseTable goes on to the ordinary request.
    if (Window &&
        (table.mTourState == _e_state::none || !table.IsMyPlayerInTable() || table.mTourIsMyPlayEnd))
        return false;
    return tournament::TournamentManager::Instance()->IsRegistTournament(table.mTourIndex);
}

}  // namespace

void HoldemGameTable::OnCreated() {
    GameTable::OnCreated();
    // Parts such as _seatRing, _chipController and _pots are used below without a null test, so
    // the layout has to contain them. Those of the second group, such as _pngUI, are tested before
    // use.
    FindBelow(GetObject(), _cardDealingController, _chipController, _fxController, _inputController,
              _seatRing, _handDisplayer, _tgStraddle, _felt, _blinds, _pots, _buttons, _ritReplay, _shield,
              _arrival, _userTags, _timeChipIcon);
    // A layout may leave these out.
    FindBelow(GetObject(), _aofUI, _piggyJackpotUI, _pngUI, _mttBreakTimeUI, _mttHandForHandUI,
              _mttStartNoticeUI, _mttStandByUI, _tableDisplayNumber, _streamingTablePanel);
}

void HoldemGameTable::OnShown() {
    // Each listener added here needs its counterpart in OnHidden, with the same object and method.
    // The handlers can run while no record is bound, which is why the settings and language ones
    // test mTableInfo first.
    const auto delegates = DelegateManager::Instance();
    delegates->AddListener(eDelegateEnum::UpdateTimeChipInfo, this,
                           &HoldemGameTable::OnUpdateTimeChipInfoCallback);
    delegates->AddListener(eDelegateEnum::UpdateGameSetting, this,
                           &HoldemGameTable::OnUpdateGameSettingCallback);
    engine::Terms::Changed().Add(this, &HoldemGameTable::OnLocalize);
    session::NetworkManager::Instance()->openings.isStandby_RingGame_GS_Info = true;
}

void HoldemGameTable::OnHidden() {
    engine::Terms::Changed().Remove(this, &HoldemGameTable::OnLocalize);
    const auto delegates = DelegateManager::Instance();
    // The language listener is already off by now, so returning here when the manager is gone
    // skips only the two removals below.
    if (!delegates) return;
    delegates->RemoveListener(eDelegateEnum::UpdateTimeChipInfo, this,
                              &HoldemGameTable::OnUpdateTimeChipInfoCallback);
    delegates->RemoveListener(eDelegateEnum::UpdateGameSetting, this,
                              &HoldemGameTable::OnUpdateGameSettingCallback);
}

void HoldemGameTable::OnFixedFrame() {
    // Runs for a hidden table too, because that is when an offer has to call the player over.
    CallForOffer();
    // Offered again on each fixed frame while the table is on show, so a table out of sight
    // doesn't compete for the key.
    if (IsShow()) engine::Ui::Get().input.Offer(engine::Key::Escape, [this] { return GoBack(); });
}

// One press undoes one thing. Popups of the popup manager come first, then typing in the betting
// panel, then the panel itself, and last the table's own popups and menu; the short-circuit stops
// at the first that takes the press. False means nobody here took it.
bool HoldemGameTable::GoBack() {
    const auto popups = ui::PopupManager::Instance();
    if (popups->OnAOSBackInGame()) return true;
    if (popups->IsActiveInstantiatePopup() || !TableCommonFuction::GetTableInfo(mGCKey)) return false;
    const auto& betting = _inputController->_bettingControls;
    return betting->GiveUpTyping() || betting->GoBack() ||
           _tablePopupController->OnAOSBack(mGCKey, _buttons->_btnMenu->GetObject());
}

void HoldemGameTable::OnSuspended() {
    // A replay isn't picked up again later. Reset clears it along with the rest of the hand, and
    // the answer to OnResumed fills the table anew.
    if (_ritReplay->IsOnScreen()) Reset();
    // The step that shows a result ends here, and another hand may be on when the player is back.
    UpdateUIWinnerHand(false, {}, {}, false);
    ClearShowdownResultObject();
    UpdateUI();
    if (mTableInfo) session::SendTo(mGCKey, packets::P_App_GS_BackGround_REQ());
}

// The server answers with the whole table.
void HoldemGameTable::OnResumed() {
    if (mTableInfo) session::SendTo(mGCKey, packets::P_App_GS_Front_REQ());
}

// --- From one table to the next

void HoldemGameTable::Initialize(const TablePtr& tableInfo) {
    if (!tableInfo) return;
    TableInfo& table = *tableInfo;
    mTableInfo = tableInfo;
    // Has to be set before SetUpParts, which hands mGCKey on to the parts.
    mGCKey = table.mGCKey;
    table.UpdateShowBBChip();
    // A move may lead to a table of another size.
    if (!mIsInit || _seatRing->mRingType != table.mRingType) SetUpParts(table);
    _seatRing->HideBlindIconDealer();
    _buttons->Init(table);
    _pots->Init(tableInfo);

    const bool poker_chips = TableCommonFuction::IsTableCurrencyPokerChip(table.mSiNumber);
    _goCurrencyIcon->SetActive(poker_chips);
    if (Window) Window->ShowPokerChipImage(poker_chips);

    // Resets the record as well as the parts, so it must come after mTableInfo has been assigned.
    Reset();
    UpdateUIInfo(tableInfo);
    UpdateUITourRanking(tableInfo);
    UpdateUITableColor();
    ShowGameType(true);
    _handDisplayer->SetPosition(table.mTourType);
    if (const auto guide = _inputController->_hotKeyGuideController) guide->Init(mGCKey);
    // From now on an Initialize for the same ring type skips SetUpParts, until Clear takes the
    // flag back.
    mIsInit = true;
}

void HoldemGameTable::SetUpParts(const TableInfo& table) {
    const int32 seats = table.GetSeatMaxCount();
    // The ring is set up first because the dealing and chip controllers below are given it to work
    // with.
    _seatRing->Init(this, mGCKey, table.mGameType, table.mRingType, _trFoldCardDest,
                    table.mTourIsBountyTounament);
    _inputController->SetGCKey(mGCKey);
    _cardDealingController->Initialized(mGCKey, _seatRing, CardDefine::GetHoleCardCount(table.mGameType),
                                        seats, table.mSiNumber, table.mTourType);
    _chipController->Initialized(_seatRing, table.mRingType, table.IsTounament(), seats, table.mMoneyType,
                                 table.mSiNumber, table.mTourType);
    _seatRing->InitBadBeatCarePrefab(table.mRingType);
    _tgStraddle->Init(mGCKey);
    if (_piggyJackpotUI) _piggyJackpotUI->Init(mGCKey);
}

// Empties the hand but keeps the binding: mTableInfo, mGCKey and mIsInit survive, unlike in Clear.
// It also copes with having no record.
void HoldemGameTable::Reset() {
    if (mTableInfo) mTableInfo->Reset();
    UpdateUIHandNumber(0);
    _ritReplay->Clear();
    ClearShowdownResultObject();
    _inputController->Reset();
    _chipController->Reset();
    _cardDealingController->Reset();
    _seatRing->Reset();
    HideCardsOnButton();
    if (_mttStartNoticeUI && _mttStartNoticeUI->IsShow()) ShowTournamentStartNoticeUI(false, mGCKey, nullptr);
    _pots->SetTotal(0, MoneyType::None, 0);
    _pots->ShowSidePots(false, {});
    mBadBeatJackpotInfo = nullptr;
}

void HoldemGameTable::Clear() {
    GameTable::Clear();
    // Routines end before the record goes: CorCloseTable, for one, reads mTableInfo without a
    // test.
    StopAllRoutines();
    _fxController->Clear();
    _fxController->ResetFx();
    _ritReplay->Clear();
    _userTags->Clear();
    ClearShowdownResultObject();
    // Reaches the seats through their views, so it has to run before the ring is cleared below.
    ResetSeatActionDisplay(false);
    HideCardsOnButton();

    if (mTableInfo) {
        mTableInfo->Clear();
        // The record can outlive this binding, since GetTableInfo hands it out by key, so its
        // pointer back to this table must be cut.
        mTableInfo->mGameTable = nullptr;
    }
    mTableInfo = nullptr;
    // Makes the next Initialize run SetUpParts even if the ring type is the same, because the key
    // and the kind of game may differ.
    mIsInit = false;
    mCall = Want::Nothing;  // or the next table's first one counts as seen
    _seatRing->Clear();
    _inputController->Reset();
    _inputController->Show(false);
    _chipController->Reset();
    _cardDealingController->Reset();
    _handDisplayer->DisplayHand(false, {}, {}, false);
    _pots->Init(nullptr);
    _blinds->Clear();
    _buttons->Clear();
    // A colour kept by SetTableColor with isTemp would otherwise carry over to the next table.
    _felt->mTempTableType = app::TableType::None;
    UpdateUIHandNumber(0);
    // Hides the whole row, label included; UpdateUIViewerCount turns it on again with the next
    // count.
    _textViewerCount->GetObject().Parent()->SetActive(false);
    ClearModes();
}

void HoldemGameTable::ClearModes() {
    // Zero means no offer, infinity an offer he still has to be called for, and any other value
    // the clock time until which HoldsFor keeps the table in view. Without this an old offer could
    // call him to the next table.
    offer_seen_at_ = 0;
    mAddonCmdInfo = nullptr;
    mBadBeatJackpotInfo = nullptr;
    mPiggyJackpotPrizeInfo = nullptr;
    ShowGameStart(false);
    EndMoveTable();
    if (_pngUI) _pngUI->Show(false, false, 0, 0, false);
    if (_aofUI) _aofUI->GetObject().SetActive(false);
    if (_piggyJackpotUI) _piggyJackpotUI->Hide();
    if (_mttBreakTimeUI) _mttBreakTimeUI->GetObject().SetActive(false);
    if (_mttHandForHandUI) _mttHandForHandUI->GetObject().SetActive(false);
    if (_mttStartNoticeUI) _mttStartNoticeUI->GetObject().SetActive(false);
    if (_mttStandByUI) _mttStandByUI->GetObject().SetActive(false);
    for (const auto& effect : {_goMoveTableMttFx, _goMoveTableMttFinalFx, _coinAcquireEffect})
        effect->SetActive(false);
}

void HoldemGameTable::HideCardsOnButton() {
    // There may be no pool, or no button for this index, and then there is nothing to hide.
    const auto pool = GameTableController::Current();
    if (const auto button = pool ? pool->GetMultiTableButton(mTableIndex) : nullptr) button->ShowCard(false);
}

void HoldemGameTable::CloseTable(bool isImmediateClose) {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    // While CorCloseTable waits for its frame, a second call ends here and sends no second
    // request.
    if (!table || close_.Running()) return;
    if (WaitsForSitAndGo(*table)) {
        if (Window)
            return Window->Send_P_Registration_Cancel_REQ_PC(mGCKey, table->mTourIndex,
                                                             int32(table->mNumber));
        packets::P_Registration_Cancel_REQ request;
        request._tournament_id = table->mTourIndex;
        request._table_no = int32(table->mNumber);
        return session::SendTo(mGCKey, request);
    }
    if (Window) {
        // The argument isImmediateClose counts in this branch only, and a table without players
        // sends true whatever the caller passed.
        Window->Send_P_Close_REQ_PC(mGCKey, isImmediateClose || table->GetPlayerCount() == 0);
        return Window->Send_P_TableToLobby_Connect_Check_REQ_PC();
    }
    // Must go out before the routine runs, since that may disconnect the session and remove the
    // table.
    session::SendTo(mGCKey, packets::P_Close_REQ());
    close_.Restart(*this, CorCloseTable());
}

// The caller may be one of the table's own steps or popups, which must end first.
engine::Routine HoldemGameTable::CorCloseTable() {
    co_await engine::NextFrame();
    // True while the tournament has started, hasn't ended and he isn't out of it. If he also holds
    // a seat, KeepSeatCall runs before the table goes; a ring game or a finished tournament skips
    // it.
    const bool plays_on =
        mTableInfo->mTourIsStart && !mTableInfo->mTourIsMyPlayEnd && !mTableInfo->mTourIsEnd;
    if (mTableInfo->IsTounament() && plays_on && mTableInfo->IsMyPlayerInTable()) KeepSeatCall(*mTableInfo);
    auto& sessions = session::NetworkManager::Instance()->tables;
    if (sessions.HasEnded(mGCKey)) sessions.req_relay_disconnect(mGCKey);  // he has read the result
    // Until the server has answered, the session keeps its key from the next table.
    if (sessions.IsConnectedGSKey(mGCKey)) TableInfoManager::Instance()->AddReserveTableIndex(mTableIndex);
    // Comes last: the index has to be reserved above before the table that holds it is given up.
    if (const auto pool = GameTableController::Current()) pool->RemoveGameTable(mTableIndex);
}

// --- Drawing anew

void HoldemGameTable::UpdateUI() {
    if (!mTableInfo) return;
    // The record doesn't say how far a replay has come.
    if (!_ritReplay->IsPlaying())
        _cardDealingController->RefreshCommunityCard(RunItTwiceBoard::First, mTableInfo->mState, true);
    // Motion still under way is cut short instead of played out, here for the bets and below for
    // chips just won.
    _chipController->StopAnimationBettingChip();
    for (const auto& seat : SeatViews()) {
        if (seat->GetHoleCards()) seat->GetHoleCards()->Refresh();
        if (seat->_acquiredChipsFX) seat->_acquiredChipsFX->Reset();
    }
}

void HoldemGameTable::UpdateUIInfo(const TablePtr& tableInfo) {
    if (!tableInfo) return;
    if (tableInfo->IsTounament())
        _blinds->UpdateUITourGameInfo(tableInfo);
    else
        _blinds->UpdateUIRingGameInfo(*tableInfo);
}

// Without a number, what stands beside it moves up.
void HoldemGameTable::UpdateUIHandNumber(int64 number) {
    // Zero stands for no number: 0 gives an empty text, 1234 gives "#1234". The text is written
    // during a move as well, though it stays hidden then.
    _textHandNumber->Set(number ? "#" + std::to_string(number) : "");
    _textHandNumber->Show(number && !mIsMoveTable);
}

void HoldemGameTable::UpdateUIViewerCount(int64 count) {
    _textViewerCount->SetNumber(count);
    _textViewerCount->GetObject().Parent()->SetActive(true);  // the row with its label
    WriteViewersIntoCaption();
}

void HoldemGameTable::WriteViewersIntoCaption() {
    // Until a count has been written the text is empty and the caption is left alone, for example
    // when OnLocalize comes first.
    if (Window && !_textViewerCount->Get().empty())
        Window->SetObserverCount(engine::Terms::Text("common_watching") + " " + _textViewerCount->Get());
}

void HoldemGameTable::UpdateUIInGameOption(bool isChanged) {
    if (!mTableInfo) return;
    // Done ahead of the redrawing below, so that seats, pot and betting panel follow the new
    // choice.
    if (isChanged) mTableInfo->UpdateShowBBChip();
    UpdateUIHoleCardImage();
    if (_streamingTablePanel && app::StreamingMode::Instance()->IsStreamingMode())
        _streamingTablePanel->RefreshCard();
    _seatRing->UpdateUIInGameOption(isChanged);
    UpdateUIPot();
    if (const auto betting = _inputController->_bettingControls; betting->IsActive()) betting->UpdateUI(true);
    // Passing None with isTemp true leaves None in place, so a colour that was being tried out
    // ends here for good.
    if (isChanged) SetTableColor(app::TableType::None, true);
}

void HoldemGameTable::UpdateUIHoleCardImage() {
    _seatRing->UpdateUICardImage();
    _cardDealingController->RefreshCardImage();
}

void HoldemGameTable::OnLocalize() {
    if (!mTableInfo) return;
    _chipController->OnLocalize();
    _inputController->OnLocalize();
    if (const auto guide = _inputController->_hotKeyGuideController) guide->Init(mGCKey);
    if (_buttons->_rankButton) _buttons->_rankButton->OnLocalize();
    if (_pngUI) _pngUI->OnLocalize();
    // These have no OnLocalize call here; the usual drawing calls write their texts again in the
    // new language.
    _seatRing->UpdateUISeat();
    UpdateUIInfo(mTableInfo);
    UpdateUIPot();
    WriteViewersIntoCaption();
}

void HoldemGameTable::OnUpdateGameSettingCallback() {
    if (!mTableInfo) return;
    const GameFamily& family = KindOf(mTableInfo->mSiNumber).family;
    // When the settings don't check the key for this family of games, its stored value goes back
    // to 0, so an old one isn't found once the check is turned on again.
    if (!family.checks_enter_key(*app::GameSettingManager::Instance()))
        engine::StoredPreferences().SetInteger(family.enter_no_ask_key, 0);
    UpdateStraddleToggle();
}

void HoldemGameTable::UpdateUITableColor() {
    if (mTableInfo) _felt->Show(*mTableInfo);
}

void HoldemGameTable::SetTableColor(app::TableType tableType, bool isTemp) {
    // The exchange keeps the former type while the felt is drawn in the new one. With isTemp false
    // it is put back afterwards: from None, a call with type X draws X once, and GetTempTableType
    // still gives None, so the next redraw drops X. With isTemp true X stays for later redraws.
    const app::TableType before = std::exchange(_felt->mTempTableType, tableType);
    UpdateUITableColor();
    if (!isTemp) _felt->mTempTableType = before;
}

app::TableType HoldemGameTable::GetTempTableType() const { return _felt->mTempTableType; }

void HoldemGameTable::ShowGameType(bool isShow) {
    // Asking isn't enough: the start animation or a tournament notice keeps the logo off. The wish
    // isn't remembered, so it must be asked for again when they are over.
    _felt->ShowLogo(isShow && !mIsStartAnimating && !IsTournamentNoticeShown());
}

// Goes straight to the fade, without the conditions that ShowGameType applies.
void HoldemGameTable::ShowGameTypeImage(bool isShow) { _felt->FadeLogo(isShow); }

}  // namespace table
