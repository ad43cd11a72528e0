#pragma once

#include "engine/ui/widget.h"
#include "table/model/types.h"

namespace table {

enum class ChipCategory { Bet, Straddle, NolookAllin };

// Lies over a shortened amount. While the pointer is on it, the table shows the amount with all its digits.
class PotTooltipArea : public engine::Widget {
public:
    PotTooltipArea() { solid_ = true; }
    void Set(int64 gcKey, int64 amount, ChipCategory category = ChipCategory::Bet);

    bool Takes(engine::Gesture::Kind kind) const override;
    void OnGesture(const engine::Gesture& gesture) override;
    void OnHidden() override;

private:
    void ShowTooltip(bool isShow);

    engine::Ref<engine::Object> _trLinkTooltip;
    int64 gc_key_ = 0;
    int64 amount_ = 0;
    ChipCategory category_ = ChipCategory::Bet;
    bool showing_ = false;
    EXPOSE(PotTooltipArea, _trLinkTooltip)
};

}  // namespace table
