/*
 * Collects the facts about program, system, screen and graphics into one record. Read takes most
 * of them from the engine's device and from SDL, then lets ReadGraphics add what the driver tells.
 * Fields that aren't set here keep the defaults of the struct.
 */
#include "devtools/system/device_info.h"

#include <SDL.h>
#include <unistd.h>

#include <array>
#include <cmath>

#include "engine/core/world.h"
#include "engine/platform/device.h"

namespace devtools {
namespace {

// OpenGL's numbers for these questions.
constexpr unsigned kVendor = 0x1F00, kRenderer = 0x1F01, kVersion = 0x1F02;
constexpr unsigned kMemoryInKilobytes = 0x9048;  // only some drivers know it

void ReadGraphics(DeviceInfo& info) {
    // These stand for drawing without OpenGL and are set first, so that each early return leaves a
    // sensible answer.
    info.graphicsDeviceName = "none: the processor draws";
    info.graphicsDeviceVendor = "none";
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    float dpi = 0;
    if (SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0) info.screenDpi = int32_t(std::nearbyint(dpi));
    // OpenGL answers only for the context that is current on the calling thread.
    if (!SDL_GL_GetCurrentContext()) return;
    using GetString = const unsigned char* (*)(unsigned);
    using GetInteger = void (*)(unsigned, int*);
    // The functions are looked up while running, and either may be missing; the reads below allow
    // for that.
    const auto get_string = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const auto get_integer = reinterpret_cast<GetInteger>(SDL_GL_GetProcAddress("glGetIntegerv"));
    const auto read = [&](unsigned what, std::string& into) {
        const unsigned char* text = get_string ? get_string(what) : nullptr;
        // Without an answer the earlier value stays.
        if (text) into = reinterpret_cast<const char*>(text);
    };
    info.graphicsDeviceType = "OpenGL";
    read(kRenderer, info.graphicsDeviceName);
    read(kVendor, info.graphicsDeviceVendor);
    read(kVersion, info.graphicsDeviceVersion);
    int kilobytes = 0;
    // Without this extension the size stays 0. The answer is in kilobytes, so 8388608 becomes 8192
    // megabytes.
    if (get_integer && SDL_GL_ExtensionSupported("GL_NVX_gpu_memory_info"))
        get_integer(kMemoryInKilobytes, &kilobytes);
    info.graphicsMemorySize = kilobytes / 1024;
}

std::string NameInNetwork() {
    std::array<char, 256> name{};
    // The last byte is held back and stays zero, because a name that is cut short needn't be
    // terminated.
    return gethostname(name.data(), name.size() - 1) == 0 ? name.data() : "";
}

}  // namespace

DeviceInfo DeviceInfo::Read() {
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    DeviceInfo info;
    info.AppVersion = device.version;
    info.platform = info.operatingSystemFamily = SDL_GetPlatform();
    info.systemLanguage = device.language;
    info.internetReachability = device.address.empty() ? "NotReachable" : "ReachableViaLocalAreaNetwork";
    info.operatingSystem = device.system;
    info.deviceModel = device.model;
    info.deviceName = NameInNetwork();
    info.deviceType = "Desktop";
    info.systemMemorySize = device.memory;
    info.screenWidth = int32_t(screen.x);
    info.screenHeight = int32_t(screen.y);
    ReadGraphics(info);
    return info;
}

}  // namespace devtools
