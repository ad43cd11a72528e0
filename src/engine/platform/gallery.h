#pragma once
#include <filesystem>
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
    // Lets the player choose one, cut to a square if wanted. An empty picture: none was chosen, or see below.
    virtual void Pick(bool square, std::function<void(Picture)> done) = 0;
    // Lets the player choose a folder. An empty path: none was chosen.
    virtual void PickFolder(std::function<void(std::filesystem::path)> done) = 0;
    // The file that was chosen last holds no picture, or one too large to be opened.
    bool WasUnreadable() const { return unreadable_; }
    virtual void Save(const std::string& png, const std::string& album, const std::string& file_name,
                      std::function<void(bool saved)> done) = 0;

protected:
    // Looks at the size before it reads the pixels: a small file can hold a picture that fills the memory.
    Picture Read(const std::filesystem::path& file);
    bool unreadable_ = false;
};

}  // namespace engine
