/*
 * Prices a tournament entry, sends the registration and guards against paying twice. OfferOf
 * brings three kinds of list entry into one Offer, QuoteOf works out from it what the player's
 * means and wishes come to, and Register checks for a place and hands over to SendRegistration.
 * Each request is entered in the network manager's under_way, which all these functions consult,
 * and stays there until it is answered or its time runs out. Calls set for later go by a key per
 * tournament, so that a new request can cancel those of an earlier one. Cancelling a registration
 * is a routine of its own that asks at most twice.
 */
#include "tournament/model/offer.h"

#include "app/process_role.h"
#include "commands/boxes.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

// The overlay gives up, but a reply may still come: the entry must not be bought twice.
constexpr double kOverlay = 10, kPatience = 60;

session::UnderWay& UnderWay() { return session::NetworkManager::Instance()->under_way; }

// What follows a request that gets no answer.
std::string CallsAfter(int32 tournament) { return fmt::format("registration {}", tournament); }

}  // namespace

bool IsUnanswered(int32 tournament) { return UnderWay().Has(session::Wish::Tournament(tournament)); }
// The calls that run after kOverlay check this one, whereas IsUnanswered decides whether a new
// registration may start.
bool IsAsked(int32 tournament) { return UnderWay().IsAsked(session::Wish::Tournament(tournament)); }

bool MayRegister(int32 tournament) {
    if (!IsUnanswered(tournament)) return true;
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tournament_registration_pending"));
    return false;
}

// A PC window sees only refusals. Its requests are counted by the lobby process, which passes them on.
bool BeginRegistration(int32 tournament, bool tell) {
    // With tell the player sees a toast when a request is still open; without it the refusal is
    // silent.
    if (tell ? !MayRegister(tournament) : IsUnanswered(tournament)) return false;
    // True although nothing was noted: the caller may send, and the lobby process does the
    // counting when it passes the request on.
    if (app::ProcessRole::isMultiClient && !app::ProcessRole::IsLobby()) return true;
    UnderWay().Begin(session::Wish::Tournament(tournament), kPatience);
    const auto model = TournamentManager::Instance();
    // Has to come before After below, which uses the same key; the other way round it would cancel
    // the new call.
    model->CancelCalls(CallsAfter(tournament));  // an earlier request has been answered
    // He may have paid all the same.
    const auto look = [tournament] {
        if (IsAsked(tournament)) TournamentManager::AskForMeans();
    };
    // After 10 seconds without an answer the player's means are asked for, while the entry itself
    // stays blocked for up to 60.
    model->After(kOverlay, look, engine::CallClock::Real, CallsAfter(tournament));
    return true;
}

// Tournament 0 stands for all: every open tournament registration is ended, for an answer that
// doesn't say which one it belongs to.
void EndRegistration(int32 tournament) {
    tournament != 0 ? UnderWay().End(session::Wish::Tournament(tournament))
                    : UnderWay().EndAll(session::Wish::tournament);
}

// The entry knows the price and the server, the detail knows the game and the chips. No table
// number is set, as the offer is for the tournament and not for a certain table.
Offer OfferOf(const MTT_ListInfo& entry, const packets::_s_mtt_krv_lobby_detail_base_data& detail,
              bool re_entry) {
    return {.table = {.game = CurrencyOf(entry.is2ndCurrencyTour).GameOf(detail.game_type),
                      .game_server = entry.data->gs_no,
                      .tournament = entry.data->tournament_id},
            .start_time = detail.start_time,
            .buyin = entry.data->buyin,
            .fee = entry.data->fee,
            .starting_chips = detail.starting_chips,
            .buyin_type = entry.data->buyin_type,
            .allows_double = detail.d_buyin_yn,
            .is_holdem_pub = entry.is_holdem_pub || detail.is_holdem_pub,  // not every list says it
            .re_entry = re_entry};
}

Offer OfferOf(const packets::_s_list_info& entry, bool re_entry) {
    return {.table = {entry.si_no, entry.gs_no, entry.tournament_id, entry.table_no},
            .start_time = entry.time_start,
            .buyin = entry.buyin,
            .fee = entry.fee,
            .starting_chips = entry.startchip,
            .buyin_type = entry.buyin_type,
            .allows_double = entry.d_buyin_yn,
            .re_entry = re_entry};
}

// The club's record has no buyin_type, so it is derived from the game's currency. That gives gold
// or poker chips, never a ticket type, so a club's offer isn't ticket-only.
Offer OfferOf(const packets::_s_club_list_info& entry, int32 club, bool re_entry) {
    return {.table = {entry.si_no, entry.gs_no, entry.tour_no, entry.table_no, club},
            .start_time = entry.time,
            .buyin = entry.buyin,
            .fee = entry.fee,
            .starting_chips = entry.startchip,
            .buyin_type = int(CurrencyOf(entry.si_no).currency),
            .allows_double = entry.d_buyin_yn,
            .re_entry = re_entry};
}

