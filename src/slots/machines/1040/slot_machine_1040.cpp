/*
 * Runs one spin of this machine through the overridden states. SpinStopState looks for star reels,
 * perhaps plays a light show, then lets the base stop the reels; SpinEndState undoes what the show
 * and held-back reels changed, then runs the star bonus. starReelIndexList must be filled before
 * ChooseShow reads it, and usePreSequence tells SpinEndState that music and sky have to be
 * restored. Two reel callbacks run beside this: one asks for a reel to be held back, the other
 * dims the lights while it is.
 */
#include "slots/machines/1040/slot_machine_1040.h"

#include "engine/core/world.h"
#include "engine/data/random.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/stage/shake.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/kit/feature_look.h"

namespace slots::machine1040 {

using engine::Routine;

namespace {

constexpr Extra kHasShow{.index = 0}, kStopType{.index = 1};
constexpr char SYMBOL_BONUS[] = "7", SYMBOL_WILD[] = "6", SYMBOL_SEVEN_B[] = "4", SYMBOL_SEVEN_R[] = "5";
// Indexed by LightShow1040::Type, so the order must match that enum: A takes the first entry and
// Free, number 5, the last.
constexpr const char* kSignals[] = {"slot_1040_sig_a", "slot_1040_sig_b", "slot_1040_sig_c",
                                    "slot_1040_sig_d", "slot_1040_sig_e", "slot_1040_rise"};
constexpr int32 kScatters = 0, kSevens = 1;  // what the reels are held back for

}  // namespace

// --- States

Routine SlotMachine1040::EnterState() {
    // Connected before the base state runs, so that no reel event during it is missed.
    reelGroup->OnStateStart.Add(this, &SlotMachine1040::OnStateStartHandler);
    reelEffect->onReelEffecAppear.Add(this, &SlotMachine1040::ReelEffectStarted);
    if (Info().IsFreespin) co_await ReadyToFreeSpin();
    co_await SlotMachine::EnterState();
}

// Puts back what ApplyStopType changed for one spin. Free spins don't hold reels back for scatters
// and use an interval type of their own.
Routine SlotMachine1040::IdleState() {
    usePreSequence = false;
    Info().IsFreespin ? reelEffect->Disable(kScatters) : reelEffect->Enable(kScatters);
    reelGroup->intervalType = Info().IsFreespin ? IntervalType::Extra1 : IntervalType::Default;
    co_await SlotMachine::IdleState();
}

// The star reels come first, because in free spins their number decides whether there is a show.
Routine SlotMachine1040::SpinStopState() {
    FindStarChance();
    co_await PreSeqeunce();
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1040::SpinEndState() {
    // Reads and clears the preset in one step, so a spin without a held-back reel finds -1 here
    // and leaves the lights alone.
    const int32 heldBackFor = std::exchange(waitingReelEffectPresetIndex, -1);
    if (heldBackFor == kSevens) co_await engine::Seconds(0.3);
    if (heldBackFor >= 0) lightShow->SetColors(ReelColor::Idle);
    // A show may have left the reels at another speed.
    MainMachine().GroupHelper().SetTimeRateAll(1);
    if (usePreSequence) {
        hush.Restore(0.3f);
        ShowFeature(*this, "");  // the lamps go on again
    }
    if (usePreSequence || Info().IsFreespinStart) co_await engine::Seconds(0.5);
    // The star reels spin again before the base state runs, so its end of the spin comes after the
    // wilds have landed.
    if (!starReelIndexList.empty()) co_await StarBonus();
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1040::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    co_await ReadyToFreeSpin();
}

// The drums go dark for a moment.
Routine SlotMachine1040::ReadyToFreeSpin() {
    // Of a freeSpinStartDelay of 1 second, the drums are dark for 0.7 and lit again for 0.3.
    lightShow->SetColors(ReelColor::LightOff);
    SoundSystem::PlayEffect("slot_1040_click");
    co_await engine::Seconds(freeSpinStartDelay * 0.7f);
    lightShow->SetColors(ReelColor::Idle);
    co_await engine::Seconds(freeSpinStartDelay * 0.3f);
}

// The first moment of a show can't be skipped by the press that wanted to stop the reels.
void SlotMachine1040::ForceStop() {
    // With a show begun at 12.0 and a delay of 1, presses before 13.0 are ignored. The start value
    // of -1 gives a limit of 0, so nothing is held up before the first show.
    if (engine::World::Get().clock.GameTime() < presequenceStartTime + preForceStopDelay) return;
    SlotMachine::ForceStop();
    if (const auto sounds = SoundSystem::Get()) sounds->Stop(currentSigSFX, 0.3f);
}

bool SlotMachine1040::ValidRepeatWinningLines() {
    return !Info().IsFreespinStart && SlotMachine::ValidRepeatWinningLines();
}

// --- Light shows

Routine SlotMachine1040::PreSeqeunce() {
    const auto show = ChooseShow();
    // Without a show the stop type isn't applied either: the reels stop at their usual intervals.
    if (!show) co_return;
    usePreSequence = true;
    presequenceStartTime = engine::World::Get().clock.GameTime();
    hush.TurnDown(1, 0.5f, Info().InFreespins() ? 0.2f : 0, SoundProofDepthType::Bgm);
    GetObject().GetBelow<Cabinet>(true)->SetSky("1040-dark");
    SoundSystem::PlayEffect("slot_1040_click");
    // Kept in a field because ForceStop has to fade out this very sound.
    currentSigSFX = kSignals[size_t(*show)];
    SoundSystem::PlayEffect(currentSigSFX, {.delay = 1.5f});
    co_await lightShow->Play(*show, reelGroup);
    // Applied after the show, since it sets ignoreInterval, which stands for a hurry elsewhere in
    // this class.
    ApplyStopType();
}

// None in a hurry.
std::optional<LightShow1040::Type> SlotMachine1040::ChooseShow() const {
    using Type = LightShow1040::Type;
    if (reelGroup->ignoreInterval || CurrentPlayModeInProgress() != PlayMode::Normal) return {};
    if (Info().InFreespins()) {
        // Whole multiples of the bet: a win of 9,900 at a bet of 1,000 counts as 9 and misses a
        // minimum of 10. A bet of zero gives 0 instead of a division by zero.
        const int64 bet = GetCurrentTotalBet(),
                    times = bet > 0 ? Info().GetSpinResult().WinCoinsHit / bet : 0;
        const bool isGood =
            int32(starReelIndexList.size()) >= typeFreeStarCound && times >= typeFreeMinMultiplier;
        return isGood ? std::optional(Type::Free) : std::nullopt;
    }
    constexpr int64 kParts = 1'000'000;
    // The extras must allow a show, and then chance decides as well: a draw of 150,000 gives 0.15,
    // which passes a probability of 0.2, while 300,000 doesn't.
    const bool comes = ExtrasReader(Info().extras).IsOn(kHasShow) &&
                       float(engine::RandomInteger(0, kParts)) / kParts <= localPreEffectProbability;
    return comes ? std::optional(Type(engine::RandomInteger(0, int64(Type::Free)))) : std::nullopt;
}

void SlotMachine1040::ApplyStopType() {
    // Free spins ignore the extras and stop at once after a show. Elsewhere 1 means at once and 2
    // fast; other numbers change nothing.
    const auto type = Info().InFreespins() ? ReelStopType::AtOnce
                                           : ReelStopType(ExtrasReader(Info().extras).Get(kStopType));
    if (type == ReelStopType::AtOnce) reelGroup->ignoreInterval = true;
    if (type == ReelStopType::Fast) reelGroup->intervalType = IntervalType::Extra2;
    // Lasts until IdleState enables it again. Sevens can still hold a reel back after Fast, but
    // not after AtOnce, because OnStateStartHandler checks ignoreInterval.
    if (type == ReelStopType::AtOnce || type == ReelStopType::Fast) reelEffect->Disable(kScatters);
}

// --- Star reels

void SlotMachine1040::FindStarChance() {
    // Cleared before the return, so outside free spins the list is empty and SpinEndState skips
    // the bonus.
    starReelIndexList.clear();
    if (!Info().InFreespins()) return;
    // Works on the result, not on the drums, and so knows the stars before the reels stop. Each
    // reel is listed once, from left to right, however many stars it has.
    const auto columns = MainMachine().Columns(Info().GetSyms());
    for (size_t reel = 0; reel < columns.size(); ++reel)
        if (std::ranges::count(columns[reel], SYMBOL_BONUS) > 0) starReelIndexList.push_back(int32(reel));
}

Routine SlotMachine1040::StarBonus() {
    co_await WaitForSeconds(starEffectDelay, false);
    // Everything goes dark first, then the star reels are lit one by one over it.
    lightShow->SetColors(ReelColor::LightOff);
    for (const int32 reel : starReelIndexList) {
        lightShow->Light(reel).SetColor(ReelColor::HitSymbol);
        lightShow->Light(reel).ShowStar(true);
        Shake(*reelGroup->GetReel(reel), {.duration = starShakeDuration, .strength = {0, 14}});
    }
    SoundSystem::PlayEffect("slot_1040_star");
    // The shakes aren't awaited, so they run together; this wait covers them.
    co_await engine::Seconds(starShakeDuration + starEffectDuration);
    co_await SpinStarReels();
    const WinGrade grade = Info().GetSpinResult().WinGrade;
    const bool isSmallWin = grade == WinGrade::Normal || grade == WinGrade::Mini;
    // With the default of 0.5, a normal or mini win waits 0.5 seconds and a higher grade 0.75.
    co_await WaitForSeconds(starEffectCompleteDelay * (isSmallWin ? 1 : 1.5f), false);
    lightShow->SetColors(ReelColor::Idle);
}

// Each in a colour of its own, and their stop is heard as the balls. What they land on is counted already.
Routine SlotMachine1040::SpinStarReels() {
    MachineSounds& sounds = *GetObject().GetBelow<MachineSounds>(true);
    sounds.quietReels = true;
    for (size_t star = 0; star < starReelIndexList.size(); ++star) {
        ReelLight1040& light = lightShow->Light(starReelIndexList[star]);
        light.ShowStar(false);
        // The colour follows the place in the list, not the reel number: stars on reels 1 and 4
        // give Red and Orange. The named colours last for five reels, up to Purple.
        light.SetColor(ReelColor(int32(ReelColor::Red) + int32(star)));
        reelGroup->GetReel(starReelIndexList[star])->timeRate = starReelSpinTimeRate;
    }
    reelGroup->StartSpin(starReelIndexList);
    co_await engine::Seconds(starReelSpinDuration);
    std::vector<ReelStopInfo> stops;
    // Each star reel is stopped where its own strip has three wilds in a row.
    for (const int32 reel : starReelIndexList)
        stops.push_back({.reelIndex = reel,
                         .stopIndexOnReelStrip = MainMachine().StripHelper().PlaceOnReelStrip(
                             reelGroup->GetReel(reel)->Strip(), {SYMBOL_WILD, SYMBOL_WILD, SYMBOL_WILD})});
    reelGroup->StopSpin(stops);
    // quietReels has to stay on until the last reel rests, or the ordinary stop sounds would be
    // heard.
    co_await engine::Until([this] { return !reelGroup->IsBusy(); });
    sounds.quietReels = false;
    // SpinEndState has reset the speed before the bonus, so the faster star reels need it once
    // more.
    MainMachine().GroupHelper().SetTimeRateAll(1);
    SoundSystem::PlayEffect("slot_1040_balls");
}

// --- Three or four reels of sevens, and the next one is held back

void SlotMachine1040::OnStateStartHandler(int32 reelIndex, ReelState state, BaseReel& /*reel*/) {
    // Reels count from 0: as reel 2 or 3 slows down, reel 3 or 4 is the one that may be held back.
    const bool isLate = reelIndex == 2 || reelIndex == 3;
    if (state != ReelState::Slowdown || !isLate || Info().InFreespins() || reelGroup->ignoreInterval) return;
    CheckSevenReelEffect(reelIndex);
}

// Each seven is tried by itself, so a mix of both doesn't count, but wilds fit either. For
// reelIndex 2, reels 0 to 2 must match, and then reel 3 is held back.
void SlotMachine1040::CheckSevenReelEffect(int32 reelIndex) {
    if (HasOnlySevens(reelIndex + 1, SYMBOL_SEVEN_B) || HasOnlySevens(reelIndex + 1, SYMBOL_SEVEN_R))
        reelEffect->ShowWithDuration(kSevens, reelIndex + 1, sevenReelEffectDuration);
}

// While a reel is held back, only those stay lit that have what it waits for.
void SlotMachine1040::ReelEffectStarted(int32 presetIndex, int32 reelIndex, BaseReel& /*reel*/) {
    // SpinEndState reads this to know that the lights need resetting. A later effect in the same
    // spin replaces it.
    waitingReelEffectPresetIndex = presetIndex;
    const auto columns = MainMachine().Columns(Info().GetSyms());
    for (int32 reel = 0; reel < std::min(reelGroup->Column(), int32(columns.size())); ++reel) {
        const bool counts =
            presetIndex == kSevens || std::ranges::count(columns[size_t(reel)], SYMBOL_BONUS) > 0;
        // Held back on reel 3 for scatters, with stars on reels 0 and 2: those two and reel 3 are
        // lit, 1 and 4 are dark. For sevens, each reel before the held one counts, as
        // CheckSevenReelEffect has tested them.
        const bool isLit = reel == reelIndex || (reel < reelIndex && counts);
        lightShow->Light(reel).SetColor(isLit ? ReelColor::Idle : ReelColor::LightOff);
    }
}

bool SlotMachine1040::HasOnlySevens(int32 reels, const std::string& seven) const {
    const auto columns = MainMachine().Columns(Info().GetSyms());
    for (size_t reel = 0; reel < std::min(columns.size(), size_t(reels)); ++reel)
        for (const std::string& id : columns[reel])
            if (id != seven && id != SYMBOL_WILD) return false;
    // With no columns the loop finds nothing wrong, so an empty result has to be refused here.
    return !columns.empty();
}

}  // namespace slots::machine1040
