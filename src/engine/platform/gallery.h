#pragma once
#include <functional>
#include <string>

#include "engine/draw/picture.h"
#include "engine/platform/platform.h"

namespace engine {

// The player's own pictures.
class Gallery {
public:
    static Gallery& Native();
    virtual ~Gallery() = default;
    // Lets the player choose one, cut to a square if wanted. An empty picture: none was chosen.
    virtual void Pick(bool square, std::function<void(Picture)> done) = 0;
    virtual void Save(const std::string& png, const std::string& album, const std::string& file_name,
                      std::function<void(bool saved)> done) = 0;
};

}  // namespace engine
