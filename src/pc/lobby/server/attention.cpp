#include "pc/lobby/server/attention.h"

#include "app/game_setting_manager.h"
#include "app/hot_keys.h"
#include "app/real_time.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/ui.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "pc/desktop/window.h"
#include "pc/link/messages/desktop.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using app::QNRealTime;
using table::Want;
using Record = Attention::Record;

// Seconds.
constexpr double kLook = 1;        // after which he knows what the lobby wants
constexpr double kSeen = 1.5;      // the same of a table
constexpr double kRead = 2.5;      // and of his tournament's result
constexpr double kLastCall = 7;    // before a clock runs out at a table that he has left
constexpr double kNoPress = 0.5;   // after it has come: he may have meant the one before
constexpr double kLongestWay = 1;  // of the keyboard, to a window that has asked for it
constexpr double kLatest = 10;     // after which it comes only if he has gone there himself
constexpr double kTogether = 5;    // between tables that belong together
constexpr double kQuiet = 1;       // after a hand or an answer: a table may ask the next thing
constexpr double kOpens = 1;       // a popup, after the lobby was called for it
constexpr double kNews = 5;        // in the lobby: until he has read them, at most

constexpr ProcessId kLobby = -1;

bool HasKeyboard(const ProcessInfo& window) {
    return window._connectComplete && Window::IsFocus(window._windowHandle);
}

std::vector<Record> TablesAndMachines(const WindowRecords& records) {
    std::vector<Record> windows = records.GetTableProcessList();
    std::ranges::copy(records.GetSlotProcessList(), std::back_inserter(windows));
    return windows;
}

// Its window is there, and hasn't been in front yet.
bool IsNew(const ProcessInfo& table) {
    return table._visit.is_new && table._windowState && table._clientType != app::MultiClientType::Popup;
}

bool IsMachine(const ProcessInfo& window) { return window._clientType == app::MultiClientType::Slot; }

// He has opened both at once. A tournament's table opens by itself, and he must see it.
bool AreTogether(const ProcessInfo& table, const ProcessInfo& other) {
    return !IsMachine(table) && table._tournamentID == 0 && !table._want.Calls() &&
           std::abs(table._expectedTime - other._expectedTime) < kTogether;
}

// Its clock has gone on since it was reported.
Want WantNow(const ProcessInfo& table) {
    Want want = table._want;
    want.left = table._visit.ends - QNRealTime::time();
    return want;
}

std::vector<engine::Ref<ui::InstantiatePopup>> LobbysPopups() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    if (!popups) return {};
    auto open = popups->GetInstantiatePopupList();
    std::erase_if(open, [](const auto& popup) { return popup->IsClose(); });
    return open;
}

// Of what was opened last.
int64_t LobbysPopupIndex() {
    const auto open = LobbysPopups();
    return open.empty() ? -1 : open.back()->GetIndex();
}

// It has a "no", or no other way out than its buttons.
bool Asks(const ui::BasePopupMonoBehaviour& popup) {
    return popup.MustAnswer() || std::ranges::count(popup.GetObject().GetAllBelow<engine::Button>(),
                                                    engine::ButtonRole::Cancel, &engine::Button::Role) > 0;
}

bool HasFocus(const ui::BasePopupMonoBehaviour& popup) {
    const auto field = engine::Ui::Get().input.Focus();
    return field && field->GetObject().IsBelow(popup.GetObject());
}

// He goes on seeing the lobby with that table in front, as on another monitor.
bool LiesBesideLobby(const ProcessInfo& table) {
    const auto window = PCLobbyWindow::Instance();
    if (!window || !table._windowState) return false;
    const RECT lobby = window->GetRect();
    return !table._windowState->rect.Contains(
        {lobby.Left + lobby.Width() / 2, lobby.Top + lobby.Height() / 2});
}

