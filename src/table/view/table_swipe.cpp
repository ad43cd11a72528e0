#include "table/view/table_swipe.h"

namespace table {

using Kind = engine::Gesture::Kind;

bool TableSwipe::Takes(Kind kind) const {
    return kind == Kind::DragBegin || kind == Kind::Drag || kind == Kind::DragEnd;
}

void TableSwipe::OnGesture(const engine::Gesture& gesture) {
    constexpr float kLeastDistance = 50;
    if (gesture.button != 0) return;
    if (gesture.kind == Kind::DragBegin) spent_ = false;
    const float way = gesture.position.x - gesture.pressed_at.x;
    if (spent_ || std::abs(way) <= kLeastDistance) return;
    spent_ = true;
    Swiped.Raise(way > 0 ? -1 : 1);
}

}  // namespace table
