#pragma once

#include "net/packets/core/packet.h"

// Records as bytes, in either direction.
namespace packets {

bool ReadFields(const Type& type, void* record, transport::Bytes bytes, size_t& index);
bool WriteFields(const Type& type, const void* record, transport::ByteList& out);

template <class Record>
bool ReadFields(Record& record, transport::Bytes bytes, size_t& index) {
    return ReadFields(TypeOf<Record>::value, &record, bytes, index);
}
template <class Record>
bool WriteFields(const Record& record, transport::ByteList& out) {
    return WriteFields(TypeOf<Record>::value, &record, out);
}

// The whole of `bytes` as one record, or nothing.
template <class Record>
std::optional<Record> Decode(transport::Bytes bytes) {
    std::optional<Record> record(std::in_place);
    size_t index = 0;
    const bool read = ReadFields(*record, bytes, index);
    return read && index == bytes.size() ? std::move(record) : std::nullopt;
}

template <class Record>
std::optional<transport::ByteList> Encode(const Record& record) {
    transport::ByteList bytes;
    const bool written = WriteFields(record, bytes);
    return written ? std::optional(std::move(bytes)) : std::nullopt;
}

// A packet as the server handles it: writes what the client only reads, and reads what it only writes.
//
//     OtherEnd(reply).write(buffer, cipher);
class OtherEnd final : public transport::pk_encoder {
public:
    explicit OtherEnd(Packet& packet) : packet_(packet) { set(packet.high, packet.low); }

    bool ReadContent(transport::Bytes buff, size_t& index) override {
        return ReadFields(packet_, buff, index) && index == buff.size();
    }
    bool WriteContent(transport::ByteList& buffer) const override { return WriteFields(packet_, buffer); }

private:
    Packet& packet_;
};

}  // namespace packets
