#pragma once

#include <vector>

#include "engine/ui/widget.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots::machine1075 {

// Shows the machine's lines one after the other, with a frame where each crosses a filled reel.
class ExpandPaylines1075 : public engine::Widget {
public:
    engine::Routine Draw(std::vector<int32> hitReelIndexList);
    float GetDrawTime() const;
    void SkipPay() { isSkipPay = true; }  // the line that is shown is the last

    void OnDraw(engine::Canvas& canvas) override;

private:
    engine::Ref<SlotMachine> Machine() const { return GetObject().GetAbove<SlotMachine>(); }

    float payDelayTime = 0.5f;  // that each line is shown
    float lineWidth = 6;
    engine::Color color{255, 233, 173};
    std::vector<int32> filled;
    int32 cachePayline = -1;  // the one that is shown
    bool isSkipPay = false;
    EXPOSE(ExpandPaylines1075, payDelayTime, lineWidth, color)
};

}  // namespace slots::machine1075
