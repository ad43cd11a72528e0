/*
 * Gathers the copy tables and the record rows into one index, built at the first lookup and kept
 * from then on. Each search then goes through a map by type id, by packet id with direction, or by
 * record type, and gives null for an unknown key.
 */
#include "pc/link/row.h"

#include <map>

#include "pc/link/tables.h"

namespace pc {
namespace {

struct Index {
    std::vector<Row> rows;
    std::map<uint32, const Row*> by_type_id;
    std::map<std::pair<uint32, Direction>, const Row*> by_packet_id;
    std::map<const packets::Type*, const Row*> by_record;

    // Fills rows completely before the second loop takes addresses, since a growing vector moves
    // its elements and would leave the maps with dangling pointers. When two rows share a key, the
    // later one replaces the earlier.
    Index() {
        AddCopies(GameCopies(), Direction::kToWindow);
        AddCopies(LobbyCopies(), Direction::kToWindow);
        AddCopies(RequestCopies(), Direction::kToLobby);
        for (const Row& row : RecordRows()) rows.push_back(row);
        for (const Row& row : rows) {
            by_type_id[row.TypeId()] = &row;
            (row.record ? by_record[row.record] : by_packet_id[{row.pid, row.direction}]) = &row;
        }
    }

    void AddCopies(std::span<const Row> table, Direction direction) {
        for (const Row& row : table) rows.emplace_back(row).direction = direction;
    }
};

const Index& All() {
    static const Index index;
    return index;
}

template <class Map>
const Row* Find(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}

}  // namespace

// Unsigned arithmetic wraps at 32 bits, which the hash relies on: the name "a" gives 3826002220.
// Renaming a message changes its id.
uint32 Row::TypeId() const {
    uint32 hash = 2166136261;  // FNV-1a
    for (const char letter : name) hash = (hash ^ uint8(letter)) * 16777619;
    return hash;
}

Key Row::KeyPlace() const {
    if (record) return Key::kNone;
    if (traits.key != Key::kUsual) return traits.key;
    return direction == Direction::kToLobby ? Key::kFirst : Key::kLast;
}

std::span<const Row> Rows() { return All().rows; }

const Row* FindByTypeId(uint32 type_id) { return Find(All().by_type_id, type_id); }
const Row* FindByPacketId(uint32 pid, Direction direction) {
    return Find(All().by_packet_id, {pid, direction});
}
const Row* FindByRecord(const packets::Type& record) { return Find(All().by_record, &record); }

}  // namespace pc
