/*
 * Carries a component from switching on and off to destruction, and hands its routines and delayed
 * calls to the services of the world. Both are registered with the component as their owner, which
 * lets Destroy end them with it. Operations called by name are looked up among the exposed members
 * on each call.
 */
#include "engine/core/component.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace engine {
namespace {

class FindOperation : public MemberVisitor {
public:
    FindOperation(Component& component, std::string_view name) : name_(name) {
        ClassInfo::VisitMembers(component, *this);
    }
    void Field(const char*, const FieldType&, void*) override {}
    void Operation(const char* name, const engine::Operation& operation) override {
        // VisitMembers goes from the base class down, so overwriting an earlier match lets the
        // most derived operation win.
        if (name == name_) found = operation.call;  // a derived class's comes last
    }
    std::function<RoutineHandle(const Value&)> found;

private:
    std::string_view name_;
};

}  // namespace

Component::~Component() = default;

bool Component::IsActive() const { return enabled_ && object_->ActiveInTree(); }

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled || destroyed_) return;
    enabled_ = enabled;
    World::Get().hooks.Update(*this);
}

void Component::Destroy() {
    // The flag is set before any hook runs: an OnHidden or OnDestroyed that calls Destroy again
    // returns here.
    if (std::exchange(destroyed_, true)) return;
    World& world = World::Get();
    world.hooks.End(*this);
    // Comes after the hooks, so that delayed calls which they added are cancelled too.
    world.calls.Cancel(*this, nullptr);
    Expire();
    auto& siblings = object_->components_;
    // Searched only now, since the hooks above may have added or removed siblings and moved the
    // list.
    const auto self =
        std::find_if(siblings.begin(), siblings.end(), [&](auto& c) { return c.get() == this; });
    // Ownership passes to the world instead of ending here, because the caller may be one of this
    // component's own methods.
    world.freed_components_.push_back(std::move(*self));
    siblings.erase(self);
}

RoutineHandle Component::Start(Routine routine, std::string name) {
    return World::Get().routines.Start(*this, std::move(routine), std::move(name));
}

void Component::StartNext(Routine routine, std::string name) {
    World::Get().routines.StartNext(*this, std::move(routine), std::move(name));
}

bool Component::Perform(std::string_view operation, const Value& argument) {
    const auto call = FindOperation(*this, operation).found;
    if (call) call(argument);
    return bool(call);
}

RoutineHandle Component::StartRoutine(const std::string& name) {
    if (const auto start = FindOperation(*this, name).found) return start({});
    LogError("{} has no routine {}", class_->Name(), name);
    return {};
}

void Component::StopRoutine(const std::string& name) { World::Get().routines.Stop(*this, name); }

void Component::StopAllRoutines() {
    if (routines_ > 0) World::Get().routines.StopAll(*this);
}

CallId Component::After(double seconds, std::function<void()> call, CallClock clock, std::string name) {
    return World::Get().calls.Add(*this, seconds, {}, std::move(call), clock, std::move(name));
}

CallId Component::Every(double period, std::function<void()> call, CallClock clock, std::string name) {
    // The period is also the first delay: Every(2, ...) asks for its first call after 2 seconds,
    // not at once.
    return World::Get().calls.Add(*this, period, period, std::move(call), clock, std::move(name));
}

void Component::CancelCall(CallId id) { World::Get().calls.Cancel(id); }
void Component::CancelCalls(const std::string& name) { World::Get().calls.Cancel(*this, &name); }
void Component::CancelCalls() { World::Get().calls.Cancel(*this, nullptr); }

}  // namespace engine
