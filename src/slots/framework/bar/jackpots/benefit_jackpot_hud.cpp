/*
 * Shows which jackpots the current bet can win, and lets a touch ask for the bet that opens one.
 * The start and each later change of the bet lead to UpdateItems, which rebuilds the ranges,
 * writes the unlock bets, switches the items and opens a tooltip. A touch runs through
 * OnButtonClick and RequestTotalBet to an event of the machine's UI, and the display changes only
 * when the machine reports its new bet. OnSlotMachineAwake has to come before OnSlotMachineStart,
 * since it finds the machine.
 */
#include "slots/framework/bar/jackpots/benefit_jackpot_hud.h"

#include "engine/ui/container.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

constexpr double kBetweenRequests = 0.2;  // seconds

// --- JackpotUITimeline

void JackpotUITimeline::Play(const char* state) {
    current = state;
    if (const engine::Ref<engine::Animator> animator = GetObject().Get<engine::Animator>())
        animator->Play(state);
}

// Judged by the last state asked for, so a hit on a locked jackpot is dropped, not kept for later.
// Before any state was asked for, it counts as unlocked.
void JackpotUITimeline::PlayUnlocked(const char* state) {
    if (current != "Lock" && current != "LockIdle") Play(state);
}

// --- BenefitJackpotItem

void BenefitJackpotItem::Set(bool isFirstUpdate, bool on, bool isEffectOn) {
    isOn = on;
    for (const engine::Ref<engine::Object>& object : onList) object->SetActive(on);
    for (const engine::Ref<engine::Object>& object : offList) object->SetActive(!on);
    for (const engine::Ref<engine::AlphaGroup>& group : alphaInfoList) group->SetOpacity(on ? 1 : offAlpha);
    // The first update goes straight to the resting state; later ones play the change.
    if (timeline && isFirstUpdate)
        on ? timeline->SkipUnlock() : timeline->SkipLock();
    else if (timeline)
        on ? timeline->Unlock() : timeline->Lock();
    for (const auto& [effect, shown] : {std::pair{effectOn, on}, {effectOff, !on}}) {
        if (!effect) continue;
        // Switched off first, so that an effect still active from an earlier change is activated
        // anew.
        effect->SetActive(false);
        effect->SetActive(shown && isEffectOn);
    }
}

// --- BenefitJackpotTooltip

void BenefitJackpotTooltip::Open(const engine::Object& item, int64 unlockCoin) {
    // The order matters: the text is set before the layout, and the layout comes before the size
    // is read for the clamping below.
    Close();
    GetObject().SetActive(true);
    ShowTerm(*unlockText, term, SlotMachineUtils::ShortCoins(unlockCoin));
    // Near the jackpot, as far as there is room beside it.
    engine::LayOut(GetObject());
    GetObject().SetWorldPosition(item.ToWorld().Apply(offset));
    const engine::Rect room = GetObject().Parent()->Area();
    // Keeps 12 free at either edge. In a room 400 wide, a tooltip of 200 may have its centre up to
    // 88 from the middle; one too wide for the room is centred.
    const float half = GetObject().Size().x / 2, side = std::max(room.w / 2 - half - 12, 0.f);
    engine::Vec2 place = GetObject().LocalPosition();
    place.x = std::clamp(place.x, room.Centre().x - side, room.Centre().x + side);
    GetObject().SetLocalPosition(place);
    // Drops the timer of an earlier opening, which would otherwise close this one too soon.
    CancelCalls();
    if (autoCloseTime > 0) After(autoCloseTime, [this] { Close(); });
}

// --- BenefitJackpotHUD

void BenefitJackpotHUD::OnSlotMachineAwake() {
    slotMachine = GetObject().GetAbove<MachineWins>();
    for (int32 i = 0; i < int32(itemList.size()); ++i)
        if (const engine::Ref<engine::Button> button = itemList[size_t(i)]->GetObject().Get<engine::Button>())
            button->Clicked.Add(this, [this, i] { OnButtonClick(i); });
    AllTooltipsClose();
}

void BenefitJackpotHUD::OnSlotMachineStart() {
    if (!slotMachine) return;
    isFirstUpdate = true;
    UpdateItems(true, false);
    slotMachine->OnTotalBetChange.Add(this, [this](int64 totalBet) {
        latestTotalBetForNotEqual = totalBet;
        UpdateItems(false, true);
    });
}

void BenefitJackpotHUD::OnShown() {
    Component::OnShown();
    // Each showing starts with requests enabled, whether or not the timed call that enables them
    // again has run.
    latestTotalBetForNotEqual = 0;
    enableTotalBetRequest = true;
}

void BenefitJackpotHUD::AllTooltipsClose() {
    if (nextTooltip) nextTooltip->Close();
    if (unlockTooltip) unlockTooltip->Close();
}

