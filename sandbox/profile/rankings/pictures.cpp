#include "sandbox/web/routes.h"

// The pictures of rankings: a dusk over the sea, as a small bitmap.
namespace sandbox {
namespace {

HttpReply BoardPicture(const WebCall&) {
    constexpr int kWidth = 64, kHeight = 48, kHeader = 54;
    std::string bitmap(kHeader + kWidth * kHeight * 3, '\0');
    const auto put = [&bitmap](size_t at, uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) bitmap[at + size_t(i)] = char(value >> 8 * i);
    };
    bitmap[0] = 'B';
    bitmap[1] = 'M';
    put(2, uint32_t(bitmap.size()), 4);
    put(10, kHeader, 4);
    put(14, 40, 4);
    put(18, kWidth, 4);
    put(22, kHeight, 4);
    put(26, 1, 2);
    put(28, 24, 2);
    for (int y = 0; y < kHeight; ++y)  // from below
        for (int x = 0; x < kWidth; ++x) {
            const bool sea = y < kHeight / 3;
            const int height = sea ? kHeight / 3 - y : y - kHeight / 3;
            const size_t at = size_t(kHeader + (y * kWidth + x) * 3);
            put(at, uint32_t(sea ? 110 - height * 4 : 100 + height), 1);             // blue
            put(at + 1, uint32_t(sea ? 70 - height * 3 : 110 - height * 2), 1);      // green
            put(at + 2, uint32_t(sea ? 60 - height * 3 : 190 - height * 4 - x), 1);  // red
        }
    return {.kind = "image/bmp", .body = bitmap};
}

const Routes board_pictures{Page("GET *-rankingboardnew/*", BoardPicture)};

}  // namespace
}  // namespace sandbox
