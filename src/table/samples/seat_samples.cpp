/*
 * Draws seats under difficult conditions: full rings, long names, free places, and many labels and
 * effects at once. A ring is built by making a table record, taking a view for it from the
 * controller, adding players by index and then arranging them, with chips and dealer marker last.
 * The scenes work on the finished ring, either by calling the displays of a seat directly or by
 * changing its record and then refreshing it. Some scenes also write to program-wide settings,
 * which keep those values afterwards.
 */
#include "table/samples/seat_samples.h"

#include <fmt/format.h>

#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "engine/ui/layout.h"
#include "table/chips/chips_controller.h"
#include "table/model/table_info.h"
#include "table/samples/popup_samples.h"
#include "table/screen/game_table_controller.h"
#include "table/screen/holdem_game_table.h"
#include "table/seats/labels/player_outs.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace table {

using namespace engine;
using packets::_e_si_no;
using packets::_e_time;
using enum packets::_e_select_flag;

// Makes a seated player whose data vary with the index, which must be 0 to 8 because there are
// nine names. They include a very wide one, one with spaces and one in Korean script, to try the
// label's width and font.
static SeatPtr SamplePlayer(const TableInfo& table, int32 index) {
    constexpr const char* kNames[] = {"Riverstone",   "Nadia",        "Wolfgang the Bold",
                                      "Marlowe",      "포커왕김철수", "Kwon",
                                      "WWWWWWWWWWWW", "Lindqvist",    "Reyes"};
    constexpr const char* kCountries[] = {"KR", "JP", "DE", "GB", ""};
    const auto seat = std::make_shared<SeatInfo>();
    // Index 2 gets 55,350 chips, the image avata_002 and frame level 2. Countries and frame levels
    // repeat after five, and index 4 has no country, so a seat without one can be seen too.
    seat->mUserInfo =
        std::make_shared<UserInfo>(UserInfo{._userNumber = 1000 + index,
                                            ._nickName = kNames[index],
                                            ._chips = 18'450'00 * (index + 1),
                                            ._avatarImageName = fmt::format("avata_{:03}", index),
                                            ._country = kCountries[index % 5],
                                            ._framelv = index % 5,
                                            ._vpip = 18 + index});
    seat->mGCKey = table.mGCKey;
    // Real and display index are the same here, so the scenes can use one number for both the
    // record and the place on screen.
    seat->mRealSeatIndex = seat->mDisplaySeatIndex = index;
    seat->mState = packets::_e_seat_state_t::SD_SITPLAY;
    seat->mIsInPlay = true;
    seat->mBettingValue = 12'600'00;
    seat->mHoleCardList.resize(size_t(CardDefine::GetHoleCardCount(table.mGameType)));
    return seat;
}

// Fills the first seats of a ring and leaves the rest free. Taken must not exceed places or nine.
// The canvas comes from the caller, so the ring can also be built outside the program's own
// screen.
HoldemGameTable& ShowSampleRing(Object& canvas, _e_si_no game, int32 places, int32 taken, bool sits) {
    const TablePtr table = OpenSampleTable();
    table->mType = TableInfo::ETableType::NLH;
    table->mName = "Harbour 12";
    table->mSiNumber = game;
    table->mMaxPlayer = places;
    table->mRingType = TableCommonFuction::GetSeatRingType(places, false);
    // Drops the seat that the basic record brings along; the players made below take its place.
    table->mSeatInfoList.clear();
    // Has to come before the players are made, because the game type decides how many cards they
    // hold.
    if (TableCommonFuction::IsPLOGame(game)) table->mGameType = packets::_e_game_limit::pot_limit;

    Ref<GameTableController> pool = canvas.GetBelow<GameTableController>();
    if (!pool) pool = Layouts::Build<GameTableController>(canvas);
    auto& view = static_cast<HoldemGameTable&>(*pool->SetTable(table));
    for (int32 index = 0; index < taken; ++index) {
        const SeatPtr seat = SamplePlayer(*table, index);
        // Seat 0 is the player's if he sits at all. Otherwise no seat is marked and the ring is
        // drawn as for a spectator.
        seat->mIsMySeat = sits && index == 0;
        // Four values are enough for Omaha; the count passed along is the one that fits the game,
        // two in Hold'em.
        if (seat->mIsMySeat) seat->SetHoleCards({0, 12, 24, 49}, seat->GetCardCount());
        view.AddSeat(seat);
    }
    // The places are arranged once the seats are all there, and the bets follow, since they belong
    // beside those places.
    view.ArrangeByDisplaySeat(true);
    view._chipController->ArrangeBettingChips(table);
    view.UpdateUITotalPot(104'350'00, table->mMoneyType, 0);
    view._seatRing->SetBlindIconDealer(0);
    return view;
}

