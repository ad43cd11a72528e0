#pragma once

#include <memory>

#include "app/enums.h"
#include "app/settings/setting_rows.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "table/model/want.h"
#include "table/screen/game_table.h"

namespace packets {
struct P_AoF_Omaha_Jackpot_Prize_INFO;
struct P_Bad_Beat_Jackpot_INFO;
struct P_RIT_Result_INFO;
struct P_TGM_Addon_CMD;
struct P_TGM_GameStart_NOTI;
}  // namespace packets

namespace table {

class AofUI;
class BlindsPanel;
class CardDealingController;
class ChipsController;
class HandDisplayer;
class NHPLOFXController;
class NHPLOInputController;
class PiggyJackpotUI;
class PlayerHoleCards;
class PlayerSeat;
class PngUI;
class PotDisplay;
class ResumeShield;
class RitReplay;
class SeatRing;
class StraddleToggle;
class StreamingTablePanel;
class TableArrival;
class TableButtons;
class TableDisplayNumber;
class TableFelt;
class TimeChipIcon;
class TournamentBreakTimeUI;
class TournamentHandForHandUI;
class TournamentStandByUI;
class TournamentStartNoticeUI;
class UserTags;
enum class ChipCategory;

// The screen of one hold'em or Omaha table. Commands and the sequencer's steps say here what happened, and it
// hands that on to its parts. Each section below has a source file of its own.
class HoldemGameTable : public GameTable {
public:
    engine::Ref<CardDealingController> _cardDealingController;
    engine::Ref<ChipsController> _chipController;
    engine::Ref<NHPLOFXController> _fxController;
    engine::Ref<NHPLOInputController> _inputController;
    engine::Ref<SeatRing> _seatRing;
    engine::Ref<HandDisplayer> _handDisplayer;
    engine::Ref<StraddleToggle> _tgStraddle;
    engine::Ref<engine::Object> _trCommunityBubble;  // bubbles move here while they show
    engine::Ref<TableFelt> _felt;
    engine::Ref<BlindsPanel> _blinds;
    engine::Ref<PotDisplay> _pots;
    engine::Ref<TableButtons> _buttons;
    engine::Ref<RitReplay> _ritReplay;
    engine::Ref<ResumeShield> _shield;
    engine::Ref<TableArrival> _arrival;

    engine::Ref<AofUI> _aofUI;
    engine::Ref<PiggyJackpotUI> _piggyJackpotUI;
    engine::Ref<PngUI> _pngUI;
    engine::Ref<TournamentBreakTimeUI> _mttBreakTimeUI;
    engine::Ref<TournamentHandForHandUI> _mttHandForHandUI;
    engine::Ref<TournamentStartNoticeUI> _mttStartNoticeUI;
    engine::Ref<TournamentStandByUI> _mttStandByUI;
    engine::Ref<TableDisplayNumber> _tableDisplayNumber;
    engine::Ref<StreamingTablePanel> _streamingTablePanel;

    // Their commands put these here. The jackpots are dropped once they have been shown.
    std::shared_ptr<const packets::P_TGM_Addon_CMD> mAddonCmdInfo;
    std::shared_ptr<const packets::P_Bad_Beat_Jackpot_INFO> mBadBeatJackpotInfo;
    std::shared_ptr<const packets::P_AoF_Omaha_Jackpot_Prize_INFO> mPiggyJackpotPrizeInfo;

    // --- Its life, texts and colours: holdem_game_table.cpp
    void Initialize(const TablePtr& tableInfo);
    TablePtr GetTableInfo() const override { return mTableInfo; }
    void Reset() override;
    void Clear() override;
    void CloseTable(bool isImmediateClose);
    void UpdateUI();  // cards and chips come to rest where the record has them
    void UpdateUIInfo(const TablePtr& tableInfo);
    void UpdateUIHandNumber(int64 number);
    void UpdateUIViewerCount(int64 count);
    void UpdateUIInGameOption(bool isChanged) override;
    void UpdateUIHoleCardImage();  // after a change of deck
    void OnLocalize() override;
    void UpdateUITableColor();  // by the record and the player's settings
    void SetTableColor(app::TableType tableType, bool isTemp);
    app::TableType GetTempTableType() const;
    void ShowGameType(bool isShow);  // not while a banner or a tournament's notice has its place
    void ShowGameTypeImage(bool isShow);

