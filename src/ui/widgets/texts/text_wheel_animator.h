#pragma once
#include "engine/core/component.h"

namespace ui {

// Rolls the number of the text on its object to another one, like the drums of a counter: the ones come to
// rest first.
class TextWheelAnimator : public engine::Component {
public:
    void Play(int64_t from, int64_t to);

    void OnFrame() override;

private:
    float _delay = 0;  // seconds in which the old number stands

    int64_t _from = 0;
    int64_t _to = 0;
    std::optional<double> began_;  // the roll, in real time
    EXPOSE(TextWheelAnimator, _delay)
};

}  // namespace ui
