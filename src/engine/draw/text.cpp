/*
 * Turns a string into lines of placed glyphs, with a box for each line and a caret place for each
 * character. LayOut empties the result and runs one TextBuilder over it, which reads characters
 * with their looks, measures them, chooses a scale, breaks lines and only then writes positions.
 * Before that last step everything is counted at full size, in indices into one list of
 * characters; the carets use the same indices. Each step needs what the earlier ones left in the
 * builder, so their order in Build is fixed.
 */
#include "engine/draw/text.h"

#include <charconv>
#include <memory_resource>

#include "engine/data/text.h"
#include "engine/draw/fonts.h"
#include "engine/draw/marks.h"
#include "engine/draw/phrases.h"

namespace engine {
namespace {

// Lato's height above and below the base line, times the size. Other fonts are set on the same line.
constexpr float kAscent = 0.987f;
constexpr float kDescent = 0.213f;
// Sizes that were measured are given back as widths: they must fit again.
constexpr float kTolerance = 0.01f;

constexpr std::u32string_view kNeverFirst =
    U",.!?:;)]}%、。，．・：；？！）］｝〉》」』】〕ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ”’…";
constexpr std::u32string_view kNeverLast = U"([{（［｛〈《「『【〔“‘#$¥€";

bool In(std::u32string_view set, char32_t c) { return set.find(c) != set.npos; }

// Chinese and Japanese break between any two characters; Korean breaks at spaces.
bool BreaksAnywhere(char32_t c) {
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0) ||
           (c >= 0x20000 && c < 0x40000);
}

bool MayBreakBetween(char32_t left, char32_t right) {
    if (right == ' ') return false;
    if (left == ' ' || left == 0x200B) return true;
    // "all-in", but not "-500"
    const bool between_words = left == '-' ? right > '9' : BreaksAnywhere(left) || BreaksAnywhere(right);
    // With "-" on the left the next character decides: "i" is above '9' in code order, so "all-in"
    // may break, while "5" is not, so "-500" stays whole.
    return between_words && !In(kNeverFirst, right) && !In(kNeverLast, left);
}

}  // namespace

// Works out a layout. Widths and heights are measured once, at the full size; a smaller size is the same text
// in an area that is larger by as much.
class TextBuilder {
public:
    TextBuilder(TextLayout& result, const TextStyle& style, const TextFit& fit)
        : result_(result), style_(style), fit_(fit) {}

    void Build(std::string_view text) {
        looks_.push_back({style_.size, style_.weight, {}, false});
        Read(text);
        Measure();
        FindWords();
        // May end with lines_ still broken for a larger scale than the one it settles on, so they
        // are broken again below.
        FindScale();
        // Better a torn word than a text that is cut.
        if (!BreakLines(scale_) && !phrases_.empty() && IsTooHigh(scale_)) {
            // With no phrases TearsWordBefore says no everywhere, so lines fill up to any
            // permitted break, which may save a line.
            phrases_.clear();
            BreakLines(scale_);
        }
        FillLastLines();
        const auto too_wide = [this](const Line& line) { return Width(line) > Room(scale_); };
        result_.overflows_ = IsTooHigh(scale_) || std::any_of(lines_.begin(), lines_.end(), too_wide);
        if (result_.overflows_ && fit_.ellipsis) CutLines();
        Place();
    }

private:
    struct Look {
        float size;
        int weight;
        Color color;
        bool own_color;
    };
    // One for a reader: see Letter.
    struct Character {
        char32_t code;  // the one that decides where lines break
        uint32_t look;
        // Kept by address: the letters that Fonts returns have to stay where they are until Build
        // has ended.
        const Letter* letter;
        float width = 0;  // with the space to the next one
    };
    struct Line {
        size_t begin, end;  // without the spaces at which it was broken
        bool cut = false;
    };

    void Read(std::string_view text) {
        std::vector<uint32_t> open;  // the looks of the tags that haven't ended
        // Room for one character per byte. The buffer resource doesn't reuse what a growing vector
        // gives up, so a single allocation spares room_.
        characters_.reserve(text.size() + 1);
        while (!text.empty()) {
            if (fit_.rich && text[0] == '<' && ReadTag(text, open)) continue;
            // A '<' that opens no valid tag is plain text. The search for the next one starts at
            // 1, so each round takes at least one byte. "a<b>c" gives the run "a" with look 0,
            // then "c" with look 1.
            const std::string_view run = text.substr(0, fit_.rich ? text.find('<', 1) : text.npos);
            Add(run, open.empty() ? 0 : open.back());
            text.remove_prefix(run.size());
        }
    }

