/*
 * Opens a hand for the clients: its number, the button, who plays, the antes, the blinds one by
 * one, then the hole cards. The Hand has already booked antes and blinds when these steps run, so
 * they move no chips in it but work back from its totals to what clients should see at each
 * moment. AskForBlinds and PayBlind take turns until owing_ is empty. After the feature point
 * BeforeCards, DealCards leads to the first turn or straight to the end of the round.
 */
#include <algorithm>

#include "net/packets/game/seating.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/poker_table.h"

// The first steps of HandInPlay: button, antes, blinds and hole cards.
namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;
using Blind = Hand::Blind;
using Number = P_Stage_Number_INFO::StageNo_t;
using State = _e_table_state_t;

namespace {

constexpr auto kDealing = 1300ms;  // that clients take to show it

struct BlindRow {
    Blind blind;
    _e_blind_type type;
    _e_select_flag flag;
};
constexpr BlindRow kBlinds[] = {
    // in the order of paying
    {Blind::Small, _e_blind_type::SMALL, _e_select_flag::CO_BTN_SMALL},
    {Blind::Big, _e_blind_type::BIG, _e_select_flag::CO_BTN_BIG},
    {Blind::Post, _e_blind_type::POST, _e_select_flag::CO_BTN_POST},
};

// What an all-in blind could not be called for has already come back.
int64 Returned(const Hand& hand, const Hand::Player& player) {
    int64 chips = 0;
    for (const Hand::Share& share : hand.Returned()) chips += share.seat == player.seat ? share.chips : 0;
    return chips;
}

// The full blind as it was posted, so what came back is added on again. With 1000 chips, an ante
// of 10 and a blind of 100 of which 60 came back, paid is 50 and the stack 950: 50 - 10 + 60 =
// 100.
int64 BlindPaidBy(const Hand& hand, const Hand::Player& player) {
    return player.blind == Blind::None ? 0 : player.paid - player.ante + Returned(hand, player);
}

}  // namespace

void HandInPlay::Start() {
    SetState(State::CO_STATE_START_TIME);  // clients clear the table, so it comes before the number
    ring_.ToAll(HandNumber(Number::StageNo_HandStart, number_));
    P_Dealer_Seat_INFO dealer;
    dealer._byte_dealerSeatIdx = uint8(dealer_);
    ring_.ToAll(dealer);

    for (const Hand::Player& player : hand_.Players()) SeatOf(player).plays = true;
    for (Seat& seat : ring_.seats) {
        if (!seat.user) continue;
        // Whoever sits here without being dealt in owes a blind from now on; the |= also keeps an
        // older debt.
        seat.owes_blind |= !seat.plays;
        P_Sit_Play_INFO play;
        play._isPlay = seat.plays;
        play._seatIdx = seat.index;
        ring_.ToAll(play);
    }
    // The outer loop runs over the blinds, so owing_ follows the order of paying and not that of
    // the seats. It holds pointers into hand_.Players(), which must stay in place until the last
    // blind is paid.
    for (const auto& row : kBlinds) {
        for (const Hand::Player& player : hand_.Players()) {
            if (player.blind != row.blind) continue;
            owing_.push_back(&player);
            P_Blind_Seat_INFO blind;
            blind._byte_blindType = row.type;
            blind._byte_seatIdx = uint8(player.seat);
            ring_.ToAll(blind);
        }
    }
    KeepChips();
    // In a tournament this state brings out the rebuy button, with or without antes.
    if (table_.currency() == _e_currency::tq_chip) SetState(State::CO_STATE_ANTE);
    SendAntes();
    AskForBlinds();
}

void HandInPlay::SendAntes() {
    P_Ante_INFO antes;
    for (const Hand::Player& player : hand_.Players()) {
        if (player.ante == 0) continue;
        // The chips after the ante but before the blind, which clients have not seen paid yet. In
        // the example at BlindPaidBy: 950 - 60 + 100 = 990.
        const int64 chips = player.stack - Returned(hand_, player) + BlindPaidBy(hand_, player);
        antes.seatDataList.push_back({uint8(player.seat), chips, player.ante});
    }
    if (!antes.seatDataList.empty()) ring_.ToAll(antes);
}

