/*
 * Sizes a row and places it in the view. Fit keeps a size that the row has of its own, and
 * otherwise takes the room or measures the content. NoticeSize finds out which sizes are the row's
 * own.
 */
#include "engine/lists/list_row.h"

#include "engine/lists/list_view.h"
#include "engine/ui/container.h"

namespace engine {

void ListRow::SizeChanged() {
    if (list_) list_->RowSizeChanged(index_);
}

void ListRow::NoticeSize() {
    const Placement& place = GetObject().Place();
    // Whatever differs from the size last given was set by somebody else: given 80 and now 95, the
    // row owns 95.
    if (place.anchor_min.x == place.anchor_max.x && place.size.x != given_.x) own_.x = place.size.x;
    if (place.anchor_min.y == place.anchor_max.y && place.size.y != given_.y) own_.y = place.size.y;
    given_ = place.size;
}

Vec2 ListRow::Fit(Vec2 room, bool upright) {
    NoticeSize();
    Vec2 size{own_.x >= 0 ? own_.x : room.x, own_.y >= 0 ? own_.y : room.y};
    if ((upright ? own_.y : own_.x) < 0) {
        // What wants nothing, as a whole page does, gets all of the view.
        Put({0, 0, size.x, size.y});
        if (upright)
            size.y = WantedSize(GetObject(), size.x).y;
        else
            size.x = WantedSize(GetObject()).x;
    }
    Put({0, 0, size.x, size.y});
    given_ = size;
    LayOut(GetObject());
    NoticeSize();  // some fit themselves to their content
    return given_;
}

void ListRow::Put(const Rect& area) {
    Placement place = GetObject().Place();
    place.anchor_min = place.anchor_max = {0, 1};
    place.size = area.Size();
    // Placements count upwards, areas downwards: y 100, height 40 and pivot 0.5 give -(100 + 20) =
    // -120.
    place.position = {area.x + place.pivot.x * area.w, -(area.y + (1 - place.pivot.y) * area.h)};
    GetObject().PutByLayout(place);
}

}  // namespace engine