    // Makes one character of each code until one can join its neighbours. Then the character
    // before it is taken back, and AddJoined splits the whole joined stretch. In "xe", a joining
    // accent and "yz", the "e" is popped and goes there with the accent and "y"; "z" is added the
    // simple way again.
    void Add(std::string_view run, uint32_t look) {
        Fonts& fonts = Fonts::Shared();
        const int weight = looks_[look].weight;
        size_t last = 0;  // where the last character begins
        for (std::string_view rest = run; !rest.empty();) {
            const size_t place = run.size() - rest.size();
            const char32_t code = TakeCharacter(rest);
            if (CanJoin(code)) {
                if (place > 0) characters_.pop_back();  // perhaps it joins that one
                rest = BehindJoined(rest);
                const size_t end = run.size() - rest.size();
                AddJoined(run.substr(last, end - last), look);
                continue;
            }
            characters_.push_back({code, look, &fonts.Find(code, weight)});
            last = place;
        }
    }

    // From the second of two characters that nothing joins.
    static std::string_view BehindJoined(std::string_view rest) {
        // `alone` says that the character before joined nothing. One such is still taken along, as
        // it may join what follows; a second in a row ends the stretch.
        for (bool alone = false; !rest.empty();) {
            std::string_view next = rest;
            const bool joins = CanJoin(TakeCharacter(next));
            if (alone && !joins) break;
            alone = !joins;
            rest = next;
        }
        return rest;
    }

    void AddJoined(std::string_view run, uint32_t look) {
        size_t begin = 0;
        for (const size_t end : LetterEnds(run)) {
            std::string_view rest = run.substr(begin, end - begin);
            // The pair is one character. As "\n" it begins with the code at which BreakLines ends
            // a line, which '\r' is not.
            if (rest == "\r\n") rest = "\n";
            const Letter& letter = Fonts::Shared().Find(rest, looks_[look].weight);
            const char32_t first = TakeCharacter(rest);
            characters_.push_back({letter.character ? letter.character : first, look, &letter});
            begin = end;
        }
    }

    // On false the text is untouched, and Read takes the '<' as a letter. The '>' has to be within
    // the first 64 bytes, so a lone '<' costs only a short search.
    bool ReadTag(std::string_view& text, std::vector<uint32_t>& open) {
        constexpr size_t kLongest = 64;
        const size_t end = text.substr(0, kLongest).find('>');
        if (end == text.npos) return false;
        const std::string_view tag = text.substr(1, end - 1);
        if (tag == "/b" || tag == "/size" || tag == "/color") {
            // Takes off the look opened last without comparing kinds, so tags must close in
            // reverse order. An end tag with nothing open just disappears.
            if (!open.empty()) open.pop_back();
        } else {
            Look look = looks_[open.empty() ? 0 : open.back()];
            if (!ReadLook(tag, look)) return false;
            looks_.push_back(look);
            open.push_back(static_cast<uint32_t>(looks_.size() - 1));
        }
        text.remove_prefix(end + 1);
        return true;
    }

    bool ReadLook(std::string_view tag, Look& look) const {
        if (tag == "b") {
            look.weight = std::max(look.weight, 700);
            return true;
        }
        if (tag.starts_with("color=")) {
            look.color = Styles::Color(tag.substr(6));
            look.own_color = true;
            return true;
        }
        if (!tag.starts_with("size=")) return false;
        tag.remove_prefix(5);
        int number = 0;
        const auto [rest, error] = std::from_chars(tag.data(), tag.data() + tag.size(), number);
        if (error != std::errc() || number < 1 || number > 1000) return false;
        // A percentage is of the style's size, not of the tag around it: with size 20, "80%" gives
        // 16 even inside "<size=30>".
        const bool part = rest != tag.data() + tag.size() && *rest == '%';
        look.size = part ? style_.size * static_cast<float>(number) / 100 : static_cast<float>(number);
        return true;
    }

