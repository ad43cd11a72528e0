/*
 * Holds each player's waiting gifts and the history of those collected or expired, and answers the
 * client's inbox requests. Requests and SendGift reach the box through MailboxOf, which fills it
 * on first use and moves expired gifts to the history. Put numbers new gifts, Collect credits them
 * through Give, and File records how each one left. Tickets go through TicketDesk, whose default
 * functions hold none and refuse them.
 */
#include "sandbox/social/inbox/mailbox.h"

#include <algorithm>

#include "engine/data/dates.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/card_decks.h"
#include "sandbox/social/inbox/notices.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int kRowsInFrame = 25;  // whatever the client asks for: a frame holds no more

struct Mailbox {
    bool opened = false;
    int32 last_number = 0;
    List<_s_inbox_gitf_info> gifts;  // the newest first
    List<_s_inbox_gitf_old_info> taken;
};

std::string TextOfTime(const User& user, int64_t seconds_ahead) {
    return engine::DateText(engine::FromUnixSeconds(user.world.clock.Utc() + seconds_ahead),
                            "yyyy-MM-dd HH:mm:ss");
}

// A date that can't be read counts as no end, so such a gift stays until it is collected. At the
// very second of its end a gift has expired.
bool HasExpired(const User& user, const _s_inbox_gitf_info& gift) {
    const auto end = engine::ReadDate(gift.end_date);
    return end && *end <= engine::FromUnixSeconds(user.world.clock.Utc());
}

void Put(Mailbox& box, _s_inbox_gitf_info gift) {
    gift.num = ++box.last_number;
    gift.is_read = 1;  // "1" asks for the mark of a new one
    box.gifts.insert(box.gifts.begin(), std::move(gift));
}

// The end_date of a history row is the moment of filing, not the gift's own deadline.
void File(const User& user, Mailbox& box, const _s_inbox_gitf_info& gift, bool received) {
    box.taken.insert(box.taken.begin(), {.no = gift.num,
                                         .currency = gift.currency,
                                         .title = gift.tick_name,
                                         .pay_count = gift.cnt,
                                         .is_receive = uint8(received),
                                         .end_date = TextOfTime(user, 0)});
}

// A newcomer finds a few.
void Welcome(User& user, Mailbox& box) {
    constexpr int64_t kDay = 86'400;
    // Put inserts at the front, so the last gift here shows first. The chips last kDay / 4, which
    // is 21,600 seconds or six hours; the jewels are given no end date.
    Put(box, {.currency = _e_currency::jewel, .cnt = 100, .notification = 4001, .automail_1 = "100"});
    Put(box, {.currency = _e_currency::ticket,
              .tick_name = "Nightly Special ticket",
              .cnt = 1,
              .notification_body = "A seat at tonight's table, on the house.",
              .end_date = TextOfTime(user, 3 * kDay)});
    Put(box, {.currency = _e_currency::poker_chip,
              .cnt = 20'000,
              .notification = 4044,
              .end_date = TextOfTime(user, kDay / 4)});
    Put(box, {.currency = _e_currency::gold,
              .cnt = 2'500'000,
              .notification = 4048,
              .automail_1 = "Juniper",
              .automail_2 = "2",
              .end_date = TextOfTime(user, 14 * kDay)});
    Put(box, {.currency = _e_currency::gold,
              .cnt = 5'000'000,
              .notification_body = "Welcome to the card room! Take a seat wherever you like.",
              .end_date = TextOfTime(user, 30 * kDay)});
}

// Those whose time is over leave.
Mailbox& MailboxOf(User& user) {
    Mailbox& box = user.parts.Get<Mailbox>();
    // The flag is set before the gifts go in and stays set, so an emptied box isn't filled again.
    if (!std::exchange(box.opened, true)) Welcome(user, box);
    // Filing has to come before the erase, which destroys the rows that File copies from.
    for (const auto& gift : box.gifts)
        if (HasExpired(user, gift)) File(user, box, gift, false);
    std::erase_if(box.gifts, [&](const auto& gift) { return HasExpired(user, gift); });
    return box;
}

template <class Row>
List<Row> PageOf(const List<Row>& rows, int32 asked, int32 page) {
    // With 30 rows, 50 asked and page 2, size is 25 and from is 25, which leaves the last five
    // rows. Page 0 counts as the first, and a page past the end comes out empty.
    const size_t size = size_t(std::clamp(asked, 1, kRowsInFrame));
    const size_t from = std::min(rows.size(), size * size_t(std::max(page - 1, 0)));
    return {rows.begin() + long(from), rows.begin() + long(std::min(rows.size(), from + size))};
}

