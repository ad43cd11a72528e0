#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "settings/options/option.h"

namespace settings {

// A switch with an amount: a volume, the stack that auto-rebuy keeps up. Switched off, the amount is 0; on
// again, it is what it was.
class OptionLevel : public Option {
public:
    void ShowPending() override;

private:
    void OnToggled(bool on);
    void OnSlid(double amount);
    void OnTyped(const std::string& text);
    void OnClickStep(int steps);
    void OnClickAmount();
    std::string AmountText() const;

    engine::Ref<engine::Toggle> toggle_;
    engine::Ref<engine::Slider> slider_;
    engine::Ref<engine::Text> amount_;
    engine::Ref<engine::InputField> field_;
    std::vector<engine::Ref<engine::Object>> amount_parts_;  // are there while it is on
    std::string amount_key_;
    int first_ = 0;          // what it begins with when there was no amount
    bool keeps_ = false;     // the amount stays while it is off
    bool of_chips_ = false;  // the amount counts hundreds of millions of chips, not percent

    int before_ = 0;  // the last amount above 0
    EXPOSE(OptionLevel, toggle_, slider_, amount_, field_, amount_parts_, amount_key_, first_, keeps_,
           of_chips_, OnToggled, OnSlid, OnTyped, OnClickStep, OnClickAmount)
};

}  // namespace settings
