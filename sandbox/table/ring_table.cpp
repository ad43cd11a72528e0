/*
 * Registers the ring-table kind for six games and runs such a table from its first guests to its
 * removal. The constructor seats house players, so whoever opens a table finds company there.
 * Packets of its own go through a static list of answers: seats, buy-ins and options are passed to
 * the Seating member, and tournament requests are turned down. When the table is deserted a timer
 * starts, and if nobody holds it when the time is up, the house players are paid out and the table
 * is removed from the world.
 */
#include "sandbox/table/ring_table.h"

#include <algorithm>

#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/players.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/tournament.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/server/world.h"
#include "sandbox/table/features/bingo.h"
#include "sandbox/table/house_players.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;

namespace {

constexpr auto kUnused = 30min;
constexpr size_t kRegulars = 6;  // the other house players come to large tables only

const TableKinds kinds({_e_si_no::HO_NORMAL, _e_si_no::HO_SECOND, _e_si_no::OM_NORMAL, _e_si_no::OM_SECOND,
                        _e_si_no::HO_AOF, _e_si_no::HO_AOF_SECOND},
                       [](World& world, int32 number, const Tables::Option& option) {
                           return std::make_unique<RingTable>(world, number, option);
                       });

// The reply is built from the request's packet id, so one template serves every tournament request
// in the list below, and the client gets an answer instead of waiting for one.
template <class Request>
auto NoTournament() {
    return Answer<Request>([](RingTable&, Watcher& watcher, const auto&) {
        Respond(watcher, std::move(*EmptyReply(Request::kPid)), _e_gcs_err_t::mismatch_si_no);
    });
}

// OnOwnPacket doesn't name this object: the rows are found through the static Run of the same
// Answers type, so the template arguments here and there must agree.
const Answers<RingTable, Watcher> ring_table_rows{
    Answer<P_Seat_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        table.seating().OnSeat(watcher, request);
    }),
    Answer<P_Buyin_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        table.seating().OnBuyIn(watcher, request);
    }),
    // Nobody has limits of their own.
    Answer<P_Buyin_Other_Limite_Check_REQ>([](RingTable&, Watcher&, const auto& request) {
        return Echo<P_Buyin_Other_Limite_Check_RES>(request);
    }),
    Answer<P_Change_User_Option_REQ>([](RingTable& table, Watcher& watcher, const auto& request) {
        // The reply repeats the request whether or not the option was stored; the code from
        // OnOption tells which.
        Respond(watcher, Echo<P_Change_User_Option_RES>(request), table.seating().OnOption(watcher, request));
    }),
    NoTournament<P_SNG_Profile_REQ>(),
    NoTournament<P_MTT_Profile_REQ>(),
    NoTournament<P_PNG_Profile_REQ>(),
    NoTournament<P_Registration_REQ>(),
    NoTournament<P_Registration_Cancel_REQ>(),
    NoTournament<P_TGM_Rebuy_REQ>(),
    NoTournament<P_TGM_AddonCheck_REQ>(),
    NoTournament<P_TGM_Addon_REQ>(),
    NoTournament<P_TGM_Break_Time_Info_REQ>(),
    NoTournament<P_TGM_PNG_Spin_REQ>(),
    NoTournament<P_TGM_PNG_AorF_REQ>(),
    NoTournament<P_TGM_PNG_Registration_Cancel_REQ>(),
};

}  // namespace

// The base class and seating_ are complete before this body runs. SeatHousePlayers needs both, as
// it buys chips through seating_.
RingTable::RingTable(World& world, int32 number, const Tables::Option& option)
    : PokerTable(world, number, option, GameOf(option._si_no).currency) {
    stakes.ante = AnteOf(option);
    SeatHousePlayers();
}

// They leave a seat in their middle free, and at larger tables the last one too.
void RingTable::SeatHousePlayers() {
    // With 9 seats, 7 players take 0 to 2 and 4 to 7, leaving 3 and 8 free. With 6 seats, 4 take
    // 0, 1, 3 and 4. With 2 seats, the one player takes seat 1.
    const size_t seats = ring().seats.size();
    const size_t count = seats - (seats > 4 ? 2 : 1);
    const auto players = count > kRegulars ? HousePlayers() : HousePlayers().first(kRegulars);
    // The world's seed and the table's number choose where in the list to begin, so the same world
    // seats the same players at the same table.
    const size_t first = SeedOfHand(world().seed, number()) % players.size();
    for (size_t i = 0; i < count; ++i) {
        Seat& seat = ring().seats[i < count / 2 ? i : i + 1];
        seating_.SeatHousePlayer(seat, players[(first + i) % players.size()]);
    }
}

Outcome RingTable::OnOwnPacket(Watcher& watcher, const Packet& packet) {
    return Answers<RingTable, Watcher>::Run(packet, *this, watcher);
}

void RingTable::AddToOption(P_Option_INFO& info) const {
    info._long_buyinMinChip = option()._minBuyinChip;
    info._long_buyinMaxChip = option()._maxBuyinChip;
    // The chip-down range and the bingo prize are filled in for all-in-or-fold tables; at other
    // tables those fields stay as they came.
    if (rules().limit != Hand::Limit::AllInOrFold) return;
    info.chip_down_min = option()._bb;
    info.chip_down_max = option()._maxBuyinChip;
    info.bingo_max_prize = kBingoMostLines * kBingoLineInBlinds * option()._bb;
}

// Who changes the table wants to play on: the first free seat is taken, and its buy-in asked for.
void RingTable::OnEnter(Watcher& watcher, const P_Connect_REQ& request) {
    PokerTable::OnEnter(watcher, request);
    const auto free = std::ranges::find_if(ring().seats, [](const Seat& seat) { return !seat.user; });
    if (!request.is_move_table || free == ring().seats.end()) return;
    // The request is made up as if the client had sent it, so it passes the same checks and gets
    // the same reply, for example a refusal when the balance is below the least buy-in.
    P_Seat_REQ seat;
    seat._byte_isAdd = 1;
    seat._byte_seatIdx = uint8(free->index);
    seat._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
    seating_.OnSeat(watcher, seat);
}

void RingTable::OnLost(Watcher& watcher) {
    // Seating::OnLost does nothing for a player whom the ring still counts as here, so the base
    // class has to deal with the lost client first.
    PokerTable::OnLost(watcher);
    seating_.OnLost(watcher.user);
}

void RingTable::OnDeserted() {
    closing_.Start(world().clock, kUnused, [this] { CloseIfUnused(); });
}

// A player who has just lost the link keeps the seat, and so the table.
void RingTable::CloseIfUnused() {
    const auto is_held = [](const Seat& seat) { return seat.user && !seat.house; };
    // Things may have changed since the timer started, so all is checked again. If the table is in
    // use, it simply stays, and the next OnDeserted starts the time anew.
    if (!ring().clients.empty() || HandRuns() || std::ranges::any_of(ring().seats, is_held)) return;
    for (Seat& seat : ring().seats)
        if (seat.user) StandUp(seat);
    // This stays last: the table leaves the world here, so no member may be used afterwards.
    world().tables.Remove(number());
}

}  // namespace sandbox
