/*
 * Splits written lists of ids and searches lists and groups from front to back.
 */
#include "slots/framework/reels/symbols/ids.h"

#include <algorithm>

#include "engine/core/member.h"

namespace slots {

std::vector<std::string> SplitIds(std::string_view text) {
    std::vector<std::string> ids;
    engine::ParseSetting(text, ids);
    return ids;
}

bool IdList::Contains(const std::string& id) const { return std::find(begin(), end(), id) != end(); }
bool IndexList::Contains(int32 index) const { return std::find(begin(), end(), index) != end(); }

// An id in several sets belongs to the first: in "1,2; 2,6", "2" gives 0 and "6" gives 1.
int32 IdGroups::IndexOf(const std::string& id) const {
    for (size_t i = 0; i < size(); ++i)
        if ((*this)[i].Contains(id)) return int32(i);
    return -1;
}

}  // namespace slots
