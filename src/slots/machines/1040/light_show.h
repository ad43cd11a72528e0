#pragma once

#include "engine/ui/surface.h"
#include "slots/framework/base/types.h"

namespace slots {
class ReelGroup;
}

namespace slots::machine1040 {

ENUM(ReelColor, int32, Idle = 0, Red = 1, Orange = 2, Green = 3, Blue = 4, Purple = 5, LightOff = 10,
     HitSymbol = 12, ACCScatter = 21)

// The light on a drum.
class ReelLight1040 : public engine::Component {
public:
    void SetColor(ReelColor color);
    void ShowStar(bool on);

private:
    engine::Ref<engine::Surface> light;
    engine::Ref<engine::Object> star;
    ReelColor shown = ReelColor::Idle;
    EXPOSE(ReelLight1040, light, star)
};

// The lamps go off, the drums glow and race. Never more than three changes a second.
class LightShow1040 : public engine::Component {
public:
    enum class Type { A, B, C, D, E, Free };
    // Until its end, or until the player hurries the reels.
    engine::Routine Play(Type type, engine::Ref<ReelGroup> reels);
    void SetColors(ReelColor color);
    ReelLight1040& Light(int32 reel) const { return *lights.at(size_t(reel)); }

private:
    enum class Pattern { None, Dark, Wave, Spread, Halves, Blink, Gold };
    struct Step {
        Pattern pattern;
        float seconds, timeRate;  // which the reels reach at its end
    };
    static const std::vector<Step>& StepsOf(Type type);
    static ReelColor ColorOf(Pattern pattern, float time, int32 reel);
    void ShowCover(Type type, float opacity);

    std::vector<engine::Ref<ReelLight1040>> lights;
    engine::Ref<engine::Surface> cover;  // over all drums, once they race
    EXPOSE(LightShow1040, lights, cover)
};

}  // namespace slots::machine1040
