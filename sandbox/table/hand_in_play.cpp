#include "sandbox/table/hand_in_play.h"

#include <algorithm>

#include "net/packets/game/seating.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/plans.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;
using Blind = Hand::Blind;
using Move = Hand::Move;
using Number = P_Stage_Number_INFO::StageNo_t;
using State = _e_table_state_t;

namespace {

constexpr auto kTurn = 15s;
constexpr auto kResult = 30s;  // clients that take longer are not waited for

// How long clients take to show a step. If turns began earlier, players would lose that time.
constexpr auto kDealing = 1300ms;
constexpr auto kCollecting = 1800ms;
constexpr auto kStreet = 500ms;
constexpr auto kOpenHand = 450ms;
constexpr auto kOpenStreet = 2200ms;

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

int64 BlindPaidBy(const Hand& hand, const Hand::Player& player) {
    return player.blind == Blind::None ? 0 : player.paid - player.ante + Returned(hand, player);
}

}  // namespace

HandInPlay::HandInPlay(World& world, Ring& ring, Hand hand, int dealer, int64_t number,
                       std::function<void()> on_end)
    : world_(world),
      ring_(ring),
      dealer_(dealer),
      number_(number),
      on_end_(std::move(on_end)),
      hand_(std::move(hand)),
      random_(world.seed ^ uint64_t(number)) {}

void HandInPlay::Then(Clock::Duration pause, Step step) {
    timer_.Start(world_.clock, pause, [this, step] { (this->*step)(); });
}

void HandInPlay::SetState(State state) {
    state_ = state;
    P_Table_State_INFO info;
    info._uint_tableState = state;
    ring_.ToAll(info);
}

void HandInPlay::KeepChips() {
    for (const Hand::Player& player : hand_.Players()) SeatOf(player).chips = player.stack;
}

int64_t HandInPlay::Pot() const { return IsShown() ? 0 : hand_.TotalPot(); }

// Opening

void HandInPlay::Start() {
    SetState(State::CO_STATE_START_TIME);  // clients clear the table, so it comes before the number
    ring_.ToAll(HandNumber(Number::StageNo_HandStart, number_));
    P_Dealer_Seat_INFO dealer;
    dealer._byte_dealerSeatIdx = uint8(dealer_);
    ring_.ToAll(dealer);

    for (const Hand::Player& player : hand_.Players()) SeatOf(player).plays = true;
    for (Seat& seat : ring_.seats) {
        if (!seat.user) continue;
        seat.owes_blind |= !seat.plays;
        P_Sit_Play_INFO play;
        play._isPlay = seat.plays;
        play._seatIdx = seat.index;
        ring_.ToAll(play);
    }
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
    SendAntes();
    AskForBlinds();
}

void HandInPlay::SendAntes() {
    P_Ante_INFO antes;
    for (const Hand::Player& player : hand_.Players()) {
        if (player.ante == 0) continue;
        const int64 chips = player.stack - Returned(hand_, player) + BlindPaidBy(hand_, player);
        antes.seatDataList.push_back({uint8(player.seat), chips, player.ante});
    }
    if (!antes.seatDataList.empty()) ring_.ToAll(antes);
}

P_Blind_CMD HandInPlay::BlindOf(const Hand::Player& player) const {
    P_Blind_CMD command;
    command._byte_seatIdx = uint8(player.seat);
    command._rBlind._uint_btnFlags = std::ranges::find(kBlinds, player.blind, &BlindRow::blind)->flag;
    command._rBlind._long_betChip = BlindPaidBy(hand_, player);
    command._long_userChip = player.stack - Returned(hand_, player) + command._rBlind._long_betChip;
    return command;
}

// One after the other. Clients answer by themselves.
void HandInPlay::AskForBlinds() {
    if (owing_.empty()) return DealCards();
    const Seat& seat = SeatOf(*owing_.front());
    if (!ring_.IsHere(seat)) return PayBlind();
    ring_.ToPlayer(seat, BlindOf(*owing_.front()));
    Then(kTurn, &HandInPlay::PayBlind);
}

void HandInPlay::PayBlind() {
    const P_Blind_CMD blind = BlindOf(*owing_.front());
    owing_.erase(owing_.begin());

    P_Blind_INFO info;
    info.seatIdx = blind._byte_seatIdx;
    info.userChip = blind._long_userChip - blind._rBlind._long_betChip;
    info.rBlind = blind._rBlind;
    for (const Hand::Player& player : hand_.Players()) {
        const bool owes = std::ranges::count(owing_, &player) > 0;
        info.curTotalPot += player.ante + (owes ? 0 : BlindPaidBy(hand_, player));
    }
    ring_.ToAll(info);
    AskForBlinds();
}

