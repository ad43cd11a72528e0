#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/shared/enums.h"
#include "studio/hook.h"
#include "studio/singleton.h"
#include "table/model/types.h"

namespace table {

// While the list of tables inside a table is open: that table's slot, which the next table takes over.
inline studio::Hook<std::optional<int32>()> TableToReplace{"IngameTableList.TableToReplace"};

// Brings the table in that slot to the front, also from the lobby.
inline studio::Hook<void(int32 slot)> ShowTable{"GameTableController.ShowTable"};

// The open tables, and the slots that they take. A slot is taken from the moment its relay session is opened,
// so that two tables opened one right after the other get different ones.
class TableInfoManager : public studio::QNMonoSingleton<TableInfoManager> {
public:
    // Null where there is none. In a window of the PC program, which has one table, any key finds that.
    TablePtr GetTableInfo() const;
    TablePtr GetTableInfo(int32 index) const;
    TablePtr GetTableInfoByGCKey(int64 gc_key) const;
    TablePtr GetTableInfoByTableNumber(int32 number) const;
    SeatPtr GetMySeatInfo(int64 gc_key) const;
    int64 GetGCKeyByTourNumber(int32 tournament) const;  // 0 if none
    int32 GetMySeatTableNumbur() const;                  // of a table where the player sits, or 0
    int32 GetTableCount() const { return int32(tables_.size()); }
    packets::List<int32> GetTableNumberList() const;

    bool IsExistTableInfoByGCKey(int64 gc_key) const { return GetTableInfoByGCKey(gc_key) != nullptr; }
    bool IsExistTableNumbur(int32 number) const { return GetTableInfoByTableNumber(number) != nullptr; }
    bool IsExistTableNumbur(packets::_e_si_no game, int32 number) const;
    bool IsExistTourNumbur(packets::_e_si_no game, int32 tournament) const;
    bool IsEnterTournamentTable(int32 tournament) const;
    bool IsSeatOpen(int32 tournament, int32 number) const;  // that table, or another where the player sits

    bool IsExistTableFull() const;     // by open tables alone
    bool IsTableFull() const;          // with those that are being opened
    int32 GetEmptyTableIndex() const;  // -1 if there is none

    void AddTableInfo(TablePtr table);   // one too many is ignored
    int64 RemoveTableInfo(int32 index);  // answers its key, or -1
    void RemoveTableInfoByGCKey(int64 gc_key);
    static void EndWishesAt(int64 gc_key);  // what was on its way there isn't any more
    void ClearTableInfo();                  // the reserved slots too
    engine::Event<> Changed;

    void AddReserveTableIndex(int32 index);
    void RemoveReserveTableIndex(int32 index) { std::erase(reserved_, index); }
    void ClearReserveTableIndex();
    const std::vector<int32>& GetReserveTableIndexList() const { return reserved_; }
    // The tables that are being opened come back by themselves, while the player is in the lobby.
    void OpenReservedBehind() { behind_ = reserved_; }
    bool TakeOpensBehind(int32 index) { return std::erase(behind_, index) > 0; }

    // What the player wants done when a hand is over, by the table's number. A lost link takes the tables,
    // but not these: they wait here until he is back in his seat, or has lost that, too.
    struct Wishes {
        bool moves = false, leaves = false;
        bool takes_off_excess = false;   // after every hand
        bool leaves_everywhere = false;  // as at all other tables
        int32 tournament = 0;            // in which he sat there: it may move him to another table
    };
    void KeepWishes(int32 number, Wishes wishes) { wishes_[number] = wishes; }
    Wishes TakeWishes(int32 number) { return std::exchange(wishes_[number], {}); }
    void ForgetWishes(const std::function<bool(int32 number, const Wishes& wishes)>& is_seat_lost);
    // In a window of the PC program, whose table may come after the lobby has said so.
    bool sits_out_everywhere = false;

    // The hands played at a table, oldest first. The PC program's lobby process keeps them for its windows.
    const std::vector<packets::P_Hnd_Hst_Data>* GetHandHistoryList(int64 gc_key) const;
    void AddHandHistoryList(int64 gc_key, const packets::P_Hnd_Hst_Data& hand);

    void OnCreated() override;

private:
    using Test = std::function<bool(const TableInfo&)>;
    TablePtr Find(const Test& test) const;

    std::map<int32, TablePtr> tables_;  // by slot
    std::vector<int32> reserved_, behind_;
    std::map<int32, Wishes> wishes_;
    std::map<int64, std::vector<packets::P_Hnd_Hst_Data>> hands_;
};

}  // namespace table
