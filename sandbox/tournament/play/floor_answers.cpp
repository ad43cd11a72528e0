// What a client can ask at a tournament's table, apart from playing the hand.
#include "net/packets/game/players.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/play/floor.h"
#include "sandbox/tournament/play/table_packets.h"
#include "sandbox/tournament/play/tournament_table.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/entrants.h"

namespace sandbox {
namespace {

using namespace packets;
using Code = _e_gcs_err_t;

constexpr int64_t kSecondsUntilFull = 10;
constexpr Code kNotInTournament = Code(-1701);

// Seats

void SitOutOrComeBack(Floor& floor, Watcher& watcher, const P_Seat_REQ& request) {
    TournamentTable& table = *floor.GuestOf(watcher).table;
    Seat* seat = table.ring().SeatOf(watcher.user);
    const bool sits_out = request._byte_isAdd != 0;
    // Only the sit-out state can be set or taken away here. The state is checked before the seat,
    // so a spectator who asks for another state gets invalid_seat_state.
    const Code code = request._byte_actSeatState != _e_seat_state_t::SD_SITOUT ? Code::invalid_seat_state
                      : !seat                                                  ? Code::not_sitdown
                                                                               : Code::no_error;
    P_Seat_RES reply;
    reply._seatIdx = request._byte_seatIdx;
    reply._byte_isAddAction = request._byte_isAdd;
    reply._uint_actSeatState = request._byte_actSeatState;
    // Describes the seat as it will be, since SitOut runs only after the reply. A player in a hand
    // who asks to sit out is told SITDOWN, SITOUT and SITPLAY together, and one who comes back
    // loses just SITOUT.
    if (seat) {
        reply._uint_curSeatState = _e_seat_state_t::SD_SITDOWN;
        if (sits_out) reply._uint_curSeatState |= _e_seat_state_t::SD_SITOUT;
        if (seat->plays) reply._uint_curSeatState |= _e_seat_state_t::SD_SITPLAY;
    }
    // A missing seat carries an error code, for which Respond answers false, so the seat is there
    // when SitOut needs it.
    if (Respond(watcher, std::move(reply), code)) table.SitOut(*seat, sits_out);
}

void ChangeOption(Floor& floor, Watcher& watcher, const P_Change_User_Option_REQ& request) {
    Seat* seat = floor.GuestOf(watcher).table->ring().SeatOf(watcher.user);
    if (seat && request._changeTy == P_Change_User_Option_REQ::ChangeType_t::SitoutNextHand)
        seat->sits_out_next = request._flag;
    // A seated client that sends any other option gets a success too, though nothing changes here.
    Respond(watcher, Echo<P_Change_User_Option_RES>(request), seat ? Code::no_error : Code::not_sitdown);
}

// Sit-and-goes and pick-and-goes before their start

template <class Reply>
Reply RegistrationReply(const Tournament& book, int64 change) {
    // The change is seen from the client's side: negative for a stake paid, positive for one
    // returned.
    Reply reply;
    reply.tour_type = book.terms.Type();
    reply.tour_no = book.number;
    reply.table_no = TableNumberOf(book);
    reply.currency = book.terms.currency;
    reply.changeCurreny = change;
    return reply;
}

void RegisterAtTable(Floor& floor, Watcher& watcher, const P_Registration_REQ& request) {
    Tournament& book = floor.book();
    // A count of 0 or less is taken as one buy-in.
    const Stake stake = StakeFor(book.terms, std::max(request._cnt, 1), request._ticket != 0);
    // Only a sit-and-go takes entries at its table. Other kinds are refused before the books are
    // touched, and the client sees that as sng_reg_fail_start.
    const _e_lcs_err_t result = book.terms.kind == TournamentTerms::Kind::SitAndGo
                                    ? book.Enter(watcher.user, stake)
                                    : _e_lcs_err_t::invalid_tour_no;
    const Code code = Succeeded(result)                               ? Code::no_error
                      : result == _e_lcs_err_t::lack_gold_tournaments ? Code::db_insufficient_currency
                      : result == _e_lcs_err_t::already_buyin         ? Code::db_already_buyin
                                                                      : Code::sng_reg_fail_start;
    // A refusal ends here, before the guest or the start is changed.
    if (!Respond(watcher, RegistrationReply<P_Registration_RES>(book, -stake.money), code)) return;
    TellOfBalance(watcher.user, book.terms.currency);
    // The client was looking on until now. From here it follows its entry, so Lead doesn't take
    // the new seat for an unattended one.
    floor.GuestOf(watcher).entry = book.LastEntryOf(watcher.user);
    // The start can move forward but not back. At 300, a start at 500 becomes 310, while one at
    // 305 stands. Arrange starts at once if this entrant took the last seat.
    book.StartAt(std::min(book.start(), book.now() + kSecondsUntilFull));
}

// Answers what has come back, or nothing when it is too late.
std::optional<Stake> WithdrawAtTable(Tournament& book, User& user) {
    const Entry* entry = book.LastEntryOf(user);
    // Having no entry isn't the same as being too late: the empty stake makes the callers answer
    // with success and nothing returned.
    if (!entry) return Stake();
    // Copied first, because the entry may be gone once the withdrawal has succeeded.
    const Stake stake = entry->stake;
    return Succeeded(book.Withdraw(user)) ? std::optional(stake) : std::nullopt;
}

// That the game has started meanwhile is no fault of the client's, so these two don't count as refusals.
P_Registration_Cancel_RES LeaveSitAndGo(Floor& floor, Watcher& watcher, const P_Registration_Cancel_REQ&) {
    const Tournament& book = floor.book();
    const std::optional<Stake> back = WithdrawAtTable(floor.book(), watcher.user);
    auto reply = RegistrationReply<P_Registration_Cancel_RES>(book, back ? back->money : 0);
    if (!back) reply.errCd = Code::sng_reg_cancel_fail_start;
    // Read after the withdrawal, so the balance already includes what came back.
    reply.balance = watcher.user.Has(book.terms.currency).amount;
    reply.balance_seq = watcher.user.Has(book.terms.currency).sequence;
    reply.tour_name = Say(watcher.user, book.terms.name);
    return reply;
}

P_TGM_PNG_Registration_Cancel_RES LeavePickAndGo(Floor& floor, Watcher& watcher,
                                                 const P_TGM_PNG_Registration_Cancel_REQ&) {
    const TournamentTerms& terms = floor.book().terms;
    P_TGM_PNG_Registration_Cancel_RES reply;
    reply.png_option_no = terms.option;
    reply.png_tour_no = floor.book().number;
    if (const std::optional<Stake> back = WithdrawAtTable(floor.book(), watcher.user)) {
        const Balance& balance = watcher.user.Has(terms.currency);
        // The values go by position, in the order of the packet's fields: what came back and what
        // the user now holds, first in money and then in tickets. After a refusal the data keeps
        // its defaults.
        reply.data = {back->money,
                      balance.amount,
                      balance.sequence,
                      back->tickets,
                      TicketsHeld(watcher.user, terms.ticket),
                      terms.ticket};
    } else {
        reply.errCd = Code::sng_reg_cancel_fail_start;
    }
    return reply;
}

P_TGM_PNG_Spin_RES SpinShown(Floor& floor, Watcher& watcher, const P_TGM_PNG_Spin_REQ&) {
    // The client gets the same empty reply whether there is a wheel or not.
    if (Wheel* wheel = floor.wheel()) wheel->OnShown(watcher.user);
    return {};
}

// A second or a late answer changes nothing.
void VoteOnFlip(Floor& floor, Watcher& watcher, const P_TGM_PNG_AorF_REQ& request) {
    Wheel* wheel = floor.wheel();
    // The reply goes out before the vote is looked at, so a vote that doesn't count is still
    // answered with success. Only a tournament without a wheel gives an error.
    Respond(watcher, Echo<P_TGM_PNG_AorF_RES>(request), wheel ? Code::no_error : Code::mismatch_si_no);
    if (wheel && wheel->MayVote(watcher.user))
        wheel->Vote(*floor.GuestOf(watcher).table, watcher.user, request.yes_or_no);
}

// More chips. They are paid at once, and come to the seat after the hand.

Code TryRebuy(Tournament& book, const Guest& guest, _e_mtt_rebuy_type type) {
    using enum _e_mtt_rebuy_type;
    // With this type the client turns down an offer. That succeeds for a spectator too, and
    // nothing is bought.
    if (type == none) {
        if (guest.entry) guest.table->DeclineRebuy(*guest.entry);
        return Code::no_error;
    }
    if (!guest.entry) return Code::rebuy_no_user;
    const int count = type == end_rebuy_double ? 2 : 1;
    if (book.RebuysLeft(*guest.entry) < count) return Code::rebuy_end;
    // During play a player may hold up to terms.chips. If that is 10,000, a stack of 10,000 may
    // rebuy and one of 10,001 may not. For the other types the stack must be empty.
    if (guest.entry->stack > (type == play_rebuy_single ? book.terms.chips : 0))
        return Code::rebuy_overflow_chip;
    // This is the step that pays, so it comes after all the checks, and its failure is reported as
    // a lack of money.
    return book.Rebuy(*guest.entry, count) ? Code::no_error
                                           : Code::db_tour_rebuyin_insufficient_gold_currency;
}

P_TGM_Rebuy_RES BuyAgain(Floor& floor, Watcher& watcher, const P_TGM_Rebuy_REQ& request) {
    const Guest& guest = floor.GuestOf(watcher);
    P_TGM_Rebuy_RES reply;
    reply.rebuy_ty = request.rebuy_ty;
    reply.errCd = TryRebuy(floor.book(), guest, request.rebuy_ty);
    // Tells the client that chips bought during a hand are still to come.
    reply.is_play_rebuy_reserve = Succeeded(reply.errCd) && !guest.table->IsAtRest();
    // Sent after a refusal as well, so the client's balance is right either way.
    TellOfBalance(watcher.user, floor.book().terms.currency);
    return reply;
}

P_TGM_AddonCheck_RES PriceAddOn(Floor& floor, Watcher& watcher, const P_TGM_AddonCheck_REQ& request) {
    const Tournament& book = floor.book();
    P_TGM_AddonCheck_RES reply;
    reply.type = request.type;
    // All add-ons are sold in one go. Two of them at a buy-in of 500 cost 1000 and bring twice
    // AddOnChips.
    reply.require_gold = book.terms.add_ons * book.terms.buy_in;
    reply.add_chips = book.terms.add_ons * book.terms.AddOnChips();
    // The average over those still in: 90,000 chips and 6 players give 15,000. The lower bound of
    // 1 avoids a division by zero when nobody remains.
    reply.avg_stacks = book.ChipsBought() / std::max(book.Remaining(), 1);
    reply.remain_times = book.BreakLeft();
    // A spectator gets the prices and the average, but the fields about their own chips and
    // purchases keep their defaults.
    if (const Entry* entry = floor.GuestOf(watcher).entry) {
        reply.current_chips = entry->stack;
        reply.buyins = entry->stake.buy_ins + entry->rebuys;
        reply.addons = entry->add_ons;
    }
    return reply;
}

P_TGM_Addon_RES BuyAddOn(Floor& floor, Watcher& watcher, const P_TGM_Addon_REQ& request) {
    Tournament& book = floor.book();
    Entry* entry = floor.GuestOf(watcher).entry;
    P_TGM_Addon_RES reply;
    reply.currency = book.terms.currency;
    // The checks run in this order and stop at the first that fails, so AddOn, which takes the
    // payment, is reached only when the others have passed.
    reply._errCd = !entry                                   ? Code::addon_no_user
                   : request._type != AddOnType(book.terms) ? Code::addon_type
                   : !book.MayAddOn(*entry)                 ? Code::addon_no_time
                   : !book.AddOn(*entry)                    ? Code::cant_addon_by_insufficient_gold
                                                            : Code::no_error;
    // The same product as in PriceAddOn, so the amount reported is the one the client was shown.
    // After a refusal it isn't filled in.
    if (Succeeded(reply._errCd)) reply.used_currency = book.terms.add_ons * book.terms.buy_in;
    return reply;
}

// Profiles

void AddPurchases(P_MTT_Profile_RES& reply, const TournamentTerms& terms, const Entry& entry) {
    reply.buyin = terms.Price();
    reply.buyin_cnt = entry.stake.buy_ins;
    // A rebuy and an add-on are each shown at the plain buy-in, while the first purchase is shown
    // at the full Price().
    reply.re_buyin = reply.addon = terms.buy_in;
    reply.re_buyin_cur_cnt = entry.rebuys;
    reply.re_buyin_max_cnt = terms.rebuys;
    reply.re_entry_cur_cnt = entry.number;  // the first entry is one of them
    reply.re_entry_max_cnt = terms.re_entries;
    reply.addon_cur_cnt = entry.add_ons;
    reply.addon_max_cnt = terms.add_ons;
    reply.is_bounty_tour = terms.bounty;
    reply.bounty_chip = entry.bounties_won;
}

// One handler for the three kinds of profile. Only the reply for scheduled tournaments has fields
// for purchases, so AddPurchases is compiled for that one alone.
template <class Request, class Reply>
auto EntrantsProfile() {
    return Answer<Request>([](Floor& floor, Watcher& watcher, const Request& request) {
        const User* user = floor.world().FindUser(request.user_no);
        // A user who can't be found and one who never entered are answered alike, with
        // kNotInTournament and no data.
        const Entry* entry = user ? floor.book().LastEntryOf(*user) : nullptr;
        Reply reply;
        if (entry) {
            // The noted extremes may lag behind the current stack, so it is counted in. With a
            // most of 12,000 and a stack of 15,000 the answer is 15,000.
            reply.data = {.max_chip = std::max(entry->most, entry->stack),
                          .min_chip = std::min(entry->least, entry->stack),
                          .eliminate_cnt = int32(entry->preys.size()),
                          .name = Say(watcher.user, floor.book().terms.name)};
            if constexpr (std::is_same_v<Reply, P_MTT_Profile_RES>)
                AddPurchases(reply, floor.book().terms, *entry);
        }
        Respond(watcher, std::move(reply), entry ? Code::no_error : kNotInTournament);
    });
}

// The table from which Floor::OnPacket is served. A handler that returns a packet has it sent as
// the reply, and one that returns nothing responds by itself. A request without a row here is
// passed to the guest's table.
const Answers<Floor, Watcher> floor_answers_rows{
    Answer<P_Seat_REQ>(SitOutOrComeBack),
    Answer<P_Change_User_Option_REQ>(ChangeOption),
    Answer<P_Buyin_REQ>(
        [](Floor&, Watcher& watcher, const auto&) { Respond(watcher, P_Buyin_RES(), Code::buyin_cant_add); }),
    // Nobody has limits of their own.
    Answer<P_Buyin_Other_Limite_Check_REQ>(
        [](Floor&, Watcher&, const auto& request) { return Echo<P_Buyin_Other_Limite_Check_RES>(request); }),
    Answer<P_Registration_REQ>(RegisterAtTable),
    Answer<P_Registration_Cancel_REQ>(LeaveSitAndGo),
    Answer<P_TGM_PNG_Registration_Cancel_REQ>(LeavePickAndGo),
    Answer<P_TGM_PNG_Spin_REQ>(SpinShown),
    Answer<P_TGM_PNG_AorF_REQ>(VoteOnFlip),
    Answer<P_TGM_Rebuy_REQ>(BuyAgain),
    Answer<P_TGM_AddonCheck_REQ>(PriceAddOn),
    Answer<P_TGM_Addon_REQ>(BuyAddOn),
    Answer<P_TGM_Break_Time_Info_REQ>([](Floor& floor, Watcher& watcher, const auto&) {
        // The index is that of the table the guest is at, which for a spectator is the one they
        // watch.
        return StandingsInBreak(floor.book(), floor.GuestOf(watcher).table->index());
    }),
    EntrantsProfile<P_MTT_Profile_REQ, P_MTT_Profile_RES>(),
    EntrantsProfile<P_SNG_Profile_REQ, P_SNG_Profile_RES>(),
    EntrantsProfile<P_PNG_Profile_REQ, P_PNG_Profile_RES>(),
};

}  // namespace
}  // namespace sandbox