const WindowHandlers want_handlers{
    Recv<P_Window_Want_INFO_PC>([](const P_Window_Want_INFO_PC& info, ProcessInfo& from) {
        Want want{Want::Kind(std::clamp<int32>(info._kind, Want::Nothing, Want::Turn))};
        if (info._left < P_Window_Want_INFO_PC::kNoClock) want.left = info._left;
        want.plays = info._plays;
        LobbyServer().attention.OnWant(from, want);
    }),
    Recv<P_Window_Raised_INFO_PC>(
        [](const P_Window_Raised_INFO_PC&, ProcessInfo& from) { LobbyServer().attention.OnRaised(from); }),
    Recv<P_Window_Used_INFO_PC>(
        [](const P_Window_Used_INFO_PC&, ProcessInfo& from) { LobbyServer().attention.OnUsed(from); }),
};

}  // namespace

Record Attention::Holder() const { return lobby_.records.GetProcessInfoFromProcessID(holder_); }

Record Attention::InUse() const {
    const Record table = Holder();
    return table && table->_want.Holds() ? table : nullptr;
}

// --- What the tables and the player do

// Who has left a table that he had seen isn't led back, until he has answered another one.
void Attention::OnWant(ProcessInfo& table, const Want& want) {
    ProcessInfo::Visit& visit = table._visit;
    visit.ends = QNRealTime::time() + want.left;
    const Want before = std::exchange(table._want, want);
    visit.has_result = want.kind == Want::Result && (visit.has_result || visit.since == 0);
    // The next turn may follow at once, and shows only by its clock. But the first clock comes a little late.
    if (before.kind == want.kind && std::isinf(before.left)) return;
    if (before.Calls() && visit.since != 0)
        for (const Record& other : lobby_.records.GetTableProcessList()) other->_visit.was_seen = false;
    if (visit.since != 0) visit.since = QNRealTime::time();
    visit.was_seen = false;
    visit.refused_at = 0;
    // He has gone to another program, which may cover the table. It comes like any other.
    if (want.Calls() && holder_ == table._processID && keyboard_ == 0) holder_ = 0;
}

// It was told to when it was to have the player, or another one didn't have him yet. His keys must not go to
// a table that it hides.
void Attention::OnRaised(const ProcessInfo& table) {
    if (keyboard_ != 0 && holder_ != table._processID && asked_ != table._processID) RaiseAgain();
}

void Attention::OnLobbyUsed() {
    holder_ = left_ = 0;
    // Until the link is back, there is nothing else that he could use.
    if (cut_off_at_ && !session::WayBack::Instance()->IsUnderWay()) cut_off_at_ = 0;
}

void Attention::OnLinkLost() {
    const Record table = keyboard_ == kLobby ? nullptr : Holder();
    if (table || !cut_off_at_) cut_off_at_ = table ? int32_t(table->_tableNo) : 0;
}

void Attention::OnRejoin(const std::vector<int64_t>& tables) {
    const std::optional<int32_t> cut_off_at = std::exchange(cut_off_at_, {});
    if (!cut_off_at) return;
    lobby_came_at_ = 0;
    const auto was_there = [&](int64_t table) {
        return session::NetworkManager::Instance()->tables.WayTo(table)._tableNumber == *cut_off_at;
    };
    if (*cut_off_at != 0 && std::ranges::none_of(tables, was_there)) return;  // it has gone
    for (const int64_t table : tables)
        if (const Record record = lobby_.records.GetOpenOrExpected(table))
            record->_visit.is_new = was_there(table);
}

// --- Where the keyboard is

ProcessId Attention::WhoHasKeyboard() const {
    if (const auto window = PCLobbyWindow::Instance(); window && window->IsFocus()) return kLobby;
    const auto windows = TablesAndMachines(lobby_.records);
    const auto found = std::ranges::find_if(windows, [](const Record& one) { return HasKeyboard(*one); });
    return found == windows.end() ? 0 : (*found)->_processID;
}

