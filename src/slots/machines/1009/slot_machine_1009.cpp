/*
 * Lets dolphins cross the reels cell by cell, each cell they take off from becoming a wild. Cells
 * travel as bit masks: dolphinPos is built from the symbols of the result, while the extras hold a
 * mask of waiting dolphins in front and one path per dolphin behind it. A single entry in free
 * spins only holds dolphins as sticky symbols at spin start; two or more make SpinEndState play
 * the leaps, one dolphin after another. stickyPosBefore has to be cleared whenever the sticky
 * symbols are removed, or HoldDolphins would later skip those cells.
 */
#include "slots/machines/1009/slot_machine_1009.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/reel_strip_helper.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1009 {
namespace {

using engine::Ref;
using engine::Routine;
using engine::Seconds;
using engine::Vec2;

const std::string SYMBOL_ID_WILD = "10", SYMBOL_ID_DOLPHIN = "11";
constexpr float HIT_DURATION = 2;
// Ordered by Count from 1 without gaps, because ReadJumpAnimation picks entry Count - 1 and Jump
// uses the same index for its settings.
constexpr JumpAnimation jumpAnimations[] = {{1, 0.867f}, {2, 1.167f}, {3, 1.333f}, {4, 1.5f}, {5, 1.667f}};

}  // namespace

// --- States

void SlotMachine1009::StopSpin(const SpinData& spinData) {
    WriteDolphinPos(spinData.syms);
    SlotMachine::StopSpin(spinData);
}

Routine SlotMachine1009::SpinStartState() {
    if (Info().IsFreespin && Info().extras.size() == 1) HoldDolphins();
    co_await SlotMachine::SpinStartState();
}

// Below dolphins that wait lands something else, or they would be seen twice.
Routine SlotMachine1009::SpinPreStopState() {
    MainMachine().StripHelper().ReplaceStickySymbolWithRandom(*reelGroup, Info().GetSpinResult(), 1, 9);
    co_await SlotMachine::SpinPreStopState();
}

// One that lands more than its cells tells where the dolphins leap.
Routine SlotMachine1009::SpinEndState() {
    if (Info().extras.size() >= 2) {
        // HitDolphins takes all sticky symbols away, so no cell counts as held any longer.
        stickyPosBefore = 0;
        dolphinSound->Play();
        teacher->Play("Leap");
        std::vector<std::vector<SymbolPosition>> ways = HitDolphins();
        co_await Seconds(HIT_DURATION);
        // The last way is played first. Each way is trimmed only when its turn comes, so cells
        // that an earlier dolphin has just turned wild are passed over too.
        for (; !ways.empty(); ways.pop_back()) {
            std::vector<SymbolPosition>& way = ways.back();
            const auto isWild = [this](SymbolPosition cell) { return At(cell)->isWild; };
            // The first cell is the dolphin's own place and stays, wild or not. HitDolphins has
            // put it there, so begin() + 1 is valid even for an empty path.
            way.erase(std::remove_if(way.begin() + 1, way.end(), isWild), way.end());
            co_await MoveDolphin(way);
        }
        co_await Seconds(0.5);
        ClearPool();
    }
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1009::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    // Forgotten together with the symbols below, so that the next free spins hold their dolphins
    // afresh.
    stickyPosBefore = 0;
    MainMachine().GroupHelper().RemoveAllStickySymbols();
}

// --- Dolphins that wait

void SlotMachine1009::WriteDolphinPos(const std::vector<int32>& syms) {
    dolphinPos = 0;
    // Bit n stands for entry n of the symbols: dolphins at 3 and 7 give 8 + 128 = 136.
    for (size_t cell = 0; cell < syms.size(); ++cell)
        if (std::to_string(syms[cell]) == SYMBOL_ID_DOLPHIN) dolphinPos |= int64(1) << cell;
}

void SlotMachine1009::HoldDolphins() {
    // Only cells that were not held before are new. With 0110 held now and 0010 before, just 0100
    // is added.
    const int64 held = Info().extras.front(), added = held & ~std::exchange(stickyPosBefore, held);
    for (const SymbolPosition cell :
         SlotMachineUtils::ConvertBinaryPosAsSymbolPos(reelGroup->Column(), reelGroup->Row(), added)) {
        BaseReel& reel = *reelGroup->GetReel(cell.reelIndex);
        if (!reel.IsStickyMainSymbol(cell.mainIndex))
            reel.AddStickyMainSymbol(cell.mainIndex, SYMBOL_ID_DOLPHIN);
    }
}

// --- Leaps

Ref<Symbol> SlotMachine1009::At(SymbolPosition cell) const {
    return reelGroup->GetReel(cell.reelIndex)->GetMainSymbol(cell.mainIndex);
}

