// Letters: which font has them, how wide they are, and what they look like in pixels.
// Lato in nine weights comes first; what it lacks comes from Noto Sans CJK, and pictures of things and
// faces from Noto Color Emoji.
#pragma once
#include <array>
#include <filesystem>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/picture.h"

namespace engine {

struct Letter {
    uint8_t font = 0;
    uint32_t glyph = 0;
    float advance = 0;  // times the text size
    Rect ink;           // around its outline, from its left end on the base line, times the text size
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

    // Never fails: without any font that has it, a letter is an empty space.
    const Letter& Find(char32_t character, int weight);
    // Which of the faces of one file new letters come from, where there are several.
    void UseForms(int forms);

    // What a pair stands closer together or further apart, times the text size.
    float Kerning(const Letter& left, const Letter& right);

    // `size` in pixels, `shift` the part of a pixel by which the letter stands further right, `outline` the
    // width of a border around it.
    Raster Draw(const Letter& letter, float size, float shift, float outline);

    // Whether the letters of that font have colours of their own.
    bool IsColored(uint8_t font) const;
    // As large as the font has it; empty where it has none.
    Picture ColorPicture(char32_t character);

private:
    struct Font;
    struct Library;
    struct Pair {
        uint8_t font = 0;
        uint32_t left = 0, right = 0;
        float kerning = 0;
    };
    Font* Open(size_t index);
    Letter Search(char32_t character, int weight);
    Letter Measured(uint8_t font, uint32_t glyph) const;
    Raster DrawColored(const Letter& letter, float size);

    std::unique_ptr<Library> library_;
    std::vector<Font> fonts_;
    int forms_ = 0;
    std::unordered_map<uint64_t, Letter> letters_;
    std::array<Pair, 1024> pairs_;  // met lately: digits meet the same few neighbours again and again
};

}  // namespace engine
