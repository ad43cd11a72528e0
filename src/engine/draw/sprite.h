// Pictures by atlas and name: content/art/<atlas>/<name>.svg or .png.
//
//   canvas.DrawSprite(Sprites::Find("icons", "clock"), {24, 24, 48, 48});
//
// An atlas may use pictures of others. Its file names.txt says which, one a line; the first that fits counts,
// and a star stands for any part of the name:  icon_spade = suits/spade    *_variation_0 = cards/*
//
// The atlas "emoji" is the installed colour font, by hexadecimal code point: "1F600". Its pictures are 136 x
// 128.
#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/picture.h"

namespace engine {

// Cheap to copy. An empty one draws nothing and has size 0.
class Sprite {
public:
    Sprite() = default;
    // Web pictures, screenshots.
    Sprite(std::string name, Picture picture);

    bool Empty() const { return !data_; }
    const std::string& Name() const;
    Vec2 NativeSize() const;
    // What keeps its size when the sprite is stretched: the width of the left and right side, the height of
    // the upper and lower one. An SVG says it as data-border="24 24" in its first element.
    Vec2 Border() const;

    // The pixels for a size; a drawing is drawn for it, a photo resampled.
    Picture Render(int width, int height) const;
    uint64_t Id() const;  // differs for every picture of a run; 0 when empty

    friend bool operator==(const Sprite&, const Sprite&) = default;

private:
    friend class SpriteStore;
    struct Data;
    explicit Sprite(std::shared_ptr<const Data> data) : data_(std::move(data)) {}
    std::shared_ptr<const Data> data_;
};

struct SpriteLook {
    // The way in which a partly shown sprite grows. The round ways begin at the top.
    enum class Fill : uint8_t { Right, Left, Down, Up, Clockwise, CounterClockwise };

    Color tint;
    bool grey = false;
    Fill fill = Fill::Right;
    float shown = 1;    // part of the sprite, 0 to 1
    float corner = 0;   // cuts the corners round; a large one makes a circle
    bool glow = false;  // adds its light to what lies behind

    friend bool operator==(const SpriteLook&, const SpriteLook&) = default;
};

class Sprites {
public:
    // Never fails: an unknown name gives an empty sprite and is logged once.
    static Sprite Find(std::string_view atlas, std::string_view name);

    // Another folder of atlases, looked through before those added earlier: downloaded content, tests.
    static void AddFolder(const std::filesystem::path& folder);

    // Frees what nothing shows; it is read again when it is next asked for.
    static void ReleaseUnused();
};

}  // namespace engine
