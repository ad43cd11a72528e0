#pragma once

#include <string>

#include "net/packets/core/packet.h"
#include "net/packets/shared/enums.h"

namespace session {

using packets::int32;
using packets::int64;

// What this process is: the client on a phone, or one of the PC program's processes.
enum class Role : packets::uint8 { phone, lobby, table, popup, slot };

// What requests say about the player, the account and the device.
struct ClientFacts {
    int64 user_number = 0;
    packets::string session_key;

    packets::string address;    // of this device; "127.0.0.1" when it isn't known
    packets::string region;     // the account's country code, or else the one of the device's language
    packets::string device_id;  // unique to the device
    packets::string device_model;
    packets::string device_system;  // name and version
    packets::string advertising_id;
    packets::string app_version;
    packets::_e_os_t system{};
    packets::_e_platform platform{};
    int32 site = 0;
    int32 language = 0;        // the player's
    int32 intro_language = 0;  // chosen in the intro

    packets::string login_key;  // names this login at the server, from the connection on
    bool test_build = false;    // only these may ask for a slot machine's result
};

// What the session needs from the layers above it. The program sets one at start; tests record.
class SessionHost {
public:
    virtual Role GetRole() const = 0;
    virtual ClientFacts Facts() const = 0;

    // --- The overlay that blocks input while a request waits. It ends itself after its seconds.
    virtual void ShowWait(double seconds, bool image) = 0;
    virtual void HideWait() = 0;

    // --- Windows of the PC program
    virtual int64 WindowKey() const = 0;  // of this window
    // Has the lobby process send the request. It calls Send there with the same record.
    virtual void Relay(const packets::Packet& request, int64 key) = 0;

    // --- What viewers see while the player streams
    virtual void OnFolded(int64 gc_key) = 0;
    virtual void OnHandShown(int64 gc_key) = 0;

protected:
    ~SessionHost() = default;
};

SessionHost& Host();
void SetHost(SessionHost* host);

}  // namespace session
