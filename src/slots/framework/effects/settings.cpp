/*
 * Reads, prints and looks up the values of these settings.
 */
#include "slots/framework/effects/settings.h"

#include <algorithm>

#include "engine/core/member.h"

namespace slots {

float NumberList::At(int32 index, float otherwise) const {
    // "2.5, 3" gives 3 for index 5, and a negative index gives the first value.
    return empty() ? otherwise : (*this)[size_t(std::clamp<int32>(index, 0, int32(size()) - 1))];
}

const TriggerSymbol* TriggerSymbols::Find(const std::string& id) const {
    const auto found = std::find_if(begin(), end(), [&](const TriggerSymbol& s) { return s.id == id; });
    return found == end() ? nullptr : &*found;
}

bool ParseSetting(std::string_view text, TriggerSymbol& symbol) {
    symbol.id = engine::TakePart(text, '*');
    // "20*2" gives count 2, while "8" leaves count as it was. An empty id is refused.
    return !symbol.id.empty() && (text.empty() || engine::ReadSetting(text, symbol.count));
}

std::string PrintSetting(const TriggerSymbol& symbol) {
    return symbol.count == 1 ? symbol.id : symbol.id + "*" + std::to_string(symbol.count);
}

}  // namespace slots
