#pragma once

#include "slots/framework/bar/cabinet.h"
#include "slots/machines/1052/slot_machine_info_1052.h"

namespace slots::machine1052 {

class SlotMachine1052;

// A small picture of the board at high tide: which cells will be wild.
class WedgeIcon1052 : public engine::Widget {
public:
    void SetIndex(int32 outerIndex) { index = outerIndex; }
    void OnDraw(engine::Canvas& canvas) override;

private:
    int32 index = 0;
    EXPOSE(WedgeIcon1052, index)
};

// Above the reels: how high the wilds have raised the tide, and what the wheel has chosen.
class SuperBonusHUD1052 : public engine::Component {
public:
    void SetGauge(int64 current, int64 superFree, bool immediately);
    void SuperIconUpdate(int32 wedgeIndex, int32 spinCount);  // -1: the wheel hasn't turned yet
    void Pulse();                                             // something comes of it
    engine::Vec2 GetBonusIconPosition() const;
    engine::Vec2 GetSuperIconPosition() const;

    // Low bets don't raise the tide, unless it is high already. A touch tells so, and raises the bet.
    bool IsLock() const;
    void OnClickedBtn();
    void OffToolTip() { tooltip->SetActive(false); }

    void OnSlotMachineStart();

private:
    void UpdateLockView();
    static void Swell(engine::Object& icon);

    std::string onGaugeSound, offGaugeSound;
    engine::Ref<SlotGauge> gauge;
    engine::Ref<engine::Object> bonusIcon, wheelIconObject, superIcon, lockView, tooltip;
    engine::Ref<WedgeIcon1052> superWedge;
    engine::Ref<engine::Text> superCount, lockText;
    engine::Ref<SlotMachine1052> slotMachine;
    EXPOSE(SuperBonusHUD1052, onGaugeSound, offGaugeSound, gauge, bonusIcon, wheelIconObject, superIcon,
           lockView, tooltip, superWedge, superCount, lockText, OnClickedBtn, OnSlotMachineStart)
};

}  // namespace slots::machine1052