bool Attention::IsWrittenIn(ProcessId window) const {
    if (window == kLobby) return app::HotKeyManager::Instance()->IsWriting();
    const Record record = lobby_.records.GetProcessInfoFromProcessID(window);
    return record && record->_windowState && record->_windowState->is_written_in;
}

// A box waits for him in the lobby, where the keyboard is, beside that table. Return is for the box then. But
// news that have come by themselves, or that he has read, keep nobody from playing, and nothing does once he
// has struck a key for it.
bool Attention::AnswersBeside(const Record& table) const {
    if (keyboard_ != kLobby || !table || !LiesBesideLobby(*table)) return false;
    if (engine::Ui::Get().input.struck.plays && !engine::InputField::InUse()) return false;
    // Each of several news is read as those above it have gone.
    const bool is_new = QNRealTime::time() - popup_came_at_ < kNews;
    const auto waits = [&](const auto& box) {
        return (went_to_lobby_ || box->WasAskedFor()) && !box->GetPopupType().IsFullScreen() &&
               !box->IsMainLobbyRoot() && box->Covers() &&
               ((is_new && box->GetIndex() == last_popup_) || Asks(*box) || HasFocus(*box));
    };
    return std::ranges::any_of(LobbysPopups(), waits);
}

// The window in which he is writing may go. Then he types on, and whoever gets the keyboard must know.
void Attention::NoteKeyboard() {
    const ProcessId before = std::exchange(keyboard_, WhoHasKeyboard());
    const double now = QNRealTime::time();
    const bool has_gone = writes_ != kLobby && !lobby_.records.GetProcessInfoFromProcessID(writes_);
    if (IsWrittenIn(keyboard_)) {
        writes_ = keyboard_;
        wrote_at_ = now;
    } else if ((keyboard_ != 0 && !has_gone) || now - wrote_at_ > kQuiet) {
        writes_ = 0;
    }
    if (keyboard_ == before) return;
    went_to_lobby_ = asked_ != kLobby;
    if (keyboard_ == kLobby) OnLobbyUsed();
    if (const Record window = lobby_.records.GetProcessInfoFromProcessID(keyboard_)) OnUsed(*window);
}

void Attention::OnUsed(ProcessInfo& window) {
    if (holder_ == window._processID) return;
    // He hasn't left the other one himself.
    const double asked_at = std::exchange(window._visit.asked_at, 0);
    const bool was_led = asked_at != 0 && QNRealTime::time() - asked_at < kLatest;
    if (const Record left = Holder(); was_led && left) left->_visit.was_seen = false;
    if (!was_led) left_ = 0;
    holder_ = window._processID;
    // It may have come so late that another one was raised meanwhile, or the lobby. But who leaves the
    // lobby's news twice has chosen to.
    if (HasLobbyJustCome() && !std::exchange(lobby_came_again_, true)) lobby_is_called_ = true;
    RaiseAgain();
}

// Who has left a turn, or a question with a clock, is called once more before it is lost. He may also have
// gone to another program, which covers the table.
void Attention::NoteLastCalls() {
    const double now = QNRealTime::time(), before = std::exchange(last_frame_, now);
    for (const Record& table : lobby_.records.GetTableProcessList()) {
        const double due = table->_visit.ends - kLastCall;
        if (!table->_want.Calls() || due <= before || due > now) continue;
        if (holder_ == table->_processID && keyboard_ == 0) holder_ = 0;
        if (holder_ != table->_processID) table->_visit.was_seen = false;
    }
}

