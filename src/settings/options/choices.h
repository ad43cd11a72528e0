#pragma once

#include <span>
#include <string_view>

namespace settings {

// One of the values that a member of the settings document can have.
struct Choice {
    int value;
    const char* caption;     // a term, or a text that is the same in all languages
    const char* style = "";  // of its cloth, for tables
};

// Empty for members that are no choice. The order is that of the values.
std::span<const Choice> ChoicesOf(std::string_view key);
const Choice* FindChoice(std::string_view key, int value);

}  // namespace settings
