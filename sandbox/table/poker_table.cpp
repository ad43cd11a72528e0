/*
 * Runs a table: lets clients in, answers their packets and starts one hand after another. PlanHand
 * sets a timer when there is no hand, the timer calls StartHand, and the hand calls AfterHand at
 * its end, which sets the timer again. The seats and clients in ring_ are shared by all of this,
 * and hand_ is checked before use because it is empty until the first hand and whenever too few
 * can play.
 */
#include "sandbox/table/poker_table.h"

#include <fmt/format.h>

#include <algorithm>

#include "sandbox/lobby/wording.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/plans.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;

namespace {

constexpr auto kBetweenHands = 1s;

// Requests to the hand that is on. Without one it is nobody's turn.
template <class Request, class Reply>
auto AnswerByHand(void (HandInPlay::*answer)(Watcher&, const Request&)) {
    // The member pointer is captured by value, since the row is used long after this function has
    // returned.
    return Answer<Request>([answer](PokerTable& table, Watcher& watcher, const auto& request) {
        if (HandInPlay* hand = table.hand()) return (hand->*answer)(watcher, request);
        Respond(watcher, Reply(), _e_gcs_err_t::not_your_turn);
    });
}

const Answers<PokerTable, Watcher> poker_table_rows{
    AnswerByHand<P_Blind_REQ, P_Blind_RES>(&HandInPlay::OnBlind),
    AnswerByHand<P_Select_REQ, P_Select_RES>(&HandInPlay::OnSelect),
    // By then the table's own clock has acted for the player.
    Answer<P_Timeout_REQ>([](PokerTable&, Watcher&, const auto&) { return P_Timeout_RES(); }),
    Answer<P_Stage_End_Complete_REQ>([](PokerTable& table, Watcher& watcher, const auto& request) {
        // A late report on an earlier hand is accepted but changes nothing; only one on the latest
        // hand is passed on. A number still to come is a mismatch.
        const bool is_known = request._stageNo <= table.LastHand();
        Respond(watcher, P_Stage_End_Complete_RES(),
                is_known ? _e_gcs_err_t::no_error : _e_gcs_err_t::mismatch_stage_no);
        if (request._stageNo == table.LastHand()) table.OnResultShown(watcher);
    }),
    Answer<P_App_GS_BackGround_REQ>([](PokerTable& table, Watcher& watcher, const auto&) {
        table.SetInFront(watcher, false);
        return P_App_GS_BackGround_RES();
    }),
    Answer<P_App_GS_Front_REQ>([](PokerTable& table, Watcher& watcher, const auto&) {
        table.SetInFront(watcher, true);
        // Sent by hand instead of returned, so that the reply goes out before the table data.
        watcher.Send(P_App_GS_Front_RES());
        table.SendTable(watcher);  // the client has dropped what it had queued
    }),
    Answer<P_App_Req_Table_Data_Info_REQ>([](PokerTable& table, Watcher& watcher, const auto&) {
        watcher.Send(P_App_Req_Table_Data_Info_RES());
        table.SendTable(watcher);
    }),
};

// The index of the next player clockwise, back to the first after the last. The list must be
// sorted by seat and not empty, but the seat itself needn't be in it: with seats 1, 4 and 6, both
// 4 and 5 lead to index 2, and 6 to index 0.
size_t FirstAfter(const std::vector<Hand::Player>& players, int seat) {
    const auto next = std::ranges::find_if(players, [&](const auto& player) { return player.seat > seat; });
    return size_t(next - players.begin()) % players.size();
}

}  // namespace

// The same world and hand number always give the same seed, so a hand can be dealt again. Both
// halves of each number go in, because seed_seq keeps only 32 bits of each value.
uint64_t SeedOfHand(uint64_t world_seed, int64_t hand_number) {
    std::seed_seq numbers{uint32(world_seed), uint32(world_seed >> 32), uint32(hand_number),
                          uint32(hand_number >> 32)};
    return std::mt19937_64(numbers)();
}

// The table's own generator is seeded with the negated table number, which keeps it apart from the
// seeds of hands with positive numbers. FeaturesFor gets the table before it is fully built, so it
// can rely only on members declared before features_.
PokerTable::PokerTable(World& world, int32 number, const Tables::Option& option, _e_currency currency)
    : stakes{.small_blind = option._sb, .big_blind = option._bb},
      world_(world),
      number_(number),
      option_(option),
      currency_(currency),
      ring_(option._maxPlayerCnt),
      random_(SeedOfHand(world.seed, -number)),
      features_(FeaturesFor(*this)) {}

TablePlans& PokerTable::plans() const { return world_.parts.Get<TablePlans>(); }

std::string PokerTable::Name() const { return fmt::format("Table {}", number_); }

Hand::Rules PokerTable::rules() const {
    if (option_._gameOptionTy == _e_game_option::allin_or_fold) return Hand::kAllInOrFold;
    return option_._gameLimitTy == _e_game_limit::pot_limit ? Hand::kOmaha : Hand::kHoldem;
}

