#pragma once

#include "commands/command.h"
#include "studio/hook.h"

namespace commands {

constexpr int64 kAllWindows = 0;

// The windows of the PC program, as its lobby process sees them. That holds the only connection, and passes
// on what concerns them.
class PcWindows {
public:
    virtual ~PcWindows() = default;

    // A copy of the packet to the window with that key, or to all. It is lost on a window that isn't there.
    virtual void Send(const packets::Packet& packet, int64 gc_key) = 0;
    // Ready, and nothing waits for it.
    virtual bool IsSendableToTable(int64 gc_key) const = 0;
    // Runs it, forced, once the window is ready and what waits before it has been sent.
    virtual void PushCommand(const Command& command) = 0;
    // Now if it can be sent, else behind what waits: a table's packets reach its window in their order.
    void PassOn(const Command& command) {
        if (IsSendableToTable(command.GetGCKey()))
            command.RunCommand(true);
        else
            PushCommand(command);
    }
    // Sees each packet of the lobby server before its row does, and copies it to the windows that it
    // concerns. True: it was theirs alone, and the row doesn't run here.
    virtual bool Route(const Command& command) = 0;

    // To all.
    virtual void SendAccount() = 0;      // the player's name, level, picture and so on
    virtual void SendTournaments() = 0;  // what TournamentManager knows
    virtual void CloseAllSlotTable() = 0;

    virtual int32 OpenTables() const = 0;

    // Null in every other process.
    static PcWindows* OfLobby() { return of_lobby.Get(); }
    static void SetOfLobby(PcWindows* windows) { of_lobby.Set(windows); }
    inline static studio::Port<PcWindows> of_lobby{"PcWindows"};
};

}  // namespace commands
