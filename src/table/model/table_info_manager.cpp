/*
 * Keeps the open tables by index and finds them by session key, table number or tournament. An
 * index is first chosen by GetEmptyTableIndex and can be reserved; AddTableInfo later puts the
 * table there, and RemoveTableInfo takes it away and ends the wishes under way for its session.
 * Reservations count against the limit when a new place is sought, but not when a table is added.
 * Changed is raised when a table joins or leaves. Hand histories are kept by session key, apart
 * from the tables, and so outlast them.
 */
#include "table/model/table_info_manager.h"

#include <algorithm>

#include "app/lives.h"
#include "app/process_role.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

using packets::_e_si_no;
using TableCommonFuction::GetMaxTableCount;

// A session has its place from the question for its game server to its end: also before its table is there,
// and after that was left.
static bool IsTaken(const TableInfoManager& tables, int32 place) {
    session::RelaySessions& sessions = session::NetworkManager::Instance()->tables;
    // Tables and reservations go by index, sessions by key. One number serves for both, as a
    // table's index equals its key.
    return tables.GetTableInfo(place) || std::ranges::count(tables.GetReserveTableIndexList(), place) > 0 ||
           sessions.IsConnectedGSKey(place) || sessions.GetTableDataInfo(place);
}

// Only the wishes go when PlayerGone is raised; this handler leaves tables and reservations as
// they are.
void TableInfoManager::OnCreated() {
    app::PlayerGone.Add(this, [this] { wishes_.clear(); });
}

void TableInfoManager::ForgetWishes(
    const std::function<bool(int32 number, const Wishes& wishes)>& is_seat_lost) {
    std::erase_if(wishes_, [&](const auto& wish) { return is_seat_lost(wish.first, wish.second); });
}

// Dereferences each entry, which relies on AddTableInfo refusing null.
TablePtr TableInfoManager::Find(const Test& test) const {
    for (const auto& [index, table] : tables_)
        if (test(*table)) return table;
    return nullptr;
}

TablePtr TableInfoManager::GetTableInfo() const {
    return tables_.empty() ? nullptr : tables_.begin()->second;
}

TablePtr TableInfoManager::GetTableInfo(int32 index) const {
    const auto found = tables_.find(index);
    return found == tables_.end() ? nullptr : found->second;
}

// In a multi-client process the key is ignored and the first table is the answer, whatever its
// key. GetMySeatInfo and RemoveTableInfoByGCKey inherit this.
TablePtr TableInfoManager::GetTableInfoByGCKey(int64 gc_key) const {
    if (app::ProcessRole::isMultiClient) return GetTableInfo();
    return Find([&](const TableInfo& table) { return table.mGCKey == gc_key; });
}

// Widening to 64 bits keeps the sign of number: compared as uint32, -1 would equal 4294967295.
TablePtr TableInfoManager::GetTableInfoByTableNumber(int32 number) const {
    return Find([&](const TableInfo& table) { return int64(table.mNumber) == number; });
}

SeatPtr TableInfoManager::GetMySeatInfo(int64 gc_key) const {
    const TablePtr table = GetTableInfoByGCKey(gc_key);
    return table ? table->GetMySeatInfo() : nullptr;
}

// Expects a real tournament number, since mTourIndex is 0 at a table outside tournaments and 0
// would match it.
int64 TableInfoManager::GetGCKeyByTourNumber(int32 tournament) const {
    const TablePtr table = Find([&](const TableInfo& one) { return one.mTourIndex == tournament; });
    return table ? table->mGCKey : 0;
}

int32 TableInfoManager::GetMySeatTableNumbur() const {
    const TablePtr table = Find([](const TableInfo& one) { return one.IsMyPlayerInTable(); });
    return table ? int32(table->mNumber) : 0;
}

// Where TableWindows is set, its answer replaces the list of this process. Without it, a
// multi-client process reports no tables.
packets::List<int32> TableInfoManager::GetTableNumberList() const {
    if (session::TableWindows) return session::TableWindows->WindowTableNumbers();
    packets::List<int32> numbers;
    if (app::ProcessRole::isMultiClient) return numbers;
    for (const auto& [index, table] : tables_) numbers.push_back(int32(table->mNumber));
    return numbers;
}

bool TableInfoManager::IsExistTableNumbur(_e_si_no game, int32 number) const {
    return Find([&](const TableInfo& table) {
               return table.mSiNumber == game && int64(table.mNumber) == number;
           }) != nullptr;
}

