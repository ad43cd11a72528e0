#pragma once

#include "slots/framework/base/types.h"
#include "table/input/bet_amounts.h"
#include "table/input/numeric_pad.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"

namespace slots {

// A keypad for the popup below it, which follows it key by key. It shows the coins that the chips buy.
class SlotNumericInputPopup : public ui::InstantiatePopup {
public:
    using Info = ui::SlotNumericInput;

    bool ShowPopup() override;
    void SetBettingValue(int64 value);
    void SetClickNumbericButton(app::eNumericPad key);

    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Ref<table::NumericPad> _numericPad;
    Info mInfo;
    int64 mBettingValue = 0;
    table::AmountEntry entry_;
    EXPOSE(SlotNumericInputPopup, _numericPad)
};

}  // namespace slots
