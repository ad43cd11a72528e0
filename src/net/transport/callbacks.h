#pragma once

#include <cstdint>
#include <string>

namespace transport {

struct PacketObject;

// What the application hears of the transport. All of it comes on the main thread and never under a lock, so
// that any operation may be called from here. The results are not used.
class callback_app {
public:
    virtual void OnConnected() = 0;
    virtual bool OnRecved(uint16_t hv_, uint16_t lv_, const PacketObject& data_) = 0;
    virtual void OnDisconnected() = 0;
    virtual bool OnRelayConnected(int64_t gc_key_) = 0;
    virtual bool OnRelayRecved(int64_t gc_key_, uint16_t hv_, uint16_t lv_, const PacketObject& data_) = 0;
    virtual bool OnRelayDisconnected(int64_t gc_key_, bool is_close_socket_) = 0;
    virtual void OnErrorLog(const std::string& log_) = 0;
    virtual void OnPacketLog(const std::string& log_) = 0;

protected:
    ~callback_app() = default;
};

// What the link leaves to the relay sessions.
class callback_net {
public:
    // A relayed packet, a packet about relay sessions, or the end of one. Comes on the main thread.
    virtual void OnRelayEvent(const PacketObject& event) = 0;
    // The link is gone. Comes on any thread and under the link's lock.
    virtual void OnLSDisconnected() = 0;

protected:
    ~callback_net() = default;
};

}  // namespace transport
