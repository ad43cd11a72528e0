#pragma once

#include <optional>

#include "engine/ui/image.h"

namespace table {

// Lets an image's opacity swing between two values.
class SimpleRepeatColor : public engine::Component {
public:
    void PlayRepeatAlpha(float val1, float val2, float durationTime, engine::Color color);
    void StopRepeatAlpha();  // back to the colour before the first pulse
    void OnHidden() override { mCorRepeatAlpha.Stop(); }

private:
    engine::Routine Pulse(float val1, float val2, float durationTime, engine::Color color);

    engine::Ref<engine::Image> _imgBase;
    std::optional<engine::Color> mColor;
    engine::RoutineSlot mCorRepeatAlpha;
    EXPOSE(SimpleRepeatColor, _imgBase)
};

}  // namespace table
