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
    struct Size {
        int side;             // the longer one at most
        bool square = false;  // cut to one, and exactly of this size
    };
    struct Picked {
        Picture picture;          // empty when none was chosen
        std::string name;         // of its file
        bool unreadable = false;  // the file holds no picture, or one too large to be opened
    };

    static Gallery& Native();
    virtual ~Gallery() = default;
    // Lets the player choose one. A photo takes seconds to read: that happens in the background.
    void Pick(Size size, std::function<void(const Picked&)> done);
    // Lets the player choose a folder. An empty path: none was chosen.
    virtual void PickFolder(std::function<void(std::filesystem::path)> done) = 0;
    virtual void Save(const std::string& png, const std::string& album, const std::string& file_name,
                      std::function<void(bool saved)> done) = 0;

protected:
    // An empty path: none was chosen.
    virtual void PickFile(std::function<void(std::filesystem::path)> done) = 0;
};

}  // namespace engine
