#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots {

// "3,3,1,7": symbol ids as strips, tables and layouts write them. Nothing in between is left out.
std::vector<std::string> SplitIds(std::string_view text);

// Lists in layouts: reelIndexes="0,1,2", randomIds="3,5".
struct IdList : std::vector<std::string> {
    using vector::vector;
    bool Contains(const std::string& id) const;
};
struct IndexList : std::vector<int32> {
    using vector::vector;
    bool Contains(int32 index) const;
};

// Sets of ids: "1,2; 5,6".
struct IdGroups : std::vector<IdList> {
    using vector::vector;
    int32 IndexOf(const std::string& id) const;  // of the first set that has it, or -1
};

}  // namespace slots