// Pairs each dolphin with its path by order: the first start cell gets extras[1], the second
// extras[2], and so on. In free spins, their end included, the starts come from the mask in front;
// otherwise from dolphinPos.
std::vector<std::vector<SymbolPosition>> SlotMachine1009::HitDolphins() {
    const int32 columns = reelGroup->Column(), rows = reelGroup->Row();
    const std::vector<int64>& extras = Info().extras;
    const bool isFree = Info().IsFreespin || Info().IsFreespinEnd;
    std::vector<std::vector<SymbolPosition>> ways;
    for (const SymbolPosition start :
         SlotMachineUtils::ConvertBinaryPosAsSymbolPos(columns, rows, isFree ? extras.front() : dolphinPos)) {
        // Starts without a path of their own are left out.
        if (ways.size() + 1 >= extras.size()) break;
        const int64 path = extras[ways.size() + 1];
        ways.push_back(SlotMachineUtils::ConvertBinaryPosAsSymbolPos(columns, rows, path));
        ways.back().insert(ways.back().begin(), start);
        // The reel itself needs a dolphin here before the sticky ones go, and the Hit visual below
        // is chosen by symbol id.
        reelGroup->GetReel(start.reelIndex)->ChangeMainSymbol(start.mainIndex, SYMBOL_ID_DOLPHIN);
    }
    MainMachine().GroupHelper().RemoveAllStickySymbols();
    MainMachine().GroupHelper().SetVisualSymbolsByID(SYMBOL_ID_DOLPHIN, SymbolVisualType::Hit, 0, true,
                                                     false);
    return ways;
}

JumpAnimation SlotMachine1009::ReadJumpAnimation(SymbolPosition from, SymbolPosition to) const {
    // The last leap ends one reel beyond the edge: from reel 1 out of five columns it spans 5 - 1
    // = 4 reels and takes 1.5 seconds. Distances below 1 or above 5 use the nearest entry.
    const int32 reels = std::clamp(to.reelIndex - from.reelIndex, 1, int32(std::size(jumpAnimations)));
    return jumpAnimations[reels - 1];
}

Routine SlotMachine1009::MoveDolphin(std::vector<SymbolPosition> way) {
    MainMachine().GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
    for (size_t i = 0; i < way.size(); ++i) {
        const SymbolPosition here = way[i];
        const bool leaves = i + 1 == way.size();
        const SymbolPosition next = leaves ? SymbolPosition{reelGroup->Column(), 0} : way[i + 1];
        const int32 last = reelGroup->Column() - 1;
        // One reel's width past the last reel, at the height of this row: with reels at x 300 and
        // 400 the dolphin leaves towards 500.
        const Vec2 beyond = reelGroup->GetSymbolPos(last, here.mainIndex) * 2 -
                            reelGroup->GetSymbolPos(last - 1, here.mainIndex);
        splashSound->Play();
        // Jump only launches the dolphin and is back at the end of the frame. HitWild then waits
        // out the leap, so the next one starts when this one is over.
        co_await Jump(reelGroup->GetSymbolPos(here.reelIndex, here.mainIndex),
                      leaves ? beyond : reelGroup->GetSymbolPos(next.reelIndex, next.mainIndex),
                      ReadJumpAnimation(here, next));
        co_await HitWild(here.reelIndex, here.mainIndex, ReadJumpAnimation(here, next));
        co_await engine::NextFrame();
    }
}

Routine SlotMachine1009::Jump(Vec2 positionFrom, Vec2 positionTo, JumpAnimation jump) {
    const DolphinJumpSetting setting = dolphinJumpSettings->GetValue(jump.Count - 1);
    // The delays are part of the leap: 1.5 seconds with 0.2 before and 0.1 after leave 1.2 in the
    // air. The lower bound keeps the flight positive when the delays use up the whole duration.
    const float flight = std::max(0.05f, jump.Duration - setting.preDelay - setting.postDelay);
    const Ref<engine::Object> dolphin =
        dolphins->Fly(positionFrom, positionTo, {.delay = setting.preDelay, .duration = flight},
                      [this, positionTo] { Splash(positionTo); });
    if (dolphin)
        if (const auto body = dolphin->GetBelow<engine::Animator>()) body->Play("Leap");
    Splash(positionFrom);
    co_await engine::EndOfFrame();
}

void SlotMachine1009::Splash(Vec2 place) {
    engine::Object& splash = engine::World::Get().pools.Take(*splashRef, *splashes);
    activeSplashes.push_back(splash);
    splash.SetActive(true);
    splash.SetWorldPosition(place);
    splash.GetBelow<engine::Animator>()->Play("In");
}

// The wild grows while the dolphin is in the air.
Routine SlotMachine1009::HitWild(int32 reel, int32 mainSymbolIndex, JumpAnimation jump) {
    const Ref<Symbol> old = At({reel, mainSymbolIndex});
    // A cell that is wild already keeps its symbol, but the wait below still applies, for the
    // dolphin is in the air all the same.
    if (!old->isWild) {
        Symbol& wild = reelGroup->GetReel(reel)->ChangeMainSymbol(mainSymbolIndex, SYMBOL_ID_WILD);
        wild.GetObject().SetScale(0.2f);
        Animate(wild, engine::Tween::Scale(1), {.seconds = 0.395, .ease = engine::Ease::OutBack});
    }
    co_await Seconds(jump.Duration);
}

// The list is emptied before the splashes go back to the pool, so none can be returned twice.
void SlotMachine1009::ClearPool() {
    dolphins->StopAll();
    for (const Ref<engine::Object>& splash : std::exchange(activeSplashes, {}))
        if (splash) engine::World::Get().pools.Return(*splash);
}

}  // namespace slots::machine1009
