#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "net/packets/game/connection.h"
#include "net/session/own_seat.h"
#include "net/session/under_way.h"

namespace transport {
class Networker;
}

namespace session {

class Dispatcher;
enum class Loss : packets::uint8;

// Where a table stands. It counts as reached, changed or left only once the server has said so.
enum class Stage : packets::uint8 {
    gone,
    asked,       // the lobby server is asked for its game server
    connecting,  // from here to `result`, the key has a session
    locating,    // the game server wants to know where the player is
    entering,
    there,
    leaving,  // he has asked to
    closing,  // the client has ended the session, and hasn't heard of its end yet
    result,   // it has ended, and he is reading what he has won
    lost,     // no stage, but the way out that tells him where he is, and offers what is his
};

// What each event leads to.
struct StageRule {
    Stage stage;
    double seconds;  // until `silent`; 0: it may take as long as it likes
    Stage silent, refused, ended, leaves, put_out;
};
// clang-format off
inline constexpr std::array kStageRules = [] {
    using enum Stage;
    return std::array{
        //         from         s   no answer  refused    session ends  he leaves  req_relay_disconnect
        StageRule{gone,         0,  gone,      gone,      gone,         gone,      gone},
        StageRule{asked,       20,  lost,      lost,      asked,        gone,      gone},
        StageRule{connecting,  20,  lost,      lost,      lost,         closing,   closing},
        StageRule{locating,     0,  locating,  lost,      lost,         closing,   closing},
        StageRule{entering,    20,  lost,      lost,      lost,         leaving,   closing},
        StageRule{there,        0,  there,     there,     lost,         leaving,   closing},
        StageRule{leaving,     20,  lost,      there,     lost,         leaving,   closing},
        StageRule{closing,      0,  closing,   closing,   gone,         closing,   closing},
        StageRule{result,       0,  result,    result,    result,       gone,      gone},
    };
}();
// clang-format on

// What is needed to connect one table.
struct TableDataInfo {
    packets::_e_si_no _connectGameType{};
    int32 _tournamentNumber = 0;
    int32 _tableNumber = 0;
    int32 _clubNumber = 0;
    packets::uint32 _gameOption = 0;
    int32 _pngOptionNo = 0;  // in a reserved opening: not a table, but a place in this pick-and-go option
    int32 _gsNo = 0;         // in a reserved opening: the table's key
    bool _isGPSRestriction = false;  // the table wants to know where the player is
    std::string _ip;
    int32 _port = 0;
    packets::_e_poker_chip_free_channel_type _poker_chip_free_channel_type{};
    bool _isTableMove = false;  // from a table that has the same key
    bool has_seat = false;      // the player's own, with his chips
    bool held = false;          // the lobby's HeldTables asks for it, and has its own patience
    Wish wish;                  // that led to this table, unless it was the table itself
};

// A place in a tournament that the player has bought again after being thrown out of it.
struct ReEntry {
    int32 game_server = 0;  // 0: not known yet. The lobby server will call the player to the table
    packets::_e_si_no game{};
    int32 tournament = 0;
    int32 club = 0;
};

// The tables, by the key of each: its slot. Keys are used again.
//
// To open a table: SetTableDataInfo, then ask the lobby server for the table's game server. The command of
// the reply calls RelayConnect, and the rest follows. The TableDataInfo means that this table is being asked
// for, and nothing else: it goes with the request that enters the table, and with the link. For a key whose
// table is open, it means the one that will take its place.
class RelaySessions : public engine::Tracked {
public:
    static constexpr double kLongestMove = 30;  // seconds until a change of table is given up

    RelaySessions(engine::Component& owner, Dispatcher& dispatcher);
    void SetNetwork(transport::Networker* network);