    void Measure() {
        Fonts& fonts = Fonts::Shared();
        for (size_t i = 0; i < characters_.size(); ++i) {
            Character& c = characters_[i];
            const float size = looks_[c.look].size, advance = c.letter->advance;
            // Spacing goes only to characters that have an advance. An advance of 0.5 at size 20
            // with spacing 1 gives 11.
            c.width = advance * size + (advance > 0 ? style_.spacing : 0);
            if (i + 1 < characters_.size() && characters_[i + 1].look == c.look)
                c.width += fonts.Kerning(*c.letter, *characters_[i + 1].letter) * size;
        }
    }

    // Only a text that needs several lines is worth the time, and that grows with the square of its length.
    void FindWords() {
        constexpr size_t kLongest = 2000;
        const auto is_dense = [](const Character& c) { return BreaksAnywhere(c.code); };
        if (!fit_.wrap || characters_.size() > kLongest || Width({0, characters_.size()}) <= Room(1) ||
            std::ranges::none_of(characters_, is_dense))
            return;
        // One unit for each character keeps the indices of phrases_ equal to those of characters_.
        // A code past 0xFFFF would need two, so it leaves the placeholder.
        std::u16string text(characters_.size(), u'\xFFFC');
        for (size_t i = 0; i < text.size(); ++i)
            if (characters_[i].code < 0x10000) text[i] = char16_t(characters_[i].code);
        phrases_ = FindPhrases(text);
    }

    bool MayBreakBefore(size_t i) const {
        return MayBreakBetween(characters_[i - 1].code, characters_[i].code);
    }
    // Phrases count only beside a character that breaks anywhere; a break between two Latin words
    // is good whatever they say.
    bool TearsWordBefore(size_t i) const {
        return !phrases_.empty() && !phrases_[i] &&
               (BreaksAnywhere(characters_[i - 1].code) || BreaksAnywhere(characters_[i].code));
    }

    void FindScale() {
        if (fit_.smallest_size <= 0) return;
        // With size 20 and a smallest size of 17 this tries 20, 19 and 18: scales 1, 0.95 and 0.9.
        for (float size = style_.size; size > fit_.smallest_size; size -= 1) {
            scale_ = size / style_.size;
            if (BreakLines(scale_)) return;
        }
        // Nothing fitted, so the smallest is taken untried: 17 / 20 = 0.85. The minimum keeps a
        // style that is already smaller, such as 12 against 16, from growing.
        scale_ = std::min(1.0f, fit_.smallest_size / style_.size);
    }

    // Answers whether everything has room without breaking a word.
    bool BreakLines(float scale) {
        const float room = Room(scale);
        bool fits = true;
        lines_.clear();
        // Characters are added until one goes past the room; the line then ends at the last good
        // place, and reading resumes there. With characters 10 wide and room for 35, "ab cd" is
        // too wide at "c". The place is 3, so the lines are 0 to 2 and 3 to 5.
        size_t begin = 0;
        size_t place = 0;  // the last one to break at; `begin` while there is none
        size_t torn = 0;   // the same, within a word
        float width = 0;
        for (size_t i = 0; i < characters_.size(); ++i) {
            const Character& c = characters_[i];
            if (c.code == '\n') {
                AddLine(begin, i);
                begin = place = torn = i + 1;
                width = 0;
                continue;
            }
            if (i > begin && MayBreakBefore(i)) (TearsWordBefore(i) ? torn : place) = i;
            width += c.width;
            if (width <= room || c.code == ' ') continue;
            if (!fit_.wrap || i == begin) {
                fits = false;
                continue;
            }
            if (place == begin) {
                fits = false;
                // Without a good place, a break inside a phrase is second best, and one before
                // this very character the last resort.
                place = torn > begin ? torn : i;
            }
            AddLine(begin, place);
            begin = torn = place;
            // The loop adds one, so reading goes on at `place` itself. That is above the old
            // `begin`, so the index can't drop below zero and each line takes something.
            i = place - 1;
            width = 0;
        }
        // Runs even when nothing is left: an empty text, or one that ends in '\n', gets an empty
        // last line.
        AddLine(begin, characters_.size());
        return fits && !IsTooHigh(scale);
    }

