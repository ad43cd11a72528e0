/*
 * Runs a spin whose win may be multiplied by a row of bottles. SpinEndState notes which lines are
 * long enough for a longer show, ResultStartState decides whether the bottles play, and HitState
 * plays them before the usual display of wins. The multiplier found there stays in
 * currentMultiply, which DressHit reads whenever a symbol changes its visual, until a new spin or
 * the scatters set it to 0. Skips go through multipleFeatureState, so that a press acts on the
 * stage being shown.
 */
#include "slots/machines/1074/slot_machine_1074.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/cells.h"
#include "slots/machines/1074/popups_1074.h"

namespace slots::machine1074 {

using engine::Routine;
using engine::Seconds;

namespace {

const std::string SCATTER_SYMBOL_ID = "13";
constexpr int32 HIT_SYMBOL_VISUALINDEX_UPGRADE = 1;
// Both are of type Hit and differ only in index, so a symbol can swap one for the other by a
// substitute.
constexpr SymbolVisualInfo kHit{SymbolVisualType::Hit, 0},
    kUpgradedHit{SymbolVisualType::Hit, HIT_SYMBOL_VISUALINDEX_UPGRADE};

}  // namespace

// --- States

Routine SlotMachine1074::EnterState() {
    // DressHit hears of symbol visuals through this event, so multiplier badges need no call from
    // the code that shows the wins.
    reelGroup->OnSymbolVisualActivationEvent.Add(this, &SlotMachine1074::DressHit);
    multipleFeatureState = MultipleFeatureState::None;
    isMultipleFeatureOn = false;
    bottleTrailEffect->StopAll();
    introSFX->Play();
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1074::IdleState() {
    isMultipleFeatureOn = false;
    // This also clears a skip pressed during the trail, after the row had finished; left set, it
    // would rush the next row.
    multipleFeature->Reset();
    co_await SlotMachine::IdleState();
}

Routine SlotMachine1074::SpinStartState() {
    // Without this the last multiplier would show on the next spin's hits as soon as they light
    // up.
    currentMultiply = 0;
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1074::SpinStopState() {
    // This only ever switches the jump off. ResultStartState switches it on again for each result,
    // so the global substitute doesn't outlast the stop.
    if (!IsValidScatterSymbolAppearAnimation()) SetScatterSymbolAppearAnimation(false);
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1074::SpinEndState() {
    // The list is filled before the base state runs, so that whatever shows lines afterwards finds
    // this spin's lines and not the last one's.
    UpdateWinInfoForUpgrade(Info().GetSpinResult());
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1074::ResultStartState() {
    SetScatterSymbolAppearAnimation(true);
    // A multiplier of 1 plays the bottles too; 0 means that there are none.
    if (Info().GetSpinResult().AllWinsMultiplay > 0) isMultipleFeatureOn = true;
    co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1074::HitState() {
    // The bottles come first, so that the base state lights the winners with currentMultiply
    // already set.
    if (isMultipleFeatureOn) co_await MultipleFeature(Info().GetSpinResult().AllWinsMultiplay);
    co_await SlotMachine::HitState();
}

Routine SlotMachine1074::ScatterState() {
    // Scatters that hit would otherwise carry the badge of the win before them, since DressHit
    // goes by the visual type and not by the symbol.
    currentMultiply = 0;
    co_await SlotMachine::ScatterState();
}

void SlotMachine1074::OnReelModeChanged(ReelMode mode) {
    SetMainAnim(mode == ReelMode::Free ? "Freespin" : "Normal");
}

void SlotMachine1074::SetMainAnim(const char* trigger) {
    // A trigger still pending from an earlier call could otherwise fire after the new one.
    mainAnim->ResetTriggers();
    mainAnim->SetTrigger(trigger);
}

// --- Scatters

bool SlotMachine1074::IsValidScatterSymbolAppearAnimation() const {
    const auto columns = MainMachine().Columns(Info().GetSpinResult().GetData().syms);
    // The last column is left out: a scatter there alone gives false, one in an earlier column
    // gives true. The check for empty columns keeps end() - 1 from stepping before the start.
    return std::any_of(columns.begin(), columns.empty() ? columns.end() : columns.end() - 1,
                       [](const auto& column) {
                           return std::find(column.begin(), column.end(), SCATTER_SYMBOL_ID) != column.end();
                       });
}

void SlotMachine1074::SetScatterSymbolAppearAnimation(bool isOn) {
    constexpr SymbolVisualInfo kAppears{SymbolVisualType::Appear, 0}, kRests{SymbolVisualType::Idle, 0};
    // The substitute shows Idle wherever Appear is asked for, so the code that stops the reels
    // needs no case for scatters.
    if (isOn)
        Symbol::RemoveSubstituteVisualAtGlobal(SCATTER_SYMBOL_ID, kAppears);
    else
        Symbol::AddSubstituteVisualAtGlobal(SCATTER_SYMBOL_ID, kAppears, kRests);
}

void SlotMachine1074::HitScatterSymbols() {
    MachineGroup().ForEach([](MachineItem& item) { item.GroupHelper().HitScatterSymbols(1, false); });
}

// --- Lines with a longer show

void SlotMachine1074::UpdateWinInfoForUpgrade(const SpinResult& result) {
    upgradeWinInfoList.clear();
    // The first entry whose id is in the win decides alone. With "1 4", a line of symbol 1 with
    // length 4 or 5 is listed, and one with length 3 is not.
    for (const WinInfo* win : result.totalWinInfoList) {
        const auto found =
            std::find_if(hitAnimationUpgradeSymbols.begin(), hitAnimationUpgradeSymbols.end(),
                         [&](const SymbolHitInfo& info) { return win->hitSymbolIdList.count(info.id) > 0; });
        if (found != hitAnimationUpgradeSymbols.end() &&
            win->paylineHitLength >= found->startCountForAnimUpgrade)
            upgradeWinInfoList.push_back(win->paylineIndex);
    }
}

// On and off calls must come in pairs around a show, with upgradeWinInfoList unchanged between
// them, or some symbols would keep the substitute.
void SlotMachine1074::SetAllWinningLinesUpgradeSymbols(bool isOn) {
    for (const WinInfo* win : Info().GetSpinResult().totalWinInfoList) {
        if (std::find(upgradeWinInfoList.begin(), upgradeWinInfoList.end(), win->paylineIndex) ==
            upgradeWinInfoList.end())
            continue;
        for (size_t column = 0; column < win->hitSymbolPositions.size(); ++column)
            for (const int32 row : win->hitSymbolPositions[column]) {
                const auto symbol = reelGroup->GetReel(int32(column))->GetMainSymbol(row);
                // The substitute sits on the symbol and not on the line, so a symbol shared by a
                // long and a short line shows the upgraded hit for both.
                if (symbol && isOn) symbol->AddSubstituteVisual(kHit, kUpgradedHit);
                if (symbol && !isOn) symbol->RemoveSubstituteVisual(kHit);
            }
    }
}

Routine SlotMachine1074::HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win,
                                                                PaylineIgnoreType ignore, bool isSkip,
                                                                float delay, int32 hitVisualIndex) {
    // This is worked out before win is moved into the base call. One line is shown here, so its
    // time and visual index can be passed on directly, without substitutes.
    const bool upgraded = std::find(upgradeWinInfoList.begin(), upgradeWinInfoList.end(), win.paylineIndex) !=
                          upgradeWinInfoList.end();
    co_await SlotMachine::HitSymbolInRepeatWinningLinesForSingle(
        item, std::move(win), ignore, isSkip, upgraded ? hitAnimationUpgradeTime : delay,
        upgraded ? HIT_SYMBOL_VISUALINDEX_UPGRADE : hitVisualIndex);
}

Routine SlotMachine1074::HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                             PaylineIgnoreType ignore, float delay,
                                                             int32 hitVisualIndex) {
    // The base shows all lines with one visual index, so the long ones get theirs through
    // substitutes. There is also only one delay: a single long line stretches it for all of them.
    SetAllWinningLinesUpgradeSymbols(true);
    co_await SlotMachine::HitSymbolInRepeatWinningLinesForAll(
        item, result, ignore, upgradeWinInfoList.empty() ? delay : hitAnimationUpgradeTime, hitVisualIndex);
    SetAllWinningLinesUpgradeSymbols(false);
}

Routine SlotMachine1074::HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                              int32 hitVisualIndex) {
    // As with the repeated show of all lines, the substitutes last just as long as the base call.
    SetAllWinningLinesUpgradeSymbols(true);
    co_await SlotMachine::HitSymbosAllBeforeRepeatWinningLines(
        result, upgradeWinInfoList.empty() ? delay : hitAnimationUpgradeTime, hitVisualIndex);
    SetAllWinningLinesUpgradeSymbols(false);
}

// --- Bottles

Routine SlotMachine1074::MultipleFeature(int32 targetMultiply) {
    // The state is still None during this wait, so a skip now goes to the base class.
    co_await WaitForSeconds(startMultipleDelay, false);
    multipleFeatureState = MultipleFeatureState::SelectBottle;
    LightWinners();
    featureStartSFX->Play();
    if (!skipResult) SetMainAnim("Multiple");
    co_await WaitForSeconds(transformationMultipleTime, false);
    co_await multipleFeature->Play(targetMultiply);

    multipleFeatureState = MultipleFeatureState::ReadyTrailBottle;
    // The skip is used up by the bottles. The trail flies after all, unless SkipResult is called
    // again during the short wait below.
    const bool skipped = std::exchange(skipResult, false);
    if (skipped) co_await Seconds(delayForReadyTrainBottleWhenSkip);
    SetMainAnim(skipped && skipResult ? "FreespinIdleSkip" : "MultipleResult");

    multipleFeatureState = MultipleFeatureState::StartTrailBottle;
    // This is set before the trail, but the winners were lit while it was 0, so they show no badge
    // until the loop below dresses them.
    currentMultiply = targetMultiply;
    const engine::Ref<BottleInfo1074> bottle = multipleFeature->GetBottleInfoWithMultiply(targetMultiply);
    // A multiplier of 1 changes nothing, so it gets no trail, no badges and no pause after them.
    if (targetMultiply > 1 && !skipResult && bottle) {
        bottleTrailSFX->Play();
        const engine::Ref<engine::Object> letter =
            bottleTrailEffect->Fly(bottle->GetObject().WorldPosition(), FirstWinningSymbol());
        if (letter) letter->GetBelow<engine::Text>()->Set(fmt::format("×{}", targetMultiply));
        co_await bottleTrailEffect->WaitForAll();
    }
    if (targetMultiply > 1) {
        for (int32 column = 0; column < reelGroup->Column(); ++column)
            for (int32 row = 0; row < reelGroup->Row(); ++row) {
                // The symbols are already showing their visuals and no event will come for them,
                // so DressHit is called by hand with the type each one has now. Those not in Hit
                // just lose their badge.
                Symbol& symbol = *reelGroup->GetReel(column)->GetMainSymbol(row);
                DressHit(column, symbol, symbol.GetVisual().visualType, true);
            }
        if (bottle) SoundSystem::PlayEffect(fmt::format("slot_1074_x{}", targetMultiply));
        co_await Seconds(symbolMultiplyDuration);
    }
    skipResult = false;
    // From here on SkipResult goes to the base class again.
    multipleFeatureState = MultipleFeatureState::None;
}

void SlotMachine1074::LightWinners() {
    MachineGroup().ForEachWithIndex([this](MachineItem& item, int32 index) {
        SetAllWinningLinesUpgradeSymbols(true);
        // All symbols are dimmed first and the winners lit after that; the other way round the
        // dimming would cover the hits. The substitutes must be in place before HitAllSymbols,
        // which asks for index 0.
        item.GroupHelper().SetVisualAllSymbols(SymbolVisualType::Disable, 0, !ignoreStickySymbolsLineWin);
        item.GroupHelper().HitAllSymbols(index, Info().GetSpinResult(), paylineIgnoreType,
                                         SymbolVisualType::Hit, 0, !ignoreStickySymbolsLineWin, false);
        SetAllWinningLinesUpgradeSymbols(false);
    });
}

// With the multiplier, and on long lines with some sparks.
void SlotMachine1074::DressHit(int32, Symbol& symbol, SymbolVisualType type, bool isOn) {
    // A visual that is switched off, or is no hit, takes the badge away, so no symbol carries an
    // old multiplier on.
    const bool isHit = type == SymbolVisualType::Hit && isOn;
    if (const engine::Ref<engine::Object> glory = symbol.GetObject().Find("glory"))
        glory->SetActive(isHit && symbol.Resolve(symbol.GetVisual()) == kUpgradedHit);
    // Neither 0, for no bottles, nor 1 gets a badge; 3 shows as ×3.
    if (isHit && currentMultiply > 1)
        symbol.ShowBadge(fmt::format("×{}", currentMultiply));
    else
        symbol.HideBadge();
}

// Of the lowest line that wins.
engine::Vec2 SlotMachine1074::FirstWinningSymbol() const {
    const std::vector<WinInfo*>& wins = Info().GetSpinResult().totalWinInfoList;
    const auto lowest = std::min_element(wins.begin(), wins.end(), [](const WinInfo* a, const WinInfo* b) {
        return a->paylineIndex < b->paylineIndex;
    });
    if (lowest != wins.end())
        for (size_t column = 0; column < (*lowest)->hitSymbolPositions.size(); ++column)
            if (const auto& rows = (*lowest)->hitSymbolPositions[column]; !rows.empty())
                return reelGroup->GetSymbolPos(int32(column), rows.front());
    return reelGroup->GetSymbolPos(0, 0);
}

void SlotMachine1074::SkipResult() {
    if (!multipleFeatureSkip || multipleFeatureState == MultipleFeatureState::None)
        return SlotMachine::SkipResult();
    // One press sets two flags: skipResult is read by MultipleFeature, and skip ends the waits
    // inside the row of bottles.
    skipResult = multipleFeature->skip = true;
    if (multipleFeatureState == MultipleFeatureState::StartTrailBottle) {
        SetMainAnim("FreespinIdleSkip");
        // MultipleFeature may be waiting for this flight, so the flight is stopped along with the
        // change of clip.
        bottleTrailEffect->StopAll();
    }
    if (multipleFeatureState == MultipleFeatureState::SelectBottle) SetMainAnim("MultipleSkip");
}

// --- Popups

Routine SlotMachine1074::OpenFreespinPopup(std::string, std::optional<int32> freeSpinCount) {
    auto popup = PopupSystem::Get()->Open<FreeSpinPopup1074>("FreeSpinPopup1074");
    // The count is fixed when the popup is opened: the one passed in, or else the total from the
    // machine's info.
    popup.OnInitialize(
        [this, count = freeSpinCount.value_or(Info().FreespinTotalCount)](FreeSpinPopup1074& shown) {
            shown.Initialize(count, holdType == HoldType::Off, useVibrate, muteBgmWhenFreeSpinPopupOpens);
        });
    co_await popup.SetBackgroundAlpha(freeGameStartPopupDimmedValue).Cache().WaitForClose();
}

Routine SlotMachine1074::OpenResultWinPopup(std::string, float) {
    // The name and alpha passed in are ignored in favour of this machine's own.
    co_await SlotMachine::OpenResultWinPopup("ResultWinPopup1074", freeGameResultPopupDimmedValue);
}

Routine SlotMachine1074::OpenExtraSpinPopup(std::string) {
    auto popup = PopupSystem::Get()->Open<ExtraSpinPopup>("ExtraSpinPopup1074");
    popup.OnInitialize([this](ExtraSpinPopup& shown) {
        shown.Initialize(Info().ExtraSpinCount, muteBgmWhenExtraPopupOpens);
    });
    co_await popup.SetBackgroundAlpha(extraSpinPopupDimmedValue).Cache().WaitForClose();
}

}  // namespace slots::machine1074
