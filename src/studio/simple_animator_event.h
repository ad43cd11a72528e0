#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace studio {

// Stands on an animated object, and passes on what its clips call.
class SimpleAnimatorEvent : public engine::Component {
public:
    engine::Event<> OnEventEndDelegate;
    engine::Event<> OnEventRemain5SecondDelegate;

private:
    void OnEventDeactive() { GetObject().SetActive(false); }
    void OnEventEnd() { OnEventEndDelegate.Raise(); }
    void OnEventRemain5Second() { OnEventRemain5SecondDelegate.Raise(); }
    EXPOSE(SimpleAnimatorEvent, OnEventDeactive, OnEventEnd, OnEventRemain5Second)
};

}  // namespace studio
