/*
 * Keeps a share from 0 to 1 for each line between neighbouring way points and draws that much of
 * it. A move runs as a routine that raises the shares line by line, while OnDraw just reads them.
 */
#include "slots/framework/bar/widgets/road.h"

#include "engine/draw/canvas.h"

namespace slots {

void UIRoad::SetRoadValue(int nodeIndex, float value) {
    // Value i belongs to the line from point i - 1 to point i, so point 0 has none.
    if (nodeIndex < 1 || nodeIndex >= NodeCount()) return;
    values.resize(roadList.size(), 1);
    values[size_t(nodeIndex)] = std::clamp(value, 0.f, 1.f);
}

float UIRoad::GetRoadValue(int nodeIndex) const {
    return size_t(nodeIndex) < values.size() ? values[size_t(nodeIndex)] : 1;
}

void UIRoad::MoveTo(int nodeIndex) {
    for (int i = 1; i < NodeCount(); ++i) SetRoadValue(i, i <= nodeIndex ? 1 : 0);
}

void UIRoad::MoveTo(int startNodexIndex, int endNodeIndex, float durationTime,
                    std::function<void()> onComplete) {
    move.Restart(*this, Move(startNodexIndex, endNodeIndex, durationTime, std::move(onComplete)));
}

engine::Routine UIRoad::Move(int from, int to, float durationTime, std::function<void()> onComplete) {
    // A move backwards does nothing and doesn't call onComplete.
    if (to < from) co_return;
    MoveTo(from);
    for (int i = from + 1; i <= to; ++i) {
        const double start = engine::World::Get().clock.GameTime();
        // With a duration of 0 the loop is skipped, so nothing is divided by zero.
        for (double spent = 0; spent < durationTime; spent = engine::World::Get().clock.GameTime() - start) {
            SetRoadValue(i, float(spent / durationTime));
            co_await engine::NextFrame();
        }
        // The last frame rarely falls on the exact end.
        SetRoadValue(i, 1);
    }
    if (onComplete) onComplete();
}

void UIRoad::OnDraw(engine::Canvas& canvas) {
    for (int i = 1; i < NodeCount(); ++i) {
        const engine::Ref<engine::Object> from = roadList[size_t(i - 1)], to = roadList[size_t(i)];
        if (!from || !to || GetRoadValue(i) == 0) continue;
        const engine::Vec2 a = from->LocalPosition(), b = to->LocalPosition();
        const engine::Vec2 line[] = {{a.x, -a.y}, {b.x, -b.y}};
        canvas.DrawLine(line, generalWidth, generalColor, GetRoadValue(i));
    }
}

}  // namespace slots
