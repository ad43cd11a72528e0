/*
 * Takes the link one way, from Connecting through Connected to Closed. The constructor starts
 * connecting, and Poll turns socket events into callbacks. A socket or peer that couldn't be made
 * is reported by the first Poll, through Lose.
 */
#include "pc/channel/link_client.h"

#include "engine/base/log.h"
#include "pc/channel/link_socket.h"

namespace pc {

LinkClient::LinkClient(uint16_t port, std::string token, std::chrono::milliseconds patience)
    : token_(std::move(token)), socket_(LinkSocket::Open(0, 1, patience)) {
    if (socket_) lobby_ = socket_->Connect(port);
}

LinkClient::~LinkClient() = default;

void LinkClient::Poll() {
    // The state is tested before each event because a handler may call Close, which frees the
    // socket that NextEvent needs.
    for (int count = 0; state_ != State::Closed && count < LinkSocket::kEventsInOnePoll; ++count) {
        if (!lobby_) return Lose();
        const auto event = socket_->NextEvent();
        if (!event) return;
        // Once the lobby's place is free, anybody can connect to this socket; so the first end is final.
        if (event->kind == LinkEvent::Kind::Closed) return Lose();
        if (event->kind == LinkEvent::Kind::Connected) {
            state_ = State::Connected;
            if (on_connected) engine::RunGuarded("LinkClient::on_connected", on_connected);
        } else if (const auto message = LinkSocket::Read(event->Bytes()); message && on_message) {
            engine::RunGuarded("LinkClient::on_message", [&] { on_message(*message); });
        }
    }
}

bool LinkClient::Send(LinkMessage message) {
    if (!IsConnected() || !socket_->Send(lobby_, message, token_)) return false;
    // Cleared only after a successful send, so a failed first message leaves the token for the
    // next one.
    token_.clear();
    return true;
}

void LinkClient::Close() {
    state_ = State::Closed;
    lobby_ = nullptr;
    socket_.reset();
}

void LinkClient::Lose() {
    Close();
    if (on_lost) engine::RunGuarded("LinkClient::on_lost", on_lost);
}

}  // namespace pc
