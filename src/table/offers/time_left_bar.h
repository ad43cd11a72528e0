#pragma once

#include "engine/ui/text.h"

namespace ui {
class Countdown;
}

namespace table {

// A bar that empties, with the seconds beside it.
class TimeLeftBar : public engine::Component {
public:
    void Show(const ui::Countdown& countdown);

private:
    engine::Ref<engine::Object> _imageRemainTime;
    engine::Ref<engine::Text> _textRemainTime;
    std::string unit_;  // behind the number
    EXPOSE(TimeLeftBar, _imageRemainTime, _textRemainTime, unit_)
};

}  // namespace table
