/*
 * Draws the small board of wilds and runs the display above the reels: gauge, chosen icon, lock
 * and tooltip. OnSlotMachineStart must come first, as it finds the machine that the lock depends
 * on. After that each change of bet and each SetGauge works out the lock anew through
 * UpdateLockView, which pulses the icon when the lock opens. IsLock reads the machine's info each
 * time, so that info has to be up to date before SetGauge is called.
 */
#include "slots/machines/1052/features/super_bonus_hud_1052.h"

#include "engine/anim/tween.h"
#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/machines/1052/slot_machine_1052.h"

namespace slots::machine1052 {

using engine::Ease;
using engine::Tween;

// --- WedgeIcon1052

void WedgeIcon1052::OnDraw(engine::Canvas& canvas) {
    constexpr int32 kColumns = 5, kRows = 4;
    const engine::Rect area = DrawArea();
    const engine::Vec2 cell{area.w / kColumns, area.h / kRows};
    const auto& wilds = SlotMachineInfo1052::GetWedgeInfo(index);
    for (int32 column = 0; column < kColumns; ++column) {
        for (int32 row = 0; row < kRows; ++row) {
            const bool isWild =
                std::find(wilds.begin(), wilds.end(), SymbolPosition{column, row}) != wilds.end();
            // Row 0 is drawn at the bottom: of 4 rows it lies 3 cells down and row 3 lies 0 down.
            // Taking 1 off each side leaves a gap of 2 between neighbours.
            canvas.DrawSurface(
                {area.x + cell.x * float(column) + 1, area.y + cell.y * float(kRows - 1 - row) + 1,
                 cell.x - 2, cell.y - 2},
                engine::Styles::SurfaceStyle(isWild ? "slot-1052-wild-cell" : "slot-1052-cell"));
        }
    }
}

// --- SuperBonusHUD1052

void SuperBonusHUD1052::OnSlotMachineStart() {
    slotMachine = GetObject().GetAbove<SlotMachine1052>();
    if (!slotMachine) return;
    slotMachine->OnTotalBetChange.Add(this, [this](int64) {
        UpdateLockView();
        if (IsLock()) SoundSystem::PlayEffect(offGaugeSound);
    });
    // Set directly before UpdateLockView, which takes a lock that is shown but no longer applies
    // for one that has just opened. Without this line the icon could pulse and sound at the start.
    lockView->SetActive(IsLock());
    UpdateLockView();
    OffToolTip();
}

void SuperBonusHUD1052::SetGauge(int64 current, int64 superFree, bool immediately) {
    UpdateLockView();
    // A goal of 0 leaves the gauge as it was. Points beyond the goal are cut: 120 of 100 shows as
    // 100 of 100.
    if (superFree > 0) gauge->Set(std::min(current, superFree), superFree, immediately);
}

void SuperBonusHUD1052::SuperIconUpdate(int32 wedgeIndex, int32 spinCount) {
    const bool isChosen = wedgeIndex >= 0;
    wheelIconObject->SetActive(!isChosen);
    superIcon->SetActive(isChosen);
    if (!isChosen) return;
    superWedge->SetIndex(wedgeIndex);
    superCount->Set(fmt::format("×{}", spinCount));
    Swell(*superIcon);
}

void SuperBonusHUD1052::Pulse() {
    SoundSystem::PlayEffect(onGaugeSound);
    Swell(*bonusIcon);
}

void SuperBonusHUD1052::Swell(engine::Object& icon) {
    icon.SetScale(1.5f);
    Animate(icon, Tween::Scale(1), {.seconds = 0.4, .ease = Ease::OutBack});
}

engine::Vec2 SuperBonusHUD1052::GetBonusIconPosition() const { return bonusIcon->WorldPosition(); }

// The parent's place is taken because the icon itself may be inactive: the trail of the wheel
// feature flies here before SuperIconUpdate shows it.
engine::Vec2 SuperBonusHUD1052::GetSuperIconPosition() const { return superIcon->Parent()->WorldPosition(); }

// --- The lock

static constexpr int32 kUnlockGrade = 2;  // counted from 0, as the server's thresholds

// Locked only while three things hold: the gauge isn't full, the bet is of grade 2 or lower, and
// there are at least 3 ranges. Full points therefore open it at any bet. It needs slotMachine,
// which the callers here check first.
bool SuperBonusHUD1052::IsLock() const {
    const SlotMachineInfo1052& info = slotMachine->Info1052();
    return info.CurrentBonusPoint < info.SuperFreeBonusPoint &&
           info.GetBenefitGrade(info.TotalBetIndex) <= kUnlockGrade &&
           info.GetBenefitRangeCount() > kUnlockGrade;
}

void SuperBonusHUD1052::UpdateLockView() {
    if (!slotMachine) return;
    const SlotMachineInfo& info = slotMachine->Info();
    const bool isLocked = IsLock();
    // The old state must be read before SetActive changes it, since the pulse belongs to the step
    // from locked to open.
    if (lockView->Active() && !isLocked) Pulse();
    lockView->SetActive(isLocked);
    if (!isLocked) return;
    const int64 bet = info.GetTotalBet(info.GetBenefitIndex(kUnlockGrade));
    ShowTerm(*lockText, "slot_1052_locked",
             engine::NumberText(SlotMachineUtils::CurrencyExchange(bet), "#,##0"));
}

void SuperBonusHUD1052::OnClickedBtn() {
    constexpr double kReadingTime = 3;
    tooltip->SetActive(!tooltip->Active());
    if (tooltip->Active()) After(kReadingTime, [this] { OffToolTip(); });
    // During auto spin, or with the lock open, a touch only switches the tooltip. Otherwise it
    // also asks for the bet that the lock's text names.
    if (!slotMachine || !IsLock() || slotMachine->AutoSpin()) return;
    const SlotMachineInfo& info = slotMachine->Info();
    slotMachine->OnTotalBetButtonClicked(info.GetTotalBet(info.GetBenefitIndex(kUnlockGrade)));
}

}  // namespace slots::machine1052
