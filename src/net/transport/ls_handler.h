#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <string>

#include "net/transport/callbacks.h"
#include "net/transport/error.h"
#include "net/transport/packet_object.h"
#include "net/transport/state.h"

namespace transport {

// The one TCP link to the lobby server.
//
// Sockets live on a worker thread; everything public is for the main thread. Each connect makes a Link of its
// own, and whatever a worker step finds to report counts only while its Link is the current one: a late step
// of an old link can't touch the next.
class ls_handler {
public:
    ls_handler(callback_app& app_, callback_net& net_, bool check_alive_,
               std::shared_ptr<const aes256_cbc> aes_);
    ~ls_handler();

    void set_sv_info(std::string ip_, int port_);
    bool check_alive() const { return _check_alive; }

    // Starts connecting. The outcome comes as an event.
    void Connect();
    void Disconnect();

    _e_error send(const pk_encoder& packet_);
    _e_error send_relay(int64_t key_, const pk_encoder& packet_);

    // Once per frame: pings, and the limit on connecting. In seconds of real time.
    void UpdatePingCheck(float fDeltaTime);
    bool HasEvent();
    // Delivers the next event, if one waits.
    void PopPacket();

    void PushEvent(PacketObject event);

private:
    struct Worker;
    struct Link;
    using LinkRef = std::shared_ptr<Link>;

    // Steps of a link, on the worker thread.
    void Resolve(const LinkRef& link, const std::string& ip, int port);
    void OnConnect(const LinkRef& link);
    void Receive(const LinkRef& link);
    void OnReceive(const LinkRef& link, size_t size);
    void OnPacket(const LinkRef& link, Bytes packet);
    void OnSecretNumRes(const LinkRef& link, const PacketObject& data);
    void Send(const LinkRef& link);

    bool IsCurrent(const LinkRef& link);
    // Ends this link if it is the current one. The reason goes to the error log.
    void End(const LinkRef& link, std::string reason);
    void ForgetReceived(bool but_last_word);

    _e_error SendData(const pk_encoder& packet, const int64_t* relay_key);
    // Puts a packet into a frame and has it sent. Call it under the lock.
    _e_error QueueFrame(const LinkRef& link, Bytes packet);

    void Process(const PacketObject& event);

    callback_app& _app;
    callback_net& _net;
    const bool _check_alive;
    const std::shared_ptr<const aes256_cbc> _aes;
    std::string _ip;
    int _port = 0;

    // Who needs several locks takes this one first, then that of the relay sessions, then the queue's.
    std::mutex _cs;
    LinkRef _link;  // none while there is no link
    float _connect_time = 0;
    float _real_send_ping_time = 0;
    float _real_recv_ping_time = 0;

    std::mutex _queue_lock;
    std::deque<PacketObject> _just_received;

    std::unique_ptr<Worker> _worker;
};

}  // namespace transport
