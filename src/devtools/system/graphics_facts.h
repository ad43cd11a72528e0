#pragma once

#include <string>

namespace devtools {

// What the window is drawn by, as its driver calls itself. Without a window the processor draws.
struct GraphicsFacts {
    std::string name = "none: the processor draws", memory = "unknown", vendor = "none";

    static GraphicsFacts Read();
    static std::string DeviceName();  // in the network
};

}  // namespace devtools
