#pragma once

#include "engine/anim/figure.h"

namespace slots {

// Plays a clip of the figure on its object whenever it is shown, or when an animator's clip says so:
// <call operation="Play" value="Wave"/>. The layout names it before the figure, or "loop" would be the
// figure's:
//
//     <Node class="SkeletonPlayer Figure" animations="..." animationName="Wave" loop="true" loopInterval="2">
//     ...
class SkeletonPlayer : public engine::Component {
public:
    void SetAnimationName(const std::string& name) { animationName = name; }
    void Play(const std::string& name);  // in place of what it was about to play

    void OnShown() override;

private:
    engine::Routine Run();

    bool resetOnEnable = true;  // else only the first time
    std::string animationName;
    int trackIndex = 0;
    float delay = 0;
    bool loop = false;
    float loopInterval = 0;    // seconds between two rounds
    bool initWhenPlay = true;  // ends what plays on the other tracks, unless a delay has let it go on
    bool shownBefore = false;
    engine::RoutineSlot playing;
    EXPOSE(SkeletonPlayer, resetOnEnable, animationName, trackIndex, delay, loop, loopInterval, initWhenPlay,
           SetAnimationName, Play)
};

}  // namespace slots
