/*
 * Keeps one row per packet id in a map that Rows constants fill and FindRow reads.
 */
#include "commands/command_row.h"

#include <map>

namespace commands {
namespace {

// Built on first use, since Rows constants in other source files may register before this file's
// own statics exist.
std::map<packets::uint32, Row>& All() {
    static std::map<packets::uint32, Row> rows;
    return rows;
}

}  // namespace

const Row* FindRow(packets::uint32 packet) {
    const auto found = All().find(packet);
    return found == All().end() ? nullptr : &found->second;
}

Rows::Rows(std::initializer_list<Row> rows) {
    for (const Row& row : rows) {
        if (!All().emplace(row.packet, row).second)
            throw std::logic_error(
                fmt::format("two rows for the packet {}/{}", row.packet >> 16, row.packet & 0xFFFF));
    }
}

}  // namespace commands
