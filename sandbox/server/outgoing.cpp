/*
 * Encodes packets on their way to a client and applies what the scenario wants for that packet id:
 * other contents, a delay or a loss. An undisturbed packet goes straight to the link; once one is
 * held, all later ones queue behind it, and a single timer lets them out from the front.
 */
#include "sandbox/server/outgoing.h"

#include "net/packets/core/declarations.h"
#include "net/packets/core/json.h"
#include "net/packets/core/wire.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/tap.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using transport::ByteList;

ByteList ContentOf(const packets::Packet& packet) {
    ByteList content;
    if (!packets::WriteFields(packet, content))
        throw std::logic_error("a packet is too long, or has an empty record");
    return content;
}

// Changes a copy: the packet may go to others too.
ByteList Changed(const ByteList& content, uint32_t pid, const PacketChange& change) {
    // Decoded anew from the bytes, since the sender's packet is const and only its id is known
    // here.
    const std::unique_ptr<packets::Packet> packet = EmptyPacket(pid);
    size_t index = 0;
    packets::ReadFields(*packet, content, index);
    if (change.code) SetCode(*packet, *change.code);
    if (!change.fields.is_null()) SetFields(*packet, change.fields);
    return ContentOf(*packet);
}

}  // namespace

void Outgoing::Send(const packets::Packet& packet) {
    Encoded encoded;
    encoded.set(packet.high, packet.low);
    encoded.content = ContentOf(packet);

    const uint32_t pid = packets::Pid(packet.high, packet.low);
    // Asked for every packet, also for one that is dropped below.
    const auto change = world_.script.packets.Take(pid).value_or(PacketChange{});
    if (change.never) lost_ = {pid, world_.clock.Now()};
    // The clock stands still while a task runs, so packets with this id sent in the same moment
    // are lost together, and a later one passes.
    if (lost_ == std::pair(pid, world_.clock.Now())) return;  // with all pieces of the same answer
    if (change.code || !change.fields.is_null()) encoded.content = Changed(encoded.content, pid, change);
    if (waiting_.empty() && change.delay.count() == 0) return SendNow(encoded);

    waiting_.push_back({std::move(encoded), change.delay});
    // With more than one waiting, the timer runs already for the front.
    if (waiting_.size() == 1) WaitForFirst();
}

void Outgoing::SendNow(const Encoded& packet) {
    ++world_.parts.Get<Tap>().sent;
    relay_ ? link_.Send(*relay_, packet) : link_.Send(packet);
}

// A delay counts from when the packet comes to the front. Delays of 300 and 200 ms, queued
// together, send at 300 and 500; a packet without a delay leaves right behind the one before it.
void Outgoing::WaitForFirst() {
    const Clock::Duration delay = waiting_.front().delay;
    Clock::Duration& held_until = world_.parts.Get<Tap>().held_until;
    held_until = std::max(held_until, world_.clock.Now() + delay);
    timer_.Start(world_.clock, delay, [this] {
        SendNow(waiting_.front().packet);
        waiting_.pop_front();
        if (!waiting_.empty()) WaitForFirst();
    });
}

}  // namespace sandbox