    void SetTableDataInfo(int64 gc_key, TableDataInfo info);
    TableDataInfo* GetTableDataInfo(int64 gc_key);
    void RemoveTableDataInfo(int64 gc_key);
    // What led to the latest table with this key, and leads there again. It stays when that has gone.
    const TableDataInfo& WayTo(int64 gc_key) { return tables_[gc_key].way; }
    // While a table is being asked for or entered, until its screen or window is there. Null: it isn't.
    const TableDataInfo* Coming(int64 gc_key) const;
    std::vector<int64> ComingKeys() const;
    // The other key under which that ring table is open or coming, if it is.
    std::optional<int64> OtherKeyOf(const TableDataInfo& table, int64 gc_key) const;
    std::optional<int64> ComingKey(const Wish& wish) const;

    // Answers whether a session is on its way. For a key that still has one, this ends that and opens none.
    bool RelayConnect(const std::string& ip, int port, int64 gc_key);
    // The table is over for the player, and nothing of it is offered to him. The next one may be waiting.
    void req_relay_disconnect(int64 gc_key);
    // The new place takes this key, whatever the table shows; at once if its session has ended. Leaving that
    // table afterwards doesn't give it up.
    void EnterAgain(int64 gc_key, ReEntry entry);
    // A window of the PC program agrees that its session ends.
    void ProcessRelayDisconnected(int64 gc_key, bool with_link);

    // --- What the servers and the player say. Whoever reads a refusal passes it on; its text has been shown.
    void OnRefused(int64 gc_key);   // by the lobby server: the table won't come, or won't be changed
    void EndRefused(int64 gc_key);  // by the game server: he may not enter
    // He may not leave. Answers whether he is still at his table, which is the place to tell him.
    bool NoteStaying(int64 gc_key);
    void NoteArrival(int64 gc_key);              // he is there
    void NoteNumber(int64 gc_key, int32 table);  // a tournament moves its players without a new way
    engine::Event<int64> Refused;                // the table that was to have this key

    // The session is over, and the table stays only for a result that the player is reading. A window of the
    // PC program hears it from the lobby's process.
    bool HasEnded(int64 gc_key) const { return At(gc_key) == Stage::result; }
    void NoteEnded(int64 gc_key) { Become(gc_key, Stage::result); }

    bool IsLeaving(int64 gc_key) const { return At(gc_key) == Stage::leaving; }
    bool IsConnectedGSKey(int64 gc_key) const { return At(gc_key) >= Stage::connecting; }
    std::vector<int64> GetConnectedGSKeyList() const;

    // --- What is sent to a game server, and what the transport tells
    void OnRequest(int64 gc_key, const packets::Packet& request);
    bool OnConnected(int64 gc_key);
    void OnDisconnected(int64 gc_key, bool with_link);
    void OnLinkDown();  // after the sessions' ends

private:
    struct Table {
        Stage stage = Stage::gone;
        TableDataInfo way;
        std::optional<TableDataInfo> next;    // takes its place once the session has ended
        std::optional<TableDataInfo> before;  // whose place it takes: on the screen until it is there
        OwnSeat seat;
        bool asks_window = false;  // which hasn't answered yet
        // Every session that was opened ends exactly once, and the news comes later: by then another one may
        // have its key.
        int ends_due = 0;
    };
    using Event = Stage StageRule::*;

    Stage At(int64 gc_key) const;
    void Follow(int64 gc_key, Event event);  // to where kStageRules leads
    void Become(int64 gc_key, Stage stage);
    void Locate(int64 gc_key);
    void SendConnect(int64 gc_key, const packets::P_Gps_info& place);
    void StopLeaving(const TableDataInfo& way);
    void Close(int64 gc_key);  // from the client's side
    void OnEnded(int64 gc_key);
    void GiveWay(int64 gc_key);  // after either of them
    void DropNext(int64 gc_key);
    void NoteSeat(int64 gc_key);
    void Lose(int64 gc_key, Event event);  // the way out
    static void Tell(const Table& lost, Event event, Loss without_seat);
    static void CloseScreen(int64 gc_key);

    engine::Component& owner_;
    transport::Networker* network_ = nullptr;
    std::map<int64, Table> tables_;
};

}  // namespace session