    // Where words have no spaces between them, a paragraph's last line would often be a letter and a full
    // stop.
    void FillLastLines() {
        constexpr size_t kLetters = 4;
        for (size_t i = 1; i < lines_.size(); ++i) {
            Line &before = lines_[i - 1], &line = lines_[i];
            const bool ends = line.end == characters_.size() || characters_[line.end].code == '\n';
            // Spaces or a '\n' dropped between two lines leave a gap between end and begin; only a
            // line without that gap is filled up.
            if (!ends || line.begin != before.end || line.end - line.begin >= kLetters) continue;
            size_t place = line.end - std::min(kLetters, line.end);
            while (place > before.begin + kLetters && (!MayBreakBefore(place) || TearsWordBefore(place)))
                --place;
            if (place > before.begin + kLetters && characters_[place - 1].code != ' ')
                before.end = line.begin = place;
        }
    }

    float Room(float scale) const { return fit_.width > 0 ? fit_.width / scale + kTolerance : INFINITY; }

    // Spaces at the very end of the text are kept, so they count in the width of the last line.
    void AddLine(size_t begin, size_t end) {
        while (end > begin && characters_[end - 1].code == ' ' && end < characters_.size()) --end;
        lines_.push_back({begin, end});
    }

    float Width(const Line& line) const {
        float width = 0;
        for (size_t i = line.begin; i < line.end; ++i) width += characters_[i].width;
        return width;
    }

    float LineSize(const Line& line) const {
        float size = line.begin == line.end ? style_.size : 0;
        for (size_t i = line.begin; i < line.end; ++i)
            size = std::max(size, looks_[characters_[i].look].size);
        return size;
    }

    // One line is always shown. Of more, the last one needs no space below it.
    size_t LinesWithRoom(float scale) const {
        if (fit_.height <= 0) return lines_.size();
        float above = 0;
        for (size_t i = 0; i < lines_.size(); ++i) {
            const float size = LineSize(lines_[i]);
            // The line in question counts with its size alone. With size 20, line height 1.5 and
            // height 50, the second line needs 30 + 20 and fits; the third would need 80.
            if (i > 0 && (above + size) * scale > fit_.height + kTolerance) return i;
            above += size * style_.line_height;
        }
        return lines_.size();
    }
    bool IsTooHigh(float scale) const { return LinesWithRoom(scale) < lines_.size(); }

    // Drops the lines that have no room and ends what is left with "…".
    void CutLines() {
        const size_t kept = LinesWithRoom(scale_);
        if (kept < lines_.size()) lines_[kept - 1].cut = true;
        lines_.resize(kept);
        const float room = Room(scale_);
        for (Line& line : lines_) {
            float width = Width(line);
            line.cut |= width > room;
            if (!line.cut) continue;
            width += DotsOf(line).width;
            // Takes characters off the end until the dots fit and no space stands before them; at
            // worst the dots are left alone.
            while (line.end > line.begin && (width > room || characters_[line.end - 1].code == ' '))
                width -= characters_[--line.end].width;
        }
    }

    Character DotsOf(const Line& line) const {
        const uint32_t look = line.begin < characters_.size() ? characters_[line.begin].look : 0;
        const Letter& dots = Fonts::Shared().Find(U'…', looks_[look].weight);
        return {U'…', look, &dots, dots.advance * looks_[look].size};
    }

    void Place() {
        result_.carets_.assign(characters_.size() + 1, {});
        result_.glyphs_.reserve(characters_.size());
        for (const Line& line : lines_) result_.size_.x = std::max(result_.size_.x, FullWidth(line));
        const float room = fit_.width > 0 ? fit_.width : result_.size_.x;
        const float left_part = fit_.align == TextAlign::Left     ? 0
                                : fit_.align == TextAlign::Centre ? 0.5f
                                                                  : 1;
        result_.left_ = (room - result_.size_.x) * left_part;
        for (size_t i = 0; i < lines_.size(); ++i) {
            const float size = LineSize(lines_[i]) * scale_;
            const float height = size * style_.line_height;
            // Centres ascent and descent in the line. Size 20 with line height 1.5 is 30 high and
            // puts the base at 15 + 7.74 = 22.74, which leaves 3 above and 3 below.
            const float base = result_.size_.y + height / 2 + size * (kAscent - kDescent) / 2;
            PlaceLine(i, {(room - FullWidth(lines_[i])) * left_part, base});
            result_.lines_.push_back({result_.size_.y, height});
            result_.size_.y += height;
        }
        result_.ink_ = {low_.x, low_.y, high_.x - low_.x, high_.y - low_.y};
    }

