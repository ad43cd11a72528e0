/*
 * Runs a link from name lookup to its end. Resolve, OnConnect and a Receive loop follow each other
 * on the worker's io_context; the first packet sent asks for key numbers, and the answer switches
 * both directions to new keys and makes the link usable. Outgoing packets are scrambled into
 * send_buf under _cs, and a single Send loop writes them out. Received packets and changes of the
 * link are queued and reach the application through PopPacket.
 */
#include "net/transport/ls_handler.h"

#include <fmt/core.h>
#include <netinet/tcp.h>

#include <asio/connect.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/write.hpp>

#include "net/transport/control_packets.h"
#include "net/transport/custom_exception.h"
#include "net/transport/in_process_links.h"
#include "net/transport/option.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"

namespace transport {

using asio::ip::tcp;

// The work guard keeps run() from returning while there is no link, so one thread serves link
// after link. The in_process pointer is taken once, at construction: an InProcessLinks made later
// doesn't change this handler.
struct ls_handler::Worker {
    asio::io_context io{1};
    asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
    int resolving = 0;  // names being looked up
    InProcessLinks* const in_process = InProcessLinks::current;
    std::thread thread;  // none for links in the process
};

size_t InProcessLinks::Poll() {
    size_t steps = 0;
    for (asio::io_context* worker : workers) steps += worker->poll();
    return steps;
}

// Each pending step holds a LinkRef, so the socket and the buffers that asio reads or writes stay
// alive until the last step is done, even after End has dropped _link.
struct ls_handler::Link {
    explicit Link(asio::io_context& io) : resolver(io), socket(io) {}

    // For the worker thread only.
    tcp::resolver resolver;
    tcp::socket socket;
    VXRecvBuffer vx_recv;
    std::array<uint8_t, option::Init_Buffer_Size> recv_unit;
    ByteList on_the_way;  // what the socket is sending