void Attention::NoteVisits() {
    const ProcessId elsewhere = std::max(keyboard_, 0);
    if (holder_ != 0 && !Holder()) holder_ = elsewhere;  // it has closed
    const auto lobby = PCLobbyWindow::Instance();
    size_t shown = lobby && !lobby->IsIconic();
    for (const Record& window : TablesAndMachines(lobby_.records)) {
        shown += window->_connectComplete && !Window::IsIconic(window->_windowHandle);
        ProcessInfo::Visit& visit = window->_visit;
        if (window->_processID != holder_) {
            visit.since = 0;
            continue;
        }
        // Who is being led away from it doesn't leave it himself.
        if (visit.since == 0 || asked_ != 0) visit.since = QNRealTime::time();
        const double to_see = window->_want.kind == Want::Result ? kRead : kSeen;
        if (QNRealTime::time() - visit.since >= to_see) visit.was_seen = true;
        visit.is_new = visit.has_result = false;
        if (visit.was_seen && Window::IsIconic(window->_windowHandle))  // he has put it away
            holder_ = elsewhere == holder_ ? 0 : elsewhere;
    }
    if (shown < std::exchange(windows_shown_, shown)) ++windows_gone_;
}

void Attention::TellWindows() const {
    const auto tables = lobby_.records.GetTableProcessList();
    const bool wanted =
        InUse() || std::ranges::any_of(tables, [](const auto& table) { return table->_want.Calls(); });
    const auto player = [&](ProcessId window) {
        const bool has_keyboard = keyboard_ == window;
        return P_Player_Wanted_INFO_PC{wanted, writes_ != 0 && writes_ != window,
                                       has_keyboard && holder_ != std::max(window, 0), windows_gone_};
    };
    for (const Record& window : TablesAndMachines(lobby_.records)) {
        const P_Player_Wanted_INFO_PC now = player(window->_processID);
        if (window->_connectComplete && std::exchange(window->_visit.told, now) != now)
            lobby_.SendClient(window->_tableGCKey, now);
    }
    P_Player_Wanted_INFO_PC now = player(kLobby);
    // Setting a hot key is no field, and neither is a box.
    now._isBehind = now._isBehind && !app::HotKeyManager::Instance()->mIsSetting && !AnswersBeside(Holder());
    if (const auto window = PCLobbyWindow::Instance()) window->SetPlayer(now);
}

// --- Who comes next

void Attention::OnFrame() {
    const int64_t last_popup = LobbysPopupIndex();
    if (std::exchange(last_popup_, last_popup) != last_popup) popup_came_at_ = QNRealTime::time();
    NoteQuestions();
    NoteKeyboard();
    NoteLastCalls();
    NoteVisits();
    TellWindows();
    lobby_is_called_ = lobby_is_called_ && HasLobbyNews();
    const bool is_needed = IsNeeded();
    if (IsOneOnTheWay() || IsReadingResult()) return;
    const Record used = InUse(), next = Next();
    if (used && next) left_ = used->_processID;
    if (next) return Bring(next);
    if (HandOnKeyboard() || used) return;
    if (const Record left = LeadBack())
        Bring(left);
    else if (lobby_is_called_ && !is_needed)
        BringLobby();
}

// Nothing comes over it at first, or he would never know what became of his tournament.
bool Attention::IsReadingResult() const {
    const Record table = Holder();
    return table && table->_want.kind == Want::Result && !table->_visit.was_seen;
}

// To what has come without it, once he writes no more.
bool Attention::HandOnKeyboard() {
    const Record front = Holder();
    const ProcessId in_front = front ? front->_processID : kLobby;
    if (keyboard_ == 0 || writes_ != 0 || keyboard_ == in_front || AnswersBeside(front)) return false;
    if (front) return GiveKeyboard(front), true;
    const auto window = PCLobbyWindow::Instance();
    if (!window) return false;
    Ask(kLobby);
    window->OnKeyboardDue();
    window->SetFocus();
    return true;
}

// Where he is, a hand is played out or something is asked; or it was a moment ago.
bool Attention::IsNeeded() {
    const Record table = Holder();
    if (table && table->_want.MustBeSeen()) needed_at_ = QNRealTime::time();
    return table && QNRealTime::time() - needed_at_ < kQuiet;
}

