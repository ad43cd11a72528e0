#include "engine/lists/tree_counter.h"

namespace engine {

int TreeCounter::Rows() const {
    int rows = 0;
    for (const Group& group : groups_) rows += group.Rows();
    return rows;
}

TreeCounter::Place TreeCounter::Find(int row) const {
    if (row < 0) return {};
    for (int group = 0; group < Groups(); ++group) {
        const int rows = groups_[static_cast<size_t>(group)].Rows();
        if (row < rows) return {group, row - 1};
        row -= rows;
    }
    return {};
}

}  // namespace engine