    // For any thread, under the handler's lock.
    _e_state state = _e_state::connecting;
    VXSendBuffer vx_send;
    ByteList send_buf;  // frames that go out next
    bool sending = false;
};

namespace {

// A link whose packets are all lost on their way ends with an error, too, and not only one that the peer
// closes. Where the system knows no such option, it takes longer.
void SetPatience(tcp::socket& socket) {
    const struct {
        int level, name, value;
    } wishes[] = {
        {SOL_SOCKET, SO_KEEPALIVE, 1},
        {IPPROTO_TCP, TCP_KEEPIDLE, option::_quiet_time},
        {IPPROTO_TCP, TCP_KEEPINTVL, option::_quiet_ask_time},
        {IPPROTO_TCP, TCP_USER_TIMEOUT, option::_unanswered_time * 1000},
    };
    for (const auto& [level, name, value] : wishes)
        setsockopt(socket.native_handle(), level, name, &value, sizeof value);
}

// A packet of the lobby server's own, and none about a session.
bool IsFromLobby(const PacketObject& event) {
    if (event._event_type != _e_pk_event::recv_packet) return false;
    const PacketHead head = *PacketHead::Read(event._data);
    return head.kind == PacketHead::kDirect && head.high != kRelaySegment;
}

}  // namespace

ls_handler::ls_handler(callback_app& app_, callback_net& net_, bool check_alive_,
                       std::shared_ptr<const aes256_cbc> aes_)
    : _app(app_),
      _net(net_),
      _check_alive(check_alive_),
      _aes(std::move(aes_)),
      _worker(std::make_unique<Worker>()) {
    if (_worker->in_process)
        _worker->in_process->workers.push_back(&_worker->io);
    else
        _worker->thread = std::thread([&io = _worker->io] { io.run(); });
}

ls_handler::~ls_handler() {
    // After the join, or once Poll no longer knows this io_context, no step can run any more. So
    // _link and the count of lookups can be used below without a lock.
    _worker->io.stop();
    if (_worker->in_process)
        std::erase(_worker->in_process->workers, &_worker->io);
    else
        _worker->thread.join();
    _link.reset();
    // A name that is still being looked up holds the worker's end back, maybe for many seconds.
    if (_worker->resolving > 0) std::thread([worker = std::move(_worker)] {}).detach();
}

void ls_handler::set_sv_info(std::string ip_, int port_) {
    _ip = std::move(ip_);
    // A name of 9 characters followed by NULs is cut at 8 + 1 = 9. With nothing but NULs,
    // find_last_not_of answers npos, which wraps to 0 and empties the string.
    _ip.erase(_ip.find_last_not_of('\0') + 1);
    _port = port_;
}

void ls_handler::Connect() {
    std::unique_lock lock(_cs);
    if (_link) {
        lock.unlock();
        return _app.OnErrorLog("already connect call.");
    }
    _link = std::make_shared<Link>(_worker->io);
    _connect_time = option::_connect_time;
    // Address and port go along as copies, since set_sv_info may change the members while the
    // worker still uses the old ones.
    asio::post(_worker->io, [this, link = _link, ip = _ip, port = _port] { Resolve(link, ip, port); });
}

void ls_handler::Resolve(const LinkRef& link, const std::string& ip, int port) {
    const auto on_connect = [this, link](std::error_code error, const tcp::endpoint&) {
        if (!error) return OnConnect(link);
        End(link, fmt::format("Networker::OnConnect Error(Error:{})", error.message()));
    };
    if (_worker->in_process) {
        if (!IsCurrent(link)) return;
        std::error_code error = asio::error::connection_refused;
        const int socket = _worker->in_process->connect(port);
        if (socket >= 0) link->socket.assign(tcp::v4(), socket, error);
        return on_connect(error, {});
    }
    const auto on_resolve = [this, link, ip, on_connect](std::error_code error, const auto& addresses) {
        // Counted down even for a link that has ended, because the destructor goes by this count
        // when it decides whether destroying the worker could take long.
        --_worker->resolving;
        if (error) {
            End(link, fmt::format("GetHostAddresses func error. domain:{} err:{}", ip, error.message()));
        } else if (IsCurrent(link)) {
            asio::async_connect(link->socket, addresses, on_connect);
        }
    };
    ++_worker->resolving;
    link->resolver.async_resolve(ip, std::to_string(port), tcp::resolver::numeric_service, on_resolve);
}

void ls_handler::OnConnect(const LinkRef& link) {
    std::error_code ignored;  // without the option packets are slower, nothing else
    link->socket.set_option(tcp::no_delay(true), ignored);
    SetPatience(link->socket);

    ByteList request;
    MPCS_SecretNumReq().write(request, _aes.get());
    {
        std::lock_guard lock(_cs);
        // The main thread may have ended the link meanwhile; then nothing is asked and no Receive
        // loop starts.
        if (link != _link) return;
        QueueFrame(link, request);
    }
    Receive(link);
}

void ls_handler::Receive(const LinkRef& link) {
    // Bytes still waiting in vx_recv lessen the next read: with a unit of 1000 bytes and 300
    // waiting, at most 700 are read.
    const size_t room = link->recv_unit.size() - link->vx_recv.Waiting();
    link->socket.async_read_some(
        asio::buffer(link->recv_unit, room), [this, link](std::error_code error, size_t size) {
            if (!error) return OnReceive(link, size);
            End(link, fmt::format("OnReceive Error(Error:{}, RecvBytes:{}, state:{})", error.message(), size,
                                  ToString(link->state)));
        });
}

void ls_handler::OnReceive(const LinkRef& link, size_t size) {
    // An exception that left this step would come out of run() and end the process. Caught here,
    // it ends only the link, and no further read is started.
    try {
        link->vx_recv.AddRecvData({link->recv_unit.data(), size});
        while (link->vx_recv.EndReadWaiting()) OnPacket(link, link->vx_recv.recvPacketData());
    } catch (const std::exception& error) {
        return End(link, error.what());
    }
    Receive(link);
}

// Sorts packets three ways: the key answer is used at once, a ping only renews the time limit on
// silence, and everything else renews it and becomes an event.
void ls_handler::OnPacket(const LinkRef& link, Bytes packet) {
    PacketObject event = PacketObject::Received(packet, _aes.get());
    const auto is = [head = *PacketHead::Read(event._data)](const pk_encoder& expected) {
        return head.kind == PacketHead::kDirect && head.high == expected.high && head.low == expected.low;
    };
    if (is(MPSC_SecretNumRes())) return OnSecretNumRes(link, event);

    std::lock_guard lock(_cs);
    if (link != _link) return;
    _real_recv_ping_time = option::_ping_recv_time;
    if (!is(VXD_AlivePing())) PushEvent(std::move(event));
}

// Here and not when the main thread gets to it: frames under the new keys may stand right behind this one.
void ls_handler::OnSecretNumRes(const LinkRef& link, const PacketObject& data) {
    // Read without the lock: the state is written only further down here, on this same worker
    // thread.
    if (link->state != _e_state::connecting) return;  // a running link keeps its keys
    MPSC_SecretNumRes reply;
    if (!reply.read(data)) throw CustomException("OnSecretNumRes read Error!");
    ByteList confirmation;
    MPCS_SecretCLRPT().write(confirmation, _aes.get());

    std::lock_guard lock(_cs);
    if (link != _link) return;
    const auto& n = reply.dwSecretNum;
    // Both directions switch before the confirmation is queued, so that is the first frame sent
    // under the new keys. No packet of the main thread can slip in between: SendData refuses until
    // the state is connected, which is set under this same lock.
    link->vx_recv.SetState(n[0], n[1], n[2], n[7]);
    link->vx_send.SetState(n[3], n[4], n[5], n[6]);
    QueueFrame(link, confirmation);
    link->state = _e_state::connected;
    // Zero makes the next UpdatePingCheck send a ping at once.
    _real_send_ping_time = 0;
    _real_recv_ping_time = option::_ping_recv_time;
    PushEvent({._event_type = _e_pk_event::ls_connect});
}

// Scrambling and appending happen under one lock, because the receiver has to unscramble the
// frames in the very order in which the lanes were used.
_e_error ls_handler::QueueFrame(const LinkRef& link, Bytes packet) {
    if (!link->vx_send.ScramblePacket(packet, link->send_buf)) return _e_error::send_scramble_fail;
    // While a send is under way, frames gather and go out together with the next.
    if (!link->sending) asio::post(_worker->io, [this, link] { Send(link); });
    link->sending = true;
    return _e_error::no_error;
}

void ls_handler::Send(const LinkRef& link) {
    // Emptied before the swap, or the bytes just sent would return to send_buf and go out twice.
    link->on_the_way.clear();
    {
        std::lock_guard lock(_cs);
        link->on_the_way.swap(link->send_buf);
        // Cleared under the same lock that shows the buffer empty: a packet queued a moment later
        // finds no loop running and posts a new one.
        link->sending = !link->on_the_way.empty();
        if (!link->sending) return;
    }
    asio::async_write(link->socket, asio::buffer(link->on_the_way),
                      [this, link](std::error_code error, size_t size) {
                          if (!error) return Send(link);
                          End(link, fmt::format("OnSend Error(Error:{}, SentBytes:{}, state:{})",
                                                error.message(), size, ToString(link->state)));
                      });
}

bool ls_handler::IsCurrent(const LinkRef& link) {
    std::lock_guard lock(_cs);
    return link == _link;
}

void ls_handler::Disconnect() {
    std::unique_lock lock(_cs);
    const LinkRef link = _link;
    lock.unlock();
    // The empty reason marks our own wish: nothing is logged and no last word is kept.
    if (link) End(link, "");
}

// The first to notice wins: later steps of the same link no longer match _link and do nothing, so
// its end is reported once. OnLSDisconnected queues the ends of the sessions before the link's own
// is queued.
void ls_handler::End(const LinkRef& link, std::string reason) {
    std::lock_guard lock(_cs);
    if (link != _link) return;
    _link = nullptr;
    // Socket and resolver belong to the worker thread, so closing is posted there. Steps still
    // pending then finish with an error and call End, which ignores them.
    asio::post(_worker->io, [link] {
        std::error_code ignored;  // the link may have ended because the socket is gone
        link->resolver.cancel();
        link->socket.close(ignored);
    });
    ForgetReceived(!reason.empty());
    _net.OnLSDisconnected();
    PushEvent({._event_type = _e_pk_event::ls_disconnect, ._reason = std::move(reason)});
}

// What was received and not yet delivered is lost with the link. How links and sessions ended is not; nor is
// the server's last word, if the link didn't end by our own wish: it may say why.
void ls_handler::ForgetReceived(bool but_last_word) {
    std::lock_guard lock(_queue_lock);
    std::optional<PacketObject> last_word;
    const auto last = std::find_if(_just_received.rbegin(), _just_received.rend(), IsFromLobby);
    if (but_last_word && last != _just_received.rend()) last_word = std::move(*last);
    // An undelivered ls_connect goes too. With a last word kept, the queue session end, lobby
    // packet A, relay packet B, lobby packet C becomes session end, C.
    std::erase_if(_just_received, [](const PacketObject& event) {
        return event._event_type != _e_pk_event::ls_disconnect &&
               event._event_type != _e_pk_event::session_disconnect;
    });
    if (last_word) _just_received.push_back(std::move(*last_word));
}

_e_error ls_handler::send(const pk_encoder& packet_) { return SendData(packet_, nullptr); }
_e_error ls_handler::send_relay(int64_t key_, const pk_encoder& packet_) { return SendData(packet_, &key_); }

_e_error ls_handler::SendData(const pk_encoder& packet, const int64_t* relay_key) {
    std::unique_lock lock(_cs);
    const LinkRef link = _link;
    if (!link || link->state != _e_state::connected) return _e_error::not_connected;
    lock.unlock();

    if (packet.high != kLinkSegment && packet.high != kRelaySegment) {
        _app.OnPacketLog(fmt::format("SendPacket H:{} L:{}", packet.high, packet.low));
    }
    ByteList bytes;
    const bool written =
        relay_key ? packet.relay_write(*relay_key, bytes, _aes.get()) : packet.write(bytes, _aes.get());
    // The packet was written without the lock, so the link may have ended or been replaced
    // meanwhile. A new link must not get a packet meant for the old one.
    lock.lock();
    if (link != _link) return _e_error::not_connected;
    const _e_error result = written ? QueueFrame(link, bytes) : _e_error::send_make;
    lock.unlock();

    if (result != _e_error::no_error) {
        End(link,
            fmt::format("SendPacket Error! H:{} L:{} err:{}", packet.high, packet.low, ToString(result)));
    }
    return result;
}

void ls_handler::UpdatePingCheck(float fDeltaTime) {
    std::unique_lock lock(_cs);
    const LinkRef link = _link;
    if (!link) return;
    if (link->state == _e_state::connecting) {
        // The limit covers lookup, connection and key exchange together, since the state stays
        // connecting until the key numbers have come.
        _connect_time -= fDeltaTime;
        const bool too_late = _connect_time <= 0;
        lock.unlock();
        if (too_late) End(link, "Networker::OnConnect Error(Error:TimedOut)");
        return;
    }
    _real_send_ping_time -= fDeltaTime;
    _real_recv_ping_time -= fDeltaTime;
    const bool ping = _real_send_ping_time <= 0;
    const bool silent = _check_alive && _real_recv_ping_time <= 0;
    if (ping) _real_send_ping_time = option::_ping_send_time;
    // Both send and End lock _cs themselves. If a failed ping has already ended the link, the End
    // below finds that it is no longer current and does nothing.
    lock.unlock();
    if (ping) send(VXD_AlivePing());
    if (silent) End(link, "nothing received for too long");
}

void ls_handler::PushEvent(PacketObject event) {
    std::lock_guard lock(_queue_lock);
    _just_received.push_back(std::move(event));
}

bool ls_handler::HasEvent() {
    std::lock_guard lock(_queue_lock);
    return !_just_received.empty();
}

void ls_handler::PopPacket() {
    std::unique_lock lock(_queue_lock);
    if (_just_received.empty()) return;
    // Taken out and unlocked before delivery, so a callback may call in here again and the worker
    // can go on queueing meanwhile.
    const PacketObject event = std::move(_just_received.front());
    _just_received.pop_front();
    lock.unlock();
    Process(event);
}

void ls_handler::Process(const PacketObject& event) {
    if (event._event_type == _e_pk_event::ls_connect) return _app.OnConnected();
    if (event._event_type == _e_pk_event::ls_disconnect) {
        if (!event._reason.empty()) _app.OnErrorLog(event._reason);
        return _app.OnDisconnected();
    }
    if (IsFromLobby(event)) {
        const PacketHead head = *PacketHead::Read(event._data);
        _app.OnRecved(head.high, head.low, event);
        return;
    }
    _net.OnRelayEvent(event);
}

}  // namespace transport
