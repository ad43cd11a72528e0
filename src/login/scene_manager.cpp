/*
 * Moves the client between its scenes, follows it into the background and back, and draws the
 * black screen for fades. A change passes MayEnter, then ChangeSceneType, which switches screens
 * on and off where they still exist; otherwise Load or Transition brings the scene and OnLoaded
 * completes the change. changing_ stays set from the start of a load until OnLoaded, and requests
 * in between are dropped, apart from one for the intro, which is put off until the change is over.
 * Until OnLoaded, mCurrentSceneType still names the old scene.
 */
#include "login/scene_manager.h"

#include "app/account/account_manager.h"
#include "app/constants.h"
#include "app/game_ui_manager.h"
#include "app/key_bindings.h"
#include "app/last_played_game.h"
#include "app/lives.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "engine/anim/tween.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/platform/device.h"
#include "engine/ui/surface.h"
#include "engine/ui/ui_canvas.h"
#include "login/intro_controller.h"
#include "login/login_manager.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "ui/content/atlas_manager.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using engine::World;
using session::NetworkManager;
using Scene = SceneManager::E_SCENE_TYPE;

constexpr const char* kTransitionScene = "TransitionEmptyScene";
// 10,000,000 ticks make a second, so this is 300 seconds or 3,000,000,000 ticks. That doesn't fit
// into 32 bits, hence the ll.
constexpr int64_t kLongestPause = 300 * 10'000'000ll;  // ticks; after a longer one the player logs in anew

// The screen may be null: intro and lobby don't always exist side by side.
void SwitchOn(const engine::Ref<engine::Component>& screen, bool on) {
    if (screen) screen->GetObject().SetActive(on);
}

void StopMusic() {
    if (!ProcessRole::isMultiClient) SoundManager::Instance()->StopBgm();
}

const bool kScenesRegistered = [] {
    World::RegisterScene(kTransitionScene, [](engine::Object&) {});
    return true;
}();

}  // namespace

std::string SceneManager::GetSceneName(Scene scene) {
    switch (scene) {
        case Scene::Splash:
            return _StringSplashScene;
        case Scene::Intro:
            return _StringIntroScene;
        case Scene::Lobby:
            return ProcessRole::isMultiClient ? _StringMultiClientLobbyScene : _StringLobbyScene;
        case Scene::Slot:
            return _StringSlotScene;
        case Scene::SlotEnd:
            return _StringSlotSceneEnd;
        default:
            return {};
    }
}

void SceneManager::OnCreated() {
    // The next player must not inherit the machine of the one before, nor the lobby's hints about
    // it.
    app::PlayerGone.Add(this, [this] {
        mSlotId = mSlot_Vertical = 0;
        enteredSlotScene = reconnectedSlotScent = false;
    });
}

// --- Changing

void SceneManager::ChangeScene(Scene scene) {
    // Who is signed out meanwhile isn't left in the next scene.
    if (changing_ && scene == Scene::Intro) return void(After(0, [this] { ChangeScene(Scene::Intro); }));
    if (!MayEnter(scene)) return;
    const Scene from = mCurrentSceneType;
    if (from == Scene::Slot) {
        ui::PopupManager::Instance()->CloseAllMsgPopup();
        ui::PopupManager::Instance()->CloseAllPopup();
    }
    // Has to come before ChangeSceneType, which may raise LobbyEntered at once: the lobby then
    // finds the flags about the machine already set.
    if (from == Scene::Intro && scene == Scene::Lobby) NoteCutOffMachine();
    if (scene != Scene::Slot) {
        engine::Platform<engine::Screen>().Turn(engine::Screen::Orientation::Portrait);
        mIsSlotStart = false;
    }
    // False means that switching screens was enough. changing_ stays unset then, since no OnLoaded
    // would follow to clear it.
    if (!ChangeSceneType(scene)) return;
    changing_ = true;
    if (from == Scene::Slot)
        Start(Transition(from, scene));
    else
        Load(scene);
}

// Asked when a fade ends, and not when it begins: the link may have been lost meanwhile, or the player is on
// his way elsewhere. Then nobody else would end the fade.
bool SceneManager::MayEnter(Scene scene) {
    // Lobby and machine each have their own condition; other scenes, such as the intro, can be
    // entered without a link.
    const auto has_link = [scene] {
        const auto way_back = session::WayBack::Instance();
        if (scene == Scene::Lobby) return way_back->MayEnterLobby();
        return scene != Scene::Slot || way_back->MayEnterMachine();
    };
    // In a window of the PC program, its lobby looks after the link.
    const bool may = !changing_ && (ProcessRole::IsChild() || has_link());
    if (!may && IsDark()) FadeIn();
    return may;
}

