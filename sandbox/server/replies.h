#pragma once

#include <memory>
#include <string_view>

#include "engine/data/json.h"
#include "net/packets/core/packet.h"

// Replies that nobody has written by hand: defaults, refusals, and what scenarios change.
namespace sandbox {

// The id of the reply to a request; 0 when it has none.
uint32_t ReplyTo(uint32_t request);

// All fields empty. Null when there is no such packet.
std::unique_ptr<packets::Packet> EmptyReply(uint32_t request);
// The same by the id with which it is sent.
std::unique_ptr<packets::Packet> EmptyPacket(uint32_t sent_id);

// False when the packet has no result code.
bool SetCode(packets::Packet& packet, int32_t code);
// False when a value has the wrong type.
bool SetFields(packets::Packet& packet, const engine::Json& fields);

// By its name with or without "P_" and "_RES" or "_REQ": the id with which it is sent, or 0.
uint32_t PacketByName(std::string_view name, bool to_server);

// A reply with every number and text of the request that it has too.
template <class Reply, class Request>
Reply Echo(const Request& request);
void EchoFields(const packets::Packet& request, packets::Packet& reply);

template <class Reply, class Request>
Reply Echo(const Request& request) {
    Reply reply;
    EchoFields(request, reply);
    return reply;
}

}  // namespace sandbox
