#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace devtools {

// JSON for the eye, from texts that needn't be whole. Blanks go everywhere, also inside of values.
struct JsonFormatter {
    enum class IndentType { Space, Tab };

    // Nothing for a text with an escape that doesn't exist.
    static std::optional<std::string> ToPrettyPrint(std::string_view json,
                                                    IndentType type = IndentType::Space, int indentSize = 4);
    static std::optional<std::string> ToMinifyPrint(std::string_view json);

    // The first piece of a line that looks like JSON: from a brace to the last one that only letters, digits
    // and JSON's own signs lie before. Empty: there is none.
    static std::string_view FindIn(std::string_view line);
};

}  // namespace devtools
