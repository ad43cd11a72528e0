#pragma once
#include "engine/draw/sprite.h"

namespace ui {

struct TextureTools {
    // The largest middle part of a picture that has the wanted shape, in the wanted size: portraits and
    // thumbnails.
    static engine::Picture ResampleAndCrop(const engine::Picture& source, int targetWidth, int targetHeight);
};

struct QRCodeMaker {
    // 256 pixels wide and high. Empty for a text that is empty or too long for a code.
    static engine::Sprite generateQR(std::string_view text);
};

}  // namespace ui
