#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots::machine1043 {

inline constexpr char SYMBOL_B1[] = "4", SYMBOL_B2[] = "5", SYMBOL_B3[] = "6", SYMBOL_BELL[] = "7",
                      SYMBOL_SEVEN[] = "8", SYMBOL_WILD[] = "41";

// Columns that show one symbol from top to bottom: the same one in all of them, or wilds.
class SuperStackInfo {
public:
    using Columns = std::vector<std::vector<std::string>>;

    // Of the first so many columns. One that is mixed ends the search, one with another symbol doesn't count.
    static SuperStackInfo Of(const Columns& columns, int32 count);

    bool CanAdd(const std::string& id) const;
    void Add(const std::string& id);
    std::string SymbolID() const;  // of the stack; the wild only where there is nothing else
    int32 Count() const { return count; }

    // The last reel could complete sevens on all five.
    bool IsChance() const { return !HasWild && count >= 4 && SymbolID() == SYMBOL_SEVEN; }

    bool HasWild = false;

private:
    int32 count = 0;
    std::string representativeID;  // the first one that is no wild
};

}  // namespace slots::machine1043
