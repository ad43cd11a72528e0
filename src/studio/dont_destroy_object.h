#pragma once

#include "engine/core/component.h"

namespace studio {

// Takes its object out of the scene that brought it along, so that it outlives that scene.
class QNDontDestroyObject : public engine::Component {
public:
    void OnCreated() override;
    EXPOSE(QNDontDestroyObject)
};

}  // namespace studio
