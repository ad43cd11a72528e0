#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "net/packets/core/packet.h"
#include "net/session/receipt.h"
#include "net/session/role.h"

namespace session {

// How a request is sent. One row per way of making it; the files in requests/ list them.
//
//     const RequestRules social{
//         By<P_Get_Card_List_REQ>("lcs_P_Get_Card_List_REQ"),       waits 10 s, nothing else
//         By<P_Banner_REQ>("lcs_P_Banner_REQ").Reply<P_Banner_RES>(),
//         By<P_Set_Follower_REQ>("lcs_P_Set_Follower_REQ").WaitsOnPhones().Relayed(kAnyWindow),
//     };
//
// send.h finds the row by the packet. Of two rows for one packet, that with a Reply is for calls with a
// handler. Further rows are other names for the same thing.
struct RequestRule {
    using Packet = packets::Packet;

    const char* name = nullptr;
    const char* signature = nullptr;  // of the packet's class
    packets::uint32 packet = 0;

    // The overlay that blocks input until the reply is there, or this many seconds have passed.
    packets::uint8 seconds = 0;
    bool image = false;
    bool on_pc = true;

    // In a window of these kinds, the lobby process sends the request. Only a rule for table windows alone
    // shows its overlay there too.
    packets::uint8 relayed = kNoWindow;
    packets::int64 (*key)(const Packet&) = nullptr;  // of the window that asks; none: this one's own

    packets::uint32 reply = 0;  // the declared id of the packet that the caller's handler gets
    bool restores = false;      // instead: that packet goes its own way again

    bool (*skipped)(const Packet&) = nullptr;
    void (*fill)(Packet&) = nullptr;
    void (*after)(const Packet&, packets::int64 gc_key) = nullptr;

    std::string PacketName() const;
};

// Writes a row; see By.
template <class Request>
struct RuleOf : RequestRule {
    RuleOf& NoWait() { return seconds = 0, image = false, *this; }
    RuleOf& Waits20() { return seconds = 20, image = false, *this; }
    RuleOf& WithImage() { return image = true, *this; }
    RuleOf& NoImage() { return image = false, *this; }
    RuleOf& WaitsOnPhones() { return on_pc = false, *this; }

    RuleOf& Relayed(int windows) { return relayed = packets::uint8(windows), *this; }
    // A field of the request says which window asks.
    template <auto field>
    RuleOf& KeyIn() {
        key = [](const Packet& packet) { return packets::int64(static_cast<const Request&>(packet).*field); };
        return *this;
    }

    template <class Packet>
    RuleOf& Reply() {
        ExpectPacket(On<Packet>());
        return reply = Packet::kPid, *this;
    }
    template <class Packet>
    RuleOf& Restores() {
        ExpectPacket(On<Packet>());
        return reply = Packet::kPid, restores = true, *this;
    }

    // These take lambdas that capture nothing.
    //
    // Sent, relayed and shown nothing while this holds: [](const P_X_REQ& request) { return ...; }
    template <class Test>
    RuleOf& Unless(Test) {
        skipped = [](const Packet& packet) { return bool(Test()(static_cast<const Request&>(packet))); };
        return *this;
    }
    // What no caller should have to know, set before the packet is written: [](P_X_REQ& request) { ... }
    // It isn't called for a relayed request: the process that sends it does this.
    template <class Fill>
    RuleOf& Fills(Fill) {
        fill = [](Packet& packet) { Fill()(static_cast<Request&>(packet)); };
        return *this;
    }
    // After sending or relaying, before the overlay: [](const P_X_REQ& request, int64 gc_key) { ... }
    template <class Step>
    RuleOf& Then(Step) {
        after = [](const Packet& packet, packets::int64 gc_key) {
            Step()(static_cast<const Request&>(packet), gc_key);
        };
        return *this;
    }
};

// Requests to lobby servers wait 10 s with the loading image. Those to game servers wait 10 s without it, and
// table windows relay them; requests of the connect segment do neither.
template <class Request>
RuleOf<Request> By(const char* name) {
    constexpr int kSegment = Request::kPid >> 16;
    RuleOf<Request> rule;
    rule.name = name;
    rule.signature = packets::Signature<Request>();
    rule.packet = Request::kPid;
    if (kSegment != 11) rule.seconds = 10;
    rule.image = kSegment >= 100;
    if (kSegment != 11 && kSegment < 100) rule.relayed = kTable;
    return rule;
}

// Put into a constant of a file in requests/, it registers its rows.
struct RequestRules {
    RequestRules(std::initializer_list<RequestRule> rows);
};

const std::vector<RequestRule>& AllRequestRules();
// Throws std::logic_error for a packet without a row.
const RequestRule& FindRequestRule(packets::uint32 packet, bool with_handler);

}  // namespace session
