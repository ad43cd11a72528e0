/*
 * Wraps the framework's spin states with the badges, sounds and features of a machine whose wilds
 * multiply. The states read the latest result from info1090, which must be set before
 * PostInitialize hands it to the free spin feature. Low multipliers get their badge when a symbol
 * is added, higher ones at the end of the spin, one after another or together in turbo. Respins
 * and free spins are passed on to two feature objects. RespinStartState saves the symbols and
 * switches the reel mode, and RespinEndState undoes both.
 */
#include "slots/machines/1090/slot_machine_1090.h"

#include "engine/data/random.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"
#include "slots/kit/announce.h"
#include "slots/machines/1090/respin_result_popup_1090.h"

namespace slots::machine1090 {

using engine::Ref;
using engine::Routine;

constexpr char POPUP_RESPIN[] = "RespinPopup1090", POPUP_RESPIN_RESULT[] = "RespinResultPopup1090",
               POPUP_RESPIN_LOSE[] = "RespinLosePopup1090";
constexpr int32 kRespins = 3;

// --- Set-up

std::unique_ptr<SlotMachineInfo> SlotMachine1090::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    auto info = std::make_unique<SlotMachineInfo1090>(reelColumn, reelRow, orientation, winType);
    // The caller gets ownership; this plain pointer only gives access to the derived fields and is
    // valid as long as that object lives.
    info1090 = info.get();
    return info;
}

void SlotMachine1090::PostInitialize(const EnterData& enterData) {
    freespinFeature->Initialize(*info1090, reelGroup);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1090::OnSlowdownStateEndListener);
    // With false, a wild of 5 or more stays without a badge here, so that its multiplier is not
    // given away before it counts.
    for (int32 i = 0; i < reelGroup->Column(); ++i)
        reelGroup->GetReel(i)->OnSymbolAdded.Add(
            this, [this](Symbol& symbol, int32) { InitShortWildSymbol(symbol, false); });
    // Without a spin signal called "good" nothing is hooked up. The signal needs at least one
    // condition, since at(0) throws on an empty list, and the custom conditions it had are
    // replaced.
    if (const auto good = signalEffect->GetItem(SignalPosition::Spin, "good"))
        good->GetObject().Get<SpinSignalItem>()->conditions.at(0).customConditions = {
            [this](CustomConditionStatus& status) { SignalCustomConditionStatus(status); }};
    SlotMachine::PostInitialize(enterData);
}

void SlotMachine1090::OnReelModeChanged(ReelMode mode) {
    constexpr float kInFeatures = 1.5f;
    bigwinHitDelayTime = mode == ReelMode::Regular ? 0 : kInFeatures;
}

// In free spins it hides by itself.
void SlotMachine1090::ActivateBuyFeature(bool isActivate) {
    if (const auto offer = GetObject().GetBelow<BuyFeatureUI>(true)) offer->GetObject().SetActive(isActivate);
}

void SlotMachine1090::SignalCustomConditionStatus(CustomConditionStatus& status) const {
    // A result that ends respins and starts free spins at once gives no signal, unless it also
    // starts respins.
    const bool startsFreespinsAlone = Info().IsFreespinStart && !Info().IsRespinEnd;
    if (!Info().IsRespinStart && !startsFreespinsAlone) status.Failure();
}

// --- Multipliers of wilds: low ones are seen from the start, the others once they count.

void SlotMachine1090::InitShortWildSymbol(Symbol& symbol, bool isForceActive) {
    const int32 multiple = GetMultiple(symbol.symbolID);
    // Other symbols give 0, which GetWildGrade would class as Low, so they are ruled out first. A
    // ×3 wild gets its badge either way, a ×10 wild only when forced.
    if (multiple > 0 && (isForceActive || GetWildGrade(multiple) == WildGrade::Low))
        symbol.ShowBadge(fmt::format("×{}", multiple));
}

void SlotMachine1090::ShowMultiples() {
    ForEachSymbol(*reelGroup, [this](Symbol& symbol, int32) { InitShortWildSymbol(symbol, true); });
}

bool SlotMachine1090::ContainHitPosition(int32 reelIndex, int32 mainIndex) const {
    // Every reel needs an entry, even one without hits, because at() throws when the index is out
    // of range.
    const std::vector<int32> rows = HitPositions(0).at(size_t(reelIndex));
    return std::ranges::count(rows, mainIndex) > 0;
}

