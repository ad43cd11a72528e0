#pragma once

#include "pc/lobby/server/window_records.h"

namespace pc {

class PCLobbyNetworkManager;

// Which table has the player. Each says what it wants from him (P_Window_Want_INFO_PC), and those that call
// him come forward one after another, never over one where he is deciding.
//
// A table has him once its window reports the keyboard, not when it is asked to come. Until then nobody else
// is asked, for a second at most. Where he has gone to the lobby or another program, tables come without the
// keyboard: he may be writing there.
class Attention {
public:
    using Record = WindowRecords::Record;

    explicit Attention(PCLobbyNetworkManager& lobby) : lobby_(lobby) {}

    Record InUse() const;     // where he is deciding; null where he isn't
    void CallLobby();         // for its news: it comes once he isn't deciding anywhere
    void OnLobbyUsed();       // he has clicked into it, and it covers the tables
    void RaiseAgain() const;  // after others were raised: keys must not go to a hidden table
    // The same in so many seconds, and twice more: on a busy machine the others may be a second late.
    void RaiseAgainAfter(double seconds) const;
    void OnFrame();

    // For the key that leads to the next table: of those that call him, the one that is the next most urgent
    // after his own, and from the last one the first again.
    Record Calling(const ProcessInfo& own) const;
    void GoTo(const Record& table);  // he has asked for it

    void OnWant(ProcessInfo& table, const table::Want& want);
    void OnRaised(const ProcessInfo& table);

private:
    Record Holder() const;
    void NoteLobby();
    void NoteVisits();
    void TellTables() const;
    bool IsOneOnTheWay();
    Record Next() const;
    void Bring(const Record& table);
    void ShowBehind(const Record& table);
    void BringLobby();
    bool HasLobbyJustCome() const;
    bool AreKeysAtRest() const;

    PCLobbyNetworkManager& lobby_;
    // By their processes: a closed table's key is soon given out again.
    ProcessId holder_ = 0;  // the table that has him, or the last one that lay on top of where he went
    ProcessId asked_ = 0;   // the one that is to get the keyboard
    double asked_at_ = 0, last_key_ = 0, lobby_came_at_ = 0;  // real times

    bool lobby_is_called_ = false;
    bool lobby_came_again_ = false;  // with the same news, after a table had covered it at once
    bool lobby_has_keyboard_ = false;
    bool lobby_took_it_ = false;  // he hasn't gone there himself, so the next table takes the keyboard back
};

}  // namespace pc