    // --- Seats and the course of a hand: holdem_game_table_hand.cpp
    void AddSeat(const SeatPtr& seatInfo);
    void RemoveSeat(int displaySeatIndex);
    void ArrangeByDisplaySeat(bool isUpdateSeat);
    void UpdateUIDealerButton();
    void ResetSeatActionDisplay(bool isFlagReset);
    void StopAllTimeGauge();
    void GetUserTagInfo();
    void GetUserTagInfo(int64 userNo);
    void StartHand();
    void EndHand();
    void CloseUIByStartTable();
    void SendGameEndReq(int64 stageNumber, float delay);
    // What the player has put off until a hand is over, however its end was shown. True: he leaves, and this
    // hand's end isn't told for him: the server would begin the next one, which may cost him a blind.
    bool LeaveAfterHand();
    bool IsAction() const;  // the player's turn, unless a choice made ahead has answered it
    bool IsMyTurn() const;

    // --- What nothing may cover, slide away or close: holdem_game_table_holds.cpp. Worked out each time.
    Want Wants() const;                // what calls him there, holds him, or has to be seen
    bool KeepsResult() const;          // waiting to be shown, being read, or the re-entry offered after it
    Want::Kind mCall = Want::Nothing;  // what it calls him for, as long as it does
    double mCallSeen = 0;              // seconds for which it has been in front meanwhile
    void ComeByItself();  // it has taken another table's place, and says so until it takes a press

    // --- Pots and the showdown: holdem_game_table_showdown.cpp
    void UpdateUITotalPot(int64 potValue, app::MoneyType moneyType, float delay);
    void UpdateUIPot();
    void ToggleMyChips(bool sits, int32 place);  // they lie nearer to the middle than others'
    void ShowSidePotUI(bool isShow, const std::vector<int64>& potList = {});
    void ShowPotTextTooltip(bool isShow, int64 potValue = 0, engine::Ref<engine::Object> trLink = {},
                            ChipCategory chipCategory = {});
    void UpdateUIWinnerHand(bool isShow, packets::_e_pkhand hand, packets::_e_pcard_in_hand handDetail,
                            bool isRit);
    void ShowSelectEffect(packets::_e_game_limit gameType, engine::Ref<PlayerHoleCards> holCards,
                          const std::vector<uint8_t>& hiPosList, app::RunItTwiceBoard board,
                          int64 returnHiChips, bool isShowdown, bool isMyFold);
    void HideSelectEffect();
    void AddShowdownResultObject(engine::Ref<engine::Object> node);
    void ClearShowdownResultObject();
    void ProcessRit(std::shared_ptr<const packets::P_RIT_Result_INFO> ritInfo);
    void StopAnimationRit();
    bool IsPlayingRit() const;
    bool IsPlayAnimationRitCardOpen() const;
    app::Street RitStreet() const;
    int RitBoardIndex() const;

    // --- Straddles, time chips, jackpots, bingo and streaming: holdem_game_table_modes.cpp
    void UpdateStraddleToggle();
    void UpdateStraddleToggleUI();
    void UpdateAllDisableStraddleToggle(bool isImmediate);
    void UpdateDisableStraddleToggle(const SeatPtr& info, bool isImmediate);
    void SetDisableStraddleToggle(bool isDisable);
    void UpdateReserveStraddleHUD(const SeatPtr& info, bool isImmediate);
    void HideReserveStraddleHUD(int displayIndex, bool isImmediate);  // below 0: of all seats
    void ShowTimeChipIcon(engine::Vec2 fromPos);                      // on the screen
    void OnUpdateTimeChipInfoCallback();
    void SetStreaming(bool isOn, bool isShowhHandProtecter);
    void PlayAnimationBadBeatJackpot(float delayTime);
    void PlayAnimationPiggyJackpotPrize(float delayTime);
    void SetPiggyPrizeInfo(int level, int64 val);
    void ShowPiggyJackpotUI();
    void ShowAofUI(packets::_e_si_no siNumber, int op, int64 gcKey, bool isDisableBingo);
    void SetBingoPrize(int64 prize, packets::_e_si_no type);
    void SetBingoBoard(const std::vector<packets::_s_bingo_board_config>& list, int count, int resetCount,
                       bool isBackEff);
    void SetBingoEff();
    bool IsBingoEff() const;
    void CheckBingo();
    void SetAofResetFlag(bool onoff);
    void PlayAnimationAofHighLight(int index);
    void PlayAnimationAofNoHit(int index);
    void PlayAnimationAofBingo(int index);
    void PlayAnimationAofBingoPanOpen();
    void PlayAnimationAofBingoPanClose();
    void PlayAnimationBingoEffect(int64 prize);
    void RefreshIngameAddButton();
    void CheckChipDownButtonEnable();
    void DisableEmojiButton(bool isDisable);
    void DisableHandHistoryButton(bool isDisable);
    void OnClickIngameBuyTimeChipButton();

