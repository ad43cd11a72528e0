// For containers and lists: what an object wants to measure, within the layout pass that is running.
#pragma once
#include "engine/ui/widget.h"

namespace engine {

// `width` counts for heights only: texts wrap.
Wish Measure(Object& object, bool upright, float width);

}  // namespace engine
