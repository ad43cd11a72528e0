// Where a reader of Japanese or Chinese expects a line to end: after a particle or a comma, never inside a
// word.
#pragma once
#include <string_view>
#include <vector>

namespace engine {

// For each character, whether a phrase begins with it. Whoever has characters beyond U+FFFF puts any sign in
// their place. Takes about a microsecond for a character, so only ask for texts that need several lines.
std::vector<bool> FindPhrases(std::u16string_view text);

}  // namespace engine
