#pragma once

#include <optional>

#include "pc/link/message.h"

// Messages as frames: the uint32 type id, then the body.
// Bodies hold hole cards and the session key. Log a row's name, never a frame or its message.
namespace pc {

using Frame = transport::ByteList;

// The writers give nothing for a text of more than 65,534 bytes, or an embedded record that is not set.
std::optional<Frame> Write(const Row& row, const void* content, int64 gc_key);

// A record of messages/.
template <class Record>
std::optional<Frame> Write(const Record& record) {
    static_assert(
        requires { Record::kDirection; }, "a packet goes by WriteCopy");
    return Write(*FindByRecord(packets::TypeOf<Record>::value), &record, 0);
}

// The row by which that packet travels. Without one it says so in the log: it is missing in copies/.
const Row* FindCopy(const packets::Packet& packet, Direction direction);
// Also nothing without such a row.
std::optional<Frame> WriteCopy(const packets::Packet& packet, int64 gc_key, Direction direction);

// Nothing when the type is unknown or doesn't go in this direction, or when the body ends before its fields
// do. What follows the last field is not looked at.
std::optional<Message> Read(transport::Bytes frame, Direction direction);

// The channel carries a frame's two parts apart.
std::optional<Message> Read(uint32 type_id, transport::Bytes body, Direction direction);
uint32 TypeOfFrame(transport::Bytes frame);
inline transport::Bytes BodyOfFrame(transport::Bytes frame) { return frame.subspan(sizeof(uint32)); }

}  // namespace pc
