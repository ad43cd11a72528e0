#pragma once

#include "slots/kit/lamp_row.h"

namespace slots::machine1021 {

// Four golden bison fill the circles; then a panel opens, and the circles begin anew.
class GoldenCollect1021 : public engine::Component {
public:
    static constexpr int32 MAX_COUNT = 4;  // circles of a panel, and panels

    void Initialize() { RestoreCollect(0); }
    void RestoreCollect(int64 collectCount);
    engine::Vec2 GetCircleTargetPos() const { return circles->Target(circles->Lit()); }
    engine::Routine Collecting_Open();
    int32 PannelCount() const { return panels->Lit(); }

    bool IsCollected = false;  // a panel has just opened

private:
    engine::Ref<LampRow> circles, panels;
    float circleOnTime = 0.25f, pannelOnTime = 0.8f, holeFadeTime = 0.4f;
    EXPOSE(GoldenCollect1021, circles, panels, circleOnTime, pannelOnTime, holeFadeTime)
};

}  // namespace slots::machine1021
