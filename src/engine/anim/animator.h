#pragma once
#include "engine/anim/poser.h"

namespace engine {

// Leads the nodes below its object through the states of a set, by parameters that code gives it.
//
//   <... class="Animator" animations="timer"/>      mAnimator->SetBool("isCaution", true);
//
// All that is set or played in a frame takes effect together, at its end; the new state can be read in the
// next frame. Hiding the object starts everything anew, disabling the animator only stops it. Each clip that
// ends by itself calls the operation OnAnimationEnd of its own object, if there is one.
class Animator : public Component {
public:
    // What has no such parameter, or is hidden, ignores it.
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetInteger(std::string_view name, int value) { Set(name, value); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetTrigger(std::string name) { Set(name, 1); }  // until a transition uses it
    void ResetTrigger(std::string name) { Set(name, 0); }
    void ResetTriggers();
    bool HasParameter(std::string_view name);
    double Get(std::string_view name);

    bool HasState(std::string_view name);
    // From a part of its clip on. A missing state counts as ended at once.
    void Play(const std::string& state, float from = 0);
    // Back to the first state, the start pose and the parameters' own values.
    void Rebind();
    void SetSpeed(float speed) { speed_ = speed; }
    float Speed() const { return speed_; }

    const std::string& State() const;
    // Counts on past 1 for each loop.
    float StateTime() const { return static_cast<float>(head_.Progress()); }
    float StateLength() const { return static_cast<float>(head_.Current().length); }
    // What Play asked for in this frame; empty otherwise.
    const std::string& NextState() const { return next_state_; }

    void OnShown() override;
    void OnHidden() override;
    void OnPose() override;

    std::vector<std::string> CalledOperations() const override {
        return AnimationSet::OperationsOf(animations_);
    }

private:
    bool Bind();
    void Set(std::string_view name, double value);
    double* Find(std::string_view name);
    void Enter(const AnimationSet::State& state, double at);
    void Advance();
    bool TakeTransition(const std::vector<AnimationSet::Transition>& all);
    bool Allows(const AnimationSet::Transition& next, bool& triggered) const;
    void RaiseEnd();

    std::string animations_;
    float speed_ = 1;
    bool real_time_ = false;

    Poser poser_;
    Playhead head_;
    std::vector<double> values_;  // of the set's parameters
    const AnimationSet::State* state_ = nullptr;
    std::string next_state_;
    float next_from_ = 0;
    uint64_t entered_frame_ = 0;
    bool only_disabled_ = false;
    EXPOSE(Animator, animations_, speed_, real_time_, SetTrigger, ResetTrigger)
};

}  // namespace engine