P_Blind_CMD HandInPlay::BlindOf(const Hand::Player& player) const {
    P_Blind_CMD command;
    command._byte_seatIdx = uint8(player.seat);
    // The result of find is used unchecked, so the player must have a blind with a row in kBlinds,
    // as those in owing_ do.
    command._rBlind._uint_btnFlags = std::ranges::find(kBlinds, player.blind, &BlindRow::blind)->flag;
    command._rBlind._long_betChip = BlindPaidBy(hand_, player);
    command._long_userChip = player.stack - Returned(hand_, player) + command._rBlind._long_betChip;
    return command;
}

// One after the other. Clients answer by themselves.
void HandInPlay::AskForBlinds() {
    if (owing_.empty()) return Reach(&Feature::BeforeCards, &HandInPlay::DealCards);
    const Seat& seat = SeatOf(*owing_.front());
    // Nobody is there to answer, so the blind is paid at once instead of after kTurn.
    if (!ring_.IsHere(seat) || seat.sits_out) return PayBlind();
    ring_.ToPlayer(seat, BlindOf(*owing_.front()));
    Then(kTurn, &HandInPlay::PayBlind);
}

void HandInPlay::PayBlind() {
    // Worked out before the erase, which puts the next player in front. owing_ must not be empty
    // here.
    const P_Blind_CMD blind = BlindOf(*owing_.front());
    owing_.erase(owing_.begin());

    P_Blind_INFO info;
    info.seatIdx = blind._byte_seatIdx;
    info.userChip = blind._long_userChip - blind._rBlind._long_betChip;
    info.rBlind = blind._rBlind;
    // The pot as far as clients have seen it: the antes, and the blinds of those who no longer
    // owe. With three antes of 10 and blinds of 50 and 100, it is 80 after the small blind and 180
    // after the big one.
    for (const Hand::Player& player : hand_.Players()) {
        const bool owes = std::ranges::count(owing_, &player) > 0;
        info.curTotalPot += player.ante + (owes ? 0 : BlindPaidBy(hand_, player));
    }
    ring_.ToAll(info);
    AskForBlinds();
}

void HandInPlay::OnBlind(Watcher& watcher, const P_Blind_REQ& request) {
    const bool is_asked = !owing_.empty() && SeatOf(*owing_.front()).user == &watcher.user;
    // A client answers by itself, also when it wakes up after the clock has paid for it.
    const Seat* own = ring_.SeatOf(watcher.user);
    // Such a late answer gets a plain reply and changes nothing. plays is tested before hand_.At,
    // because only seats that were dealt in belong to the hand.
    if (!is_asked && own && own->plays && hand_.At(own->index).blind != Hand::Blind::None)
        return watcher.Send(P_Blind_RES());

    _e_gcs_err_t code{};
    if (!is_asked) {
        code = _e_gcs_err_t::not_your_turn;
    } else {
        // Not the table's state: the client may not have shown the last one yet.
        const P_Blind owed = BlindOf(*owing_.front())._rBlind;
        if (request._rBlind->_uint_btnFlags != owed._uint_btnFlags ||
            request._rBlind->_long_betChip != owed._long_betChip)
            code = _e_gcs_err_t::invalid_btn_flag;
    }
    if (Respond(watcher, P_Blind_RES(), code)) PayBlind();
}

void HandInPlay::DealCards() {
    SetState(State::CO_STATE_BET_FIRST);
    // The seat -1 matches no player, so a client without a seat gets closed cards throughout.
    for (const Ring::Client& client : ring_.clients) {
        const Seat* own = ring_.SeatOf(client.watcher->user);
        client.watcher->Send(HoleCards(hand_, own ? own->index : -1));
    }
    SendMadeHands();
    // In the order of hand_.Players(), since CollectedBets matches the two by index. Only the ante
    // is entered, so that blinds count as bets of the first round.
    for (const Hand::Player& player : hand_.Players()) paid_before_.push_back(player.ante);
    // With a negative Turn() nobody has to act, and the betting round ends without a question.
    Then(kDealing, hand_.Turn() >= 0 ? &HandInPlay::StartTurn : &HandInPlay::EndRound);
}

void HandInPlay::SendMadeHands() const {
    for (const Hand::Player& player : hand_.Players()) {
        if (player.folded || !ring_.IsHere(SeatOf(player))) continue;
        P_CardHand_INFO info;
        info._rCardHand = MadeHand(hand_, player);
        ring_.ToPlayer(SeatOf(player), info);
    }
}

}  // namespace sandbox
