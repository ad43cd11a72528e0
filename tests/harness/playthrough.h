#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "client/command_line/script.h"
#include "client/command_line/sight.h"

namespace engine {
class Picture;
}
namespace sandbox {
class User;
class World;
}  // namespace sandbox

namespace harness {

class App;
class Browser;
class TableWindow;
class TableWindows;

enum class Device { kPhone, kPc };

// The whole client, as on a new device, and the whole sandbox: on one thread and one stepped clock. What is
// sent in one frame has arrived before the next, so the same seed and the same steps give the same run.
// There is one at a time. What can't be done throws a std::runtime_error that says why.
class Playthrough {
public:
    static constexpr int kFramesPerSecond = 60;

    // The client stands at its first scene. Pictures go to screenshots/NAME/ in the build folder.
    explicit Playthrough(std::string name, uint64_t seed = 1, Device device = Device::kPhone);
    ~Playthrough();
    static Playthrough& Current();

    // --- Time
    void Frame();
    void Wait(double seconds);
    // Frames until it holds, for so many seconds at most. Answers whether it does.
    bool Until(const std::function<bool()>& holds, double seconds = 60);
    std::function<void()> after_each_frame;
    // Only the server goes on meanwhile, as when the machine is overloaded or sleeps.
    bool client_stands_still = false;
    // For benchmarks: is given each part of a frame that is the client's and not the sandbox's, and runs it.
    std::function<void(const std::function<void()>&)> run_client = [](const auto& part) { part(); };

    // --- The player
    // Signs in as a guest, closes what greets, and stands on the home page.
    void EnterLobby();
    // Waits until the widget can be pressed, presses it and shows one frame.
    void Press(const std::string& name, double patience = 10);
    bool Sees(const std::string& name);
    // Lines of a tour, such as "press _btn_Menu\nexpect widget _button_transfer".
    void Do(const std::string& lines, const std::string& source = "script", double patience = 5);
    // On the keyboard, whichever window has it. Letters go five in a second, and one that does anything but
    // write throws. A single key answers whether it does.
    void Write(const std::string& text);
    bool Strike(engine::Key key, const std::string& letter = {});
    // From the first call on, web pages open there; before that, each is answered with yes.
    Browser& OpenBrowser();
    // The app is closed and opened again, on the same device.
    void Restart();
    std::filesystem::path Shot(const std::string& name);  // "01-lobby"; answers the file
    std::filesystem::path PictureFolder() const;
    engine::World& Client();
    engine::UiDriver& Screen();

    // --- On a PC. This process is the lobby; each table is a process of its own, on the same clock.
    bool IsPc() const { return device_ == Device::kPc; }
    TableWindows& Windows();  // windows/table_windows.h: the desktop, and functions that run in a window
    int WindowCount();
    std::shared_ptr<TableWindow> Window(int number);  // of those that are open; the oldest is 1
    // Brings it to the front. Press, Sees, Do and Shot then mean that window; Client and Screen never do.
    void GoToWindow(int number);
    void GoToLobby();
    void StayInFront();  // the same for the one on top, without touching it
    const std::shared_ptr<TableWindow>& Addressed() const { return addressed_; }  // null: the lobby
    std::filesystem::path ShotOfDesktop(const std::string& name);
    std::filesystem::path ShotOfWindows(const std::string& name);  // the tables in a row, wherever they are

    // --- The server
    sandbox::World& Sandbox();
    sandbox::User& Player();          // the account of the client's last login
    std::string BalanceDifference();  // between client and server; empty where there is none
    // Lines as "sandbox --help" lists them, such as "cards 2 As Ah" or "when Select drop relays".
    void Scenario(const std::string& lines);
    void CutLink() { Scenario("drop links"); }
    void CutRelays() { Scenario("drop relays"); }

private:
    struct Surroundings;
    struct Running;

    App& GetApp();
    void Exchange();
    std::vector<client::ScriptCommand> OwnCommands();
    std::vector<client::ScriptCommand> WindowCommands();
    std::filesystem::path Save(const engine::Picture& picture, const std::string& name) const;

    const std::string name_;
    const Device device_;
    std::shared_ptr<TableWindow> addressed_;
    int64_t frames_ = 0;
    int64_t player_ = 0;
    std::unique_ptr<Surroundings> around_;
    std::unique_ptr<Running> running_;
};

}  // namespace harness
