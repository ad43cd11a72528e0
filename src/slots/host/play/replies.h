#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/process_role.h"
#include "engine/data/json.h"
#include "net/packets/core/json.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/session/send.h"

// Questions to the slot server, and what it answers.
namespace slots {

constexpr double kPatience = 20;  // seconds for an answer

// Who waits for a reply of this kind in a window of the PC program. There the lobby asks the server, and
// passes the answer on.
template <class Reply>
inline session::Handler WaitingForReply;

// The handler takes the reply, or null where it can't be read. It also gets every later reply of that kind.
template <class Request, class Owner, class Reply>
void Ask(Request request, Owner* owner, void (Owner::*handler)(const Reply*)) {
    if (!app::ProcessRole::isMultiClient) return session::Send(request, owner, handler);
    WaitingForReply<Reply> = session::HandlerOf(owner, handler);
    session::Send(request);
}

// The machine's record in a reply's text. Nothing, with a line in the log, for a text that holds none.
template <class Record>
std::optional<Record> ReadResult(std::string_view text) {
    const std::optional<engine::Json> json = engine::ParseJson(text, "the slot server's result");
    if (!json || !json->is_object() || !json->contains("data")) return {};
    return packets::FromJson<Record>(json->at("data"));
}

// A long result comes in several replies.
class ResultPieces {
public:
    // The whole text, once the last piece is there.
    std::optional<std::string> Add(const packets::P_SLOT_SPIN_RES& reply) {
        switch (reply.state) {
            case packets::_e_state::start_end:
                return reply.res_json;
            case packets::_e_state::start:
                text_ = reply.res_json;
                return {};
            case packets::_e_state::proceeding:
                text_ += reply.res_json;
                return {};
            case packets::_e_state::end:
                return text_ += reply.res_json;
            default:
                return {};
        }
    }

private:
    std::string text_;
};

}  // namespace slots
