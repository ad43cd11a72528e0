#pragma once

#include <memory>

#include "net/packets/core/types.h"
#include "tv/model/video_kind.h"
#include "ui/widgets/parts/paged_rows.h"

namespace tv {

// A page of records as rows of a list, which share them with the pages that they open.
template <class Record>
typename ui::PagedRows<std::shared_ptr<Record>>::Page PageOf(const packets::List<Record>& records) {
    typename ui::PagedRows<std::shared_ptr<Record>>::Page page;
    page.last = std::ssize(records) < kPageRows;
    for (const Record& record : records) page.rows.push_back(std::make_shared<Record>(record));
    return page;
}

}  // namespace tv
