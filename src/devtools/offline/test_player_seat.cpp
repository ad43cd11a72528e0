/*
 * Builds one hold'em table of invented players and draws single parts of it on request. LoadTable
 * replaces the present table, fills a record from the settings and keeps the screen and seat ring
 * that come of it; the other methods reach the table through those two references or by looking up
 * kGCKey. ForEachSeat and ForEachHand carry the work that concerns more than one place. Cards come
 * in two ways: fixed ones are handed to the dealing controller, while the outs and hand tests draw
 * from the shared test deck and write into the records before redrawing.
 */
#include "devtools/offline/test_player_seat.h"

#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/toasts.h"
#include "devtools/hands/show_outs.h"
#include "devtools/hands/test_card_deck_manager.h"
#include "devtools/offline/test_operations.h"
#include "engine/content/terms.h"
#include "engine/data/numbers.h"
#include "engine/ui/layout.h"
#include "table/chips/chips_controller.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/samples/popup_samples.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"

namespace devtools {

namespace common = table::TableCommonFuction;
using app::GameSettingManager;
using app::SeatRingType;
using packets::_e_select_flag;
using table::Card;
using table::PlayerHoleCards;
using table::PlayerPortraitFX;
using table::PlayerSeat;

namespace {

constexpr int64_t kTestBet = 1'234'567'890;
// The betting round that follows the flop. RefreshTest and DealTestFlop redraw the board under
// this state.
constexpr auto kSecondRound = packets::_e_table_state_t::CO_STATE_BET_SECOND;

}  // namespace

// --- The table

void TestPlayerSeat::OnFirstRun() { LoadTable(); }

// Starts from nothing each time, so a changed setting can't mix with the old table. The order
// matters: the old screen and records go first, then the new record is filled completely, and only
// then is it handed to the controller that makes the screen.
void TestPlayerSeat::LoadTable() {
    // Closing the last table would lead to the lobby.
    if (const auto pool = table::GameTableController::Current()) pool->GetObject().Destroy();
    table::TableInfoManager::Instance()->ClearTableInfo();
    // These displays were built at the anchors of the old ring. TestOuts adds only those that are
    // missing, so entries left here would be taken for displays of the new table.
    outs_.clear();
    OpenTestTables(*_mainCanvas);
    const table::TablePtr record = table::OpenSampleTable();
    // Whatever the sample table brought along has to go before the settings are written and
    // FillSeats adds its own players.
    record->Clear();
    record->ClearCommunityCards();
    record->mType = table::TableInfo::ETableType::NLH;
    record->mRingType = _ringType;
    record->mMaxPlayer = common::GetSeatCount(_ringType);
    record->mSiNumber = _siNumber;
    record->mGameType = _gameType;
    record->mTourType = packets::tour::_e_tour_type::none;
    record->mTourIsBountyTounament = _isBountyTournament;
    // Two ring sizes override the chosen _siNumber, in the record only. With HO_NORMAL chosen,
    // FourMax stores HO_AOF; going back to SixMax stores HO_NORMAL again, because the field itself
    // was never changed.
    if (_ringType == SeatRingType::FourMax) record->mSiNumber = packets::_e_si_no::HO_AOF;
    if (_ringType == SeatRingType::ThreeMax) {
        record->mSiNumber = packets::_e_si_no::HO_TOURNEY_PNG;
        record->mTourType = packets::tour::_e_tour_type::png_game;
    }
    const auto screen = table::GameTableController::Current()->SetTable(record);
    // Null if the controller answers with a screen of another class. Then there are no seats to
    // fill and the load ends on the next line.
    _nHPLOGameTable = dynamic_cast<table::HoldemGameTable*>(screen.Get());
    if (!_nHPLOGameTable) return;
    _seatRing = _nHPLOGameTable->_seatRing;
    // The seats need their SeatInfo before ShowPlayer can refresh them from it.
    FillSeats();
    ShowPlayer();
    After(1, [this] { ShowSwitched(); });  // a new table draws itself again when it has slid in
}

// Applies the stored switches to the new seats. Change calls these methods only when a value
// differs, so without this a switch set before the load would have no effect on the new table.
// With the default settings it shows the bets and leaves cards and action texts hidden.
void TestPlayerSeat::ShowSwitched() {
    ShowBettingChips();
    ShowHiddenCard();
    ShowOpenCard();
    ShowActionText();
}

// Gives every display place of the ring a player. Needs _nHPLOGameTable and _seatRing, which
// LoadTable sets just before.
void TestPlayerSeat::FillSeats() {
    for (int place = 0; place < common::GetSeatCount(_ringType); ++place) {
        const bool mine = IsMine(place);
        const auto seat = std::make_shared<table::SeatInfo>();
        seat->mUserInfo = std::make_shared<table::UserInfo>(
            table::UserInfo{._userNumber = 1000 + place,
                            ._nickName = mine ? "My플레이어" : fmt::format("테스트유저_{}", place + 1),
                            ._chips = _userChips,
                            ._avatarImageName = fmt::format("avata_00{}", place + 1),
                            ._country = "us",
                            ._frameIdx = 4001,
                            ._framelv = 2});
        seat->mGCKey = kGCKey;
        // The real and the display index are the same here, so a place number can stand for either
        // one in the tests.
        seat->mRealSeatIndex = seat->mDisplaySeatIndex = place;
        seat->mState = packets::_e_seat_state_t::SD_SITPLAY;
        seat->mIsInPlay = true;
        seat->mIsMySeat = mine;
        const int count = table::CardDefine::GetHoleCardCount(_gameType);
        // With two hole cards the numbers don't overlap: place 0 gets 0 and 1, place 3 gets 6 and
        // 7. With more cards each hand starts one further than the last: of four cards, place 0
        // gets 1 to 4 and place 1 gets 2 to 5, so neighbours share numbers.
        for (int card = 0; card < count; ++card)
            seat->AddHoleCards(count == 2 ? place * 2 + card : place + 1 + card, count);
        _nHPLOGameTable->AddSeat(seat);
    }
    // Comes after the loop, when each seat is at the table with its mIsMySeat mark. ToggleMySeat
    // keeps the same order.
    _seatRing->ToggleMyPlayerSeat();
}

// False for every place while _isMySeat is off; the table then looks as it does to somebody who
// only watches.
bool TestPlayerSeat::IsMine(int place) const {
    return _isMySeat && place == common::GetMyDisplaySeatIndex(_ringType);
}

template <class Act>
void TestPlayerSeat::ForEachSeat(const Act& act) {
    // The ring is tested in the loop condition, so before a table is loaded there is no pass at
    // all. Places for which the ring has no seat are skipped, and a return inside act ends only
    // that one seat's turn.
    for (int place = 0; _seatRing && place < common::GetSeatCount(_ringType); ++place)
        if (const auto seat = _seatRing->GetPlayerSeat(place)) act(*seat, place);
}

template <class Act>
void TestPlayerSeat::ForEachHand(const Act& act) {
    ForEachSeat([&](PlayerSeat& seat, int place) { act(*seat._playerHoleCards, place); });
}

// Changes whose seat it is without a reload: the marks in the record are set anew, then the ring
// is arranged by them, and the refresh comes last so that it draws the final arrangement. Cards
// and chips in the record are not dealt again.
void TestPlayerSeat::ToggleMySeat() {
    const table::TablePtr record = common::GetTableInfo(kGCKey);
    if (!record || !_seatRing) return;
    for (const table::SeatPtr& seat : record->mSeatInfoList)
        seat->mIsMySeat = IsMine(seat->mDisplaySeatIndex);
    _seatRing->ArrangeSeat();
    _seatRing->ToggleMyPlayerSeat();
    ShowPlayer();
}

// Doesn't go through Change, since ChangeLanguage compares and stores the value itself. When it
// answers false, nothing is redrawn and no toast appears. The toast takes its name from the terms
// in use, so it tells which language really took effect.
void TestPlayerSeat::Language(app::Language language_) {
    if (!ChangeLanguage(language, language_)) return;
    if (_nHPLOGameTable) _nHPLOGameTable->OnLocalize();
    ShowPlayer();
    app::Toast::Wanted().Raise(
        {fmt::format("ChangeLanguage [{}]", engine::Terms::Current().name), 2, app::Toast::Icon::Info});
}

// --- Seats

void TestPlayerSeat::ShowPlayer() {
    ForEachSeat([](PlayerSeat& seat, int) { seat.Refresh(); });
}

// Clears both sides: the record loses its players, and each seat view its own pointer to the
// SeatInfo, which it would otherwise go on drawing. Methods that need a SeatInfo skip such seats
// until LoadTable fills them again.
void TestPlayerSeat::ShowEmptySeat() {
    const table::TablePtr record = common::GetTableInfo(kGCKey);
    if (!record) return;
    record->Clear();
    ForEachSeat([](PlayerSeat& seat, int) {
        seat.SetSeatInfo(nullptr);
        seat.Refresh();
    });
}

// The HUD type belongs to the shared game settings and not to this test. The values are written
// into the user records first, because the update of the ring is what brings them to the screen.
void TestPlayerSeat::ShowHud() {
    GameSettingManager::Instance()->SetHudType(app::HudType::VPIP);
    ForEachSeat([](PlayerSeat& seat, int) {
        if (seat.mSeatInfo && seat.mSeatInfo->mUserInfo) seat.mSeatInfo->mUserInfo->_vpip = 100;
    });
    if (_seatRing) _seatRing->UpdateUIInGameOption(true);
}

void TestPlayerSeat::ShowBounty() {
    constexpr std::string_view kDigits = "123456789012";  // each seat shows one more
    // Place 0 shows 1234 and place 5 shows 123456789. Place 8 would use all twelve digits, and
    // substr would give no more than those for a higher place.
    ForEachSeat([&](PlayerSeat& seat, int place) {
        seat._playerStatusPanel->DisplayBounty(
            engine::NumberOr0<int64_t>(kDigits.substr(0, size_t(4 + place))));
    });
}

// When switched off, the panel gets the empty flag along with false, so the action chosen before
// isn't passed on.
void TestPlayerSeat::ShowActionText() {
    ForEachSeat([this](PlayerSeat& seat, int) {
        seat._playerStatusPanel->DisplayActionText(_showActionText ? _actionText : _e_select_flag{},
                                                   _showActionText);
    });
}

// Sends two actions through each seat without a pause: call is shown, then raise is stored with
// its text switched off. Each seat is left with raise in mSelectFlag and no text showing. Seats
// without a SeatInfo are passed over.
void TestPlayerSeat::RefreshTest() {
    if (!_nHPLOGameTable) return;
    ForEachSeat([](PlayerSeat& seat, int) {
        if (!seat.mSeatInfo) return;
        for (const auto flag : {_e_select_flag::CO_BTN_CALL, _e_select_flag::CO_BTN_RAISE}) {
            seat.mSeatInfo->mSelectFlag = flag;
            seat._playerStatusPanel->DisplayActionText(flag, flag == _e_select_flag::CO_BTN_CALL);
        }
    });
    _nHPLOGameTable->_cardDealingController->RefreshCommunityCard(Board::First, kSecondRound, false);
}

void TestPlayerSeat::ShowBlind() {
    if (_seatRing)
        _seatRing->ShowBlindIcon(_ringType, _e_select_flag::CO_BTN_SMALL, _blindIndex, _dealerButtonIndex, 0);
}

// --- Cards

void TestPlayerSeat::ShowHiddenCard() {
    ForEachHand([this](PlayerHoleCards& hand, int place) {
        if (!IsMine(place)) hand.ShowSmallCards(_showHiddenCard);
    });
}

// SetMyCard comes first, so that the hand knows whose it is before it is turned over. When
// switched off the cards aren't opened at all; the hand is only hidden and its images refreshed.
void TestPlayerSeat::ShowOpenCard() {
    ForEachHand([this](PlayerHoleCards& hand, int place) {
        hand.SetMyCard(IsMine(place));
        if (_showOpenCard) hand.OpenCard(true, false, true);
        hand.Show(_showOpenCard);
        hand.RefreshCardImage();
    });
}

void TestPlayerSeat::ShowStreamingHand() {
    // Takes the place from the ring and not from IsMine, so it also finds the seat while _isMySeat
    // is off.
    if (const auto seat = common::GetPlayerSeat(kGCKey, common::GetMyDisplaySeatIndex(_ringType)))
        seat->ShowStremmingHandProtecter(_showStreamingHand, false);
}

void TestPlayerSeat::PlayerCardDealing() {
    if (_nHPLOGameTable) _nHPLOGameTable->_cardDealingController->HoleCardDealing(0, false);
}

void TestPlayerSeat::PlayOpenCardAnimation() {
    ForEachHand([this](PlayerHoleCards& hand, int place) {
        hand.SetMyCard(IsMine(place));
        // Hidden first, so that the animation doesn't begin with cards that ShowOpenCard has
        // already laid open.
        hand.Show(false);
        hand.PlayOpenCardAnimation(true, true);
    });
}

void TestPlayerSeat::PlayFold() {
    ForEachSeat([](PlayerSeat& seat, int) {
        seat.DisplayFold(true);
        seat._playerHoleCards->PlayFoldAnimation(false);
    });
}

// Steps through the card designs in a circle: 0 to 1, 1 to 2, 2 back to 0. The comparison with >=
// also brings any higher stored value back to 0. The choice lies in the shared settings, so the
// table has to be told to draw its hole cards again.
void TestPlayerSeat::CardVariationTest() {
    using enum app::Variation;
    const auto settings = GameSettingManager::Instance();
    const app::Variation now = settings->GetCard_T_BSetting();
    settings->SetCard_T_BSetting(now >= Variation_2 ? Variation_0 : app::Variation(int(now) + 1));
    if (_nHPLOGameTable) _nHPLOGameTable->UpdateUIHoleCardImage();
}

// Deals fixed cards and doesn't touch the test deck. Which board gets them depends on _board, here
// as in the turn and river methods; RunItTwice makes use of that.
void TestPlayerSeat::FlopCardDealing() {
    if (!_nHPLOGameTable) return;
    const Card cards[] = {Card("Kd"), Card("5s"), Card("4s")};
    _nHPLOGameTable->_cardDealingController->FlopCardDealing(cards[0].mNumber, cards[0].mSuit,
                                                             cards[1].mNumber, cards[1].mSuit,
                                                             cards[2].mNumber, cards[2].mSuit, _board, false);
}

void TestPlayerSeat::TurnCardDealing() {
    const Card card("Kh");
    if (_nHPLOGameTable)
        _nHPLOGameTable->_cardDealingController->TurnCardDealing(card.mNumber, card.mSuit, _board, false,
                                                                 false);
}

void TestPlayerSeat::RiverCardDealing(bool isRIT_) {
    const Card card("Kd");
    if (_nHPLOGameTable)
        _nHPLOGameTable->_cardDealingController->RiverCardDealing(card.mNumber, card.mSuit, _board, false,
                                                                  isRIT_, false);
}

// Deals the boards one after the other by pointing _board at each in turn and running the ordinary
// flop, turn and river methods.
engine::Routine TestPlayerSeat::RunItTwice() {
    if (!_nHPLOGameTable) co_return;
    _nHPLOGameTable->_cardDealingController->ClearCommunityCard();
    _nHPLOGameTable->_chipController->ShowAllBettingChips(false);  // the further boards need their place
    for (const Board board : {Board::First, Board::Second, Board::Third}) {
        // Compares the two enums as plain numbers: a board is dealt only while its number is below
        // the value of _runItTwice. Whoever renumbers either enum has to keep them on the same
        // scale.
        if (int(board) >= int(_runItTwice)) break;
        _board = board;
        co_await RunBoard();
        _nHPLOGameTable->_cardDealingController->SetRitScale(_runItTwice, board);
    }
    // The single dealing methods read _board too; without this they would go on dealing to the
    // last board used. A board chosen beforehand is also replaced by First.
    _board = Board::First;
}

// Takes 2.5 seconds a board: three waits of half a second before flop, turn and river, and a full
// one so that the river can be seen before the next step.
engine::Routine TestPlayerSeat::RunBoard() {
    co_await engine::Seconds(0.5);
    FlopCardDealing();
    co_await engine::Seconds(0.5);
    TurnCardDealing();
    co_await engine::Seconds(0.5);
    RiverCardDealing(true);
    co_await engine::Seconds(1);
}

// Moves the first board as for two runs, whatever _runItTwice says; only the street can be chosen.
void TestPlayerSeat::RITCardMove() {
    if (_nHPLOGameTable)
        _nHPLOGameTable->_cardDealingController->SetRitVerticalMove(packets::_e_rit::two_times, Board::First,
                                                                    _ritStreet);
}

void TestPlayerSeat::ShowRabbitHunting() {
    TestTableValues values;
    PushFabricated("P_Show_Rabbit_Card_INFO", values);
}

// Replaces the hole cards of a hand and turns them up. An empty list takes the cards away: the
// refresh then finds no card data and nothing is opened. The hand must have a _seatInfo, which
// both callers check.
void TestPlayerSeat::OpenHand(PlayerHoleCards& hand, std::vector<Card> cards) {
    hand._seatInfo->mHoleCardList = std::move(cards);
    hand.Refresh();
    if (hand.HasCardData()) hand.OpenCard(true, false, true);
}

// Draws three cards from the same deck as the hands, so callers shuffle first, deal the hands and
// then call this. They also check that the table and its record exist. The cards go into the
// record because RefreshCommunityCard isn't handed any.
void TestPlayerSeat::DealTestFlop() {
    const table::TablePtr record = common::GetTableInfo(kGCKey);
    record->ClearCommunityCards();
    for (int place = table::TableInfo::Flop1; place <= table::TableInfo::Flop3; ++place) {
        const Card card = TestCardDeckManager::Instance()->GetCard();
        record->AddCommunityCards(0, place, card.mNumber, card.mSuit);
    }
    _nHPLOGameTable->_cardDealingController->RefreshCommunityCard(Board::First, kSecondRound);
}

void TestPlayerSeat::ShuffleCardDeck() { TestCardDeckManager::Instance()->Reset(); }

void TestPlayerSeat::ShowHandMade() {
    if (!_nHPLOGameTable || !common::GetTableInfo(kGCKey)) return;
    ShuffleCardDeck();
    const auto deck = TestCardDeckManager::Instance();
    // Only the player's own hand gets cards, two of them whatever the game type; the others are
    // emptied. With _isMySeat off no hand gets any.
    ForEachHand([&](PlayerHoleCards& hand, int place) {
        if (!hand._seatInfo) return;
        OpenHand(hand, IsMine(place) ? std::vector{deck->GetCard(), deck->GetCard()} : std::vector<Card>());
    });
    DealTestFlop();
    const auto popups = _nHPLOGameTable->_tablePopupController;
    // Closed first, so that a popup left from an earlier call doesn't stay up with the old hand.
    popups->ClosePopup(ui::PopupType::HandMade);
    popups->ShowHandMadePopup(kGCKey, 3);
}

// Shuffles, deals hands and a flop, works out the outlook and shows it at each place. The hands
// and the flop must be in the records before GetOuts, which is given only the key of the table. If
// it has no answer, the new cards stay on the table and the displays are left as they were.
void TestPlayerSeat::TestOuts() {
    if (!_nHPLOGameTable || !common::GetTableInfo(kGCKey)) return;
    ShuffleCardDeck();
    const auto deck = TestCardDeckManager::Instance();
    ForEachHand([&](PlayerHoleCards& hand, int place) {
        // Three hands play, and the gap at place 2 leaves an empty hand between them. A ring of
        // three places has no place 3, so only two play there.
        const bool plays = place == 0 || place == 1 || place == 3;
        if (hand._seatInfo)
            OpenHand(hand, plays ? std::vector{deck->GetCard(), deck->GetCard()} : std::vector<Card>());
    });
    DealTestFlop();
    const std::optional<HandOutlook> outlook = HandAnalysisManager::GetOuts(kGCKey, 0);
    if (!outlook) return;
    const auto anchors = _seatRing->GetTransformOuts(_ringType);
    // Builds only what is missing: with six anchors the first call makes six displays and the next
    // one none. The index in outs_ is the display place, which the loop below relies on.
    for (size_t place = outs_.size(); place < anchors.size(); ++place)
        outs_.push_back(engine::Layouts::Build<table::PlayerOuts>(
            IsMine(int(place)) ? *_seatRing->GetTransformMyOuts(_ringType) : *anchors[place]));
    _nHPLOGameTable->_chipController->ShowAllBettingChips(false);  // they lie where the outs are shown
    for (size_t place = 0; place < outs_.size(); ++place) {
        outs_[place]->SetDirection(int(place), _ringType, {});
        devtools::ShowOuts(*outs_[place], *outlook, int64_t(place));
    }
}

void TestPlayerSeat::AutoTestOuts() {
    auto_outs_.Running() ? auto_outs_.Stop() : auto_outs_.Restart(*this, RepeatOuts());
}

// Has no end of its own and runs until AutoTestOuts stops its slot. Each round shuffles again, so
// new hands appear twice a second.
engine::Routine TestPlayerSeat::RepeatOuts() {
    for (;;) {
        TestOuts();
        co_await engine::Seconds(0.5);
    }
}

void TestPlayerSeat::ShowSelectEffect() {
    if (!_nHPLOGameTable) return;
    // One hole card of each hand and only some places of the board are marked, so marked and
    // unmarked cards can be compared side by side.
    ForEachHand([](PlayerHoleCards& hand, int) { hand.ShowSelectEffect(0, true, true); });
    for (const int card : {0, 1, 4})
        _nHPLOGameTable->_cardDealingController->ShowSelectEffect(Board::First, card, true, true);
}

void TestPlayerSeat::ShowBingoEffect() {
    const auto seat = common::GetMyPlayerSeat(kGCKey);
    for (const int card : {0, 1})
        if (seat) seat->_playerHoleCards->ShowBingoEffect(card, true);
}

// --- Chips

void TestPlayerSeat::ShowBettingChips() {
    if (!_nHPLOGameTable) return;
    ForEachSeat([this](PlayerSeat&, int place) {
        const auto chips = _nHPLOGameTable->_chipController->GetChips(place);
        if (!chips) return;
        // PlayBetting and PlayChipsMoveToPot may have moved the chips, so they are put back before
        // the amount is shown. The amount is set even when the chips are to be hidden.
        chips->ResetPosition();
        chips->DisplayBettingChips(kTestBet);
        chips->Show(_showBettingChips);
    });
}

void TestPlayerSeat::PlayBetting() {
    if (_nHPLOGameTable && _isMySeat)
        _nHPLOGameTable->_chipController->PlayAnimationBettingChip(common::GetMyDisplaySeatIndex(_ringType),
                                                                   1'234'567, _e_select_flag::CO_BTN_RAISE,
                                                                   _moneyType, 0, false, true);
}

void TestPlayerSeat::PlayChipsMoveToPot() {
    if (_nHPLOGameTable) _nHPLOGameTable->_chipController->MoveAllBettingChips2Pot();
}

void TestPlayerSeat::ShowPot() {
    if (_nHPLOGameTable) _nHPLOGameTable->_chipController->UpdateUIPotKRV(0, 99'999, _moneyType, 100, true);
}

// --- Effects

void TestPlayerSeat::ShowEmoji() {
    ForEachSeat([](PlayerSeat& seat, int) { seat._communityController->ShowEmoticon(0); });
}

// Adds the text of _chatBubble to the shared phrases under a new number and lets every seat say
// it. The number is one above the last entry: after 41 comes 42, and an empty list starts at 0.
// That is unique only as long as the last entry has the highest number. Each call makes the list
// one longer.
void TestPlayerSeat::ShowChatBubble() {
    auto& phrases = app::DataManager::Instance()->chatBubbleStrings;
    const int32_t number = phrases.empty() ? 0 : phrases.back().first + 1;
    phrases.emplace_back(number, std::vector<std::string>(5, _chatBubble));
    ForEachSeat([number](PlayerSeat& seat, int) { seat._communityController->ShowChatBubble(number); });
}

void TestPlayerSeat::ShowRITReaction() {
    ForEachSeat([this](PlayerSeat& seat, int place) {
        seat._communityController->ShowCommunityBubbleRitConfirm(kGCKey, true, IsMine(place), 2, false);
    });
}

void TestPlayerSeat::ShowWinnerFX() {
    ForEachSeat([this](PlayerSeat& seat, int place) {
        seat.PlayPortraitFX(PlayerPortraitFX::Type::Win);
        // _acquiredChipsFX may be unset; such a seat shows the portrait effect alone.
        if (seat._acquiredChipsFX)
            seat._acquiredChipsFX->Play(kGCKey, 777'777, 100, _moneyType, IsMine(place), true, 0);
    });
}

void TestPlayerSeat::ShowTimeGaugeFX() {
    ForEachSeat([](PlayerSeat& seat, int) { seat.PlayPortraitFX(PlayerPortraitFX::Type::Turn); });
}

void TestPlayerSeat::ShowPortraitFX() {
    ForEachSeat([this](PlayerSeat& seat, int) { seat.PlayPortraitFX(_portraitFXType, 99'999, _moneyType); });
}

void TestPlayerSeat::ShowHandFX() {
    if (_nHPLOGameTable)
        _nHPLOGameTable->UpdateUIWinnerHand(true, _handFX, packets::_e_pcard_in_hand::PIH_NONE, false);
}

void TestPlayerSeat::ShowSpinAndGoUI() {
    if (_nHPLOGameTable) _nHPLOGameTable->ShowSpinAndGoUI(true, 100, 2'000'000, false);
}

// Sets the big blind and switches the display of amounts to blinds before the packet arrives, so
// that the betting controls it brings up are drawn with both. The blind has to be in the record
// before UpdateShowBBChip, and the switch is one of the shared settings.
void TestPlayerSeat::PacketTest() {
    const table::TablePtr record = common::GetTableInfo(kGCKey);
    if (!record) return;
    record->mBBValue = 10'000;
    GameSettingManager::Instance()->SetShowBBChip(true);
    record->UpdateShowBBChip();
    TestTableValues values;
    PushFabricated("P_Select_CMD", values);
}

}  // namespace devtools
