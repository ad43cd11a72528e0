/*
 * Asks the server for the groups of one service and tells which pushes answer the current
 * question. Send notes the wanted service with each request, and a good reply sets the confirmed
 * one. IsFor holds the wanted service against the one that a push names, or against the confirmed
 * one if it names none.
 */
#include "lobby/model/group_feed.h"

#include <algorithm>

#include "lobby/model/after_login.h"
#include "lobby/model/services.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/session/send.h"

namespace lobby {

void GroupFeed::OnCreated() {
    AfterEachLogin(*this, [this] { readers_.AskAgain(); });
}

void GroupFeed::Start(engine::Tracked* reader, app::Game service, int start, int end) {
    // The values are captured by copy, so the same question can be sent again after a login.
    readers_.Start(reader, [=, this] { Send(service, start, end); });
}

void GroupFeed::Send(app::Game service, int start, int end) {
    wanted_ = service;
    packets::P_RingGame_Group_Info_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.si_no = service;
    session::Send(request);
}

void GroupFeed::End(const engine::Tracked* reader) {
    if (readers_.End(reader)) session::Send(packets::P_RingGame_Group_Info_End_REQ());
}

bool GroupFeed::IsFor(const engine::Tracked* reader,
                      const packets::P_RingGame_Group_Change_INFO& push) const {
    if (!readers_.Serves(reader)) return false;
    // Its groups tell whose it is. An empty one belongs to the start that the server confirmed before it.
    const auto told = std::find_if(push.add_list.begin(), push.add_list.end(),
                                   [](const auto& group) { return ServiceOf(group.si_no).IsRing(); });
    // After a switch from A to B, an empty push counts as A's and is turned down until the server
    // has confirmed B.
    return (told != push.add_list.end() ? told->si_no : confirmed_) == wanted_;
}

// A refusal leaves the confirmed service as it was.
void GroupFeed::OnStarted(const packets::P_RingGame_Group_Info_Start_RES& reply) {
    // A refusal may not name the service.
    if (Succeeded(reply.errCd))
        confirmed_ = reply.si_no;
    else
        Refused.Raise(ServiceOf(reply.si_no).IsRing() ? reply.si_no : wanted_);
}

}  // namespace lobby
