/*
 * Finds or makes the tables of a world. Static objects in other files register makers by kind and
 * doors through the constructors here; Find then takes a table that stands already, or makes one
 * from the world's options, and Behind lets the doors choose before it goes by number.
 */
#include "sandbox/server/game_server.h"

#include <algorithm>

#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using Makers = std::map<packets::_e_si_no, TableKinds::Make>;

// Built on first use, since the objects that register may be constructed before any static of this
// file.
Makers& AllMakers() {
    static Makers makers;
    return makers;
}

std::vector<TableDoor::Open>& AllDoors() {
    static std::vector<TableDoor::Open> doors;
    return doors;
}

}  // namespace

TableDoor::TableDoor(Open open) { AllDoors().push_back(open); }

TableKinds::TableKinds(std::initializer_list<packets::_e_si_no> kinds, Make make) {
    for (const packets::_e_si_no kind : kinds) AllMakers()[kind] = make;
}

int32_t Tables::Find(uint32_t option_number, const std::vector<int32_t>& not_these) {
    for (const auto& [number, entry] : entries_) {
        if (entry.option._gameOptionNo == option_number && std::ranges::count(not_these, number) == 0)
            return number;
    }
    // The entry keeps a reference to this element, which must stay in place as long as the table
    // does.
    const auto option = std::ranges::find(world_.options, option_number, &Option::_gameOptionNo);
    if (option == world_.options.end() || !AllMakers().contains(option->_si_no)) return 0;
    return Add(*option, [&](int32_t number) { return AllMakers()[option->_si_no](world_, number, *option); });
}

int32_t Tables::Add(const Option& option, const std::function<std::unique_ptr<Table>(int32_t)>& make) {
    // Counted up before the table is made, so the first is 1001 and a removed table's number isn't
    // given out again here.
    const int32_t number = ++last_number_;
    entries_.emplace(number, Entry{option, make(number)});
    return number;
}

void Tables::Add(int32_t number, const Option& option, std::unique_ptr<Table> table) {
    entries_.emplace(number, Entry{option, std::move(table)});
}

Table* Tables::Behind(int port, int32_t number) {
    for (const TableDoor::Open open : AllDoors())
        if (Table* table = open(world_, port, number)) return table;
    return At(number);
}

Table* Tables::At(int32_t number) {
    const auto found = entries_.find(number);
    return found == entries_.end() ? nullptr : found->second.table.get();
}

}  // namespace sandbox
