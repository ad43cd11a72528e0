// How other threads hand their results to the main thread, on which all objects, screens and callbacks live.
#pragma once
#include <chrono>
#include <functional>

namespace engine {

// May be called from any thread, the main one included. The job never runs inside this call.
void PostToMain(std::function<void()> job);

// Runs what was posted, in order, and what that posts in turn, until nothing is left. Called once a frame.
void DrainMainQueue();

// The main thread is the one that started the program.
bool OnMainThread();

// For tests and tools that run without frames: drains until the condition holds, sleeping while there is
// nothing to run. Answers false when the time is over.
bool DrainMainQueueUntil(const std::function<bool()>& condition,
                         std::chrono::milliseconds longest = std::chrono::seconds(10));

}  // namespace engine
