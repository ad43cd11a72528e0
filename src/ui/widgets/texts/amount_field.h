#pragma once
#include <limits>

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

// One for whole chips or coins. "1.5K" becomes 1500, as on a table's keypad. Listeners hear whole amounts
// only, and may write them anew with separators: what is typed behind a point waits for its K, M or B, and
// goes with the focus.
class ChipsField : public AmountField {
public:
    // K, M and B lift no amount above it.
    void SetMost(int64_t amount) { most_ = amount; }
    std::optional<int64_t> Amount() const;  // nothing while no digit stands there
    void OnFocus(bool focused) override;

protected:
    void OnEdited() override;
    void Change(std::string_view text, bool report) override;
    bool Allows(char32_t character, std::string_view typed) const override;

private:
    int64_t most_ = std::numeric_limits<int64_t>::max();
    EXPOSE(ChipsField)
};

}  // namespace ui
