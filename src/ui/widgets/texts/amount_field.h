#pragma once
#include "engine/ui/input_field.h"

namespace ui {

// A field that shows an amount. The press that begins the edit marks it, so that the first digit replaces it.
class AmountField : public engine::InputField {
public:
    AmountField() {
        SetFilter([](char32_t c) { return c < 128; });
    }
    void OnFocus(bool focused) override;
    void OnText(const engine::TextEvent& event) override;
    void OnGesture(const engine::Gesture& gesture) override;

private:
    bool begins_ = false;
    EXPOSE(AmountField)
};

}  // namespace ui
