/*
 * Sends symbols from the reels to the map's gauge and plays the bonus that a full gauge brings.
 * PlayAllMapTrailEffects raises a flag while its trails fly, and BonusMapState waits for it before
 * it opens the map. The state then walks one step and goes on either to a popup with the win or to
 * the mega bonus. Until it ends, bonusMapTrigger keeps the new step from showing its result.
 */
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/machines/1049/slot_machine_1049.h"

// Raccoons feed the map, and a full gauge is a step on it.
namespace slots::machine1049 {

using engine::Routine;

constexpr char ID_SYMBOL_HIGH[] = "11";

Routine SlotMachine1049::PlayAllMapTrailEffects() {
    isMapTrailEffectPlaying = true;
    // Lowers the flag however the routine ends. Left raised, it would keep
    // WaitForEndOfMapTrailEffect waiting forever.
    const AtEnd played([this] { isMapTrailEffectPlaying = false; });
    // A copy, so that the gauge gets this result's numbers even if the member changes while the
    // trails fly.
    const FeatureInfo1049 info = currentFeatureInfo;
    int32 trails = 0;
    for (int32 reel = 0; reel < GetCurrentReelGroup().Column(); ++reel)
        if (!info.IsNudge(reel))
            trails += SendSymbols(GetCurrentReelGroup(), reel, {ID_SYMBOL_HIGH}, *mapTrails,
                                  mapHUD->GetTrailPosition(), {.duration = IsTurbo() ? 0.25f : 0.6f});
    // With no trails there is neither sound nor wait, but the gauge below is still brought up to
    // date.
    if (trails > 0) {
        SoundSystem::PlayEffect("slot_1049_paws");
        co_await mapTrails->WaitForAll();
        SoundSystem::PlayEffect("slot_coin");
    }
    // A step that is won fills the gauge up to its goal; otherwise it shows the current numbers.
    if (info.IsMapFeatureTrigger)
        co_await mapHUD->WinGauge(info.GoalMapGauge);
    else
        mapHUD->UpdateGauge(info);
}

Routine SlotMachine1049::WaitForEndOfMapTrailEffect() {
    co_await engine::Until([this] { return !isMapTrailEffectPlaying; });
}

void SlotMachine1049::OpenCurrentBonusMap() {
    // The map opens just for a player at rest. In free spins, in autoplay or in another state than
    // idle, the tooltip comes instead.
    if (Info().IsFreespin || AutoSpin() || CurrentState() != "IdleState") return mapHUD->OpenToolTip();
    bonusMap->Open(currentFeatureInfo.CurrentMapIndex, true);
}

// A step that has been taken shows what it has brought, but not before the player knows.
void SlotMachine1049::DressMapItem(engine::Object& item, int32 step) {
    // While the bonus runs, the step just reached counts as not taken. If it is step 7, steps 1 to
    // 6 may show their results and 7 stays closed until BonusMapState clears the flag.
    const bool isNew = bonusMapTrigger && step == currentFeatureInfo.CurrentMapIndex;
    const bool isClear = step > 0 && step <= bonusMap->Step() && !isNew;
    // Steps count from 1 and the list from 0, so step 3 reads entry 2. Step 0 is not clear and so
    // doesn't reach the list.
    const int64 coins = isClear ? currentFeatureInfo.mapResultList[size_t(step) - 1] : 0;
    if (const auto clear = item.Find("clear")) clear->SetActive(isClear);
    if (const auto result = item.Find("result")) {
        result->SetActive(coins > 0);
        if (const auto text = result->GetBelow<engine::Text>(true))
            text->Set(FeatureInfo1049::ToKmbForMegaBonus(coins));
    }
}

// Who has won nothing hears the gauge first, and a short sound of a win isn't cut off by the map's.
float SlotMachine1049::DelayBeforeMap() const {
    const WinGrade grade = Info().GetSpinResult().WinGrade;
    if (grade == WinGrade::None) return mapBonusTriggerNoneHitDuration;
    // Without a sound that is playing there is nothing to wait out.
    const bool isShort = grade == WinGrade::Normal && CurrentWinSound();
    const float rest = isShort ? mapBonusTriggerNoneHitDuration - CurrentWinSound()->duration : 0;
    // Say the delay without a win is 2 seconds and the sound lasts 0.5: the rest is 1.5, and the
    // delay after a hit is added. A sound longer than the delay would make the rest negative, so
    // it counts as 0.
    return std::max(rest, 0.f) + mapBonusTriggerHitDuration;
}

Routine SlotMachine1049::BonusMapState() {
    EndResultSkip();
    // Both trails must have landed before the map covers them.
    co_await WaitForEndOfMapTrailEffect();
    co_await WaitForEndOfVaultTrailEffect();
    // Kept here, since the waits below take long and the amounts are needed after them.
    const int64 coins = currentFeatureInfo.MapFeatureWinCoins, total = Info().TotalWinCoins;
    // CurrentMapIndex is already the new step. The map opens on the one before, 4 for a 5, so that
    // the walk can be seen.
    const int32 before = std::max(currentFeatureInfo.CurrentMapIndex - 1, 0);
    co_await WaitForSeconds(DelayBeforeMap(), true);
    bonusMap->Open(before, false);
    co_await WaitForSeconds(mapNormalMapOpenDelay, true);
    co_await bonusMap->WalkTo(before + 1);
    co_await WaitForSeconds(mapNormalMapMoveAfterDelay, true);
    if (currentFeatureInfo.IsMegaFeatureTrigger)
        co_await MegaBonus();
    else
        co_await OpenMapResultPopup();
    mapHUD->Show(currentFeatureInfo);
    co_await HitByGrade(coins, total, true, false);
    HideDimPanel();
    // Cleared before the next state is asked for, so that the bonus counts as done in that
    // question.
    bonusMapTrigger = skipResult = false;
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine1049::OpenMapResultPopup() {
    const int64 coins = currentFeatureInfo.MapFeatureWinCoins;
    const bool closes = ClosesByItself();
    // The callback holds copies, so it can't write to a local of this routine. Through the shared
    // pointer the plate it finds gets back here.
    const auto plate = std::make_shared<engine::Ref<engine::Object>>();
    co_await Announce<ResultWinPopup>({.popup = "MapResultPopup1049", .untilClosing = true},
                                      [=](ResultWinPopup& popup) {
                                          popup.Initialize(coins, closes, {});
                                          *plate = popup.GetObject().Find("coinsText");
                                      });
    bonusMap->Close(true);
    // A popup without such a text has no place to start from, and the flight is left out.
    if (*plate) co_await MoveCoinToBottom(coins, (*plate)->WorldPosition());
}

// The amount leaves its popup for the bar, which counts it then.
Routine SlotMachine1049::MoveCoinToBottom(int64 coins, engine::Vec2 from) {
    // Without the bar, or without a flying object, the routine ends silently.
    if (!MachineUI()) co_return;
    const auto flying = mapCoins->Fly(from, MachineUI()->GetTotalWinCoinsPosition());
    if (!flying) co_return;
    flying->GetBelow<engine::Text>(true)->Set(
        StringUtils::ToComma(SlotMachineUtils::CurrencyExchange(coins)));
    SoundSystem::PlayEffect("slot_1049_spark");
    co_await mapCoins->WaitForAll();
    SoundSystem::PlayEffect("slot_coin");
}

Routine SlotMachine1049::MegaBonus() {
    // Counts chapters from 0 and steps from 1, hence the minus 1. If a chapter had 5 steps, step 5
    // would give 0 and step 6 would give 1. CurrentMapChapter is worked out without it and is
    // already one higher on a chapter's last step.
    const int32 chapter = (currentFeatureInfo.CurrentMapIndex - 1) / FeatureInfo1049::MAP_CHATER_CNT;
    const int64 coins = currentFeatureInfo.MapFeatureWinCoins;
    co_await WaitForCheckAutoPlayForFeatureStart();
    co_await Announce(*this, {"MegaBonusStartPopup1049"});
    // Map, winning lines and symbols give way to the game while the intro covers them. The game
    // starts after another transitionTime.
    co_await megaBonusIntro->Play("In", transitionTime, [this, chapter] {
        bonusMap->Close(true);
        StopRepeatWinningLines(true);
        ResetVaultBonusSymbols();
        megaBonusGame->Show(chapter);
        ShowFeature(*this, "House");
    });
    co_await WaitForSeconds(transitionTime, true);
    OnEnableSpinButton.Raise(false);
    co_await megaBonusGame->Play(holdType == HoldType::Off, currentFeatureInfo.MegaBonusFloorInfoList);
    co_await AnnounceWin(*this, {"MegaBonusResultPopup1049"}, coins);
    // The way back is covered too: the game is hidden and the vaults' look returns before the
    // scene can be seen.
    co_await megaBonusIntro->Play("Out", transitionTime, [this] {
        megaBonusGame->Hide();
        ShowVaultLook();
    });
    co_await WaitForSeconds(transitionTime, true);
}

}  // namespace slots::machine1049