// Rounds up and stops at zero: 2.1 seconds left are told as 3, and a time that has passed as 0.
uint16_t PokerTable::SecondsUntil(Clock::Duration time) const {
    return uint16(std::max(std::chrono::ceil<std::chrono::seconds>(time - world_.clock.Now()), 0s).count());
}

// The plans are looked at on each call, so switching features off or on works at once.
std::vector<Feature*> PokerTable::Features() const {
    std::vector<Feature*> features;
    if (plans().features)
        for (const auto& feature : features_) features.push_back(feature.get());
    return features;
}

bool PokerTable::HouseAgrees(int percent) {
    // A set answer in the plans comes first, then a hand with a wish, which always gets a yes, and
    // then chance. The argument of value_or is worked out in any case, so without a wish a number
    // is drawn even when the answer is set.
    const bool wished = hand_ && !hand_->Wishes(Wish::Nothing);
    return plans().agrees.value_or(wished || int(Draw(100)) < percent);
}

int64_t PokerTable::Chips() const {
    int64 chips = hand_ ? hand_->Pot() : 0;
    for (const Seat& seat : ring_.seats) chips += seat.chips;
    return chips;
}

// Coming and going

void PokerTable::OnEnter(Watcher& watcher, const P_Connect_REQ&) {
    P_Table_Enter_Start_INFO start;
    start.byte_max_seat = start.byte_max_player = option_._maxPlayerCnt;
    // Whoever still has a seat here is coming back to it.
    start.bool_isReconnect = ring_.SeatOf(watcher.user) != nullptr;
    start.table_no = uint32(number_);
    start.table_name = Say(watcher.user, Name());
    start.type = _e_table_enter_type::client_req;
    start.si_no = option_._si_no;
    AddToEntry(start);
    watcher.Send(start);
    SendOption(watcher);
    P_Play_Option_INFO history;
    history.handHistoryMaxStageCnt = kHandsOfHistory;
    watcher.Send(history);
    SendTableData(watcher);
    watcher.Send(P_Table_Enter_Complete_INFO());
    // The watcher joins the clients only now, so that nothing meant for all of them arrives in the
    // middle of the entry packets.
    ring_.clients.push_back({&watcher});
    CatchUp(watcher);
    PlanHand();
}

void PokerTable::SendOption(Watcher& watcher) const {
    P_Option_INFO info;
    info.si_no = option_._si_no;
    info.game_option_no = int32(option_._gameOptionNo);
    info._enum_gameLimitTy = option_._gameLimitTy;
    info._enum_gameOptionTy = option_._gameOptionTy;
    info._long_SBlindChip = stakes.small_blind;
    info._long_BBlindChip = stakes.big_blind;
    info._long_AnteChip = stakes.ante;
    AddToOption(info);
    watcher.Send(info);
}

void PokerTable::SendTableData(Watcher& watcher) {
    P_Table_Data_INFO table;
    table.dealerSeatIdx = uint8(dealer_);  // beyond the ring before the first hand
    for (const Seat& seat : ring_.seats) {
        // A seat can still hold its user after that user has left; clients are shown it as empty.
        if (!seat.user || seat.left) continue;
        auto& data = table.seatDataList.emplace_back();
        data.byte_seatIdx = uint8(seat.index);
        data.uint_seatState = seat.State();
        data.userData = seat.Data();
        data.sumBuyin_of_tableSession = seat.bought;
        data.winLoss_of_tableSession = seat.Gain();
        data.player_bbc_chip = seat.care;
    }
    // Null for somebody who only looks on, and the hand and the features are told so.
    const Seat* own = ring_.SeatOf(watcher.user);
    if (hand_) hand_->Describe(table, own);
    for (Feature* feature : Features()) feature->Describe(table, own);
    AddToData(table);
    watcher.Send(table);
}

// With what the table data doesn't say.
void PokerTable::CatchUp(Watcher& watcher) {
    AskAgain(watcher);
    if (hand_) {
        watcher.Send(HandNumber(P_Stage_Number_INFO::StageNo_t::StageNo_UserEnter, LastHand()));
        hand_->AskAgain(watcher);
    }
    for (Feature* feature : Features()) feature->CatchUp(watcher, ring_.SeatOf(watcher.user));
}

// A client that gets the whole table anew counts as having seen the result, so the hand doesn't
// wait for its report.
void PokerTable::SendTable(Watcher& watcher) {
    SendTableData(watcher);
    CatchUp(watcher);
    OnResultShown(watcher);
}

void PokerTable::OnResultShown(const Watcher& watcher) {
    if (hand_) hand_->OnResultShown(watcher);
}

// The watcher must be among the clients, as the search result is used unchecked. One in the
// background counts as having seen the result, too.
void PokerTable::SetInFront(const Watcher& watcher, bool in_front) {
    std::ranges::find(ring_.clients, &watcher, &Ring::Client::watcher)->in_front = in_front;
    if (!in_front) OnResultShown(watcher);
}

Outcome PokerTable::OnPacket(Watcher& watcher, const Packet& packet) {
    Outcome outcome = OnOwnPacket(watcher, packet);
    if (outcome == Outcome::unknown) outcome = Answers<PokerTable, Watcher>::Run(packet, *this, watcher);
    // Any packet may have changed who sits here, so after each one the hand passes over those who
    // are gone, and a new hand is planned if there can be one.
    if (hand_) hand_->SkipLeavers();
    PlanHand();
    return outcome;
}

