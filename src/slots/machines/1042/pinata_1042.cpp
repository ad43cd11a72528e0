/*
 * Shows one joined piñata over its rectangle of cells and rolls prize texts through it. Cover
 * places it and Release frees it for reuse; in between, two text objects take turns on the strip,
 * with shown naming the one in view.
 */
#include "slots/machines/1042/pinata_1042.h"

#include "engine/anim/tween.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1042 {

void Pinata1042::Cover(const std::vector<int32>& cells, bool isSuper, bool immediately) {
    const std::optional<MergeSymbolInfo> info = LinkMerge1042::GetMergeSymbol(cells);
    // Cells that form no valid rectangle leave the piñata as it was.
    if (!info) return;
    covered = cells;
    const engine::Vec2 cell{1 / 5.f, 1 / 3.f};  // of the object around it
    // Anchors are fractions of the grid, measured from the bottom while rows count from the top.
    // Two rows from row 1 thus reach from 0 up to 2/3.
    const float left = float(info->column) * cell.x, top = 1 - float(info->row) * cell.y;
    GetObject().SetPlace({.anchor_min = {left, top - float(info->rows) * cell.y},
                          .anchor_max = {left + float(info->columns) * cell.x, top},
                          .position = {},
                          .size = {}});
    GetObject().SetActive(true);
    plain->SetActive(!isSuper);
    special->SetActive(isSuper);
    strip->SetScale(float(std::min(info->columns, 2)));
    Play(immediately ? "Rest" : "Join");
}

void Pinata1042::Release() {
    // The empty list is what marks this piñata as free.
    covered.clear();
    GetObject().SetActive(false);
}

engine::Routine Pinata1042::WaitForTouch(float autoCloseDuration) {
    // Cleared first, so that an earlier touch does not end this wait.
    isTouched = false;
    Play("Wait");
    co_await UntilOrAfter([&] { return isTouched; }, autoCloseDuration);
}

void Pinata1042::ShowPrize(const std::string& amount) {
    prizes[shown]->Set(amount);
    prizes[1 - shown]->Set("");
    Play("Prize");
}

engine::Routine Pinata1042::ReelNext(std::string amount) {
    const float height = strip->Size().y;
    // The old text is bound before the index flips, so the order of these two matters.
    engine::Text &old = *prizes[shown], &next = *prizes[shown = 1 - shown];
    next.Set(amount);
    // The new text starts one strip height away, then both move by that height together.
    Animate(next, engine::Tween::Y(height), {});
    Animate(old, engine::Tween::Y(-height), {.seconds = moveTime, .ease = engine::Ease::OutBack});
    Animate(next, engine::Tween::Y(0), {.seconds = moveTime, .ease = engine::Ease::OutBack});
    co_await engine::Seconds(moveTime);
}

}  // namespace slots::machine1042
