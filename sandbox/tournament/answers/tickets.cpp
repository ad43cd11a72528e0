// The ticket box, and what its tickets are good for.
#include "net/packets/lobby/tournament/tickets.h"

#include <fmt/format.h>

#include "sandbox/lobby/after_login.h"
#include "sandbox/social/inbox/mailbox.h"
#include "sandbox/tournament/answers/in_language.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int kGoldenTicket = 6;            // a look, as clients number them
constexpr const char* kStaffCode = "1234";  // what the staff at a live event type in

// The serial is worked out from the user's number and not stored: user 42 has HF-000042 on live
// event tickets. BoxOf sends it and DeleteTicket compares with it, so both must use this function.
std::string SerialOf(const User& user, const TicketKind& kind) {
    return kind.sort == TicketKind::LiveEvent ? fmt::format("HF-{:06}", user.number) : "";
}

P_TicketBox_RES_V2 BoxOf(User& user, const P_TicketBox_REQ_V2&) {
    constexpr int64_t kSecondsOfDay = 86'400, kDaysValid = 30;
    // The end falls on midnight UTC. At second 100,000 the day is 1, so the ticket ends at the
    // start of day 31, second 2,678,400. It is reckoned anew for each request and so moves on with
    // the clock.
    const int64_t expiry = (user.world.clock.Utc() / kSecondsOfDay + kDaysValid) * kSecondsOfDay;
    P_TicketBox_RES_V2 reply;
    for (const TicketKind& kind : TicketKinds()) {
        if (TicketsHeld(user, kind.number) == 0) continue;
        reply.ticket_list.push_back(
            {._ticket_no = kind.number,
             ._ticket_name = Say(user, kind.name),
             ._ticket_cnt = TicketsHeld(user, kind.number),
             ._end_date = kind.sort == TicketKind::Regular ? "" : UtcText(expiry),
             ._ticket_buyin = kind.sort,
             ._ticket_serial = SerialOf(user, kind),
             ._ticket_color = uint8(kind.sort == TicketKind::LiveEvent ? kGoldenTicket : 0),
             // Clients match tickets to prices, and a named one must match none.
             ._ticket_buyin_value = kind.sort == TicketKind::Named ? 0 : kind.value,
             ._currency = TicketsFor(kind.currency)});
    }
    return reply;
}

// It has neither values nor currencies.
P_TicketBox_RES OlderBoxOf(User& user, const P_TicketBox_REQ&) {
    P_TicketBox_RES reply;
    // The loop binds to a member of the returned temporary, which keeps the whole reply alive
    // until the loop ends.
    for (const auto& row : BoxOf(user, {}).ticket_list)
        reply.ticket_list.push_back({row._ticket_no, row._ticket_name, row._ticket_cnt, row._end_date,
                                     row._ticket_buyin, row._ticket_serial});
    return reply;
}

P_Buyin_Ticket_Check_RES CheckTickets(User& user, const P_Buyin_Ticket_Check_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_Buyin_Ticket_Check_RES>(user, request);
    const int held = tournament ? TicketsHeld(user, tournament->terms.ticket) : 0;
    // The answer is the number held, or 0 if that falls short: with 5 held, a request for 3 gives
    // 5 and one for 6 gives 0.
    reply.result = held >= request.cnt ? held : 0;
    return reply;
}

// Serves both the first answer and the later pushes, so their rows are built alike. Ticket 0 gives
// an empty list; without that test it would match tournaments whose terms.ticket is 0.
List<_s_list_info> GoodFor(User& user, int32 ticket) {
    List<_s_list_info> rows;
    for (const Tournament* one : OnOffer(user.world))
        if (ticket != 0 && one->terms.ticket == ticket)
            rows.push_back(InLanguageOf(user, GeneralRow(*one, user)));
    return rows;
}

void TournamentsOfTicket(User& user, const P_Ticket_Tourneys_REQ& request) {
    auto reply = Echo<P_Ticket_Tourneys_RES>(request);
    reply.list_data = GoodFor(user, request.ticket_no);
    user.Send(reply);
    // The reply goes out first, because Start pushes at once. The ticket number is copied since
    // the view outlives the request. The key is 0 for all tickets, so asking about another one
    // replaces this view.
    Views::Start<P_MTT_Ticket_View_Lists_Change_INFO>(user, 0, [&user, ticket = request.ticket_no] {
        P_MTT_Ticket_View_Lists_Change_INFO push;
        push.datas = GoodFor(user, ticket);
        return push;
    });
}

