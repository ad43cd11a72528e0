#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/process_role.h"
#include "commands/boxes.h"
#include "engine/data/json.h"
#include "net/packets/core/json.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/session/send.h"
#include "slots/host/play/my_info.h"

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

// That the play can't go on. `leave` leads the player out.
inline void TellEnd(std::string text, std::function<void()> leave, std::string title = {}) {
    KRVSlotMyInfo::isOver = true;
    commands::Tell(std::move(text), std::move(leave), std::move(title));
}
inline void TellEndTerm(std::string_view term, std::function<void()> leave) {
    TellEnd(engine::Terms::Text(term), std::move(leave));
}

// Why nobody can play now.
inline const char* TermOfRefusal(packets::_e_lcs_err_t error) {
    switch (error) {
        case packets::_e_lcs_err_t::slot_under_maintenance_error:
            return "slot_maintenance_txt";
        case packets::_e_lcs_err_t::slot_cant_play_id_error:
            return "slot_del_error_play";
        case packets::_e_lcs_err_t::slot_loss_other_games_error:
            return "slot_loss_other_games_error";
        default:
            return "slot_play_error";
    }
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
