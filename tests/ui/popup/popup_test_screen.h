/*
 * Gives popup tests a phone's screen and popups that count what happens to them. The static class
 * entries tie each kind to ProbePopup, so a kind opened through the manager becomes a probe whose
 * hooks keep the shared counters. The fixture makes itself the popup host before it builds the
 * controller and withdraws when the test ends. Tests then open, find and inspect popups through
 * its short helpers.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/process_role.h"
#include "engine/content/terms.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "ui/popup/boxes/always_boxes.h"
#include "ui/popup/boxes/table_boxes.h"
#include "ui/popup/boxes/timed_boxes.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

// A popup with no looks of its own, which says what happened to it.
class ProbePopup : public InstantiatePopup {
public:
    // The fixture resets opened and closed for each test but leaves alive, which follows the
    // objects themselves; resetting it while a probe still lived would drive it below zero.
    inline static int alive = 0, opened = 0, closed = 0;  // after-open and after-close steps

    void OnCreated() override {
        ++alive;
        InstantiatePopup::OnCreated();
    }
    void OnDestroyed() override { --alive; }
    // With the flag "refuse" the base class isn't reached at all, so a test can have an opening
    // that fails.
    bool ShowPopup() override { return !GetParam().GetFlag("refuse") && InstantiatePopup::ShowPopup(); }

protected:
    void OnAfter_OpenAnimationPlayComlete() override {
        ++opened;
        InstantiatePopup::OnAfter_OpenAnimationPlayComlete();
    }
    void OnAfter_CloseAnimationPlayComlete() override {
        ++closed;
        // Counted for each popup, so a second close step on the same one fails here even if the
        // totals look right.
        EXPECT_EQ(++ends_, 1);
        EXPECT_TRUE(GetObject().Destroyed());
        InstantiatePopup::OnAfter_CloseAnimationPlayComlete();
    }

private:
    int ends_ = 0;
    EXPOSE(ProbePopup)
};

inline const PopupKind kInput{21, "Input"}, kCalendar{25, "Calendar"}, kTime{26, "TimeSelect"};
inline const PopupKind kMain{199, "LobbyMainPopup", {.page = 1}}, kShop{203, "LobbyShop", {.page = 2}},
    kHero{204, "HeroProfilePopup", {.page = 3}};
// Being inline, the array is one object however many test files include this header. The kinds
// stand above it because they must be initialised first.
inline const PopupClass<ProbePopup> probes[] = {
    PopupClass<ProbePopup>(kInput), PopupClass<ProbePopup>(kCalendar), PopupClass<ProbePopup>(kTime),
    PopupClass<ProbePopup>(kShop),  PopupClass<ProbePopup>(kHero),     PopupClass<ProbePopup>(kMain)};

// A phone's screen with popups, in a scene of one's choice.
class PopupTest : public testing::Test, protected engine::TestScreen, private PopupHost {
protected:
    PopupTest() {
        SetPopupHost(this);
        app::ProcessRole::Set(session::Role::phone);
        ProbePopup::opened = ProbePopup::closed = 0;
        NewScene();
    }
    ~PopupTest() override { SetPopupHost(nullptr); }

    void NewScene() {
        // The constructor's call finds no controller yet; later calls send the old one away before
        // another is built on the same canvas.
        if (controller) controller->GetObject().Destroy();
        controller = engine::Layouts::Build<PopupController>(canvas);
    }
    PopupManager& Popups() { return *PopupManager::Instance(); }
    bool Open(const PopupKind& kind, studio::QNVariant bag = {}) {
        return Popups().OpenPopup(kind, std::move(bag.AppendString("Object_path", "probe")));
    }
    engine::Ref<InstantiatePopup> Get(const PopupKind& kind) { return Popups().GetInstantiatePopup(kind); }
    static bool IsSeen(const BasePopupMonoBehaviour& popup) {
        // Being there isn't enough: the alpha group on objRoot, or on the popup itself if it has
        // no objRoot, must be shown and take input.
        const auto root = popup.GetObject().Find("objRoot");
        const auto group = (root ? *root : popup.GetObject()).Get<engine::AlphaGroup>();
        return popup.GetObject().ActiveInTree() && group && group->Shown() && group->TakesInput();
    }

    engine::Ref<PopupController> controller;
    SceneType scene = SceneType::Lobby;
    int quits = 0, reconnects = 0, retries = 0, signs = 0;

private:
    SceneType Scene() const override { return scene; }
    void Quit() override { ++quits; }
    void Reconnect() override { ++reconnects; }
    void AskForSign() override { ++signs; }
    void RetryLogin() override { ++retries; }
};

}  // namespace ui
