#pragma once

#include <string>

namespace sandbox {

// This web server, for the links to its pages that players get. Empty in a test without a network.
struct OwnSite {
    std::string root;  // "http://127.0.0.1:8080"
};

}  // namespace sandbox
