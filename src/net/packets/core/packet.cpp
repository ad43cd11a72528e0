#include "net/packets/core/packet.h"

#include "net/packets/core/wire.h"

namespace packets {

void Packet::SetHead(uint32 pid, Kind kind) {
    set(pid);
    written_ = kind == Kind::request;
    read_ = !written_;
}

bool Packet::ReadContent(transport::Bytes buff, size_t& index) {
    return (!read_ || ReadFields(*this, buff, index)) && index == buff.size();
}

bool Packet::WriteContent(transport::ByteList& buffer) const {
    return !written_ || WriteFields(*this, buffer);
}

}  // namespace packets
