#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "slots/framework/base/types.h"

namespace slots {

// A pot, a vault, a gauge: a picture with some steps. What flies to it lifts it, or only stirs it, as the
// server says. At the last one it fires.
//
//     <StepMeter name="pot"><Hero name="steps" picture="🪙"/><Hero name="steps"
//     picture="💰"/></StepMeter>
//
//     pot->Show(info.PotStep());                                   // on entering, at once
//     coins->Fly(from, pot->Target(), [=] { pot->Arrive(step); });
//     co_await pot->Fire();                                        // its feature begins
//
// Its animator has the states Rest, Up, Stir and Fire.
class StepMeter : public engine::Component {
public:
    void Show(int32 step);
    void Arrive(int32 step);  // grows to it; the same or a lower one only stirs it
    engine::Routine Fire();
    void Rest();
    int32 Step() const { return step; }
    engine::Vec2 Target() const { return GetObject().ToWorld().Apply(GetObject().Area().Centre()); }

private:
    void Play(const char* state, const std::string& sound);

    std::vector<engine::Ref<engine::Object>> steps;  // the picture of each; the last one stays for more
    bool fills = false;                              // each step adds a picture to those before
    std::string upSound = "slot_held", stirSound = "slot_coin", fireSound = "slot_win_more";
    float fireTime = 1.5f;  // seconds
    int32 step = 0;
    EXPOSE(StepMeter, steps, fills, upSound, stirSound, fireSound, fireTime)
};

}  // namespace slots
