// What the session needs from the layers above it: one small interface for each job. Whoever owns the job
// implements it, and sets itself into its port.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "net/packets/core/packet.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"
#include "net/session/role.h"
#include "studio/hook.h"

namespace session {

struct Receipt;
struct TableDataInfo;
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

// The services of the web API, each with its own address.
enum class WebService : packets::uint8 { tv, event, news, ranking, jackpot_history, partner_sign_in };

// Who is asking: the process, the player and the device. The program sets one at start.
class SessionHost {
public:
    virtual Role GetRole() const = 0;
    virtual ClientFacts Facts() const = 0;
    virtual std::string WebAddress(WebService service) const = 0;
    virtual Position GetPosition() = 0;  // the first call starts the search for it

protected:
    ~SessionHost() = default;
};

SessionHost& Host();
void SetHost(SessionHost* host);

// A port that the session can't do without. Using it while it is empty throws, with its name.
template <class Interface>
struct NeededPort : studio::Port<Interface> {
    explicit NeededPort(const char* name) : studio::Port<Interface>(name) {}
    Interface* operator->() const {
        return *this ? this->Get()
                     : throw std::logic_error("nothing implements " + std::string(this->Name()));
    }
};

// What the session shows to the player.
class NoticeHost {
public:
    // The overlay that blocks input while a request waits. It goes away by itself after those seconds.
    virtual void ShowWait(double seconds, bool image) = 0;
    virtual void HideWait() = 0;
    virtual void ShowTableLimit() = 0;
    virtual void ShowNoPosition() = 0;
    virtual void ShowSlow() = 0;                             // an answer hasn't come in time
    virtual bool ShowError(packets::_e_lcs_err_t code) = 0;  // false if the code means success

protected:
    ~NoticeHost() = default;
};
inline NeededPort<NoticeHost> Notices{"session.Notices"};

// What the login does when the link to the lobby server comes up or goes down.
class LoginHost {
public:
    virtual void OnLinkUp() = 0;         // sends the login's first requests
    virtual void GoToIntro() = 0;        // closes all popups first
    virtual void Reconnect() = 0;        // begins one try to get a lost link back
    virtual bool IsPlayerReading() = 0;  // a page is open
    virtual void ForgetAccount(bool sign_out) = 0;

protected:
    ~LoginHost() = default;
};
inline NeededPort<LoginHost> LoginFlow{"session.LoginFlow"};

// The tournaments for which the player is registered.
class RegistrationHost {
public:
    virtual bool IsRegistered(int32 tournament) = 0;
    virtual void ForgetRegistrations() = 0;

protected:
    ~RegistrationHost() = default;
};
inline NeededPort<RegistrationHost> Registrations{"session.Registrations"};

// The records of the open tables. Each takes a slot, whose number is also the key of its relay session.
class SlotHost {
public:
    virtual int32 FreeSlot() const = 0;  // -1 if there is none
    // A slot is reserved while its table connects.
    virtual void Reserve(int64 gc_key) = 0;
    virtual void Release(int64 gc_key) = 0;

    virtual bool IsOpen(int64 gc_key) const = 0;
    // The servers' numbers of all open tables. A request for one more table lists them, to get another one.
    virtual packets::List<int32> TableNumbers() const = 0;

    // The player may take the lost seat back. What he has asked of that table then still holds.
    virtual void KeepWishes(int64 gc_key) = 0;
    virtual void Forget(int64 gc_key) = 0;
    virtual void ForgetAll() = 0;

protected:
    ~SlotHost() = default;
};
inline NeededPort<SlotHost> TableSlots{"session.TableSlots"};

// What a player has lost with a table that has closed without his doing.
enum class Loss : packets::uint8 {
    view,       // he only watched
    table,      // he was on his way there, or may still have a seat
    seat_kept,  // his seat and his chips are kept
    not_left,   // the same, and he wanted to leave: the server hasn't let him go
    unheard,    // or hasn't answered, and he may still have his seat
};

// The screens of the open tables.
class TableViewHost {
public:
    // The table shows a tournament's result, which the player must close before the table may go.
    virtual bool ShowsResult(int64 gc_key) = 0;
    virtual void CloseTableView(int64 gc_key) = 0;
    // Where the player wants to be: at once, or as soon as it is there.
    virtual void GoToTable(int64 gc_key) = 0;
    // The player sits there, and its game isn't over for him.
    virtual bool HasSeat(int64 gc_key) = 0;
    // Tells the player, who may go back to it.
    virtual void OfferWayBack(const TableDataInfo& way, Loss loss) = 0;
    // The request to move to another table has been sent. The new table will have the same key.
    virtual void OnTableMove(int64 gc_key) = 0;
    // The player has folded, or has seen the end of a hand. The streaming views show it.
    virtual void OnFolded(int64 gc_key) = 0;
    virtual void OnHandShown(int64 gc_key) = 0;

protected:
    ~TableViewHost() = default;
};
inline NeededPort<TableViewHost> TableViews{"session.TableViews"};

// Buys the player into a pick-and-go game of that option.
inline studio::Hook<void(int32 option)> BuyIntoPickAndGo{"SpinAndGoManager.BuyIn"};

// In a window of the PC program: its link to the lobby process, which holds the only connection.
class LobbyProcessHost {
public:
    virtual int64 WindowKey() const = 0;
    // The lobby process sends this request in the window's place.
    virtual void Relay(const packets::Packet& request, int64 key) = 0;

protected:
    ~LobbyProcessHost() = default;
};
inline NeededPort<LobbyProcessHost> LobbyProcess{"PCTableNetworkManager.Session"};

// In the PC program's lobby process: the windows of its tables. Empty in every other process.
class WindowHost {
public:
    virtual packets::List<int32> WindowTableNumbers() = 0;
    virtual void OnLinkLost() = 0;
    virtual void OnLogout() = 0;
    // Asks the window whether its session may end; the answer comes to ProcessRelayDisconnected. False, with
    // nothing asked, when the window is missing or younger than 10 s.
    virtual bool AskWindowToEnd(int64 gc_key, bool with_link) = 0;
    virtual void CloseWindow(int64 gc_key) = 0;
    virtual bool HasWindow(int64 gc_key) = 0;  // it has come up
    virtual void OnReEntry(int64 gc_key) = 0;
    // He has asked to leave, and the server hasn't answered. Until then the window takes none of his presses.
    virtual void ShowLeaving(int64 gc_key, bool leaves) = 0;

protected:
    ~WindowHost() = default;
};
inline studio::Port<WindowHost> TableWindows{"PCLobbyNetworkManager.Session"};

// A decoded packet, on its way to its command.
struct Arrival {
    std::shared_ptr<const packets::Packet> packet;
    int64 gc_key;            // of the table, or kLobby
    const Receipt& receipt;  // names packet and command
};

// Where decoded packets go.
class CommandSink {
public:
    // Queues the packet's command. A packet whose row says List() is handled at once instead.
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