void BenefitJackpotHUD::UpdateBenefitGrade() {
    benefitRangeList.clear();
    const SlotMachineInfo& info = slotMachine->Info();
    // Ignored grades leave no gap, so a position in this list is not always the grade's own
    // number.
    for (int32 grade = 0; grade < info.GetBenefitRangeCount(); ++grade)
        if (!ignoreBenefitIndexList.Contains(grade)) benefitRangeList.push_back(info.GetBenefitIndex(grade));
}

// Counts the starts up to the first one above the bet, which relies on ascending order. With
// starts 0, 5 and 10, bet index 7 has reached 2 ranges, and index 10 all 3.
int32 BenefitJackpotHUD::GetBenefitGrade(int32 totalBetIndex) const {
    const auto end = std::find_if(benefitRangeList.begin(), benefitRangeList.end(),
                                  [&](int32 start) { return totalBetIndex < start; });
    return int32(end - benefitRangeList.begin());
}

// The first item needs the highest bet. Items without a range are always open.
int64 BenefitJackpotHUD::UnlockBet(int32 index) const {
    // Items and ranges run in opposite directions. With 3 ranges, item 0 takes range 2 and item 2
    // takes range 0; item 3 gets -1 and so the bet at index 0.
    const int32 range = GetBenefitRangeCount() - 1 - index;
    return slotMachine->Info().GetTotalBet(range < 0 ? 0 : benefitRangeList[size_t(range)]);
}

void BenefitJackpotHUD::UpdateUnlockBetValue() {
    for (size_t i = 0; i < unlockBetTexts.size(); ++i)
        SetNumber(*unlockBetTexts[i], SlotMachineUtils::CurrencyExchange(UnlockBet(int32(i))),
                  {.comma = true, .prefix = "🔒 "});
}

void BenefitJackpotHUD::UpdateItems(bool force, bool isEffectOn) {
    UpdateBenefitGrade();
    UpdateUnlockBetValue();
    // With 3 ranges of which 2 are reached, one item is locked: item 0. The items from index 1 on
    // are open.
    const int32 locked = GetBenefitRangeCount() - GetBenefitGrade(slotMachine->Info().TotalBetIndex);
    int32 next = -1, opened = -1;
    for (int32 i = 0; i < int32(itemList.size()); ++i) {
        const bool on = i >= locked;
        if (on == itemList[size_t(i)]->isOn && !force) continue;
        // Keeps the lowest index set in this pass for each kind, and -1 where there was none. A
        // forced pass counts unchanged items too.
        int32& first = on ? opened : next;
        if (first < 0) first = i;
        itemList[size_t(i)]->Set(isFirstUpdate, on, isEffectOn);
        onValueChanged.Raise(i, on, isFirstUpdate);
    }
    const auto tell = [&](const engine::Ref<BenefitJackpotTooltip>& tooltip, int32 item, bool disabled) {
        if (!tooltip || item < 0 || (isFirstUpdate && disabled)) return;
        AllTooltipsClose();
        tooltip->Open(itemList[size_t(item)]->GetObject(), UnlockBet(item));
    };
    tell(nextTooltip, next, disableFirstUpdateNextTooltip);
    // Comes second on purpose of order: each opening closes both tooltips, so where both apply,
    // the one for the opened jackpot stays.
    tell(unlockTooltip, opened, disableFirstUpdateUnlockTooltip);
    // Cleared last, because the items, the event and the tooltips above all read it.
    isFirstUpdate = false;
}

void BenefitJackpotHUD::OnButtonClick(int32 index) {
    const SlotMachineInfo& info = slotMachine->Info();
    if (slotMachine->AutoSpin() || info.IsFreespin || info.IsRespin || info.IsLinkRespin ||
        slotMachine->CurrentState() != "IdleState" || !slotMachine->MachineUI())
        return;
    const int64 wanted = UnlockBet(index);
    // Less asks only when the bet would rise. NotEqual also lowers it, and skips just the bet that
    // was last reported or asked for.
    const bool asks = changeBetCondition == ChangeBetCondition::Less
                          ? slotMachine->GetCurrentTotalBet() < wanted
                          : wanted != latestTotalBetForNotEqual;
    if (!asks) return;
    latestTotalBetForNotEqual = wanted;
    RequestTotalBet(wanted);
}

void BenefitJackpotHUD::RequestTotalBet(int64 totalBet) {
    if (!enableTotalBetRequest || !slotMachine->MachineUI()) return;
    // Closed before the event is raised, so a request made from within a listener is dropped too.
    // Requests during the wait are not queued.
    enableTotalBetRequest = false;
    slotMachine->MachineUI()->OnTotalBetChange.Raise(totalBet);
    After(kBetweenRequests, [this] { enableTotalBetRequest = true; });
}

}  // namespace slots
