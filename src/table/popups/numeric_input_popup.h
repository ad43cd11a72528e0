#pragma once

#include "table/input/bet_amounts.h"
#include "table/input/numeric_pad.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_base.h"

namespace table {

// A keypad for another popup's amount, which follows it key by key.
class NumericInputPopup : public TablePopupBase {
public:
    using Info = NumericInputInfo;

    void SetBettingValue(int64 value);  // cut to the maximum
    void SetRange(int64 least, int64 most);
    void SetClickNumbericButton(app::eNumericPad key);

    void OnCreated() override;
    void OnFrame() override;

private:
    bool Fill() override;

    engine::Ref<NumericPad> _numericPad;
    Info mInfo;
    int64 mBettingValue = 0;
    AmountEntry entry_;
    EXPOSE(NumericInputPopup, _numericPad)
};

}  // namespace table
