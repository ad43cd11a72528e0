/*
 * Counts how many leading columns show one symbol from top to bottom and which symbol they share;
 * Of feeds each such column to Add, which asks CanAdd whether it fits.
 */
#include "slots/machines/1043/super_stack.h"

#include <algorithm>

namespace slots::machine1043 {

SuperStackInfo SuperStackInfo::Of(const Columns& columns, int32 count) {
    SuperStackInfo stack;
    for (size_t i = 0; i < std::min(size_t(count), columns.size()); ++i) {
        const std::vector<std::string>& ids = columns[i];
        if (ids.empty() || std::count(ids.begin(), ids.end(), ids.front()) != std::ssize(ids)) break;
        stack.Add(ids.front());
    }
    return stack;
}

bool SuperStackInfo::CanAdd(const std::string& id) const {
    return representativeID.empty() || id == SYMBOL_WILD || id == representativeID;
}

void SuperStackInfo::Add(const std::string& id) {
    // A misfit is passed over without ending the search, so columns of 8, 5 and 8 give a count of
    // 2.
    if (!CanAdd(id)) return;
    ++count;
    if (id == SYMBOL_WILD)
        HasWild = true;
    else
        representativeID = id;
}

std::string SuperStackInfo::SymbolID() const {
    return representativeID.empty() && HasWild ? SYMBOL_WILD : representativeID;
}

}  // namespace slots::machine1043
