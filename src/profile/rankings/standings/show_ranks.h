#pragma once

#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// A list without rows says that nobody is ranked, but only where that is so: the first three may stand apart,
// or nothing has been chosen yet.
inline void ShowRanks(ui::PagedList& list, size_t count, bool has_more, bool says_nobody) {
    list.ShowRows(count, has_more);
    if (!says_nobody) list.GetObject().Find("_goNoList")->SetActive(false);
}

}  // namespace rankings
