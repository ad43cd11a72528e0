// A window's end of the link to the lobby.
//
//   LinkClient client(port, TakeLaunchToken().value_or(""));
//   client.on_connected = [&] { client.Send(hello); };
//   client.Poll();  // every frame
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "pc/channel/link_message.h"

struct _ENetPeer;

namespace pc {

class LinkSocket;

// It connects once. Its token is good for one connection, so a lost link stays lost. Main thread only.
class LinkClient {
public:
    LinkClient(uint16_t port, std::string token, std::chrono::milliseconds patience = kLinkPatience);
    ~LinkClient();

    // Called inside Poll only. They may call anything here; what they throw is logged and drops nothing.
    std::function<void()> on_connected;
    std::function<void(LinkMessage)> on_message;
    std::function<void()> on_lost;  // once, also when it never connected or was refused; not after Close

    void Poll();
    bool IsConnected() const { return state_ == State::Connected; }

    // False unless connected. The first message carries the token: the lobby sends nothing before it.
    bool Send(LinkMessage message);
    // What was sent before still arrives, unless more than 64 KB of it are waiting.
    void Close();

private:
    enum class State { Connecting, Connected, Closed };

    void Lose();

    State state_ = State::Connecting;
    std::string token_;  // empty once it is sent
    std::unique_ptr<LinkSocket> socket_;
    _ENetPeer* lobby_ = nullptr;
};

}  // namespace pc
