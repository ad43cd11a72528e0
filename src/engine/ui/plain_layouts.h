#pragma once
#include "engine/core/component.h"

namespace engine {

// Below an object with this, every layout is the one without a variant: what was drawn for phones keeps its
// own rows and parts, wherever it is shown.
class PlainLayouts : public Component {
    EXPOSE(PlainLayouts)
};

}  // namespace engine
