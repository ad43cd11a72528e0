#pragma once

#include "app/hot_keys.h"

namespace app {

// The player's hot keys, as the device keeps them between runs.
struct KeyBindings {
    static HotKeyManager::HotKeyDic Defaults();
    // The saved ones. An action that was saved without a key has none; one that is missing or can't be read
    // has its default.
    static HotKeyManager::HotKeyDic Load();
    static void Save(const HotKeyManager::HotKeyDic& bindings);
};

}  // namespace app
