#pragma once

#include <span>
#include <string_view>

#include "net/packets/core/record.h"

// What is known about each type of message between the lobby process and its windows.
namespace pc {

using packets::int16, packets::int32, packets::int64, packets::int8;
using packets::List, packets::Width;
using packets::uint16, packets::uint32, packets::uint64, packets::uint8;

enum class Direction : uint8 { kToLobby, kToWindow, kBothWays };

// Where the copy of a packet has its gc key. Usually that is first in a request and last in everything else.
enum class Key : uint8 { kUsual, kFirst, kLast, kNone };

// All that sets a message apart. Rows name only what they need, so a new column changes none of them.
// Fields are named as in FIELDS, however deep they lie, with blanks between them.
struct Traits {
    struct OtherWidth {
        std::string_view field;
        Width width{};
    };

    Key key = Key::kUsual;
    std::string_view key_field;  // the packet's own gc key, which then is the message's
    std::string_view without;    // these don't travel, and arrive with their defaults
    std::string_view last;       // these travel behind the other fields of their record
    OtherWidth as[4]{};          // these integers travel in another width than in the packet
    std::string_view spare;      // an int32 behind the fields that the packet has no place for: always 0
    bool hides_cover = false;    // the window takes its waiting cover down before it handles the message
};

// A message is the copy of a server packet (copies/), or a record of its own (messages/).
struct Row {
    std::string_view name;

    uint32 pid = 0;  // copies: the id of the packet
    Traits traits;
    Direction direction = Direction::kToWindow;

    const packets::Type* record = nullptr;  // this and the rest: records
    void* (*make)() = nullptr;
    void (*destroy)(void* record) = nullptr;

    // Made from the name, so that it stays when other rows come and go.
    uint32 TypeId() const;
    bool Goes(Direction way) const { return direction == way || direction == Direction::kBothWays; }
    Key KeyPlace() const;  // never kUsual; a record lists its key as a field
};

std::span<const Row> Rows();

// Null when there is no such row. Packet ids are unique per direction only.
const Row* FindByTypeId(uint32 type_id);
const Row* FindByPacketId(uint32 pid, Direction direction);
const Row* FindByRecord(const packets::Type& record);

}  // namespace pc