namespace {

// Builds the ring on the program's own canvas and returns the part that the scenes work on.
SeatRing& Ring(_e_si_no game, int32 places, int32 taken, bool sits = true) {
    Object& canvas = *ui::PopupManager::Instance()->GetPopupController()->GetObject().Parent();
    return *ShowSampleRing(canvas, game, places, taken, sits)._seatRing;
}

// Nine players at Omaha, each with an action and a marker: the least room that there ever is.
void Crowded() {
    SeatRing& ring = Ring(_e_si_no::OM_NORMAL, 9, 9);
    // These settings are shared by the whole program, so they are changed first and the ring is
    // then told to read them again.
    app::GameSettingManager::Instance()->SetShowFlag(true);
    app::GameSettingManager::Instance()->SetHudType(app::HudType::VPIP);
    ring.UpdateUIInGameOption(true);
    constexpr packets::_e_select_flag kActions[] = {CO_BTN_CALL, CO_BTN_RAISE, CO_BTN_CHECK, CO_BTN_ALLIN,
                                                    CO_BTN_BET};
    for (int32 place = 0; place < 9; ++place) {
        PlayerSeat& seat = *ring.GetPlayerSeat(place);
        // Place 4 gets no action text, as it carries a tag of its own from the next line. The
        // other places go round the list, so place 5 calls again like place 0.
        if (place != 4) seat._playerStatusPanel->DisplayActionText(kActions[place % 5], false);
        // Places 0, 3 and 6 show the numbers 1, 4 and 7, place 4 shows the other kind of tag, and
        // the rest show none.
        seat.DisplayTag(place % 3 == 0 ? place + 1 : 0, place == 4, place % 3 == 0);
        // Place 0 is left out because it already has the dealer marker from ShowSampleRing.
        if (place > 0) ring.ShowBlindIconPB(ring.mRingType, place, place, 60);
    }
    ring.GetMyPlayerSeat()->_timeGauge->Play(ring.mGCKey, true, 20, 14, 0, _e_time::turnWaitTime);
}

void AtShowdown() {
    SeatRing& ring = Ring(_e_si_no::OM_NORMAL, 9, 9);
    for (int32 place = 0; place < 9; ++place) {
        PlayerSeat& seat = *ring.GetPlayerSeat(place);
        // Steps of five keep the hands of four apart: place 0 holds 0 to 3, place 1 holds 5 to 8
        // and place 8 holds 40 to 43, still inside a deck of 52.
        const uint16 card = uint16(place * 5);
        seat.mSeatInfo->SetHoleCards({card, uint16(card + 1), uint16(card + 2), uint16(card + 3)}, 4);
        seat.DisplayWinProb(true, place == 4 ? 4523 : 685, place == 4 ? Equity::Win : Equity::Loss, 0, 0, 3);
    }
    // The loop changed the records, so the cards are redrawn here in one go for the whole ring.
    ring.UpdateUIPlayerSeatCard();
    ring.GetMyPlayerSeat()->_playerStatusPanel->DisplayHand(packets::_e_pkhand::CX_PKHAND_FLUSH);
    ring.GetPlayerSeat(5)->_communityController->ShowCommunityBubbleCommon(
        ring.mGCKey, packets::_e_rit::two_times, 5, true);
    ring.GetPlayerSeat(8)->_communityController->ShowCommunityBubbleRitConfirm(ring.mGCKey, true, false, 5,
                                                                               true);
    ring.mGameTable->UpdateUIWinnerHand(true, packets::_e_pkhand::CX_PKHAND_FULLHOUSE, {}, false);
}

void Effects() {
    // The bubble text is put in first, because seat 4 asks for entry 1 below. This replaces the
    // whole list.
    app::DataManager::Instance()->chatBubbleStrings = {{1, std::vector<std::string>(5, "Well played!")}};
    SeatRing& ring = Ring(_e_si_no::HO_NORMAL, 9, 9);
    // Looks a seat up at each use, so that every line below can name its place and its effect.
    const auto seat = [&](int32 place) { return ring.GetPlayerSeat(place); };
    seat(0)->_communityController->ShowEmoticon(2);
    seat(1)->_communityController->ShowCommunityBubbleStraddle(ring.mGCKey, 400'00, 5, true);
    seat(2)->_timeGauge->PlayTimeChip(15, 11, true, false);
    seat(3)->_timeGauge->Play(ring.mGCKey, false, 20, 15, 0, _e_time::turnLockWaitTime);
    seat(4)->_communityController->ShowChatBubble(1);
    seat(4)->_timeGauge->Play(ring.mGCKey, true, 20, 5, 0, _e_time::turnWaitTime);
    // Changing the state touches just the record; the Refresh after it makes the seat show it.
    seat(5)->mSeatInfo->AddState(packets::_e_seat_state_t::SD_SITOUT);
    seat(5)->Refresh();
    seat(6)->PlayPortraitFX(PlayerPortraitFX::Type::BountyWin, 5'000'00);
    seat(7)->_communityController->ShowCommunityBubbleRitConfirm(ring.mGCKey, true, false, 5, true);
    seat(8)->ShowReserveStraddleHUD(true, true);

    // Hangs the outs at element 4 of the positions for this ring type, beside the seat that also
    // has the chat bubble and a running clock, and then moves them by 64.
    const auto outs = Layouts::Build<PlayerOuts>(*ring.GetTransformOuts(ring.mRingType)[4]);
    outs->GetObject().SetAnchoredPosition({0, 64});
    outs->Set(PlayerOuts::Type::Outs, 3409, {0, 13, 26}, {handeval::HandAnalysis::Spades});
}

// SeatsFree seats four players at six places with nobody marked as the player, which leaves two
// free seats to look at.
const ui::PopupSample kSeatSamples[] = {
    {"SeatsFree", [] { Ring(_e_si_no::HO_NORMAL, 6, 4, false); }},
    {"SeatsOfThree", [] { Ring(_e_si_no::HO_NORMAL, 3, 3); }},
    {"SeatsCrowded", Crowded},
    {"SeatsAtShowdown", AtShowdown},
    {"SeatEffectsShown", Effects},
};

}  // namespace

}  // namespace table
