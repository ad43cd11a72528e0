/*
 * Stages the way into and out of free spins. Both states drop the reels out of sight with
 * StartFreeTransition, let the base state run with its popups, and bring the reels back; on the
 * way in, the look is changed while they are gone. The stars in superBonusHUD are counted up
 * before and after, and super free spins also swap the views of the gold bars. isSuperFree chooses
 * between the variants throughout, so it must be up to date before FreespinStartState runs.
 */
#include "engine/anim/tween.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/stage/shake.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/machines/1041/slot_machine_1041.h"

// Free spins and super free spins: the reels drop out of sight, a train passes, and all looks different.
namespace slots::machine1041 {

using engine::Routine;
using engine::Seconds;

// --- Start and end

Routine SlotMachine1041::FreespinStartState() {
    constexpr float kBeforeStars = 0.3f, kStars = 2, kTrain = 1.3f, kAfterPopup = 0.3f, kBeforeSpins = 0.5f;
    ClearWins();
    // Runs beside the wait below, so the stars have 1.7 of the 2 seconds to themselves.
    After(kBeforeStars, [this] { UpdateSuperBonusCount(SuperBonusCount(), true, true); });
    co_await Seconds(kStars);
    SetActiveUI(false, GameUIType::All, true);
    StopMusic(0.5f);
    PlayFreeGameEffect(Info().FreespinTotalCount);
    SoundSystem::PlayEffect("slot_1041_whistle");
    // Awaited, so that the look changes only when the reels are out of sight.
    co_await StartFreeTransition(true);
    ShowFeature(*this, isSuperFree ? "super" : "free");
    if (!isSuperFree) superBonusHUD->Fold(true, false);
    co_await Seconds(kTrain);
    co_await SlotMachine::FreespinStartState();
    co_await Seconds(kAfterPopup);
    Flash(0, 0.2f);
    co_await StartFreeTransition(false);
    SetActiveUI(true, GameUIType::All, true);
    // Comes after the reels and the UI are back, so the player sees the views turn.
    if (isSuperFree) co_await StartSuperFreeCollectionsTransition();
    co_await Seconds(kBeforeSpins);
}

Routine SlotMachine1041::FreespinEndState() {
    constexpr float kBefore = 1, kBeforeBigWin = 0.3f, kBeforeStars = 0.5f;
    // Taken once at the start, so that the steps after the base state match those before it. If
    // hasWon changed in between, the reels could stay out of sight.
    const bool wasSuper = isSuperFree, hasWon = Info().TotalWinCoins > 0;
    co_await Seconds(kBefore);
    if (hasWon) {
        SetActiveUI(false, GameUIType::All, true);
        PlayFreeGameEffect(Info().FreespinTotalCount);
        // Not awaited: the base state goes on while the reels still drop.
        Start(StartFreeTransition(true));
    }
    co_await SlotMachine::FreespinEndState();
    // The stars are emptied here and those that are left are lit again one by one at the end.
    if (wasSuper) UpdateSuperBonusCount(0, false, true);
    if (hasWon) {
        SetActiveUI(true, GameUIType::All, true);
        co_await StartFreeTransition(false);
        if (IsBigWin(Info().TotalWinCoins)) co_await Seconds(kBeforeBigWin);
        co_await TotalFreespinBigWin();
    }
    ShowCollections();
    superBonusHUD->Fold(false, false);
    if (!wasSuper) co_return;
    co_await Seconds(kBeforeStars);
    co_await WaitForUpdateSuperBonusCount(SuperBonusCount());
}

// Not a coroutine itself: the flash and the change of look happen on the call, and the caller gets
// the routine of the base.
Routine SlotMachine1041::LeaveFreespins() {
    Flash(1, 0);
    ShowFeature(*this, "");
    return SlotMachine::LeaveFreespins();
}

// --- Popups: the reels come back as they begin to close

Routine SlotMachine1041::OpenFreespinPopup(std::string, std::optional<int32>) {
    // The name passed in is ignored, since it depends on isSuperFree here.
    co_await Announce(
        *this, {.popup = isSuperFree ? "SuperFreeSpinPopup1041" : "FreeSpinPopup1041", .untilClosing = true},
        Info().FreespinTotalCount);
}

Routine SlotMachine1041::OpenExtraSpinPopup(std::string) {
    co_await SlotMachine::OpenExtraSpinPopup("ExtraSpinPopup1041");
}

Routine SlotMachine1041::OpenResultWinPopup(std::string, float) {
    const std::function<void(ResultWinPopup1041&)> initialize =
        [self = engine::Ref<SlotMachine1041>(this), isSuper = isSuperFree,
         share = ShareCallback()](ResultWinPopup1041& popup) {
            popup.Initialize(self->Info().TotalWinCoins, isSuper, self->ClosesByItself(), share);
        };
    constexpr float kUntilItLands = 0.6f;
    // Has to be scheduled before the popup is awaited, or the quake would come after it.
    After(kUntilItLands, [this] { SakeFreeResult(); });
    co_await Announce<ResultWinPopup1041>({.popup = "ResultWinPopup1041", .untilClosing = true}, initialize);
}

// --- Stars

void SlotMachine1041::UpdateSuperBonusCount(int32 count, bool playSound, bool playTitleAnimation) {
    // Taking the stars away is silent. Reaching the maximum has a sound of its own.
    if (count > 0 && playSound)
        SoundSystem::PlayEffect(count < MAX_SUPERBONUS_COUNT ? "slot_1041_star" : "slot_1041_ten_stars");
    superBonusHUD->SetCount(count, true, playTitleAnimation);
}

Routine SlotMachine1041::WaitForUpdateSuperBonusCount(int32 count) {
    constexpr float kInterval = 0.3f;
    // For 3 stars they light at 0.3, 0.6 and 0.9 seconds, and at 1.2 the title plays without a
    // sound. For 0 just that last step happens.
    for (int32 lit = 1; lit <= std::min(count, MAX_SUPERBONUS_COUNT); ++lit) {
        co_await Seconds(kInterval);
        UpdateSuperBonusCount(lit, true, false);
    }
    co_await Seconds(kInterval);
    UpdateSuperBonusCount(count, false, true);
}

// --- Super free spins: reels with as many bars as the views have places now are golden from the first spin
// on

void SlotMachine1041::FillForSuperFree() {
    // A reel with 1 bar and no golden spins becomes 3 and 3. One with 2 golden spins left keeps
    // them, and one without bars stays empty.
    for (CollectionInfo& info : currCollectionInfoList) {
        if (info.goldbarCount == 0) continue;
        info.goldbarCount = CollectionHUD1041::MAX_GOLDBAR_COUNT;
        if (info.bonusCount < 0) info.bonusCount = CollectionHUD1041::MAX_GOLDBAR_COUNT;
    }
}

Routine SlotMachine1041::StartSuperFreeCollectionsTransition() {
    constexpr float kDelay = 1, kDuration = 1;
    co_await Seconds(kDelay);
    ShowCollections();
    SoundSystem::PlayEffect("slot_1041_turn");
    co_await Seconds(kDuration);
    // Filled after the views have turned, so the new counters pop up as a step of their own. The
    // changed list also makes ShowGoldenWilds pour the gold at the next stop.
    FillForSuperFree();
    collectionHUD->SetCounters(currCollectionInfoList, true);
}

// --- What passes by

// The reels drop, and the town sinks behind them.
Routine SlotMachine1041::StartFreeTransition(bool isOn) {
    constexpr float kOutOfSight = -640, kDuration = 0.5f, kTownSinks = -420, kTownDuration = 0.8f;
    const engine::Ref<engine::Object> frame = GetObject().Find("frame"),
                                      scenery = GetObject().Find("scenery");
    // Only the frame below is awaited: the town moves for 0.8 seconds and is still on its way for
    // 0.3 after this routine has ended.
    Animate(*scenery, engine::Tween::Y(isOn ? kTownSinks : 0),
            {.seconds = kTownDuration, .ease = engine::Ease::InOutQuad});
    co_await Animate(*frame, engine::Tween::Y(isOn ? kOutOfSight : 0),
                     {.seconds = kDuration, .ease = isOn ? engine::Ease::InBack : engine::Ease::OutBack});
}

static void Replay(engine::Object& effect) {
    // Switched off first, so that an effect still active from the last time is activated anew.
    effect.SetActive(false);
    effect.SetActive(true);
}

void SlotMachine1041::PlayFreeGameEffect(int64 freeGameStartCount) {
    // 25 and 50 free spins have effects of their own, any other number takes the first. If the
    // list is too short, nothing plays.
    const size_t effect = freeGameStartCount == 50 ? 2 : freeGameStartCount == 25 ? 1 : 0;
    if (effect < freeGameEffectList.size()) Replay(*freeGameEffectList[effect]);
}

void SlotMachine1041::Flash(int32 index, float delay) {
    After(delay, [this, index] { Replay(index == 0 ? *flashEffect : *flashEffect2); });
}

// The amount of free spins falls onto the street.
void SlotMachine1041::SakeFreeResult() {
    SoundSystem::PlayEffect("slot_1041_quake", {.depth = 2});
    Shake(*GetObject().GetBelow<Cabinet>(true), {.duration = 0.5f, .strength = {6, 16}});
}

}  // namespace slots::machine1041