// From the left, and from the top.
Routine SlotMachine1090::RevealMultiples() {
    const Cells cells = Cells::Of(*reelGroup);
    bool any = false;
    for (const int32 cell : cells.Downwards()) {
        const int32 multiple = GetMultiple(SymbolOn(*reelGroup, cell)->symbolID);
        const bool counts =
            info1090->IsRespinSpin() || ContainHitPosition(cells.Column(cell), cells.MainRow(cell));
        // Skips other symbols (0), low wilds that have their badge already, wilds outside the hit
        // in a base spin and wilds stuck from earlier respins. During respins a wild counts
        // without a hit.
        if (multiple < int32(WildGrade::Middle) || !counts || respinFeature->IsSticky(cell)) continue;
        // The wait comes only when there is something to reveal. With the default times three
        // wilds take 3 × 0.8 seconds, and 0.8 more at the end unless auto spin is on.
        co_await WaitForSeconds(any ? multipleShowDelayTime : firstMultipleShowDelayTime, false);
        any = true;
        // Looked up again after the wait, so that no reference to a symbol is held across it.
        Symbol& symbol = *SymbolOn(*reelGroup, cell);
        InitShortWildSymbol(symbol, true);
        symbol.SetVisual(SymbolVisualType::Appear);
        SoundSystem::PlayEffect("slot_1090_pop");
    }
    if (any && !AutoSpin()) co_await WaitForSeconds(endMultipleShowDelayTime, false);
}

// --- A spin

