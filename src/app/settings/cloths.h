#pragma once

#include "app/settings/setting_rows.h"

namespace app {

// The style of a table's cloth, in the colour that the player has chosen.
inline const char* ClothStyle(TableType colour) {
    constexpr const char* kStyles[] = {"cloth-blue",   "cloth-red",    "cloth-green", "cloth-purple",
                                       "cloth-marine", "cloth-forest", "cloth-gray"};
    return kStyles[size_t(colour) < std::size(kStyles) ? size_t(colour) : 0];
}

}  // namespace app
