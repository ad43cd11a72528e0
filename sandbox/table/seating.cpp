/*
 * Moves players into and out of a ring table's seats, and their chips between account and stack.
 * Requests are checked first, then change the seat, then are answered, and the ring is told where
 * others must know. What can't be done during a hand is kept in the seat as a flag or a sum, and
 * AfterHand works it off. Timers end a buy-in offer that nobody takes and free the seat of a
 * player who stays away.
 */
#include "sandbox/table/seating.h"

#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/house_players.h"
#include "sandbox/table/poker_table.h"

namespace sandbox {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;
using Choosable = P_Change_User_Option_REQ::ChangeType_t;

namespace {

constexpr auto kBuyInTime = 30s;
constexpr auto kLongestSitOut = 10min;
constexpr auto kLongestAway = 3min;

}  // namespace

// Ring and option are kept by reference, so the table must outlive this object. Its getters are
// called here, so the table's base part must already be built.
Seating::Seating(PokerTable& table)
    : table_(table),
      world_(table.world()),
      ring_(table.ring()),
      option_(table.option()),
      table_number_(table.number()),
      currency_(table.currency()) {}

void Seating::SeatHousePlayer(Seat& seat, const HousePlayer& player) {
    seat.user = &AccountOf(world_, player);
    // Set before BuyIn, which sends no balance to a house player.
    seat.house = &player;
    BuyIn(seat, option_._maxBuyinChip);
}

// Seats

void Seating::OnSeat(Watcher& watcher, const P_Seat_REQ& request) {
    // The seat state and the add flag together make four requests: sit down, stand up, sit out and
    // come back. The reply repeats them even when Check refuses.
    P_Seat_RES reply;
    reply._seatIdx = request._byte_seatIdx;
    reply._byte_isAddAction = request._byte_isAdd;
    reply._uint_actSeatState = request._byte_actSeatState;
    if (const Code code = Check(watcher.user, request); !Succeeded(code)) {
        Respond(watcher, std::move(reply), code);
        return;
    }

    Seat& seat = ring_.seats[size_t(request._byte_seatIdx)];
    const bool adds = request._byte_isAdd != 0;
    const bool sits = request._byte_actSeatState == _e_seat_state_t::SD_SITDOWN;
    if (!sits) {
        seat.sits_out = adds;
        seat.out_since = world_.clock.Now();
    } else if (adds) {
        seat.user = &watcher.user;
        seat.owes_blind = true;
    } else {
        seat.left = true;
    }
    // The player's own client needs the reply before everybody is told.
    reply._uint_curSeatState = seat.State();
    watcher.Send(reply);
    // StandUp tells the ring itself, and may empty the seat at once, so nothing below may run for
    // it.
    if (seat.left) return StandUp(seat);
    ring_.Tell(seat, adds, request._byte_actSeatState);
    if (!sits) return;
    // Remembered with the user until StandUp erases it. The seat is taken from here on, but has no
    // chips before a buy-in.
    watcher.user.held_seats[table_number_] = HeldSeat();
    AskToBuyIn(seat);
    for (Feature* feature : table_.Features()) feature->OnSeated(seat);
}

P_CONN_LockList Seating::HeldSeat() const {
    P_CONN_LockList held;
    held.si_no = option_._si_no;
    held.gs_no = 1;
    held.tableNo = table_number_;
    // Gold is counted in hundredths: blinds of 25 and 50 read "0.25/0.5". The division is done in
    // doubles, as integers would drop the fraction.
    const int64 unit = currency_ == _e_currency::gold ? 100 : 1;  // the client shows this text as it is
    held.stake = fmt::format("{}/{}", double(option_._sb) / unit, double(option_._bb) / unit);
    held.time_start = world_.clock.Utc();
    return held;
}

// Sitting down is decided within its own case. The other valid requests leave the switch and must
// come from a seated player who names his own seat.
Code Seating::Check(const User& user, const P_Seat_REQ& request) const {
    const Seat* own = ring_.SeatOf(user);
    const bool adds = request._byte_isAdd != 0;
    const int index = request._byte_seatIdx;
    switch (request._byte_actSeatState) {
        case _e_seat_state_t::SD_SITDOWN:
            if (!adds) break;
            if (own) return Code::already_sitdown;
            // This must come before the next line, which uses the index.
            if (index < 0 || index >= int(ring_.seats.size())) return Code::invalid_seat_idx;
            if (ring_.seats[size_t(index)].user) return Code::not_empty_seat;
            if (user.Has(currency_).amount < option_._minBuyinChip) return Code::buyin_balance_lack;
            return Code::no_error;
        case _e_seat_state_t::SD_SITOUT:
            if (own && adds && own->sits_out) return Code::already_sitout;
            // A player still in the hand can't sit out at once; the option for the next hand, kept
            // by OnOption, is the way to do that.
            if (own && adds && own->plays && !own->folded) return Code::cant_sitout;
            if (own && !adds && !own->sits_out) return Code::invalid_seat_state;
            break;
        default:
            return Code::invalid_seat_state;
    }
    if (!own) return Code::not_sitdown;
    return own->index == index ? Code::no_error : Code::invalid_current_seat_idx;
}

// The next login doesn't lead back, even while the hand goes on with the player's chips. Who has folded takes
// them along.
void Seating::StandUp(Seat& seat) {
    // Whoever is still in the hand keeps the seat, marked as left, until it is freed by AfterHand
    // or on folding. The ring is told before Free, which wipes the seat's user.
    seat.left = true;
    seat.user->held_seats.erase(table_number_);
    ring_.Tell(seat, false, _e_seat_state_t::SD_SITDOWN);
    if (!seat.plays || seat.folded) Free(seat);
}

// Who has signed out, or doesn't find the way back, gets the chips back too.
void Seating::OnLost(const User& user) {
    Seat* seat = ring_.SeatOf(user);
    if (!seat || ring_.IsHere(*seat)) return;
    // The player may return or stand up in the meantime, so both are checked again when the three
    // minutes are over.
    seat->away_time.Start(world_.clock, kLongestAway, [this, seat] {
        if (!seat->left && !ring_.IsHere(*seat)) StandUp(*seat);
    });
}

void Seating::Free(Seat& seat) {
    // User, chips and index are saved because the assignment below wipes the seat. The hand must
    // let go of the seat before that, and the index is put back since it belongs to the place, not
    // to the player.
    User& user = *seat.user;
    const int64 chips = seat.chips;
    const int8_t index = seat.index;
    if (seat.plays) table_.hand()->LetGo(seat);
    seat = Seat{};
    seat.index = index;
    PayIn(user, currency_, chips);
}

// Chips

void Seating::OnBuyIn(Watcher& watcher, const P_Buyin_REQ& request) {
    Seat* seat = ring_.SeatOf(watcher.user);
    const int64 chips = request._long_buyinCurrency;
    P_Buyin_RES reply;
    reply._enum_buyinTy = request._byte_buyinTy;
    if (request._byte_buyinTy == _e_buyin_t::cancel) {
        // Who has chips by now keeps them, and the seat.
        if (seat) reply._long_userChip = seat->chips;
        watcher.Send(reply);
        // A player who is all in also has no chips, but still plays for the pot, so a cancel
        // doesn't take that seat away.
        if (seat && seat->chips == 0 && !seat->plays) StandUp(*seat);
        return;
    }

    const Code code = Check(seat, request);
    const bool buys = Succeeded(code);
    // During a hand the chips are only noted in adds: the account isn't touched, the reply shows
    // no currency used, and the ring hears nothing until AddChips.
    const bool now = buys && !seat->plays;
    if (now) BuyIn(*seat, chips);
    if (buys && !now) seat->adds += chips;
    if (now) reply._long_usedCurrency = chips;
    if (seat) reply._long_userChip = seat->chips;
    Respond(watcher, std::move(reply), code);
    if (now) TellBuyIn(*seat, chips, Code::no_error);
}

Code Seating::Check(const Seat* seat, const P_Buyin_REQ& request) const {
    if (!seat) return Code::not_sitdown;
    if (request._byte_buyinTy != _e_buyin_t::buyin) return Code::buyin_cant_add;
    const int64 chips = request._long_buyinCurrency;
    // Who has just lost all may not have seen that yet, and still adds chips.
    const bool is_first = seat->buy_in_time.Runs();
    if (is_first && chips < option_._minBuyinChip) return Code::buyin_insufficient_chip;
    if (!is_first && chips < option_._bb) return Code::buyin_insufficient_add_chip;
    // Chips noted earlier count as well: with a maximum of 1000, a stack of 700 and 200 noted, 100
    // more pass and 101 don't.
    if (chips > option_._maxBuyinChip - seat->chips - seat->adds) return Code::buyin_overflow_chip;
    if (chips > seat->user->Has(currency_).amount) return Code::db_insufficient_currency;
    return Code::no_error;
}

// Callers check limits and balance beforehand. What leaves the account is added to the stack in
// the same step, so the sum stays the same.
void Seating::BuyIn(Seat& seat, int64 chips) {
    seat.user->Add(currency_, -chips);
    if (!seat.house) TellOfBalance(*seat.user, currency_);
    seat.chips += chips;
    seat.bought += chips;
    // Without this the running offer would end in StandUp, although the player has paid.
    seat.buy_in_time.Stop();
}

// What failed concerns only the player.
void Seating::TellBuyIn(const Seat& seat, int64 chips, Code code) const {
    P_Buyin_INFO info;
    info.errCd = code;
    info.buyinTy = _e_buyin_t::buyin;
    info.seat = seat.index;
    info.userChip = seat.chips;
    info.changeChip = chips;
    Succeeded(code) ? ring_.ToAll(info) : ring_.ToPlayer(seat, info);
}

P_Buyin_CMD Seating::BuyInOffer(const Seat& seat) const {
    P_Buyin_CMD command;
    command.isFirstBuyin = seat.bought == 0;
    command.min = option_._minBuyinChip;
    command.max = option_._maxBuyinChip;
    command.timeCount = uint16(kBuyInTime.count());
    return command;
}

void Seating::AskToBuyIn(Seat& seat) {
    ring_.ToPlayer(seat, BuyInOffer(seat));
    // The timer keeps a reference to the seat, so the seats must stay where they are in memory
    // while it runs.
    seat.buy_in_time.Start(world_.clock, kBuyInTime, [this, &seat] { StandUp(seat); });
}

void Seating::AskAgain(Watcher& watcher) const {
    const Seat* seat = ring_.SeatOf(watcher.user);
    if (seat && seat->buy_in_time.Runs()) watcher.Send(BuyInOffer(*seat));
    // When both options are off, no message about them is sent.
    if (!seat || !(seat->sits_out_next || seat->waits_for_big_blind)) return;
    P_Change_User_Option_Data_INFO options;
    options.data_list = {{Choosable::WaitForBB, seat->waits_for_big_blind},
                         {Choosable::SitoutNextHand, seat->sits_out_next}};
    watcher.Send(options);
}

// Between the hands

Code Seating::OnOption(const Watcher& watcher, const P_Change_User_Option_REQ& request) {
    Seat* seat = ring_.SeatOf(watcher.user);
    if (!seat) return Code::not_sitdown;
    if (request._changeTy == Choosable::SitoutNextHand) {
        seat->sits_out_next = request._flag;
    } else if (request._changeTy == Choosable::WaitForBB) {
        seat->waits_for_big_blind = request._flag;
    } else {
        return Code::invalid_change_req;
    }
    return Code::no_error;
}

// The order matters. Seats that were left are freed first, so nothing is bought for them. Noted
// chips come before the test for an empty stack, so a player who has lost all but bought in time
// isn't asked again.
void Seating::AfterHand() {
    for (Seat& seat : ring_.seats) {
        if (!seat.user) continue;
        if (seat.left) {
            Free(seat);
            continue;
        }
        if (seat.adds > 0) AddChips(seat);
        // The exchange uses the wish up, so it holds for one time. SitOut sets the start to now,
        // so the ten minutes below can't be over in the same pass.
        if (std::exchange(seat.sits_out_next, false) && !seat.sits_out) SitOut(seat);
        if (seat.sits_out && world_.clock.Now() - seat.out_since >= kLongestSitOut) {
            SendAway(seat);
            continue;
        }
        // An offer that still runs is left alone; asking again would restart its 30 seconds after
        // each hand.
        if (seat.chips > 0 || seat.buy_in_time.Runs()) continue;
        if (seat.house) {
            BuyIn(seat, option_._maxBuyinChip);
            TellBuyIn(seat, option_._maxBuyinChip, Code::no_error);
        } else {
            AskToBuyIn(seat);
        }
    }
}

void Seating::SitOut(Seat& seat) {
    seat.sits_out = true;
    seat.out_since = world_.clock.Now();
    ring_.Tell(seat, true, _e_seat_state_t::SD_SITOUT);
}

void Seating::SendAway(Seat& seat) {
    P_NOTICE_INFO notice;
    notice.noticeTy = P_NOTICE_INFO::_e_notice::sitout_timeout;
    // Sent before StandUp, after which the seat may no longer have a player to send it to.
    ring_.ToPlayer(seat, notice);
    StandUp(seat);
}

// Those bought during the hand. What was won since has left less room for them, or none.
void Seating::AddChips(Seat& seat) {
    // With a maximum of 1000 and 300 noted, a stack of 800 gets 200, and one of 1200 gives -200
    // and so an overflow. The exchange clears the note either way, so a failed purchase isn't
    // tried again.
    const int64 chips = std::min(std::exchange(seat.adds, 0), option_._maxBuyinChip - seat.chips);
    const Code code = chips <= 0                                 ? Code::buyin_overflow_chip
                      : chips > seat.user->Has(currency_).amount ? Code::db_insufficient_currency
                                                                 : Code::no_error;
    if (Succeeded(code)) BuyIn(seat, chips);
    TellBuyIn(seat, chips, code);
}

}  // namespace sandbox
