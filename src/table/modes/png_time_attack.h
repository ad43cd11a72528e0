#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "studio/hook.h"
#include "studio/signal.h"
#include "table/model/types.h"

namespace table {

// A challenge to collect ranking points in pick-and-go games before its time is over.
struct TimeAttack {
    enum State { None, Running, Completed, Ready };
    int32 state_ = None;
    int32 currentPoint = 0;  // hundredths
    int32 rankPoint = 0;     // the target
    std::string endTime;     // UTC
};

inline studio::Hook<TimeAttack()> CurrentTimeAttack{"SpinAndGoManager.TimeAttack"};

// Shows how the player's time attack stands, and opens its popups.
class PngTimeAttack : public engine::Component {
public:
    void RefreshTimeAttackButton();
    void OnLocalize();
    void OnClick();
    static std::string DisplayRankingPoint(int32 points);  // 12340 is "123.4"

    void OnCreated() override;
    void OnShown() override { RefreshTimeAttackButton(); }

protected:
    bool keeps_look_ = false;  // while there is no time attack

private:
    void OnUpdateTimeAttakInfo(const studio::QNVariant&);
    engine::Routine CorDoUpdateTimeAttakTime();

    engine::Ref<engine::Object> _goReady, _goProgress, _goComplete;
    engine::Ref<engine::Text> _txTimeAttackReady, _txProgressTime, _txProgressPoint;
    engine::Ref<engine::Image> _imgProgressGauge;
    engine::RoutineSlot mCorDoUpdateTimeAttakTime;
    EXPOSE(PngTimeAttack, _goReady, _goProgress, _goComplete, _txTimeAttackReady, _txProgressTime,
           _txProgressPoint, _imgProgressGauge, OnClick)
};

// The same on the pages that list these games.
class SpinAndGoTimeAttackButton : public PngTimeAttack {
public:
    SpinAndGoTimeAttackButton() { keeps_look_ = true; }

    EXPOSE(SpinAndGoTimeAttackButton)
};

}  // namespace table
