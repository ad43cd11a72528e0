/*
 * Drives one hand from turn to turn and street to street until it ends. StartTurn, Act and
 * EndRound circle while there is betting; NextStreet deals or comes to the showdown, and
 * SendResult settles. With everyone all in, OpenHands and RunOut take the place of the betting.
 * Pauses run on a single timer through Then, and at the points passed by Reach a feature may hold
 * the hand until Resume. Players can leave meanwhile, so their seats are looked up through SeatOf.
 */
#include "sandbox/table/hand_in_play.h"

#include <algorithm>

#include "net/packets/game/seating.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/turn_notes.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;
using Blind = Hand::Blind;
using Move = Hand::Move;
using Number = P_Stage_Number_INFO::StageNo_t;
using State = _e_table_state_t;

namespace {

constexpr auto kResult = 30s;  // clients that take longer are not waited for
constexpr auto kFurtherBoard = 10s;
constexpr auto kForcedMove = 500ms;

// How long clients take to show a step. If turns began earlier, players would lose that time.
constexpr auto kCollecting = 1800ms;
constexpr auto kStreet = 500ms;
constexpr auto kOpenHand = 450ms;
constexpr auto kOpenStreet = 2200ms;

}  // namespace

// The random numbers start from the world's seed and the hand's number, so they differ between
// hands but can be repeated.
HandInPlay::HandInPlay(PokerTable& table, Hand hand, const Cast& cast, std::function<void()> on_end)
    : table_(table),
      world_(table.world()),
      ring_(table.ring()),
      dealer_(table.dealer()),
      number_(table.LastHand()),
      cast_(cast),
      features_(table.Features()),
      on_end_(std::move(on_end)),
      hand_(std::move(hand)),
      random_(world_.seed ^ uint64_t(number_)) {
    // Remembers who was dealt in, so that StillSits can notice a new player in the same seat.
    for (const Hand::Player& player : hand_.Players()) users_[player.seat] = SeatOf(player).user;
}

Seat& HandInPlay::SeatOf(const Hand::Player& player) const {
    const auto gone = gone_.find(player.seat);
    return gone == gone_.end() ? ring_.seats[size_t(player.seat)] : *gone->second;
}

// Keeps a copy of the seat for the rest of the hand. SeatOf returns it from now on, so the real
// seat can be given away while chips and flags of the old player are still written. The copy's
// timers are stopped, as it only stands in for the hand.
void HandInPlay::LetGo(const Seat& seat) {
    auto& kept = gone_[seat.index] = std::make_unique<Seat>(seat);
    kept->buy_in_time.Stop();
    kept->away_time.Stop();
}

bool HandInPlay::StillSits(const Hand::Player& player) const {
    return SeatOf(player).user == users_.at(player.seat) && !SeatOf(player).left;
}

const Hand::Player* HandInPlay::PlayerOf(const User& user) const {
    for (const Hand::Player& player : hand_.Players())
        if (SeatOf(player).user == &user && StillSits(player)) return &player;
    return nullptr;
}

// Only for seats whose hands have been opened: the result of the search is used without a test,
// and chances_ is filled by OpenHands.
uint16_t HandInPlay::ChanceOf(int seat) const {
    return std::ranges::find(chances_.seatDataList, seat, &P_Win_Prob_INFO::SeatData::seatIdx)->winProb10k;
}

// Steps and points

void HandInPlay::Then(Clock::Duration pause, Step step) {
    timer_.Start(world_.clock, pause, [this, step] { (this->*step)(); });
}

void HandInPlay::Reach(Point point, Step next) {
    // No step that was still waiting may fire while features have the hand.
    timer_.Stop();
    point_ = point;
    next_feature_ = 0;
    after_point_ = next;
    PassPoint();
}

// Calls the features one by one until one holds the hand, and goes on once all have passed. The
// index moves before the call, so if the third feature holds, Resume continues with the fourth and
// does not ask the third again.
void HandInPlay::PassPoint() {
    held_ = false;
    while (!held_ && next_feature_ < features_.size()) (features_[next_feature_++]->*point_)(*this);
    if (!held_) (this->*after_point_)();
}

void HandInPlay::Resume(Clock::Duration pause) { Then(pause, &HandInPlay::PassPoint); }

