#include "engine/data/quicklz.h"

#include <cstdint>
#include <cstdlib>

// No step of the format makes more than 255 bytes from three.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const auto body = engine::UnpackQuickLz({reinterpret_cast<const char*>(data), size});
    if (body && body->size() > size * 85) std::abort();
    return 0;
}
