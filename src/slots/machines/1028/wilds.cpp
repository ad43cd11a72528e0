/*
 * Takes wilds from the slowing reel into the pot. Plain ones fly as soon as their reel slows down;
 * then SpinEndState calls NudgeLongWilds and ExpandWilds, waits for both in WaitNudgeAndExpand,
 * and has CollectExpandedOrNudgeWilds send what is new. The wild collector remembers the cells
 * already used, so the second pass adds no wild twice. nudgedReels and expansions carry the work
 * between these steps, and they need this order.
 */
#include "engine/anim/tween.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/vertical_reel.h"
#include "slots/machines/1028/slot_machine_1028.h"

// What wilds do once the reels stop: jump into the pot, move into sight, spread.
namespace slots::machine1028 {

using engine::Ref;
using engine::Routine;

constexpr char SYMBOL_WILD[] = "15", SYMBOL_WILD_LONG[] = "16", SYMBOL_SCATTER_WILD[] = "17",
               SYMBOL_SCATTER_WILD_EX[] = "18", SYMBOL_EMPTY[] = "100";

void SlotMachine1028::OnReelStateEndHandler(int32 reelIndex, ReelState state, BaseReel& reel) {
    // The event comes for other states too; acting on one of them keeps a wild from being sent
    // several times.
    if (state != ReelState::Slowdown) return;
    bool isTall = false;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const Ref<Symbol> symbol = reel.GetMainSymbol(row);
        // Tall and spreading wilds are left out here; CollectExpandedOrNudgeWilds takes them once
        // they have moved or spread.
        if (symbol->symbolID == SYMBOL_WILD || symbol->symbolID == SYMBOL_SCATTER_WILD)
            Collect(*symbol, reelIndex, row);
        isTall = isTall || symbol->symbolID == SYMBOL_WILD_LONG || symbol->symbolID == SYMBOL_EMPTY;
    }
    if (isTall) SoundSystem::PlayEffect("slot_1028_sizzle");
}

void SlotMachine1028::Collect(Symbol& symbol, int32 column, int32 row) {
    wildCollector->Collect(symbol.GetObject().WorldPosition(), pot->Target(), column, row);
}

// While the pot boils over, it keeps its size.
void SlotMachine1028::OnWildArrived() { pot->Arrive(features.HasPotBonusFeature() ? 0 : features.PotLevel); }

// --- The first free spin

// The reels start slowly below the rain.
Routine SlotMachine1028::AddWildsToFreeSpinCoroutine() {
    // SpinStartState waits on this flag, so it must be cleared on the way out or the spin would
    // never get past its start.
    isAddigWild = true;
    const auto speedUp = [this](double rate) { MainMachine().GroupHelper().SetTimeRateAll(float(rate)); };
    // The target is the rate reel 0 has before the tween begins. From 0.1 the reels pick up speed
    // gently, and turbo play leaves their rate alone.
    if (CurrentPlayModeInProgress() != PlayMode::Turbo)
        Animate(*this, engine::Tween::Number(0.1, reelGroup->GetReel(0)->timeRate, speedUp),
                {.seconds = addWilsSpinTimeRateDuration, .ease = engine::Ease::InQuad});
    sndAddWilds->Play();
    addWilsAnim->SetActive(true);
    co_await engine::Seconds(addWilsAnimDuration);
    addWilsAnim->SetActive(false);
    isAddigWild = false;
}

// --- Tall ones

// Each of its cells passes on what it is asked to show.
static void GiveCells(const BaseReel& reel) {
    // A tall wild is a head and up to two empty cells after it. The empty ones hand their look to
    // the head, which is also how CollectExpandedOrNudgeWilds later knows them as wild. The bound
    // stops at the end of the list when a head stands near it.
    const std::vector<Ref<Symbol>>& symbols = reel.Symbols();
    for (size_t head = 0; head < symbols.size(); ++head)
        for (size_t i = head + 1; i < std::min(head + 3, symbols.size()); ++i)
            if (symbols[head]->symbolID == SYMBOL_WILD_LONG && symbols[i]->symbolID == SYMBOL_EMPTY)
                symbols[i]->SetVisualDelegate(symbols[head]);
}

void SlotMachine1028::NudgeLongWilds() {
    // Taking the list out of features means a nudge is carried out once.
    for (const auto& [reelIndex, nudgeCount] : std::exchange(features.nudgeDataList, {})) {
        const Ref<VerticalReel> reel = reelGroup->GetReel(reelIndex)->GetObject().Get<VerticalReel>();
        // A move of zero rows, or of as many rows as are in sight or more, is passed over.
        // Widening before abs keeps the smallest int32 from overflowing.
        if (!reel || nudgeCount == 0 || std::abs(int64(nudgeCount)) >= reel->mainSymbolsLength) continue;
        // The signed distance from row 0 to row 1, so the sign of nudgeCount sets the direction:
        // at a distance of 100, a count of -2 moves the reel by -200.
        const float row = reel->GetSymbolLocalPositionY(1) - reel->GetSymbolLocalPositionY(0);
        Start(reel->MoveReel(row * float(nudgeCount), nudgeDuration, engine::Ease::OutBack));
        nudgedReels.push_back(reelIndex);
    }
    if (!nudgedReels.empty()) sndNudgeLaugh->Play();
}