// Unlike Reach, this goes through all features without a stop, so it suits points where nobody may
// hold the hand.
void HandInPlay::Tell(Point point) {
    for (Feature* feature : features_) (feature->*point)(*this);
}

void HandInPlay::SetState(State state) {
    state_ = state;
    P_Table_State_INFO info;
    info._uint_tableState = state;
    ring_.ToAll(info);
}

void HandInPlay::KeepChips() {
    for (const Hand::Player& player : hand_.Players()) SeatOf(player).chips = player.Chips();
}

// From the showdown on the chips belong to the winners, so none are left to report as the pot.
int64_t HandInPlay::Pot() const { return IsShown() ? 0 : hand_.TotalPot(); }

// Betting

void HandInPlay::StartTurn() {
    const Seat& seat = ring_.seats[size_t(hand_.Turn())];
    // Act leads back here for the next seat, so several leavers in a row fold at once.
    if (seat.left) return Act({Move::Fold});
    // These three must be set first, because TurnTime below is worked out from them.
    asked_ = seat.index;
    turn_ends_ = world_.clock.Now() + kTurn;
    added_time_ = 0s;
    P_Time_INFO time;
    time._rTD = TurnTime();
    ring_.ToAll(time);
    OfferAhead();
    if (const std::optional<Choice> forced = table_.ForcedMove(seat)) {
        timer_.Start(world_.clock, kForcedMove, [this, forced] { Act(Allowed(hand_, *forced)); });
    } else if (seat.house) {
        // Between 50 and 149 percent of the usual time: 2 seconds become anything from 1 to 2.98
        // seconds.
        const auto thinks =
            (table_.plans().quick ? 100ms : seat.house->thinks) * int64(50 + random_() % 100) / 100;
        timer_.Start(world_.clock, thinks, [this, &seat] { Act(Allowed(hand_, HouseChoice(seat))); });
    } else {
        const P_Select_CMD offer = OfferOf(hand_);
        ring_.ToPlayer(seat, offer);
        using enum packets::_e_select_flag;
        const auto flags = offer._rSelect._int_btnFlags;
        world_.parts.Get<TurnNotes>().Begin(table_, Has(flags, CO_BTN_BET) || Has(flags, CO_BTN_RAISE));
        WaitForMove();
    }
    // Told last, because a feature may call AddTime at once, which needs the asked seat and the
    // turn's end.
    Tell(&Feature::OnTurn);
}

void HandInPlay::WaitForMove() {
    // Counted from now to the extended end, so it can be started again in mid-turn: with 5 seconds
    // left and 15 added it runs for 20.
    timer_.Start(world_.clock, turn_ends_ + added_time_ - world_.clock.Now(), [this] {
        world_.parts.Get<TurnNotes>().End(table_, "clock");
        // Must come before Act, which sets asked_ to -1.
        table_.OnTurnMissed(ring_.seats[size_t(asked_)]);
        Act(Allowed(hand_, {Move::Check}));
    });
}

std::chrono::seconds HandInPlay::AddTime(std::chrono::seconds time) {
    added_time_ += time;
    // A house player's timer is left alone. WaitForMove would replace the planned move with that
    // of a missed turn.
    if (!ring_.seats[size_t(asked_)].house) WaitForMove();
    return std::chrono::seconds(TurnTime().total_time_chip_time_count);
}

P_Time_Data HandInPlay::TurnTime() const {
    P_Time_Data time;
    if (asked_ < 0) return time;
    const Seat& seat = ring_.seats[size_t(asked_)];
    time._e_timeTy = _e_time::turnWaitTime;
    time._ushort_timeCount = table_.SecondsUntil(turn_ends_);
    time.total_time_chip_time_max_count = int32(added_time_.count());
    // The time from chips is reported apart from the turn's own: with 8 seconds of the turn left
    // and 15 added, the counts are 8 and 15.
    time.total_time_chip_time_count = table_.SecondsUntil(turn_ends_ + added_time_) - time._ushort_timeCount;
    time._ushort_max_timeCount = uint16(kTurn.count());
    time._byte_seatIdx = uint8(seat.index);
    time.user_no = seat.user->number;
    return time;
}

