#pragma once

#include <string>

#include "slots/framework/base/types.h"

namespace slots {

// What a symbol may be asked to show. From Wild on, each machine gives them its own meaning.
ENUM(SymbolVisualType, int, Idle = 0, Hit = 1, Disable = 2, Spin = 3, Appear = 4, Stop = 5, Wild = 6,
     Sticky = 7, Jackpot = 8, Multiply = 9, Extra = 10, Etc1 = 11, Etc2 = 12, Etc3 = 13, Etc4 = 14, Etc5 = 15,
     Etc6 = 16, Etc7 = 17, Etc8 = 18, Etc9 = 19)

// One of the pictures that a symbol has for a type.
struct SymbolVisualInfo {
    SymbolVisualType visualType = SymbolVisualType::Idle;
    int32 index = 0;

    friend auto operator<=>(const SymbolVisualInfo&, const SymbolVisualInfo&) = default;
    std::string ToText() const;  // "Hit , 0"
};

}  // namespace slots
