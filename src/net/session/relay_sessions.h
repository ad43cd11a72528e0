#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "net/packets/game/connection.h"
#include "net/session/under_way.h"

namespace transport {
class Networker;
}

namespace session {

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
    bool moving = false;        // the session with the new table is on its way
    bool has_seat = false;      // the player comes back to his own, until he is there
    Wish wish;                  // that led to this table, unless it was the table itself
};

// A place in a tournament that the player has bought again after being thrown out of it.
struct ReEntry {
    int32 game_server = 0;  // 0: not known yet. The lobby server will call the player to the table
    packets::_e_si_no game{};
    int32 tournament = 0;
    int32 club = 0;
};

// The relay session of each open table, by the key of the table's choice: its slot. Keys are used again.
//
// To open a table: SetTableDataInfo, then ask the lobby server for the table's game server. The command of
// the reply calls RelayConnect, and the rest follows. The TableDataInfo means that this table is being asked
// for, and nothing else: it goes with the request that enters the table, and with the link.
class RelaySessions {
public:
    explicit RelaySessions(engine::Component& owner) : owner_(owner) {}
    void SetNetwork(transport::Networker* network);

    void SetTableDataInfo(int64 gc_key, TableDataInfo info);
    // Or its place would stay taken. Only the lobby's HeldTables looks after its seats itself.
    void EndIfSilent(int64 gc_key);
    TableDataInfo* GetTableDataInfo(int64 gc_key);
    void RemoveTableDataInfo(int64 gc_key) { infos_.erase(gc_key); }
    const std::map<int64, TableDataInfo>& OnTheirWay() const { return infos_; }
    // What led to the table that has this key, with the number of the present one. It leads there again.
    const TableDataInfo& WayTo(int64 gc_key) { return joined_[gc_key]; }
    // While a table is being asked for or entered, until its screen or window is there. Null: it isn't.
    const TableDataInfo* Coming(int64 gc_key) const;
    std::vector<int64> ComingKeys() const;
    // The other key under which that ring table is open or coming, if it is.
    std::optional<int64> OtherKeyOf(const TableDataInfo& table, int64 gc_key) const;
    std::optional<int64> ComingKey(const Wish& wish) const;

    // Answers whether a session is on its way. For a key that still has one, this ends that and opens none.
    bool RelayConnect(const std::string& ip, int port, int64 gc_key);
    void req_relay_disconnect(int64 gc_key);
    // The server doesn't let the player in. Who comes back to his own seat hears that it is kept.
    void EndRefused(int64 gc_key) { GiveUp(gc_key); }
    // The player has asked to leave the table, or the server has refused that. Whoever didn't ask, and loses
    // the session, is offered the way back.
    void NoteLeaving(int64 gc_key) { leaving_.insert(gc_key); }
    void CancelMove(int64 gc_key);  // he wants to leave altogether
    void NoteStaying(int64 gc_key) { leaving_.erase(gc_key); }
    void NoteArrival(int64 gc_key);  // of its table, which knows from now on whether the player has a seat
    void NoteNumber(int64 gc_key, int32 table);  // a tournament moves its players without a new way
    void NoteWindow(int64 gc_key) { there_.insert(gc_key); }  // of the PC program: it has come up
    // For a table that has left the screen already. Its place is free again once the server has answered, and
    // after 10 s in any case.
    void EndWhenClosed(int64 gc_key);
    // The new place takes this key, whatever the table shows; at once if its session has ended.
    void EnterAgain(int64 gc_key, ReEntry entry);
    // A window of the PC program agrees that its session ends.
    void ProcessRelayDisconnected(int64 gc_key, bool with_link);

    // The session is over, and the table stays only for a result that the player is reading. A window of the
    // PC program hears it from the lobby's process.
    bool HasEnded(int64 gc_key) const { return ended_.contains(gc_key); }
    void NoteEnded(int64 gc_key) { ended_.insert(gc_key); }

    bool IsConnectedGSKey(int64 gc_key) const { return open_.contains(gc_key); }
    std::vector<int64> GetConnectedGSKeyList() const { return {open_.begin(), open_.end()}; }

    // --- What the transport tells
    bool OnConnected(int64 gc_key);
    void OnDisconnected(int64 gc_key, bool with_link);
    void OnLinkDown();  // after the sessions' ends

private:
    engine::Routine WaitForPosition(int64 gc_key);
    void NoteWay(int64 gc_key, TableDataInfo info);
    void SendConnect(int64 gc_key, const packets::P_Gps_info& place);
    void GiveUp(int64 gc_key, bool with_link = false);
    void End(int64 gc_key, bool with_link);
    void Lose(int64 gc_key, const TableDataInfo& way);
    bool IsWanted(int64 gc_key) const { return open_.contains(gc_key) && !leaving_.contains(gc_key); }
    void OnSilence(int64 gc_key);
    bool TakePlace(int64 gc_key, const ReEntry& entry);
    bool MoveOn(int64 gc_key);

    engine::Component& owner_;
    transport::Networker* network_ = nullptr;
    std::map<int64, TableDataInfo> infos_, joined_;
    std::set<int64> open_;                           // from opening to the end
    std::map<int64, ReEntry> re_entries_;            // each waits for the end of the session before it
    std::map<int64, engine::RoutineSlot> locating_;  // sessions that wait for the player's position

    // Every session that was opened ends exactly once, and the news comes later: by then another one may have
    // its key.
    std::map<int64, int> ends_due_;
    std::set<int64> asked_;  // windows that haven't answered yet
    std::set<int64> leaving_, ended_, there_;
};

}  // namespace session