Choice HandInPlay::HouseChoice(const Seat& seat) {
    // In a duel the hero and the rival put in the largest raise and everybody else folds; if the
    // hand is to end with a show of cards, those two fold as well.
    if (cast_.duel) {
        const bool fights = !Wishes(Wish::Show) && (seat.index == cast_.hero || seat.index == cast_.rival);
        return fights ? Choice{Move::Raise, hand_.Options().max_raise} : Choice{Move::Fold};
    }
    // Moves planned for this player come first, one for each turn. Only when they have run out
    // does the player decide.
    auto& planned = table_.plans().moves[seat.user->number];
    if (planned.empty())
        return table_.plans().wild ? HousePlayer::DecideWildly(hand_, random_)
                                   : seat.house->Decide(hand_, random_);
    const Choice choice = planned.front();
    planned.pop_front();
    return choice;
}

// To those who wait for their turn, whenever it changes.
void HandInPlay::OfferAhead() {
    for (const Hand::Player& player : hand_.Players()) {
        RevBtn_t& offered = offered_ahead_[player.seat];
        const RevBtn_t before = offered;
        const bool acts_now = player.seat == hand_.Turn();  // the real offer takes this one's place
        const bool chooses = !table_.ForcedMove(SeatOf(player));
        offered = acts_now || !chooses ? RevBtn_t::RevBtn_NONE : ReservedOffer(hand_, player);
        // Nothing is sent if the offer is unchanged. A player whose turn has come is not told
        // either, yet the stored offer is cleared, so a later one counts as new.
        if (offered == before || acts_now) continue;
        P_Select_Reserve_INFO info;
        info.isShow = offered != RevBtn_t::RevBtn_NONE;
        // Taking an offer back names the old buttons, since the new value would be empty.
        info.revBtnFlags = info.isShow ? offered : before;
        ring_.ToPlayer(SeatOf(player), info);
    }
}

void HandInPlay::OnSelect(Watcher& watcher, const P_Select_REQ& request) {
    _e_gcs_err_t code{};
    std::optional<Choice> choice;
    if (asked_ < 0 || ring_.seats[size_t(asked_)].user != &watcher.user) {
        code = _e_gcs_err_t::not_your_turn;
    } else if (request._uint_tableState != state_) {
        code = _e_gcs_err_t::not_match_table_state;
    } else if (!(choice = ReadChoice(hand_, request))) {
        code = _e_gcs_err_t::invalid_btn_flag;
    }
    if (!Respond(watcher, P_Select_RES(), code)) return;
    const bool ahead = request._byte_betActionTy == _e_bet_action::ReserveBtn;
    world_.parts.Get<TurnNotes>().End(table_, ahead ? "choice ahead" : "answer");
    Act(*choice);
}

void HandInPlay::Act(const Choice& choice) {
    const int seat = hand_.Turn();
    // Announcement and deed are made before the hand moves on, since the move changes the street
    // and the amounts they are drawn from.
    const P_Select_INFO info = Announcement(hand_, choice);
    deeds_.push_back({seat, hand_.Now(), info.rSelect._int_btnFlags,
                      info.rSelect._long_betChip + info.rSelect._long_raiseChip});
    hand_.Act(seat, choice.move, choice.added);
    if (choice.move == Move::Raise) last_raiser_ = seat;
    Seat& own = ring_.seats[size_t(seat)];
    own.folded = choice.move == Move::Fold;
    asked_ = -1;
    KeepChips();
    ring_.ToAll(info);
    if (own.left && own.folded) table_.OnLeaverFolded(own);
    // A negative turn means that nobody is left to act in this round.
    hand_.Turn() >= 0 ? StartTurn() : EndRound();
}

void HandInPlay::EndRound() {
    timer_.Stop();
    OfferAhead();
    const P_ChipTable_INFO bets = CollectedBets(hand_, paid_before_);
    ring_.ToAll(bets);
    if (hand_.Over()) return SendResult({});
    // With five cards on the board there is nothing to run out, so NextStreet goes to the
    // showdown.
    const bool opens = hand_.ShowsHands() && hand_.Board().size() < 5;
    // Without bets clients have no chips to gather, so there is nothing to wait for.
    const auto pause = bets._rPot._list_playerBetChip.empty() ? 0ms : kCollecting;
    Then(pause, opens ? &HandInPlay::OpenHands : &HandInPlay::NextStreet);
}