// To what he was asked before another table's turn.
Record Attention::LeadBack() {
    const Record table = lobby_.records.GetProcessInfoFromProcessID(left_);
    if (!table || !table->_want.Holds()) left_ = 0;
    return left_ == 0 ? nullptr : table;
}

void Attention::Ask(ProcessId window) {
    asked_ = window;
    asked_at_ = QNRealTime::time();
}

bool Attention::IsOneOnTheWay() {
    const Record window = lobby_.records.GetProcessInfoFromProcessID(asked_);
    if (keyboard_ != asked_ && (window || asked_ == kLobby)) {
        if (QNRealTime::time() - asked_at_ < kLongestWay) return true;
        if (window) window->_visit.refused_at = QNRealTime::time();
        RaiseAgain();
    } else if (window) {
        OnUsed(*window);  // also if it had the keyboard all the time
    }
    asked_ = 0;
    return false;
}

// Where he only writes, he can go on under another table.
bool Attention::GivesWay(const ProcessInfo& used, const ProcessInfo& table) const {
    const bool writes = used._want.kind == Want::Box && writes_ == used._processID;
    return writes ? table._want.kind == Want::Turn : WantNow(used).GivesWayTo(WantNow(table));
}

// Whom the window system has refused goes to the end of the queue. New windows, and what he has won or lost
// elsewhere, come after all that call him, and none during a hand that he is playing out.
Record Attention::Next() const {
    const bool may_switch = app::GameSettingManager::Instance()->IsAutoSwitchTable();
    const Record holder = Holder(), used = InUse();
    const bool may_open = !holder || !holder->_want.MustBeSeen();
    const auto rank = [](const ProcessInfo& table) {
        return std::tuple(!table._want.Calls(), table._visit.refused_at, table._visit.ends);
    };
    Record next;
    for (const Record& table : TablesAndMachines(lobby_.records)) {
        const bool calls = may_switch && table->_want.Calls() && !table->_visit.was_seen &&
                           (!used || GivesWay(*used, *table));
        const bool opens = may_open && (IsNew(*table) || (may_switch && table->_visit.has_result));
        if (!table->_connectComplete || (!calls && !opens)) continue;
        if (!next || rank(*table) < rank(*next)) next = table;
    }
    return next;
}

Record Attention::Calling(const ProcessInfo& own) const {
    const auto rank = [&own](const ProcessInfo& table) {
        const bool was_before = own._want.Calls() && table._visit.ends <= own._visit.ends;
        return std::pair(was_before, table._visit.ends);
    };
    Record next;
    for (const Record& table : lobby_.records.GetTableProcessList()) {
        if (!table->_connectComplete || !table->_want.Calls() || table.get() == &own) continue;
        if (!next || rank(*table) < rank(*next)) next = table;
    }
    return next;
}

// Turns may leave him only a second or two at a time.
void Attention::NoteQuestions() {
    const double now = QNRealTime::time(), step = now - last_frame_;
    const Record table = Holder();
    const bool covered = table && !LiesBesideLobby(*table);
    std::map<int64_t, double> had;
    for (const auto& popup : LobbysPopups()) {
        const bool came_back = now - lobby_came_at_ < popup->SecondsOpen();
        had[popup->GetIndex()] = had_[popup->GetIndex()] + (came_back && !covered ? step : 0);
    }
    had_ = std::move(had);
}

// The first thing in the lobby that waits for his answer, by its index. A box that he has opened himself
// stays behind if he has gone to another program, or had time to answer since the lobby came back.
std::optional<int64_t> Attention::LobbysQuestion() const {
    const auto waits = [&](const auto& popup) {
        const bool is_his = popup->WasAskedFor() ||
                            (!popup->MustAnswer() && popup->GetPopupType() != ui::PopupType::TournamentEnter);
        const auto had = had_.find(popup->GetIndex());
        const bool has_left = keyboard_ == 0 || (had != had_.end() && had->second > kNews);
        return Asks(*popup) && !(is_his && has_left);
    };
    const auto open = LobbysPopups();
    const auto first = std::ranges::find_if(open, waits);
    return first == open.end() ? std::optional<int64_t>() : (*first)->GetIndex();
}

