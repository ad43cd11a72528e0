#include "engine/data/json.h"

#include "engine/base/log.h"

namespace engine {
namespace {

// Copying and writing a value go as deep as it is nested: what comes from outside must not exhaust the stack.
constexpr int kDeepest = 512;

bool TooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char letter = text[i];
        if (letter == '"') quoted = !quoted;
        if (quoted && letter == '\\') ++i;
        if (quoted) continue;
        if (letter == '{' || letter == '[') ++depth;
        if (letter == '}' || letter == ']') --depth;
        if (depth > kDeepest) return true;
    }
    return false;
}

}  // namespace

std::optional<Json> ParseJson(std::string_view text, std::string_view source) {
    if (TooDeep(text)) {
        LogError("{}: nested too deeply", source);
        return {};
    }
    try {
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        auto line = 1 + std::count(text.begin(), text.begin() + std::min(error.byte, text.size()), '\n');
        LogError("{}:{}: {}", source, line, error.what());
    } catch (const Json::exception& error) {  // a number beyond every type
        LogError("{}: {}", source, error.what());
    }
    return {};
}

Json ReadJson(std::string_view text) {
    return TooDeep(text) ? Json(Json::value_t::discarded) : Json::parse(text, nullptr, false);
}

std::string JsonText(const Json& value, int indent) {
    return value.dump(indent, ' ', false, Json::error_handler_t::replace);
}

std::string MemberText(const Json& object, std::string_view name) {
    if (!object.is_object()) return {};
    auto member = object.find(name);
    if (member == object.end() || member->is_null()) return {};
    return member->is_string() ? member->get<std::string>() : JsonText(*member);
}

}  // namespace engine