void HandInPlay::OnBlind(Watcher& watcher, const P_Blind_REQ& request) {
    P_Blind_RES reply;
    if (owing_.empty() || SeatOf(*owing_.front()).user != &watcher.user) {
        reply._enum_errCd = _e_gcs_err_t::not_your_turn;
    } else {
        // Not the table's state: the client may not have shown the last one yet.
        const P_Blind owed = BlindOf(*owing_.front())._rBlind;
        if (request._rBlind->_uint_btnFlags != owed._uint_btnFlags ||
            request._rBlind->_long_betChip != owed._long_betChip)
            reply._enum_errCd = _e_gcs_err_t::invalid_btn_flag;
    }
    watcher.Send(reply);
    if (Succeeded(reply._enum_errCd)) PayBlind();
}

void HandInPlay::DealCards() {
    SetState(State::CO_STATE_BET_FIRST);
    for (const Ring::Client& client : ring_.clients) {
        const Seat* own = ring_.SeatOf(client.watcher->user);
        client.watcher->Send(HoleCards(hand_, own ? own->index : -1));
    }
    SendMadeHands();
    for (const Hand::Player& player : hand_.Players()) paid_before_.push_back(player.ante);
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

// Betting

void HandInPlay::StartTurn() {
    const Seat& seat = ring_.seats[size_t(hand_.Turn())];
    if (seat.left) return Act({Move::Fold});
    asked_ = seat.index;
    turn_ends_ = world_.clock.Now() + kTurn;
    P_Time_INFO time;
    time._rTD = TurnTime();
    ring_.ToAll(time);
    OfferAhead();
    if (seat.house) {
        const auto thinks = seat.house->thinks * int64(50 + random_() % 100) / 100;
        timer_.Start(world_.clock, thinks, [this, &seat] { Act(Allowed(hand_, HouseChoice(seat))); });
    } else {
        ring_.ToPlayer(seat, OfferOf(hand_));
        timer_.Start(world_.clock, kTurn, [this] { Act(Allowed(hand_, {Move::Check})); });
    }
}

P_Time_Data HandInPlay::TurnTime() const {
    P_Time_Data time;
    if (asked_ < 0) return time;
    const Seat& seat = ring_.seats[size_t(asked_)];
    time._e_timeTy = _e_time::turnWaitTime;
    time._ushort_timeCount =
        uint16(std::chrono::ceil<std::chrono::seconds>(turn_ends_ - world_.clock.Now()).count());
    time._ushort_max_timeCount = uint16(kTurn.count());
    time._byte_seatIdx = uint8(seat.index);
    time.user_no = seat.user->number;
    return time;
}

Choice HandInPlay::HouseChoice(const Seat& seat) {
    auto& planned = world_.parts.Get<TablePlans>().moves[seat.user->number];
    if (planned.empty()) return seat.house->Decide(hand_, random_);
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
        offered = acts_now ? RevBtn_t::RevBtn_NONE : ReservedOffer(hand_, player);
        if (offered == before || acts_now) continue;
        P_Select_Reserve_INFO info;
        info.isShow = offered != RevBtn_t::RevBtn_NONE;
        info.revBtnFlags = info.isShow ? offered : before;
        ring_.ToPlayer(SeatOf(player), info);
    }
}

void HandInPlay::OnSelect(Watcher& watcher, const P_Select_REQ& request) {
    P_Select_RES reply;
    std::optional<Choice> choice;
    if (asked_ < 0 || ring_.seats[size_t(asked_)].user != &watcher.user) {
        reply._errCd = _e_gcs_err_t::not_your_turn;
    } else if (request._uint_tableState != state_) {
        reply._errCd = _e_gcs_err_t::not_match_table_state;
    } else if (!(choice = ReadChoice(hand_, request))) {
        reply._errCd = _e_gcs_err_t::invalid_btn_flag;
    }
    watcher.Send(reply);
    if (choice) Act(*choice);
}

void HandInPlay::Act(const Choice& choice) {
    const int seat = hand_.Turn();
    const P_Select_INFO info = Announcement(hand_, choice);
    hand_.Act(seat, choice.move, choice.added);
    if (choice.move == Move::Raise) last_raiser_ = seat;
    last_moves_[seat] = info.rSelect._int_btnFlags;
    asked_ = -1;
    KeepChips();
    ring_.ToAll(info);
    hand_.Turn() >= 0 ? StartTurn() : EndRound();
}

void HandInPlay::EndRound() {
    timer_.Stop();
    OfferAhead();
    const P_ChipTable_INFO bets = CollectedBets(hand_, paid_before_);
    ring_.ToAll(bets);
    if (hand_.Over()) return SendResult({});
    const bool opens = hand_.ShowsHands() && !open_ && hand_.Board().size() < 5;
    const auto pause = bets._rPot._list_playerBetChip.empty() ? 0ms : kCollecting;
    Then(pause, opens ? &HandInPlay::OpenHands : &HandInPlay::NextStreet);
}

// All are in before the river.
void HandInPlay::OpenHands() {
    open_ = true;
    const P_Win_Prob_INFO chances = WinChances(hand_);
    uint16 best = 0;
    for (const auto& chance : chances.seatDataList) best = std::max(best, chance.winProb10k);
    for (const auto& chance : chances.seatDataList) {
        P_PCard_Show_INFO info;
        info.seatIdx = chance.seatIdx;
        info.pcard = OpenCards(hand_.At(chance.seatIdx));
        info.isValidWinProb = true;
        info.winProb10k = chance.winProb10k;
        info.winProbTop = chance.winProb10k == best;
        ring_.ToAll(info);
    }
    Then(kOpenHand * chances.seatDataList.size(), &HandInPlay::NextStreet);
}

