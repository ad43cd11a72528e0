/*
 * Reads lines of timed values from text and gives the value at a given moment. Parse cuts the text
 * at commas, and ReadKey takes each part from front to back: time, value, easing. Parse keeps the
 * keys in rising order of time, and After, on which At and LastAt rest, needs that order.
 */
#include "engine/anim/key_line.h"

#include "engine/core/member.h"

namespace engine {
namespace {

// Cuts the next word off a text.
std::string_view TakeWord(std::string_view& text, std::string_view ends) {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    const std::string_view word = text.substr(0, text.find_first_of(ends));
    text.remove_prefix(std::min(word.size() + 1, text.size()));
    return word;
}

std::optional<Numbers> ReadValue(std::string_view& text) {
    Numbers value{};
    size_t count = 0;
    // A word moves text on only once it is read, so the one that stops the loop, such as OutBack,
    // is left for ReadKey to take as the easing.
    for (std::string_view rest = text; !rest.empty(); text = rest) {
        const std::string_view word = TakeWord(rest, " ");
        if (Color color; ParseSetting(word, color)) {
            text = rest;
            return Numbers{float(color.r), float(color.g), float(color.b), float(color.a)};
        }
        double number = 0;
        if (word == "true" || word == "false")
            number = word == "true";
        else if (!ParseSetting(word, number))
            break;
        if (count == value.size()) return {};
        value[count++] = static_cast<float>(number);
    }
    if (count == 0) return {};
    if (count == 1) value[1] = value[0];  // one number counts for both sides
    return value;
}

std::optional<KeyLine::Key> ReadKey(std::string_view text) {
    KeyLine::Key key;
    double time = 0;
    if (!ParseSetting(TakeWord(text, ": "), time) || time < 0) return {};
    key.time = static_cast<float>(time);
    const std::optional<Numbers> value = ReadValue(text);
    if (!value) return {};
    key.value = *value;
    if (const std::string_view ease = TakeWord(text, " "); !ease.empty() && !ParseSetting(ease, key.ease))
        return {};
    return key;
}

}  // namespace

Numbers Mix(const Numbers& from, const Numbers& to, float share) {
    // Adding the whole difference to from could miss to by a rounding error.
    if (share == 1) return to;
    Numbers mixed;
    for (size_t i = 0; i < mixed.size(); ++i) mixed[i] = from[i] + (to[i] - from[i]) * share;
    return mixed;
}

std::vector<KeyLine::Key>::const_iterator KeyLine::After(float time) const {
    // Keys at the very time count as passed, so the next one lies later than the one before it and
    // At never divides by zero. A time that is not a number stops at the first key.
    return std::find_if(keys_.begin(), keys_.end(), [time](const Key& key) { return !(key.time <= time); });
}

Numbers KeyLine::LastAt(float time) const {
    if (keys_.empty()) return {};
    const auto next = After(time);
    return next == keys_.begin() ? next->value : std::prev(next)->value;
}

Numbers KeyLine::At(float time) const {
    if (keys_.empty()) return {};
    const auto next = After(time);
    if (next == keys_.begin()) return next->value;
    if (next == keys_.end()) return keys_.back().value;
    const Key& last = *std::prev(next);
    // With "0: 0, 0.4: 10" and a time of 0.1 the share is 0.25, which gives 2.5 when linear.
    return Mix(last.value, next->value, EaseAt(next->ease, (time - last.time) / (next->time - last.time)));
}

std::optional<KeyLine> KeyLine::Parse(std::string_view text) {
    KeyLine line;
    line.text_ = text;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find(','));
        text.remove_prefix(std::min(part.size() + 1, text.size()));
        const std::optional<Key> key = ReadKey(part);
        // Equal times may follow each other and make a jump: with "0: 1, 1: 2, 1: 5" the value
        // nears 2 and is 5 from 1 on.
        if (!key || key->time < line.Length()) return {};
        line.Add(*key);
    }
    if (line.Empty()) return {};
    return line;
}

}  // namespace engine
