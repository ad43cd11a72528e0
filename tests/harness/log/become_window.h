#pragma once

namespace harness {

// The PC lobby starts its own program for each window, and in a test that is the test program. So a main
// function calls this first: in such a child it doesn't return. Null in programs without the harness.
inline void (*become_window)(int count, char** arguments) = nullptr;

}  // namespace harness
