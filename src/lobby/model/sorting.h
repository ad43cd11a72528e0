#pragma once

#include <algorithm>
#include <functional>
#include <vector>

namespace lobby {

// By a member or a function of the row. Rows with equal keys keep their order, in both directions.
template <class Row, class Key>
void SortBy(std::vector<Row>& rows, Key key, bool descending = false) {
    std::stable_sort(rows.begin(), rows.end(), [&](const Row& a, const Row& b) {
        return std::invoke(key, descending ? b : a) < std::invoke(key, descending ? a : b);
    });
}

}  // namespace lobby
