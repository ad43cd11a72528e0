/*
 * Collects gold bars over each reel and turns full reels golden for some spins.
 * currCollectionInfoList holds the newest result and prevCollectionInfoList the one before, and
 * their difference tells which bars are new. SpinStopState moves one list into the other and
 * updates the gold on the reels; after the stop, ResultStartState starts UpdateCollections, which
 * shows the new bars beside the wins. That routine sits in the collecting slot, so a later state
 * can wait for it or cut it short. isSuperFree is worked out before the views are chosen.
 */
#include "slots/machines/1041/slot_machine_1041.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1041 {

using engine::Routine;

namespace {

// One number for the stars, then five for the bars at 1 to 5 and five for the golden spins at 6 to
// 10. A missing golden count reads as -1, which means not golden, whereas 0 would still be shown.
constexpr Extra kSuperBonus{.index = 0}, kGoldbarCounts{.index = 1, .count = 5},
    kBonusCounts{.index = 6, .count = 5, .missing = -1};

}  // namespace

// --- States

void SlotMachine1041::OnSlotMachineAwake() {
    // HitState overwrites hitDelayTime, so the original has to be kept.
    cachedHitDelayTime = hitDelayTime;
    OnTotalBetChange.Add(this, &SlotMachine1041::OnTotalBetChangeHandler);
    reelGroup->OnStateStart.Add(this, &SlotMachine1041::OnReelStateStart);
}

Routine SlotMachine1041::EnterState() {
    UpdateSuperFreeValue();
    SyncCollectionInfoListWithServer();
    // Only before the first super free spin; from then on the counts in the extras are taken as
    // they are.
    if (isSuperFree && Info().FreespinCurrentCount == 0) FillForSuperFree();
    // Equal lists mean that no bar counts as new on entry.
    prevCollectionInfoList = currCollectionInfoList;
    ShowCollections();
    SetupGoldenWilds();
    superBonusHUD->SetCount(SuperBonusCount(), false, true);
    superBonusHUD->Fold(IsOrdinaryFree(), true);
    ShowLook();
    co_await Announce(*this, {.popup = "IntroPopup1041"});
    co_await SlotMachine::EnterState();
}

void SlotMachine1041::StartSpin() {
    if (betInfoView->IsShow()) betInfoView->Hide();
    SlotMachine::StartSpin();
}

