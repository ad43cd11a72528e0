#include "ui/widgets/texts/amount_field.h"

namespace ui {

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

}  // namespace ui
