#include "sandbox/table/ring_table.h"

#include <fmt/format.h>

#include <algorithm>

#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/plans.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;

namespace {

constexpr auto kBetweenHands = 1s;
constexpr uint8 kHandsOfHistory = 50;

const TableKinds kinds({_e_si_no::HO_NORMAL, _e_si_no::HO_SECOND},
                       [](World& world, int32 number, const Tables::Option& option) {
                           return std::make_unique<RingTable>(world, number, option);
                       });

// Requests to the hand that is on. Without one it is nobody's turn.
template <class Request, class Reply>
auto AnswerByHand(void (HandInPlay::*answer)(Watcher&, const Request&)) {
    return Answer<Request>([answer](RingTable& table, Watcher& watcher, const auto& request) {
        if (HandInPlay* hand = table.hand()) return (hand->*answer)(watcher, request);
        Reply refusal;
        SetCode(refusal, int32(_e_gcs_err_t::not_your_turn));
        watcher.Send(refusal);
    });
}

const Answers<RingTable, Watcher> rows{
    Answer<P_Seat_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        table.seating().OnSeat(watcher, request);
    }),
    Answer<P_Buyin_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        table.seating().OnBuyIn(watcher, request);
    }),
    Answer<P_Change_User_Option_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        auto reply = Echo<P_Change_User_Option_RES>(request);
        reply._errCd = table.seating().OnOption(watcher, request);
        return reply;
    }),
    AnswerByHand<P_Blind_REQ, P_Blind_RES>(&HandInPlay::OnBlind),
    AnswerByHand<P_Select_REQ, P_Select_RES>(&HandInPlay::OnSelect),
    // By then the table's own clock has acted for the player.
    Answer<P_Timeout_REQ>([](RingTable&, Watcher&, const auto&) { return P_Timeout_RES(); }),
    Answer<P_Stage_End_Complete_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        P_Stage_End_Complete_RES reply;
        if (request._stageNo > table.LastHand()) reply._errCd = _e_gcs_err_t::mismatch_stage_no;
        watcher.Send(reply);
        if (request._stageNo == table.LastHand()) table.OnResultShown(watcher);
    }),
    Answer<P_App_GS_BackGround_REQ>([](RingTable& table, Watcher& watcher, const auto&) {
        table.SetInFront(watcher, false);
        return P_App_GS_BackGround_RES();
    }),
    Answer<P_App_GS_Front_REQ>([](RingTable& table, Watcher& watcher, const auto&) {
        table.SetInFront(watcher, true);
        return P_App_GS_Front_RES();
    }),
    Answer<P_App_Req_Table_Data_Info_REQ>([](RingTable& table, Watcher& watcher, const auto&) {
        watcher.Send(P_App_Req_Table_Data_Info_RES());
        table.SendTable(watcher);
    }),
};

}  // namespace

uint64_t SeedOfHand(uint64_t world_seed, int64_t hand_number) {
    std::seed_seq numbers{uint32(world_seed), uint32(world_seed >> 32), uint32(hand_number),
                          uint32(hand_number >> 32)};
    return std::mt19937_64(numbers)();
}

RingTable::RingTable(World& world, int32 number, const Tables::Option& option)
    : world_(world), number_(number), option_(option), ring_(option._maxPlayerCnt) {
    SeatHousePlayers();
}

// They leave the last seat free, and one in their middle.
void RingTable::SeatHousePlayers() {
    const auto players = HousePlayers();
    const size_t count = std::clamp<size_t>(ring_.seats.size(), 3, players.size() + 2) - 2;
    const size_t first = SeedOfHand(world_.seed, number_) % players.size();
    for (size_t i = 0; i < count; ++i) {
        Seat& seat = ring_.seats[i < count / 2 ? i : i + 1];
        seating_.SeatHousePlayer(seat, players[(first + i) % players.size()]);
    }
}

int64_t RingTable::Chips() const {
    int64 chips = hand_ ? hand_->Pot() : 0;
    for (const Seat& seat : ring_.seats) chips += seat.chips;
    return chips;
}

// Coming and going

void RingTable::OnEnter(Watcher& watcher, const P_Connect_REQ&) {
    P_Table_Enter_Start_INFO start;
    start.byte_max_seat = start.byte_max_player = option_._maxPlayerCnt;
    start.bool_isReconnect = ring_.SeatOf(watcher.user) != nullptr;
    start.table_no = uint32(number_);
    start.table_name = fmt::format("Table {}", number_);
    start.type = _e_table_enter_type::client_req;
    start.si_no = option_._si_no;
    watcher.Send(start);
    SendOption(watcher);
    P_Play_Option_INFO history;
    history.handHistoryMaxStageCnt = kHandsOfHistory;
    watcher.Send(history);
    SendTableData(watcher);
    watcher.Send(P_Table_Enter_Complete_INFO());
    CatchUp(watcher);
    ring_.clients.push_back({&watcher});
    PlanHand();
}

