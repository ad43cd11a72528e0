#pragma once

#include "engine/core/component.h"
#include "lobby/lists/hosts/multi_table_page.h"

namespace lobby {

// The place of one page of games. It builds the page when that is first opened.
class ListPageSlot : public engine::Component {
public:
    void Open(const ListOpening& opening);
    void Leave();
    void Close();
    void Refresh();

private:
    engine::Ref<engine::Object> _goUnavailable;
    MultiTablePage* page_ = nullptr;  // a child, which lives as long as this
    std::optional<ListPage> open_;
    EXPOSE(ListPageSlot, _goUnavailable)
};

}  // namespace lobby
