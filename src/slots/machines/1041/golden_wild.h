#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/base/types.h"

namespace slots::machine1041 {

// The gold on a reel, over its golden symbols.
class GoldenWild1041 : public engine::Component {
public:
    void Show(float interval, float delay);  // row by row
    void ShowImmediately();
    void Hide() { running.Restart(*this, FadeOut()); }
    void HideImmediately();
    bool IsShow() const { return isShow; }

private:
    engine::Routine Pour(float interval, float delay);
    engine::Routine FadeOut();
    void SetFronts(bool on);

    engine::Ref<engine::Animator> back;
    std::vector<engine::Ref<engine::Object>> frontList;  // for each row
    float hideDuration = 0.5f;
    bool isShow = false;
    engine::RoutineSlot running;
    EXPOSE(GoldenWild1041, back, frontList, hideDuration)
};

}  // namespace slots::machine1041
