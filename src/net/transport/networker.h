#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "net/transport/callbacks.h"
#include "net/transport/error.h"
#include "net/transport/ls_handler.h"
#include "net/transport/tunnel.h"

namespace transport {

// The way to the servers: one link to the lobby server, and relay sessions to game servers inside it. Each
// session has a key of the caller's choice.
//
// Everything here is for the main thread and never waits for the network. What happens comes to callback_app,
// one event per PopPacket.
class Networker final : callback_net {
public:
    // With `check_alive_`, a link or session from which nothing comes for two minutes ends.
    Networker(callback_app& app_, bool check_alive_, std::shared_ptr<const aes256_cbc> aes_);

    void ls_create(std::string ip_, int port_) { _ls.set_sv_info(std::move(ip_), port_); }
    _e_error ls_connect();
    void ls_disconnect() { _ls.Disconnect(); }
    _e_error ls_send(const pk_encoder& packet_) { return _ls.send(packet_); }

    // Once per frame, before its first PopPacket. In seconds of real time.
    void Update(float delta_time_);
    bool HasEvent() { return _ls.HasEvent(); }
    void PopPacket() { _ls.PopPacket(); }

    // The address has to be an IPv4 literal.
    _e_error session_create(int64_t gc_key_, const std::string& ip_, int port_);
    _e_error session_connect(int64_t gc_key_);
    _e_error session_send(int64_t gc_key_, const pk_encoder& packet_);
    void session_disconnect(int64_t gc_key_);
    bool session_erase(int64_t gc_key_);

private:
    void OnRelayEvent(const PacketObject& event) override;
    void OnLSDisconnected() override;

    void OnRelayRecv(const PacketHead& head, const PacketObject& data);
    _e_error AskFor(int64_t gc_key);
    void OnConnectRes(int64_t gc_key, int64_t remote_key);
    bool on_session_connected(int64_t gc_key, int64_t remote_key);
    void OnClose(int64_t gc_key);
    tunnel* find_gc(int64_t gc_key);  // under the lock; nothing if there is no such session

    callback_app& _app;

    // Never held while sending: a failed send ends the link, and that empties the list.
    std::mutex _gc_lock;
    std::vector<tunnel> _gc_lists;
    // Openings that were given up before the server had answered, and for how many seconds the next session
    // with that key waits for the answer. That names nothing but the key, and the server may not take a
    // second opening beside the first.
    std::map<int64_t, float> _given_up;

    ls_handler _ls;  // last: its thread uses the rest until it is gone
};

}  // namespace transport
