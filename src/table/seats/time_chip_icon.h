#pragma once

#include "engine/ui/image.h"

namespace table {

// A time chip that flies across the screen.
class TimeChipIcon : public engine::Component {
public:
    void Show(engine::Vec2 fromPos, engine::Vec2 toPos, float durationTime);
    void OnHidden() override;

private:
    engine::Ref<engine::Image> _imageIcon;
    engine::Vec2 _beginScale{1, 1}, _endScale{1, 1};
    bool _isFadeOut = true;
    EXPOSE(TimeChipIcon, _imageIcon, _beginScale, _endScale, _isFadeOut)
};

}  // namespace table
