#pragma once

#include "engine/ui/widget.h"

namespace slots {

// A path through way points, of which a part is drawn: for progress.
class UIRoad : public engine::Widget {
public:
    void SetWay(std::vector<engine::Ref<engine::Object>> nodes) { roadList = std::move(nodes); }
    int NodeCount() const { return int(roadList.size()); }
    // How much of the line to that point is drawn, 0 to 1.
    void SetRoadValue(int nodeIndex, float value);
    float GetRoadValue(int nodeIndex) const;
    void MoveTo(int nodeIndex);  // everything up to there
    // From one to the other, each line in so many seconds.
    void MoveTo(int startNodexIndex, int endNodeIndex, float durationTime, std::function<void()> onComplete);
    void StopMove() { move.Stop(); }

    void OnDraw(engine::Canvas& canvas) override;

private:
    engine::Routine Move(int from, int to, float durationTime, std::function<void()> onComplete);

    std::vector<engine::Ref<engine::Object>> roadList;
    engine::Color generalColor{224, 187, 106};
    float generalWidth = 10;
    std::vector<float> values;  // 1 where nothing was said
    engine::RoutineSlot move;
    EXPOSE(UIRoad, roadList, generalColor, generalWidth)
};

}  // namespace slots
