/*
 * Parses JSON in up to three steps: a depth check on the raw text, a quiet parse, and a second one
 * with broken characters mended. ParseJson and ReadJson share these steps; ParseJson alone parses
 * once more after a failure, to learn what the log should say. JsonText and MemberText go the
 * other way, from values to text.
 */
#include "engine/data/json.h"

#include "engine/base/log.h"
#include "engine/data/text.h"

namespace engine {
namespace {

// Copying and writing a value go as deep as it is nested: what comes from outside must not exhaust the stack.
constexpr int kDeepest = 512;

// Counts brackets without parsing, so it needs no stack itself. 512 open ones pass, the 513th is
// refused.
bool TooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char letter = text[i];
        if (letter == '"') quoted = !quoted;
        // The escaped character is skipped, or the quote in \" would seem to end the string and
        // brackets within it would count.
        if (quoted && letter == '\\') ++i;
        if (quoted) continue;
        if (letter == '{' || letter == '[') ++depth;
        if (letter == '}' || letter == ']') --depth;
        if (depth > kDeepest) return true;
    }
    return false;
}

// Which half of a character an escape such as \ud83d stands for.
enum class Half { None, First, Second };
Half HalfAt(std::string_view text, size_t place) {
    const std::string_view escape = text.substr(std::min(place, text.size()), 6);
    if (escape.size() < 6 || !escape.starts_with("\\u") || (escape[2] | ' ') != 'd') return Half::None;
    if (std::string_view("89abAB").find(escape[3]) != text.npos) return Half::First;
    return std::string_view("cdefCDEF").find(escape[3]) != text.npos ? Half::Second : Half::None;
}

// Who limits a text's length may cut it within a character.
std::string WithWholeCharacters(std::string_view text) {
    std::string whole = ValidUtf8(text);
    // Steps over the backslash and the character behind it, so that an escaped backslash followed
    // by "ud83d" isn't taken for half a character.
    for (size_t i = 0; (i = whole.find('\\', i)) != whole.npos; i += 2) {
        const Half half = HalfAt(whole, i);
        // A proper pair stays; i moves to its second escape, and the loop steps past that one's
        // start.
        if (half == Half::First && HalfAt(whole, i + 6) == Half::Second)
            i += 6;
        else if (half != Half::None)
            whole.replace(i, 6, "\\ufffd");
    }
    return whole;
}

Json ParseQuietly(std::string_view text) {
    Json json = Json::parse(text, nullptr, false);
    // Mending waits for a failure, so a valid text is parsed once and left as it is.
    return json.is_discarded() ? Json::parse(WithWholeCharacters(text), nullptr, false) : json;
}

}  // namespace

std::optional<Json> ParseJson(std::string_view text, std::string_view source) {
    if (TooDeep(text)) {
        LogError("{}: nested too deeply", source);
        return {};
    }
    if (Json json = ParseQuietly(text); !json.is_discarded()) return json;
    try {
        // Throws this time, which tells the reason. It reads the original text, so that the
        // error's place fits its lines.
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        // The place can lie one past the end when the text stops too early, hence the min.
        auto line = 1 + std::count(text.begin(), text.begin() + std::min(error.byte, text.size()), '\n');
        LogError("{}:{}: {}", source, line, error.what());
    } catch (const Json::exception& error) {  // a number beyond every type
        LogError("{}: {}", source, error.what());
    }
    return {};
}

Json ReadJson(std::string_view text) {
    // Too deep and malformed look alike to the caller.
    return TooDeep(text) ? Json(Json::value_t::discarded) : ParseQuietly(text);
}

std::string JsonText(const Json& value, int indent) {
    // With the default handler dump() would throw at bytes that are no UTF-8.
    return value.dump(indent, ' ', false, Json::error_handler_t::replace);
}

std::string MemberText(const Json& object, std::string_view name) {
    if (!object.is_object()) return {};
    auto member = object.find(name);
    if (member == object.end() || member->is_null()) return {};
    return member->is_string() ? member->get<std::string>() : JsonText(*member);
}

}  // namespace engine
