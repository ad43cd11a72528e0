/*
 * Lets libqrencode turn the text into a square of modules, then paints each as a block of whole
 * pixels in the middle of a light picture.
 */
#include "engine/data/qr_code.h"

#include <qrencode.h>

#include <memory>

namespace engine {

std::vector<uint32_t> QrCodePixels(std::string_view text, int size) {
    constexpr int kBorder = 4;  // modules, without which cameras don't find the code
    constexpr uint32_t kDark = 0xFF000000, kLight = 0xFFFFFFFF;
    // Version 0 leaves the code's size to the library. The pointer frees the code on every way
    // out.
    std::unique_ptr<QRcode, void (*)(QRcode*)> code(
        QRcode_encodeData(static_cast<int>(text.size()), reinterpret_cast<const unsigned char*>(text.data()),
                          0, QR_ECLEVEL_L),
        QRcode_free);
    if (!code) return {};
    int module = size / (code->width + 2 * kBorder);  // whole pixels keep the edges sharp
    if (module < 1) return {};
    // Whatever the division left over widens the border: with size 100 and width 21, a module has
    // 100 / 29 = 3 pixels and the margin is (100 - 63) / 2 = 18.
    int margin = (size - module * code->width) / 2;
    std::vector<uint32_t> pixels(static_cast<size_t>(size) * static_cast<size_t>(size), kLight);
    for (int i = 0; i < module * code->width * module * code->width; ++i) {
        int x = i % (module * code->width), y = i / (module * code->width);
        // Only the lowest bit is the colour; the others tell what the module is for.
        bool dark = code->data[y / module * code->width + x / module] & 1;
        if (dark) pixels[static_cast<size_t>((margin + y) * size + margin + x)] = kDark;
    }
    return pixels;
}

}  // namespace engine
