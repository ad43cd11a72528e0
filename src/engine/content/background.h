#pragma once
#include <functional>

namespace engine {

// For reading, writing and decoding files without holding up a frame: runs jobs one after another on a thread
// of its own. `then` follows on the main thread, also when the job threw. It alone may hold callbacks and
// Refs: the other thread doesn't so much as copy it. Jobs still waiting when the program ends are dropped.
void InBackground(std::function<void()> job, std::function<void()> then = nullptr);

// For runs that must repeat exactly: while this is on, the jobs go through the main queue instead.
void KeepBackgroundOnMain(bool on);

}  // namespace engine