// Works out the price without changing anything. Say one entry has a Cost() of 1,100, and the
// player wants two and to use a ticket: entries is 2, tickets 1 and charge (2 - 1) * 1,100 =
// 1,100. The products are capped, so large amounts can't overflow.
Quote QuoteOf(const Offer& offer, const Means& means, const Wish& wish) {
    Quote quote;
    // A tournament that only a ticket pays can be entered twice only if is_holdem_pub is set.
    quote.offers_double = offer.allows_double && (offer.is_holdem_pub || !IsTicketOnly(offer.buyin_type));
    quote.offers_ticket = offer.TakesTicket() && !offer.NeedsTicket() && means.tickets > 0;
    quote.entries = quote.offers_double && wish.twice ? 2 : 1;
    // Where a ticket is required, each entry takes one. Where it is a choice, the bool turns into
    // 0 or 1, so a double entry uses one ticket and pays money for the other. Tickets never exceed
    // entries, which keeps the charge from going negative.
    quote.tickets = offer.NeedsTicket() ? quote.entries : int32(quote.offers_ticket && wish.ticket);
    quote.charge = engine::CappedProduct(quote.entries - quote.tickets, offer.Cost());
    // Buy-in and fee cover all entries, also those paid by ticket; only charge leaves them out.
    quote.buyin = engine::CappedProduct(quote.entries, offer.buyin);
    quote.fee = engine::CappedProduct(quote.entries, offer.fee);
    quote.chips = engine::CappedProduct(quote.entries, offer.starting_chips);
    // With nothing to pay, the balance doesn't matter, whatever it is.
    quote.lacks_money = quote.charge > 0 && means.balance < quote.charge;
    quote.lacks_tickets = means.tickets < quote.tickets;
    return quote;
}

// True means that the request was handed on, not that the player is registered. The quote's
// lacks_money and lacks_tickets aren't looked at here, so the caller has to deal with them first.
bool Register(const Offer& offer, const Quote& quote) {
    if (!MayRegister(offer.table.tournament)) return false;
    // A player who re-enters while the tournament's table is open needs no further place.
    // Otherwise a single client must have a free one before anything is paid; with several clients
    // this check is skipped.
    const bool has_place = offer.re_entry && IsTableOpen(offer.table.tournament);
    if (!app::ProcessRole::isMultiClient && !has_place && !PlaceForTournament(true)) return false;
    SendRegistration(offer, quote.entries, quote.tickets > 0);
    return true;
}

// If the reply gets lost, the same is asked once more. Who is in by then pays nothing, and is told the way.
template <class Request>
static void AskTwice(const Request& request) {
    session::Send(request);
    // Keeps its own copy of the request, as the caller's is gone by the time this runs. If an
    // answer has come in the meantime, nothing is sent.
    const auto again = [request] {
        if (IsAsked(request.tournament_id)) session::SendQuietly(request);
    };
    TournamentManager::Instance()->After(kOverlay, again, engine::CallClock::Real,
                                         CallsAfter(request.tournament_id));
}

void SendRegistration(const Offer& offer, int32 entries, bool ticket, int64 gc_key) {
    // Fills the fields that both kinds of request name alike. It takes the request by value and
    // returns it, so each call starts from a fresh one.
    const auto addressed = [&](auto request) {
        request.tournament_id = offer.table.tournament;
        request.table_no = offer.table.table;
        request.relay_start_time = offer.start_time;
        request.relay_gc_key = gc_key;
        return request;
    };
    // Must come before AskTwice: it cancels the calls under this tournament's key, and the repeat
    // is set under that same key.
    if (!BeginRegistration(offer.table.tournament)) return;
    // Noted before sending, so that the table is known when the answer comes. A later request for
    // the same tournament overwrites it.
    TournamentManager::Instance()->wanted[offer.table.tournament] = offer.table;
    // Poker chips have a packet of their own, with other field names and without the club's
    // number.
    if (offer.Money().IsPokerChip()) {
        auto request = addressed(packets::P_MTT_Registration_Poker_Chip_REQ{});
        request.cnt = entries;
        request.ticket = ticket;
        return AskTwice(request);
    }
    auto request = addressed(packets::P_MTT_Registration_REQ{});
    request._cnt = entries;
    request._ticket = ticket;
    request.my_club_no = offer.table.club;
    AskTwice(request);
}

// Takes its arguments by value because the routine goes on after the caller has returned. The
// caller's again runs only if a second try is made.
template <class Request, class Reply>
static engine::Routine Cancel(int32 tournament, std::function<void()> again) {
    Request request;
    request._tournament_id = tournament;
    bool answered = false;
    // Turns the pointer into a yes or no: a null reply counts as no answer. The reference stays
    // good across the waits, since answered lives in the routine itself.
    const auto take = [&answered](const Reply* reply) { answered = reply; };
    // Remembered before the first wait, so that a change of link during it can be noticed.
    const int link = session::NetworkManager::link_number;
    co_await session::AskInTurn(request, take, {.acts = true});
    // The registrations follow the login on a new link.
    if (answered || link != session::NetworkManager::link_number) co_return;
    again();
    co_await session::AskInTurn(request, take, {.acts = true});
    // The player hears of it only when both tries went without an answer.
    if (!answered) commands::TellTerm("network_delay_error");
}

// The two currencies differ only in their packets, so this picks the pair and leaves the steps to
// Cancel.
engine::Routine CancelRegistration(int32 tournament, bool isPokerChip, std::function<void()> again) {
    using namespace packets;
    if (isPokerChip)
        return Cancel<P_MTT_Registration_Cancel_Poker_Chip_REQ, P_MTT_Registration_Cancel_Poker_Chip_RES>(
            tournament, std::move(again));
    return Cancel<P_MTT_Registration_Cancel_REQ, P_MTT_Registration_Cancel_RES>(tournament, std::move(again));
}

}  // namespace tournament
