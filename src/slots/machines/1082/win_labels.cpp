/*
 * Puts amounts on winning symbols in two steps, so that they can be prepared before they are seen.
 * Place walks a fixed list of cells, gives each win the first listed cell that it hits, and counts
 * the labels used in placed. Show turns on just that many; Hide turns all labels off and sets the
 * count to zero. A Show after Hide therefore shows nothing until Place has run again.
 */
#include "slots/machines/1082/win_labels.h"

#include <set>

#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"

namespace slots::machine1082 {
namespace {

// From the middle outwards, and the last reel in the end: labels stand where players look.
constexpr SymbolPosition PRIORITY_LIST[] = {{2, 2}, {3, 2}, {3, 3}, {2, 3}, {1, 3}, {1, 2}, {1, 1}, {2, 1},
                                            {3, 1}, {4, 1}, {4, 2}, {4, 3}, {4, 4}, {3, 4}, {2, 4}, {1, 4},
                                            {0, 4}, {0, 3}, {0, 2}, {0, 1}, {0, 0}, {1, 0}, {2, 0}, {3, 0},
                                            {4, 0}, {5, 0}, {5, 1}, {5, 2}, {5, 3}, {5, 4}};

// A win may list fewer reels than the grid has; a reel beyond its list counts as not hit.
bool Hits(const WinInfo& win, SymbolPosition cell) {
    const size_t reel = size_t(cell.reelIndex);
    if (reel >= win.hitSymbolPositions.size()) return false;
    const std::vector<int32>& rows = win.hitSymbolPositions[reel];
    return std::find(rows.begin(), rows.end(), cell.mainIndex) != rows.end();
}

}  // namespace

void WinLabels1082::Place(const ReelGroup& reels, const SpinResult& result, float animationSpeed) {
    constexpr int64 kShortFrom = 100'000;
    placed = 0;
    std::set<const WinInfo*> labelled;
    for (const SymbolPosition cell : PRIORITY_LIST) {
        for (int32 i = 0; i < result.GetWinInfoCount(0) && placed < symbolWinText.size(); ++i) {
            const WinInfo* win = result.GetWinInfo(0, i);
            // A win that hits {2, 3} and {0, 0} gets its label on {2, 3}, the earlier entry in the
            // list, and the set then keeps it from a second one. Hits is tested first, so that a
            // win isn't marked as labelled at a cell it doesn't touch.
            if (!Hits(*win, cell) || !labelled.insert(win).second) continue;
            engine::Text& label = *symbolWinText[placed++];
            label.GetObject().SetWorldPosition(
                reels.GetReel(cell.reelIndex)->GetMainSymbolWoldPosition(cell.mainIndex));
            SetNumber(label, SlotMachineUtils::CurrencyExchange(win->oriCoins),
                      {.useKMB = true, .kMBOption = StringUtils::GeneralKMBOption(kShortFrom)});
            if (const auto ani = label.GetObject().Get<engine::Animator>()) ani->SetSpeed(animationSpeed);
        }
    }
}

void WinLabels1082::Show() {
    for (size_t i = 0; i < placed; ++i) symbolWinText[i]->GetObject().SetActive(true);
}

void WinLabels1082::Hide() {
    placed = 0;
    for (const engine::Ref<engine::Text>& label : symbolWinText) label->GetObject().SetActive(false);
}

}  // namespace slots::machine1082
