/*
 * Takes the machine through entry, spin and tumble, adding sounds, HUD changes and delays around
 * the base class's states. What a tumble brings is worked out from two results: the cells the last
 * one cleared, kept in exTumbleSymbolPos, and the symbols of the new one. NewSymbols joins them,
 * and the sounds for scatters and multipliers rely on it. The stored cells may therefore change
 * only once the reels have stopped. Counters for rising pitches start again in SpinStartState.
 */
#include "slots/machines/1082/slot_machine_1082.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/kinds/tumbling_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/machines/1082/slot_machine_info_1082.h"
#include "slots/machines/1082/values.h"

namespace slots::machine1082 {

using engine::Routine;

std::unique_ptr<SlotMachineInfo> SlotMachine1082::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    auto made = std::make_unique<SlotMachineInfo1082>(reelColumn, reelRow, orientation, winType);
    // A plain pointer of the derived type, taken before ownership goes to the caller. It is valid
    // only as long as the caller keeps the object.
    info1082 = made.get();
    return made;
}

// --- States

Routine SlotMachine1082::EnterState() {
    SetUpReels();
    SoundSystem::PlayEffect("slot_1082_hoot");
    SetFreeGame(info1082->IsFreespin);
    athenaCharacter->SetAni(AthenaAniType::APPEAR);
    if (info1082->IsFreespin) {
        ShowFreeSpinsLeft(0);
        if (info1082->GetFreeTotalMulti() > 0) freeTotalMulti->OpenMulti(info1082->GetFreeTotalMulti());
    }
    // The player comes back into the middle of a sequence, so what earlier results would have left
    // behind is restored: the cleared cells, the short interval and the sum won so far, set with
    // no counting time.
    if (info1082->IsRespin) {
        exTumbleSymbolPos = ExtrasReader(info1082->extras).Get(EXTRA_TUMBLE_SYMBOL_POS);
        reelGroup->intervalType = IntervalType::Extra1;
        tumbleWinHUD->ShowEmpty();
        tumbleWinHUD->SetWin(info1082->GetTumbleTotalPay(), 0);
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1082::PrepareTumblingState() {
    if (IsTumblingSpin()) {
        int32 hits = 0;
        for (int32 i = 0; i < info1082->GetSpinResult().GetWinInfoCount(0); ++i)
            hits += info1082->GetSpinResult().GetWinInfo(0, i)->paylineHitLength;
        // Yields 0, 1 or 2, and more symbols burst louder and deeper. With the defaults, 9 symbols
        // give volume 0.6 and pitch 1, 10 give 0.8 and 0.88, and 14 give 1.0 and 0.76.
        const int32 loudness = int32(hits >= sfxTumbleHit2SymbolNum) + int32(hits >= sfxTumbleHit3SymbolNum);
        if (hits > 0)
            SoundSystem::PlayEffect("slot_1082_burst", {.volume = 0.6f + 0.2f * float(loudness),
                                                        .pitch = 1 - 0.12f * float(loudness)});
        StopRepeatWinningLines(true);  // what stays is no longer dimmed
        HideDimPanel();
    }
    co_await SlotMachine::PrepareTumblingState();
}

// The information still has the result before the coming one.
Routine SlotMachine1082::SpinStartState() {
    // Takes back what AnnounceScatter may have set for the last reel; otherwise scatters would go
    // on landing without their animation.
    Symbol::RemoveSubstituteVisualAtGlobal(SCATTER_SYMBOL_ID, {SymbolVisualType::Appear, 0});
    soundReelIdx = 0;
    winLabels->Hide();
    reelEffect->SetType(info1082->IsRespin ? ReelEffect::ReelEffectType::NONE
                                           : ReelEffect::ReelEffectType::GENERAL);
    // The anticipation follows the number of scatters needed, which is lower in free games.
    reelEffect->GetPreset(0).startCount = NeededScatters(info1082->IsFreespin);
    if (info1082->AwardsSpins())
        ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) { symbol.UnlockVisual(); });
    // True only for the first spin of a sequence. Tumbles keep the scatter count, so its pitch
    // goes on rising, and they leave the HUDs standing.
    if (!info1082->IsRespin) {
        scattterNum = 0;
        SoundSystem::PlayEffect("slot_spin", {.volume = 0.7f});
        tumbleWinHUD->HideHUD();
        tumbleStackHUD->ResetHUD();
        if (info1082->IsFreespin) ShowFreeSpinsLeft(1);
    }
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1082::SpinStopState() {
    // Asked while exTumbleSymbolPos still has the cells of the result before; with the new ones
    // the count of fresh symbols would be wrong.
    if (BringsMultiplier()) {
        SoundSystem::PlayEffect("slot_1082_thunder");
        athenaCharacter->SetAni(AthenaAniType::MULTI_APPEAR);
    }
    // Turbo drops this pause for a full spin but not for a tumble.
    if (info1082->IsTumbleStep() || CurrentPlayModeInProgress() != PlayMode::Turbo)
        co_await WaitForSeconds(symbolRemoveDelay, true);
    co_await SlotMachine::SpinStopState();
    // Stored only after the base state, since reels ending their spin call NewSymbols, which needs
    // the former cells. From here on they serve the next tumble.
    exTumbleSymbolPos = ExtrasReader(info1082->extras).Get(EXTRA_TUMBLE_SYMBOL_POS);
}

// --- Reels

void SlotMachine1082::SetUpReels() {
    reelGroup->OnStateEnd.Add(this, &SlotMachine1082::OnReelStateEnd);
    for (int32 i = 0; i < reelGroup->Column(); ++i) {
        reelGroup->GetReelInfo(i).intervals[size_t(IntervalType::Extra1)] = {0, tumbleInterval};
        // The cast gives null for a reel of another kind, which is then left without the drop
        // sounds.
        if (const auto reel = dynamic_cast<VerticalTumblingReel*>(reelGroup->GetReel(i).Get()))
            reel->onSymbolDropEnd.Add(this, &SlotMachine1082::OnSymbolDropEnd);
    }
}

// A tumble fills as many cells from the top as the last result has cleared in that reel.
std::vector<std::string> SlotMachine1082::NewSymbols(int32 reelIndex) const {
    const int32 columns = reelGroup->Column(), rows = reelGroup->Row();
    // A full spin brings a whole column. In a tumble, a reel with two cleared cells takes the
    // first two ids of its list, and one with none takes nothing, so symbols that merely fell
    // aren't announced again.
    size_t count = size_t(rows);
    if (info1082->IsTumbleStep()) {
        const auto cleared = SlotMachineUtils::ConvertBinaryPosAsSymbolPos(columns, rows, exTumbleSymbolPos);
        count = size_t(std::count_if(cleared.begin(), cleared.end(),
                                     [&](SymbolPosition cell) { return cell.reelIndex == reelIndex; }));
    }
    const auto reels = SlotMachineUtils::ConvertSymsToList(info1082->GetSyms(), columns, rows);
    // A list shorter than the number of reels means no new symbols for the rest.
    if (size_t(reelIndex) >= reels.size()) return {};
    const std::vector<std::string>& ids = reels[size_t(reelIndex)];
    return {ids.begin(), ids.begin() + std::ptrdiff_t(std::min(count, ids.size()))};
}

bool SlotMachine1082::BringsMultiplier() const {
    for (int32 i = 0; i < reelGroup->Column(); ++i)
        for (const std::string& id : NewSymbols(i))
            if (GetMultiValue(id) > 0) return true;
    return false;
}

void SlotMachine1082::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel&) {
    if (state != ReelState::Spin) return;
    const std::vector<std::string> ids = NewSymbols(reelIndex);
    if (std::find(ids.begin(), ids.end(), SCATTER_SYMBOL_ID) != ids.end()) AnnounceScatter(reelIndex);
    if (std::any_of(ids.begin(), ids.end(), [](const std::string& id) { return GetMultiValue(id) > 0; }))
        SoundSystem::PlayEffect("slot_1082_spark");
}

