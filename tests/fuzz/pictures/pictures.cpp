// A picture from the web: banners, and what players upload. It may cost neither much memory nor much time,
// whatever its bytes say.
#include <ctime>

#include <sanitizer/allocator_interface.h>
#include <boost/crc.hpp>

#include "engine/draw/picture.h"

namespace {

constexpr int64_t kMostPixels = 100'000;
constexpr size_t kMostBytes = 24 << 20;  // of memory at one time
constexpr double kMostSeconds = 4;       // of the processor, which the sanitizers slow down

size_t allocated = 0;

void Allocated(const volatile void*, size_t size) {
    allocated += size;
    if (allocated > kMostBytes && allocated < SIZE_MAX / 2) __builtin_trap();
}
void Freed(const volatile void* memory) {
    if (memory) allocated -= __sanitizer_get_allocated_size(const_cast<const void*>(memory));
}

uint32_t BigEndian(const uint8_t* bytes) {
    return bytes[0] << 24 | bytes[1] << 16 | bytes[2] << 8 | bytes[3];
}

// Calls for each whole part of a PNG, with its name and data.
template <class Call>
void ForParts(uint8_t* data, size_t size, Call call) {
    for (size_t at = 8; at + 12 <= size;) {
        const size_t length = BigEndian(data + at);
        if (length > size - at - 12) return;
        call(at, length);
        at += length + 12;
    }
}

}  // namespace

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t most);

// The reader skips parts whose sum is wrong. So each is put right, and now and then one is there many times.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t most, unsigned seed) {
    size = LLVMFuzzerMutate(data, size, most);
    if (size < 8 || data[0] != 0x89) return size;
    size_t from = 0, length = 0;
    ForParts(data, size, [&](size_t at, size_t part) {
        boost::crc_32_type sum;
        sum.process_bytes(data + at + 4, part + 4);
        for (int i = 0; i < 4; ++i)
            data[at + 8 + part + i] = static_cast<uint8_t>(sum.checksum() >> (24 - 8 * i));
        if (seed++ % 4 == 0) from = at, length = part + 12;
    });
    for (size_t copies = from ? seed % 64 : 0; copies > 0 && size + length <= most; --copies, size += length)
        std::memmove(data + from + length, data + from, size - from);
    return size;
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    __sanitizer_install_malloc_and_free_hooks(Allocated, Freed);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::clock_t start = std::clock();
    allocated = 0;
    const auto picture = engine::Picture::Decode({reinterpret_cast<const char*>(data), size}, kMostPixels);
    if (picture) picture->Resampled(64, 64);
    if (std::clock() - start > kMostSeconds * CLOCKS_PER_SEC) __builtin_trap();
    return 0;
}
