#pragma once

#include <functional>
#include <unordered_map>

#include "net/packets/core/packet.h"
#include "sandbox/link/link.h"

namespace sandbox {

class Receiver;
class World;

// Reads a request, whichever way it came.
bool Read(const Packet& packet, packets::Packet& request);

enum class Outcome { answered, refused, unreadable, unknown };

// Sees to it that every request gets its reply. `answer` tries the rows; what they don't know is logged as
// an error, and gets a reply that repeats the fields it shares with the request, and has no others.
void AnswerAnyway(World& world, Receiver& from, const Packet& packet, const std::function<Outcome()>& answer);

// Whether there is a row for the request, in any context.
bool HasAnswer(uint32_t request);
void NoteAnswer(uint32_t request, bool is_second);  // throws for a second row in one context

template <class Request, class Function>
struct AnswerTo {
    Function function;
};
template <class Request, class Function>
AnswerTo<Request, Function> Answer(Function function) {
    return {std::move(function)};
}

// How requests are answered: one row for each, in any file. The last thing in `Context` is the one who asks,
// and gets what the function returns:
//
//     const Answers<User> rows{
//         Answer<P_Get_Balance_REQ>([](User& user, const auto& request) {
//             P_Get_Balance_RES reply;
//             ...
//             return reply;
//         }),
//     };
//
// A function that has more to send than its reply sends everything itself and returns nothing.
template <class... Context>
class Answers {
public:
    template <class... Requests, class... Functions>
    explicit Answers(const AnswerTo<Requests, Functions>&... answers) {
        (Add(answers), ...);
    }

    static Outcome Run(const Packet& packet, Context&... context) {
        const auto row = Rows().find(packets::Pid(packet.segment, packet.offset));
        if (row == Rows().end()) return Outcome::unknown;
        return row->second(packet, context...) ? Outcome::answered : Outcome::unreadable;
    }

private:
    using Row = std::function<bool(const Packet&, Context&...)>;

    static std::unordered_map<uint32_t, Row>& Rows() {
        static std::unordered_map<uint32_t, Row> rows;
        return rows;
    }

    template <class Request, class Function>
    static void Add(const AnswerTo<Request, Function>& answer) {
        NoteAnswer(Request::kPid, Rows().contains(Request::kPid));
        Rows()[Request::kPid] = [function = answer.function](const Packet& packet, Context&... context) {
            Request request;
            if (!Read(packet, request)) return false;
            if constexpr (std::is_void_v<decltype(function(context..., std::as_const(request)))>) {
                function(context..., std::as_const(request));
            } else {
                const auto reply = function(context..., std::as_const(request));
                std::get<sizeof...(Context) - 1>(std::tie(context...)).Send(reply);
            }
            return true;
        };
    }
};

}  // namespace sandbox
