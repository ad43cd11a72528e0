#pragma once

#include "engine/core/object.h"
#include "engine/ui/layout.h"

namespace ui {

// Fills a container with rows, from its top. A row that stands there already is used again.
//
//     RowPool rows(*_content);
//     for (const Share& share : shares) rows.Next<ShareRow>().Draw(share);
//
// Rows that are left over are hidden when the pool ends.
class RowPool {
public:
    explicit RowPool(engine::Object& container) : container_(container) {}
    RowPool(const RowPool&) = delete;
    ~RowPool() {
        for (size_t i = used_; i < container_.ChildCount(); ++i) container_.Child(i).SetActive(false);
    }

    // `layout`: where it isn't the one of the class.
    template <class T>
    T& Next(std::string_view layout = {}) {
        engine::Ref<T> row;
        for (size_t i = used_; !row && i < container_.ChildCount(); ++i) row = container_.Child(i).Get<T>();
        if (!row && layout.empty()) row = engine::Layouts::Build<T>(container_);
        if (!row) row = engine::Layouts::Build(layout, container_)->Get<T>();
        row->GetObject().SetSiblingIndex(used_++);
        row->GetObject().SetActive(true);
        return *row;
    }

private:
    engine::Object& container_;
    size_t used_ = 0;
};

}  // namespace ui
