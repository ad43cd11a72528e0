/*
 * Measures the sideways distance from the press point at each drag event. After one step it stays
 * silent until the next DragBegin.
 */
#include "table/view/table_swipe.h"

namespace table {

using GestureKind = engine::Gesture::Kind;

bool TableSwipe::Takes(GestureKind kind) const {
    return kind == GestureKind::DragBegin || kind == GestureKind::Drag || kind == GestureKind::DragEnd;
}

void TableSwipe::OnGesture(const engine::Gesture& gesture) {
    constexpr float kLeastDistance = 50;
    if (gesture.button != 0) return;
    if (gesture.kind == GestureKind::DragBegin) spent_ = false;
    // From x 300 to 240 this is -60, so 1 is raised. Exactly 50 isn't enough.
    const float way = gesture.position.x - gesture.pressed_at.x;
    if (spent_ || std::abs(way) <= kLeastDistance) return;
    spent_ = true;
    Swiped.Raise(way > 0 ? -1 : 1);
}

}  // namespace table
