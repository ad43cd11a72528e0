#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "slots/framework/machine/types.h"

// Lists that layouts of effects write as one setting.
namespace slots {

struct ColorList : std::vector<engine::Color> {  // "#ffe9ad, brass 60%"
    using vector::vector;
};
bool ParseSetting(std::string_view text, ColorList& list);
std::string PrintSetting(const ColorList& list);

struct NumberList : std::vector<float> {  // "2.5, 3"
    using vector::vector;
    // The last one holds for all that follow, `otherwise` for an empty list.
    float At(int32 index, float otherwise) const;
};
bool ParseSetting(std::string_view text, NumberList& list);
std::string PrintSetting(const NumberList& list);

// A symbol that counts towards a feature, and for how many.
struct TriggerSymbol {
    std::string id;
    int32 count = 1;
};
struct TriggerSymbols : std::vector<TriggerSymbol> {  // "8, 20*2"
    using vector::vector;
    const TriggerSymbol* Find(const std::string& id) const;
};
bool ParseSetting(std::string_view text, TriggerSymbols& list);
std::string PrintSetting(const TriggerSymbols& list);

}  // namespace slots