void HandInPlay::NextStreet() {
    const size_t cards = hand_.Board().size();
    const bool all_in = hand_.ShowsHands();
    hand_.NextStreet();
    if (hand_.Over()) {
        KeepChips();
        SetState(State::CO_STATE_SHOW);
        const P_Show_INFO shown = Showdown(hand_, FirstToShow(), all_in);
        ring_.ToAll(shown);
        return SendResult(shown);
    }

    constexpr State kStates[] = {State::CO_STATE_BET_FIRST, State::CO_STATE_BET_SECOND,
                                 State::CO_STATE_BET_THIRD, State::CO_STATE_BET_LAST};
    SetState(kStates[int(hand_.Now())]);
    ring_.ToAll(NewBoardCards(hand_, cards));
    SendMadeHands();
    if (open_) {
        ring_.ToAll(WinChances(hand_));
        return Then(kOpenStreet, &HandInPlay::NextStreet);
    }
    for (size_t i = 0; i < paid_before_.size(); ++i) paid_before_[i] = hand_.Players()[i].paid;
    std::erase_if(last_moves_, [&](const auto& move) { return !hand_.At(move.first).folded; });
    last_raiser_ = -1;
    Then(kStreet, &HandInPlay::StartTurn);
}

// The end

// Whoever raised last; without a raise, the first after the dealer.
int HandInPlay::FirstToShow() const {
    if (last_raiser_ >= 0) return last_raiser_;
    const auto& players = hand_.Players();
    const auto next =
        std::ranges::find_if(players, [&](const auto& player) { return player.seat > dealer_; });
    return next == players.end() ? players.front().seat : next->seat;
}

void HandInPlay::SendResult(const P_Show_INFO& shown) {
    ring_.ToAll(ResultOf(hand_, shown));
    for (const Hand::Player& player : hand_.Players()) {
        SeatOf(player).plays = false;
        SeatOf(player).owes_blind = false;
    }
    SetState(State::CO_STATE_END);
    ring_.ToAll(HandNumber(Number::StageNo_HandEnd, number_));

    for (const Ring::Client& client : ring_.clients)
        if (client.in_front) showing_.push_back(client.watcher);
    Then(showing_.empty() ? 0s : kResult, &HandInPlay::End);
}

void HandInPlay::OnResultShown(const Watcher& watcher) {
    if (std::erase(showing_, &watcher) > 0 && showing_.empty()) End();
}

void HandInPlay::End() {
    showing_.clear();
    timer_.Stop();
    on_end_();
}

// Players who come and go

void HandInPlay::SkipLeavers() {
    if (!owing_.empty() && SeatOf(*owing_.front()).left) return PayBlind();
    if (asked_ >= 0 && ring_.seats[size_t(asked_)].left) Act({Move::Fold});
}

void HandInPlay::Describe(P_Table_Data_INFO& table, const Seat* own) const {
    table.tableState = state_;
    table.rBCard._list_cardVal.assign(hand_.Board().begin(), hand_.Board().end());
    if (IsShown()) return;

    table.rTD = TurnTime();
    table.rPot = PotsOf(hand_);
    for (const Hand::Player& player : hand_.Players()) {
        if (player.blind == Blind::Small) table.sblindSeatIdx = uint8(player.seat);
        if (player.blind == Blind::Big) table.bblindSeatIdx = uint8(player.seat);
        const auto data = std::ranges::find(table.seatDataList, uint8(player.seat),
                                            &P_Table_Data_INFO::SEAT_DATA::byte_seatIdx);
        if (data == table.seatDataList.end()) continue;  // stood up
        data->isParticipate = true;
        const auto move = last_moves_.find(player.seat);
        if (move != last_moves_.end()) data->lastBtnFlags = move->second;
        if (state_ < State::CO_STATE_BET_FIRST) continue;  // there are no cards yet
        const bool is_own = own && own->index == player.seat;
        data->rPCard = is_own || (open_ && !player.folded) ? OpenCards(player) : ClosedCards();
        if (is_own) data->handResultHi = MadeHand(hand_, player)._uint_handResultHi;
    }
}

void HandInPlay::AskAgain(Watcher& watcher) const {
    const Seat* own = ring_.SeatOf(watcher.user);
    if (!own) return;
    if (!owing_.empty() && owing_.front()->seat == own->index) watcher.Send(BlindOf(*owing_.front()));
    if (asked_ == own->index) return watcher.Send(OfferOf(hand_));
    const auto ahead = offered_ahead_.find(own->index);
    if (ahead == offered_ahead_.end() || ahead->second == RevBtn_t::RevBtn_NONE) return;
    P_Select_Reserve_INFO info;
    info.revBtnFlags = ahead->second;
    info.isShow = true;
    watcher.Send(info);
}

}  // namespace sandbox
