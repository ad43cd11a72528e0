#pragma once
#include "engine/core/component.h"

namespace ui {

// Counts the number of the text on its object from the old to the new value: jackpots, balances.
class TextCounter : public engine::Component {
public:
    int64_t Value() const { return _value; }
    void SetValue(int64_t value);
    // Without showing it.
    void initValue(int64_t value) { _value = value; }
    // Any words in place of the number; the value stays.
    void SetForcedChageToStringValue(std::string_view words);

    void OnShown() override;
    void OnHidden() override { Clear(count_); }

private:
    engine::Routine Count(int64_t from, int64_t to);
    void ShowNumber(int64_t number);

    int CountFPS = 30;
    float Duration = 1;  // seconds
    std::string NumberFormat = "N0";
    bool skipAnim = false;

    int64_t _value = 0;
    bool behind_ = false;  // the text still shows something else
    engine::RoutineSlot count_;
    EXPOSE(TextCounter, CountFPS, Duration, NumberFormat, skipAnim)
};

}  // namespace ui