// All are in before the river.
void HandInPlay::OpenHands() {
    // Worked out before the offers, which compare the players through ChanceOf.
    chances_ = WinChances(hand_);
    uint16 best = 0;
    for (const auto& chance : chances_.seatDataList) best = std::max(best, chance.winProb10k);
    for (const auto& chance : chances_.seatDataList) {
        open_.insert(chance.seatIdx);
        P_PCard_Show_INFO info;
        info.seatIdx = chance.seatIdx;
        info.pcard = OpenCards(hand_.At(chance.seatIdx));
        info.isValidWinProb = true;
        info.winProb10k = chance.winProb10k;
        info.winProbTop = chance.winProb10k == best;
        ring_.ToAll(info);
    }
    // Clients turn the hands over one by one: two take 900 milliseconds.
    Then(kOpenHand * open_.size(), &HandInPlay::MakeOffers);
}

void HandInPlay::MakeOffers() { Reach(&Feature::OnHandsOpen, &HandInPlay::RunOut); }

void HandInPlay::RunOut() {
    // Further boards are not dealt street by street; SendResult deals them all together.
    if (boards > 1) return SendResult({});
    Reach(&Feature::BeforeStreet, &HandInPlay::NextStreet);
}

void HandInPlay::NextStreet() {
    // Both are read before the hand moves on: the old size tells which cards are new, and the
    // showdown needs to know whether all were in.
    const size_t cards = hand_.Board().size();
    const bool all_in = hand_.ShowsHands();
    hand_.NextStreet();
    // After the last street this call ends the hand instead of dealing.
    if (hand_.Over()) {
        KeepChips();
        SetState(State::CO_STATE_SHOW);
        const P_Show_INFO shown = Showdown(hand_, FirstToShow(), all_in);
        for (const auto& show : shown.showDataList)
            if (show._uint_btnFlag == _e_select_flag::CO_BTN_SHOWCARDS) open_.insert(show._byte_seatIdx);
        ring_.ToAll(shown);
        return SendResult(shown);
    }

    constexpr State kStates[] = {State::CO_STATE_BET_FIRST, State::CO_STATE_BET_SECOND,
                                 State::CO_STATE_BET_THIRD, State::CO_STATE_BET_LAST};
    SetState(kStates[int(hand_.Now())]);
    ring_.ToAll(NewBoardCards(hand_, cards));
    SendMadeHands();
    // With open hands there is no betting: the new chances are sent, and RunOut comes back here
    // until the hand is over.
    if (!open_.empty()) {
        chances_ = WinChances(hand_);
        ring_.ToAll(chances_);
        return Then(kOpenStreet, &HandInPlay::RunOut);
    }
    // What has been paid so far is the base from which EndRound finds the bets of the coming
    // street. The last raiser is forgotten too, so only a raise on the final street decides who
    // shows first.
    for (size_t i = 0; i < paid_before_.size(); ++i) paid_before_[i] = hand_.Players()[i].paid;
    last_raiser_ = -1;
    Then(kStreet, &HandInPlay::StartTurn);
}

// The end

// Whoever raised last; without a raise, the first after the dealer.
int HandInPlay::FirstToShow() const {
    if (last_raiser_ >= 0) return last_raiser_;
    const auto& players = hand_.Players();
    // Relies on players standing in the order of their seats. With the dealer at 4 and players at
    // 1, 3 and 6, seat 6 shows first; with the dealer at 7 it is seat 1.
    const auto next =
        std::ranges::find_if(players, [&](const auto& player) { return player.seat > dealer_; });
    return next == players.end() ? players.front().seat : next->seat;
}

void HandInPlay::SendResult(const P_Show_INFO& shown) {
    // Taken before the further boards are dealt, as it counts the cards that all of them share.
    const size_t shared = hand_.Board().size();
    if (boards > 1) hand_.RunOut(boards);
    KeepChips();
    table_.BeforeResult(*this);
    for (Feature* feature : features_) {
        feature->BeforeResult(*this);
        // Repeated after each feature, so that the next one and the result packet see chips it may
        // have moved.
        KeepChips();
    }
    if (boards > 1) {
        ring_.ToAll(ResultOfRuns(hand_, shared));
    } else {
        P_Result_INFO result = ResultOf(hand_, shown);
        // Clients pay a seat that took the care from this amount alone, and nothing from the pots.
        for (RESULT_DATA& player : result.resultList)
            if (const int64 care = ring_.seats[player.seatIdx].care)
                player.bbc_Chip = care + player.returnHiChip;
        result.auto_settle = auto_settle;
        ring_.ToAll(result);
    }
    // Only now, since the result above still reads the care. Through SeatOf this also reaches the
    // copy kept for a player who has gone.
    for (const Hand::Player& player : hand_.Players()) {
        Seat& seat = SeatOf(player);
        seat.plays = seat.folded = seat.owes_blind = seat.waits_for_big_blind = false;
        seat.care = 0;
    }
    Tell(&Feature::AfterResult);
    SetState(State::CO_STATE_END);
    ring_.ToAll(HandNumber(Number::StageNo_HandEnd, number_));

    for (const Ring::Client& client : ring_.clients)
        if (client.in_front) showing_.push_back(client.watcher);
    // Three boards give clients 50 seconds. If nobody is watching, the end still comes through the
    // timer and not inside this call.
    Then(showing_.empty() ? 0s : kResult + kFurtherBoard * (boards - 1), &HandInPlay::End);
}

