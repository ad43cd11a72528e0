/*
 * Takes the machine from landed crystals to a step on the map and what it pays. CollectDia sends
 * the crystals to the gauge; PotBonusState walks the map and, unless the step starts free spins of
 * a hut, runs the wheel through PotWheelState. PotWheelEndState then brings the won spins to the
 * next hut and sets the gauge up for the next round. The states share spinsOnTheWay, the spins
 * that are won but not yet shown, and nextHut, which DressStep finds. ResetBonusMap plays the
 * return to the start.
 */
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/machines/1047/slot_machine_1047.h"

// The gauge, the map, and what a step brings.
namespace slots::machine1047 {

using engine::Routine;

constexpr char SYMBOL_DIA[] = "12";
constexpr int32 kTop = Path1047::TOTAL_STEP_COUNT;

// As it is between two spins: a bonus of the last result has been played.
void SlotMachine1047::SetupProgress() {
    const Path1047 path = Path();
    // After the last spin of a hut the mode still says so while IsFreespin is off, and that pair
    // marks the hut as played.
    const bool wasInHut = path.IsPotFreespin() && !Info().IsFreespin, isOver = wasInHut || path.HasPotBonus();
    const int32 step = path.CurrentStepOrder();
    // The result still has the full count after a bonus, so zero is shown instead. From the top,
    // the way goes on at step 0.
    uiGauge->Setup(path, wasInHut && step == kTop ? 0 : step, isOver ? 0 : path.GaugeCount());
}

Routine SlotMachine1047::CollectDia() {
    if (betLock->IsLocked()) co_return;
    const bool isTurbo = CurrentPlayModeInProgress() == PlayMode::Turbo;
    const Flights::OnArrival fill = [this] {
        SoundSystem::PlayEffect("slot_1047_crystal_5");
        uiGauge->AddGauge(Path());
    };
    int32 sent = 0;
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel) {
        constexpr float kInterval = 0.05f, kTurboDuration = 0.3f;
        Flight flight{.delay = isTurbo ? 0 : kInterval * float(reel)};
        if (isTurbo) flight.duration = kTurboDuration;
        // If reels 1 and 3 have crystals, only those of reel 1 carry the callback: the result
        // already holds the whole count, so filling again would repeat the effect.
        sent += SendSymbols(*reelGroup, reel, {SYMBOL_DIA}, *dias, uiGauge->GaugePos(), flight,
                            sent == 0 ? fill : Flights::OnArrival());  // the first ones fill it for all
    }
    // Nothing flies, but the gauge still has to match the result.
    if (sent == 0) co_return uiGauge->SetGauge(Path());
    SoundSystem::PlayEffect("slot_1047_crystal_1");
    // In turbo the game goes on while crystals are in the air; PotBonusState waits for them before
    // the gauge is hit.
    if (!isTurbo) co_await WaitForSeconds(collectDiaDuration, false);
}

// --- The map

void SlotMachine1047::ShowMap(int32 step, bool byPlayer) {
    const int64 average = Path().AverageBet();
    txtAverageBet->Clear();
    if (average > 0) ShowTerm(*txtAverageBet, "slot_1047_average", SlotMachineUtils::ShortCoins(average));
    for (size_t i = 0; i < heights.size(); ++i)
        ShowTerm(*heights[i], "slot_1047_height", i + 1, heights.size());
    mapAmbient->SetActive(true);
    map->Open(step, byPlayer);
}

void SlotMachine1047::DressStep(engine::Object& item, int32 step) {
    const engine::Ref<UIStep1047> display = item.Get<UIStep1047>();
    const bool isNext = step == Path1047::GetNearestMegaOrEpickStep(map->Step());
    if (isNext) nextHut = display;
    // The path already counts the new spins in. If a hut has 10 and 3 are on the way, it shows 7
    // until they land.
    display->Show(Path(), step, map->Step(), Path().GetAddedFreeSpin(step) - (isNext ? spinsOnTheWay : 0));
}

void SlotMachine1047::OpenMap() {
    // A player may look at the map only between spins, with no feature or auto spin going on;
    // otherwise a hint says it can't be opened.
    if (CurrentState() == "IdleState" && !IsFreeFeatureEnabled() && !AutoSpin())
        ShowMap(uiGauge->StepOrder(), true);
    else
        uiGauge->ShowCanNotOpenInfo();
}

// --- A step

