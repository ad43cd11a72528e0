#pragma once

#include <deque>

#include "net/packets/core/wire.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/play.h"
#include "sandbox/server/game_server.h"
#include "sandbox/server/world.h"

namespace sandbox {

// A packet as it came over the wire.
struct Arrived {
    uint32_t pid;
    transport::ByteList content;

    template <class Packet>
    Packet As() const {
        auto packet = packets::Decode<Packet>(content);
        if (!packet) throw std::runtime_error("unreadable: " + packets::EntryName(pid, false));
        return std::move(*packet);
    }
};

// A client at one table, without a network: what it is sent waits until somebody takes it.
class TableClient : public Watcher {
public:
    TableClient(World& world, int64_t user_number, int32_t table_number_)
        : Watcher(world.GetUser(user_number)),
          table_number(table_number_),
          table_(*world.tables.At(table_number)) {
        table_.OnEnter(*this, {});
    }

    void Send(const packets::Packet& packet) override {
        arrived.push_back({packets::Pid(packet.high, packet.low), {}});
        if (!packets::WriteFields(packet, arrived.back().content))
            throw std::logic_error("a record is missing");
    }
    void Close() override { table_.OnLost(*this); }

    Outcome Ask(const packets::Packet& request) {
        transport::PacketObject data;
        request.relay_write(relay_.remote_key, data._data, nullptr);
        return table_.OnPacket(*this, {request.high, request.low, &relay_, data});
    }
    // Asks, and takes the first packet that comes: replies are sent before anything else.
    template <class Reply>
    Reply Ask(const packets::Packet& request) {
        arrived.clear();
        Ask(request);
        const Reply reply = arrived.at(0).As<Reply>();
        arrived.pop_front();
        return reply;
    }

    // What clients answer without their player: blinds, and that the hand's result has been shown.
    void AnswerByItself(const Arrived& packet) {
        using Number = packets::P_Stage_Number_INFO;
        if (packet.pid == packets::P_Blind_CMD::kPid) {
            packets::P_Blind_REQ request;
            request._rBlind = packet.As<packets::P_Blind_CMD>()._rBlind;
            Ask(request);
        } else if (packet.pid == Number::kPid) {
            const auto number = packet.As<Number>();
            if (number._byte_stageNoTy != Number::StageNo_t::StageNo_HandEnd) return;
            packets::P_Stage_End_Complete_REQ request;
            request._stageNo = number._long_stageNo;
            Ask(request);
        }
    }

    // Lets time pass until such a packet arrives.
    template <class Packet>
    Packet WaitFor() {
        for (int steps = 0; steps < 10'000; ++steps) {
            while (!arrived.empty()) {
                const Arrived packet = arrived.front();
                arrived.pop_front();
                if (packet.pid == Packet::kPid) return packet.As<Packet>();
                AnswerByItself(packet);
            }
            user.world.clock.Step(std::chrono::milliseconds(100));
        }
        throw std::runtime_error("never came: " + packets::EntryName(Packet::kPid, false));
    }

    const int32_t table_number;
    std::deque<Arrived> arrived;

private:
    Table& table_;
    Relay relay_{.client_key = 1, .remote_key = 2};
};

}  // namespace sandbox
