/*
 * Fills the small notice with the preset's number, counted from 1, its cheat and its symbols.
 */
#include "devtools/symbols/symbols_contents_mini_view.h"

namespace devtools {

void SymbolsContentsMiniView::Set(const SymbolsContentView& linkTarget, int32 presetIndex, int32 cheatkeyID) {
    presetText->SetNumber(presetIndex + 1);
    cheatIdText->SetNumber(cheatkeyID);
    const std::vector<slots::SlotPresetCheatkey> cheats = CheatKeys();
    const auto cheat = std::ranges::find(cheats, cheatkeyID, &slots::SlotPresetCheatkey::id);
    cheatNameText->Set(cheat == cheats.end() ? "None" : cheat->name);
    // Setup empties the cells, so it must come before the symbols are set.
    if (grid->Groups() != linkTarget.ReelGroups()) grid->Setup(linkTarget.ReelGroups());
    grid->SetReelsByPreset(linkTarget.PresetSymbols(presetIndex));
}

}  // namespace devtools
