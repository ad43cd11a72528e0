// Nothing tumbles any more: the multipliers fly to the win, which is shown again, multiplied.
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/symbol.h"
#include "slots/machines/1082/slot_machine_1082.h"
#include "slots/machines/1082/slot_machine_info_1082.h"
#include "slots/machines/1082/values.h"

namespace slots::machine1082 {

using engine::Routine;

Routine SlotMachine1082::ResultStartState() {
    winLabels->Hide();
    SetSymbolNotAppear();
    co_await SlotMachine::ResultStartState();  // what it chooses starts after this one has ended
    // More tumbles follow, so the multipliers wait on the reels until the sequence ends.
    if (info1082->IsRespin) co_return;
    const bool multiplies = GetTotalMultiAtReel() > 0;
    const bool scattersPay = info1082->AwardsSpins() && info1082->GetSpinResult().WinGrade != WinGrade::None;
    if (info1082->IsRespinEnd) {
        // The short interval between reels is for tumbles only; the next spin fills all the reels
        // anew.
        reelGroup->intervalType = IntervalType::Default;
    } else if (scattersPay && multiplies) {
        // Without a tumble there has been no sequence to open the HUD, and the scatters' pay needs
        // it.
        tumbleWinHUD->ShowEmpty();
    } else {
        co_return;
    }
    // The order tells the sum: first the pay without multipliers, then the multipliers flying in,
    // then the product.
    if (scattersPay) co_await ShowScatterPay();
    if (multiplies) co_await MultiTrailRoutine();
    co_await SetTumbleWinRoutine();
}

// The sequence's win has been shown, and a big one announced.
Routine SlotMachine1082::RespinEndState() {
    co_await engine::NextFrame();
    NextState(GetStateBeforeEnd());
}

// Symbols that have landed don't do so again when they fall further.
void SlotMachine1082::SetSymbolNotAppear() {
    ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) {
        if (symbol.isScatter || GetMultiValue(symbol.symbolID) > 0)
            symbol.AddSubstituteVisual({SymbolVisualType::Appear, 0}, {SymbolVisualType::Idle, 0});
    });
}

int32 SlotMachine1082::GetTotalMultiAtReel() const {
    int32 sum = 0;
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32) { sum += GetMultiValue(symbol.symbolID); });
    return sum;
}

// By ResultStartState, with sound and popup. Else it is a hit like any other.
bool SlotMachine1082::HasShownScatterPay() const {
    return info1082->AwardsSpins() && (info1082->IsRespinEnd || GetTotalMultiAtReel() > 0);
}

// The pay before it is multiplied, while the scatters shine.
Routine SlotMachine1082::ShowScatterPay() {
    const int32 reels = GetTotalMultiAtReel(), free = info1082->GetFreeTotalMulti();
    const int64 pay = info1082->GetTumbleTotalPay();
    // The pay comes already multiplied, so it is divided back. In free games the running total
    // applies: a pay of 600 with 5 on the reels and a total of 20 shows 30. Without a total it is
    // 600 / 5 = 120, and with no multiplier on the reels the 600 stays.
    const int64 figure = reels == 0 ? pay : pay / (free >= 1 ? free : reels);
    ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) {
        if (symbol.isScatter) symbol.SetVisual(SymbolVisualType::Hit);
    });
    tumbleWinHUD->SetWin(figure, winIncreaseDuration);
    // Swaps the multiplied pay for the smaller figure: a total of 1000 with a pay of 600 shown as
    // 30 gives 430. SetTumbleWinRoutine later dispatches the full total.
    DispatchTotalWinCoins(info1082->TotalWinCoins - pay + figure, winIncreaseDuration, true);
    PlayWinSound();
    co_await WaitForSeconds(info1082->IsRespinEnd ? winIncreaseDuration : hitAnimationTime, true);
    StopWinSound();
}

