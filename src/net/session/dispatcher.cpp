#include "net/session/dispatcher.h"

#include "engine/base/log.h"
#include "net/packets/core/declarations.h"
#include "net/session/packet_seen.h"

namespace session {
namespace {

using packets::Pid;
using packets::uint16;
using packets::uint32;

struct Segment {
    uint16 number;
    const char* name;  // in the log
};
constexpr Segment kSegments[] = {{11, "gcs_conn"},    {12, "gcs_play"}, {21, "gcs_game"}, {31, "gcs_tgm"},
                                 {40, "gcs_general"}, {100, "lcs_sys"}, {101, "lcs_tgm"}, {102, "lcs_ring"},
                                 {103, "lcs_club"},   {104, "lcs_msg"}, {105, "lcs_pub"}, {106, "lcs_slot"}};

const char* SegmentName(uint16 number) {
    for (const Segment& segment : kSegments)
        if (segment.number == number) return segment.name;
    return nullptr;
}

// A few offsets belong to a request by name, though a reply arrives there.
std::string OffsetName(uint32 id) {
    const std::string name = packets::EntryName(id, false);
    return name.find('/') == name.npos ? name : packets::EntryName(id, true);
}

void Call(const Handler& handler, const std::shared_ptr<packets::Packet>& packet) {
    if (handler.owner && handler.call) handler.call(packet);
}

}  // namespace

void Dispatcher::Store(Handler handler, bool hides_overlay) {
    const uint32 reply = handler.reply;
    stored_[reply] = {std::move(handler), hides_overlay};
}

void Dispatcher::Dispatch(int64 gc_key, uint16 segment, uint16 offset, const transport::PacketObject& data) {
    segment &= 0xFF;  // what stands above says nothing
    const char* name = SegmentName(segment);
    const bool from_lobby = gc_key == kLobby;
    if (!name || from_lobby != (segment >= kFirstLobbySegment)) {
        engine::LogError("Not matching: [PK_RES] Segment={}", segment);
        return;
    }
    const uint32 id = Pid(segment, offset);
    const Receipt* row = FindReceipt(segment, offset);
    if (!row) return engine::LogWarning("packet_process_{} [{}] nobody receives it", name, OffsetName(id));
    if (row->start == Receipt::Start::never) return;
    try {
        Receive(*row, gc_key, data);
    } catch (const std::exception& error) {
        engine::LogError("packet_process_{} [{}] [{}]", name, OffsetName(row->id), error.what());
    }
}

void Dispatcher::Receive(const Receipt& row, int64 gc_key, const transport::PacketObject& data) {
    const auto found = stored_.find(row.packet);
    const bool has_handler = found != stored_.end();
    // A copy: the handler may send the next request, and so replace itself.
    const Stored stored = has_handler ? found->second : Stored();
    const bool replaced = has_handler && !row.then_handler;
    if (!replaced && row.start == Receipt::Start::empty) return;

    // Before reading: a reply that can't be read is no reason to block input any longer.
    if (stored.hides_overlay || (!replaced && row.hides_overlay)) Notices->HideWait();
    if (replaced && !stored.handler.owner) return;

    const std::shared_ptr<packets::Packet> packet = packets::MakePacket(row.packet, false);
    if (!(gc_key == kLobby ? packet->read(data) : packet->read_relay(data))) {
        engine::LogError("Velmora_PacketCallback: Read data Error!!! [{}]", row.LabelText());
        Call(stored.handler, nullptr);
        return;
    }
    if (PacketSeen.IsConnected()) PacketSeen(*packet, false);
    const bool goes_up = row.start == Receipt::Start::command || row.start == Receipt::Start::list;
    if (goes_up && !replaced) {
        const Arrival arrival{packet, gc_key, row};
        Arrived.Raise(arrival);
        Commands().Push(arrival);
    }
    Call(stored.handler, packet);
}

}  // namespace session