// Answers true when the caller must load the scene, and then leaves mCurrentSceneType alone,
// because OnLoaded sets it once the scene is really there. When it answers false, the change is
// complete. It doesn't ask MayEnter; that is up to the caller.
bool SceneManager::ChangeSceneType(Scene scene) {
    const auto screens = GameUIManager::Instance();
    const auto intro = screens->GetIntroUI<IntroController>();
    const auto lobby = screens->GetLobby();
    switch (scene) {
        case Scene::Intro:
            StopMusic();
            if (!intro) return true;
            mCurrentSceneType = scene;
            SwitchOn(lobby, false);
            SwitchOn(intro, true);
            intro->SetInit();
            return false;
        case Scene::Lobby:
            if (!lobby) return true;
            mCurrentSceneType = scene;
            SwitchOn(intro, false);
            SwitchOn(lobby, true);
            if (const auto popups = ui::PopupManager::Instance()->GetPopupController())
                popups->ResumeFullPopup();
            // Raised last, so that listeners find the lobby switched on and already the current
            // scene. After a load, OnLoaded raises it instead.
            LobbyEntered.Raise();
            return false;
        case Scene::GameRoom:
            mCurrentSceneType = scene;
            // Switched off and not unloaded: on the way back from a table, the lobby case finds it
            // and needs no loading.
            SwitchOn(lobby, false);
            ui::ClosePopupIntoGameRoom();
            StopMusic();
            return false;
        case Scene::Slot:
            if (!ProcessRole::IsSlot()) return true;
            mCurrentSceneType = scene;  // a window of the PC program that has nothing else
            return false;
        case Scene::Splash:
        case Scene::SlotEnd:
            return true;
        default:
            mCurrentSceneType = scene;
            return false;
    }
}

void SceneManager::ChangeSlotScene(int slot, int upright) {
    if (!MayEnter(Scene::Slot)) return;
    changing_ = true;
    enteredSlotScene = true;
    mSlotId = slot;
    mSlot_Vertical = upright;
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::SystemMsg);
    // Raised before Transition starts, because the listeners belong to the lobby, which that
    // unloads.
    SlotOpened.Raise(slot);
    EndTables();
    SoundManager::Instance()->StopBgm();
    AtlasManager::Instance()->Clear();
    // Names the lobby and not mCurrentSceneType: at a table that would be GameRoom, for which
    // GetSceneName gives an empty name, while the scene to unload is the lobby's.
    Start(Transition(Scene::Lobby, Scene::Slot));
}

void SceneManager::NoteCutOffMachine() {
    if (LastPlayedGameManager::Instance()->OpenSlotGame().empty()) return;
    // The player hasn't left the machine himself, so on entering the lobby he gets the word about
    // his coins in place of the list of machines.
    enteredSlotScene = false;
    reconnectedSlotScent = true;
}

// The player only watches them: lobby::EnterSlot refuses who has a seat.
void SceneManager::EndTables() {
    const auto tables = GameUIManager::Instance()->GetGameTableUI();
    if (!tables) return;
    session::RelaySessions& sessions = NetworkManager::Instance()->tables;
    for (const int64_t gc_key : sessions.GetConnectedGSKeyList()) sessions.req_relay_disconnect(gc_key);
    tables->RemoveAllGameTable();
    tables->GetObject().Destroy();
}

void SceneManager::Load(Scene scene) {
    // The load ends later, when this object may be gone; the reference is therefore tested before
    // use.
    World::Get().LoadSceneLater(GetSceneName(scene), [self = engine::Ref(this), scene] {
        if (self) self->OnLoaded(scene);
    });
}

void SceneManager::OnLoaded(Scene scene) {
    // Cleared before the check below, so that a scene that didn't load can't block later changes.
    changing_ = false;
    if (World::Get().SceneName() != GetSceneName(scene)) return;  // there is none: the old one stands
    mCurrentSceneType = scene;
    if (scene == Scene::Lobby) LobbyEntered.Raise();
}

// Never both heavy scenes at a time: the old one's memory is free before the new one comes.
engine::Routine SceneManager::Transition(Scene from, Scene to) {
    World& world = World::Get();
    world.LoadScene(kTransitionScene, true);
    world.UnloadScene(GetSceneName(from));
    // Load is asked for a frame after the unloading. changing_ was set by the caller and holds
    // through this wait, so no second change can slip in.
    co_await engine::NextFrame();
    Load(to);
}

