/*
 * Keeps one long wild for each place in longWilds and its timed move in moves, and leads both
 * through a free spin. SpinStart sends the wilds off, SpinPreStop delays the reels behind them,
 * and OnSlowdownEnd brings them in as their reels come to rest. SpinStop then puts in at once
 * whatever is missing or still on its way, so that SpinEnd can turn the tags. Which places take
 * part, and with which multiple, is read from the machine's info.
 */
#include "slots/machines/1090/freespin_feature_1090.h"

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1090 {

using engine::Routine;
using engine::Seconds;

void FreespinFeature1090::Initialize(const SlotMachineInfo1090& machineInfo, engine::Ref<ReelGroup> reels) {
    info = &machineInfo;
    reelGroup = std::move(reels);
}

// Place 0 is reel 1, so the first reel has no place.
BaseReel& FreespinFeature1090::ReelAt(size_t place) const { return *reelGroup->GetReel(int32(place) + 1); }

// --- The feature

Routine FreespinFeature1090::Setup(bool isEnter) {
    // Runs only for who comes back: the wilds stand there at once, without a sound, and their tags
    // are turned already.
    for (size_t place = 0; isEnter && place < COUNT; ++place) {
        if (!info->isInitWildReels[place]) continue;
        IntroLongWild(place, "Rest");
        ActiveMultiple(place, "Shown");
    }
    co_await Seconds(setupDelayTime);
}

void FreespinFeature1090::Unsetup() {
    for (size_t place = 0; place < COUNT; ++place) Remove(place);
}

// --- A spin

void FreespinFeature1090::SpinStart() {
    for (size_t place = 0; place < COUNT; ++place)
        if (longWilds[place]) moves[place].Restart(*this, OutroLongWild(place));
}

// The reel after a giraffe's gives her time to stretch.
void FreespinFeature1090::SpinPreStop() {
    for (size_t place = 0; place < COUNT; ++place)
        if (info->isInitWildReels[place])
            reelGroup->SetExtraStopDelayTime(int32(place) + 2, info->isFirstInitWildReels[place]
                                                                   ? firstInitWildReelSpinStopDelay
                                                                   : initWildReelSpinStopDelay);
}

void FreespinFeature1090::OnSlowdownEnd(int32 reelIndex, bool isForceStop) {
    // Reel 0 gives -1, which becomes a huge number as size_t and fails the check against COUNT.
    const size_t place = size_t(reelIndex - 1);
    if (place >= COUNT || !info->isInitWildReels[place]) return;
    // A wild with a running move is still ducking, so it is brought in anew below.
    if (longWilds[place] && !moves[place].Running()) return;  // she has stayed
    if (info->isFirstInitWildReels[place])
        moves[place].Restart(*this, FirstInitWildReel(place, isForceStop));
    else
        IntroLongWild(place, "Intro");
}

void FreespinFeature1090::SpinStop() {
    for (size_t place = 0; place < COUNT; ++place)
        if (info->isInitWildReels[place] && (!longWilds[place] || moves[place].Running()))
            IntroLongWild(place, "Intro");
}

Routine FreespinFeature1090::SpinEnd(bool immediately) {
    for (size_t place = 0; place < COUNT; ++place) {
        if (!longWilds[place]) continue;
        // Places without a wild cost no time. With the default of 0.35 seconds, two wilds turn at
        // 0.35 and 0.7, and the routine ends at 1.05.
        if (!immediately) co_await Seconds(activeMultipleDelayTime);
        ActiveMultiple(place, immediately ? "Shown" : "Flip");
    }
    if (!immediately) co_await Seconds(activeMultipleDelayTime);
}

// --- One giraffe

Routine FreespinFeature1090::FirstInitWildReel(size_t place, bool isForceStop) {
    if (!isForceStop) co_await Seconds(initScatterAppearDelayTime);
    IntroLongWild(place, isForceStop ? "Intro" : "First");
}

// One symbol lies on all rows; it reaches up from the lowest one.
void FreespinFeature1090::IntroLongWild(size_t place, const char* clip) {
    // Clears the place first, so that a wild which is still there doesn't end up under the new
    // one.
    Remove(place);
    BaseReel& reel = ReelAt(place);
    const int32 multiple = info->wildMultipleByReels[place];
    constexpr int32 kLow = 30, kMiddle = 31, kHigh = 32;
    // The grade only picks which of the three symbols is made; the text on it shows the exact
    // multiple.
    const WildGrade grade = GetWildGrade(multiple);
    Symbol& wild = reel.CreateSymbol(std::to_string(grade == WildGrade::Low      ? kLow
                                                    : grade == WildGrade::Middle ? kMiddle
                                                                                 : kHigh));
    const engine::Vec2 foot = reel.GetMainSymbolWoldPosition(0);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) reel.AddStickyMainSymbol(row, wild, foot);
    wild.AddSubstituteVisual({SymbolVisualType::Idle, 0}, {SymbolVisualType::Sticky, 0});
    wild.GetObject().Find("multiple")->Get<engine::Text>()->Set(fmt::format("×{}", multiple));
    wild.GetObject().GetBelow<engine::Animator>()->Play(clip);
    longWilds[place] = wild;
    // Compared as string_view, because == on two char pointers would compare addresses and not the
    // text.
    if (clip != std::string_view("Rest"))
        SoundSystem::PlayEffect(clip == std::string_view("First") ? "slot_1090_stretch" : "slot_1090_up");
}

Routine FreespinFeature1090::OutroLongWild(size_t place) {
    longWilds[place]->GetObject().GetBelow<engine::Animator>()->Play("Outro");
    co_await Seconds(outroTime);
    Remove(place);
}

void FreespinFeature1090::Remove(size_t place) {
    // Without this, an intro or outro that still waits would go on later and change a place that
    // has been cleared.
    moves[place].Stop();
    // The reference is emptied in the same step, so calling this for an empty place leaves the
    // reel alone.
    if (std::exchange(longWilds[place], nullptr)) ReelAt(place).RemoveAllStickySymbols(true);
}

void FreespinFeature1090::ActiveMultiple(size_t place, const char* clip) {
    // Needs a wild at this place: Setup has just made it, and SpinEnd skips the places without
    // one.
    longWilds[place]->GetObject().Find("tag")->Get<engine::Animator>()->Play(clip);
    if (clip == std::string_view("Flip")) SoundSystem::PlayEffect("slot_1090_pop");
}

}  // namespace slots::machine1090
