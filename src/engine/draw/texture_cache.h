// Keeps what was rasterised in textures: small pictures share one, so that a frame changes textures rarely.
#pragma once
#include <unordered_map>
#include <vector>

#include "engine/draw/device.h"
#include "engine/draw/picture.h"

namespace engine {

class TextureCache {
public:
    // What is shown, and how: size, part of a pixel, look.
    struct Key {
        uint64_t what;
        uint64_t how;
        friend bool operator==(const Key&, const Key&) = default;
    };
    struct Piece {
        DrawDevice::Texture texture = 0;  // 0 for an empty picture
        int x = 0, y = 0, width = 0, height = 0;
        int left = 0, top = 0;
        size_t sheet = 0;
    };

    TextureCache(DrawDevice& device, size_t most_bytes) : device_(device), most_bytes_(most_bytes) {}

    void NextFrame() { ++frame_; }

    // The piece is good until the next call.
    template <class Draw>
    const Piece& Get(const Key& key, Draw draw) {
        const auto known = pieces_.find(key);
        if (known == pieces_.end()) return Add(key, draw());
        if (known->second.texture) sheets_[known->second.sheet].used = frame_;
        return known->second;
    }

    size_t Bytes() const { return bytes_; }

private:
    struct Shelf {
        int y, height, filled;
    };
    struct Sheet {
        DrawDevice::Texture texture = 0;
        int width = 0, height = 0;
        uint64_t used = 0;  // the last frame
        std::vector<Shelf> shelves;
    };
    struct Hash {
        size_t operator()(const Key& key) const {
            return static_cast<size_t>((key.what * 0x9E3779B97F4A7C15u ^ key.how) * 0xD6E8FEB86659FD93u >> 7);
        }
    };

    const Piece& Add(const Key& key, const Raster& raster);
    Piece FindRoom(int width, int height);
    bool Place(size_t sheet, int width, int height, Piece& piece);
    size_t AddSheet(int width, int height);
    bool DropOldest();

    DrawDevice& device_;
    const size_t most_bytes_;
    size_t bytes_ = 0;
    uint64_t frame_ = 1;
    std::vector<Sheet> sheets_;  // places of deleted ones are used again
    std::unordered_map<Key, Piece, Hash> pieces_;
};

}  // namespace engine
