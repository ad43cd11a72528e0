#pragma once

#include "engine/core/component.h"

namespace lobby {

// A part of a screen that is filled again and again, like the profile's header. It begins empty.
class AreaObject : public engine::Component {
public:
    virtual void Initialize() { ResetData(); }
    virtual void ResetData() {}

    void OnCreated() override { Initialize(); }

private:
    EXPOSE(AreaObject)
};

}  // namespace lobby