    // --- Tournaments: holdem_game_table_tournament.cpp
    void UpdateUITourRanking(const TablePtr& tableInfo);
    void ProcessTournamentEnd(const TablePtr& tableInfo);
    void ProcessTourMyPlayEnd();
    void ShowRebuyButton(bool isShow);
    void ShowAddOnButton(bool isShow, bool isLimit);
    bool OffersAddOn() const;  // more chips can be bought now
    void ProcessTourAddonButton(const TablePtr& tableInfo, bool isLimit);
    void ShowSNGRegisterButton(bool isShow);
    void UpdateUIClearTournament();
    void ShowTournamentBreakTimeUI(bool isShow, int64 gcKey, double startTime, int remainTime);
    std::pair<double, int> GetBreakTimeInfo() const;  // those two; zeros outside a break
    void ShowTournamentHandForHandUI(bool isShow, int64 gcKey);
    void ShowTournamentStartNoticeUI(bool isShow, int64 gcKey,
                                     std::shared_ptr<const packets::P_TGM_GameStart_NOTI> info);
    void ShowTournamentStandByUI(bool isShow, int64 gcKey, int userCount, int maxUserCount);
    void ShowGameStart(bool isShow);
    void ShowSpinAndGoUI(bool isStart, int isMultiple, int64 prize, bool isObserve);
    void PlayAnimationSpinAndGoRefund(int64 refundValue);
    float PlayAnimationMoveTableSequence(bool isTour);
    void PlayFinalTableFX();

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnFixedFrame() override;
    void OnSuspended() override;
    void OnResumed() override;

private:
    struct Lifted {
        engine::Ref<engine::Object> node, parent;
        size_t place;  // among its siblings
    };

    Want HoldsFor() const;
    void SetUpParts(const TableInfo& table);
    void ClearModes();
    void EndMoveTable();
    std::vector<engine::Ref<PlayerSeat>> SeatViews() const;  // by display place
    void HideCardsOnButton();
    void OnUpdateGameSettingCallback();
    void WriteViewersIntoCaption();
    bool OffersReEntry() const;
    void CallForOffer();
    bool GoBack();  // by the back key; whether there was anything to do
    void SeeOffer();
    void StartTournamentHand(TableInfo& table);
    bool IsTournamentNoticeShown() const;
    void ShowMoveTableFXObject(bool isShow);
    void PlayTableEffect(engine::Ref<engine::Object> effect);
    engine::Routine CorCloseTable();
    engine::Routine CorGameEnd(int64 stageNumber, float delay);
    engine::Routine CorGameStart();
    engine::Routine CorRefund(int64 refund);
    engine::Routine CorMoveTable();
    engine::Routine CorBadBeatJackpot(float delay);
    engine::Routine CorPiggyJackpotPrize(float delay);

    engine::Ref<UserTags> _userTags;
    engine::Ref<engine::AlphaGroup> _goMoveTable;  // what is out of sight during a move
    engine::Ref<TimeChipIcon> _timeChipIcon;
    engine::Ref<engine::Text> _textViewerCount, _textHandNumber;
    engine::Ref<engine::Object> _trFoldCardDest, _goShowdownResultBG, _goCurrencyIcon, _goGameStart,
        _goMoveTableMttFx, _goMoveTableMttFinalFx, _coinAcquireEffect;

    TablePtr mTableInfo;
    bool mIsInit = false;            // the parts are set up for this table
    bool mIsStartAnimating = false;  // the game-start banner plays
    double offer_seen_at_ = 0;       // real time; infinite while the table calls for it, 0 before
    std::vector<Lifted> lifted_;     // onto the showdown's dark layer
    engine::RoutineSlot close_, game_end_, game_start_, refund_, move_table_, bad_beat_, piggy_prize_;

    // The parts with classes of their own are found by those, so that this header needs none of theirs.
    EXPOSE(HoldemGameTable, _trCommunityBubble, _textViewerCount, _textHandNumber, _trFoldCardDest,
           _goShowdownResultBG, _goCurrencyIcon, _goGameStart, _goMoveTable, _goMoveTableMttFx,
           _goMoveTableMttFinalFx, _coinAcquireEffect)
};

}  // namespace table
