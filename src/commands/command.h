#pragma once

#include <memory>
#include <string>

#include "net/packets/core/packet.h"

namespace commands {

using packets::int32;
using packets::int64;

struct Row;

// A packet on its way to what it does: its row says what that is.
//
// It can be kept and run again. The PC program's lobby process keeps those for a window that isn't ready yet.
class Command {
public:
    // gc_key: of the table whose game server sent it, or session::kLobby.
    Command(std::shared_ptr<const packets::Packet> packet, int64 gc_key);

    // Forced: its window is ready now, whatever still waits for it.
    void RunCommand(bool isForcedSend = false) const;

    // From now on.
    void AddDelaySeconds(double seconds) { due_ += seconds; }
    bool IsDue() const;

    const Row* GetRow() const { return row_; }  // null: nothing happens with such packets
    int64 GetGCKey() const { return gc_key_; }
    std::string Name() const;  // "Cmd_P_Ante_INFO"

    template <class P>
    std::shared_ptr<const P> Info() const {
        return std::static_pointer_cast<const P>(packet_);
    }

private:
    std::shared_ptr<const packets::Packet> packet_;
    const Row* row_;
    int64 gc_key_;
    double due_;  // by the clock that only goes forward
};

}  // namespace commands
