/*
 * Moves a playhead through the clip of the current state once a frame and changes states by
 * parameter values. A bind, made when first needed, fills values_ with one number for each
 * parameter of the set, at the same index. Play and the setters only note what is wanted; OnPose
 * then advances the clip, enters a state that was asked for, tries the transitions and poses the
 * nodes. The end of a clip goes to a component of the same object.
 */
#include "engine/anim/animator.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace engine {

bool Animator::Bind() {
    // Gets past this line with success only once, so values_ takes each start value a single time.
    // After a failure the next call tries again.
    if (poser_.Bound()) return true;
    poser_.Bind(GetObject(), AnimationSet::Find(animations_));
    if (!poser_.Bound()) return false;
    for (const auto& parameter : poser_.Set().parameters) values_.push_back(parameter.start);
    return true;
}

// --- Parameters

double* Animator::Find(std::string_view name) {
    if (!Bind()) return nullptr;
    const auto& all = poser_.Set().parameters;
    const auto found = std::find_if(all.begin(), all.end(), [&](auto& p) { return p.name == name; });
    return found == all.end() ? nullptr : &values_[static_cast<size_t>(found - all.begin())];
}

void Animator::Set(std::string_view name, double value) {
    if (!GetObject().ActiveInTree()) return;
    if (double* parameter = Find(name)) *parameter = value;
}

bool Animator::HasParameter(std::string_view name) { return Find(name) != nullptr; }

double Animator::Get(std::string_view name) {
    const double* parameter = Find(name);
    return parameter ? *parameter : 0;
}

void Animator::ResetTriggers() {
    // Before a bind values_ is empty, so the loop never asks the unbound poser for its set.
    for (size_t i = 0; i < values_.size(); ++i)
        if (poser_.Set().parameters[i].kind == AnimationSet::ParameterKind::Trigger) values_[i] = 0;
}

// --- States

const std::string& Animator::State() const {
    static const std::string none;
    return state_ ? state_->name : none;
}

bool Animator::HasState(std::string_view name) { return Bind() && poser_.Set().FindState(name); }

void Animator::Play(const std::string& state, float from) {
    // Whoever waits for the end gets it inside this call, as no clip will run that could bring it.
    if (!HasState(state)) {
        LogError("{}: \"{}\" has no state \"{}\"", GetObject().Name(), animations_, state);
        return RaiseEnd();
    }
    next_state_ = state;
    next_from_ = from;
}

void Animator::Rebind() {
    // Drops a Play noted earlier, so a Play that shall count has to come after Rebind.
    next_state_.clear();
    if (!Bind()) return;
    for (size_t i = 0; i < values_.size(); ++i) values_[i] = poser_.Set().parameters[i].start;
    poser_.Reset();
    if (!poser_.Set().states.empty()) Enter(poser_.Set().states[0], 0);
}

void Animator::OnShown() {
    if (!std::exchange(only_disabled_, false)) Rebind();
}

// If the object is still active in the tree, only the component was switched off, and OnShown then
// keeps state and values.
void Animator::OnHidden() { only_disabled_ = GetObject().ActiveInTree(); }

void Animator::Enter(const AnimationSet::State& state, double from) {
    state_ = &state;
    // OnPose compares this number so that a new state shows its start first: entered in frame 10,
    // it advances from frame 11 on.
    entered_frame_ = World::Get().clock.FrameNumber();
    head_.Start(*state.clip, from * state.clip->length, state.clip->loops);
    poser_.Reset(state.clip);
}

void Animator::OnPose() {
    if (!state_) return;
    // With a Play pending the old clip gets no more time, so neither its calls nor its end come in
    // between.
    if (next_state_.empty() && entered_frame_ != World::Get().clock.FrameNumber()) Advance();
    if (!IsActive()) return;  // what the clip called may have ended it
    if (!next_state_.empty()) Enter(*poser_.Set().FindState(std::exchange(next_state_, {})), next_from_);
    // Transitions from any state go first, and at most one is taken in a frame.
    if (!TakeTransition(poser_.Set().from_any)) TakeTransition(state_->next);
    poser_.Pose(head_);
}

void Animator::Advance() {
    const Clock& clock = World::Get().clock;
    const double step = (real_time_ ? clock.RealStep() : clock.GameStep()) * speed_ * state_->speed;
    if (head_.Over() || step <= 0) return;
    head_.Advance(step, [this](const Clip::Call& call) {
        poser_.Perform(call);
        return IsActive();
    });
    if (!head_.Over()) return;
    // Posed before the end is told, because the receiver may disable the animator; OnPose then
    // returns early and the last frame would not be seen.
    poser_.Pose(head_);
    if (head_.Current().reports_end) RaiseEnd();
}

bool Animator::TakeTransition(const std::vector<AnimationSet::Transition>& all) {
    for (const AnimationSet::Transition& next : all) {
        const AnimationSet::State& to = poser_.Set().states[next.to];
        bool triggered = false;
        // Only a trigger leads from a state to itself, or it would begin anew in every frame.
        if (!Allows(next, triggered) || (&to == state_ && !triggered && !next.at_end)) continue;
        // Uses up the triggers of the transition taken; a trigger that only other transitions ask
        // for stays set.
        for (const auto& condition : next.when)
            if (poser_.Set().parameters[condition.parameter].kind == AnimationSet::ParameterKind::Trigger)
                values_[condition.parameter] = 0;
        Enter(to, 0);
        return true;
    }
    return false;
}

bool Animator::Allows(const AnimationSet::Transition& next, bool& triggered) const {
    using Test = AnimationSet::Condition::Test;
    // A looping clip counts on past 1, so this holds from its first full pass on.
    if (next.at_end && head_.Progress() < 1) return false;
    for (const auto& [parameter, test, number] : next.when) {
        const double value = values_[parameter];
        const bool holds = test == Test::Set      ? value != 0
                           : test == Test::NotSet ? value == 0
                           : test == Test::Is     ? value == number
                           : test == Test::IsNot  ? value != number
                           : test == Test::Above  ? value > number
                                                  : value < number;
        if (!holds) return false;
        triggered |= poser_.Set().parameters[parameter].kind == AnimationSet::ParameterKind::Trigger;
    }
    return true;
}

// Only its own object's: an animator further up has nothing to do with this end.
void Animator::RaiseEnd() {
    // The first component that answers true takes the end, and the others are not asked.
    for (const auto& component : GetObject().Components())
        if (component->Perform("OnAnimationEnd")) return;
}

}  // namespace engine
