#pragma once
#include <functional>

namespace engine {

// For reading, writing and decoding files without holding up a frame: runs jobs one after another on a thread
// of its own. A job hands its result back through PostToMain. Jobs still waiting when the program ends are
// dropped.
void InBackground(std::function<void()> job);

}  // namespace engine
