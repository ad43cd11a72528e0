#pragma once

#include <cstdint>
#include <string>

namespace sandbox {

// What the web says before anybody may play.
struct Notices {
    struct Maintenance {
        bool announced = false;
        int64_t start = 0, end = 0;  // Unix seconds
        std::string text;            // an empty one lets a device in
    };
    Maintenance in_file;     // the configuration file, read first
    Maintenance in_service;  // the configuration service, which also names the lobby server

    // A client with this version, or an older one, is told to update.
    std::string forced_update = "0.0.1", recommended_update = "0.0.1";
    bool is_christmas = false;  // for the slot machines
};

}  // namespace sandbox
