/*
 * Collects the functions that features register through Greeting, and runs them in turn to fill
 * one list whenever a client asks for its pop-ups.
 */
#include "sandbox/lobby/greetings.h"

#include "net/packets/lobby/system/inbox.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/user.h"

namespace sandbox {
namespace {

using Add = void (*)(User&, Greeting::List&);

std::vector<Add>& AllGreetings() {
    // Created on first use, so a Greeting in another file can register before this file's own
    // statics exist.
    static std::vector<Add> all;
    return all;
}

const Answers<User> greetings_rows{
    Answer<packets::P_PupUpList_REQ>([](User& user, const packets::P_PupUpList_REQ&) {
        packets::P_PupUpList_RES reply;
        for (const Add add : AllGreetings()) add(user, reply.data_list);
        return reply;
    }),
};

}  // namespace

Greeting::Greeting(void (*add)(User& user, List& list)) { AllGreetings().push_back(add); }

}  // namespace sandbox