int32 SlotMachine1082::NeededScatters(bool inFreeGame) {
    constexpr int32 NEED_SCATTER_NUM_BASE = 4, NEED_SCATTER_NUM_FREE = 3;
    return inFreeGame ? NEED_SCATTER_NUM_FREE : NEED_SCATTER_NUM_BASE;
}

// The last reel keeps quiet about scatters that can't become enough any more.
void SlotMachine1082::AnnounceScatter(int32 reelIndex) {
    constexpr int32 kHighest = 6;
    const bool isLast = reelIndex == reelGroup->Column() - 1 && !info1082->IsRespin;
    const bool inFreeGame = info1082->IsFreespin || info1082->IsFreespinEnd;
    // In the base game four are needed: with two counted, the last reel stays quiet and its
    // scatters show Idle instead of Appear; with three, it may bring the fourth and sounds.
    // Tumbles are exempt, as more can still follow.
    if (isLast && scattterNum < NeededScatters(inFreeGame) - 1)
        return Symbol::AddSubstituteVisualAtGlobal(SCATTER_SYMBOL_ID, {SymbolVisualType::Appear, 0},
                                                   {SymbolVisualType::Idle, 0});
    // Counts once per announcing reel, however many scatters it brings. The pitch is 1 for the
    // first and 1.12 for the second, and stays at 1.72 from the seventh on.
    SoundSystem::PlayEffect("slot_scatter", {.pitch = 1 + 0.12f * float(std::min(scattterNum++, kHighest))});
}

void SlotMachine1082::OnSymbolDropEnd(BaseReel&, int32 row, TumblingState state) {
    // Only row 0 sounds, so that a reel isn't heard once per symbol; each such sound is 0.05
    // higher than the one before.
    if (state == TumblingState::DropIn && row == 0)
        SoundSystem::PlayEffect("slot_reel_stop",
                                {.volume = 0.8f, .pitch = 1 + 0.05f * float(soundReelIdx++)});
    const auto sounds = SoundSystem::Get();
    // Many symbols land close together, so the sound starts only when it isn't playing already.
    if (state == TumblingState::DropFill && sounds && !sounds->IsInPlay("slot_1082_fall"))
        SoundSystem::PlayEffect("slot_1082_fall");
}

}  // namespace slots::machine1082
