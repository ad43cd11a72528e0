#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/ease.h"

namespace engine {

// What changes over time: one number, the two of a vector, or the four of a colour.
using Numbers = std::array<float, 4>;

// From one to the other; exactly there at 0 and 1, and beyond them outside.
Numbers Mix(const Numbers& from, const Numbers& to, float share);

// Values at certain times, with an easing on the way to each.
class KeyLine {
public:
    struct Key {
        float time = 0;  // seconds, or the share of a whole
        Numbers value{};
        Ease ease = Ease::Linear;  // from the key before
    };

    void Add(Key key) { keys_.push_back(key); }        // in the order of their times
    const std::string& Text() const { return text_; }  // that it was parsed from
    bool Empty() const { return keys_.empty(); }
    float Length() const { return keys_.empty() ? 0 : keys_.back().time; }
    // The first value before the first key, the last one after the last.
    Numbers At(float time) const;
    // Without a way between them: what switches does so at its key.
    Numbers LastAt(float time) const;

    // "0: 0.8, 0.3: 1 OutBack": a time, one to four numbers or a colour, and perhaps an easing. Keys out of
    // order can't be read.
    static std::optional<KeyLine> Parse(std::string_view text);

private:
    std::vector<Key>::const_iterator After(float time) const;

    std::vector<Key> keys_;
    std::string text_;
};

}  // namespace engine
