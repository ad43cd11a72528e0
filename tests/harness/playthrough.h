#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "client/command_line/script.h"
#include "client/command_line/sight.h"

namespace sandbox {
class User;
class World;
}  // namespace sandbox

namespace harness {

// The whole client, as on a new phone, and the whole sandbox: on one thread and one stepped clock. What is
// sent in one frame has arrived before the next, so the same seed and the same steps give the same run.
// There is one at a time. What can't be done throws a std::runtime_error that says why.
class Playthrough {
public:
    static constexpr int kFramesPerSecond = 60;

    // The client stands at its first scene. Pictures go to screenshots/NAME/ in the build folder.
    explicit Playthrough(std::string name, uint64_t seed = 1);
    ~Playthrough();

    // --- Time
    void Frame();
    void Wait(double seconds);
    // Frames until it holds, for so many seconds at most. Answers whether it does.
    bool Until(const std::function<bool()>& holds, double seconds = 60);
    std::function<void()> after_each_frame;
    // For benchmarks: is given each part of a frame that is the client's and not the sandbox's, and runs it.
    std::function<void(const std::function<void()>&)> run_client = [](const auto& part) { part(); };

    // --- The player
    // Signs in as a guest, closes what greets, and stands on the home page.
    void EnterLobby();
    // Waits until the widget can be pressed, presses it and shows one frame.
    void Press(const std::string& name, double patience = 10);
    bool Sees(const std::string& name) { return client::FindInSight(name) != nullptr; }
    // Lines of a tour, such as "press _btn_Menu\nexpect widget _button_transfer".
    void Do(const std::string& lines, const std::string& source = "script");
    // The app is closed and opened again, on the same phone.
    void Restart();
    std::filesystem::path Shot(const std::string& name);  // "01-lobby"; answers the file
    std::filesystem::path PictureFolder() const;
    engine::World& Client();
    engine::UiDriver& Screen();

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
    struct App;

    void Exchange();
    std::vector<client::ScriptCommand> OwnCommands();

    const std::string name_;
    int64_t frames_ = 0;
    int64_t player_ = 0;
    std::unique_ptr<Surroundings> around_;
    std::unique_ptr<App> app_;
};

}  // namespace harness
