/*
 * Turns a share of time into a share of change. Only the "in" curve of each family is written out;
 * EaseAt mirrors it for "out" and joins two halves for "in and out". The order of the enum carries
 * this: the distance from InSine gives family and way, for computing as well as for names. Parsing
 * compares a word with the printed names, and an Easing may hold a curve instead.
 */
#include "engine/anim/ease.h"

#include <charconv>

#include "engine/anim/key_line.h"

namespace engine {
namespace {

constexpr float kPi = 3.14159265358979f;
constexpr float kOvershoot = 1.70158f;  // of "back": a tenth of the way

// Three ways for each family, in this order, from Ease::InSine on.
constexpr std::string_view kFamilies[] = {"Sine", "Quad", "Cubic",   "Quart", "Quint",
                                          "Expo", "Circ", "Elastic", "Back",  "Bounce"};
constexpr std::string_view kWays[] = {"In", "Out", "InOut"};

// The exponent must not be negative, or the recursion would miss 0.
float Power(float x, int exponent) { return exponent == 0 ? 1 : x * Power(x, exponent - 1); }

float BounceOut(float t) {
    // Steepness times the square of a part is 1, so the hops meet at height 1. Where the second
    // begins, half a part from its middle, it has 0.25 + 0.75.
    constexpr float kSteep = 7.5625f, kPart = 1 / 2.75f;
    const auto hop = [t](float middle, float top) { return kSteep * Power(t - middle * kPart, 2) + top; };
    if (t < kPart) return hop(0, 0);
    if (t < 2 * kPart) return hop(1.5f, 0.75f);
    if (t < 2.5f * kPart) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

// The "in" way of each family.
float In(size_t family, float t, float overshoot = kOvershoot) {
    // The cases are places in kFamilies; places 1 to 4 fall to the default and get the exponents 2
    // to 5.
    switch (family) {
        case 0:
            return 1 - std::cos(t * kPi / 2);
        case 5:
            // At 0 this is 1/1024 and not 0, which does not show because EaseAt answers the two
            // ends itself.
            return std::exp2(10 * (t - 1));
        case 6:
            return 1 - std::sqrt(1 - t * t);
        case 7:
            // The shift is a quarter of the period 0.3, so the sine is -1 at the end and the curve
            // arrives at 1.
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
        case 8:
            return t * t * ((overshoot + 1) * t - overshoot);
        case 9:
            return 1 - BounceOut(1 - t);
        default:
            return Power(t, static_cast<int>(family) + 1);  // quad to quint
    }
}

// Five swings that die away; the first reaches nearly 1.
float PunchAt(float t) { return 1.3f * Power(1 - t, 3) * std::sin(5 * kPi * t); }

bool SameWord(std::string_view a, std::string_view b) {
    // Words of different length are unequal. The bytes are taken as unsigned because std::tolower
    // must not get negative ones.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

}  // namespace

float EaseAt(Ease ease, float time) {
    if (!(time > 0)) return 0;  // also what is no number
    if (time >= 1) return ease == Ease::Punch ? 0.f : 1.f;
    if (ease == Ease::Linear) return time;
    if (ease == Ease::Punch) return PunchAt(time);
    if (ease == Ease::Default) ease = Ease::OutQuad;
    // OutBack is 27, so its place is 25: family 8, way 1. Default, Linear and Punch have to be
    // dealt with before, as they lie outside the families.
    const auto place = static_cast<size_t>(ease) - static_cast<size_t>(Ease::InSine);
    const size_t family = place / 3;
    switch (place % 3) {
        case 0:
            return In(family, time);
        case 1:
            return 1 - In(family, 1 - time);
        default:
            // Each half runs at double pace and half height: InOutQuad gives 0.125 at 0.25 and
            // 0.875 at 0.75. The larger overshoot matters to "back" alone and makes up for part of
            // the halving.
            return time < 0.5f ? In(family, 2 * time, kOvershoot * 1.525f) / 2
                               : 1 - In(family, 2 - 2 * time, kOvershoot * 1.525f) / 2;
    }
}

std::string PrintSetting(Ease ease) {
    if (ease == Ease::Default) return "Default";
    if (ease == Ease::Linear) return "Linear";
    if (ease == Ease::Punch) return "Punch";
    const auto place = static_cast<size_t>(ease) - static_cast<size_t>(Ease::InSine);
    return std::string(kWays[place % 3]).append(kFamilies[place / 3]);
}

bool ParseSetting(std::string_view text, Ease& ease) {
    const auto last = static_cast<int>(Ease::Punch);
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Only a text that is a number to its last character counts as one; the rest is tried as a
    // word.
    if (error == std::errc() && end == text.data() + text.size()) {
        if (number < 0 || number > last) return false;
        ease = static_cast<Ease>(number);
        return true;
    }
    std::string word(text);
    std::erase(word, '-');
    // The hyphens are gone by now, so "ease-out-back" loses its prefix just as "easeOutBack" does.
    if (SameWord(word.substr(0, 4), "ease")) word.erase(0, 4);
    for (int i = 0; i <= last; ++i) {
        if (!SameWord(word, PrintSetting(static_cast<Ease>(i)))) continue;
        ease = static_cast<Ease>(i);
        return true;
    }
    return false;
}

Easing::Easing(KeyLine curve) : ease_(Ease::Linear), curve_(std::make_shared<KeyLine>(std::move(curve))) {}

float Easing::At(float time) const { return curve_ ? curve_->At(time)[0] : EaseAt(ease_, time); }

bool ParseSetting(std::string_view text, Easing& easing) {
    // Names and numbers go first, then curves. The assignment replaces the whole Easing, an old
    // curve included; a text that is neither leaves it unchanged.
    if (Ease ease; ParseSetting(text, ease)) {
        easing = ease;
        return true;
    }
    std::optional<KeyLine> curve = KeyLine::Parse(text);
    if (!curve) return false;
    easing = std::move(*curve);
    return true;
}

std::string PrintSetting(const Easing& easing) {
    return easing.curve_ ? easing.curve_->Text() : PrintSetting(easing.ease_);
}

}  // namespace engine
