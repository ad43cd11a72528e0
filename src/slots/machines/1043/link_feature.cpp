/*
 * Plays the link respins over a grid of held cells, where the numbers of new piggies fly to a
 * running sum and gold piggies then take that sum as their value. LinkRespinStart and OnHeld note
 * new cells in addedNormalPiggies and addedGoldPiggies, and the sending routines empty these lists
 * again. A respin goes through SpinStart, SpinStop, OnHeld for what lands, and SpinEnd. When the
 * respins are over, ResultState counts out what the cells are worth, TransitionOutStart fades the
 * music, and LinkRespinEnd closes the grid.
 */
#include "slots/machines/1043/link_feature.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/kit/jackpots.h"
#include "slots/machines/1043/piggies.h"
#include "slots/machines/1043/slot_machine_1043.h"

namespace slots::machine1043 {

using engine::Routine;
using engine::Seconds;

void LinkFeature1043::OnCreated() {
    Component::OnCreated();
    slotMachine = GetObject().GetAbove<SlotMachine1043>();
    grid->holdAfter = ReelState::Bounce;
    grid->OnHeld.Add(this, &LinkFeature1043::OnHeld);
}

bool LinkFeature1043::IsLastSpin() const { return slotMachine->Info().LinkRespinRemainCount == 1; }

// Held symbols that have no PiggySymbol1043 are passed over, so callers needn't test for it.
void LinkFeature1043::ForEachHeld(const std::function<void(Symbol&, PiggySymbol1043&)>& call) const {
    for (const int32 cell : grid->HeldCells()) {
        Symbol& symbol = *grid->Held(cell);
        if (PiggySymbol1043* piggy = PiggySymbol1043::Of(symbol)) call(symbol, *piggy);
    }
}

// --- The beginning

void LinkFeature1043::LinkRespinStart(const std::vector<std::string>& board) {
    // Nothing noted in an earlier link may fly in this one.
    addedNormalPiggies.clear();
    addedGoldPiggies.clear();
    grid->Open(slotMachine->MainMachine(), board);
    for (const int32 cell : grid->HeldCells()) {
        const bool isGold = grid->Held(cell)->symbolID == SYMBOL_GOLD;
        const PiggySymbolInfo* const info = FindPiggySymbolInfo(grid->Held(cell)->symbolID);
        if (isGold) addedGoldPiggies.push_back(cell);
        // Only a symbol with a number of its own goes on this list. SendNumber relies on that.
        if (info && info->dp > 0) addedNormalPiggies.push_back(cell);
        grid->Held(cell)->SetVisual(SymbolVisualType::Etc2);
    }
    slotUI->LinkStart();
    slotUI->SetLinkSpinImmediately(slotMachine->Info().LinkRespinRemainCount);
    // In a new link the numbers stay on the list, and ReadyToFirstSpin lets them fly.
    if (!slotMachine->Info().IsLinkRespinStart) Restore();
}

// The player left in the middle: all numbers have been sent.
void LinkFeature1043::Restore() {
    int64 sum = 0;
    // The list is emptied as it is read, so numbers already in the sum don't fly a second time
    // after the next respin.
    for (const int32 cell : std::exchange(addedNormalPiggies, {}))
        sum += FindPiggySymbolInfo(grid->Held(cell)->symbolID)->dp;
    slotUI->SetNextWins(sum);
    const int64 bet = slotMachine->GetCurrentTotalBet();
    const ExtrasReader extras(slotMachine->Info().extras);
    // The extras hold coins while a piggy shows multiples of the bet: 5000 coins at a bet of 100
    // become 50. Without a bet there is nothing to divide by, and the piggy is left as it is.
    for (const int32 cell : std::exchange(addedGoldPiggies, {}))
        if (PiggySymbol1043* piggy = PiggySymbol1043::Of(*grid->Held(cell)); piggy && bet > 0)
            piggy->SetDP(extras.Get(kCellValues, cell) / bet);
}

Routine LinkFeature1043::ReadyToFirstSpin() {
    co_await AddDirectPayToNextWins();
    co_await Seconds(recoveryDelay);
    slotUI->RecoveryReaminCount();
    co_await Seconds(recoveryDuration);
}

// --- A respin

std::vector<int32> LinkFeature1043::SpinStart() {
    slotUI->LinkSpinStart();
    const bool isGrandChance = IsGrandChance(), isLast = IsLastSpin();
    // The chance of the grand jackpot goes before the last spin where both are true, and sets the
    // interval.
    if (isGrandChance || isLast) {
        grid->SetFirstStop(isGrandChance ? jackpotStopInterval : firstStopIntervalAtLast);
        SoundSystem::PlayEffect(sfxGrandJackpotAcc);
    }
    const std::vector<int32> cells = grid->PrepareSpin();
    if (isGrandChance) {
        engine::Object& light = longSpinReelEffect->GetObject();
        // HideLongSpinEffect switches the light off with a delayed call. Left pending, that call
        // would put out the light in the middle of this spin.
        CancelCalls();  // it may still fade from the respin before
        // Off and on again, so that a light which is still active begins anew.
        light.SetActive(false);
        light.SetActive(true);
        // The light stands over the first cell that spins, so there has to be at least one.
        light.SetWorldPosition(
            SymbolOn(*slotMachine->MainMachine().GetReelGroup(), cells.front())->GetObject().WorldPosition());
    }
    // The fewer cells are left, the more excited is everything.
    if (const auto sounds = SoundSystem::Get())
        sounds->ChangeBgmPitch(cells.size() < 3 ? 1.12f : 1, 0.5f);
    // Two open cells give speed 2 and the higher pitch. The last spin with six open cells gives
    // speed 2 too, but the pitch stays at 1. A grand chance gives 3 in either case.
    const float speed = isGrandChance ? 3.f : isLast || cells.size() < 3 ? 2.f : 1.f;
    ForEachHeld([&](Symbol& symbol, PiggySymbol1043& piggy) {
        piggy.SpeedUp(speed);
        if (speed > 1) symbol.SetVisual(SymbolVisualType::Etc4);
    });
    return cells;
}

void LinkFeature1043::SpinStop() { grid->SortStops(slotMachine->Info().GetSpinResult()); }

void LinkFeature1043::OnHeld(int32 cell, Symbol& symbol) {
    const PiggySymbolInfo* const info = FindPiggySymbolInfo(symbol.symbolID);
    // A symbol that isn't in the table is held without a look, a sound or a place on the lists.
    if (!info) return;
    const bool isGold = info->id == SYMBOL_GOLD;
    symbol.SetVisual(SymbolVisualType::Etc1);
    if (isGold) addedGoldPiggies.push_back(cell);
    if (info->dp > 0) addedNormalPiggies.push_back(cell);
    // Several cells can land in one frame. The greatest landing wins, by the order of the enum, so
    // a number beside a gold piggy leaves only the gold sound for OnLateFrame.
    landed = std::max(landed, info->IsJackpot() ? Landing::Jackpot
                              : isGold          ? Landing::Gold
                                                : Landing::Number);
    slotUI->RecoveryReaminCount();
}

// The cells of a column land together, and make one sound.
void LinkFeature1043::OnLateFrame() {
    const Landing now = std::exchange(landed, Landing::None);
    if (now == Landing::None) return;
    SoundSystem::PlayEffect(now == Landing::Jackpot ? sfxPiggyJackpotAppeared
                            : now == Landing::Gold  ? sfxPiggyGoldAppeared
                                                    : sfxPiggyAppeared);
}

Routine LinkFeature1043::SpinEnd() {
    // Read before the routines below empty the lists.
    const bool isNew = !addedNormalPiggies.empty() || !addedGoldPiggies.empty();
    if (const auto sounds = SoundSystem::Get()) sounds->Stop(sfxGrandJackpotAcc, 0.3f);
    // A full grid counts as the success the light was waiting for.
    HideLongSpinEffect(grid->IsFull());
    ForEachHeld([](Symbol& symbol, PiggySymbol1043& piggy) {
        piggy.SpeedDown();
        symbol.SetVisual(SymbolVisualType::Etc2);
    });
    co_await Seconds(spinStopDelay);
    if (!isNew) co_return;
    co_await Seconds(newPiggyStopDelay);
    // Numbers go first, so that the gold piggies take a sum which includes those of this respin.
    co_await AddDirectPayToNextWins();
    co_await CollectToGoldPiggy();
}

void LinkFeature1043::HideLongSpinEffect(bool isSuccess) {
    // The light is on only after a spin with a grand chance; otherwise there is nothing to hide.
    if (!longSpinReelEffect->GetObject().Active()) return;
    longSpinReelEffect->SetTrigger(isSuccess ? "Success" : "Failure");
    After(longSpinReelEffectDuration, [this] { longSpinReelEffect->GetObject().SetActive(false); });
}

// --- Numbers fly to the sum, and the sum to gold piggies

Routine LinkFeature1043::SendEach(std::vector<int32>& cells, float interval,
                                  Routine (LinkFeature1043::*send)(int32)) {
    // Takes the cells over and leaves the list empty for the next landings.
    const std::vector<int32> added = std::exchange(cells, {});
    std::vector<engine::RoutineHandle> trails;
    // Goes by the order of the grid, not by the order in which the cells landed.
    for (const int32 cell : grid->Order()) {
        if (std::find(added.begin(), added.end(), cell) == added.end()) continue;
        // Each trail is started and not awaited, so they overlap: three cells set out at 0, 1 and
        // 2 intervals.
        trails.push_back(Start((this->*send)(cell)));
        co_await Seconds(interval);
    }
    // Waits for the last trail to arrive, as what follows needs the finished sum.
    for (const engine::RoutineHandle& trail : trails) co_await trail;
}

Routine LinkFeature1043::AddDirectPayToNextWins() {
    if (addedNormalPiggies.empty()) co_return;
    co_await SendEach(addedNormalPiggies, effectInterval, &LinkFeature1043::SendNumber);
    co_await Seconds(effectMoveToNextWinEndDelay);
}

Routine LinkFeature1043::SendNumber(int32 cell) {
    Symbol& symbol = *grid->Held(cell);
    // The lookup isn't tested, because a cell gets on the list only if its symbol was found with a
    // number above 0.
    const int64 dp = FindPiggySymbolInfo(symbol.symbolID)->dp;
    const engine::Vec2 from = symbol.GetObject().WorldPosition();
    symbol.SetVisual(SymbolVisualType::Etc5);
    co_await Seconds(linkEffectStartDelay);
    SoundSystem::PlayEffect(sfxTrailToNext);
    co_await linkEffects->WaitForFly(from, slotUI->NextWinsPos());
    // The sum grows on arrival and not at the start, in step with what the player sees.
    slotUI->AddNextWis(dp);
    slotUI->AnimCollect();
}

Routine LinkFeature1043::CollectToGoldPiggy() {
    if (addedGoldPiggies.empty()) co_return;
    co_await Seconds(toBlueDelay);
    slotUI->AnimToBlue();
    SoundSystem::PlayEffect(sfxTrailToGold);
    co_await Seconds(toBlueDuration);
    co_await SendEach(addedGoldPiggies, effectGoldInterval, &LinkFeature1043::SendSum);
    co_await Seconds(effectMoveToGoldEndDelay);
}

Routine LinkFeature1043::SendSum(int32 cell) {
    slotUI->AnimToBlueLaunch();
    SoundSystem::PlayEffect(sfxTrailToGold);
    co_await Seconds(toBlueLaunchDuration);
    // Each gold piggy gets the whole sum as it stands now; it isn't shared out between them.
    const int64 sum = slotUI->GetNexgtWins();
    Symbol& symbol = *grid->Held(cell);
    co_await goldEffects->WaitForFly(slotUI->NextWinsPos(), symbol.GetObject().WorldPosition());
    if (PiggySymbol1043* piggy = PiggySymbol1043::Of(symbol)) piggy->SetDP(sum);
    symbol.SetVisual(SymbolVisualType::Hit);
}

// --- The end: what all cells are worth

Routine LinkFeature1043::ResultState() {
    slotUI->LinkComplete();
    slotUI->LinkEnd();
    resultWin->Open();
    SoundSystem::PlayEffect(resultTune, {.type = SoundPlayType::Loop, .isBgm = true, .volume = 0.6f});
    ForEachHeld([](Symbol& symbol, PiggySymbol1043&) { symbol.SetVisual(SymbolVisualType::Idle); });
    co_await Seconds(resultStartDelay);
    // A copy, because the loop waits many times, even for jackpot popups, and should count with
    // the same values to its end.
    const std::vector<int64> extras = slotMachine->Info().extras;
    for (const int32 cell : grid->Order()) {
        const int64 coins = ExtrasReader(extras).Get(kCellValues, cell);
        // The order also takes in cells that hold nothing, so the symbol may be null.
        Symbol* const symbol = grid->Held(cell);
        const PiggySymbolInfo* const info = symbol ? FindPiggySymbolInfo(symbol->symbolID) : nullptr;
        if (coins == 0 || !info) continue;
        if (info->IsJackpot()) {
            // CollectJackpot adds the coins itself, so the rest of the loop is skipped; otherwise
            // they would count twice.
            co_await CollectJackpot(cell, info->jackpotGrade, coins);
            continue;
        }
        symbol->SetVisual(SymbolVisualType::Etc6);
        // The fade takes half the interval, and is over before the next cell has its turn.
        if (PiggySymbol1043* piggy = PiggySymbol1043::Of(*symbol)) piggy->ColorFadeOut(resultInterval / 2);
        resultWin->Add(coins);
        SoundSystem::PlayEffect(sfxWin);
        co_await Seconds(resultInterval);
    }
    // The count has faded the cells one by one; now all get their colour back and celebrate
    // together.
    ForEachHeld([](Symbol& symbol, PiggySymbol1043& piggy) {
        piggy.ResetAllColor();
        symbol.SetVisual(SymbolVisualType::Hit);
    });
    SoundSystem::PlayEffect(sfxLinkFinish);
    co_await Seconds(resultEndDelay);
}

Routine LinkFeature1043::CollectJackpot(int32 cell, int32 grade, int64 coins) {
    grid->Held(cell)->SetVisual(SymbolVisualType::Hit);
    SoundSystem::PlayEffect(sfxWinJackpot);
    co_await Seconds(resultJackpotDelay);
    co_await PresentJackpot(*slotMachine, grade, coins);
    // Added only after the presentation, so the sum doesn't give the jackpot away.
    resultWin->Add(coins);
    if (PiggySymbol1043* piggy = PiggySymbol1043::Of(*grid->Held(cell))) piggy->ColorFadeOut(0);
}

void LinkFeature1043::TransitionOutStart() {
    if (const auto sounds = SoundSystem::Get()) sounds->StopBGM(0.5f);
    ForEachHeld([](Symbol& symbol, PiggySymbol1043&) { symbol.SetVisual(SymbolVisualType::Etc4); });
}

// Comes last, since ResultState and TransitionOutStart still go through the held cells.
void LinkFeature1043::LinkRespinEnd() {
    resultWin->Close();
    grid->Close();
}

}  // namespace slots::machine1043
