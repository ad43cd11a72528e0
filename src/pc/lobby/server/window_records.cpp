/*
 * Keeps shared records in three lists, for open tables, open slot windows and tables still
 * expected, and answers look-ups by walking them. Look-ups by a single field go through Find, and
 * where both kinds of window count, Either puts a table before a slot window. A key may start in
 * the expected list through Expect, moves to an open one through Add and leaves through Remove.
 * Both Add and Remove end by sorting and numbering the open tables, so that list stays in display
 * order.
 */
#include "pc/lobby/server/window_records.h"

#include <algorithm>

#include "engine/core/world.h"

namespace pc {
namespace {

using Record = WindowRecords::Record;

// No key, id or number is 0: that is what a record holds until it knows better.
template <class Number>
Record Find(const std::vector<Record>& records, Number ProcessInfo::*field, Number value) {
    // The field is read through the shared pointer, so no list may ever hold a null record.
    const auto found = std::ranges::find(records, value, field);
    // Without the test for 0, a look-up of connection 0 would find the first window that hasn't
    // finished its handshake, as its field still holds 0.
    return value == 0 || found == records.end() ? nullptr : *found;
}

Record Either(Record first, Record second) { return first ? first : second; }
int64_t KeyOf(const Record& record) { return record ? record->_tableGCKey : -1; }
bool IsConnected(const Record& record) { return record && record->_connectComplete; }

}  // namespace

Record WindowRecords::GetProcessInfo(int64_t gcKey) const {
    return Either(GetTable(gcKey), Find(slots_, &ProcessInfo::_tableGCKey, gcKey));
}

Record WindowRecords::GetProcessInfoFromProcessID(ProcessId id) const {
    return Either(Find(tables_, &ProcessInfo::_processID, id), Find(slots_, &ProcessInfo::_processID, id));
}

Record WindowRecords::GetProcessInfoFromConnectionID(ConnectionId id) const {
    return Either(Find(tables_, &ProcessInfo::_connnectID, id), Find(slots_, &ProcessInfo::_connnectID, id));
}

bool WindowRecords::IsProcessConnected(int64_t gcKey) const { return IsConnected(GetProcessInfo(gcKey)); }

bool WindowRecords::IsSlotProcessConnected(int64_t gcKey) const {
    return IsConnected(Find(slots_, &ProcessInfo::_tableGCKey, gcKey));
}

Record WindowRecords::GetTable(int64_t gcKey) const {
    return Find(tables_, &ProcessInfo::_tableGCKey, gcKey);
}

Record WindowRecords::GetTableProcessInfoFromDisplayNumber(int32_t number) const {
    return Find(tables_, &ProcessInfo::_displayNumber, number);
}

Record WindowRecords::GetProcessInfoFromTournamentID(int32_t id) const {
    // A seat ranks 2, a watched table that wants something of the player 1, and one that is merely
    // watched 0.
    const auto rank = [](const Record& table) {
        return !table->_isObserve ? 2 : table->_want.kind != table::Want::Nothing ? 1 : 0;
    };
    Record best;
    // Only a higher rank replaces the best so far, so among equals the first in display order
    // stays. With ranks 0, 2, 2 the second table is returned.
    for (const Record& table : tables_)
        if (id != 0 && table->_tournamentID == id && (!best || rank(table) > rank(best))) best = table;
    return best;
}

Record WindowRecords::GetProcessInfoFromTableNo(uint32_t tableNo) const {
    return Find(tables_, &ProcessInfo::_tableNo, tableNo);
}

int64_t WindowRecords::GetGCKeyFromTournamentID(int32_t id) const {
    return KeyOf(GetProcessInfoFromTournamentID(id));
}

int64_t WindowRecords::GetGCKeyFromTableNo(uint32_t tableNo) const {
    return KeyOf(GetProcessInfoFromTableNo(tableNo));
}

WindowRecords::Keys WindowRecords::GetConnnectIDListFromTournamentID(int32_t id) const {
    Keys keys;
    for (const Record& table : tables_)
        if (id != 0 && table->_tournamentID == id) keys.push_back(table->_tableGCKey);
    return keys;
}

WindowRecords::Keys WindowRecords::GetSameTournamentGCKeyList(int64_t gcKey) const {
    const Record table = GetTable(gcKey);
    // An expected table isn't open yet and gives an empty list. A table outside a tournament gives
    // just its own key, because the search by tournament finds nothing for 0.
    if (!table) return {};
    return table->_tournamentID == 0 ? Keys{gcKey} : GetConnnectIDListFromTournamentID(table->_tournamentID);
}

std::vector<int32_t> WindowRecords::GetTableNumberList() const {
    std::vector<int32_t> numbers;
    for (const Record& table : GetOpenAndExpectedTables())
        if (table->_tableNo != 0) numbers.push_back(int32_t(table->_tableNo));
    return numbers;
}

double WindowRecords::GetProcessExcutedTime(int64_t gcKey) const {
    const Record table = GetTable(gcKey);
    return table ? engine::World::Get().clock.RealTime() - table->_excuteTime : 0;
}

int32_t WindowRecords::GetPlayTableCount() const {
    // Records start with _isObserve true, so a table counts only once that has been set to false.
    return int32_t(std::ranges::count(tables_, false, &ProcessInfo::_isObserve));
}

void WindowRecords::Expect(int64_t gcKey) {
    // A second call for a key must not replace its record: what the packets have written there,
    // and the time of the first call, would be lost.
    if (GetOpenOrExpected(gcKey)) return;
    const double now = engine::World::Get().clock.RealTime();
    expected_.push_back(
        std::make_shared<ProcessInfo>(ProcessInfo{._tableGCKey = gcKey, ._expectedTime = now}));
}

Record WindowRecords::GetExpected(int64_t gcKey) const {
    return Find(expected_, &ProcessInfo::_tableGCKey, gcKey);
}

Record WindowRecords::GetOpenOrExpected(int64_t gcKey) const {
    return Either(GetProcessInfo(gcKey), GetExpected(gcKey));
}

std::vector<Record> WindowRecords::GetOpenAndExpectedTables() const {
    // The vector is a copy but the records are shared, so a change made through it reaches the
    // originals.
    std::vector<Record> all = tables_;
    all.insert(all.end(), expected_.begin(), expected_.end());
    return all;
}

void WindowRecords::Add(ProcessInfo info) {
    // Whatever the expected record has gathered must already be in info, for that record is
    // dropped here. When there is none the look-up gives null, which matches nothing in the list.
    std::erase(expected_, GetExpected(info._tableGCKey));
    auto& list = info._clientType == app::MultiClientType::Slot ? slots_ : tables_;
    list.push_back(std::make_shared<ProcessInfo>(std::move(info)));
    UpdateDisplayNumber();
}

void WindowRecords::Remove(int64_t gcKey) {
    // Expect refuses a known key and Add ends the expecting, so a key isn't open and expected at
    // once. Records are compared by pointer, and for an unknown key the null one removes nothing.
    const Record record = GetOpenOrExpected(gcKey);
    for (auto* list : {&tables_, &slots_, &expected_}) std::erase(*list, record);
    UpdateDisplayNumber();
}

void WindowRecords::UpdateDisplayNumber() {
    // Tables that started at 30, 10 and 20 get the numbers 3, 1 and 2; when the one from 10 goes,
    // the others become 2 and 1. The sort is stable, so equal times keep their order and numbers
    // don't swap between calls.
    std::ranges::stable_sort(tables_, {}, &ProcessInfo::_excuteTime);
    int32_t number = 0;
    for (const Record& table : tables_) table->_displayNumber = ++number;
}

}  // namespace pc
