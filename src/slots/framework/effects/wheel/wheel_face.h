#pragma once

#include "engine/draw/text.h"
#include "engine/ui/widget.h"
#include "slots/framework/effects/settings.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

// The disc of a Wheel above it: a coloured sector for each of its items, with a text at the rim.
//
//     <WheelFace texts="x2,x5,x10" colors="#a8262a,#53308f,#14777c"/>
class WheelFace : public engine::Widget {
public:
    void SetTexts(IdList list);

    void OnFilled() override { SetTexts(texts); }
    void OnDraw(engine::Canvas& canvas) override;

private:
    IdList texts;
    std::vector<engine::Color> colors{{168, 38, 42}, {83, 48, 143}, {20, 119, 124}, {168, 86, 31}};
    std::string textStyle = "slot-wheel";
    std::vector<engine::TextLayout> layouts;
    EXPOSE(WheelFace, texts, colors, textStyle)
};

}  // namespace slots
