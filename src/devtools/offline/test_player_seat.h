/*
 * Offers the test table as a component with settings and actions that the EXPOSE list names. A
 * setting goes through a setter, which stores the value and at once reloads the table or redraws
 * the part concerned. Plain fields such as _board, _moneyType or _chatBubble have no such effect:
 * they are read when an action next runs. OnFirstRun loads the table, and actions called while
 * there is none mostly find an unset reference and do nothing.
 */
#pragma once

#include "app/enums.h"
#include "devtools/hands/hand_analysis_manager.h"
#include "devtools/offline/fabricated_packets.h"
#include "table/seats/player_portrait_fx.h"

namespace table {
class HoldemGameTable;
class PlayerHoleCards;
class PlayerOuts;
class PlayerSeat;
class SeatRing;
struct Card;
}  // namespace table

namespace devtools {

// A table full of test players, to look at every seat, card, chip and effect without a server. "Every seat"
// means the display places of the ring.
class TestPlayerSeat : public engine::Component {
public:
    using Board = app::RunItTwiceBoard;

    // --- Settings. Another value than the present one acts at once.
    void Language(app::Language language_);
    // The game type decides how many hole cards a seat is given, and that is read only while the
    // table is being filled, so a change needs a full load.
    void GameType(packets::_e_game_limit gameType_) {
        Change(_gameType, gameType_, &TestPlayerSeat::LoadTable);
    }
    void RingType(app::SeatRingType ringType_) { Change(_ringType, ringType_, &TestPlayerSeat::LoadTable); }
    void IsBountyTournament(bool on) { Change(_isBountyTournament, on, &TestPlayerSeat::LoadTable); }
    // Tables lie upright all the same, as for players.
    void IsHorizontal(bool on) { Change(_isHorizontal, on, &TestPlayerSeat::LoadTable); }
    // Needs no new table: the seats are only marked and arranged again.
    void IsMySeat(bool on) { Change(_isMySeat, on, &TestPlayerSeat::ToggleMySeat); }
    // This switch and the next three that follow it redraw one part of the present table. Their
    // values outlast a reload.
    void IsShowBettingChips(bool on) { Change(_showBettingChips, on, &TestPlayerSeat::ShowBettingChips); }
    void IsShowHiddenCard(bool on) { Change(_showHiddenCard, on, &TestPlayerSeat::ShowHiddenCard); }
    void IsShowOpenCard(bool on) { Change(_showOpenCard, on, &TestPlayerSeat::ShowOpenCard); }
    void IsShowActionText(bool on) { Change(_showActionText, on, &TestPlayerSeat::ShowActionText); }
    void IsStreamingHand(bool on) { Change(_showStreamingHand, on, &TestPlayerSeat::ShowStreamingHand); }

    void OnFirstRun() override;
    void LoadTable();

    // --- Seats
    void ShowPlayer();
    // LoadTable brings the players back.
    void ShowEmptySeat();
    void ShowHud();
    void ShowBounty();
    void ShowActionText();
    void RefreshTest();
    void ShowBlind();
    void ShowDealerButton() {}  // without effect

    // --- Cards
    void ShowHiddenCard();
    void ShowOpenCard();
    void ShowStreamingHand();
    void PlayerCardDealing();
    void PlayOpenCardAnimation();
    void PlayFold();
    void CardVariationTest();
    void FlopCardDealing();
    void TurnCardDealing();
    void RiverCardDealing(bool isRIT_);
    // Leaves _board at First when it has finished.
    engine::Routine RunItTwice();
    void RITCardMove();
    void ShowRabbitHunting();
    void ShowHandMade();
    void ShuffleCardDeck();
    void ShowOuts() { FlopCardDealing(); }  // on the flop that they are counted from
    void TestOuts();
    void AutoTestOuts();  // every half second, until the next call
    void ShowSelectEffect();
    void ShowBingoEffect();

    // --- Chips
    void ShowBettingChips();
    void PlayBetting();
    void PlayChipsMoveToPot();
    void ShowPot();

    // --- Effects
    void ShowEmoji();
    void ShowChatBubble();
    void ShowRITReaction();
    void ShowWinnerFX();
    void ShowTimeGaugeFX();
    void ShowPortraitFX();
    void ShowHandFX();
    void ShowSpinAndGoUI();
    void PacketTest();                        // the player's turn
    void TestShowNumericInputController() {}  // without effect

private:
    // The same key as in the fabricated packets, so that those and the lookups here reach the same
    // table.
    static constexpr int64_t kGCKey = TestTableValues::kGCKey;

