#pragma once

#include <functional>
#include <string>

#include "engine/core/expose.h"
#include "engine/core/object.h"
#include "engine/core/ref.h"
#include "engine/core/routine.h"

namespace engine {

class Canvas;

enum class CallClock { Game, Real };
// Names one delayed call, for cancelling it.
using CallId = uint64_t;

// What an object can do. Derive from it, list in EXPOSE what a layout may fill or call, and override hooks.
//
// A derived hook calls its base class's first. Hooks are public so that the engine can see which ones
// a class has; nobody else calls them.
class Component : public Tracked {
public:
    virtual ~Component();

    Object& GetObject() const { return *object_; }
    const ClassInfo& GetClass() const { return *class_; }
    bool Is(std::string_view class_name) const { return class_->Is(class_name); }
    // Which of the hooks in enum Hook it overrides.
    uint32_t Hooks() const { return hooks_; }

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    // Active and enabled. A few views answer by their own rule.
    virtual bool IsActive() const;
    // Takes this component off its object; the object stays.
    void Destroy();

    // Hooks, in the order of a component's life.
    virtual void OnCreated() {}   // once, at the object's first activation
    virtual void OnShown() {}     // each time it becomes active and enabled
    virtual void OnFirstRun() {}  // once, before its first frame
    virtual void OnFrame() {}
    virtual void OnFixedFrame() {}  // once a frame, after OnFrame
    virtual void OnLateFrame() {}
    virtual void OnPose() {}    // the last late step: animations follow all that the frame did
    virtual void OnHidden() {}  // each time it stops being active and enabled, also before destruction
    virtual void OnDestroyed() {}

    virtual void OnResized() {}
    virtual void OnSuspended() {}
    virtual void OnResumed() {}
    virtual void OnFocusChanged(bool /*focused*/) {}

    virtual void OnFilled() {}  // after a layout, or a clip's text, gave its exposed settings new values

    virtual void OnDraw(Canvas&) {}     // before the children
    virtual void OnDrawEnd(Canvas&) {}  // after them

    // After this component was made as a copy of `from` and its exposed members were taken over.
    virtual void OnCopied(const Component& /*from*/) {}

    // Runs the routine up to its first wait. Refused, with an empty handle, while the object is inactive.
    RoutineHandle Start(Routine routine, std::string name = {});
    // For the last line of a step that starts its successor: see Scheduler::StartNext.
    void StartNext(Routine routine, std::string name = {});
    // Operations that code waits for and only content can call, separated by commas: see EXPOSE_NEEDED.
    virtual std::string_view NeededOperations() const { return {}; }
    // The operations that it calls by name, as clips do.
    virtual std::vector<std::string> CalledOperations() const { return {}; }

    // Calls an exposed operation, or what overrides it, by its name. Answers whether it exists.
    bool Perform(std::string_view operation, const Value& argument = {});
    // Starts or stops an exposed routine by its name.
    RoutineHandle StartRoutine(const std::string& name);
    void StopRoutine(const std::string& name);
    void StopAllRoutines();
    bool Clear(RoutineSlot& slot) const { return slot.Clear(*this); }

    // Delayed calls outlive hiding and disabling. They end with this component, by name, or by CancelCalls().
    CallId After(double seconds, std::function<void()> call, CallClock clock = CallClock::Game,
                 std::string name = {});
    CallId Every(double period, std::function<void()> call, CallClock clock = CallClock::Game,
                 std::string name = {});
    void CancelCall(CallId id);
    void CancelCalls(const std::string& name);
    void CancelCalls();

private:
    friend class Object;
    friend class Run;
    friend class Scheduler;
    friend class HookRunner;
    friend class World;
    friend struct ClassLink;

    Object* object_ = nullptr;
    const ClassInfo* class_ = &ClassInfo::OfComponent();
    uint32_t hooks_ = 0;
    uint32_t showing_ = 0;  // how often it was shown
    int routines_ = 0;      // running ones that it owns or whose code it is
    bool enabled_ = true;
    bool created_ = false;
    bool shown_ = false;
    bool ran_first_ = false;
    bool destroyed_ = false;
};

}  // namespace engine
