#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/core/event.h"
#include "engine/ui/alpha_group.h"
#include "studio/singleton.h"
#include "ui/popup/popup_host.h"

namespace app {

// Changes between scenes. One change at a time: what is asked for meanwhile is dropped.
//
// Intro and lobby stay as they are where another scene doesn't take their place, and are only switched on and
// off. The slot scene is heavy: the way there and back leads through an empty one.
class SceneManager : public studio::QNMonoSingleton<SceneManager> {
public:
    using E_SCENE_TYPE = ui::SceneType;
    static std::string GetSceneName(E_SCENE_TYPE scene);  // empty: it has none of its own

    void ChangeScene(E_SCENE_TYPE scene);
    // Without loading anything. Answers whether that would be needed. The tables use it, since they open
    // inside the lobby.
    bool ChangeSceneType(E_SCENE_TYPE scene);
    void ChangeSlotScene(int slot, int upright);
    E_SCENE_TYPE GetCurrentSceneType() const { return mCurrentSceneType; }
    bool IsChanging() const { return changing_; }  // from that one to another

    // The lobby has become the current scene, loaded or switched on. It rejoins tables and asks for its data.
    engine::Event<> LobbyEntered;
    // By the machine's number, while the lobby is still there: its home page closes.
    engine::Event<int> SlotOpened;
    // A table waits for the player, who has said so: the machine is left as soon as it rests.
    engine::Event<> SlotGivesWay;
    // The player wants to leave the machine, whether or not it lets him go yet.
    engine::Event<> SlotLeft;
    // The program goes to the background. Tables stop their animations and close popups.
    engine::Event<> Paused;

    // --- The slot machine in the slot scene
    int mSlotId = 0;
    int mSlot_Vertical = 0;  // 1: it stands upright
    bool mIsSlotStart = false;
    bool enteredSlotScene = false;      // the lobby opens the list of machines when the player comes back
    bool reconnectedSlotScent = false;  // the lobby says where the machine's coins are
    void NoteCutOffMachine();           // if there is one: the player hasn't left it himself

    // --- The program goes to the background and comes back
    void OnCreated() override;
    void SetGamePause(bool pause) { pause ? Pause() : Resume(); }
    void OnSuspended() override { Pause(); }
    void OnResumed() override { Resume(); }

    // Gives HotKeyManager the key bindings that the player has saved.
    static void SetHotKey();

    // --- A black screen over everything. The call comes when it has faded.
    void FadeOut(std::function<void()> done = {});
    void FadeIn(std::function<void()> done = {});
    void SetFadeAlpha(float alpha);
    bool IsDark() const;  // until the fade has ended

private:
    bool MayEnter(E_SCENE_TYPE scene);
    void EndTables();
    void Load(E_SCENE_TYPE scene);
    void OnLoaded(E_SCENE_TYPE scene);
    engine::Routine Transition(E_SCENE_TYPE from, E_SCENE_TYPE to);
    void Pause();
    void Resume();
    void ReturnToIntro();
    engine::AlphaGroup& FadeCanvas();

    E_SCENE_TYPE mCurrentSceneType = E_SCENE_TYPE::Unknown;
    bool changing_ = false;
    std::optional<int64_t> mPauseGapTime;  // UTC ticks; nothing in the intro
    engine::Ref<engine::AlphaGroup> _fadeCanvas;
    EXPOSE(SceneManager)
};

}  // namespace app
