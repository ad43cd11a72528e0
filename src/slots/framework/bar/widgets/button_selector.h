#pragma once

#include "engine/ui/button.h"

namespace slots {

// Presses the button on its object by code, as if it were touched.
class ButtonSelector : public engine::Component {
public:
    void Press();
    void Release(bool submit);  // with a click, if the button takes one
    engine::Routine Click(bool submit);

private:
    void Send(engine::Gesture::Kind kind);

    float delay = 0.06f;  // seconds between press and release of a click
    EXPOSE(ButtonSelector, delay)
};

}  // namespace slots
