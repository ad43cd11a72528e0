/*
 * Turns calls that the session makes on the layers above it into lines of text, kept in order in
 * one story, and answers its questions from fields that a test sets beforehand. The constructor
 * puts the object into the session's ports, and the destructor takes it out again, so it must live
 * as long as anything still calls through them. The role decides whether it also stands in for the
 * table windows. Commands come in through Push, which writes the line first and then runs the
 * test's hook.
 */
#pragma once

#include <fmt/format.h>

#include "net/packets/core/json.h"
#include "net/session/receipt.h"
#include "net/session/relay_sessions.h"
#include "net/session/send.h"
#include "net/session/session_host.h"

namespace session {

using Story = std::vector<std::string>;

// The layers above the session, as far as tests need them. Writes down what it is asked for, and answers what
// the test has set.
class RecordingHost : public SessionHost,
                      public NoticeHost,
                      public LoginHost,
                      public RegistrationHost,
                      public TableViewHost,
                      public LobbyProcessHost,
                      public WindowHost,
                      public CommandSink {
public:
    RecordingHost() {
        SetHost(this);
        SetCommands(this);
        Occupy(Notices);
        Occupy(LoginFlow);
        Occupy(Registrations);
        Occupy(TableViews);
        Occupy(LobbyProcess);
    }
    // The host and the commands are set to null, while the ports taken through Occupy get back
    // whoever held them before.
    ~RecordingHost() {
        SetHost(nullptr);
        SetCommands(nullptr);
        TableWindows.Set(nullptr);
        for (const auto& restore : restores_) restore();
    }

    // The lobby is the one role with table windows here, so a change of role sets or clears that
    // port in the same step.
    void SetRole(Role value) {
        role = value;
        TableWindows.Set(role == Role::lobby ? this : nullptr);
    }

    ClientFacts facts{.user_number = 7, .session_key = "key"};
    Position position;
    // An empty optional equals no number, so by default no table shows a result and no seat is
    // held.
    std::optional<int32> result_shown_at, seat_at;
    packets::List<int32> window_tables;
    bool has_window = false;
    // Hooks may stay empty. Each runs after its line has been noted, so a hook that reads the
    // story finds its own call there already.
    std::function<void()> on_link_up, on_link_loss, on_window_closed;
    std::function<void(const Arrival&)> on_command;

    Story story;
    // Leaves an empty story behind, so the next check sees only what was told after this one.
    Story Take() { return std::exchange(story, {}); }
    // That begins like this.
    int Count(std::string_view start) const {
        // This compares beginnings only: "close table 1" also counts a line "close table 12".
        return int(
            std::count_if(story.begin(), story.end(), [&](const auto& l) { return l.starts_with(start); }));
    }

    Role GetRole() const override { return role; }
    ClientFacts Facts() const override { return facts; }
    std::string WebAddress(WebService service) const override {
        return "https://web.test/" + std::to_string(int(service));
    }
    Position GetPosition() override { return position; }

    void ShowWait(double seconds, bool image) override { Note("wait {}{}", seconds, image ? " image" : ""); }
    void HideWait() override { Note("hide"); }

    void OnLinkUp() override {
        Note("link up");
        if (on_link_up) on_link_up();
    }
    void GoToIntro() override { Note("intro"); }
    void Reconnect() override {
        Note("reconnect");
        if (on_link_loss) on_link_loss();
    }
    bool IsPlayerReading() override { return false; }
    void ForgetAccount(bool sign_out) override { Note("forget account{}", sign_out ? ", sign out" : ""); }

    bool ShowsResult(int64 table) override { return result_shown_at == table; }
    void CloseTableView(int64 table) override { Note("close table {}", table); }
    void GoToTable(int64 table) override { Note("go to table {}", table); }
    bool HasSeat(int64 table) override { return seat_at == table; }
    void OfferWayBack(const TableDataInfo& way, Loss loss) override {
        // Indexed by the number of the loss, so the words must stand in the order of the
        // enumerators. A loss with the value 1 at table 70 gives "way back to 70".
        constexpr const char* kLost[] = {"toast about", "way back to", "seat kept at", "not let go of",
                                         "unheard of"};
        Note("{} {}", kLost[int(loss)], way._tableNumber);
    }
    void OnTableMove(int64 gc_key) override { Note("move {}", gc_key); }
    void ShowTableLimit() override { Note("table limit"); }
    void ShowNoPosition() override { Note("no position"); }
    void ShowSlow() override { Note("slow"); }
    // Answers true for every code but no_error and notes nothing, so the story does not show that
    // an error came up.
    bool ShowError(packets::_e_lcs_err_t code) override { return code != packets::_e_lcs_err_t::no_error; }
    bool IsRegistered(int32 tournament) override { return tournament != 0; }
    void ForgetRegistrations() override {}
    void OnFolded(int64 gc_key) override { Note("folded {}", gc_key); }
    void OnHandShown(int64 gc_key) override { Note("hand shown {}", gc_key); }

    // Tests find this number in lines such as "relay 100/2011 as 3", where the request went out
    // under the window's own key.
    int64 WindowKey() const override { return 3; }
    void Relay(const packets::Packet& request, int64 key) override {
        Note("relay {}/{} as {}", request.high, request.low, key);
    }

    packets::List<int32> WindowTableNumbers() override { return window_tables; }
    void OnLinkLost() override { Note("windows: link lost"); }
    // Without a window the answer is false and no line is written, so a line in the story means
    // that there was a window to ask.
    bool AskWindowToEnd(int64 gc_key, bool) override {
        if (has_window) Note("ask window {}", gc_key);
        return has_window;
    }
    void CloseWindow(int64 gc_key) override {
        Note("close window {}", gc_key);
        if (on_window_closed) on_window_closed();
    }
    bool HasWindow(int64) override { return has_window; }
    void OnLogout() override { Note("windows: logout"); }
    void OnReEntry(int64 gc_key) override { Note("window {}: re-entry", gc_key); }
    void ShowLeaving(int64 gc_key, bool leaves) override {
        Note("window {}: {}", gc_key, leaves ? "leaving" : "stays");
    }

    void Push(const Arrival& arrival) override {
        const char* way = arrival.receipt.start == Receipt::Start::list ? "list" : "command";
        // An arrival for table 1 reads "command P_Connect_RES of 1". For the lobby's key the part
        // from "of" on is left out.
        Note("{} {}{}", way, arrival.receipt.Name(),
             arrival.gc_key == kLobby ? "" : fmt::format(" of {}", arrival.gc_key));
        if (on_command) on_command(arrival);
    }
    void RemoveTable(int64 gc_key) override { Note("no commands of {}", gc_key); }
    void RemoveAllTables() override { Note("no commands of tables"); }

private:
    template <class Interface>
    void Occupy(studio::Port<Interface>& port) {
        // The earlier occupant is read while the closure is made, before Set replaces it. The port
        // is held by reference and must outlive this object.
        restores_.push_back([&port, before = port.Get()] { port.Set(before); });
        port.Set(this);
    }
    template <class... Args>
    void Note(fmt::format_string<Args...> pattern, Args&&... args) {
        story.push_back(fmt::format(pattern, std::forward<Args>(args)...));
    }

    Role role = Role::phone;
    std::vector<std::function<void()>> restores_;
    // Declared last and so destroyed first, while the story that its closure writes to still
    // exists.
    const decltype(BuyIntoPickAndGo)::Double pick_and_go_ =
        BuyIntoPickAndGo.Replace([this](int32 option) { Note("pick and go {}", option); });
};

}  // namespace session
