#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "slots/framework/base/types.h"

// Lists that layouts of effects write as one setting.
namespace slots {

struct NumberList : std::vector<float> {  // "2.5, 3"
    using vector::vector;
    // The last one holds for all that follow, `otherwise` for an empty list.
    float At(int32 index, float otherwise) const;
};

// A symbol that counts towards a feature, and for how many: "8" or "20*2".
struct TriggerSymbol {
    std::string id;
    int32 count = 1;
};
bool ParseSetting(std::string_view text, TriggerSymbol& symbol);
std::string PrintSetting(const TriggerSymbol& symbol);

struct TriggerSymbols : std::vector<TriggerSymbol> {
    using vector::vector;
    const TriggerSymbol* Find(const std::string& id) const;
};

}  // namespace slots