// --- In the background

void SceneManager::Pause() {
    // Drops an older time first: when the client is paused in the intro, Resume must find none and
    // not send the player back to where he is.
    mPauseGapTime.reset();
    if (mCurrentSceneType == Scene::Intro || mCurrentSceneType == Scene::Unknown) return;
    // Noted before the link is checked, so a long absence counts without a link, too. The request
    // and Paused, however, go out just while the lobby server is connected.
    mPauseGapTime = World::Get().clock.UtcTicks();
    if (!NetworkManager::Instance()->IsLsConnected()) return;
    session::Send(packets::P_App_BackGround_REQ());
    Paused.Raise();
}

void SceneManager::Resume() {
    const auto network = NetworkManager::Instance();
    const auto way_back = session::WayBack::Instance();
    // Who hasn't read yet why the session has ended isn't signed in again: that could throw out the device
    // that he is using now.
    const bool may_sign_in = !way_back->IsUnderWay() && !way_back->HasEnded();
    if (mCurrentSceneType == Scene::Intro && !network->IsLsConnected() && may_sign_in)
        LoginManager::Instance()->Retry();
    // Taken out and emptied in one go, so a second Resume without a Pause between them doesn't
    // count the same gap again. After 301 seconds the player returns to the intro; after exactly
    // 300 he stays and the server hears that he is back.
    if (const auto since = std::exchange(mPauseGapTime, std::nullopt)) {
        const bool is_long = World::Get().clock.UtcTicks() - *since > kLongestPause;
        // After an ended session the player stays where he is, however long he was away, so that
        // the reason isn't closed with the other popups before he has read it.
        if (is_long && !way_back->HasEnded()) return ReturnToIntro();
        if (network->IsLsConnected()) session::Send(packets::P_App_Front_REQ());
    }
    if (network->IsLsConnected()) LoginManager::Instance()->AskServerTime();
}

// Clears popups and what the account has gone through so far, then leaves the way back to
// NetworkManager; it doesn't call ChangeScene itself.
void SceneManager::ReturnToIntro() {
    ui::PopupManager::Instance()->CloseAllPopup();
    AccountManager::Instance()->ResetSequence();
    AccountManager::Instance()->isCheckedLinkEmail = false;
    NetworkManager::Instance()->ReturnToIntro();
}

// --- The black screen

engine::AlphaGroup& SceneManager::FadeCanvas() {
    if (!_fadeCanvas) {
        constexpr int kOverAllScenes = 100;
        // Hangs under the service root and not in a scene, so that it isn't unloaded along with
        // one in the middle of a fade.
        engine::Object& black = World::Get().ServiceRoot().AddChild("fade");
        black.Add<engine::UiCanvas>().SetLayer(kOverAllScenes);
        black.Add<engine::Surface>().SetStyle("black");
        _fadeCanvas = black.Add<engine::AlphaGroup>();
        _fadeCanvas->SetOpacity(0);
    }
    return *_fadeCanvas;
}

void SceneManager::SetHotKey() { HotKeyManager::Instance()->SetHotKeyDic(KeyBindings::Load()); }

void SceneManager::SetFadeAlpha(float alpha) {
    engine::AlphaGroup& canvas = FadeCanvas();
    canvas.SetOpacity(alpha);
    canvas.GetObject().SetActive(alpha > 0);  // it takes all touches
}

// Looks at _fadeCanvas itself, because FadeCanvas() would create the screen just for the question.
// True from the first moment of FadeOut, while the black is still transparent.
bool SceneManager::IsDark() const { return _fadeCanvas && _fadeCanvas->GetObject().ActiveInTree(); }

void SceneManager::FadeOut(std::function<void()> done) {
    SetFadeAlpha(0);
    // SetFadeAlpha(0) has just switched the object off. It must be on from the start, both to be
    // seen fading and to hold back touches meanwhile.
    FadeCanvas().GetObject().SetActive(true);
    Animate(FadeCanvas(), engine::Tween::Fade(1),
            {.seconds = 1.2, .ease = engine::Ease::InCirc, .done = std::move(done)});
}

void SceneManager::FadeIn(std::function<void()> done) {
    SetFadeAlpha(1);
    Animate(FadeCanvas(), engine::Tween::Fade(0),
            {.seconds = 0.5, .ease = engine::Ease::OutCirc, .done = [this, done = std::move(done)] {
                 // Switches the object off before the call, so that IsDark() is already false for
                 // whoever is called and touches get through again.
                 SetFadeAlpha(0);
                 if (done) done();
             }});
}

}  // namespace app
