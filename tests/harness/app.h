#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/game/game.h"
#include "engine/draw/picture.h"
#include "engine/platform/scripted.h"
#include "engine/ui/driver.h"
#include "pc/desktop/made_up_desktop.h"

namespace harness {

// The device's services, and no threads: background work goes through the main queue.
struct ScriptedPlatform {
    ScriptedPlatform();
    ~ScriptedPlatform();

    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedBrowser browser;
    engine::ScriptedClipboard clipboard;
    engine::ScriptedGallery gallery;
    engine::ScriptedNotifications notifications;
    engine::ScriptedProcesses processes;
    client::PagesUnseen pages;
};

// One process's client without a display, at its first scene.
class App {
public:
    static constexpr int kFramesPerSecond = 60;

    // With a desktop the PC program's lobby, without one a phone.
    App(int64_t utc_ticks, const std::string& server, pc::MadeUpDesktop* desktop);
    // A window, by the arguments with which the lobby has started it.
    App(int64_t utc_ticks, pc::MadeUpDesktop& desktop, const std::vector<std::string>& arguments);
    ~App();

    void Frame(int64_t utc_ticks);
    engine::Picture Picture();
    // The close button of the window's frame.
    void PressClose();

    engine::World world;
    engine::Ui ui{world};
    engine::UiDriver screen{world, ui};
    pc::WindowHandle window = 0;

private:
    void StartOnDesktop(const std::string& server, const pc::StartArguments& arguments);
    void FollowWindow();

    pc::MadeUpDesktop* const desktop_;
    pc::Point corner_;
    std::optional<client::Game> game_;
};

}  // namespace harness
