#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The text of an INI file: [sections] with lines "key=value". Names ignore letter case. Comments and whatever
// else stands in the text survive a change.
class IniText {
public:
    explicit IniText(std::string_view text = {});

    std::optional<std::string> Get(std::string_view section, std::string_view key) const;
    void Set(std::string_view section, std::string_view key, std::string_view value);
    std::string Text() const;

private:
    // The line of the key, or where its section ends: there it would have to stand.
    struct Place {
        size_t line;
        bool has_section, has_key;
    };
    Place Find(std::string_view section, std::string_view key) const;

    std::vector<std::string> lines_;
};

}  // namespace engine