// A live event's ticket is handed in at the door: first the staff's code is checked, then the use confirmed.
P_MTT_Ticket_Use_RES UseTicket(User& user, const P_MTT_Ticket_Use_REQ& request) {
    using enum _e_lcs_err_t;
    constexpr uint8 kConfirmed = 1;
    auto reply = Echo<P_MTT_Ticket_Use_RES>(request);
    const TicketKind* kind = TicketKindOf(request.ticket_no);
    if (!kind || kind->sort != TicketKind::LiveEvent) {
        reply.errCd = common_invalid_parameter;
    } else if (TicketsHeld(user, kind->number) == 0) {
        reply.errCd = already_used_tourney_ticket;
    } else if (request.managed_code != kStaffCode) {
        reply.errCd = manager_code_mismatch;
    } else if (request.req_type == kConfirmed) {
        // The ticket is taken only here, when it is held and the code fits. With the right code
        // but another req_type, nothing is taken, so the code can be checked first.
        AddTickets(user, kind->number, -1);
    }
    return reply;
}

P_MTT_Ticket_Detail_RES DetailOf(User& user, const P_MTT_Ticket_Detail_REQ& request) {
    P_MTT_Ticket_Detail_RES reply;
    reply.ticket_no = request.ticket_no;
    reply.serial_no = request.serial_num;
    const TicketKind* kind = TicketKindOf(request.ticket_no);
    if (!kind) {
        reply.errCd = _e_lcs_err_t::common_invalid_parameter;
        return reply;
    }
    reply.title_name = Say(user, kind->name);
    reply.contents =
        Say(user, "Show this ticket at the entrance. It admits one player to all events of the day.");
    // A kind counts as used once none of it is left; with one of two tickets gone, it still shows
    // as unused.
    reply.is_ticket_use = TicketsHeld(user, kind->number) == 0;
    return reply;
}

P_Ticket_Del_RES DeleteTicket(User& user, const P_Ticket_Del_REQ& request) {
    P_Ticket_Del_RES reply;
    const TicketKind* kind = TicketKindOf(request.ticket_no);
    // The order matters: kind is tested before it is dereferenced, and AddTickets, which takes the
    // ticket, runs only when the serial fits. Its false result leads to the same error.
    if (!kind || request.serial_num != SerialOf(user, *kind) || !AddTickets(user, kind->number, -1))
        reply.errCd = _e_lcs_err_t::already_used_tourney_ticket;
    return reply;
}

// Kinds are counted, not tickets: three of one and one of another make 2.
int KindsHeld(User& user) {
    return int(std::ranges::count_if(
        TicketKinds(), [&](const TicketKind& kind) { return TicketsHeld(user, kind.number) > 0; }));
}

bool GiveTickets(User& user, std::string_view name, int count) {
    // The list is kept in a variable because std::ranges::find gives no usable iterator into a
    // temporary that owns its elements.
    const auto kinds = TicketKinds();
    const auto kind = std::ranges::find(kinds, name, &TicketKind::name);
    return kind != kinds.end() && AddTickets(user, kind->number, count);
}

const bool ticket_desk_open = [] {
    // This is assigned during static initialisation and lets other code reach two functions of
    // this unnamed namespace. The bool exists only to run the lambda.
    TicketDesk::Get() = {KindsHeld, GiveTickets};
    return true;
}();

// A newcomer's tickets count in the balance from the first time that it is asked for.
const AfterLogin tickets_login([](User& user) { TicketsHeld(user, kNightlyTicket); });

const Answers<User> tickets_rows{
    Answer<P_TicketBox_REQ_V2>(BoxOf),
    Answer<P_TicketBox_REQ>(OlderBoxOf),
    Answer<P_Buyin_Ticket_Check_REQ>(CheckTickets),
    Answer<P_Ticket_Tourneys_REQ>(TournamentsOfTicket),
    EndOfList<P_MTT_Ticket_View_Lists_End_REQ, P_MTT_Ticket_View_Lists_End_RES,
              P_MTT_Ticket_View_Lists_Change_INFO>(),
    Answer<P_MTT_Ticket_Use_REQ>(UseTicket),
    Answer<P_MTT_Ticket_Detail_REQ>(DetailOf),
    Answer<P_Ticket_Del_REQ>(DeleteTicket),
};

}  // namespace
}  // namespace sandbox
