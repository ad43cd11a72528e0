/*
 * Steps the program frame by frame and owns the trees of objects that the frames work on. Each
 * frame moves the clock on, runs phase steps, hooks and routines in a fixed order, and frees
 * destroyed objects only once those hooks and routines are through. Scenes are built by registered
 * functions, while the services' root stays until the world quits. Unloading a scene ends its tree
 * at once but leaves the memory to FreeDestroyed, since its own code may still be running.
 */
#include "engine/core/world.h"

#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/core/component.h"

namespace engine {
namespace {

// Head of a chain through previous_: a new world puts itself in front and its destructor brings
// the former one back, so worlds must go in the reverse order of their making.
World* newest = nullptr;

std::map<std::string, World::BuildScene>& Scenes() {
    // Made on the first call, so a registration during another file's static initialisation finds
    // it ready.
    static std::map<std::string, World::BuildScene> all;
    return all;
}

}  // namespace

World::World() : routines(clock), calls(clock), previous_(std::exchange(newest, this)) {
    services_.reset(new Object("services"));
    services_->active_in_tree_ = true;
    services_->place_.size = screen_size_;
    detached_.reset(new Object("detached"));
}

World::~World() {
    if (!quitting_) Quit();
    detached_->EndTree();
    // While this is still the world: destructors may ask for it.
    services_.reset();
    detached_.reset();
    FreeDestroyed();
    newest = previous_;
}

World& World::Get() { return *newest; }

// --- Frames

void World::Step(double real_seconds) {
    Step(real_seconds, clock.UtcTicks() + static_cast<int64_t>(real_seconds * 1e7));
}

void World::Step(double real_seconds, int64_t utc_ticks) {
    // While suspended, no step, hook or posted call runs; only the clock is told the time.
    if (suspended_) return clock.Sleep(utc_ticks);
    clock.Step(real_seconds, utc_ticks);
    DrainMainQueue();
    Run(Phase::Input);
    hooks.FirstRuns();
    hooks.Frames();
    routines.Frame();
    calls.Frame();
    Run(Phase::Animate);
    LateSteps();
    hooks.FirstRuns();  // of what came since
    hooks.Poses();
    hooks.FirstRuns();  // nothing is drawn before it
    routines.EndOfFrame();
    FreeDestroyed();
    Run(Phase::Layout);
    Run(Phase::Draw);
}

void World::StepFor(double seconds) {
    // The tolerance absorbs rounding, so that a full second doesn't get a 61st frame. A started
    // sixtieth counts whole: 0.02 s makes two frames.
    for (double left = seconds; left > 1e-6; left -= 1 / 60.0) Step(1 / 60.0);
}

void World::LateSteps() {
    Run(Phase::Network);
    Run(Phase::Commands);
    Run(Phase::Notifications);
    Run(Phase::HotKeys);
    // Cleared before the hooks run, so a size set inside OnResized is raised in the next frame.
    if (std::exchange(resized_, false)) CallAll([](Component& c) { c.OnResized(); });
    Run(Phase::Late);
    hooks.LateFrames();
}

void World::Run(Phase phase) {
    const auto& steps = steps_[static_cast<size_t>(phase)];
    // By index, with the size read anew: a step added to this phase meanwhile still runs in this
    // frame.
    for (size_t i = 0; i < steps.size(); ++i) RunGuarded("frame step", steps[i]);
}

void World::FreeDestroyed() {
    // Destructors may destroy more.
    while (!freed_components_.empty() || !freed_objects_.empty()) {
        // The list is moved out first, so that destructors add to a fresh one and not to the one
        // being cleared.
        std::exchange(freed_components_, {}).clear();
        std::exchange(freed_objects_, {}).clear();
    }
}

// --- Scenes

void World::RegisterScene(const std::string& name, BuildScene build) {
    if (!Scenes().emplace(name, std::move(build)).second)
        throw std::logic_error("two scenes are called " + name);
}

std::vector<std::string> World::SceneNames() {
    std::vector<std::string> names;
    for (const auto& [name, build] : Scenes()) names.push_back(name);
    return names;
}

bool World::LoadScene(std::string name, bool additive) {
    const auto build = Scenes().find(name);
    if (build == Scenes().end()) {
        LogError("There is no scene {}", name);
        return false;
    }
    // Only after the name is known to exist: a wrong name leaves the loaded scenes alone.
    if (!additive) {
        while (!scenes_.empty()) UnloadScene(scenes_.back()->Name());
        scene_name_ = name;
    }
    // Built while inactive, so that every component finds the whole scene in its first hook.
    Object& root = *scenes_.emplace_back(new Object(name));
    root.place_.size = screen_size_;
    RunGuarded(name, [&] { build->second(root); });
    root.active_in_tree_ = true;
    for (const auto& child : root.children_) child->UpdateActiveInTree();
    hooks.Activated(root);
    SceneLoaded.Raise(name);
    return true;
}

void World::LoadSceneLater(const std::string& name, std::function<void()> done, bool additive) {
    PostToMain([world = Ref<World>(this), name, done = std::move(done), additive] {
        // The call may come after the world is gone or has quit; then neither the scene nor `done`
        // follows.
        if (!world || world->Quitting()) return;
        world->LoadScene(name, additive);
        if (done) done();
    });
}

void World::UnloadScene(const std::string& name) {
    const auto scene =
        std::find_if(scenes_.rbegin(), scenes_.rend(), [&](auto& s) { return s->Name() == name; });
    if (scene == scenes_.rend()) return;
    std::unique_ptr<Object> root = std::move(*scene);
    // base() of a reverse iterator points one element further on, hence the step by one. The scene
    // leaves the list before its tree ends, so Roots() no longer shows it to hooks.
    scenes_.erase(std::next(scene).base());
    root->EndTree();
    freed_objects_.push_back(std::move(root));
}

std::vector<Object*> World::Roots() const {
    // Services come first, so searches prefer them to scenes. The detached root is left out and
    // thus never searched or called.
    std::vector<Object*> roots{services_.get()};
    for (const auto& scene : scenes_) roots.push_back(scene.get());
    return roots;
}

Ref<Object> World::Find(std::string_view name) const {
    Object* found = nullptr;
    for (Object* root : Roots()) {
        root->Walk([&](Object& o) { return o.Name() == name && (found = &o); }, false);
        if (found) break;
    }
    return found;
}

// --- The program as a whole

void World::CallAll(void (*hook)(Component&)) {
    std::vector<Ref<Component>> all;
    for (Object* root : Roots())
        for (Ref<Component>& component : root->GetAllBelow<Component>()) all.push_back(std::move(component));
    // Hooks may destroy or hide components further down the list, so each one is checked just
    // before its turn.
    for (const auto& component : all)
        if (component && component->shown_)
            RunGuarded(component->GetClass().Name(), [&] { hook(*component); });
}

void World::Quit() {
    while (!scenes_.empty()) UnloadScene(scenes_.back()->Name());
    // Between the two: ending scenes may still use services, but ending services can't make new
    // ones.
    quitting_ = true;
    services_->EndTree();
    FreeDestroyed();
}

void World::Suspend() {
    if (std::exchange(suspended_, true)) return;
    CallAll([](Component& c) { c.OnSuspended(); });
}

void World::Resume() {
    if (!std::exchange(suspended_, false)) return;
    CallAll([](Component& c) { c.OnResumed(); });
}

void World::SetFocused(bool focused) {
    if (std::exchange(focused_, focused) == focused) return;
    CallAll(focused ? [](Component& c) { c.OnFocusChanged(true); }
                    : [](Component& c) { c.OnFocusChanged(false); });
}

void World::SetScreenSize(Vec2 size) {
    if (std::exchange(screen_size_, size) == size) return;
    for (Object* root : Roots()) root->SetSize(size);
    resized_ = true;
}

}  // namespace engine
