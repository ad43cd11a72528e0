/*
 * Passes a vibration's length in milliseconds straight to the platform's device.
 */
#pragma once

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace app {

struct Vibration {
    static void Vibrate(int milliseconds) { engine::Platform<engine::Device>().Vibrate(milliseconds); }
};

}  // namespace app
