#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <typeinfo>

#include "engine/core/ref.h"
#include "net/session/request_rule.h"

// Requests to the servers. Fill the packet's record and send it; its row in requests/ says how it travels.
//
//     Send(P_Get_Card_List_REQ{});
//
//     P_Banner_REQ request;
//     request.site = site;
//     Send(request, this, &HomePage::OnBanner);          void OnBanner(const P_Banner_RES& reply);
//     Send(request, this, [=, this](const P_Banner_RES& reply) { ... });
//
//     SendTo(gc_key, request);                           to the game server of a table
//
// The reply never comes inside the call. The handler gets every later reply of that kind too, asked for or
// not, until another call for the same reply takes its place; a call without handler leaves none. It is
// skipped once its owner is gone. The overlay of the request is hidden before it is called.
//
// A handler that takes a pointer also hears of a reply that can't be read: it gets null.
namespace session {

constexpr packets::int64 kLobby = -1;  // the lobby server, where a table's key may stand

struct Handler {
    packets::uint32 reply = 0;  // the declared id of the packet that it takes
    engine::Ref<engine::Tracked> owner;
    std::function<void(const std::shared_ptr<const packets::Packet>&)> call;  // null: it can't be read
};

// To the lobby server for kLobby, else to the game server of that table.
void SendRequest(packets::int64 gc_key, packets::Packet& request, packets::uint32 id, const Handler* handler,
                 bool quiet);

// The parameter of a callable object.
template <class Call>
struct ReplyOf : ReplyOf<decltype(&Call::operator())> {};
template <class Class, class Parameter>
struct ReplyOf<void (Class::*)(Parameter) const> {
    using Type = std::remove_const_t<std::remove_pointer_t<std::remove_cvref_t<Parameter>>>;
    static constexpr bool kPointer = std::is_pointer_v<Parameter>;
};
template <class Class, class Parameter>
struct ReplyOf<void (Class::*)(Parameter)> : ReplyOf<void (Class::*)(Parameter) const> {};

// A kind of reply is waited for in one way: a handler of Send would take the answer that AskInTurn waits for.
// The program doesn't start with a mixture.
enum class WayToWait { Handler, InTurn };
bool DeclareWay(const std::type_info& reply, WayToWait way);
template <class Reply, WayToWait way>
inline const bool declared_way = DeclareWay(typeid(Reply), way);

template <class Call>
Handler HandlerOf(engine::Tracked* owner, Call call) {
    using Reply = typename ReplyOf<Call>::Type;
    return {Reply::kPid, owner, [call = std::move(call)](const auto& packet) {
                const Reply* reply = static_cast<const Reply*>(packet.get());
                if constexpr (ReplyOf<Call>::kPointer)
                    call(reply);
                else if (reply)
                    call(*reply);
            }};
}
template <class Owner, class Base, class Reply>
Handler HandlerOf(Owner* owner, void (Base::*operation)(Reply)) {
    return HandlerOf(static_cast<engine::Tracked*>(owner),
                     [owner, operation](Reply reply) { (owner->*operation)(reply); });
}

template <class Request>
void Send(Request request) {
    SendRequest(kLobby, request, Request::kPid, nullptr, false);
}
template <class Request, class Owner, class Call>
void Send(Request request, Owner* owner, Call call, bool quiet = false) {
    static_cast<void>(&declared_way<typename ReplyOf<Call>::Type, WayToWait::Handler>);
    const Handler handler = HandlerOf(owner, std::move(call));
    SendRequest(kLobby, request, Request::kPid, &handler, quiet);
}
// Without the overlay.
template <class Request>
void SendQuietly(Request request) {
    SendRequest(kLobby, request, Request::kPid, nullptr, true);
}
template <class Request, class Owner, class Call>
void SendQuietly(Request request, Owner* owner, Call call) {
    Send(std::move(request), owner, std::move(call), true);
}
template <class Request>
void SendTo(packets::int64 gc_key, Request request) {
    SendRequest(gc_key, request, Request::kPid, nullptr, false);
}

}  // namespace session
