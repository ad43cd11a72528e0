#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "net/packets/core/packet.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"
#include "net/session/role.h"

namespace session {

struct Receipt;
using packets::int32;
using packets::int64;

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

struct Position {
    enum class State : packets::uint8 { unavailable, loading, known };
    State state = State::unavailable;
    double latitude = 0;
    double longitude = 0;
};

// A place in a tournament that the player has bought again while sitting at a table of it.
struct ReEntry {
    int32 game_server = 0;  // 0: the server will say later
    packets::_e_si_no game{};
    int32 tournament = 0;
    int32 club = 0;
};

// The services of the web API, each with its own address.
enum class WebService : packets::uint8 { tv, event, news, ranking, jackpot_history, partner_sign_in };

// What the session needs from the layers above it. The program sets one at start; tests record.
class SessionHost {
public:
    virtual Role GetRole() const = 0;
    virtual ClientFacts Facts() const = 0;
    virtual std::string WebAddress(WebService service) const = 0;
    virtual Position GetPosition() = 0;  // starts looking for it when asked first

    // --- The overlay that blocks input while a request waits. It ends itself after its seconds.
    virtual void ShowWait(double seconds, bool image) = 0;
    virtual void HideWait() = 0;

    // --- Logging in and out
    virtual void OnLinkUp() = 0;   // the login goes on by sending its first requests
    virtual bool IsBlocked() = 0;  // a popup says that the account is blocked
    virtual void GoToIntro() = 0;  // and closes all popups
    virtual void Reconnect() = 0;  // opens the popup that does it, unless it is open
    virtual void ShowLoginElsewhere(std::function<void()> on_ok) = 0;
    virtual void ForgetAccount(bool sign_out) = 0;  // and its shop, sounds, windows and streaming

    // --- Tables and tournaments
    virtual bool ShowsResult(int32 table) = 0;  // of a tournament, in a popup that has to be closed first
    virtual void CloseTableView(int32 table) = 0;
    virtual void OnTableMove(int64 gc_key) = 0;  // the player leaves for another table under the same key
    virtual std::optional<int32> TableToReplace() = 0;  // by the next one, as the list inside a table offers
    virtual void ShowTableLimit() = 0;
    virtual void ShowNoPosition() = 0;
    virtual bool ShowError(packets::_e_lcs_err_t code) = 0;  // false if it isn't one
    virtual bool IsRegistered(int32 tournament) = 0;
    virtual std::optional<ReEntry> TakeReEntry(int64 gc_key) = 0;  // bought at this table; forgets it
    virtual void ForgetRegistrations() = 0;
    virtual void BuyIntoPickAndGo(int32 option) = 0;
    virtual void OnFolded(int64 gc_key) = 0;  // this and the next: for those who watch the player's stream
    virtual void OnHandShown(int64 gc_key) = 0;

    // --- In a window of the PC program
    virtual int64 WindowKey() const = 0;
    // Has the lobby process send the request. It calls Send there with the same record.
    virtual void Relay(const packets::Packet& request, int64 key) = 0;

    // --- In the PC program's lobby process
    virtual packets::List<int32> WindowTableNumbers() = 0;
    virtual void OnLinkLost() = 0;
    // False without a window that has been there for 10 s. The answer comes to ProcessRelayDisconnected.
    virtual bool AskWindowToEnd(int64 gc_key, bool with_link) = 0;
    virtual void CloseWindow(int64 gc_key) = 0;
    virtual void OnReEntry(int64 gc_key) = 0;

protected:
    ~SessionHost() = default;
};

SessionHost& Host();
void SetHost(SessionHost* host);

// A packet on its way to its command.
struct Arrival {
    std::shared_ptr<const packets::Packet> packet;
    int64 gc_key;            // of the table, or kLobby
    const Receipt& receipt;  // names packet and command
};

class CommandSink {
public:
    // The command is to run later, in its turn. A list (Receipt::Start::list) takes the packet at once.
    virtual void Push(const Arrival& arrival) = 0;
    // Drops the commands of tables that are gone.
    virtual void RemoveTable(int64 gc_key) = 0;
    virtual void RemoveAllTables() = 0;

protected:
    ~CommandSink() = default;
};

CommandSink& Commands();
void SetCommands(CommandSink* commands);

}  // namespace session
