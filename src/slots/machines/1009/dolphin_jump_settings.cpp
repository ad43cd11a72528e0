/*
 * Holds the settings for jumps of different widths, and adds test actions that make the dolphin
 * jump by hand. The actions build a way over the reels and give it to the machine's MoveDolphin.
 * The machine also starts the resulting routines, so it must be found above this object before an
 * action is used.
 */
#include "slots/machines/1009/dolphin_jump_settings.h"

#include "engine/data/random.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/machines/1009/slot_machine_1009.h"

namespace slots::machine1009 {

void DolphinJumpSettings::OnCreated() {
    TestAction::OnCreated();
    slotMachine = GetObject().GetAbove<SlotMachine1009>();
    category = "Dolphins";
    // The actions capture this component, and the loop below copies its number into each action.
    actions.push_back({"reset", category, "Wilds away", "", [this] { Reset(); }});
    for (int32 reels = 1; reels < 5; ++reels)
        actions.push_back({fmt::format("jump{}", reels), category, fmt::format("Jumps over {}", reels), "",
                           [this, reels] { Jump(reels); }});
    actions.push_back({"jump5", category, "Out at once", "", [this] { Jump5(1); }});
    actions.push_back(
        {"skip", category, "Past wilds, or through them", "", [this] { skipWildToggle = !skipWildToggle; }});
}

DolphinJumpSetting DolphinJumpSettings::GetValue(int32 index) const {
    // An index past the end, or a negative one, which turns into a huge number, gets the default
    // setting.
    return size_t(index) < values.size() ? values[size_t(index)] : DolphinJumpSetting();
}

void DolphinJumpSettings::Reset() {
    slotMachine->ClearPool();
    const ReelGroup& reels = *slotMachine->MainReelGroup();
    // Only wilds are replaced, each by a symbol with a random ID; the others stay.
    for (int32 column = 0; column < reels.Column(); ++column)
        for (int32 row = 0; row < reels.Row(); ++row)
            if (reels.GetReel(column)->GetMainSymbol(row)->isWild)
                reels.GetReel(column)->ChangeMainSymbol(row, std::to_string(engine::RandomInteger(1, 10)));
}

void DolphinJumpSettings::Jump(int32 offset) { slotMachine->Start(JumpCoroutine(offset)); }

void DolphinJumpSettings::Jump5(int32 mainIndexOffset) {
    slotMachine->Start(Jump5Coroutine(mainIndexOffset));
}

engine::Routine DolphinJumpSettings::JumpCoroutine(int32 reelIncrement) const {
    const ReelGroup& reels = *slotMachine->MainReelGroup();
    std::vector<SymbolPosition> way;
    int32 row = int32(engine::RandomInteger(0, reels.Row()));
    // With five columns, an increment of 2 visits columns 0, 2 and 4, and one of 3 visits 0 and 3.
    // It has to be above zero, or the loop would not move on.
    for (int32 column = 0; column < reels.Column(); column += reelIncrement) {
        // The first column is never left out, so the way has at least one position.
        const bool isPassed =
            skipWildToggle && column > 0 && reels.GetReel(column)->GetMainSymbol(row)->isWild;
        if (!isPassed) way.push_back({column, row});
        // The row wanders at random but stays within the reel. It also moves on after a column
        // that was left out.
        row = std::clamp(row + int32(engine::RandomInteger(-1, 2)), 0, reels.Row() - 1);
    }
    return slotMachine->MoveDolphin(way);
}

engine::Routine DolphinJumpSettings::Jump5Coroutine(int32 mainIndex) const {
    // A way of a single position, on the first reel.
    return slotMachine->MoveDolphin({{0, mainIndex}});
}

}  // namespace slots::machine1009