// Reels that the last result has filled turn golden before they stop; others have had their last golden spin.
Routine SlotMachine1041::SpinStopState() {
    // If this is set, the spin waits for the bars; if not, the display jumps to its end below.
    if (waitForGoldbarCollection) co_await engine::Until([this] { return !collecting.Running(); });
    // Must come before the lists are updated: it is the last result that says which reels are
    // golden in this spin.
    ShowGoldenWilds();
    if (collecting.Running()) {
        collecting.Stop();
        ShowCollections();
    }
    UpdateSuperFreeValue();
    // From here on, prev is what the player sees and curr what this result brings. Hiding the gold
    // and counting down both use prev, and hiding comes first because counting changes it.
    prevCollectionInfoList = currCollectionInfoList;
    SyncCollectionInfoListWithServer();
    HideGoldenWilds();
    ReduceAllCollectionsBonusCount();
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1041::SpinEndState() {
    // The symbols that start the free spins finish appearing before the base state goes on.
    if (Info().IsFreespinStart) co_await WaitForEndOfSymbolsSkeletonAnimation("appear", 0);
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1041::ResultStartState() {
    // Runs beside the result, so wins don't wait for flying bars.
    collecting.Restart(*this, UpdateCollections());
    co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1041::ResultEndState() {
    // In free spins the result isn't left until the bars are counted. Otherwise SpinStopState
    // deals with a routine that is still running.
    if (Info().IsFreespin) co_await engine::Until([this] { return !collecting.Running(); });
    co_await SlotMachine::ResultEndState();
}

Routine SlotMachine1041::HitState() {
    // Set at each hit, so a delay meant for new bars doesn't stay for later spins.
    hitDelayTime = IsGoldbarChanged() ? hitDelayTimeForGoldbar : cachedHitDelayTime;
    co_await SlotMachine::HitState();
}

Routine SlotMachine1041::HitSymbols(float delayTime) {
    if (!Info().GetSpinResult().IsBigWin()) SoundSystem::PlayEffect(FindSymbolHitSfx());
    co_await SlotMachine::HitSymbols(delayTime);
}

// Of the highest one that has won, golden or not.
const char* SlotMachine1041::FindSymbolHitSfx() const {
    // The order is the rank: if both 27 and 12 have won, 27 is found first and its sound plays. 12
    // has no golden form and so stands twice.
    constexpr struct {
        const char *id, *golden, *clip;
    } kSounds[] = {
        {"11", "28", "slot_1041_spurs"}, {"10", "27", "slot_1041_heels"}, {"12", "12", "slot_1041_bull"}};
    for (const auto& sound : kSounds)
        for (const WinInfo* win : Info().GetSpinResult().totalWinInfoList)
            if (win->hitSymbolIdList.contains(sound.id) || win->hitSymbolIdList.contains(sound.golden))
                return sound.clip;
    return "";
}

void SlotMachine1041::OnReelStateStart(int32 /*reelIndex*/, ReelState reelState, BaseReel& reel) {
    if (reelState != ReelState::Bounce) return;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const std::string& id = reel.GetMainSymbol(row)->symbolID;
        if (id == "14") SoundSystem::PlayEffect("slot_1041_land_1");
        if (id == "15") SoundSystem::PlayEffect("slot_1041_land_2");
        if (id == "16") SoundSystem::PlayEffect("slot_1041_land_3");
    }
}

// --- What the server says

int32 SlotMachine1041::SuperBonusCount() const { return int32(ExtrasReader(Info().extras).Get(kSuperBonus)); }

// Through its own last result, which has the stars that are left.
void SlotMachine1041::UpdateSuperFreeValue() {
    // The old value matters only on the result that ends the free spins, where the stars may
    // already be below the maximum. On the next result without enough stars it turns false.
    isSuperFree = (isSuperFree && Info().IsFreespinEnd) || SuperBonusCount() >= MAX_SUPERBONUS_COUNT;
}

void SlotMachine1041::SyncCollectionInfoListWithServer() {
    constexpr int64 kFull = CollectionHUD1041::MAX_GOLDBAR_COUNT;
    const ExtrasReader extras(Info().extras);
    currCollectionInfoList.resize(size_t(reelGroup->Column()));
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel) {
        CollectionInfo& info = currCollectionInfoList[size_t(reel)];
        // Numbers outside the range are clamped, so 7 bars count as 3.
        info.goldbarCount = std::clamp<int64>(extras.Get(kGoldbarCounts, reel), 0, kFull);
        // A reel that isn't full is never golden, whatever the extras say.
        info.bonusCount =
            info.goldbarCount == kFull ? std::clamp<int64>(extras.Get(kBonusCounts, reel), -1, kFull) : -1;
    }
}

void SlotMachine1041::OnTotalBetChangeHandler(int64 /*totalBet*/) {
    betInfoView->Show();
    SyncCollectionInfoListWithServer();
    // Both lists are made equal, so the change of bet doesn't look like newly won bars.
    prevCollectionInfoList = currCollectionInfoList;
    // Stopped before the views are set, or it would go on lighting bars over them.
    collecting.Stop();
    ShowCollections();
    SetupGoldenWilds();
    ClearWins();
}

void SlotMachine1041::ShowLook() {
    ShowFeature(*this, CurrentReelMode() == ReelMode::Free && isSuperFree ? "super" : "");
}

void SlotMachine1041::ClearWins() {
    HideDimPanel();
    StopRepeatWinningLines(true);
    ResetReelsLook();
}

// --- Gold bars

void SlotMachine1041::ShowCollections() {
    using Type = CollectionHUD1041::CollectionType;
    // Both conditions are needed: isSuperFree can be true as soon as the stars are complete, while
    // the reels are still in another mode.
    const bool isSuper = CurrentReelMode() == ReelMode::Free && isSuperFree;
    collectionHUD->Change(isSuper ? Type::Super : Type::Normal, currCollectionInfoList);
}

bool SlotMachine1041::IsGoldbarChanged() const {
    for (size_t reel = 0; reel < currCollectionInfoList.size(); ++reel) {
        const int64 count = currCollectionInfoList[reel].goldbarCount;
        // A reel that was emptied isn't a change: 2 to 3 counts, 2 to 0 doesn't.
        if (count != 0 && count != prevCollectionInfoList[reel].goldbarCount) return true;
    }
    return false;
}

// Bars fly up, the places light up, and then the golden spins are counted. All of it beside the wins.
Routine SlotMachine1041::UpdateCollections() {
    // The bars of all reels fly together, and no place lights up until the last has arrived.
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel) StartGoldbarEffect(reel);
    co_await goldbarEffects->WaitForAll();
    co_await collectionHUD->UpdateAllGoldbarsView(currCollectionInfoList);
    co_await engine::Seconds(counterDelay);
    collectionHUD->SetCounters(currCollectionInfoList, true);
    bool isRefilled = false;
    // Full golden spins on a reel that is golden already mean that it was filled again. A newly
    // filled one has no gold yet, since that is poured at the next stop.
    for (size_t reel = 0; reel < currCollectionInfoList.size(); ++reel)
        isRefilled =
            isRefilled || (currCollectionInfoList[reel].bonusCount == CollectionHUD1041::MAX_GOLDBAR_COUNT &&
                           goldenWildList[reel]->IsShow());
    if (isRefilled && !Info().GetSpinResult().IsBigWin()) SoundSystem::PlayEffect("slot_1041_refill");
}