Routine SlotMachine1047::PotBonusState() {
    const Path1047 path = Path();
    const int32 step = path.CurrentStepOrder();
    const bool isWheel = !path.IsPotFreespin();
    EndResultSkip();
    ResetSymbols();
    ShowDimPanel();
    co_await dias->WaitForAll();
    co_await uiGauge->Hit();
    co_await WaitForCheckAutoPlayForFeatureStart();
    // Set before the map is shown, as DressStep takes it off the next hut's number.
    spinsOnTheWay = isWheel ? path.Wheels().ExtraSpin() : 0;
    // The result already has the new step, so the map opens one below it and the goat walks the
    // last bit.
    ShowMap(step - 1, false);
    co_await WaitForSeconds(naviNowDuration, true);
    co_await map->WalkTo(step);
    goat->Play("Land");
    SoundSystem::PlayEffect(isWheel ? "slot_1047_bell" : step == kTop ? "slot_1047_echo" : "slot_1047_peak");
    co_await WaitForSeconds(naviNowDuration, true);
    uiGauge->Idle();
    if (isWheel) co_await PotWheelState();
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine1047::PotWheelState() {
    const Path1047 path = Path();
    co_await Announce(*this, {"WheelBonusPopup_Start1047"});
    mapAmbient->SetActive(false);
    ShowFeature(*this, "wheel");
    // An unknown average comes as 0 and leaves the bet display alone.
    if (path.AverageBet() > 0) SetAverageBet(path.AverageBet());
    co_await wheel->StartWheelBonus(path.Wheels(), path.AverageBet(),
                                    path.GetMultiplierValue(path.CurrentStepOrder()));
    const int64 win = Info().GetSpinResult().WinCoinsFeature;
    if (win > 0) co_await HitByGrade(win, Info().TotalWinCoins, true, false);
}

// The free spins that it has won fly to the next hut.
Routine SlotMachine1047::PotWheelEndState() {
    EndResultSkip();
    // Taken before the wheel closes, while its place on the screen still holds.
    const engine::Vec2 from = wheel->ExtraSpinPos();
    wheel->Close();
    if (nextHut && spinsOnTheWay > 0) {
        engine::Object& hut = nextHut->GetObject();
        const auto badge = extraSpins->Fly(from, hut.ToWorld().Apply(hut.Area().Centre()));
        if (badge) badge->GetBelow<engine::Text>(true)->Set("+" + std::to_string(spinsOnTheWay));
        co_await extraSpins->WaitForAll();
        // Cleared before the hut is dressed again, so that it now shows its full number.
        spinsOnTheWay = 0;
        DressStep(hut, Path1047::GetNearestMegaOrEpickStep(map->Step()));
        SoundSystem::PlayEffect("slot_1047_peak");
        co_await WaitForSeconds(naviNowDuration, false);
    }
    // Needed also when nothing flew, for example without a next hut; a leftover would be taken off
    // the next time the map is dressed.
    spinsOnTheWay = 0;
    map->Close(false);
    HideDimPanel();
    ShowFeature(*this, "");
    ClearAverageBet();
    // Comes after the wheel has been played, so the gauge is emptied and its goal is the step
    // after this one.
    SetupProgress();
    if (Path1047::IsHut(Path().CurrentStepOrder() + 1)) SoundSystem::PlayEffect("slot_1047_echo");
    co_await WaitForSeconds(potBonusMapCloseDuration, false);
}

// Down again, and the way begins anew. The steps that count more often light up last.
Routine SlotMachine1047::ResetBonusMap() {
    // The map is shown at the top first, then again at the start, so the way down is a jump and
    // not a walk.
    ShowMap(kTop, false);
    co_await WaitForSeconds(naviNowDuration, true);
    SoundSystem::PlayEffect("slot_1047_echo");
    ShowMap(0, false);
    goat->Play("Land");
    co_await ResetMultiplierStep();
    map->Close(false);
    co_await WaitForSeconds(potBonusMapCloseDuration, true);
}

Routine SlotMachine1047::ResetMultiplierStep() {
    // The delay equals the wait below, so the numbers pop up together with the sound.
    for (const auto& step : map->GetObject().GetAllBelow<UIStep1047>()) step->Multiplier(naviNowDuration);
    co_await WaitForSeconds(naviNowDuration, true);
    SoundSystem::PlayEffect("slot_1047_peak");
    co_await WaitForSeconds(multiplierChangeAllDuration, true);
}

}  // namespace slots::machine1047
