#pragma once

#include "net/packets/core/record.h"
#include "net/transport/pk_encoder.h"

namespace packets {

enum class Kind : uint8 { request, reply, push, command };

// A packet of the protocol. The client writes its requests and reads everything else; the direction that it
// doesn't use writes nothing and accepts only an empty content. OtherEnd (wire.h) turns a packet round.
class Packet : public transport::pk_encoder {
public:
    virtual bool Fields(Archive& archive) = 0;
    // What a question is about, and its reply names, mostly also when it refuses: a product's number, say.
    virtual int32 About() const { return 0; }

    bool ReadContent(transport::Bytes buff, size_t& index) final;
    bool WriteContent(transport::ByteList& buffer) const final;

protected:
    void SetHead(uint32 pid, Kind kind);
    void SetBothWays() { written_ = read_ = true; }

private:
    bool written_ = false;
    bool read_ = false;
};

constexpr uint32 Pid(uint16 segment, uint16 offset) { return uint32(segment) << 16 | offset; }

template <Kind kind, uint16 segment, uint16 offset>
struct PacketOf : Packet {
    static constexpr Kind kKind = kind;
    static constexpr uint32 kPid = Pid(segment, offset);
    PacketOf() { SetHead(kPid, kKind); }
};

template <uint16 segment, uint16 offset>
using Request = PacketOf<Kind::request, segment, offset>;
template <uint16 segment, uint16 offset>
using Reply = PacketOf<Kind::reply, segment, offset>;
template <uint16 segment, uint16 offset>
using Push = PacketOf<Kind::push, segment, offset>;
template <uint16 segment, uint16 offset>
using Command = PacketOf<Kind::command, segment, offset>;

// A class that the client both writes and reads: struct P_X : BothWays<Request<106, 1201>> { ... };
template <class Head>
struct BothWays : Head {
    BothWays() { this->SetBothWays(); }
};

// Another packet's fields under an id of its own: struct P_X : SameFields<P_Y, Reply<101, 3181>> {};
template <class Twin, class Head>
struct SameFields : Twin {
    static constexpr Kind kKind = Head::kKind;
    static constexpr uint32 kPid = Head::kPid;
    SameFields() { this->SetHead(kPid, kKind); }
};

}  // namespace packets
