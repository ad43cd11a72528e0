/*
 * Keeps the list of relay sessions and turns relay events into calls of callback_app. AskFor sends
 * the opening of a session; the server's answer comes through OnRelayEvent and brings the remote
 * key that outgoing packets then carry, while incoming ones are matched by the caller's own key.
 * Timers run in Update. Methods copy what they need under _gc_lock and release it before they send
 * or call the application.
 */
#include "net/transport/networker.h"

#include <asio/ip/address_v4.hpp>

#include "net/transport/control_packets.h"
#include "net/transport/option.h"

namespace transport {
namespace {

// From the lowest byte: the four bytes of the address, the number 7 and the port in two bytes each.
std::optional<int64_t> PackAddress(const std::string& ip, int port) {
    std::error_code error;
    const auto address = asio::ip::make_address_v4(ip, error).to_bytes();
    if (error) return std::nullopt;
    // Bytes 1, 2, 3 and 4 with port 80 give 0x0050000704030201. The last byte is widened before
    // the shift: as an int, 128 or more would turn negative and fill the upper half with ones.
    const uint64_t host = address[0] | address[1] << 8 | address[2] << 16 | uint64_t(address[3]) << 24;
    return int64_t(host | uint64_t{7} << 32 | uint64_t(uint16_t(port)) << 48);
}

}  // namespace

Networker::Networker(callback_app& app_, bool check_alive_, std::shared_ptr<const aes256_cbc> aes_)
    : _app(app_), _ls(app_, *this, check_alive_, std::move(aes_)) {}

_e_error Networker::ls_connect() {
    _ls.Connect();
    return _e_error::no_error;
}

// The pointer is good only until the lock is released or the list changes, as the vector may move
// its elements.
tunnel* Networker::find_gc(int64_t gc_key) {
    const auto found = std::find_if(_gc_lists.begin(), _gc_lists.end(),
                                    [&](const tunnel& session) { return session._gc_key == gc_key; });
    return found == _gc_lists.end() ? nullptr : &*found;
}

_e_error Networker::session_create(int64_t gc_key_, const std::string& ip_, int port_) {
    const std::optional<int64_t> address = PackAddress(ip_, port_);
    if (!address) return _e_error::except_domain_to_ip_fail;
    std::lock_guard lock(_gc_lock);
    if (find_gc(gc_key_)) return _e_error::relay_already_created;
    _gc_lists.push_back({._gc_key = gc_key_, ._server_address = *address});
    return _e_error::no_error;
}

_e_error Networker::session_connect(int64_t gc_key_) {
    {
        std::lock_guard lock(_gc_lock);
        tunnel* session = find_gc(gc_key_);
        if (!session) return _e_error::relay_no_gc;
        if (session->_state != _e_state::none) return _e_error::relay_already_connected;
        // Set even if AskFor has to put the question off: Update finds waiting sessions by this
        // state without _is_asked_for.
        session->_state = _e_state::connecting;
    }
    return AskFor(gc_key_);
}

_e_error Networker::AskFor(int64_t gc_key) {
    s_pk_low_connect_to_ls request;
    {
        std::lock_guard lock(_gc_lock);
        tunnel* session = find_gc(gc_key);
        if (!session) return _e_error::relay_no_gc;  // the link has gone
        const auto before = _given_up.find(gc_key);
        if (before != _given_up.end() && before->second > 0) return _e_error::no_error;  // Update asks later
        session->_is_asked_for = true;
        // Until the answer comes, _recv_time holds what is left of the opening time.
        // session_disconnect hands that remainder to _given_up, so giving up after 2 seconds makes
        // the next opening wait 2 seconds less than the full time.
        session->_recv_time = option::_opening_time;
        request._key = gc_key;
        request._server_address = session->_server_address;
    }
    const _e_error result = _ls.send(request);
    if (result != _e_error::no_error) {
        // Resets the session and queues its end. If the failed send has already ended the link,
        // the list is empty and this does nothing.
        session_disconnect(gc_key);
        std::lock_guard lock(_gc_lock);
        _given_up.clear();  // without a link, no answers will come
    }
    return result;
}

_e_error Networker::session_send(int64_t gc_key_, const pk_encoder& packet_) {
    int64_t remote_key = 0;
    {
        std::lock_guard lock(_gc_lock);
        const tunnel* session = find_gc(gc_key_);
        if (!session) return _e_error::relay_no_gc;
        if (session->_state != _e_state::connected) return _e_error::relay_no_connected;
        remote_key = session->_remote_key;
    }
    return _ls.send_relay(remote_key, packet_);
}
void Networker::session_disconnect(int64_t gc_key_) {
    s_pk_low_close close;
    {
        std::lock_guard lock(_gc_lock);
        tunnel* session = find_gc(gc_key_);
        if (!session || session->_state == _e_state::none) return;
        // Key and server address stay and the rest returns to its defaults, so the session can be
        // connected again. The old copy still tells what there is to close.
        const tunnel old = std::exchange(*session, {gc_key_, session->_server_address});
        _ls.PushEvent({._event_type = _e_pk_event::session_disconnect, ._gc_key = gc_key_});
        if (old._state == _e_state::connecting) {
            // The server hasn't named the session yet. It is closed as soon as that happens.
            if (old._is_asked_for) _given_up[gc_key_] = old._recv_time;
            return;
        }
        close._key = old._remote_key;
    }
    _ls.send(close);
}

// Drops the entry and nothing more; telling the server and reporting the end is the work of
// session_disconnect.
bool Networker::session_erase(int64_t gc_key_) {
    std::lock_guard lock(_gc_lock);
    return std::erase_if(_gc_lists, [&](const tunnel& session) { return session._gc_key == gc_key_; }) > 0;
}

void Networker::Update(float delta_time_) {
    _ls.UpdatePingCheck(delta_time_);

    // Keys are collected under the lock and used after it. A failing send can end the link and
    // empty the list, so pointers wouldn't last, while a key that is gone is simply not found.
    std::vector<int64_t> to_ping, silent, waiting;
    {
        std::lock_guard lock(_gc_lock);
        for (auto& [gc_key, seconds] : _given_up) seconds -= delta_time_;
        for (tunnel& session : _gc_lists) {
            session._recv_time -= delta_time_;
            if (session._state == _e_state::connecting && !session._is_asked_for)
                waiting.push_back(session._gc_key);
            if (session._state != _e_state::connected) continue;
            session._send_time -= delta_time_;
            if (session._send_time <= 0) {
                session._send_time = option::_ping_send_time;
                to_ping.push_back(session._remote_key);
            }
            if (session._recv_time <= 0 && _ls.check_alive()) silent.push_back(session._gc_key);
        }
    }
    for (const int64_t remote_key : to_ping) _ls.send_relay(remote_key, s_pk_low_ping());
    for (const int64_t gc_key : silent) session_disconnect(gc_key);
    for (const int64_t gc_key : waiting) AskFor(gc_key);
}

// End calls this with the link's _cs held, so nothing may be sent from here: that would lock _cs
// again. The 1 in _param1 tells the application that the session ended with the link.
void Networker::OnLSDisconnected() {
    std::lock_guard lock(_gc_lock);
    for (const tunnel& session : _gc_lists) {
        if (session._state == _e_state::none) continue;  // never opened, or its end is already reported
        _ls.PushEvent(
            {._event_type = _e_pk_event::session_disconnect, ._gc_key = session._gc_key, ._param1 = 1});
    }
    _gc_lists.clear();
    _given_up.clear();
}

void Networker::OnRelayEvent(const PacketObject& event) {
    if (event._event_type == _e_pk_event::session_disconnect) {
        _app.OnRelayDisconnected(event._gc_key, event._param1 != 0);
        return;
    }
    const PacketHead head = *PacketHead::Read(event._data);
    s_pk_low_connect_res reply;
    s_pk_low_close close;
    if (head.high != kRelaySegment) {
        OnRelayRecv(head, event);
    } else if (head.low == reply.offset && reply.read(event)) {
        OnConnectRes(reply._key, reply._remote_key);
    } else if (head.low == close.offset && close.read(event)) {
        OnClose(close._key);
    }
}

void Networker::OnRelayRecv(const PacketHead& head, const PacketObject& data) {
    {
        std::lock_guard lock(_gc_lock);
        tunnel* session = find_gc(head.relay_key);
        // Until the server has answered the opening, packets with this key are those of an earlier session.
        if (!session || session->_state != _e_state::connected) return;
        session->_recv_time = option::_ping_recv_time;
    }
    _app.OnRelayRecved(head.relay_key, head.high, head.low, data);
}

void Networker::OnConnectRes(int64_t gc_key, int64_t remote_key) {
    if (on_session_connected(gc_key, remote_key)) return void(_app.OnRelayConnected(gc_key));
    s_pk_low_close refusal;
    {
        std::lock_guard lock(_gc_lock);
        // The erase answers 1 if the opening was given up, so one step picks the key to close by
        // and clears the entry, which lets Update ask for a waiting session.
        refusal._key = _given_up.erase(gc_key) ? remote_key : gc_key;
    }
    _ls.send(refusal);
}

bool Networker::on_session_connected(int64_t gc_key, int64_t remote_key) {
    std::lock_guard lock(_gc_lock);
    tunnel* session = find_gc(gc_key);
    // A session not yet asked for can't be the one meant: this is the late answer to an earlier
    // opening with the same key.
    if (!session || session->_state != _e_state::connecting || !session->_is_asked_for) return false;
    session->_state = _e_state::connected;
    session->_remote_key = remote_key;
    session->_recv_time = option::_ping_recv_time;
    return true;
}

// The server ends a session, or refuses to open one.
void Networker::OnClose(int64_t gc_key) {
    {
        std::lock_guard lock(_gc_lock);
        const tunnel* session = find_gc(gc_key);
        // Here, too, a session not yet asked for means that an earlier opening is answered. With
        // its entry gone, the next Update asks for the waiting one.
        if (!session || !session->_is_asked_for) return void(_given_up.erase(gc_key));
    }
    session_disconnect(gc_key);
}

}  // namespace transport
