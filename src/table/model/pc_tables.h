#pragma once

#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "net/packets/game/table_state.h"
#include "studio/hook.h"
#include "table/model/types.h"

namespace table {

// The table windows of the PC program, as its lobby process knows them. That process has no records of
// tables: it passes their packets on (commands/pc_windows.h), and keeps only this.
class PcTables {
public:
    virtual int32 GetOpenedTableCount() const = 0;
    virtual int32 GetEmptyTableIndex() const = 0;  // -1 if there is none
    // Its key, or -1 until that is known.
    virtual std::optional<int64> FindTournamentTable(int32 tournament) const = 0;
    virtual bool IsOpenedTable(int32 tableNumber) const = 0;
    // At the table with that number, or at the one where the player sits.
    virtual bool IsSeatOpen(int32 tournament, int32 tableNumber) const = 0;
    virtual bool HasSeat(int64 gcKey) const = 0;
    // Where he is, which hears the news. None while he is in the lobby or at a slot machine.
    virtual std::optional<int64> TableOfPlayer() const = 0;
    virtual void Send_P_Table_Focus_REQ_PC(int64 gcKey) = 0;
    virtual void FocusLobby() = 0;
    // Every window shows what the player has marked another one with, and with refreshNote whether there is a
    // note.
    virtual void RefreshTag(int64 user, int32 tag, bool refreshNote, bool isHaveNote) = 0;

    inline static engine::Event<> Changed;  // a window has come or gone

    // --- Opening windows
    virtual void AddCommandContainer(int64 gcKey) = 0;  // for packets that come before the window is ready
    virtual void ExcuteTableProcess(int64 gcKey) = 0;
    // Tables that are rejoined after a login open together: so many are expected, and these have connected.
    int32 mTotalLockListCount = 0;
    std::vector<int64> mLockList;
    virtual void ProcessLockList() = 0;  // opens them, and empties both

    // --- What it remembers of each window
    virtual void AddTableInfo(int64 gcKey, int32 tournament, uint32 tableNumber) = 0;
    virtual void AddTableInfo(int64 gcKey, int32 spinAndGoOptionNo) = 0;
    virtual int32 GetTournamentID(int64 gcKey) const = 0;  // 0 if none
    virtual void AddSiNumber(int64 gcKey, packets::_e_si_no siNumber) = 0;
    virtual void KeepWishes(int64 gcKey) = 0;  // for the table's next window
    virtual void SetTableState(int64 gcKey, packets::_e_seat_state_t state, bool isAdd) = 0;

protected:
    ~PcTables() = default;
};

// Empty in every other process.
inline studio::Port<PcTables> PcLobby{"PCLobbyNetworkManager.Tables"};

}  // namespace table
