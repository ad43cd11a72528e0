#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/widgets/tooltip.h"
#include "slots/kit/bet_lock.h"
#include "slots/machines/1049/feature_info.h"

namespace slots::machine1049 {

// The raccoons caught so far, and beside them what the next step of the map is. Low bets have none.
class MapHUD1049 : public engine::Component {
public:
    static constexpr int32 LOCK_BENEFIT_INDEX = 2;

    void SetUp(const SlotMachineInfo& info);
    bool IsLock() const { return betLock->IsLocked(); }
    void UpdateMapButton() { mapButton->SetInteractable(!IsLock()); }
    void Show(const FeatureInfo1049& info);  // at once
    void SetVaultIcon(int32 chapter, int32 step);
    void UpdateGauge(const FeatureInfo1049& info);
    void FullGauge(int64 goal) { gauge->Set(std::max<int64>(goal, 1), std::max<int64>(goal, 1)); }
    engine::Routine WinGauge(int64 goal);
    void OpenToolTip();
    engine::Vec2 GetTrailPosition() const { return vault->GetObject().WorldPosition(); }

private:
    engine::Ref<SlotGauge> gauge;
    engine::Ref<BetLock> betLock;
    engine::Ref<engine::Animator> vault;  // what comes next
    engine::Ref<engine::Button> mapButton;
    std::vector<engine::Ref<engine::Object>> normal, mega;  // for each chapter
    engine::Ref<Tooltip> toolTip;
    std::vector<std::string> gaugeTextureList;  // its filling's styles, likewise
    std::string winSFX = "slot_1049_map";
    float winDuration = 0.9f;  // seconds
    EXPOSE(MapHUD1049, gauge, gaugeTextureList, betLock, vault, mapButton, normal, mega, toolTip, winSFX,
           winDuration)
};

}  // namespace slots::machine1049
