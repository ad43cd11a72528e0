/*
 * Builds the rules for slot machine requests. The requests that play on one machine go through
 * Play, which gives them the same settings: no wait, relaying for slot windows, an answer type,
 * the machine's number as key and a filler that resets the cheat fields outside test builds. The
 * loss limit and the list of machines aren't bound to one machine's window, so their rows use By
 * directly and get neither key nor filler.
 */
#include "net/packets/lobby/slot/slots.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

namespace session {
namespace {

using namespace packets;

// A machine's window has the machine's number as its key.
template <class Request, class Answer>
RuleOf<Request> Play(const char* name) {
    // The word template is needed before Reply, as the type of the expression depends on Request;
    // without it the compiler would read the < as a comparison.
    RuleOf<Request> rule = By<Request>(name).NoWait().Relayed(kSlot).template Reply<Answer>();
    // KeyIn and Fills change the rule in place; their results are dropped and the named rule is
    // returned.
    rule.template KeyIn<&Request::slot_id>();
    rule.Fills([](Request& request) {
        // Asked at run time for each request: a test build sends the cheat fields just as the
        // caller set them.
        if (Host().Facts().test_build) return;
        // Not every packet has these fields. The requires test is settled for each Request type at
        // compile time, so for a packet without cheat_id the assignment is discarded instead of
        // failing to compile.
        if constexpr (requires { request.cheat_id; }) request.cheat_id = 0;
        // Tested apart from cheat_id, so a packet may have one of the fields without the other.
        if constexpr (requires { request.cheat_syms; }) request.cheat_syms.clear();
    });
    return rule;
}

// A new request that belongs to one machine should go through Play, and its packet needs a slot_id
// member, or KeyIn won't compile. Note that the string of the loss limit row has no "P_" before
// SLOT, unlike its type.
const RequestRules slot_rows{
    Play<P_SLOT_ENTER_REQ, P_SLOT_ENTER_RES>("lcs_P_SLOT_ENTER_REQ"),
    Play<P_SLOT_BET_REQ, P_SLOT_BET_RES>("lcs_P_SLOT_BET_REQ"),
    Play<P_SLOT_BUYIN_REQ, P_SLOT_BUYIN_RES>("lcs_P_SLOT_BUYIN_REQ"),
    Play<P_SLOT_SPIN_REQ, P_SLOT_SPIN_RES>("lcs_P_SLOT_SPIN_REQ"),
    Play<P_SLOT_CHOICE_REQ, P_SLOT_CHOICE_RES>("lcs_P_SLOT_CHOICE_REQ"),
    Play<P_SLOT_SPECIAL_REQ, P_SLOT_SPECIAL_RES>("lcs_P_SLOT_SPECIAL_REQ"),
    Play<P_SLOT_LEAVE_REQ, P_SLOT_LEAVE_RES>("lcs_P_SLOT_LEAVE_REQ"),
    By<P_SLOT_LOSS_LIMIT_REQ>("lcs_SLOT_LOSS_LIMIT_REQ").NoWait().Reply<P_SLOT_LOSS_LIMIT_RES>(),
    By<P_SLOT_INFO_LIST_REQ>("lcs_P_SLOT_INFO_LIST_REQ").Reply<P_SLOT_INFO_LIST_RES>(),
};

}  // namespace
}  // namespace session
