#pragma once
#include <set>
#include <vector>

#include "engine/anim/animation_set.h"
#include "engine/anim/property.h"

namespace engine {

// Puts the nodes below an object into the poses of a set's clips.
class Poser {
public:
    // Finds the nodes, and keeps what they are like now as the start pose. What is missing is left out.
    void Bind(Object& object, std::shared_ptr<const AnimationSet> set);
    bool Bound() const { return set_ != nullptr; }
    const AnimationSet& Set() const { return *set_; }

    void Pose(const Playhead& head) const { Pose(head.Current(), head.Time()); }
    void Pose(const Clip& clip, double time) const;
    // Calls the operation in the nearest component that has it. One that is missing is logged once.
    void Perform(const Clip::Call& call);
    // Back to the start pose, but for what the clip will set itself.
    void Reset(const Clip* but_for = nullptr) const;

private:
    struct Bone {
        Property property;
        Numbers start;
    };
    Ref<Object> object_;
    std::shared_ptr<const AnimationSet> set_;
    std::vector<Bone> bones_;  // as the set's targets
    std::set<std::string> missing_;
};

}  // namespace engine
