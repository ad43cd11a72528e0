#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/draw/picture.h"

namespace sandbox {

// A film that the sandbox draws: boards are dealt onto a felt, one every 4 seconds, to a quiet tune.
constexpr int kFilmWidth = 640, kFilmHeight = 360, kFilmSeconds = 20;

// `look` chooses the felt and the cards.
engine::Picture FilmPicture(uint32_t look, double seconds);
// Whether a film lies at that address.
bool IsFilm(std::string_view address);
// All of it as a file, which is made when it is first asked for.
const std::string& FilmFile();

}  // namespace sandbox
