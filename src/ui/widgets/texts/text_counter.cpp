#include "ui/widgets/texts/text_counter.h"

#include "engine/data/text_pattern.h"
#include "engine/ui/text.h"

namespace ui {

void TextCounter::SetValue(int64_t value) {
    const int64_t before = std::exchange(_value, value);
    // The same value again leaves nothing to count, but the text may still show a step on the way to it.
    if (skipAnim || (value == before && behind_)) {
        Clear(count_);
        return ShowNumber(value);
    }
    behind_ = value != before;
    count_.Restart(*this, Count(before, value));
}

// What it missed while it was hidden.
void TextCounter::OnShown() {
    if (behind_) ShowNumber(_value);
}

void TextCounter::SetForcedChageToStringValue(std::string_view words) {
    Clear(count_);
    behind_ = false;
    GetObject().Get<engine::Text>()->Set(words);
}

void TextCounter::ShowNumber(int64_t number) {
    if (number == _value) behind_ = false;
    GetObject().Get<engine::Text>()->Set(engine::NumberText(number, NumberFormat));
}

engine::Routine TextCounter::Count(int64_t from, int64_t to) {
    if (from == 0 && to == 0) ShowNumber(0);
    const double way = static_cast<double>(to) - static_cast<double>(from);
    const double steps = std::max(1.0, static_cast<double>(Duration) * CountFPS);
    const auto step = static_cast<int64_t>(std::ceil(std::abs(way) / steps));
    while (from != to) {
        from = to > from ? std::min(from + step, to) : std::max(from - step, to);
        ShowNumber(from);
        co_await engine::Seconds(1.0 / std::max(1, CountFPS));
    }
}

}  // namespace ui
