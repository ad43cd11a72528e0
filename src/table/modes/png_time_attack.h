#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "studio/signal.h"
#include "table/model/types.h"

namespace table {

// Shows how the player's time attack stands, and opens its popups.
class PngTimeAttack : public engine::Component {
public:
    void RefreshTimeAttackButton();
    void OnLocalize();
    void OnClick();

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
