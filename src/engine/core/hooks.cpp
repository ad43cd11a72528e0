/*
 * Moves components through their life and runs the hooks of each frame. Changes of state end in
 * Show or Hide, whose shown_ flag keeps OnShown and OnHidden paired. Show enters a component in
 * the lists of the frame hooks that it overrides; Hide leaves the entries there, and the next run
 * of each list drops them. FirstRuns has to come before the frame hooks, which pass over a
 * component that hasn't had its first run.
 */
#include "engine/core/hooks.h"

#include "engine/base/log.h"
#include "engine/core/component.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

namespace engine {
namespace {

// The components as they are now: hooks may add, move and destroy others.
std::vector<Ref<Component>> ComponentsBelow(Object& object, bool also_inactive) {
    std::vector<Ref<Component>> all;
    object.Walk(
        [&](Object& o) {
            for (const auto& component : o.Components()) all.push_back(component.get());
            return false;
        },
        also_inactive);
    return all;
}

}  // namespace

bool HookRunner::Call(Component& component, Hook hook, const char* name) {
    // An exception ends only the hook that threw it; the remaining components still get theirs.
    try {
        (component.*hook)();
        return true;
    } catch (...) {
        LogCaught(component.GetClass().Name() + "." + name);
        return false;
    }
}

void HookRunner::Activated(Object& object) {
    const auto components = ComponentsBelow(object, false);
    // All are created before any is shown, so OnShown can count on its active neighbours having
    // had OnCreated. Disabled components are created here as well.
    for (const auto& component : components)
        if (component && component->GetObject().ActiveInTree()) Create(*component);
    for (const auto& component : components)
        if (component) Update(*component);
}

void HookRunner::Deactivated(Object& object) {
    for (const auto& component : ComponentsBelow(object, true)) {
        // An earlier OnHidden may have destroyed this component or made its object active again.
        if (!component || component->GetObject().ActiveInTree()) continue;
        Hide(*component);
        // Checked once more, as its own OnHidden may have destroyed it. Components that weren't
        // shown have their routines stopped too.
        if (component) component->StopAllRoutines();
    }
}

void HookRunner::Update(Component& component) {
    if (!component.GetObject().ActiveInTree() || !component.enabled_) return Hide(component);
    Create(component);
    Show(component);
}

void HookRunner::Create(Component& component) {
    if (std::exchange(component.created_, true)) return;
    Call(component, &Component::OnCreated, "OnCreated");
}

void HookRunner::Show(Component& component) {
    // "Created" may have hidden, disabled or destroyed it.
    if (component.destroyed_ || component.shown_ || !component.enabled_ ||
        !component.GetObject().ActiveInTree())
        return;
    component.shown_ = true;
    // Tells old entries from new ones. Shown, hidden and shown again within a frame, a component
    // has entries 1 and 2 in a list; only 2 matches, so its hook isn't called twice.
    component.showing_++;
    if (!component.ran_first_) first_runs_.push_back(&component);
    if (component.hooks_ & kFrame) frames_.entries.push_back({&component, component.showing_});
    if (component.hooks_ & kFixedFrame) fixed_frames_.entries.push_back({&component, component.showing_});
    if (component.hooks_ & kLateFrame) late_frames_.entries.push_back({&component, component.showing_});
    if (component.hooks_ & kPose) poses_.entries.push_back({&component, component.showing_});
    Call(component, &Component::OnShown, "OnShown");
}

void HookRunner::Hide(Component& component) {
    if (!std::exchange(component.shown_, false)) return;
    Call(component, &Component::OnHidden, "OnHidden");
}

void HookRunner::End(Component& component) {
    Hide(component);
    if (component.routines_ > 0) World::Get().routines.Destroyed(component);
    // A component whose object was never active had no OnCreated, and so gets no OnDestroyed.
    if (component.created_) Call(component, &Component::OnDestroyed, "OnDestroyed");
}

void HookRunner::FirstRuns() {
    // A first run may show more, whose first runs belong to this frame as well.
    for (size_t i = 0; i < first_runs_.size(); ++i) {
        const Ref<Component> component = first_runs_[i];
        // One hidden before its turn is dropped here, and Show lists it again next time. One
        // listed twice runs once.
        if (!component || !component->shown_ || component->ran_first_) continue;
        component->ran_first_ = true;
        Call(*component, &Component::OnFirstRun, "OnFirstRun");
    }
    first_runs_.clear();
}

void HookRunner::List::Run(Hook hook, const char* name) {
    const auto current = [](const Entry& e) {
        return e.component && e.component->shown_ && e.component->showing_ == e.showing;
    };
    const size_t count = entries.size();  // those shown meanwhile begin with the next frame
    for (size_t i = 0; i < count; ++i) {
        // A copy, since the hook may show others and thereby move the entries in memory.
        const Entry entry = entries[i];
        // What was shown after the first runs waits for its own.
        if (current(entry) && entry.component->ran_first_) Call(*entry.component, hook, name);
    }
    // Entries that still wait for their first run count as current and stay for the next frame.
    std::erase_if(entries, [&](const Entry& e) { return !current(e); });
}

void HookRunner::Frames() {
    frames_.Run(&Component::OnFrame, "OnFrame");
    fixed_frames_.Run(&Component::OnFixedFrame, "OnFixedFrame");
}

void HookRunner::LateFrames() { late_frames_.Run(&Component::OnLateFrame, "OnLateFrame"); }
void HookRunner::Poses() { poses_.Run(&Component::OnPose, "OnPose"); }

}  // namespace engine
