#pragma once

#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"

namespace app {

// The text of a term with values in its places: FillTerm("krv_time_before", hours).
template <class... Values>
std::string FillTerm(std::string_view term, const Values&... values) {
    return engine::FillText(engine::Terms::Text(term), values...);
}

// Its text alone, or nothing when it has none in any language that the player could get.
inline std::optional<std::string> TextOfTerm(std::string_view term) {
    std::string text = engine::Terms::Text(term);
    return text.empty() || text == term ? std::nullopt : std::optional(std::move(text));
}

}  // namespace app
