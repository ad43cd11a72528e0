#pragma once
#include <optional>
#include <string>

#include "engine/ui/shown_item.h"

namespace engine {

class ListView;

// What a list puts on each of its rows: where the row stands, and how large it is.
class ListRow : public ShownItem {
public:
    int Index() const { return index_; }
    Ref<ListView> List() const { return list_; }
    // Room behind this row in place of the list's spacing. Only room that is set here follows the last row.
    void SetPadding(float padding) { padding_ = padding; }
    // The row grew or shrank: the list makes room.
    void SizeChanged();

private:
    friend class ListView;
    friend class RowSource;

    // A size that the template or code gave stays. Otherwise the row takes the room across the list, and
    // along it what its content wants.
    void NoticeSize();
    Vec2 Fit(Vec2 room, bool upright);
    void Put(const Rect& area);  // from the view's upper left corner

    Ref<ListView> list_;
    int index_ = 0;
    std::string template_;
    std::optional<float> padding_;
    Vec2 own_{-1, -1};
    Vec2 given_{-1, -1};
    EXPOSE(ListRow, SizeChanged)
};

}  // namespace engine
