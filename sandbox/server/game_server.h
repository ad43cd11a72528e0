#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <vector>

#include "net/packets/game/connection.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/receiver.h"

// What stands between the relays and the tables. The server accepts the relay, checks version and login, and
// then hands its player over to a table.
namespace sandbox {

class User;
class World;

// A player's client at one table. Alive from OnEnter until OnLeave or OnLost returns.
class Watcher : public Receiver {
public:
    explicit Watcher(User& user_) : user(user_) {}
    void Close() override = 0;  // OnLost follows before this returns
    virtual int64_t Key() const { return 0; }  // the client's, for this table

    User& user;
};

class Table {
public:
    virtual ~Table() = default;

    // The client has its replies to Connect_Version and Connect, and Login_INFO. Now come the pushes that
    // open the table. A client that comes back after a lost link enters like any other.
    virtual void OnEnter(Watcher& watcher, const packets::P_Connect_REQ& request) = 0;
    // Most tables have rows for this: return Answers<RingTable, Watcher>::Run(packet, *this, watcher);
    virtual Outcome OnPacket(Watcher& watcher, const Packet& packet) = 0;
    virtual void OnLeave(Watcher& watcher) = 0;  // by a Close request: the player gives up the seat
    virtual void OnLost(Watcher& watcher) = 0;   // the link or relay broke: the player may come back
};

// All tables of a world. They are made when somebody first asks for one.
class Tables {
public:
    explicit Tables(World& world) : world_(world) {}

    using Option = packets::P_Ring_Game_Option;
    struct Entry {
        const Option& option;
        std::unique_ptr<Table> table;
    };

    // The number of a table with this option that is none of `not_these`; 0 if there can't be one.
    int32_t Find(uint32_t option, const std::vector<int32_t>& not_these);
    // Answers its number. The option has to outlive the table.
    int32_t Add(const Option& option, const std::function<std::unique_ptr<Table>(int32_t number)>& make);
    // One that brings its number with it.
    void Add(int32_t number, const Option& option, std::unique_ptr<Table> table);
    // No client may be at the table any more.
    void Remove(int32_t number) { entries_.erase(number); }
    Table* At(int32_t number);
    // Where a client comes to that connects to this port and asks for this table.
    Table* Behind(int port, int32_t number);
    const std::map<int32_t, Entry>& All() const { return entries_; }

private:
    World& world_;
    std::map<int32_t, Entry> entries_;
    int32_t last_number_ = 1000;
};

// Says how tables of these kinds are made:
//
//     const TableKinds kinds({_e_si_no::HO_NORMAL}, [](World& world, int32_t number, const Tables::Option&
//     option) {
//         return std::make_unique<RingTable>(world, number, option);
//     });
struct TableKinds {
    using Make = std::function<std::unique_ptr<Table>(World&, int32_t number, const Tables::Option&)>;
    TableKinds(std::initializer_list<packets::_e_si_no> kinds, Make make);
};

// For tables that are reached through somebody who decides where the client sits. Null: none of its own.
struct TableDoor {
    using Open = Table* (*)(World&, int port, int32_t number);
    explicit TableDoor(Open open);
};

}  // namespace sandbox
