#include "devtools/system/graphics_facts.h"

#include <SDL.h>
#include <unistd.h>

#include <array>

namespace devtools {
namespace {

// OpenGL's numbers for these questions.
constexpr unsigned kVendor = 0x1F00, kRenderer = 0x1F01;
constexpr unsigned kMemoryInKilobytes = 0x9048;  // only some drivers know it

}  // namespace

GraphicsFacts GraphicsFacts::Read() {
    GraphicsFacts facts;
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_GL_GetCurrentContext()) return facts;
    using GetString = const unsigned char* (*)(unsigned);
    using GetInteger = void (*)(unsigned, int*);
    const auto get_string = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const auto get_integer = reinterpret_cast<GetInteger>(SDL_GL_GetProcAddress("glGetIntegerv"));
    const auto read = [&](unsigned what, std::string& into) {
        const unsigned char* text = get_string ? get_string(what) : nullptr;
        if (text) into = reinterpret_cast<const char*>(text);
    };
    read(kRenderer, facts.name);
    read(kVendor, facts.vendor);
    int kilobytes = 0;
    if (get_integer && SDL_GL_ExtensionSupported("GL_NVX_gpu_memory_info"))
        get_integer(kMemoryInKilobytes, &kilobytes);
    if (kilobytes > 0) facts.memory = std::to_string(kilobytes / 1024) + "mb";
    return facts;
}

std::string GraphicsFacts::DeviceName() {
    std::array<char, 256> name{};
    return gethostname(name.data(), name.size() - 1) == 0 ? name.data() : "";
}

}  // namespace devtools
