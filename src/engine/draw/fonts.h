// Letters: which font has them, how wide they are, and what they look like in pixels.
// Lato in nine weights comes first; what it lacks comes from Noto Sans CJK, and pictures of things and
// faces from Noto Color Emoji.
#pragma once
#include <array>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/draw/picture.h"

namespace engine {

// What a reader takes for one: é, 한, 👍🏽. Lengths are times the text size.
struct Letter {
    // A sign of its font; most letters are one. Pictures and accents can be several.
    struct Sign {
        uint32_t index;
        Vec2 at;   // its left end on the base line, from the letter's
        Rect ink;  // around its outline, from there
    };

    uint8_t font = 0;
    char32_t character = 0;  // 0 when no single one stands for it
    float advance = 0;
    std::vector<Sign> signs;  // none where there is nothing to see
};

struct FontFile {
    int weight;
    std::filesystem::path path;
    bool fallback = false;
    bool colored = false;  // pictures of one size in place of outlines
    int forms = 0;         // the file's face: the same characters as another country writes them
};

class Fonts {
public:
    static Fonts& Shared();
    explicit Fonts(std::vector<FontFile> files);
    ~Fonts();

    // Never fails: what no font has is a box.
    const Letter& Find(char32_t character, int weight);
    const Letter& Find(std::string_view letter, int weight);  // of any number of characters
    // Between two texts: what Find has answered may be gone then.
    void Tidy();
    // Which of the faces of one file new letters come from, where there are several.
    void UseForms(int forms);

    // What a pair stands closer together or further apart, times the text size.
    float Kerning(const Letter& left, const Letter& right);

    // `size` in pixels, `shift` the part of a pixel by which the sign stands further right, `outline` the
    // width of a border around it.
    Raster Draw(uint8_t font, uint32_t sign, float size, float shift, float outline);

    // Whether the letters of that font have colours of their own.
    bool IsColored(uint8_t font) const;
    // As large as the font has it; empty where it has none.
    Picture ColorPicture(char32_t character);

private:
    struct Font;
    struct Library;
    struct Shaped {
        Letter letter;
        int missing = 0;  // signs that the font lacks
    };
    struct Pair {
        uint8_t font = 0;
        char32_t left = 0, right = 0;
        float kerning = 0;
    };
    Font* Open(size_t index);
    const std::vector<size_t>& InOrder(int weight, bool picture);
    Letter Search(std::u32string_view letter, int weight);
    Shaped Shape(size_t font, std::u32string_view text);
    Rect Ink(size_t font, uint32_t sign) const;
    Raster DrawColored(uint8_t font, uint32_t sign, float size);

    std::unique_ptr<Library> library_;
    std::vector<Font> fonts_;
    int forms_ = 0;
    std::map<std::pair<int, bool>, std::vector<size_t>> orders_;  // by weight, and for pictures
    std::unordered_map<uint64_t, Letter> letters_;
    std::unordered_map<std::string, Letter> joined_;  // of several characters, with the weight behind them
    std::array<Pair, 8192> pairs_;                    // met lately
};

}  // namespace engine
