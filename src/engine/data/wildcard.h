// Words with wildcards, as lists of banned words use them.
#pragma once
#include <string>
#include <string_view>

namespace engine {

// `*` stands for any run of characters on a line, as short as possible, `?` for one character. A match begins
// and ends at a word boundary and ignores letter case. A `*` in front adds nothing.
class WildcardWord {
public:
    explicit WildcardWord(std::string_view pattern);

    bool IsIn(std::string_view text) const;
    // Every match replaced by as many of `cover` as it has characters.
    std::string Cover(std::string_view text, char cover = '*') const;

private:
    // The end of the match that begins at `start`, or npos.
    size_t Match(const std::u32string& folded, size_t start) const;

    std::u32string pattern_;  // letter case folded
};

}  // namespace engine
