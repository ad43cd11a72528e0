#pragma once

#include "pc/lobby/server/window_records.h"

namespace pc {

class PCLobbyNetworkManager;

// Which window has the player. Each table says what it wants from him (P_Window_Want_INFO_PC), and those that
// call him come forward one after another, never over one where he is deciding. Only a turn that would
// otherwise be lost comes over a question, and any turn over what he is writing; then he is led back. What
// has a clock, and was left by him, calls once more before it is lost. Nothing covers a tournament's result
// before he can have read it. Nothing else in the program brings a window forward that he hasn't asked for.
//
// The keyboard goes with what comes forward, unless he is writing in the window that has it, or in another
// program. Then all comes without it, until he clicks there, or has been through for a second. Each window
// says by itself whether he writes there (HotKeyManager::IsWriting). A box that waits for him in the lobby
// keeps it, too, where he goes on seeing it beside the table, until he strikes a hot key. News that he has
// read don't.
//
// A table that comes with the keyboard has him once its window reports that, not when it is asked to come.
// Until then nobody else is asked, for a second at most. A machine that he has opened waits for the turns at
// his tables, too.
class Attention {
public:
    using Record = WindowRecords::Record;

    explicit Attention(PCLobbyNetworkManager& lobby) : lobby_(lobby) {}

    Record Holder() const;  // the table or machine where he is, and others' news are told; null in the lobby
    Record InUse() const;   // where he is deciding; null where he isn't
    // For its news, which open a popup in its window about now, or are told by `tell`: a toast wouldn't wait
    // for him. It comes once no table needs him, unless the popup has closed by then.
    void CallLobby(std::function<void()> tell = {});
    void ShowLobby();    // at once: he has asked for it, or must see it
    void OnLobbyUsed();  // he has clicked into it, and it covers the tables
    // The lobby comes only to show how the link comes back. Then he goes on where he was: of the tables that
    // he rejoins, no other one comes forward.
    void OnLinkLost();
    void OnRejoin(const std::vector<int64_t>& tables);  // also at the sign-in
    void RaiseAgain() const;  // after others were raised: keys must not go to a hidden table
    // The same in so many seconds, and twice more: on a busy machine the others may be a second late.
    void RaiseAgainAfter(double seconds) const;
    void OnFrame();

    // For the key that leads to the next table: of those that call him, the one that is the next most urgent
    // after his own, and from the last one the first again.
    Record Calling(const ProcessInfo& own) const;
    void GoTo(const Record& table);  // by such a key: with the keyboard
    void Show(const Record& table);  // he has asked for it elsewhere

    void OnWant(ProcessInfo& table, const table::Want& want);
    void OnRaised(const ProcessInfo& table);
    void OnUsed(ProcessInfo& window);  // he has gone there

private:
    ProcessId WhoHasKeyboard() const;
    bool IsWrittenIn(ProcessId window) const;
    bool AnswersBeside(const Record& table) const;
    void NoteQuestions();
    void NoteKeyboard();
    void NoteLastCalls();
    void NoteVisits();
    void TellWindows() const;
    void Ask(ProcessId window);  // to take the keyboard
    bool IsOneOnTheWay();
    bool IsReadingResult() const;
    void GiveKeyboard(const Record& table);
    void NoteLeft();
    bool HandOnKeyboard();
    Record Next() const;
    bool GivesWay(const ProcessInfo& used, const ProcessInfo& table) const;
    bool IsNeeded();
    Record LeadBack();
    void Bring(const Record& table);
    void ShowBehind(const Record& table);
    std::optional<int64_t> LobbysQuestion() const;
    bool HasLobbyNews() const;
    void BringLobby();
    bool HasLobbyJustCome() const;

    PCLobbyNetworkManager& lobby_;
    // By their processes: a closed table's key is soon given out again.
    ProcessId holder_ = 0;        // the table or machine that lies in front; 0: the lobby, or another program
    ProcessId keyboard_ = 0;      // the window that has it; 0: another program's
    ProcessId writes_ = 0;        // the window in which he is writing, also if it has just gone; 0: he isn't
    ProcessId asked_ = 0;         // the one that is to get the keyboard
    bool went_to_lobby_ = false;  // himself, when that got the keyboard
    ProcessId left_ = 0;          // it asks him something, and gave way to another one's turn
    // Real times. `needed_at_`: when a table last had to be seen.
    double asked_at_ = 0, wrote_at_ = 0, lobby_came_at_ = 0, needed_at_ = 0, last_frame_ = 0;
    size_t windows_shown_ = 0;
    int32_t windows_gone_ = 0;  // see P_Player_Wanted_INFO_PC
    // The number of the table where he was as the link was lost, until he is back there; 0: the lobby.
    std::optional<int32_t> cut_off_at_;

    bool lobby_is_called_ = false;
    double lobby_called_at_ = 0;
    int64_t last_popup_ = -1;   // in the lobby, by its index, in the last frame
    double popup_came_at_ = 0;  // when nothing lay over that one any more
    int64_t old_popup_ = -1;    // the same when it was called: what has opened since are its news
    // By a popup's index: for how many seconds he has had it before him, since the lobby came back with it.
    std::map<int64_t, double> had_;
    std::vector<std::function<void()>> tells_;
    bool lobby_came_again_ = false;  // with the same news, after a table had covered it at once
};

}  // namespace pc
