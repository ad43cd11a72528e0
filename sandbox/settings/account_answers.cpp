// What the settings do with an account: its e-mail address, codes, closing it, and the limits on playing.
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/mailbox.h"

namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_lcs_err_t;

// Nobody reads the mail here: the address counts as confirmed a little after the mail has gone out.
struct Address {
    // The address last proved, and the one the latest mail went to. They differ while a change is
    // under way.
    std::string confirmed, asked;
    // World time of the latest mail, not real time, so a clock that is moved on also brings the
    // confirmation closer.
    Clock::Duration sent{};
};
// Counted from the latest mail; at exactly three seconds the address can be confirmed.
constexpr auto kReading = 3s;

struct Codes {
    // Kept per user, so two players can each use the same coupon once. Case matters: "abc" and
    // "ABC" are two coupons.
    std::set<std::string> coupons;  // used ones
    bool recommended = false;
};

// Any code of letters and digits is known, but for this one.
constexpr const char* kUnknown = "0000";

// The unknown code is turned away before the insert, so it never counts as used. The insert then
// both tests and records: the first "ABC1" brings a gift of 100 jewels, the second finds the code
// in the set and gets coupon_use without a gift.
Code UseCoupon(User& user, const std::string& number) {
    auto& used = user.parts.Get<Codes>().coupons;
    if (number == kUnknown) return Code::coupon_no_number;
    if (!used.insert(number).second) return Code::coupon_use;
    SendGift(user, {.currency = _e_currency::jewel, .cnt = 100, .notification_body = "Coupon " + number});
    return {};
}

// Visitor::Answer runs these rows once a client has logged in, which is why each can rely on a
// User. What they remember lies in the user's parts and so outlasts the link.
const Answers<User> account_answers{
    Answer<P_Email_Confirm_Check_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_Email_Confirm_Check_RES>(request);
        reply.email = user.parts.Get<Address>().confirmed;
        return reply;
    }),
    Answer<P_Email_Validation_Before_REQ>([](User& user, const auto& request) {
        // A new request replaces the pending address and starts the wait afresh. The confirmed
        // address stays until the new one is proved.
        user.parts.Get<Address>().asked = request.email;
        user.parts.Get<Address>().sent = user.world.clock.Now();
        return Echo<P_Email_Validation_Before_RES>(request);
    }),
    Answer<P_Email_Validation_REQ>(
        [](User&, const auto& request) { return Echo<P_Email_Validation_RES>(request); }),
    Answer<P_Email_Confirm_REQ>([](User& user, const auto& request) {
        auto& address = user.parts.Get<Address>();
        auto reply = Echo<P_Email_Confirm_RES>(request);
        // Both must hold: it is the address last asked for, and the wait is over. Asked at second
        // 10, it fails at 12 and passes at 13. A failed try changes nothing, so the client can
        // simply try again.
        const bool read = address.asked == request.email && user.world.clock.Now() - address.sent >= kReading;
        if (read)
            address.confirmed = request.email;
        else
            reply.errCd = Code::no_error_value_1;
        return reply;
    }),
    Answer<P_Email_Unlinked_REQ>([](User& user, const auto& request) {
        // Forgets the pending address along with the confirmed one, so a mail sent earlier can't
        // bring it back.
        user.parts.Get<Address>() = {};
        return Echo<P_Email_Unlinked_RES>(request);
    }),

    Answer<P_SYS_Coupon_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_SYS_Coupon_RES>(request);
        reply.errCd = UseCoupon(user, request.coupon_no);
        return reply;
    }),
    Answer<P_Agent_Recommend_Info_REQ>([](User& user, const auto&) {
        P_Agent_Recommend_Info_RES reply;
        reply.data.recommend = user.parts.Get<Codes>().recommended;
        return reply;
    }),
    Answer<P_Agent_Recommend_REQ>([](User& user, const auto& request) {
        P_Agent_Recommend_RES reply;
        bool& recommended = user.parts.Get<Codes>().recommended;
        // The unknown code is tested first, so it doesn't use up the player's one recommendation.
        // The exchange sets the flag and tells whether it was set before: the first other code
        // passes, the next gets agent_coed_old.
        if (request.agent_coed == kUnknown)
            reply.errCd = Code::no_agent_coed;
        else if (std::exchange(recommended, true))
            reply.errCd = Code::agent_coed_old;
        return reply;
    }),

    Answer<P_Check_EndUser_REQ>([](User& user, const auto&) {
        P_Check_EndUser_RES reply;
        // Sitting at a table only sets the error; the balances below are filled in either way,
        // with the gold in hundredths.
        if (!user.held_seats.empty()) reply.errCd = Code::end_user_inplay;
        reply.gold = user.Has(_e_currency::gold).amount;
        reply.jewel = user.Has(_e_currency::jewel).amount;
        return reply;
    }),
    Answer<P_Set_EndUser_REQ>([](User&, const auto&) { return P_Set_EndUser_RES(); }),
    Answer<P_Set_Upp_REQ>([](User&, const auto&) { return P_Set_Upp_RES(); }),
    Answer<P_Limit_Buy_Pay_REQ>(
        [](User&, const auto& request) { return Echo<P_Limit_Buy_Pay_RES>(request); }),
};

}  // namespace
}  // namespace sandbox
