/*
 * Fills the reels with bison when free spins start, and lets golden ones be collected during them.
 * FreeBuffaloIntro saves the symbols of the reels in restoreSymbols, and FreespinEndState puts
 * them back. At the end of each spin in free mode GoldenBuffaloEntrance sends the golden symbols
 * one by one to goldenCollect, which may open a panel; then ChangeBuffaloSymbol turns the symbols
 * that belong to open panels into bison. That second step takes its panel count from the extras of
 * the result, not from goldenCollect.
 */
#include "slots/machines/1021/slot_machine_1021.h"

#include "engine/anim/tween.h"
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"
#include "slots/framework/stage/sound/machine_sounds.h"

namespace slots::machine1021 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;
using engine::Tween;

constexpr Extra EXTRA_COUNT_GOLDEN_BUFFALO{.index = 0};

// --- States

Routine SlotMachine1021::EnterState() {
    MainMachine().PaylinesHelper().OnPaylineDrawAllEvent.Add(this, &SlotMachine1021::OnPaylineDrawAllEvent);
    // Starts from zero in any mode; in free mode the next line then sets the count of the last
    // result.
    goldenCollect->Initialize();
    if (CurrentReelMode() == ReelMode::Free) RestoreFreeSpin();
    co_await SlotMachine::EnterState();
}

void SlotMachine1021::OnReelModeChanged(ReelMode mode) {
    GetObject().GetBelow<MachineSounds>(true)->reelStopDelay =
        mode == ReelMode::Free ? spinStopDelayFree : spinStopDelayNormal;
}

Routine SlotMachine1021::IdleState() {
    reelGroup->intervalType = Info().IsFreespin ? IntervalType::Extra1 : IntervalType::Default;
    co_await SlotMachine::IdleState();
}

Routine SlotMachine1021::SpinStartState() {
    hitBuffaloSoundPlay = false;
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1021::SpinEndState() {
    if (CurrentReelMode() == ReelMode::Free) {
        // Both steps finish before the base state goes on. An opened panel is thus announced
        // before symbols turn.
        co_await GoldenBuffaloEntrance();
        co_await ChangeBuffaloSymbol();
    }
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1021::FreespinStartState() {
    co_await FreeBuffaloIntro();
    goldenCollect->Initialize();
    goldenCollect->GetObject().SetActive(true);
    co_await SlotMachine::FreespinStartState();
}

Routine SlotMachine1021::FreespinEndState() {
    co_await Seconds(freespinEndDelayTime);
    goldenCollect->GetObject().SetActive(false);
    co_await SlotMachine::FreespinEndState();
    // Comes after the base state has ended the free spins. The intro alone fills the saved list,
    // so for a player who came back in the middle of free spins it is empty and the reels stay as
    // they are.
    RestoreSymbols();
}

void SlotMachine1021::RestoreFreeSpin() {
    goldenCollect->GetObject().SetActive(true);
    goldenCollect->RestoreCollect(ExtrasReader(Info().extras).Get(EXTRA_COUNT_GOLDEN_BUFFALO));
}

// --- The herd

// It runs while the reels are away. They come back full of bison, which turn golden one reel after the other.
Routine SlotMachine1021::FreeBuffaloIntro() {
    freeBuffaloIntro->SetActive(true);
    freeBuffaloIntro->Get<engine::Animator>()->Play("intro");
    SoundSystem::PlayEffect("slot_1021_hooves");
    HideDimPanel();
    ShakeHelper::Shake("herd");
    // Kept from before the move, so that the stage returns to exactly this height.
    const float home = reelStage->LocalPosition().y;
    co_await Animate(*reelStage, Tween::LocalY(home + freeReelMovePosY),
                     {.seconds = freeReelMoveUpTime, .ease = engine::Ease::InQuad});
    restoreSymbols.clear();
    // The stage has moved away by now, so the exchange isn't seen. Symbols are saved reel by reel,
    // including those outside the visible rows, and each is read before it is overwritten.
    // RestoreSymbols relies on this order.
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        BaseReel& reel = *reelGroup->GetReel(column);
        for (int32 i = 0; i < reel.AllSymbolsLength(); ++i) {
            restoreSymbols.push_back(reel.GetSymbol(i)->symbolID);
            reel.ChangeSymbol(i, reel.IsMainSymbol(i) ? buffaloSymbolID : subSymbolID);
        }
    }
    co_await Seconds(freeBuffaloIntroTime);
    co_await Animate(*reelStage, Tween::LocalY(home),
                     {.seconds = freeReelMoveDownTime, .ease = engine::Ease::OutBounce});
    ShakeHelper::Shake("herd");
    freeBuffaloIntro->SetActive(false);
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        for (int32 row = 0; row < reelGroup->Row(); ++row)
            reelGroup->GetReel(column)
                ->ChangeMainSymbol(row, goldenBuffaloSymbolID)
                .SetVisual(SymbolVisualType::Appear);
        // The pitch rises by a tenth with each reel: 1 for the first, 1.4 for the fifth.
        SoundSystem::PlayEffect("slot_1021_fill", {.pitch = 1 + 0.1f * float(column)});
        co_await Seconds(changeGoldenSymbolTime);
    }
    co_await Seconds(freeIntroWaitingTime);
}

