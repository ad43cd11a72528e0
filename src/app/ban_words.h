#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/wildcard.h"

namespace studio {
class QNXmlLoader;
}

namespace app {

// Words that players must not write. As whole words they are found in any letter case and with their
// wildcards, inside longer words only exactly as they stand.
class BanWordInfos {
public:
    explicit BanWordInfos(const studio::QNXmlLoader& table);

    bool IsIn(std::string_view text) const;
    std::string Cover(std::string text) const;  // with a "*" for each character

private:
    struct Word {
        std::string text;
        engine::WildcardWord pattern;
    };
    std::vector<Word> items;
};

}  // namespace app
