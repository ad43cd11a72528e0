// The keys of protected texts (protected_text.h). They are made on this device and live in the system's key
// store; the player's folder holds only their names.
//
// While no key store opens, a key in a file that only this user can read takes their place; a copy stands
// beside it. It moves into the store when that next opens, so there can be several keys, and all of them stay
// good.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/platform/key_store.h"

namespace engine {

// Main thread only.
class DeviceKeys {
public:
    // Call it before anything protected is read. The player may be asked for a password; `done` comes once,
    // also when the store doesn't open.
    static void Fetch(KeyStore& store, std::function<void()> done);
    static bool Fetching();

    // A key lies in a store that hasn't opened, or in a file that doesn't open just now. What can't be read
    // now may be readable later: keep it.
    static bool Locked();

    // All that can be had now.
    static std::vector<std::string> ForReading();
    // Makes the file where there is no other key. Nothing when that fails too, which is logged.
    static std::optional<std::string> ForWriting();
};

}  // namespace engine
