#pragma once

#include <optional>
#include <string>

#include "net/session/dispatcher.h"
#include "net/session/relay_sessions.h"
#include "net/session/reserved_openings.h"
#include "net/session/way_back.h"
#include "net/transport/networker.h"
#include "studio/singleton.h"

namespace session {

// The client's session: the link to the lobby server, and everything that hangs on it. It takes one event per
// frame from the link; CommandManager takes more of them once they have piled up.
class NetworkManager : public studio::QNMonoSingleton<NetworkManager>, private transport::callback_app {
public:
    NetworkManager();

    // The key and the start value of the packets' cipher, as the platform's SDK has them. Until this has
    // succeeded, Connect does nothing.
    bool Initialize(const std::string& enc_key, const std::string& iv_key);

    // The outcome is that the login goes on, or the reconnect popup. Does nothing while there is a link, or
    // one is on its way.
    void Connect(const std::string& ip, int port, bool show_overlay);
    // In place of a link that is up or on its way. The new one begins once the end of the old one has been
    // heard: it would be taken for the new one's.
    void ConnectAnew(const std::string& ip, int port);
    void Disconnect();           // its end leads to the intro
    void ReturnToIntro();        // the same, also if there is no link to end
    void ReconnectDisconnect();  // to connect anew
    void Logout(bool sign_out);  // sign_out: of the account platform too
    bool IsLsConnected() const { return link_ == Link::up; }
    bool IsConnecting() const { return link_ == Link::connecting || next_; }

    // Of the link to the lobby server. What was asked on another one is never answered.
    inline static int link_number = 0;

    bool _logout = false;  // the client itself ends the link
    // These read like fields, and tell how WayBack stands.
    struct View {
        bool (WayBack::*ask)() const;
        operator bool() const { return WayBack::Exists() && (*WayBack::Instance().*ask)(); }
    };
    static constexpr View _relogin{&WayBack::IsUnderWay};      // a lost link, until tables and pages are back
    static constexpr View _multiLogin{&WayBack::IsElsewhere};  // until the player has read so

    Dispatcher dispatcher;
    RelaySessions tables;
    ReservedOpenings openings;
    UnderWay under_way;

    // What has arrived on the link, and hasn't been handled yet.
    bool HasEvent() { return network_ && network_->HasEvent(); }
    void TakeEvent() {
        if (network_) network_->PopPacket();
    }

    // For SendRequest.
    void Write(int64 gc_key, const packets::Packet& request);

    // The PC program's own updater. Quits the client.
    void ExcuteLauncher();
    static bool HasLauncher();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnResumed() override;

private:
    enum class Link : packets::uint8 { down, connecting, up };
    struct Server {
        std::string ip;
        int port;
    };

    void Step();

    void OnConnected() override;
    void OnDisconnected() override;
    bool OnRecved(uint16_t segment, uint16_t offset, const transport::PacketObject& data) override;
    bool OnRelayConnected(int64_t gc_key) override;
    bool OnRelayRecved(int64_t gc_key, uint16_t segment, uint16_t offset,
                       const transport::PacketObject& data) override;
    bool OnRelayDisconnected(int64_t gc_key, bool with_link) override;
    void OnErrorLog(const std::string&) override {}
    void OnPacketLog(const std::string&) override {}

    std::optional<transport::Networker> network_;
    Link link_ = Link::down;
    std::optional<Server> next_;  // to connect to once the link has ended
};

}  // namespace session
