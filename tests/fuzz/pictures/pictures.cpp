#include "engine/draw/picture.h"

// A picture from the web: banners, and what players upload. Large ones only take time.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const auto picture = engine::Picture::Decode({reinterpret_cast<const char*>(data), size}, 10'000);
    if (picture) picture->Resampled(64, 64);
    return 0;
}
