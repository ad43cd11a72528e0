#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/platform/platform.h"

namespace engine {

// Where the system keeps secrets for the user who is logged in. It may ask for a password, so all that is
// wanted of it goes into one visit.
class KeyStore {
public:
    using Secrets = std::map<std::string, std::string>;  // texts, by name
    struct Visit {
        Secrets leave;
        std::vector<std::string> fetch;  // after leaving: this is how to tell that something has arrived
    };
    // What it holds of the wanted ones. Nothing at all when the store didn't open: there is none, the player
    // left it locked, or the time ran out.
    using Done = std::function<void(const std::optional<Secrets>&)>;

    static KeyStore& Native();
    virtual ~KeyStore() = default;
    virtual void Open(Visit visit, Done done) = 0;
};

}  // namespace engine
