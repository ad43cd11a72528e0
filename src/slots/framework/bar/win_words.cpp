/*
 * Turns the wins of a spin into one short text. Wins on paylines are counted first: several give
 * their number, a single one gives its line, length and symbol, and with none the best win of any
 * kind is tried. The symbol is read from the reels as they stand at that moment, so the words have
 * to be made while the reels still hold the result of this spin.
 */
#include "slots/framework/bar/win_words.h"

#include "app/text/term.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/play/machine_wins.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {
namespace {

// The symbol that the line is made of: wild ones only stand in for it.
std::string HitSymbol(const ReelGroup& reels, const WinInfo& win) {
    // Keeps the last wild's name, so a line made of wild symbols alone still has one to tell.
    std::string name;
    // The win may list more or fewer columns than the group has reels; the smaller count keeps
    // both lookups in range.
    const size_t columns = std::min(size_t(reels.Column()), win.hitSymbolPositions.size());
    for (size_t reel = 0; reel < columns; ++reel) {
        for (const int32 row : win.hitSymbolPositions[reel]) {
            const engine::Ref<Symbol> symbol = reels.GetReel(int32(reel))->GetMainSymbol(row, true);
            const SymbolKind* kind = symbol ? symbol->Kind() : nullptr;
            if (!kind) continue;
            name = kind->letter.empty() ? kind->picture : kind->letter;
            // An emptied name makes the callers leave the symbol out.
            if (name.find('/') != std::string::npos) name.clear();  // a picture of an atlas
            if (!kind->wild) return name;
        }
    }
    return name;
}

// For a machine that pays by how many of a symbol there are: its best win, if that has one symbol only.
std::string WordsWithoutLines(const MachineWins& machine) {
    const SpinResult& result = machine.Info().GetSpinResult();
    const WinInfo* best = nullptr;
    for (int32 i = 0; i < result.GetWinInfoCount(0); ++i) {
        const WinInfo* win = result.GetWinInfo(0, i);
        if (!best || win->winCoins > best->winCoins) best = win;
    }
    // Among equal wins the first is kept, as only a higher one replaces it.
    if (!best || best->hitSymbolIdList.size() != 1) return {};
    const std::string symbol = HitSymbol(*machine.MainMachine().GetReelGroup(), *best);
    return symbol.empty() ? std::string() : fmt::format("{} × {}", best->paylineHitLength, symbol);
}

}  // namespace

std::string WinWords(const MachineWins& machine) {
    const SpinResult& result = machine.Info().GetSpinResult();
    const WinInfo* line = nullptr;
    int32 lines = 0;
    for (int32 i = 0; i < result.GetWinInfoCount(0); ++i) {
        const WinInfo* win = result.GetWinInfo(0, i);
        if (win->paylineIndex < 0 || win->feature != 0) continue;
        line = win;
        ++lines;
    }
    if (lines == 0) return WordsWithoutLines(machine);
    if (lines > 1) return app::FillTerm("slot_bar_lines", lines);
    const std::string text = app::FillTerm("slot_bar_line", line->paylineIndex + 1);
    const std::string symbol = HitSymbol(*machine.MainMachine().GetReelGroup(), *line);
    return symbol.empty() ? text : fmt::format("{} · {} × {}", text, line->paylineHitLength, symbol);
}

}  // namespace slots
