/*
 * Lets a column of symbols fall where a plain reel scrolls. The state routines tell three cases
 * apart: a plain spin goes to the base reel, a tumbling spin drops the old column out and a new
 * one in, and a tumble after winners only fills the gaps. New symbols depend on the stop, so the
 * spin state ends by waiting for stopFlag before the slowdown state reads the strip. The drops
 * keep one Fall per symbol, move them frame by frame and raise the events. Symbols are ordered
 * from the lowest up, so rows count upwards too.
 */
#include "slots/framework/reels/kinds/tumbling_reel.h"

#include <algorithm>

#include "slots/framework/reels/symbol.h"

namespace slots {

// --- States. A tumble is a spin that only fills the gaps of the one before.

template <class Reel>
engine::Routine TumblingReel<Reel>::OnIdleState() {
    SetActiveSymbols();
    co_await Reel::OnIdleState();
    this->currentSpinDirection = -1;  // things fall downwards
}

template <class Reel>
engine::Routine TumblingReel<Reel>::OnWindState() {
    if (!isTumblingSpin && !isSymbolHitTumblingAllReel) co_await Reel::OnWindState();
}

template <class Reel>
engine::Routine TumblingReel<Reel>::OnSpinState() {
    if (!isTumblingSpin && !isSymbolHitTumblingAllReel) {
        co_await Reel::OnSpinState();
        co_return;
    }
    // After winners the column stays where it is, since its gaps are filled in the slowdown state.
    // isContinueTumbling asks for a drop out all the same, and it is cleared here so that it
    // counts for one spin.
    if (isTumblingSpin && (!isSymbolHitTumblingAllReel || isContinueTumbling)) {
        isContinueTumbling = false;
        co_await DropOut();
    }
    co_await WaitForStop();
}

template <class Reel>
engine::Routine TumblingReel<Reel>::OnSlowdownState() {
    if (isSymbolHitTumblingAllReel)
        co_await Fill();
    else if (isTumblingSpin)
        co_await DropIn();
    else
        co_await Reel::OnSlowdownState();
    this->PassStripCount = 0;
}

template <class Reel>
engine::Routine TumblingReel<Reel>::OnBounceState() {
    // Falling symbols bounce one by one as they land, so the reel as a whole must not bounce on
    // top of that.
    if (!isTumblingSpin && !isSymbolHitTumblingAllReel) co_await Reel::OnBounceState();
}

template <class Reel>
engine::Routine TumblingReel<Reel>::OnNudgeState() {
    // DropIn already adds NudgeCount to its stop, so the new column lands where a nudge would have
    // taken it.
    if (!isTumblingSpin) co_await Reel::OnNudgeState();
}

template <class Reel>
void TumblingReel<Reel>::SetStartSpintSymbolVisual() {
    if (!this->startFlag) return;
    const bool still = this->windDuration != 0 || isSymbolHitTumblingAllReel;
    this->SetVisualAllSymbols(still ? SymbolVisualType::Idle : SymbolVisualType::Spin,
                              this->defaultVisualIndex);
}

template <class Reel>
engine::Routine TumblingReel<Reel>::WaitForStop() {
    while (!this->stopFlag) co_await engine::NextFrame();
}

template <class Reel>
engine::Routine TumblingReel<Reel>::WaitTime(float seconds, bool skippable) {
    // The test comes before time is added, so a wait of 0 seconds still takes a frame, while a
    // skip that already holds takes none.
    for (float time = 0; time <= seconds && !(skippable && Skips()); co_await engine::NextFrame())
        time += this->GetSmoothDeltaTime();
}

// What a sticky symbol covers doesn't show through it, and the hidden rows don't fall through the window.
template <class Reel>
void TumblingReel<Reel>::SetActiveSymbols() {
    const bool covers = stickySymbolHandleType != TumblingReelStickySymbolHandleType::None;
    // With 3 shown rows and a half length of 1, a tumbling spin shows the indices 1 to 3 and hides
    // 0 and 4.
    const int32 lowest = this->SubSymbolsHalfLength(), end = lowest + this->ShownRows();
    for (int32 i = 0; i < int32(this->symbols.size()); ++i) {
        const bool hides =
            (isTumblingSpin && (i < lowest || i >= end)) || (covers && this->IsStickySymbol(i));
        this->symbols[size_t(i)]->GetObject().SetActive(!hides);
    }
}

// --- A whole column

template <class Reel>
engine::Routine TumblingReel<Reel>::DropOut() {
    this->SetVisualAllSymbols(dropOutSymbolVisualType, defaultTumblingVisualIndex);
    SetActiveSymbols();
    const int32 half = this->SubSymbolsHalfLength();
    // The distance is a whole column, the same for all symbols, so that the highest visible one
    // leaves the window too. With rows 100 high, 3 shown, a half length of 1 and the window's
    // bottom at 0, above is 350 and below is -100: the top symbol falls 450, from 250 to -200.
    const float above = this->CalculatePositionY(*this->GetSymbol(this->ShownRows() + half));
    const float below = this->ViewBottomPositionY() - this->RowHeight() * float(half);
    co_await DropSymbols(-std::abs(above - below), dropOutDuration, dropOutSymbolIntervalTime,
                         dropOutAnimationCurve, false, TumblingState::DropOut);
}

template <class Reel>
engine::Routine TumblingReel<Reel>::DropIn() {
    const int32 count = this->AllSymbolsLength();
    // Goes back by a whole column, so that the calls of Next below run up to the stop while they
    // exchange the symbols.
    this->reelStrip.Jump(this->stopIndexOnReelStrip + this->NudgeCount - count);
    for (int32 i = 0; i < count; ++i) this->Next(dropInSymbolVisualType, defaultTumblingVisualIndex);
    for (int32 i = 0; i < count; ++i)
        this->SetSymbolLocalPosition(
            *this->symbols[size_t(i)],
            this->ViewTopPositionY() + this->RowHeight() * float(i + this->SubSymbolsHalfLength()));
    SetActiveSymbols();
    co_await WaitTime(dropInDelay, true);
    // A reel with symbols of varying height works out its resting places here;
    // GetSymbolLocalPositionY relies on them just below.
    this->BeforeMoveStep();
    // Start and rest are both one row apart, so the lowest symbol's way fits all. With rows 100
    // high, a window from 0 to 300 and a half length of 1 it goes from 400 to -50, which is 450. A
    // dropInRelativeY of -0.3 makes that 480, and the bounce gives the 30 back.
    const float way =
        std::abs(this->CalculatePositionY(*this->symbols.front()) - this->GetSymbolLocalPositionY(0));
    co_await DropSymbols(this->InRows(dropInRelativeY) - way, dropInDuration, dropInSymbolIntervalTime,
                         dropInAnimationCurve, true, TumblingState::DropIn);
}

// Adds a step to wherever the symbol is now instead of setting a place on its path. StepOf has to
// move fall.time on and stop it at exactly duration, because the end is found by comparing for
// equality.
template <class Reel>
bool TumblingReel<Reel>::MoveSymbol(int32 index, Fall& fall, float duration, const engine::Easing& curve) {
    Symbol& symbol = *this->symbols.at(size_t(index));
    const float step = this->StepOf(fall.time, fall.distance, duration, curve);
    this->SetSymbolLocalPosition(symbol, this->CalculatePositionY(symbol) + step);
    return fall.time == duration;
}

template <class Reel>
void TumblingReel<Reel>::RaiseStart(int32 index, int32 first, TumblingState state) {
    // Hidden symbols raise nothing. For the first row the event of the whole drop comes before
    // that of the symbol.
    if (!this->IsMainSymbol(index)) return;
    if (index == first) onDropStart.Raise(state);
    onSymbolDropStart.Raise(*this, index - this->SubSymbolsHalfLength(), state);
}

template <class Reel>
void TumblingReel<Reel>::RaiseEnd(int32 index, int32 last, TumblingState state) {
    if (!this->IsMainSymbol(index)) return;
    if (index == last) onDropEnd.Raise(state);
    onSymbolDropEnd.Raise(*this, index - this->SubSymbolsHalfLength(), state);
}

template <class Reel>
engine::Routine TumblingReel<Reel>::DropSymbols(float distance, float duration, float interval,
                                                engine::Easing curve, bool bounce, TumblingState state) {
    const int32 half = this->SubSymbolsHalfLength();
    // Keeps the time span above zero for StepOf, even when the duration is set to 0.
    duration = std::max(duration, 0.00001f);
    std::vector<Fall> falls(this->symbols.size());
    float wait = 0;
    // Only main rows add to the wait. With 3 of them, a half length of 1 and an interval of 0.05
    // the waits are 0, 0.05, 0.1, 0.15 and 0.15. They don't decrease and all falls last equally
    // long, so the last symbol is the last to land, and its end can close the loop below.
    for (size_t i = 0; i < falls.size(); ++i) {
        if (this->IsMainSymbol(int32(i)) && !Skips()) wait += interval;
        falls[i] = {.wait = wait, .distance = distance};
    }
    for (float time = 0; !falls.back().ended; co_await engine::NextFrame()) {
        time += this->GetSmoothDeltaTime();
        for (int32 i = 0; i < int32(falls.size()); ++i) {
            Fall& fall = falls[size_t(i)];
            // Skips is asked again in each frame, so a forced stop in the middle of a drop
            // releases all waiting symbols at once. Their falls still take the full duration.
            if (fall.ended || (time < fall.wait && !Skips())) continue;
            if (!std::exchange(fall.started, true)) RaiseStart(i, half, state);
            fall.ended = MoveSymbol(i, fall, duration, curve);
            // A drop out ends here: its symbols neither bounce nor raise end events.
            if (!fall.ended || !bounce) continue;
            // Runs beside this loop, so the rows above go on falling while this symbol bounces.
            this->Start(BounceSymbol(this->symbols[size_t(i)], true));
            RaiseEnd(i, half + this->mainSymbolsLength - 1, state);
        }
    }
    // The last bounce has only just started, so the state must stay open for as long as it takes.
    if (bounce) co_await WaitTime(dropInBounceDuration, false);
}

template <class Reel>
engine::Routine TumblingReel<Reel>::BounceSymbol(engine::Ref<Symbol> symbol, bool dropIn) {
    symbol->SetVisual(SymbolVisualType::Appear, this->defaultVisualIndex);
    // The opposite of what was added to the fall, so the symbol ends on its row.
    const float way = -this->InRows(dropIn ? dropInRelativeY : dropFillRelativeY);
    const float duration = std::max(dropIn ? dropInBounceDuration : dropFillBounceDuration, 0.00001f);
    const engine::Easing curve = dropIn ? dropInBounceAnimationCurve : dropFillBounceAnimationCurve;
    // The symbol may be gone before its bounce is over, so the reference is tested in each frame.
    for (float time = 0; time != duration && symbol; co_await engine::NextFrame())
        this->SetSymbolLocalPosition(
            *symbol, this->CalculatePositionY(*symbol) + this->StepOf(time, way, duration, curve));
    this->SetBounceStateEndSymbolVisual();
}

// --- Gaps

template <class Reel>
engine::Routine TumblingReel<Reel>::Fill() {
    // Winners have been taken out of symbols by now, so the shortfall is the number of gaps.
    // Without gaps there is no delay and no drop.
    const int32 missing = this->AllSymbolsLength() - int32(this->symbols.size());
    if (missing == 0) co_return;
    const int32 firstNew = AddNewDropSymbol(missing);
    // Reordering has to come before SetActiveSymbols, which shows and hides by index.
    if (PassesBySticky()) ChangeSymbolDropIndex();
    SetActiveSymbols();
    co_await WaitTime(dropFillDelay, true);
    co_await DropFillSymbols(firstNew);
}

// Puts the symbols that the coming rows still lack above the window. The hidden ones up there are replaced as
// well. Answers the first new one's index.
template <class Reel>
int32 TumblingReel<Reel>::AddNewDropSymbol(int32 missing) {
    const int32 half = this->SubSymbolsHalfLength(), stop = this->stopIndexOnReelStrip + this->NudgeCount;
    std::vector<int32> rows;  // that aren't covered
    for (int32 row = 0; row < this->mainSymbolsLength + half; ++row)
        if (!PassesBySticky() || !this->IsStickyMainSymbol(row)) rows.push_back(row);

    // With 3 rows, a half length of 1, 5 symbols in all and 2 missing, 3 are kept and firstNew is
    // 2. Index 2 is the old hidden symbol above the window and is changed in place; 3 and 4 are
    // added. Without sticky symbols they show the rows 1, 2 and 3 of the result.
    const int32 kept = int32(this->symbols.size()), firstNew = half + this->ShownRows() - missing;
    const int32 count = this->AllSymbolsLength() - firstNew;
    for (int32 i = 0; i < count; ++i) {
        // Where a sticky symbol has taken a winner's place, something must still lie below it.
        const int32 free = int32(rows.size()) - count + i, row = free < 0 ? 0 : rows[size_t(free)];
        const ReelStripItem item = this->reelStrip.GetInfo(stop + row);
        const int32 index = firstNew + i, stripIndex = stop + row - this->mainSymbolsLength - half + 1;
        if (index < kept) {
            Symbol& symbol = this->ChangeSymbol(index, item.id);
            symbol.SetValue(item.value);
            this->OnSymbolAdded.Raise(symbol, stripIndex);
        } else {
            this->AddSymbol(stripIndex, item.id, item.value, false);
        }
        Symbol& added = *this->symbols[size_t(index)];
        this->FitToResult(added);
        this->SetSymbolLocalPosition(added, this->ViewTopPositionY() + this->RowHeight() * (float(i) + 0.5f));
    }
    // The loop reads the strip by index, so the strip itself still has to be moved to the stop.
    this->reelStrip.Jump(stop);
    this->BeforeMoveStep();
    return firstNew;
}

// What falls passes the sticky symbols by: those below them keep their rows, the others take the free ones in
// order.
template <class Reel>
void TumblingReel<Reel>::ChangeSymbolDropIndex() {
    // Entry i of slots is the new row of the i-th symbol left. With 4 rows, a winner in row 1 and
    // a sticky symbol in row 2, slots becomes 0, 2, 1, 3: the symbol from row 3 passes the sticky
    // one into row 1, and the new one takes row 3.
    const size_t rows = size_t(this->mainSymbolsLength), half = size_t(this->SubSymbolsHalfLength());
    std::vector<size_t> slots;
    for (int32 row = 0; slots.size() < rows; ++row) {
        size_t slot = size_t(row);
        if (!this->IsStickyMainSymbol(row) || row >= this->mainSymbolsLength) {
            // A winner's symbol is no longer in the list, so its row gets no entry. A sticky row
            // is not tested for this and keeps its entry.
            if (std::find(hitSymbolPositonList.begin(), hitSymbolPositonList.end(), row) !=
                hitSymbolPositonList.end())
                continue;
            slot = 0;
            while (std::find(slots.begin(), slots.end(), slot) != slots.end()) ++slot;
        }
        slots.push_back(slot);
    }
    const std::vector<engine::Ref<Symbol>> before = this->symbols;
    // Reads from a copy, as writing in place would overwrite references still to be moved.
    // Positions don't change here; each symbol later falls from where it is to the place of its
    // new index.
    for (size_t i = 0; i < rows; ++i) this->symbols.at(half + slots[i]) = before.at(half + i);
}

template <class Reel>
engine::Routine TumblingReel<Reel>::DropFillSymbols(int32 firstNew) {
    const int32 half = this->SubSymbolsHalfLength(), top = half + this->mainSymbolsLength - 1;
    const bool hit = !hitSymbolPositonList.empty();
    // Symbols below the lowest winner have nothing to fall into, so they are left out of the
    // loops.
    const int32 lowest =
        hit ? *std::min_element(hitSymbolPositonList.begin(), hitSymbolPositonList.end()) + half : 0;
    const float duration = std::max(dropFillDuration, 0.00001f);
    std::vector<Fall> falls(this->symbols.size());
    float wait = 0;
    for (int32 i = lowest; i < int32(falls.size()); ++i) {
        if (this->IsMainSymbol(i) && !Skips()) {
            if (hit) wait += dropFillSymbolIntervalTime;
            // With an interval of 0.05 and a dropNewFillDelay of 0.2, an old symbol waits 0.05,
            // the first new one above it 0.3, and the hidden one on top also 0.3.
            if (i == firstNew && isExistSymbolDropAnyReel) wait += dropNewFillDelay;
        }
        const float way =
            std::abs(this->CalculatePositionY(*this->symbols[size_t(i)]) - this->GetSymbolLocalPositionY(i));
        // Unlike in a whole column, each symbol has its own way, as the gaps below it differ.
        falls[size_t(i)] = {.wait = wait, .distance = this->InRows(dropFillRelativeY) - way};
    }
    for (float time = 0; !falls.back().ended; co_await engine::NextFrame()) {
        time += this->GetSmoothDeltaTime();
        for (int32 i = lowest; i < int32(falls.size()); ++i) {
            Fall& fall = falls[size_t(i)];
            if (fall.ended || (time < fall.wait && !Skips())) continue;
            // Old symbols raise events only if isExistSymbolDropAnyReel is set, new ones in either
            // case. Each group has its own first and last row.
            const bool isNew = i >= firstNew, tells = isNew || isExistSymbolDropAnyReel;
            const TumblingState state = isNew ? TumblingState::DropNewFill : TumblingState::DropFill;
            if (!std::exchange(fall.started, true) && tells) RaiseStart(i, isNew ? firstNew : lowest, state);
            fall.ended = MoveSymbol(i, fall, duration, dropFillAnimationCurve);
            if (!fall.ended) continue;
            if (hit) this->Start(BounceSymbol(this->symbols[size_t(i)], false));
            if (tells) RaiseEnd(i, isNew ? top : firstNew - 1, state);
        }
    }
    co_await WaitTime(dropFillBounceDuration, false);
}

// The member functions are defined in this source file, so a further base reel needs its own line
// here to link.
template class TumblingReel<VerticalReel>;
template class TumblingReel<VerticalMegaWaysReel>;

}  // namespace slots