void SlotMachine1041::StartGoldbarEffect(int32 reelIndex) {
    const int64 count = currCollectionInfoList[size_t(reelIndex)].goldbarCount;
    if (count == 0 || count == prevCollectionInfoList[size_t(reelIndex)].goldbarCount) return;
    const BaseReel& reel = *reelGroup->GetReel(reelIndex);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = reel.GetMainSymbol(row);
        if (!symbol->isBonus) continue;
        // One flight for a reel, from its topmost bonus symbol in row order to the middle place,
        // which is number 1 of 3.
        goldbarEffects->Fly(symbol->GetObject().WorldPosition(),
                            collectionHUD->GetView(size_t(reelIndex)).GetCounterPosition());
        return;
    }
}

void SlotMachine1041::ReduceAllCollectionsBonusCount() {
    bool isReduced = false;
    for (size_t reel = 0; reel < prevCollectionInfoList.size(); ++reel) {
        int64& count = prevCollectionInfoList[reel].bonusCount;
        if (count < 0) continue;
        // From 1 the counter goes to 0 and stays, as this is the last golden spin. From 0 it goes
        // to -1, which hides it and empties the bars.
        collectionHUD->GetView(reel).SetCounter(--count, true);
        if (count < 0) collectionHUD->GetView(reel).SetGoldbars(0, true);
        isReduced = isReduced || count >= 0;
    }
    if (isReduced) SoundSystem::PlayEffect("slot_1041_count");
}

// --- Golden reels

bool SlotMachine1041::ContainsGoldenSymbolsInReel(int32 reelIndex) const {
    const BaseReel& reel = *reelGroup->GetReel(reelIndex);
    // A single symbol below the golden ids is enough to say no.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (std::atoi(reel.GetMainSymbol(row)->symbolID.c_str()) < GOLDEN_SYMBOL_ID_MIN) return false;
    return true;
}

// At once, after an entry or a change of the bet.
void SlotMachine1041::SetupGoldenWilds() {
    // 0 counts here, unlike in ShowGoldenWilds, because the last golden spin may still be on the
    // reels. The symbols are checked because a reel that has just been filled still shows ordinary
    // ones.
    for (size_t reel = 0; reel < goldenWildList.size(); ++reel)
        if (currCollectionInfoList.at(reel).bonusCount >= 0 && ContainsGoldenSymbolsInReel(int32(reel)))
            goldenWildList[reel]->ShowImmediately();
        else
            goldenWildList[reel]->HideImmediately();
}

void SlotMachine1041::ShowGoldenWilds() {
    const float delay = AutoSpin() || Info().IsFreespin ? goldenWildShowDelayWhenAutoSpin : 0;
    for (size_t reel = 0; reel < goldenWildList.size(); ++reel) {
        // Reels that are golden already are skipped, so the gold isn't poured anew for each spin.
        if (currCollectionInfoList.at(reel).bonusCount <= 0 || goldenWildList[reel]->IsShow()) continue;
        goldenWildList[reel]->Show(goldenWildInterval, delay);
        SoundSystem::PlayEffect("slot_1041_pour", {.delay = delay});
    }
}

void SlotMachine1041::HideGoldenWilds() {
    // Reads the count from before this spin: at 1 the reel stays golden for its last spin, at 0
    // the gold fades before the reel stops.
    for (size_t reel = 0; reel < goldenWildList.size(); ++reel)
        if (prevCollectionInfoList.at(reel).bonusCount <= 0 && goldenWildList[reel]->IsShow())
            goldenWildList[reel]->Hide();
}

}  // namespace slots::machine1041
