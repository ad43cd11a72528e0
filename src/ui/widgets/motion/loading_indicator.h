#pragma once
#include "engine/core/component.h"

namespace ui {

// A row of dots, of which one after the other lights up. The last one's time is dark.
class DotAnimation : public engine::Component {
public:
    void Play(float totalAnimTime);  // seconds
    void AllDeactive();

private:
    engine::Routine Walk(float step);

    std::vector<engine::Ref<engine::Object>> dots;
    engine::RoutineSlot routain_anim;
    EXPOSE(DotAnimation, dots)
};

// Plays its rows in turn, for as long as it is shown.
class LoadingIndicator : public engine::Component {
public:
    void OnShown() override;

private:
    engine::Routine Loop();

    float _animTime = 0.2f;     // from row to row, in seconds
    float _dotAnimTime = 0.8f;  // of one row
    float _delay = 0.6f;        // after the last row has begun
    std::vector<engine::Ref<DotAnimation>> dotAnimations;
    engine::RoutineSlot routain_loop;
    EXPOSE(LoadingIndicator, _animTime, _dotAnimTime, _delay, dotAnimations)
};

}  // namespace ui
