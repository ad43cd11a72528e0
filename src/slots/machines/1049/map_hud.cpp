/*
 * Shows progress along the map: a gauge, an icon for the step ahead and a button that goes dead
 * while the bet is locked. SetUp ties the button to the lock, Show redraws gauge and icon from a
 * FeatureInfo1049, and UpdateGauge and WinGauge later move the gauge alone.
 */
#include "slots/machines/1049/map_hud.h"

#include "app/text/term.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1049 {

void MapHUD1049::SetUp(const SlotMachineInfo& info) {
    if (info.GetBenefitRangeCount() > LOCK_BENEFIT_INDEX)
        betLock->SetUnlockIndex(info.GetBenefitIndex(LOCK_BENEFIT_INDEX));
    betLock->OnChanged.Add(this, [this](bool) { UpdateMapButton(); });
    UpdateMapButton();
}

void MapHUD1049::Show(const FeatureInfo1049& info) {
    // After the last step the map begins anew.
    const int32 step = info.CurrentMapIndex % FeatureInfo1049::MAP_STEPS,
                chapter = step / FeatureInfo1049::MAP_CHATER_CNT;
    // A goal of 0 is raised to 1, so that the gauge has a length to fill.
    gauge->Set(info.CurrentMapGauge, std::max<int64>(info.GoalMapGauge, 1), true);
    const engine::Ref<engine::Object> filled = gauge->GetObject().Find("gaugeFilled");
    if (filled && size_t(chapter) < gaugeTextureList.size())
        filled->Get<engine::Surface>()->SetStyle(gaugeTextureList[size_t(chapter)]);
    SetVaultIcon(chapter, step);
    vault->Play("Rest");
}

void MapHUD1049::SetVaultIcon(int32 chapter, int32 step) {
    // The fifth step of a chapter is the mega one: step 4 gives (4 + 1) % 5 == 0, step 5 opens the
    // next chapter.
    const bool isMega = (step + 1) % FeatureInfo1049::MAP_CHATER_CNT == 0;
    for (size_t i = 0; i < std::min(normal.size(), mega.size()); ++i) {
        const bool isHere = int32(i) == chapter;
        normal[i]->SetActive(isHere && !isMega);
        mega[i]->SetActive(isHere && isMega);
    }
}

void MapHUD1049::UpdateGauge(const FeatureInfo1049& info) {
    gauge->Set(info.CurrentMapGauge, std::max<int64>(info.GoalMapGauge, 1));
}

engine::Routine MapHUD1049::WinGauge(int64 goal) {
    FullGauge(goal);
    SoundSystem::PlayEffect(winSFX);
    vault->Play("Fire");
    co_await engine::Seconds(winDuration);
}

void MapHUD1049::OpenToolTip() { toolTip->Open(engine::Terms::Text("slot_1049_later")); }

}  // namespace slots::machine1049