Routine SlotMachine1090::EnterState() {
    ShowMultiples();
    // The player comes back in the middle of respins, so the stuck wilds and the remaining count
    // are taken from the loaded result, not from kRespins.
    if (Info().IsRespin) {
        SetReelMode(ReelMode::RespinOnRegular);
        co_await engine::NextFrame();  // the offer is set up once this state has begun
        ActivateBuyFeature(false);
        co_await respinFeature->EnterStartUp(info1090->RespinWildSymbols(), info1090->RespinRemainingCount);
    } else if (info1090->IsFreespinSpin()) {
        co_await freespinFeature->Setup(true);
    } else {
        SoundSystem::PlayEffect("slot_1090_hello");
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1090::SpinStartState() {
    // The reel mode picks the feature, so it has to be set before the spin starts. In turbo the
    // free spin feature is not told of the start.
    if (CurrentReelMode() == ReelMode::RespinOnRegular)
        respinFeature->SpinStart(info1090->RespinWildSymbols());
    if (CurrentReelMode() == ReelMode::Free && CurrentPlayModeInProgress() != PlayMode::Turbo)
        freespinFeature->SpinStart();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1090::SpinPreStopState() {
    co_await SlotMachine::SpinPreStopState();
    if (info1090->IsFreespinSpin()) freespinFeature->SpinPreStop();
}

Routine SlotMachine1090::SpinStopState() {
    // Cleared before the base state runs, so that a new wild of this spin can charge the count
    // again.
    isChargedRespinCount = false;
    co_await SlotMachine::SpinStopState();
    if (info1090->IsFreespinSpin()) freespinFeature->SpinStop();
}

void SlotMachine1090::OnSlowdownStateEndListener(int32 reelIndex, ReelState reelState, BaseReel& reel) {
    if (reelState != ReelState::Slowdown) return;
    if (info1090->IsFreespinSpin()) freespinFeature->OnSlowdownEnd(reelIndex, IsForceStop());
    bool hasNewWild = false;
    // A stuck wild has been there since an earlier spin and must not count as landed.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        hasNewWild = hasNewWild || (!reel.IsStickyMainSymbol(row) && reel.GetMainSymbol(row)->isWild);
    if (!hasNewWild) return;
    SoundSystem::PlayEffect(info1090->IsRespinSpin() ? "slot_1090_stays" : "slot_1090_hoof");
    // The exchange stands last, so the flag is set only when the count is really charged. If wilds
    // land on two reels, the first one charges and the second finds the flag set.
    if (info1090->IsRespinSpin() && !Info().IsMaxWin && !std::exchange(isChargedRespinCount, true))
        respinFeature->ChargeCount();
}

Routine SlotMachine1090::SpinEndState() {
    const bool isTurbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    // The base state waits until the multipliers are seen. Free spins leave them to their feature,
    // turbo shows them together, and other spins reveal them one by one.
    if (info1090->IsFreespinSpin())
        co_await freespinFeature->SpinEnd(isTurbo);
    else if (isTurbo)
        ShowMultiples();
    else
        co_await RevealMultiples();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1090::HitBigwinState() {
    if (info1090->IsRespinSpin()) SoundSystem::PlayEffect("slot_1090_cheer");
    co_await SlotMachine::HitBigwinState();
}

// --- Free spins

Routine SlotMachine1090::ScatterState() {
    SoundSystem::PlayEffect(engine::RandomInteger(0, 2) == 0 ? "slot_1090_bell_1" : "slot_1090_bell_2");
    ShakeHelper::Shake("Scatter");
    co_await SlotMachine::ScatterState();
}

Routine SlotMachine1090::FreespinStartState() {
    // Forgets the wild reels of earlier free spins; otherwise SetupWildReels would not see a reel
    // that turns wild again as new.
    info1090->ClearIsInitWildReels();
    co_await SlotMachine::FreespinStartState();
    co_await freespinFeature->Setup(false);
}

Routine SlotMachine1090::LeaveFreespins() {
    freespinFeature->Unsetup();
    co_await SlotMachine::LeaveFreespins();
    ShowMultiples();
    co_await WaitForSeconds(featureEndDelayTime, true);
    co_await TotalFreespinBigWin();
    HideDimPanel();
}

// --- Respins

Routine SlotMachine1090::RespinStartState() {
    SoundSystem::PlayEffect("slot_1090_bell_1");
    // Must come before the respins change the reels, since RespinEndState loads these symbols
    // back.
    SaveSymbols(false);
    StopRepeatWinningLines(true);
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isWild; });
    ShakeHelper::Shake("Scatter");
    co_await WaitForSeconds(respinHitDelayTime, true);
    HideDimPanel();
    ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) { symbol.SetVisual(SymbolVisualType::Idle); });
    co_await WaitForCheckAutoPlayForFeatureStart();

    // SpinStartState looks at this mode, so without it the respin feature would not hear of its
    // spins.
    SetReelMode(ReelMode::RespinOnRegular);
    ActivateBuyFeature(false);
    co_await Announce(*this, {.popup = POPUP_RESPIN, .untilClosing = true});
    respinFeature->SetupStickySymbol(info1090->RespinWildSymbols());
    SoundSystem::PlayEffect("slot_1090_stays");
    co_await WaitForSeconds(respinStartStickyDelayTime, true);
    co_await respinFeature->StartUp(kRespins);
    co_await SlotMachine::RespinStartState();
}

Routine SlotMachine1090::RespinEndState() {
    EndResultSkip();
    co_await WaitForSeconds(respinResultPopupDelayTime, true);
    BeforeOpeningResult();
    respinFeature->Rest();
    co_await OpenRespinResultPopup();
    // The stuck symbols go before the saved ones are loaded, and the badges are set after that, on
    // the symbols that are back.
    respinFeature->Clear();
    HideDimPanel();
    LoadSymbols();
    ShowMultiples();
    co_await WaitForSeconds(featureEndDelayTime, true);
    // The mode is still RespinOnRegular while the base state runs, and OnReelModeChanged gave that
    // mode a delay of 1.5 seconds.
    bigwinHitDelayTime = 0;
    co_await SlotMachine::RespinEndState();
    SetReelMode(ReelMode::Regular);
    ActivateBuyFeature(true);
}

Routine SlotMachine1090::OpenRespinResultPopup() {
    const int64 coins = Info().TotalWinCoins;
    // Without a win the lose popup takes over and the count of respins is not shown.
    if (coins < 1) co_return co_await OpenResultLosePopup(POPUP_RESPIN_LOSE);
    const int32 count = Info().LinkRespinCurrentCount;
    co_await Announce<RespinResultPopup1090>(
        {POPUP_RESPIN_RESULT},
        [=, closes = ClosesByItself()](RespinResultPopup1090& popup) { popup.Open(count, coins, closes); });
}

}  // namespace slots::machine1090
