/*
 * Draws a small picture, sky above and water below, and serves it as a PNG for any path the route
 * matches; the call itself is not read.
 */
#include "engine/draw/picture.h"
#include "sandbox/web/routes.h"

// The pictures of rankings: a dusk over the sea.
namespace sandbox {
namespace {

HttpReply BoardPicture(const WebCall&) {
    constexpr int kWidth = 64, kHeight = 48, kHorizon = kHeight * 2 / 3;
    // Needed in the top right corner, where the sky's red is 190 - 128 - 63 = -1 and would wrap to
    // 255.
    const auto byte = [](int part) { return uint8_t(std::max(part, 0)); };
    engine::Picture picture(kWidth, kHeight);
    for (int y = 0; y < kHeight; ++y) {
        const bool sea = y >= kHorizon;
        const int far = sea ? y - kHorizon : kHorizon - y;  // from the horizon
        for (int x = 0; x < kWidth; ++x) {
            picture.SetPixel(
                x, y,
                sea ? engine::Color{byte(60 - far * 3), byte(70 - far * 3), byte(110 - far * 4)}
                    : engine::Color{byte(190 - far * 4 - x), byte(110 - far * 2), byte(100 + far)});
        }
    }
    return {.kind = "image/png", .body = picture.EncodePng()};
}

const Routes board_pictures{Page("GET *-rankingboardnew/*", BoardPicture)};

}  // namespace
}  // namespace sandbox
