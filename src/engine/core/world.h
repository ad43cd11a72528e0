#pragma once

#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/calls.h"
#include "engine/core/clock.h"
#include "engine/core/event.h"
#include "engine/core/hooks.h"
#include "engine/core/object.h"
#include "engine/core/pools.h"
#include "engine/core/routine.h"

namespace engine {

// What a frame is made of, in this order. First runs, per-frame hooks, routines and delayed calls come
// between Input and Animate; late hooks, the first runs of what came since, end-of-frame waits and the
// freeing of destroyed objects between Late and Layout.
enum class Phase {
    Input,  // and finished background work
    Animate,
    Network,   // takes one event
    Commands,  // takes all others, once they have piled up
    Notifications,
    HotKeys,
    Late,
    Layout,
    Draw,
    kCount
};

// All objects, their time and their frames. A program has one; each test makes its own.
//
// Objects hang below scene roots. A scene is built by the function registered under its name; the services'
// root survives all scene changes.
class World : public Tracked {
public:
    World();
    ~World();
    // The newest world.
    static World& Get();

    Clock clock;
    Scheduler routines;
    DelayedCalls calls;
    HookRunner hooks;
    Pools pools;

    // One frame that took so long. Everything runs on this thread.
    void Step(double real_seconds);
    void Step(double real_seconds, int64_t utc_ticks);
    // Frames of a sixtieth of a second, until that much time has gone by.
    void StepFor(double seconds);
    // What a module does in each frame.
    void In(Phase phase, std::function<void()> step) {
        steps_[static_cast<size_t>(phase)].push_back(std::move(step));
    }

    // --- Scenes
    using BuildScene = std::function<void(Object& root)>;
    static void RegisterScene(const std::string& name, BuildScene build);
    static std::vector<std::string> SceneNames();
    // In place of all loaded scenes, or beside them. All components are created and shown, then "scene
    // loaded" is raised; first runs follow with the next frame. An unknown name answers false.
    bool LoadScene(std::string name, bool additive = false);
    // In a later frame; `done` comes after "scene loaded".
    void LoadSceneLater(const std::string& name, std::function<void()> done, bool additive = false);
    void UnloadScene(const std::string& name);
    // The last one that replaced the others.
    const std::string& SceneName() const { return scene_name_; }
    Event<const std::string&> SceneLoaded;
    std::vector<Object*> Roots() const;

    template <class T>
    Ref<T> FindFirst() const;                       // active, in all scenes
    Ref<Object> Find(std::string_view name) const;  // active, in all scenes

    // --- Objects outside all scenes: templates, and stand-ins. They never run a hook.
    Object& Detached() { return *detached_; }

    // --- Services: see service.h
    Object& ServiceRoot() { return *services_; }

    // --- The program as a whole
    void RequestQuit() { quit_requested_ = true; }
    bool QuitRequested() const { return quit_requested_; }
    // Once true, no service is made any more.
    bool Quitting() const { return quitting_; }
    // Hides and destroys everything: the scenes while the services still stand, then the services.
    void Quit();
    void Suspend();
    void Resume();
    bool Suspended() const { return suspended_; }
    void SetFocused(bool focused);
    bool Focused() const { return focused_; }
    void SetScreenSize(Vec2 size);  // raised once, in the late step
    Vec2 ScreenSize() const { return screen_size_; }

private:
    friend class Object;
    friend class Component;

    void Run(Phase phase);
    void LateSteps();
    void FreeDestroyed();
    void CallAll(void (*hook)(Component&));

    // Lists whose entries stay in place while a running step adds another.
    std::array<std::deque<std::function<void()>>, static_cast<size_t>(Phase::kCount)> steps_;
    // Destroyed, but perhaps still running.
    std::vector<std::unique_ptr<Object>> freed_objects_;
    std::vector<std::unique_ptr<Component>> freed_components_;

    std::unique_ptr<Object> services_;
    std::unique_ptr<Object> detached_;
    std::vector<std::unique_ptr<Object>> scenes_;
    std::string scene_name_;
    Vec2 screen_size_{720, 1280};
    bool resized_ = false;
    bool quit_requested_ = false;
    bool quitting_ = false;
    bool suspended_ = false;
    bool focused_ = true;
    World* previous_;
};

template <class T>
Ref<T> World::FindFirst() const {
    for (Object* root : Roots())
        if (Ref<T> found = root->GetBelow<T>()) return found;
    return {};
}

}  // namespace engine
