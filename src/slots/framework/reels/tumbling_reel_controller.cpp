/*
 * Takes the winning symbols out of a group's tumbling reels and leaves on each reel the flags that
 * describe what happened. The reels are looked up afresh in each call, so Initialize must have set
 * the group; until then the list is empty. RemoveSymbol clears the winners from their columns at
 * once, while copies from the pool stay in their places for a while to show them vanish.
 */
#include "slots/framework/reels/tumbling_reel_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/vertical_reel.h"

namespace slots {

void TumblingReelController::Initialize(ReelGroup& group, bool isTumbling) {
    reelGroup = group;
    for (ITumblingReel* reel : TumblingReels()) reel->isContinueTumbling = isTumbling;
}

std::vector<ITumblingReel*> TumblingReelController::TumblingReels() const {
    std::vector<ITumblingReel*> reels;
    // Reels of other kinds are left out, so an index into the result isn't always a column: if
    // column 2 of five doesn't tumble, entry 2 is column 3.
    for (int32 i = 0; reelGroup && i < reelGroup->Column(); ++i)
        if (const auto reel = dynamic_cast<ITumblingReel*>(reelGroup->GetReel(i).Get()))
            reels.push_back(reel);
    return reels;
}

void TumblingReelController::SetTumbling(bool active) {
    isSymbolHitTumbling = active;
    for (ITumblingReel* reel : TumblingReels()) reel->isSymbolHitTumblingAllReel = active;
}

void TumblingReelController::SetPlayMode(PlayMode playMode) {
    const bool skip = (skipDelayType == SkipDelayType::Turbo && playMode == PlayMode::Turbo) ||
                      (skipDelayType == SkipDelayType::FastAndTurbo && playMode != PlayMode::Normal);
    for (ITumblingReel* reel : TumblingReels()) reel->isSkipDelay = skip;
}

void TumblingReelController::RemoveSymbol(const std::vector<std::vector<int32>>& hitSymbolPositionList) {
    const std::vector<ITumblingReel*> reels = TumblingReels();
    if (hitSymbolPositionList.size() != reels.size())
        return engine::LogError(
            "[TumblingReelController] Defferent List Count : hitSymbolPositionList Count = {} / "
            "tumblingReelList Count = {}",
            hitSymbolPositionList.size(), reels.size());
    bool anythingFalls = false;
    for (size_t i = 0; i < reels.size(); ++i) {
        const std::vector<int32>& rows = hitSymbolPositionList[i];
        RemoveFrom(*reels[i], rows);
        reels[i]->hitSymbolPositonList = rows;
        reels[i]->isSymbolHitTumbling = !rows.empty();
        anythingFalls = anythingFalls || AnythingFalls(rows, reels[i]->GetVerticalReel().mainSymbolsLength);
    }
    // This needs a second pass, because a fall on the last reel has to be known to the first one
    // too.
    for (ITumblingReel* reel : reels) reel->isExistSymbolDropAnyReel = anythingFalls;
}

// The winners go back at once. Copies in their places show how they vanish.
void TumblingReelController::RemoveFrom(ITumblingReel& tumbling, const std::vector<int32>& rows) {
    VerticalReel& reel = tumbling.GetVerticalReel();
    const bool passBy = tumbling.GetStickySymbolHandleType() == TumblingReelStickySymbolHandleType::PassBy;
    std::vector<engine::Ref<Symbol>> hits;
    for (const int32 row : rows) {
        if (row < 0 || row >= reel.mainSymbolsLength || (passBy && reel.IsStickyMainSymbol(row))) continue;
        const engine::Ref<Symbol> hit = reel.GetMainSymbol(row);
        // When several rows give the same symbol, it gets one copy and is removed once.
        if (!hit || std::find(hits.begin(), hits.end(), hit) != hits.end()) continue;
        hits.push_back(hit);
        Symbol& copy = reel.symbolPool->Get(hit->symbolID, *hit->GetObject().Parent());
        copy.GetObject().SetSize(hit->GetObject().Size());
        copy.GetObject().SetLocalPosition(hit->GetObject().LocalPosition());
        copy.SetValue(hit->extraValue);
        copy.SetVisual(removeVisualType, removeVisualIndex);
        const engine::Ref<Symbol> gone = copy;
        // The callback keeps references of its own, as it runs only after the delay, when the pool
        // may be gone.
        const engine::Ref<SymbolPool> pool = reel.symbolPool;
        After(destorySymbolDelay, [gone, pool] {
            if (pool) pool->Return(gone);
        });
    }
    // This waits until the loop is over, so that every row is looked up in the unchanged column.
    for (const engine::Ref<Symbol>& hit : hits) reel.RemoveSymbol(hit, true);
}

// Whether a symbol that stays lies above a gap.
bool TumblingReelController::AnythingFalls(std::vector<int32> rows, int32 mainSymbolsLength) {
    if (rows.empty()) return false;
    // In a reel of 3, rows {1, 2} reach the top without a break, so nothing falls. {0} leaves rows
    // 1 and 2 above the gap, and {0, 2} leaves row 1 there, found by the difference of 2.
    std::sort(rows.begin(), rows.end());
    if (rows.back() != mainSymbolsLength - 1) return true;
    return std::adjacent_find(rows.begin(), rows.end(), [](int32 a, int32 b) { return b - a >= 2; }) !=
           rows.end();
}

}  // namespace slots
