#include "ui/widgets/texts/text_wheel_animator.h"

#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/text.h"

namespace ui {
namespace {

// Seconds
constexpr double kTurn = 0.1;  // through 0 to 9
constexpr double kLeastSpin = 0.3;
constexpr double kLaterEach = 0.1;  // digit to the left
constexpr double kSettle = 0.3;

std::string Digits(int64_t number) { return engine::NumberText(number, "#,0"); }

// What a drum shows after so many seconds. It only comes to rest from a whole turn.
char DigitAt(double seconds, int place, char digit) {
    const double least = kLeastSpin + kLaterEach * place;
    const double spin = (std::floor(least / kTurn + 1e-6) + 1) * kTurn;
    if (seconds < spin) return static_cast<char>('0' + std::fmod(seconds, kTurn) / kTurn * 10);
    const double left = 1 - std::min(1.0, (seconds - spin) / kSettle);
    return static_cast<char>(std::lround(digit + ('9' - digit) * left * left));
}

}  // namespace

void TextWheelAnimator::Play(int64_t from, int64_t to) {
    _from = from;
    _to = to;
    began_ = engine::World::Get().clock.RealTime() + _delay;
    GetObject().Get<engine::Text>()->Set(Digits(from));
}

void TextWheelAnimator::OnFrame() {
    if (!began_) return;
    const double seconds = engine::World::Get().clock.RealTime() - *began_;
    if (seconds < 0) return;
    const std::string before = Digits(_from), after = Digits(_to);
    // A first digit that stays the same stands still.
    const bool first_stays = before.size() == after.size() && before[0] == after[0];
    std::string shown = after;
    int place = 0;
    for (size_t i = shown.size(); i-- > (first_stays ? 1u : 0u);)
        if (std::isdigit(static_cast<unsigned char>(shown[i])))
            shown[i] = DigitAt(seconds, place++, after[i]);
    GetObject().Get<engine::Text>()->Set(shown);
    if (seconds > kLeastSpin + kLaterEach * place + kTurn + kSettle) began_.reset();
}

}  // namespace ui
