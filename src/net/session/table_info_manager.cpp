/*
 * Keeps the open tables in a map by slot and finds them by slot, relay key, table number or
 * tournament. Opening a table takes two steps: a free slot is reserved, then AddTableInfo fills
 * it. The second step doesn't end the reservation; until RemoveReserveTableIndex does, the slot
 * counts twice in IsTableFull. Hands and the queue for the front are kept apart from the tables
 * and outlast their removal.
 */
#include "net/session/table_info_manager.h"

#include <algorithm>

#include "net/session/session_host.h"

namespace session {

using packets::_e_si_no;

packets::List<int32> GetTableNumberList() { return TableInfoManager::Instance()->GetTableNumberList(); }

// Goes through the slots in ascending order, so the lowest one wins if several tables pass the
// test.
TableInfoManager::Table TableInfoManager::Find(const Test& test) const {
    for (const auto& [index, table] : tables_)
        if (test(*table)) return table;
    return nullptr;
}

TableInfoManager::Table TableInfoManager::GetTableInfo() const {
    return tables_.empty() ? nullptr : tables_.begin()->second;
}

TableInfoManager::Table TableInfoManager::GetTableInfo(int32 index) const {
    const auto found = tables_.find(index);
    return found == tables_.end() ? nullptr : found->second;
}

TableInfoManager::Table TableInfoManager::GetTableInfoByGCKey(int64 gc_key) const {
    if (Host().GetRole() != Role::phone) return GetTableInfo();
    return Find([&](const OpenTable& table) { return table.mGCKey == gc_key; });
}

TableInfoManager::Table TableInfoManager::GetTableInfoByTableNumber(int32 number) const {
    return Find([&](const OpenTable& table) { return int64(table.mNumber) == number; });
}

int64 TableInfoManager::GetGCKeyByTourNumber(int32 tournament) const {
    const Table table = Find([&](const OpenTable& one) { return one.mTourIndex == tournament; });
    return table ? table->mGCKey : 0;
}

int32 TableInfoManager::GetMySeatTableNumbur() const {
    const Table table = Find([](const OpenTable& one) { return one.IsMyPlayerInTable(); });
    return table ? int32(table->mNumber) : 0;
}

packets::List<int32> TableInfoManager::GetTableNumberList() const {
    const Role role = Host().GetRole();
    if (role == Role::lobby) return Host().WindowTableNumbers();
    packets::List<int32> numbers;
    // A window gets an empty list; on a phone the numbers come in the order of the slots.
    if (role != Role::phone) return numbers;
    for (const auto& [index, table] : tables_) numbers.push_back(int32(table->mNumber));
    return numbers;
}

bool TableInfoManager::IsExistTableNumbur(_e_si_no game, int32 number) const {
    return Find([&](const OpenTable& table) {
               return table.mSiNumber == game && int64(table.mNumber) == number;
           }) != nullptr;
}

bool TableInfoManager::IsExistTourNumbur(_e_si_no game, int32 tournament) const {
    return Find([&](const OpenTable& table) {
               return table.mSiNumber == game && table.mTourIndex == tournament;
           }) != nullptr;
}

bool TableInfoManager::IsEnterTournamentTable(int32 tournament) const {
    return Find([&](const OpenTable& table) { return table.mTourIndex == tournament; }) != nullptr;
}

int32 TableInfoManager::Limit() const { return Host().GetRole() == Role::phone ? 4 : 8; }

bool TableInfoManager::IsExistTableFull() const { return GetTableCount() >= Limit(); }

// With three open tables and one reserved slot a phone is full here but not in IsExistTableFull,
// so the fourth table can still be added.
bool TableInfoManager::IsTableFull() const { return GetTableCount() + int32(reserved_.size()) >= Limit(); }

int32 TableInfoManager::GetEmptyTableIndex() const {
    if (IsTableFull()) return -1;
    if (const auto replaced = Host().TableToReplace()) return *replaced;
    // The lowest number that is neither open nor reserved: with 1 and 3 open and 2 reserved it is
    // 4. As fewer slots than the limit are taken, it never exceeds the limit.
    int32 index = 1;
    while (tables_.contains(index) || std::count(reserved_.begin(), reserved_.end(), index) > 0) ++index;
    return index;
}

void TableInfoManager::AddTableInfo(Table table) {
    if (!table) return;
    const auto known = tables_.find(table->mIndex);
    // A table in a known slot takes the old one's place even at the limit, and Changed isn't
    // raised, since the count stays the same.
    if (known != tables_.end()) {
        known->second = std::move(table);
        return;
    }
    // Reserved slots don't count here, or a table could be turned away by its own reservation.
    if (IsExistTableFull()) return;
    const int32 index = table->mIndex;
    tables_.emplace(index, std::move(table));
    Changed.Raise();
}

int64 TableInfoManager::RemoveTableInfo(int32 index) {
    // This copy of the pointer keeps the table alive through the erasure and the event, so its key
    // can still be read at the end.
    const Table table = GetTableInfo(index);
    if (!table) return -1;
    tables_.erase(index);
    Changed.Raise();
    return table->mGCKey;
}

// Outside the phone the lookup ignores the key, so whatever table comes first is removed.
void TableInfoManager::RemoveTableInfoByGCKey(int64 gc_key) {
    if (const Table table = GetTableInfoByGCKey(gc_key)) RemoveTableInfo(table->mIndex);
}

void TableInfoManager::ClearTableInfo() {
    tables_.clear();
    reserved_.clear();
    Changed.Raise();
}

void TableInfoManager::AddReserveTableIndex(int32 index) {
    // Each slot stands in the list once, because IsTableFull counts its entries.
    RemoveReserveTableIndex(index);
    reserved_.push_back(index);
}

// The list itself stays in place when other tables get hands, but a new hand for this table may
// move its elements: don't hold on to them.
const std::vector<packets::P_Hnd_Hst_Data>* TableInfoManager::GetHandHistoryList(int64 gc_key) const {
    const auto found = hands_.find(gc_key);
    return found == hands_.end() ? nullptr : &found->second;
}

void TableInfoManager::AddHandHistoryList(int64 gc_key, packets::P_Hnd_Hst_Data hand) {
    if (hand.stage_no == 0) return;
    auto& hands = hands_[gc_key];
    // Sorted by stage_no, whatever order the hands arrive in; of two with the same number the
    // first stays.
    const auto place =
        std::lower_bound(hands.begin(), hands.end(), hand.stage_no,
                         [](const auto& one, auto stage_no) { return one.stage_no < stage_no; });
    if (place != hands.end() && place->stage_no == hand.stage_no) return;
    hands.insert(place, std::move(hand));
    // The lowest number goes, which may be the new hand: if 50 hands from 11 to 60 are kept, hand
    // 5 is put in front and dropped at once.
    if (hands.size() > hand_history_limit) hands.erase(hands.begin());
}

void TableInfoManager::AddAutoFocusTable(int32 index) {
    // A table that already waits keeps its place in the queue.
    if (std::count(waiting_.begin(), waiting_.end(), index) == 0) waiting_.push_back(index);
}

void TableInfoManager::ProcessAutoFocusTable() {
    if (waiting_.empty()) return;
    const int32 index = waiting_.front();
    // Taken out before the event, so that a listener may queue the same table again.
    waiting_.erase(waiting_.begin());
    ComesToFront.Raise(index);
}

}  // namespace session
