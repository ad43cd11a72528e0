// Entering a tournament, and withdrawing.
#include "net/packets/lobby/tournament/registration.h"

#include "net/packets/lobby/tournament/pick_and_go.h"
#include "sandbox/lobby/after_login.h"
#include "sandbox/lobby/game_servers.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/play/floors.h"
#include "sandbox/tournament/schedule/entrants.h"

namespace sandbox {
namespace {

using namespace packets;

// Register uses this to bring a start forward. It is added to the tournament's own now(), so both
// must count in the same unit.
constexpr int64_t kSecondsToFillATable = 30;

// Gold and poker chips have requests of their own. Without a tournament, the reply is a refusal.
template <class Reply>
Tournament* Addressed(User& user, int32 number, _e_currency currency, Reply& reply) {
    using enum _e_lcs_err_t;
    // The number comes from the client, so Find may give nothing. Callers must return the reply as
    // it stands when they get nullptr, since errCd is already set by then.
    Tournament* tournament = Schedule::Of(user.world).Find(number);
    reply.tour_no = number;
    // A pick-and-goe's number is answered just like one that doesn't exist, so these requests
    // can't enter or leave one.
    if (!tournament || tournament->terms.kind == Schedule::Kind::PickAndGo) {
        reply.errCd = invalid_tour_no;
        return nullptr;
    }
    reply.tour_type = tournament->terms.Type();
    reply.tour_name = Say(user, tournament->terms.name);
    reply.table_no = TableNumberOf(*tournament);
    if (tournament->terms.currency == currency) return tournament;
    // The error is chosen by the tournament's currency: a gold request for a poker chip tournament
    // gets poker_chip_mtt_gold, the reverse gets gold_mtt_poker_chip. Type, name and table are
    // filled in by now, so this refusal still says which tournament was meant.
    reply.errCd = tournament->terms.ForPokerChips() ? poker_chip_mtt_gold : gold_mtt_poker_chip;
    return nullptr;
}

// The change has no sign, so one function serves paying and refunding: from 1000 to 900 and from
// 900 to 1000 both give 100.
template <class Reply>
void SetBalance(Reply& reply, const User& user, _e_currency currency, int64_t before) {
    reply.currency = int32(currency);
    reply.balance = user.Has(currency).amount;
    reply.balance_seq = user.Has(currency).sequence;
    reply.changeCurreny = std::abs(reply.balance - before);
}

template <class Reply, class Request>
Reply Register(User& user, const Request& request, _e_currency currency, int buy_ins, bool with_ticket) {
    auto reply = Echo<Reply>(request);
    Tournament* tournament = Addressed(user, request.tournament_id, currency, reply);
    if (!tournament) return reply;
    const TournamentTerms& terms = tournament->terms;
    // Must be read before Enter, because SetBalance compares it with the balance afterwards.
    const int64_t before = user.Has(currency).amount;
    reply.errCd = tournament->Enter(user, StakeFor(terms, buy_ins, with_ticket));
    SetBalance(reply, user, currency, before);
    // The balance is set above this check, so a refused entry reports it too. What follows needs
    // the entry that a successful Enter has made: LastEntryOf is used without a test for null.
    if (!Succeeded(reply.errCd)) return reply;

    reply.si_no = terms.Game();
    reply.entry_no = int8(tournament->LastEntryOf(user)->number);
    reply.re_entry_cnt = int8(terms.re_entries);
    // The tournament's number is also the number of its game server. It is sent here only when
    // play is under way and the user can go straight to a table.
    if (tournament->IsRunning()) reply.quick_enter_gs_no = tournament->number;
    // The minimum lets an entry bring the start forward but not put it off. With the start at 100
    // and now at 50 it becomes 80; another entry at 60 would give 90, so 80 stays.
    if (terms.IsSingleTable())
        tournament->StartAt(std::min(tournament->start(), tournament->now() + kSecondsToFillATable));
    return reply;
}

// The reply type comes second and can't be deduced, so both are named in the table below. The
// currency is captured by value because the handler is used long after this call has returned.
template <class Request, class Reply>
auto Withdrawal(_e_currency currency) {
    return Answer<Request>([currency](User& user, const Request& request) {
        Reply reply;
        Tournament* tournament = Addressed(user, request._tournament_id, currency, reply);
        if (!tournament) return reply;
        const int64_t before = user.Has(currency).amount;
        reply.errCd = tournament->Withdraw(user);
        SetBalance(reply, user, currency, before);
        return reply;
    });
}

// Whoever entered a running tournament a moment ago, and lost the reply with the link, is led to the seat.
const BeforeLogin late_seats([](User& user) {
    for (Tournament* entered : Schedule::Of(user.world).EnteredBy(user))
        Floors::Of(user.world).Advance(*entered);
});

// The gold and poker chip requests spell their fields differently (_cnt and cnt, _ticket and
// ticket), so each row unpacks its own before calling the shared Register.
const Answers<User> registration_rows{
    Answer<P_MTT_Registration_REQ>([](User& user, const auto& request) {
        return Register<P_MTT_Registration_RES>(user, request, _e_currency::gold, request._cnt,
                                                request._ticket);
    }),
    Answer<P_MTT_Registration_Poker_Chip_REQ>([](User& user, const auto& request) {
        return Register<P_MTT_Registration_Poker_Chip_RES>(user, request, _e_currency::poker_chip,
                                                           request.cnt, request.ticket);
    }),
    Withdrawal<P_MTT_Registration_Cancel_REQ, P_MTT_Registration_Cancel_RES>(_e_currency::gold),
    Withdrawal<P_MTT_Registration_Cancel_Poker_Chip_REQ, P_MTT_Registration_Cancel_Poker_Chip_RES>(
        _e_currency::poker_chip),
    // Nobody here has a limit on losses.
    Answer<P_MTT_Registration_Limit_REQ>([](User&, const auto&) { return P_MTT_Registration_Limit_RES(); }),
    Answer<P_MTT_Registration_Limit_Cancel_REQ>(
        [](User&, const auto&) { return P_MTT_Registration_Limit_Cancel_RES(); }),
    Answer<P_PNG_Buyin_Limit_REQ>([](User&, const auto&) { return P_PNG_Buyin_Limit_RES(); }),
    Answer<P_MTT_Tour_Enter_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_MTT_Tour_Enter_RES>(request);
        reply.tour_no = request._tour_no;
        reply.ip = kGameServerAddress;
        reply.port = PortOf(request._tour_no);
        // Open has to succeed for the address to be of use. Address and port are in the reply
        // either way, so errCd is what tells the two cases apart.
        if (!Floors::Of(user.world).Open(request._tour_no)) reply.errCd = _e_lcs_err_t::tour_no_not_gs_info;
        return reply;
    }),
};

}  // namespace
}  // namespace sandbox
