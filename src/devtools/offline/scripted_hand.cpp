/*
 * Plays one fixed hand by turning a list of steps into packets and queueing each with PushToTable.
 * Push is the script; its helpers build the packets. Pay moves chips from stacks_ to bets_ and
 * pot_, EndRound reports and clears bets_, and ShowDown pays out what has gathered in pot_. The
 * figures therefore follow from the steps, but the cards and the winner are written down
 * separately and must be changed along with them.
 */
#include "devtools/offline/scripted_hand.h"

#include "engine/core/member.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/seating.h"
#include "table/model/card.h"

namespace devtools {

using namespace packets;
using enum _e_select_flag;
using State = _e_table_state_t;
using Number_t = P_Stage_Number_INFO::StageNo_t;

namespace {

constexpr int kWinner = 1, kCaller = 4;
constexpr const char *kWinnersCards = "As Kh", *kCallersCards = "Qs Qd";

// Relies on TakePart shortening text, or the loop wouldn't end. "Kd 7c 2h" gives three values, in
// that order.
List<uint16> CardValues(std::string_view text) {
    List<uint16> values;
    while (!text.empty()) values.push_back(uint16(table::Card(engine::TakePart(text, ' ')).Value()));
    return values;
}

template <class P>
void PushPacket(P packet) {
    PushToTable(std::make_shared<P>(std::move(packet)));
}

}  // namespace

ScriptedHand::ScriptedHand(const TestTableValues& values) {
    // The script names seats 0 to 5, so seatCount has to be at least 6. With fewer, Pay would
    // create the missing seat with an empty stack and take it below zero.
    for (int seat = 0; seat < values.seatCount; ++seat) stacks_[seat] = values.userChip;
}

// Meant for one call per object: stacks_, pot_ and board_cards_ carry on from where the hand
// ended.
void ScriptedHand::Push() {
    SetState(State::CO_STATE_START_TIME);
    Number(Number_t::StageNo_HandStart);
    PushPacket(P_Dealer_Seat_INFO());
    for (const auto& [seat, chips] : stacks_) {
        P_Sit_Play_INFO plays;
        plays._isPlay = true;
        plays._seatIdx = int8(seat);
        PushPacket(plays);
    }
    PostBlind(1, CO_BTN_SMALL, 100);
    PostBlind(2, CO_BTN_BIG, 200);
    SetState(State::CO_STATE_BET_FIRST);
    DealHands();
    Act(3, CO_BTN_FOLD);
    Act(4, CO_BTN_CALL, 200);
    Act(5, CO_BTN_FOLD);
    Act(0, CO_BTN_FOLD);
    // Amounts are what a seat adds, not its total. Seat 1 has 100 in as small blind and comes to
    // 800; seat 4 adds 600 to its 200 to match. With the big blind's 200 the pot is 1,800.
    Act(1, CO_BTN_RAISE, 700);
    Act(2, CO_BTN_FOLD);
    Act(4, CO_BTN_CALL, 600);
    EndRound();

    SetState(State::CO_STATE_BET_SECOND);
    Deal("Kd 7c 2h");
    Act(1, CO_BTN_BET, 900);
    Act(4, CO_BTN_CALL, 900);
    EndRound();

    SetState(State::CO_STATE_BET_THIRD);
    Deal("9s");
    // With two checks there is nothing to collect, so this round has no EndRound and the pot stays
    // at 3,600.
    Act(1, CO_BTN_CHECK);
    Act(4, CO_BTN_CHECK);

    SetState(State::CO_STATE_BET_LAST);
    Deal("Ac");
    Act(1, CO_BTN_BET, 2'000);
    Act(4, CO_BTN_CALL, 2'000);
    EndRound();

    SetState(State::CO_STATE_SHOW);
    ShowDown();
    SetState(State::CO_STATE_END);
    Number(Number_t::StageNo_HandEnd);
}

void ScriptedHand::SetState(State state) {
    P_Table_State_INFO info;
    info._uint_tableState = state;
    PushPacket(info);
}

void ScriptedHand::Number(Number_t type) {
    P_Stage_Number_INFO info;
    info._byte_stageNoTy = type;
    info._long_stageNo = 123'456'789;
    PushPacket(info);
}

template <class P>
P ScriptedHand::Pay(int seat, int64 chips) {
    stacks_[seat] -= chips;
    bets_[seat] += chips;
    pot_ += chips;
    P info;
    info.seatIdx = uint8(seat);
    // Read after the subtraction, so the packet carries the stack and pot that result from the
    // action.
    info.userChip = stacks_[seat];
    info.curTotalPot = pot_;
    return info;
}

void ScriptedHand::PostBlind(int seat, _e_select_flag flag, int64 chips) {
    P_Blind_Seat_INFO place;
    place._byte_blindType = flag == CO_BTN_SMALL ? _e_blind_type::SMALL : _e_blind_type::BIG;
    place._byte_seatIdx = uint8(seat);
    PushPacket(place);

    auto info = Pay<P_Blind_INFO>(seat, chips);
    info.rBlind = {flag, chips};
    PushPacket(info);
}

void ScriptedHand::DealHands() {
    P_PCard_INFO info;
    // The hand is seen from the winner's seat: the others get two blanks, and the caller's cards
    // appear only in ShowDown.
    for (const auto& [seat, chips] : stacks_)
        info._list_seatPCard.push_back(
            {uint8(seat), {seat == kWinner ? CardValues(kWinnersCards) : List<uint16>(2, CARD_BLANK)}});
    PushPacket(std::move(info));
}

void ScriptedHand::Deal(const std::string& cards) {
    P_BCard_INFO info;
    // The count goes on from one call to the next: the flop takes places 1 to 3, the turn 4 and
    // the river 5.
    for (const uint16 card : CardValues(cards)) info._list_bCardList.push_back({uint8(++board_cards_), card});
    PushPacket(std::move(info));
}

void ScriptedHand::Act(int seat, _e_select_flag flag, int64 chips) {
    auto info = Pay<P_Select_INFO>(seat, chips);
    info.rSelect._int_btnFlags = flag;
    (flag == CO_BTN_RAISE ? info.rSelect._long_raiseChip : info.rSelect._long_betChip) = chips;
    PushPacket(info);
}

void ScriptedHand::EndRound() {
    P_ChipTable_INFO info;
    info._rPot._long_totalPot = pot_;
    info._rPot._byte_potCount = 1;
    info._rPot._list_curPot = {pot_};
    // Takes the bets and leaves bets_ empty for the next round in one step. Folds and checks have
    // left entries of 0, which are skipped.
    for (const auto& [seat, chips] : std::exchange(bets_, {}))
        if (chips > 0) info._rPot._list_playerBetChip.push_back({uint8(seat), chips});
    PushPacket(std::move(info));
}

void ScriptedHand::ShowDown() {
    P_Show_INFO shown;
    shown.showDataList = {{kWinner, CO_BTN_SHOWCARDS, {CardValues(kWinnersCards)}},
                          {kCaller, CO_BTN_SHOWCARDS, {CardValues(kCallersCards)}}};
    PushPacket(std::move(shown));

    P_Result_INFO result;
    for (const auto& [seat, chips] : stacks_) {
        const bool wins = seat == kWinner;
        RESULT_DATA& data = result.resultList.emplace_back();
        data.seatIdx = uint8(seat);
        data.returnHiChip = wins ? pot_ : 0;
        // The winner has 16,300 left and takes the pot of 7,600, which makes 23,900.
        data.userChip = chips + data.returnHiChip;
        data.isFold = !wins && seat != kCaller;
        data.is_winner = wins;
    }
    // Places in the hole cards and then the board: both Aces, both Kings, the Nine.
    result.resultList[kWinner].rCardHand = {
        1, _e_pkhand::CX_PKHAND_TWOPAIR, _e_pcard_in_hand::PIH_TWO, {0, 6, 1, 2, 5}};
    // Counted in the same way: both Queens, then the Ace at 6, the King at 2 and the Nine at 5.
    // Indexing by seat works because the rows were added in seat order from 0 without gaps.
    result.resultList[kCaller].rCardHand = {
        1, _e_pkhand::CX_PKHAND_ONEPAIR, _e_pcard_in_hand::PIH_TWO, {0, 1, 6, 2, 5}};
    result.potCount = 1;
    result.potReturnList = {{pot_, {{kWinner, pot_}}}};
    // Has to repeat the cards dealt in Push, in the same order, since the places above count on
    // it.
    result.rBCard = {CardValues("Kd 7c 2h 9s Ac")};
    PushPacket(std::move(result));
}

}  // namespace devtools
