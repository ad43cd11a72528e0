#pragma once
#include "engine/anim/poser.h"

namespace engine {

// Plays single clips of a set on the nodes below its object. Most screens use it through AnimationController.
//
//   <... class="ClipPlayer" animations="notice" play="Blink"/>
class ClipPlayer : public Component {
public:
    bool Has(std::string_view clip);
    double Length(std::string_view clip);  // 0 when there is none

    // From the start, or backwards from the end, posed at once. Answers whether the clip exists.
    bool Play(std::string_view clip, bool backwards = false);
    void Stop() { head_.Clear(); }  // where it is
    bool Playing() const { return !head_.Over(); }
    // Without playing it.
    bool Pose(std::string_view clip, double time);
    void SetRealTime(bool real) { real_time_ = real; }

    void OnShown() override;
    void OnHidden() override;
    void OnPose() override { Advance(); }
    // At most once a frame, for who has to know right now whether the clip has ended.
    void Advance();

    std::vector<std::string> CalledOperations() const override {
        return AnimationSet::OperationsOf(animations_);
    }

private:
    const Clip* Find(std::string_view clip);

    std::string animations_;
    std::string play_;  // each time it is shown
    bool real_time_ = false;

    Poser poser_;
    Playhead head_;
    uint64_t frame_ = 0;
    EXPOSE(ClipPlayer, animations_, play_, real_time_)
};

}  // namespace engine
