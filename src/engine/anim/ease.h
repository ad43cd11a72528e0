#pragma once
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// How a change spends its time. Layouts and stored settings know these by number as well.
enum class Ease {
    Default,  // OutQuad
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    Punch,  // swings out and comes back to where it began
};

// The share of the change that is done after a share of the time.
float EaseAt(Ease ease, float time);

// "OutBack", "easeOutBack", "out-back" or "27".
bool ParseSetting(std::string_view text, Ease& ease);
std::string PrintSetting(Ease ease);

class KeyLine;

// One of the named ways, or a curve of one's own, which need not run from 0 to 1.
class Easing {
public:
    Easing(Ease ease = Ease::Default) : ease_(ease) {}
    Easing(KeyLine curve);

    float At(float time) const;

    // The names above, or a curve: "0: 0, 0.4: 1.2 OutSine, 1: 1".
    friend bool ParseSetting(std::string_view text, Easing& easing);
    friend std::string PrintSetting(const Easing& easing);

private:
    Ease ease_;
    std::shared_ptr<const KeyLine> curve_;
};

}  // namespace engine
