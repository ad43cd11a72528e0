/*
 * Plays on to a wanted screen by itself. PlayUntil alternates between showing a frame and pressing
 * the first button of kLeadOn that shows, with a pause after each press. If time runs out or the
 * world is to quit, the error carries the first text found in kExplain.
 */
#include "client/game/self_player.h"

#include <fmt/format.h>

#include <chrono>

#include "client/command_line/sight.h"
#include "ui/popup/popup_manager.h"

namespace client {
namespace {

using Clock = std::chrono::steady_clock;

constexpr std::chrono::seconds kPatience{60};
constexpr double kBetweenPresses = 0.5;  // seconds, until what was pressed has gone

// Buttons on the way, the nearest to the player first. Texts next to them say why it may be no way.
constexpr const char* kLeadOn[] = {"btn_DualType_Right", "btn_single", "_goGuestButton"};
constexpr const char* kExplain[] = {"_text_contents", "_textMaintenanceMsg", "_textLoginStep"};

std::string Explanation(engine::UiDriver& driver) {
    for (const char* name : kExplain)
        if (driver.Shows(name) && !driver.TextOf(name).empty()) return driver.TextOf(name);
    return "nothing is said";
}

bool PressWhatLeadsOn(engine::UiDriver& driver) {
    // Presses one button at most, since that press may change what is shown.
    for (const char* name : kLeadOn) {
        if (!driver.Shows(name)) continue;
        driver.Press(name);
        return true;
    }
    return false;
}

}  // namespace

void PlayUntil(const std::string& screen, engine::World& world, engine::UiDriver& driver,
               const std::function<void()>& frame) {
    const Clock::time_point end = Clock::now() + kPatience;
    double free_at = 0;
    // Reaching the screen isn't enough while the loading display still covers it.
    while (!ShowsScreen(world, screen) || ui::PopupManager::Instance()->IsShowLoadingUI()) {
        if (Clock::now() > end || world.QuitRequested())
            throw std::runtime_error(fmt::format("{} isn't reached: {}", screen, Explanation(driver)));
        frame();
        const double now = world.clock.RealTime();
        // Frames go on during the pause: after a press at 10.0 seconds, the next can come at 10.5.
        if (now < free_at || ui::PopupManager::Instance()->IsShowLoadingUI()) continue;
        if (PressWhatLeadsOn(driver)) free_at = now + kBetweenPresses;
    }
}

}  // namespace client