void HandInPlay::OnResultShown(const Watcher& watcher) {
    // Only a client that is still waited for counts, so a second report from the same one does
    // nothing. The last one ends the hand early.
    if (std::erase(showing_, &watcher) > 0 && showing_.empty()) End();
}

void HandInPlay::End() {
    showing_.clear();
    timer_.Stop();
    // Comes last: the owner is told only when the timer is stopped and nothing of the hand is
    // needed here any more.
    on_end_();
}

// Players who come and go

void HandInPlay::SkipLeavers() {
    // An unpaid blind comes before any turn, so it is settled first. Leavers who are neither owing
    // nor asked are folded by StartTurn later.
    if (!owing_.empty() && SeatOf(*owing_.front()).left) return PayBlind();
    if (asked_ >= 0 && ring_.seats[size_t(asked_)].left) Act({Move::Fold});
}

void HandInPlay::Describe(P_Table_Data_INFO& table, const Seat* own) const {
    table.tableState = state_;
    table.rBCard._list_cardVal.assign(hand_.Board().begin(), hand_.Board().end());
    // Once the result is out, clients get only the state and the board.
    if (IsShown()) return;

    table.rTD = TurnTime();
    table.rPot = PotsOf(hand_);
    for (const Hand::Player& player : hand_.Players()) {
        if (player.blind == Blind::Small) table.sblindSeatIdx = uint8(player.seat);
        if (player.blind == Blind::Big) table.bblindSeatIdx = uint8(player.seat);
        const auto data = std::ranges::find(table.seatDataList, uint8(player.seat),
                                            &P_Table_Data_INFO::SEAT_DATA::byte_seatIdx);
        // A newcomer in the seat of a player who left must not appear as part of this hand.
        if (data == table.seatDataList.end() || !StillSits(player)) continue;
        data->isParticipate = true;
        // The last match wins, so a player's latest move on this street is shown. For folded or
        // open hands the street does not matter, which keeps their last move in sight.
        for (const Deed& deed : deeds_) {
            if (deed.seat == player.seat && (player.folded || deed.street == hand_.Now() || LiesOpen(player)))
                data->lastBtnFlags = deed.flag;
        }
        if (!IsDealt()) continue;
        const bool is_own = own && own->index == player.seat;
        // Others get closed cards unless the hand lies open, so the table data gives nothing away.
        data->rPCard = is_own || LiesOpen(player) ? OpenCards(player) : ClosedCards(player);
        if (is_own) data->handResultHi = MadeHand(hand_, player)._uint_handResultHi;
    }
}

void HandInPlay::AskAgain(Watcher& watcher) const {
    const Seat* own = ring_.SeatOf(watcher.user);
    if (!own) return;
    if (!owing_.empty() && owing_.front()->seat == own->index) watcher.Send(BlindOf(*owing_.front()));
    // A forced move is made by the server, so there is nothing to ask again.
    if (table_.ForcedMove(*own)) return;
    if (asked_ == own->index) return watcher.Send(OfferOf(hand_));
    // Looked up with find, since a const method cannot let the map create an entry.
    const auto ahead = offered_ahead_.find(own->index);
    if (ahead == offered_ahead_.end() || ahead->second == RevBtn_t::RevBtn_NONE) return;
    P_Select_Reserve_INFO info;
    info.revBtnFlags = ahead->second;
    info.isShow = true;
    watcher.Send(info);
}

}  // namespace sandbox
