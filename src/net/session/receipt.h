#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "net/packets/core/packet.h"

namespace session {

// What happens to a packet when it arrives. Whoever has a command's row for it, or asks for it, gets it in
// the usual way: read, and its command queued. The files in receive/ list the exceptions, one row per segment
// and offset:
//
//     const Receipts ring{
//         On<P_RingGame_Group_Change_INFO>().KeepsOverlay(),
//         On<P_RingGame_Jackpot_Prize_Info_RES>().ThenHandler().Label("packet_RingGame_Jackpot_Prize_Info_RES"),
//     };
//
// A request may store a handler for its reply (see request_rule.h). The handler takes the place of what the
// row says, or comes after it with ThenHandler. It stays until another request for the same reply stores one.
struct Receipt {
    enum class Start : packets::uint8 {
        command,  // read, and its command is queued
        list,     // read, and added to a list at once, not in the commands' turn
        drop,     // read, and dropped
        empty,    // dropped unread until a request has stored a handler
        never,    // dropped unread, always
    };

    const char* signature = nullptr;  // of the packet's class
    packets::uint32 packet = 0;       // its declared id
    packets::uint32 id = 0;           // what arrives
    Start start = Start::command;
    bool hides_overlay = false;  // that requests show while they wait; before reading
    bool then_handler = false;
    const char* command = nullptr;    // its class's name, where that isn't "Cmd_" and the packet's
    const char* label = "packet_{}";  // of the packet in the log when it can't be read; {} is its class

    packets::uint16 Segment() const { return packets::uint16(id >> 16); }
    packets::uint16 Offset() const { return packets::uint16(id); }
    std::string Name() const;  // of the packet's class
    std::string CommandName() const;
    std::string LabelText() const;

    Receipt& Command(const char* name) { return command = name, *this; }
    Receipt& HidesOverlay() { return hides_overlay = true, *this; }
    Receipt& KeepsOverlay() { return hides_overlay = false, *this; }
    Receipt& ThenHandler() { return then_handler = true, *this; }
    Receipt& List() { return start = Start::list, *this; }
    Receipt& Drop() { return start = Start::drop, *this; }
    Receipt& Empty() { return start = Start::empty, *this; }
    Receipt& Label(const char* pattern) { return label = pattern, *this; }
    // For a packet whose declared offset isn't the one it arrives at.
    Receipt& At(packets::uint16 offset) { return id = packets::Pid(Segment(), offset), *this; }
};

constexpr const char* kBare = "{}";  // the commonest other label

// Lobby servers answer to requests, so their packets hide the overlay; those of game servers keep it.
constexpr packets::uint16 kFirstLobbySegment = 100;

template <class Packet>
Receipt On() {
    return {.signature = packets::Signature<Packet>(),
            .packet = Packet::kPid,
            .id = Packet::kPid,
            .hides_overlay = (Packet::kPid >> 16) >= kFirstLobbySegment};
}
// An offset that is known and ignored.
template <class Packet>
Receipt Never() {
    return {.signature = packets::Signature<Packet>(),
            .packet = Packet::kPid,
            .id = Packet::kPid,
            .start = Receipt::Start::never};
}

// Put into a constant of a file in receive/, it registers its rows.
struct Receipts {
    Receipts(std::initializer_list<Receipt> rows);
};

// For a packet that something waits for: its usual way, unless a row in receive/ says another.
void ExpectPacket(const Receipt& usual);

const std::vector<Receipt>& AllReceipts();
// Nothing for an offset that nobody waits for.
const Receipt* FindReceipt(packets::uint16 segment, packets::uint16 offset);

}  // namespace session
