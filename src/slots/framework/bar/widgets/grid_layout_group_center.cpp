/*
 * Lets the grid place its cells, then moves a shorter last line to the middle. Lines are
 * recognised by equal y, so cells of one line must share it exactly.
 */
#include "slots/framework/bar/widgets/grid_layout_group_center.h"

namespace slots {

void GridLayoutGroupCenter::Arrange(Items& items, engine::Vec2 room) {
    Grid::Arrange(items, room);
    const auto at = [](const Item& item) { return item.object->Place().position; };
    const auto inLine = [&](const Item& first) {
        return size_t(std::count_if(items.begin(), items.end(),
                                    [&](const Item& item) { return at(item).y == at(first).y; }));
    };
    if (items.empty()) return;
    const size_t full = inLine(items.front()), last = inLine(items.back());
    if (last >= full) return;
    // With four columns 100 apart and two cells left over, this is 300 - 100 = 200, and both move
    // by 100.
    const float across = at(items[full - 1]).x - at(items[last - 1]).x;  // the cells that it lacks
    for (size_t i = items.size() - last; i < items.size(); ++i) {
        engine::Placement place = items[i].object->Place();
        place.position.x += across / 2;
        items[i].object->PutByLayout(place);
    }
}

}  // namespace slots
