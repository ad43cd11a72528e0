#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/process_role.h"
#include "net/packets/shared/enums.h"
#include "pc/channel/link_message.h"
#include "pc/desktop/screen_geometry.h"
#include "pc/link/messages/desktop.h"
#include "table/model/want.h"

namespace ui {
class PopupKind;
}

namespace pc {

// What the lobby knows of one window, from the start of its process to its end.
struct ProcessInfo {
    int64_t _tableGCKey = 0;
    ProcessId _processID = 0;
    app::MultiClientType _clientType = app::MultiClientType::Table;
    const ui::PopupKind* _popupType = nullptr;  // of a popup in a window of its own
    double _excuteTime = 0;      // real time of the start, less the delay that was given with it
    int32_t _displayNumber = 0;  // tables, from 1: the rank by _excuteTime
    double _expectedTime = 0;    // tables, in real time: when the game server answered
    Point _startCorner;          // tables: where the window was told to open

    // --- From the handshake on
    bool _connectComplete = false;
    ConnectionId _connnectID = 0;
    int32_t _windowHandle = 0;
    std::optional<WindowState> _windowState;  // as it last reported
    double _connectCheckTime = 0;             // of the oldest check that it hasn't answered, or 0
    // Set while the window hasn't answered that its relay session has ended: whether the link went with it.
    std::optional<bool> _relayDropped;

    // --- What its table wants from the player, as that last reported; and what it has had of him since,
    // which is for Attention alone. All times are real ones.
    table::Want _want;
    struct Visit {
        double ends = std::numeric_limits<double>::infinity();  // the clock of _want
        double since = 0;           // the table has him from then on without a break; 0: he is elsewhere
        bool was_seen = false;      // it had him for long enough to tell him
        double asked_at = 0;        // to come with the keyboard, which is on its way; or 0
        double refused_at = 0;      // the window system has kept the keyboard from it
        bool is_new = true;         // its window hasn't been in front yet
        bool has_result = false;    // which came while he was elsewhere
        P_Player_Wanted_INFO_PC told;
    } _visit;

    // --- Its table. The numbers are 0 until the game server has named them.
    int32_t _tournamentID = 0;
    uint32_t _tableNo = 0;
    std::string _tableName;
    packets::_e_si_no _siNumber{};
    int32_t _myClubNumber = 0;
    int32_t _spinAndGoOptionNo = 0;
    bool _isObserve = true;
    bool _isTableSitout = false;
    bool _isLeaving = false;       // the player wants to go when the hand is over
    bool _takesOffExcess = false;  // and his stack to be cut after every hand
    bool _isLeavingEverywhere = false;
};

// The records of the table windows and of the slot window. A look-up answers null or -1 when there is none,
// and the number 0 names no table and no tournament. Keep a key, not a record: any frame may remove it.
class WindowRecords {
public:
    using Record = std::shared_ptr<ProcessInfo>;
    using Keys = std::vector<int64_t>;

    // Copies, so that a window may be removed during a walk. The tables are in display order.
    std::vector<Record> GetTableProcessList() const { return tables_; }
    std::vector<Record> GetSlotProcessList() const { return slots_; }
    int32_t GetOpenedTableCount() const { return int32_t(tables_.size()); }
    int32_t GetOpenedSlotCount() const { return int32_t(slots_.size()); }

    // --- Tables and the slot window
    Record GetProcessInfo(int64_t gcKey) const;
    Record GetProcessInfoFromProcessID(ProcessId id) const;
    Record GetProcessInfoFromConnectionID(ConnectionId id) const;
    bool IsProcessConnected(int64_t gcKey) const;
    bool IsSlotProcessConnected(int64_t gcKey) const;

    // --- Tables only
    Record GetTable(int64_t gcKey) const;
    Record GetTableProcessInfoFromDisplayNumber(int32_t number) const;
    // Where the player sits; else where his result or a re-entry waits; else one that he watches.
    Record GetProcessInfoFromTournamentID(int32_t id) const;
    Record GetProcessInfoFromTableNo(uint32_t tableNo) const;
    int64_t GetGCKeyFromTournamentID(int32_t id) const;
    int64_t GetGCKeyFromTableNo(uint32_t tableNo) const;
    bool IsTableOpenFromTournamentID(int32_t id) const { return GetGCKeyFromTournamentID(id) != -1; }
    bool IsTableOpenFromTableNumber(uint32_t tableNo) const { return GetGCKeyFromTableNo(tableNo) != -1; }
    Keys GetConnnectIDListFromTournamentID(int32_t id) const;  // gc keys, in spite of its name
    Keys GetSameTournamentGCKeyList(int64_t gcKey) const;      // with the key itself
    std::vector<int32_t> GetTableNumberList() const;           // of the expected ones too
    double GetProcessExcutedTime(int64_t gcKey) const;         // seconds since its start; 0 without a record

    int32_t GetPlayTableCount() const;  // the tables at which the player sits

    // --- A table's packets come from its connect reply on, while its window may have to wait for its turn.
    // What they say is kept in a record that no look-up above knows, and that the window takes over.
    void Expect(int64_t gcKey);  // unless the key is known
    Record GetExpected(int64_t gcKey) const;
    Record GetOpenOrExpected(int64_t gcKey) const;
    std::vector<Record> GetOpenAndExpectedTables() const;

    // Both number the tables anew, and end the expecting.
    void Add(ProcessInfo info);
    void Remove(int64_t gcKey);

private:
    void UpdateDisplayNumber();

    std::vector<Record> tables_;
    std::vector<Record> slots_;
    std::vector<Record> expected_;
};

}  // namespace pc