    // std::exchange stores the new value and hands back the old one, so act already sees the new
    // setting. From SixMax to FourMax, LoadTable reads FourMax; from SixMax to SixMax nothing is
    // called. Act may run before a table exists and has to bear that.
    template <class T>
    void Change(T& stored, T value, void (TestPlayerSeat::*act)()) {
        if (std::exchange(stored, value) != value) (this->*act)();
    }
    // This template and the next have their bodies in the .cpp file, so they can be used only
    // there.
    template <class Act>
    void ForEachSeat(const Act& act);
    template <class Act>
    void ForEachHand(const Act& act);
    // Only for LoadTable, once the screen and the ring are known.
    void FillSeats();
    void ShowSwitched();
    void ToggleMySeat();
    bool IsMine(int place) const;
    void OpenHand(table::PlayerHoleCards& hand, std::vector<table::Card> cards);
    void DealTestFlop();
    engine::Routine RepeatOuts();
    engine::Routine RunBoard();

    // Passed by reference to ChangeLanguage, which compares against it. As it starts with EN,
    // asking for EN first does nothing.
    app::Language language = app::Language::EN;
    table::PlayerPortraitFX::Type _portraitFXType = table::PlayerPortraitFX::Type::BountyWin;
    // Takes effect at the next load. ThreeMax and FourMax put their own number into the record
    // instead.
    packets::_e_si_no _siNumber = packets::_e_si_no::HO_NORMAL;
    std::string _chatBubble = "handrank_fullhouse";
    packets::_e_select_flag _actionText = packets::_e_select_flag::CO_BTN_RAISE;
    int _dealerButtonIndex = 0, _blindIndex = 1;
    // The board that the flop, turn and river methods deal to. RunItTwice overwrites it.
    Board _board = Board::First;
    app::MoneyType _moneyType = app::MoneyType::Gold;
    // How many boards RunItTwice deals; RITCardMove doesn't read it.
    packets::_e_rit _runItTwice = packets::_e_rit::two_times;
    app::Street _ritStreet = app::Street::River;  // from which RITCardMove moves a board
    // The stack each player gets when the table is filled, so a new amount shows after the next
    // load.
    int64_t _userChips = 123'456'789'012;
    packets::_e_pkhand _handFX = packets::_e_pkhand::CX_PKHAND_THREECARD;
    packets::_e_game_limit _gameType = packets::_e_game_limit::no_limit;
    app::SeatRingType _ringType = app::SeatRingType::SixMax;
    bool _isBountyTournament = false, _isHorizontal = true, _isMySeat = true;
    bool _showBettingChips = true, _showHiddenCard = false, _showOpenCard = false, _showActionText = false,
         _showStreamingHand = false;

    // Has to be assigned before the first run, since LoadTable uses it without a test.
    engine::Ref<engine::Object> _mainCanvas;
    // Unset until a load has brought a hold'em screen.
    engine::Ref<table::HoldemGameTable> _nHPLOGameTable;
    engine::Ref<table::SeatRing> _seatRing;
    // One display for each place, with the place as index. TestOuts adds to it and LoadTable
    // empties it.
    std::vector<engine::Ref<table::PlayerOuts>> outs_;
    // Whether it is running is the only record of AutoTestOuts being on or off.
    engine::RoutineSlot auto_outs_;
    EXPOSE(TestPlayerSeat, _portraitFXType, _siNumber, _chatBubble, _actionText, _dealerButtonIndex,
           _blindIndex, _board, _moneyType, _runItTwice, _ritStreet, _userChips, _handFX, _mainCanvas,
           Language, GameType, RingType, IsBountyTournament, IsHorizontal, IsMySeat, IsShowBettingChips,
           IsShowHiddenCard, IsShowOpenCard, IsShowActionText, IsStreamingHand, LoadTable, ShowPlayer,
           ShowEmptySeat, ShowHud, ShowBounty, RefreshTest, ShowBlind, ShowDealerButton, PlayerCardDealing,
           PlayOpenCardAnimation, PlayFold, CardVariationTest, FlopCardDealing, TurnCardDealing,
           RiverCardDealing, RunItTwice, RITCardMove, ShowRabbitHunting, ShowHandMade, ShuffleCardDeck,
           ShowOuts, TestOuts, AutoTestOuts, ShowSelectEffect, ShowBingoEffect, PlayBetting,
           PlayChipsMoveToPot, ShowPot, ShowEmoji, ShowChatBubble, ShowRITReaction, ShowWinnerFX,
           ShowTimeGaugeFX, ShowPortraitFX, ShowHandFX, ShowSpinAndGoUI, PacketTest,
           TestShowNumericInputController)
};

}  // namespace devtools