void SlotMachine1021::RestoreSymbols() {
    // One index runs on across all reels, in the order in which the intro saved them. It stops at
    // the end of the list, so a shorter list leaves the remaining symbols untouched.
    size_t next = 0;
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 i = 0; i < reelGroup->GetReel(column)->AllSymbolsLength() && next < restoreSymbols.size();
             ++i)
            reelGroup->GetReel(column)->ChangeSymbol(i, restoreSymbols[next++]);
    restoreSymbols.clear();
}

// --- In free spins

Routine SlotMachine1021::GoldenBuffaloEntrance() {
    for (int32 column = 0; column < reelGroup->Column(); ++column)
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            BaseReel& reel = *reelGroup->GetReel(column);
            const Ref<Symbol> golden = reel.GetMainSymbol(row);
            if (golden->symbolID != goldenBuffaloSymbolID) continue;
            golden->SetVisual(SymbolVisualType::Hit);
            co_await Seconds(lineTrailDelayTime);
            SoundSystem::PlayEffect("slot_spin");
            // The target is the next unlit circle, and Collecting_Open lights it only after the
            // trail has landed. Taking the symbols strictly one after the other gives each its own
            // circle.
            co_await lineTrail->WaitForFly(golden->GetObject().WorldPosition(),
                                           goldenCollect->GetCircleTargetPos());
            co_await goldenCollect->Collecting_Open();
            // Now an ordinary bison, so it can't be collected a second time.
            reel.ChangeMainSymbol(row, buffaloSymbolID);
            // Reads the flag and clears it in one step, so a panel is announced once.
            if (!std::exchange(goldenCollect->IsCollected, false)) continue;
            co_await AnnouncePanel();
        }
}

Routine SlotMachine1021::AnnouncePanel() {
    // PannelCount counts from 1: with two panels open, the animal at index 1 is shown and the
    // others are hidden.
    for (size_t panel = 0; panel < turningAnimals.size(); ++panel)
        turningAnimals[panel]->SetActive(int32(panel) + 1 == goldenCollect->PannelCount());
    collectFeaturePopup->GetObject().SetActive(true);
    collectFeaturePopup->Play("Open");
    SoundSystem::PlayEffect("slot_1021_bison");
    co_await Seconds(featureShowingTime);
    collectFeaturePopup->GetObject().SetActive(false);
}

Routine SlotMachine1021::ChangeBuffaloSymbol() {
    // Whole panels only: a count of 9 gives 9 / 4 = 2, so the first two entries of
    // collectedChangeSymbols turn.
    const int64 panels =
        ExtrasReader(Info().extras).Get(EXTRA_COUNT_GOLDEN_BUFFALO) / GoldenCollect1021::MAX_COUNT;
    for (size_t panel = 0; panel < collectedChangeSymbols.size() && int64(panel) < panels; ++panel) {
        // The cells are gathered first, so that all symbols of one kind light up together and
        // change together after enchantTime.
        std::vector<std::pair<int32, int32>> cells;
        for (int32 column = 0; column < reelGroup->Column(); ++column)
            for (int32 row = 0; row < reelGroup->Row(); ++row) {
                Symbol& symbol = *reelGroup->GetReel(column)->GetMainSymbol(row);
                if (symbol.symbolID != collectedChangeSymbols[panel]) continue;
                cells.emplace_back(column, row);
                symbol.SetVisual(SymbolVisualType::Hit);
            }
        // A kind that isn't on the reels costs neither sound nor time.
        if (cells.empty()) continue;
        SoundSystem::PlayEffect("slot_1021_turn");
        co_await Seconds(enchantTime);
        for (const auto& [column, row] : cells)
            reelGroup->GetReel(column)
                ->ChangeMainSymbol(row, buffaloSymbolID)
                .SetVisual(SymbolVisualType::Appear);
        co_await Seconds(buffaloTranceTime);
    }
}

// Once a spin, and not where a big win has its own sound.
void SlotMachine1021::OnPaylineDrawAllEvent() {
    if (hitBuffaloSoundPlay || Info().GetSpinResult().IsBigWin()) return;
    // Positions are grouped by reel, each with its winning rows. The first bison found in any win
    // sets the flag and ends the search.
    for (const WinInfo* win : Info().GetSpinResult().totalWinInfoList)
        for (size_t column = 0; column < win->hitSymbolPositions.size(); ++column)
            for (const int32 row : win->hitSymbolPositions[column]) {
                if (reelGroup->GetReel(int32(column))->GetMainSymbol(row)->symbolID != buffaloSymbolID)
                    continue;
                hitBuffaloSoundPlay = true;
                return SoundSystem::PlayEffect("slot_1021_bison");
            }
}

}  // namespace slots::machine1021
