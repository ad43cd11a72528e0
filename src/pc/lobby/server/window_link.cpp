/*
 * Passes frames to the windows' link server and turns what arrives there into typed messages for
 * on_message. The owner must set on_message and on_lost before a message or a loss can arrive,
 * since calling an empty std::function throws.
 */
#include "pc/lobby/server/window_link.h"

#include "engine/base/log.h"
#include "pc/channel/child_processes.h"
#include "studio/debug.h"

namespace pc {
namespace {

constexpr uint16_t MAXPORT = 9999;  // itself is never tried

}  // namespace

WindowLink::WindowLink(ChildProcesses& children)
    : server_([&children](std::string_view token) { return children.Redeem(token); }) {
    server_.on_message = [this](ConnectionId from, LinkMessage message) { Receive(from, message); };
    server_.on_lost = [this](ConnectionId connection, ProcessId process) {
        studio::QNDebug::Log("PCLobbyNetworkManager", "[Lobby]Disconnect Client connectionId[{}]",
                             connection);
        on_lost(process);
    };
}

std::optional<uint16_t> WindowLink::Listen(uint16_t first_port) {
    // Port() is asked because the server may have ended up on a later port than first_port.
    return server_.Listen(first_port, MAXPORT - 1) ? std::optional(server_.Port()) : std::nullopt;
}

bool WindowLink::Send(ConnectionId to, const Frame& frame) {
    return server_.Send(to, {TypeOfFrame(frame), BodyOfFrame(frame)});
}

void WindowLink::Close(ProcessId process) {
    if (const auto connection = server_.ConnectionOf(process)) server_.Close(*connection);
}

void WindowLink::Receive(ConnectionId from, LinkMessage message) {
    // A body that can't be read is logged and dropped, without closing the connection. The sender
    // is known by its connection, not by anything in the message.
    if (const auto read = Read(message.type, message.body, Direction::kToLobby))
        on_message(*server_.ProcessOf(from), from, *read);
    else
        engine::LogError("PCLobbyNetworkManager: can't read a window's message of type {:08x}", message.type);
}

}  // namespace pc
