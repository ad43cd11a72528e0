#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "net/packets/game/hand_history.h"
#include "net/session/open_table.h"
#include "studio/singleton.h"

namespace session {

using packets::int32;
using packets::int64;

// The open tables, and the slots that they take. A slot is taken from the moment its relay session is opened,
// so that two tables opened one right after the other get different ones.
class TableInfoManager : public studio::QNMonoSingleton<TableInfoManager> {
public:
    using Table = std::shared_ptr<OpenTable>;

    // Null where there is none. In a window of the PC program, which has one table, any key finds that.
    Table GetTableInfo() const;
    Table GetTableInfo(int32 index) const;
    Table GetTableInfoByGCKey(int64 gc_key) const;
    Table GetTableInfoByTableNumber(int32 number) const;
    int64 GetGCKeyByTourNumber(int32 tournament) const;  // 0 if none
    int32 GetMySeatTableNumbur() const;                  // of a table where the player sits, or 0
    int32 GetTableCount() const { return int32(tables_.size()); }
    packets::List<int32> GetTableNumberList() const;

    bool IsExistTableInfoByGCKey(int64 gc_key) const { return GetTableInfoByGCKey(gc_key) != nullptr; }
    bool IsExistTableNumbur(int32 number) const { return GetTableInfoByTableNumber(number) != nullptr; }
    bool IsExistTableNumbur(packets::_e_si_no game, int32 number) const;
    bool IsExistTourNumbur(packets::_e_si_no game, int32 tournament) const;
    bool IsEnterTournamentTable(int32 tournament) const;

    bool IsExistTableFull() const;     // by open tables alone
    bool IsTableFull() const;          // with those that are being opened
    int32 GetEmptyTableIndex() const;  // -1 if there is none

    void AddTableInfo(Table table);      // one too many is ignored
    int64 RemoveTableInfo(int32 index);  // answers its key, or -1
    void RemoveTableInfoByGCKey(int64 gc_key);
    void ClearTableInfo();  // the reserved slots too
    engine::Event<> Changed;

    void AddReserveTableIndex(int32 index);
    void RemoveReserveTableIndex(int32 index) { std::erase(reserved_, index); }
    void ClearReserveTableIndex() { reserved_.clear(); }
    const std::vector<int32>& GetReserveTableIndexList() const { return reserved_; }

    // The hands played at a table, oldest first. The PC program's lobby process keeps them for its windows.
    const std::vector<packets::P_Hnd_Hst_Data>* GetHandHistoryList(int64 gc_key) const;
    void AddHandHistoryList(int64 gc_key, packets::P_Hnd_Hst_Data hand);
    size_t hand_history_limit = 50;

    // Tables that wait for the player, for those who have them come to the front by themselves.
    void AddAutoFocusTable(int32 index);
    void RemoveAutoFocusTable(int32 index) { std::erase(waiting_, index); }
    void ProcessAutoFocusTable();  // the oldest comes to the front
    engine::Event<int32> ComesToFront;

private:
    using Test = std::function<bool(const OpenTable&)>;
    Table Find(const Test& test) const;
    int32 Limit() const;

    std::map<int32, Table> tables_;  // by slot
    std::vector<int32> reserved_;
    std::map<int64, std::vector<packets::P_Hnd_Hst_Data>> hands_;
    std::vector<int32> waiting_;
};

}  // namespace session
