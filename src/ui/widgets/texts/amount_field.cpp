#include "ui/widgets/texts/amount_field.h"

#include "engine/data/numbers.h"

namespace ui {
namespace {

constexpr std::string_view kUnits = "KMBkmb";

bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }

std::string DigitsOf(std::string_view text) {
    std::string digits;
    std::ranges::copy_if(text, std::back_inserter(digits), IsDigit);
    return digits;
}

std::string_view WholePart(std::string_view text) { return text.substr(0, text.find('.')); }

}  // namespace

// --- AmountField

void AmountField::OnFocus(bool focused) {
    begins_ = focused;
    InputField::OnFocus(focused);
}

void AmountField::OnText(const engine::TextEvent& event) {
    begins_ = false;
    InputField::OnText(event);
}

// As a double click does.
void AmountField::OnGesture(const engine::Gesture& gesture) {
    engine::Gesture marking = gesture;
    if (gesture.kind == engine::Gesture::Kind::Press && std::exchange(begins_, false)) marking.clicks = 2;
    InputField::OnGesture(marking);
}

// --- ChipsField

std::optional<int64_t> ChipsField::Amount() const {
    return engine::ReadNumber<int64_t>(DigitsOf(WholePart(Get())));
}

void ChipsField::OnFocus(bool focused) {
    if (!focused) AmountField::Change(std::string(WholePart(Get())), false);
    AmountField::OnFocus(focused);
}

void ChipsField::OnEdited() {
    const std::string text = Get();
    if (const size_t unit = text.find_first_of(kUnits); unit != text.npos) {
        const std::string_view whole = WholePart(text);
        std::string fraction = DigitsOf(text.substr(whole.size()));
        fraction.resize(3 * (kUnits.find(text[unit]) % 3 + 1), '0');  // so far moves the point
        const auto amount = engine::ReadNumber<int64_t>(DigitsOf(whole) + fraction);
        AmountField::Change(std::to_string(std::min(amount.value_or(most_), most_)), false);
    }
    Changed.Raise(std::string(WholePart(Get())));
}

// The same amount with other separators leaves what is being typed behind the point.
void ChipsField::Change(std::string_view text, bool report) {
    const bool same = engine::NumberOr0<int64_t>(DigitsOf(text)) == Amount().value_or(0);
    const std::string typed = same ? Get().substr(WholePart(Get()).size()) : "";
    AmountField::Change(fmt::format("{}{}", text, typed), report);
}

// Behind its K, M or B an amount has ended, and without a digit there is none. Separators aren't typed: in
// some countries "2500,00" is no 250,000.
bool ChipsField::Allows(char32_t c, std::string_view typed) const {
    const std::string before = fmt::format("{}{}", Get(), typed);
    if (c >= 128 || before.find_first_of(kUnits) != before.npos) return false;
    if (kUnits.find(char(c)) != kUnits.npos) return std::ranges::any_of(before, IsDigit);
    return IsDigit(c) || (c == '.' && before.find('.') == before.npos);
}

}  // namespace ui