    float FullWidth(const Line& line) const {
        return (Width(line) + (line.cut ? DotsOf(line).width : 0)) * scale_;
    }

    void PlaceLine(size_t number, Vec2 at) {
        const Line& line = lines_[number];
        // The last line goes one past the characters, to the caret behind the text.
        const size_t next = number + 1 < lines_.size() ? lines_[number + 1].begin : characters_.size() + 1;
        for (size_t i = line.begin; i < next; ++i) {
            result_.carets_[i] = {at.x, static_cast<uint32_t>(number)};
            // Behind a cut `at` stands still, so the characters that were dropped have their
            // carets where the dots begin.
            if (i >= characters_.size() || (line.cut && i >= line.end)) continue;
            if (i < line.end) AddGlyphs(characters_[i], at);
            at.x += characters_[i].width * scale_;
        }
        if (line.cut) AddGlyphs(DotsOf(line), at);
    }

    void AddGlyphs(const Character& c, Vec2 at) {
        const Look& look = looks_[c.look];
        const float size = look.size * scale_;
        for (const Letter::Sign& sign : c.letter->signs) {
            const Vec2 place = at + sign.at * size;
            result_.glyphs_.push_back({sign.index, c.letter->font, look.own_color, look.color, size, place});
            // All fields of the glyph go in. A new one has to be added here too, or layouts that
            // differ only in it would share a hash.
            result_.hash_ = HashOn(result_.hash_ + 1, sign.index, c.letter->font, look.own_color, look.color,
                                   size, place);
            const Vec2 from = place + Vec2{sign.ink.x, sign.ink.y} * size, to = from + sign.ink.Size() * size;
            low_ = {std::min(low_.x, from.x), std::min(low_.y, from.y)};
            high_ = {std::max(high_.x, to.x), std::max(high_.y, to.y)};
        }
    }

    TextLayout& result_;
    const TextStyle& style_;
    const TextFit& fit_;
    // Most texts are short, and need nothing from the heap.
    std::array<std::byte, 2048> room_;
    // Has to stand between room_ and the vectors: members are made in this order and destroyed in
    // reverse, and the vectors need it to the end.
    std::pmr::monotonic_buffer_resource memory_{room_.data(), room_.size()};
    std::pmr::vector<Look> looks_{&memory_};
    std::pmr::vector<Character> characters_{&memory_};
    std::pmr::vector<Line> lines_{&memory_};
    std::vector<bool> phrases_;  // where one begins; empty when nobody has looked
    float scale_ = 1;
    Vec2 low_{INFINITY, INFINITY}, high_{-INFINITY, -INFINITY};  // of all that the letters can cover
};

void TextLayout::LayOut(std::string_view text, const TextStyle& style, const TextFit& fit) {
    color_ = style.color;
    outline_ = style.outline;
    shadow_ = style.shadow;
    outline_width_ = style.outline_width;
    shadow_offset_ = style.shadow_offset;
    // The builder adds to size_, glyphs_, lines_ and hash_, so they must start empty; the other
    // results it sets anew. Clearing keeps the vectors' memory.
    size_ = {};
    glyphs_.clear();
    lines_.clear();
    hash_ = 0;
    Fonts::Shared().Tidy();
    TextBuilder(*this, style, fit).Build(text);
}

Rect TextLayout::Caret(size_t character) const {
    const CaretPlace& place = carets_[std::min(character, Characters())];
    // A layout that was never filled has one caret but no lines.
    if (lines_.empty()) return {};
    const Line& line = lines_[place.line];
    return {place.x, line.y, 0, line.height};
}

size_t TextLayout::CharacterAt(Vec2 point) const {
    size_t best = 0;
    float best_distance = INFINITY;
    for (size_t i = 0; i < carets_.size(); ++i) {
        const Rect caret = Caret(i);
        const float above = std::max({caret.y - point.y, point.y - caret.Bottom(), 0.0f});
        // Another line is further away than anything in this one.
        const float distance = above * 10000 + std::abs(caret.x - point.x);
        // Of equal distances the first wins, so a point at the dots of a cut line finds the first
        // character they hide.
        if (distance < best_distance) {
            best = i;
            best_distance = distance;
        }
    }
    return best;
}

Vec2 MeasureText(std::string_view text, const TextStyle& style, float wrap_width) {
    return TextLayout(text, style, {.width = wrap_width}).Size();
}

}  // namespace engine