void RingTable::SendOption(Watcher& watcher) const {
    P_Option_INFO info;
    info.si_no = option_._si_no;
    info.game_option_no = int32(option_._gameOptionNo);
    info._enum_gameLimitTy = option_._gameLimitTy;
    info._enum_gameOptionTy = option_._gameOptionTy;
    info._long_SBlindChip = option_._sb;
    info._long_BBlindChip = option_._bb;
    info._long_AnteChip = ante;
    info._long_buyinMinChip = option_._minBuyinChip;
    info._long_buyinMaxChip = option_._maxBuyinChip;
    watcher.Send(info);
}

void RingTable::SendTableData(Watcher& watcher) {
    P_Table_Data_INFO table;
    table.dealerSeatIdx = uint8(std::max(dealer_, 0));
    for (const Seat& seat : ring_.seats) {
        if (!seat.user || seat.left) continue;
        auto& data = table.seatDataList.emplace_back();
        data.byte_seatIdx = uint8(seat.index);
        data.uint_seatState = seat.State();
        data.userData = seat.Data();
        data.sumBuyin_of_tableSession = seat.bought;
        data.winLoss_of_tableSession = seat.chips - seat.bought;
    }
    if (hand_) hand_->Describe(table, ring_.SeatOf(watcher.user));
    watcher.Send(table);
}

// With what the table data doesn't say.
void RingTable::CatchUp(Watcher& watcher) const {
    seating_.AskAgain(watcher);
    if (!hand_) return;
    watcher.Send(HandNumber(P_Stage_Number_INFO::StageNo_t::StageNo_UserEnter, LastHand()));
    hand_->AskAgain(watcher);
}

void RingTable::SendTable(Watcher& watcher) {
    SendTableData(watcher);
    CatchUp(watcher);
    OnResultShown(watcher);
}

void RingTable::OnResultShown(const Watcher& watcher) {
    if (hand_) hand_->OnResultShown(watcher);
}

void RingTable::SetInFront(const Watcher& watcher, bool in_front) {
    std::ranges::find(ring_.clients, &watcher, &Ring::Client::watcher)->in_front = in_front;
    if (!in_front) OnResultShown(watcher);
}

Outcome RingTable::OnPacket(Watcher& watcher, const Packet& packet) {
    const Outcome outcome = Answers<RingTable, Watcher>::Run(packet, *this, watcher);
    if (hand_) hand_->SkipLeavers();
    PlanHand();
    return outcome;
}

void RingTable::OnLeave(Watcher& watcher) {
    OnLost(watcher);
    if (Seat* seat = ring_.SeatOf(watcher.user)) seating_.StandUp(*seat);
    if (hand_) hand_->SkipLeavers();
}

void RingTable::OnLost(Watcher& watcher) {
    ring_.Remove(watcher);
    OnResultShown(watcher);
}

// Hands

std::vector<Hand::Player> RingTable::ReadyPlayers() const {
    std::vector<Hand::Player> players;
    for (const Seat& seat : ring_.seats) {
        const bool is_here = seat.house || ring_.IsHere(seat);
        if (!seat.user || !is_here || seat.sits_out || seat.chips == 0) continue;
        players.push_back({.seat = seat.index, .stack = seat.chips, .owes_blind = seat.owes_blind});
    }
    return players;
}

void RingTable::PlanHand() {
    if (hand_ || next_hand_.Runs() || ring_.clients.empty() || ReadyPlayers().size() < 2) return;
    next_hand_.Start(world_.clock, kBetweenHands, [this] { StartHand(); });
}

void RingTable::StartHand() {
    hand_.reset();
    const std::vector<Hand::Player> players = ReadyPlayers();
    if (ring_.clients.empty() || players.size() < 2) return;

    const auto next =
        std::ranges::find_if(players, [&](const auto& player) { return player.seat > dealer_; });
    dealer_ = next == players.end() ? players.front().seat : next->seat;
    ++hands_;
    const Hand::Stakes stakes{.small_blind = option_._sb, .big_blind = option_._bb, .ante = ante};
    Hand hand(stakes, players, dealer_, NextDeck(players));
    hand_ = std::make_unique<HandInPlay>(world_, ring_, std::move(hand), dealer_, LastHand(),
                                         [this] { AfterHand(); });
    hand_->Start();
}

Deck RingTable::NextDeck(const std::vector<Hand::Player>& players) const {
    const uint64_t seed = SeedOfHand(world_.seed, LastHand());
    auto& plans = world_.parts.Get<TablePlans>();
    const auto plan = plans.Take(players);
    if (!plan) return Deck(seed);
    plans.moves = plan->moves;
    return PlannedDeck(seed, *plan, players, dealer_);
}

// The hand stays until the next one begins: it may be the one who calls.
void RingTable::AfterHand() {
    seating_.AfterHand();
    next_hand_.Start(world_.clock, kBetweenHands, [this] { StartHand(); });
}

}  // namespace sandbox