Routine SlotMachine1082::MultiTrailRoutine() {
    // AddMultiText adds to what is there, so the sum has to start from zero.
    tumbleWinHUD->ResetMulti();
    // The free total already includes what lies on the reels: 20 in all with 5 on the reels leaves
    // 15 from earlier, which fly first from the free game's own display.
    const int32 carried = info1082->GetFreeTotalMulti() - GetTotalMultiAtReel();
    if ((info1082->IsFreespin || info1082->IsFreespinEnd) && carried > 0) {
        SendTrail(freeTotalMulti->GetObject().WorldPosition(), carried);
        co_await WaitForSeconds(freeTrailDelay, true);
    }
    // Collected beforehand because the loop below has to wait between symbols, which the lambda
    // given to ForEachSymbol can't do for this routine.
    std::vector<engine::Ref<Symbol>> multipliers;
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32) {
        if (GetMultiValue(symbol.symbolID) > 0) multipliers.push_back(symbol);
    });
    for (const engine::Ref<Symbol>& symbol : multipliers) {
        symbol->SetVisual(SymbolVisualType::Hit);
        co_await WaitForSeconds(beforeMultiTrailDelay, true);
        SendTrail(symbol->GetObject().WorldPosition(), GetMultiValue(symbol->symbolID));
        // Added before the visual is set, so that the Idle asked for next already shows as
        // Disable.
        symbol->AddSubstituteVisual({SymbolVisualType::Idle, 0}, {SymbolVisualType::Disable, 0});  // used up
        symbol->SetVisual(SymbolVisualType::Idle);
        co_await WaitForSeconds(afterMultiTrailDelay, true);
    }
}

void SlotMachine1082::SendTrail(engine::Vec2 from, int32 multi) {
    SoundSystem::PlayEffect("slot_1082_trail");
    // The number is added by the callback and not here, so the HUD's sum grows with the trails and
    // not when they are sent. The lambda holds its own copy of the number, as this call has long
    // returned by then.
    const engine::Ref<engine::Object> trail =
        multiTrail->Fly(from, tumbleWinHUD->TrailEnd(), [this, multi] { tumbleWinHUD->AddMultiText(multi); });
    if (trail) trail->GetBelow<engine::Text>()->Set(fmt::format("{}x", multi));
}

Routine SlotMachine1082::SetTumbleWinRoutine() {
    const bool multiplies = GetTotalMultiAtReel() > 0;
    if (multiplies) co_await WaitForSeconds(beforeApplyMultiDelay, true);
    const int64 pay = info1082->GetTumbleTotalPay();
    if (info1082->InFreespins()) ShowFreeTotalMulti();
    DispatchTotalWinCoins(info1082->TotalWinCoins, applyMultiDelay, true);
    if (multiplies) {
        // The pay contains the multipliers already; the text only counts up to it.
        tumbleWinHUD->ApplyMultiText(pay, applyMultiDelay);
        SoundSystem::PlayEffect("slot_count", {.type = SoundPlayType::Loop, .duration = applyMultiDelay});
        co_await WaitForSeconds(applyMultiDelay, true);
        SoundSystem::PlayEffect("slot_win_more");
    }
    // Graded by the pay of the whole sequence, so many small tumbles can add up to a big win.
    const WinGrade grade = SlotMachineUtils::GetWinGrade(pay, GetCurrentTotalBet());
    if (!IsBigWin(grade)) co_return;
    if (multiplies) co_await WaitForSeconds(multiPayEndSoundDelay, true);
    co_await HitBigwin(grade, pay, info1082->TotalWinCoins, false, false);
}

void SlotMachine1082::ShowFreeTotalMulti() {
    const int32 total = info1082->GetFreeTotalMulti(), reels = GetTotalMultiAtReel();
    if (total <= 0) return;
    // Equal numbers mean nothing was carried over, so 5 of 5 opens the display. A total of 20 with
    // 5 on the reels is a raise, and with none on the reels the number is set again without
    // animation.
    if (total == reels)
        freeTotalMulti->OpenMulti(total);
    else if (reels > 0)
        freeTotalMulti->UpMulti(total);
    else
        freeTotalMulti->SetMulti(total);
}

}  // namespace slots::machine1082
