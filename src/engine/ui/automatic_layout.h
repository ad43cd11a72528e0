#pragma once
#include "engine/core/expose.h"
#include "engine/ui/layout_reader.h"

namespace engine {

// A plain layout for a component class that has none of its own: everything that the class exposes is there,
// by its name, and can be used.
LayoutElement AutomaticLayout(const ClassInfo& info);

}  // namespace engine
