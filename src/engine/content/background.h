#pragma once
#include <functional>

namespace engine {

// For reading, writing and decoding files without holding up a frame: runs jobs one after another on a thread
// of its own. A job hands its result back through PostToMain. Jobs still waiting when the program ends are
// dropped.
void InBackground(std::function<void()> job);

// For runs that must repeat exactly: while this is on, the jobs go through the main queue instead.
void KeepBackgroundOnMain(bool on);

}  // namespace engine