// Unlike a lost connection, leaving also gives up the seat. OnLost by itself keeps it, and OnEnter
// then finds it again.
void PokerTable::OnLeave(Watcher& watcher) {
    OnLost(watcher);
    if (Seat* seat = ring_.SeatOf(watcher.user)) StandUp(*seat);
    if (hand_) hand_->SkipLeavers();
}

void PokerTable::OnLost(Watcher& watcher) {
    ring_.Remove(watcher);
    OnResultShown(watcher);
    if (ring_.clients.empty()) OnDeserted();
}

// Hands

bool PokerTable::IsDealtIn(const Seat& seat) const {
    // House players have no client, so only users must be present.
    return (seat.house || ring_.IsHere(seat)) && !seat.sits_out;
}

// Who sits out in mid-hand isn't asked again.
std::optional<Choice> PokerTable::ForcedMove(const Seat& seat) const {
    return seat.sits_out ? std::optional(Choice{Hand::Move::Check}) : std::nullopt;
}

std::vector<Hand::Player> PokerTable::ReadyPlayers() const {
    // Goes through the ring in order, which gives the sorting by seat that FirstAfter needs.
    std::vector<Hand::Player> players;
    for (const Seat& seat : ring_.seats) {
        if (!seat.user || seat.chips == 0 || !IsDealtIn(seat)) continue;
        players.push_back({.seat = seat.index, .stack = seat.chips, .owes_blind = seat.owes_blind});
    }
    return players;
}

void PokerTable::PlanHand() {
    // Can be called at any time, since it does nothing while a hand exists or the timer runs. A
    // finished hand counts as well, for AfterHand sets the timer itself.
    if (hand_ || next_hand_.Runs() || !MayDeal() || ReadyPlayers().size() < 2) return;
    next_hand_.Start(world_.clock, kBetweenHands, [this] { StartHand(); });
}

void PokerTable::StartHand() {
    // The old hand goes first. If there are too few players, hand_ stays empty, and PlanHand can
    // start again once there are enough.
    hand_.reset();
    // The state "none" has clients clear away the last hand.
    if (!MayDeal() || ReadyPlayers().size() < 2) return ring_.ToAll(P_Table_State_INFO());

    BeforeHand();
    // Read only after BeforeHand, so that whatever it changes at the seats counts for this hand.
    std::vector<Hand::Player> players = ReadyPlayers();
    MoveButton(players);
    ++hands_;
    // Comes after MoveButton has dropped those who wait, so the parts of a plan go only to players
    // who are dealt in.
    const auto plan = plans().Take(ring_, rules(), players);
    if (plan) plans().moves = plan->moves;
    const uint64_t seed = SeedOfHand(world_.seed, LastHand());
    // The deck and the hand get the same players and dealer; otherwise the planned cards would
    // land on the wrong seats.
    Deck deck = plan ? PlannedDeck(seed, *plan, players, dealer_, rules().hole_cards) : Deck(seed);
    hand_ = std::make_unique<HandInPlay>(*this, Hand(stakes, players, dealer_, std::move(deck), rules()),
                                         plan ? plan->cast : Cast(), [this] { AfterHand(); });
    // Started only once hand_ is set, so that whatever the start sets off finds the hand at the
    // table.
    hand_->Start();
}

// Who waits for the big blind is left out, unless it comes now or the others are too few to pass it round.
void PokerTable::MoveButton(std::vector<Hand::Player>& players) {
    const auto waits = [&](const Hand::Player& player) {
        return player.owes_blind && ring_.seats[size_t(player.seat)].waits_for_big_blind;
    };
    std::vector<Hand::Player> others = players;
    std::erase_if(others, waits);
    if (others.size() < 3) others = players;
    // The button and the small blind pass only among those who don't wait, but the big blind may
    // reach one who does. Say seats 1, 3 and 5 play and 7 waits. With the button last on 1 it
    // moves to 3, the small blind is 5 and the big blind 7, who is dealt in. With the button last
    // on 5 it moves to 1, the blinds are 3 and 5, and seat 7 is left out.
    dealer_ = others[FirstAfter(others, dealer_)].seat;
    // Equal sizes mean that nobody waits or that all were let in, so there is nobody to drop.
    if (others.size() == players.size()) return;
    const int small_blind = others[FirstAfter(others, dealer_)].seat;
    const int big_blind = players[FirstAfter(players, small_blind)].seat;
    std::erase_if(players,
                  [&](const Hand::Player& player) { return waits(player) && player.seat != big_blind; });
}

// The hand stays until the next one begins: it may be the one who calls.
void PokerTable::AfterHand() {
    BetweenHands();
    for (Feature* feature : Features()) feature->AfterHand();
    // Sets the timer directly, because PlanHand would return at once while hand_ is still there.
    // StartHand checks again whether enough players are ready.
    next_hand_.Start(world_.clock, kBetweenHands, [this] { StartHand(); });
}

}  // namespace sandbox