void Attention::Bring(const Record& table) {
    const Record holder = Holder();
    // Nobody has read its news, or answered what it asks.
    const bool covers_lobby = (!holder || LiesBesideLobby(*holder)) && !LiesBesideLobby(*table);
    const auto question = covers_lobby ? LobbysQuestion() : std::nullopt;
    if (question) old_popup_ = std::min(old_popup_, *question - 1);
    lobby_is_called_ |= question || HasLobbyJustCome();
    if (keyboard_ != 0 && holder && IsNew(*table) && AreTogether(*table, *holder)) return ShowBehind(table);
    if (keyboard_ == 0 || writes_ != 0 || AnswersBeside(table)) return Show(table);
    table->_visit.asked_at = QNRealTime::time();
    lobby_.Send_P_Table_Focus_REQ_PC(table->_tableGCKey);
    GiveKeyboard(table);
}

void Attention::GoTo(const Record& table) {
    if (table != Holder()) NoteLeft();
    lobby_.Send_P_Table_Focus_REQ_PC(table->_tableGCKey, true);
    GiveKeyboard(table);
}

// Without the keyboard, which follows if he isn't writing.
void Attention::Show(const Record& table) {
    holder_ = table->_processID;
    table->_visit.is_new = false;
    lobby_.Send_P_Table_Focus_REQ_PC(table->_tableGCKey);
}

// Of several tables that he has opened at once, the first one has him.
void Attention::ShowBehind(const Record& table) {
    table->_visit.is_new = false;
    Window::BringWindowToTopWithFocus(table->_windowHandle, false);
    RaiseAgainAfter(0.1);
}

void Attention::GiveKeyboard(const Record& table) {
    Ask(table->_processID);
    table->_visit.is_new = table->_visit.has_result = false;
    Window::BringWindowToTopWithFocus(table->_windowHandle, true);
}

void Attention::CallLobby(std::function<void()> tell) {
    if (!std::exchange(lobby_is_called_, true)) old_popup_ = last_popup_;
    lobby_called_at_ = QNRealTime::time();
    lobby_came_again_ = false;
    if (tell) tells_.push_back(std::move(tell));
}

bool Attention::HasLobbyNews() const {
    if (!tells_.empty() || QNRealTime::time() - lobby_called_at_ < kOpens) return true;
    return LobbysPopupIndex() > old_popup_;
}

bool Attention::HasLobbyJustCome() const { return QNRealTime::time() - lobby_came_at_ < kLook; }

void Attention::BringLobby() {
    lobby_is_called_ = false;
    lobby_came_at_ = QNRealTime::time();
    for (const auto& tell : std::exchange(tells_, {})) tell();
    const auto window = PCLobbyWindow::Instance();
    if (window && keyboard_ != kLobby) window->ComeByItself();
    ShowLobby();
}

// By a button or a key, so he has seen that it calls him. Who clicks elsewhere may not have.
void Attention::NoteLeft() {
    const Record table = Holder();
    if (table && QNRealTime::time() - table->_visit.since >= kNoPress) table->_visit.was_seen = true;
}

void Attention::ShowLobby() {
    NoteLeft();
    holder_ = left_ = 0;
    if (const auto window = PCLobbyWindow::Instance()) window->SetFocus(false);
}

// By then he may have gone to another program, which no table may cover.
void Attention::RaiseAgainAfter(double seconds) const {
    const auto raise = [this] {
        if (keyboard_ != 0) RaiseAgain();
    };
    for (const double late : {0.0, 0.5, 1.0}) lobby_.After(seconds + late, raise, engine::CallClock::Real);
}

void Attention::RaiseAgain() const {
    if (const Record table = Holder()) Window::BringWindowToTopWithFocus(table->_windowHandle, false);
}

}  // namespace pc