// --- Those that spread

void SlotMachine1028::ExpandWilds() {
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        // A nudged reel is still moving, so its rows are no fixed targets to spread to.
        if (std::count(nudgedReels.begin(), nudgedReels.end(), column) > 0) continue;
        for (int32 row = 0; row < reelGroup->Row(); ++row)
            if (reelGroup->GetReel(column)->GetMainSymbol(row)->symbolID == SYMBOL_SCATTER_WILD_EX)
                expansions.push_back(Start(ExpandWild(column, row)));
    }
    if (!expansions.empty()) sndWildExpand->Play();
}

Routine SlotMachine1028::ExpandWild(int32 column, int32 row) {
    const bool turbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    const Ref<BaseReel> reel = reelGroup->GetReel(column);
    const Ref<Symbol> expander = reel->GetMainSymbol(row);
    expander->SetVisual(SymbolVisualType::Hit);
    if (!turbo) co_await WaitForSeconds(expandAimDuration, false);
    std::vector<int32> targets;
    // Nearest cells first, up to two rows either way. From row 0 of a reel with three rows this
    // gives 1 and 2, from row 1 it gives 2 and 0.
    for (const int32 target : {row + 1, row - 1, row + 2, row - 2}) {
        if (target < 0 || target >= reel->mainSymbolsLength) continue;
        const std::string& id = reel->GetMainSymbol(target)->symbolID;
        // Scatter wilds keep their symbol; overwriting them would take away a bowl or another wild
        // that spreads.
        if (id == SYMBOL_SCATTER_WILD || id == SYMBOL_SCATTER_WILD_EX) continue;
        targets.push_back(target);
        if (!turbo)
            spreads->Fly(expander->GetObject().WorldPosition(), reel->GetMainSymbolWoldPosition(target),
                         {.duration = expandMoveDuration, .min = 0, .max = 0});
    }
    // The flights started together, so one wait covers them before the targets change one after
    // another. In turbo play they change without a pause.
    if (!turbo) co_await WaitForSeconds(expandMoveDuration, false);
    for (const int32 target : targets) {
        reel->ChangeMainSymbol(target, SYMBOL_WILD).SetVisual(SymbolVisualType::Appear);
        if (!turbo) co_await WaitForSeconds(expandMoveInterval, false);
    }
}

Routine SlotMachine1028::WaitNudgeAndExpand() {
    // The nudges run side by side for the same time, so one wait is enough for them.
    if (!nudgedReels.empty()) co_await engine::Seconds(nudgeDuration);
    for (const int32 reel : nudgedReels) GiveCells(*reelGroup->GetReel(reel));
    // The expansions are already running, so waiting for them in turn takes about as long as the
    // slowest. Emptying the list readies it for the next spin, while nudgedReels is kept until
    // SpinStartState.
    for (const engine::RoutineHandle& expansion : std::exchange(expansions, {})) co_await expansion;
}

Routine SlotMachine1028::CollectExpandedOrNudgeWilds() {
    const bool turbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    if (!turbo) co_await WaitForSeconds(collectWildPreDelay, false);
    bool any = false;
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            const Ref<Symbol> symbol = reelGroup->GetReel(column)->GetMainSymbol(row);
            const Ref<Symbol> head = symbol->GetVisualDelegate();
            // The lower cells of a tall wild are empty symbols, so their head is asked as well,
            // and each cell sends its own wild.
            const bool isWild = symbol->isWild || (head && head->symbolID == SYMBOL_WILD_LONG);
            if (!isWild || !wildCollector->CanCollect(column, row)) continue;
            Collect(*symbol, column, row);
            any = true;
        }
    // With nothing sent, or in turbo play, no pause follows. Otherwise a win gets 0.3 seconds, a
    // spin that continues by itself 0.4, and a spin after which the player must press again gets
    // none.
    if (!any || turbo) co_return;
    const SlotMachineInfo& now = Info();
    const bool goesOn =
        AutoSpin() || now.IsRespin || (now.IsFreespin && !now.IsFreespinStart && !now.IsFreespinEnd);
    if (now.GetSpinResult().WinGrade != WinGrade::None)
        co_await WaitForSeconds(0.3f, false);
    else if (goesOn)
        co_await WaitForSeconds(0.4f, false);
}

}  // namespace slots::machine1028