bool TableInfoManager::IsExistTourNumbur(_e_si_no game, int32 tournament) const {
    return Find([&](const TableInfo& table) {
               return table.mSiNumber == game && table.mTourIndex == tournament;
           }) != nullptr;
}

bool TableInfoManager::IsEnterTournamentTable(int32 tournament) const {
    return Find([&](const TableInfo& table) { return table.mTourIndex == tournament; }) != nullptr;
}

// True for the table itself, and also when the player already sits at another table of the same
// tournament.
bool TableInfoManager::IsSeatOpen(int32 tournament, int32 number) const {
    return Find([&](const TableInfo& table) {
               return table.mTourIndex == tournament &&
                      (int64(table.mNumber) == number || table.IsMyPlayerInTable());
           }) != nullptr;
}

bool TableInfoManager::IsExistTableFull() const { return GetTableCount() >= GetMaxTableCount(); }

// With a limit of 4, three tables and one reservation are full here but not for IsExistTableFull,
// so the reserved table can still be added.
bool TableInfoManager::IsTableFull() const {
    return GetTableCount() + int32(reserved_.size()) >= GetMaxTableCount();
}

int32 TableInfoManager::GetEmptyTableIndex() const {
    if (IsTableFull()) return -1;
    const auto replaced = TableToReplace();
    // The table to be replaced gives its place only once nothing holds it any more, its session
    // included.
    if (replaced && !IsTaken(*this, *replaced)) return *replaced;
    int32 index = 1;
    while (IsTaken(*this, index)) ++index;
    // Sessions without a table take places too, so the search can run past the limit even though
    // IsTableFull said no.
    return index <= GetMaxTableCount() ? index : -1;
}

void TableInfoManager::AddTableInfo(TablePtr table) {
    if (!table) return;
    const auto known = tables_.find(table->mIndex);
    // A table with a known index replaces the old one, even at the limit, and Changed isn't
    // raised, as the set of indices stays the same.
    if (known != tables_.end()) {
        known->second = std::move(table);
        return;
    }
    if (IsExistTableFull()) return;
    const int32 index = table->mIndex;
    tables_.emplace(index, std::move(table));
    Changed.Raise();
}

int64 TableInfoManager::RemoveTableInfo(int32 index) {
    // This pointer keeps the table alive after the erase, for its key is still needed below.
    const TablePtr table = GetTableInfo(index);
    if (!table) return -1;
    tables_.erase(index);
    EndWishesAt(table->mGCKey);
    Changed.Raise();
    return table->mGCKey;
}

// Without a network manager there is nothing to end.
void TableInfoManager::EndWishesAt(int64 gc_key) {
    const auto network = session::NetworkManager::Instance();
    if (!network) return;
    for (const auto& wish : {session::Wish::Seat(gc_key), session::Wish::OtherTable(gc_key),
                             session::Wish::TimeChip(gc_key), session::Wish::Chips(gc_key)})
        network->under_way.End(wish);
}

void TableInfoManager::RemoveTableInfoByGCKey(int64 gc_key) {
    if (const TablePtr table = GetTableInfoByGCKey(gc_key)) RemoveTableInfo(table->mIndex);
}

// Raises Changed once for all tables and, unlike RemoveTableInfo, ends no wishes. The hand
// histories stay.
void TableInfoManager::ClearTableInfo() {
    tables_.clear();
    ClearReserveTableIndex();
    Changed.Raise();
}

void TableInfoManager::ClearReserveTableIndex() {
    reserved_.clear();
    behind_.clear();
}

// Removing the index first keeps it from being listed twice, which IsTableFull would count as two
// places.
void TableInfoManager::AddReserveTableIndex(int32 index) {
    RemoveReserveTableIndex(index);
    reserved_.push_back(index);
}

// Null if the key has no list. Otherwise it points at the stored list itself, which
// AddHandHistoryList goes on changing.
const std::vector<packets::P_Hnd_Hst_Data>* TableInfoManager::GetHandHistoryList(int64 gc_key) const {
    const auto found = hands_.find(gc_key);
    return found == hands_.end() ? nullptr : &found->second;
}

void TableInfoManager::AddHandHistoryList(int64 gc_key, const packets::P_Hnd_Hst_Data& hand) {
    // The first call for a key creates its list, even if AddToHistory then ignores the hand.
    AddToHistory(hands_[gc_key], hand);
}

}  // namespace table
