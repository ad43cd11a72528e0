// Texts laid out into lines: measuring, wrapping, cutting, and where each character stands.
// Needs no window. A character is what a reader takes for one, as CountCharacters has it.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/styles.h"

namespace engine {

enum class TextAlign : uint8_t { Left, Centre, Right };

// How a text meets its area.
struct TextFit {
    float width = 0;   // 0: as wide as the text wants
    float height = 0;  // 0: as high as the text wants
    TextAlign align = TextAlign::Left;
    bool wrap = true;         // into lines, when there is a width
    bool ellipsis = false;    // what has no room is cut, with "…" at the end
    float smallest_size = 0;  // shrinks the text down to this size before anything is cut; 0 never shrinks
    // Reads <b>, <size=30> or <size=80%>, and <color=#rrggbb> or <color=NAME>, each with its end tag. Only
    // for our own texts: what players type is drawn as it stands.
    bool rich = false;

    friend bool operator==(const TextFit&, const TextFit&) = default;
};

class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, const TextFit& fit = {}) {
        LayOut(text, style, fit);
    }
    // Anew, in the memory that the text before took.
    void LayOut(std::string_view text, const TextStyle& style, const TextFit& fit = {});

    Vec2 Size() const { return size_; }  // of the widest line and all lines together
    int Lines() const { return static_cast<int>(lines_.size()); }
    // Something had no room: it is cut, or reaches past the area.
    bool Overflows() const { return overflows_; }

    // For carets and selections: the place before a character (or after the last one), and the nearest such
    // place.
    size_t Characters() const { return carets_.size() - 1; }
    Rect Caret(size_t character) const;
    size_t CharacterAt(Vec2 point) const;

    struct Glyph {
        uint32_t index;
        uint8_t font;
        bool own_color;
        Color color;
        float size;
        Vec2 at;  // its left end on the base line

        friend bool operator==(const Glyph&, const Glyph&) = default;
    };

private:
    friend class Canvas;
    friend class TextBuilder;
    struct Line {
        float y, height;
    };
    struct CaretPlace {
        float x;
        uint32_t line;
    };

    // What drawing asks for stands first.
    Vec2 size_;
    uint64_t hash_ = 0;  // of its letters
    Color color_;
    Color outline_, shadow_;
    float outline_width_ = 0;
    Vec2 shadow_offset_;
    std::vector<Glyph> glyphs_;
    std::vector<Line> lines_;
    std::vector<CaretPlace> carets_{{0, 0}};
    Rect ink_;        // around all that its letters can cover
    float left_ = 0;  // where the widest line begins
    bool overflows_ = false;
};

// The size that a text wants, wrapped at a width if one is given.
Vec2 MeasureText(std::string_view text, const TextStyle& style, float wrap_width = 0);

}  // namespace engine
