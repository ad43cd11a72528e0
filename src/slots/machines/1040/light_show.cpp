/*
 * Plays a timed show of lights over the reels while it changes their speed. Play walks through the
 * steps of the chosen type, asks ColorOf frame by frame for the colour of each light and eases the
 * reels' timeRate towards the step's value. Steps faster than 1 bring in a cover, and at the end
 * the cover fades and the lights go idle. StepsOf and ShowCover both use the type as an index, so
 * their tables must keep the same order.
 */
#include "slots/machines/1040/light_show.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace slots::machine1040 {

void ReelLight1040::SetColor(ReelColor color) {
    // Play sets the colour in each frame, so an unchanged one returns early and the style isn't
    // applied anew.
    if (std::exchange(shown, color) == color) return;
    static const std::map<ReelColor, const char*> kStyles{
        {ReelColor::Red, "red"},         {ReelColor::Orange, "orange"},  {ReelColor::Green, "green"},
        {ReelColor::Blue, "blue"},       {ReelColor::Purple, "purple"},  {ReelColor::LightOff, "off"},
        {ReelColor::HitSymbol, "white"}, {ReelColor::ACCScatter, "gold"}};
    const auto style = kStyles.find(color);
    // A colour without an entry, such as Idle, hides the light; LightOff has a style and stays
    // shown.
    light->Show(style != kStyles.end());
    if (style != kStyles.end()) light->SetStyle(std::string("slot-1040-") + style->second);
}

void ReelLight1040::ShowStar(bool on) {
    star->SetActive(on);
    star->SetScale(0.2f);
    Animate(*star, engine::Tween::Scale(1), {.seconds = 0.35, .ease = engine::Ease::OutBack});
}

void LightShow1040::SetColors(ReelColor color) {
    for (const auto& light : lights) light->SetColor(color);
}

const std::vector<LightShow1040::Step>& LightShow1040::StepsOf(Type type) {
    using enum Pattern;
    // Static, so the reference Play holds stays valid while it is suspended between frames.
    static const std::vector<Step> shows[] = {
        {{Dark, 1.5f, 1}, {Wave, 2.5f, 1}, {Wave, 1.5f, 2}, {Gold, 1.5f, 2.5f}},
        {{None, 1, 1}, {Dark, 1.5f, 1}, {Spread, 2.5f, 1.5f}},
        {{None, 1, 1}, {Dark, 1.5f, 1}, {Spread, 2, 1.75f}, {Gold, 2.5f, 1.75f}},
        {{None, 1, 1}, {Dark, 1.5f, 1}, {Halves, 5, 1.5f}, {Spread, 2.5f, 1.5f}},
        {{None, 1, 1}, {Dark, 1.5f, 1}, {Blink, 2.5f, 1.5f}, {Gold, 0.3f, 1.5f}},
        {{None, 1, 1}, {Dark, 3, 1}, {Wave, 3, 1}, {Gold, 3, 2}}};
    return shows[size_t(type)];
}

ReelColor LightShow1040::ColorOf(Pattern pattern, float time, int32 reel) {
    constexpr ReelColor kCycle[] = {ReelColor::Blue, ReelColor::Purple, ReelColor::Red, ReelColor::Orange,
                                    ReelColor::Green};
    constexpr float kChange = 0.4f, kBlink = 0.5f, kHalf = 2.5f;
    // The patterns are laid out around reel 2, the middle of five.
    const int32 fromMiddle = std::abs(reel - 2);
    const bool isOdd = reel % 2 == 1;
    switch (pattern) {
        case Pattern::Dark:
            return ReelColor::LightOff;
        case Pattern::Wave:
            // Colours travel outwards. At time 0 the middle is Green, its neighbours Orange and
            // the outer reels Red; just after 0.4 seconds these are Blue, Green and Orange. The 4
            // keeps the index from going negative on five reels.
            return kCycle[size_t(time / kChange + float(4 - fromMiddle)) % std::size(kCycle)];
        case Pattern::Spread:
            // The middle lights at once, its neighbours after 0.25 seconds and the outer reels
            // after 0.5.
            return time < 0.25f * float(fromMiddle) ? ReelColor::LightOff : ReelColor::Blue;
        case Pattern::Halves:
            // Up to 2.5 seconds odd reels are Blue and even ones Purple, then they swap.
            return isOdd == (time < kHalf) ? ReelColor::Blue : ReelColor::Purple;
        case Pattern::Blink:
            // Odd reels are lit in the first half second, even ones in the next, and so on.
            return isOdd == (int32(time / kBlink) % 2 == 0) ? ReelColor::Purple : ReelColor::LightOff;
        case Pattern::Gold:
            return ReelColor::ACCScatter;
        case Pattern::None:
            break;
    }
    return ReelColor::Idle;
}

void LightShow1040::ShowCover(Type type, float opacity) {
    constexpr const char* kStyles[] = {"slot-1040-cover-a", "slot-1040-cover-b", "slot-1040-cover-c",
                                       "slot-1040-cover-d", "slot-1040-cover-e", "slot-1040-cover-free"};
    cover->SetStyle(kStyles[size_t(type)]);
    Animate(*cover, engine::Tween::Fade(opacity), {.seconds = 0.8});
}

engine::Routine LightShow1040::Play(Type type, engine::Ref<ReelGroup> reels) {
    float rate = 1;
    for (const Step& step : StepsOf(type)) {
        if (step.timeRate > 1) ShowCover(type, 1);
        // Once ignoreInterval is set, this loop and those of the remaining steps end at once, and
        // the closing lines still clear the cover and the lights.
        for (float time = 0; time < step.seconds && !reels->ignoreInterval;
             time += engine::World::Get().clock.GameStep()) {
            for (int32 reel = 0; reel < int32(lights.size()); ++reel)
                Light(reel).SetColor(ColorOf(step.pattern, time, reel));
            const float part = time / step.seconds;
            // Squaring makes the change start softly: from 1 to 2, half of the time gives 1.25.
            for (int32 reel = 0; reel < reels->Column(); ++reel)
                reels->GetReel(reel)->timeRate = rate + (step.timeRate - rate) * part * part;
            co_await engine::NextFrame();
        }
        // The next step starts from this one's target, so the speed doesn't jump between steps.
        rate = step.timeRate;
    }
    ShowCover(type, 0);
    SetColors(ReelColor::Idle);
}

}  // namespace slots::machine1040