bool Give(User& user, const _s_inbox_gitf_info& gift) {
    using enum _e_currency;
    switch (gift.currency) {
        case gold:
        case jewel:
        case poker_chip:
        case time_chip:
            return user.Add(gift.currency, gift.cnt);
        case ticket:
        case poker_chip_ticket:
            return TicketDesk::Get().give(user, gift.tick_name, int(gift.cnt));
        default:
            return true;  // things and points: nobody here counts them
    }
}

_s_inbox_collect_info NewBalance(const User& user, _e_currency currency) {
    return {currency, user.Has(currency).amount, user.Has(currency).sequence};
}

// 0 collects all. What can't be given stays.
P_InBox_Gift_Collect_RES Collect(User& user, const P_InBox_Gift_Collect_REQ& request) {
    P_InBox_Gift_Collect_RES reply;
    Mailbox& box = MailboxOf(user);
    List<_s_inbox_gitf_info> left;
    std::set<_e_currency> changed;
    size_t given = 0, refused = 0;
    // The gifts are taken out of the box and either given or put into left, which keeps their
    // order, so the newest still comes first.
    for (const auto& gift : std::exchange(box.gifts, {})) {
        const bool asked = request.gift_num == 0 || request.gift_num == gift.num;
        if (!asked || !Give(user, gift)) {
            left.push_back(gift);
            // Only a gift that was asked for counts as refused. Collecting all of three gifts when
            // one ticket is turned down makes given 2 and refused 1: the reply carries the error
            // code along with the new balances.
            refused += asked;
            continue;
        }
        ++given;
        // Both kinds of ticket report under one currency, and the set makes two gifts of gold a
        // single balance row.
        changed.insert(gift.currency == _e_currency::poker_chip_ticket ? _e_currency::ticket : gift.currency);
        File(user, box, gift, true);
    }
    box.gifts = std::move(left);
    for (const _e_currency currency : changed)
        if (currency != _e_currency::merchandise && currency != _e_currency::reword_point &&
            currency != _e_currency::coupon)
            reply.list_data.push_back(NewBalance(user, currency));
    if (given == 0 || refused > 0) reply.errCd = _e_lcs_err_t::no_error_value_1;  // not all, or too late
    return reply;
}

const Answers<User> mailbox_rows{
    Answer<P_InBox_Cnt_REQ_V2>([](User& user, const auto&) {
        P_InBox_Cnt_RES_V2 reply;
        reply.gift_count = int32(std::ranges::count(MailboxOf(user).gifts, 1, &_s_inbox_gitf_info::is_read));
        reply.message_count = UnreadNotices(user);
        reply.ticket_count = TicketDesk::Get().kinds_held(user);
        reply.card_count = int32(CardDecksOf(user).size());
        return reply;
    }),
    Answer<P_InBox_List_REQ>([](User& user, const P_InBox_List_REQ& request) {
        auto reply = Echo<P_InBox_List_RES>(request);
        reply.list_data = PageOf(MailboxOf(user).gifts, request.row_cnt, request.page);
        // PageOf returned copies, so Say changes only the reply. The stored tick_name has to stay
        // as it is, because Give hands it to the ticket desk as the ticket's name.
        for (auto& gift : reply.list_data) {
            gift.tick_name = Say(user, gift.tick_name);
            gift.notification_body = Say(user, gift.notification_body);
        }
        return reply;
    }),
    Answer<P_InBox_Gift_Read_REQ>([](User& user, const auto&) {
        // Whatever the request names, the whole box loses its new marks.
        for (auto& gift : MailboxOf(user).gifts) gift.is_read = 0;
        return P_InBox_Gift_Read_RES();
    }),
    Answer<P_InBox_Gift_Collect_REQ>(Collect),
    Answer<P_InBox_Received_history_REQ>([](User& user, const P_InBox_Received_history_REQ& request) {
        auto reply = Echo<P_InBox_Received_history_RES>(request);
        reply.list_data = PageOf(MailboxOf(user).taken, request.row_count, request.page);
        for (auto& gift : reply.list_data) gift.title = Say(user, gift.title);
        return reply;
    }),
};

}  // namespace

TicketDesk& TicketDesk::Get() {
    static TicketDesk desk;
    return desk;
}

void SendGift(User& user, _s_inbox_gitf_info gift) {
    // MailboxOf runs first, so a newcomer's welcome gifts take the lower numbers and this one
    // lands on top.
    Put(MailboxOf(user), std::move(gift));
    user.Send(P_Gift_Reload_INFO());
}

}  // namespace sandbox
