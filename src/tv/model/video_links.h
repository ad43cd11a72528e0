#pragma once

#include <string>
#include <string_view>

#include "engine/draw/sprite.h"

// Videos lie on an outside platform. Our own service only knows their links.
namespace tv {

// The eleven characters that name a video in the address of its page; empty when there are none.
std::string VideoIdOf(std::string_view link);
// The preview picture of the video with that id.
std::string ThumbnailOf(const std::string& id);
// Preview pictures are 4:3, with black bars above and below.
engine::Sprite WithoutBars(const engine::Sprite& thumbnail);

// A title has 60 characters at most.
std::string ShortTitle(std::string_view title);

}  // namespace tv
