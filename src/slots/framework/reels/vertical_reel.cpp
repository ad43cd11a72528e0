/*
 * Scrolls a column of symbols through a strip and brings it to rest on the wanted stop. Each state
 * of a spin is a routine, and the moving ones share one step: MoveSymbols shifts the column, then
 * SwapSymbolsInInvalidArea replaces symbols past the edge by new ones at the other end. The lowest
 * symbol is at the front of the list and the highest at the back. Positions are measured from the
 * column's middle, and settings in rows become distances through InRows.
 */
#include "slots/framework/reels/vertical_reel.h"

#include "engine/core/world.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

constexpr float kSharpUpTo = 4, kBlurredFrom = 8;  // rows a second: the eye can follow, and can't any more

}  // namespace

void VerticalReel::StartSpin() {
    BaseReel::StartSpin();
    SetStartSpintSymbolVisual();
}

void VerticalReel::ForceSpinToIdle() {
    if (CurrentState() != ReelState::Spin) return;
    InterrupState(ReelState::Idle);
    StopSpin(StopIndexOnReelStrip(), NudgeCount, 0);
}

// --- Where symbols lie

void VerticalReel::OnInitialize() {
    SetValidArea();
    reservedSymbolSize = symbolSize;
    SetSymbolDefaultPosition();
}

void VerticalReel::SetValidArea() {
    // With 5 symbols of height 100, the valid area ends at 250 and -250, and the outermost places
    // lie at 200 and -200. A symbol can thus go half a cell past its place before it is swapped.
    validTopPositionY = symbolSize.y * float(AllSymbolsLength()) / 2;
    validBottomPositionY = -validTopPositionY;
    baseTopPositionY = validTopPositionY - symbolSize.y / 2;
    baseBottomPositionY = -baseTopPositionY;
}

float VerticalReel::GetSymbolLocalPositionY(int32 index) const {
    return baseBottomPositionY + symbolSize.y * float(index);
}

float VerticalReel::CalculatePositionY(const Symbol& symbol) const { return symbol.reelPosition; }

void VerticalReel::SetSymbolLocalPosition(Symbol& symbol, float y) {
    symbol.reelPosition = y;
    symbol.GetObject().SetLocalPosition({symbolPosOffset.x, symbolPosOffset.y + y});
}

void VerticalReel::TakePlace(Symbol& symbol, const Symbol& former) {
    SetSymbolLocalPosition(symbol, CalculatePositionY(former));
}

void VerticalReel::SetSymbolDefaultPosition() {
    for (size_t i = 0; i < symbols.size(); ++i)
        SetSymbolLocalPosition(*symbols[i], GetSymbolLocalPositionY(int32(i)));
}

void VerticalReel::SetSymbolSize(engine::Vec2 size) {
    // During a spin the size is only noted, since a new cell height would shift the edges and
    // distances under a running move.
    reservedSymbolSize = size;
    if (!IsInitialize()) symbolSize = size;
    if (CurrentState() == ReelState::Idle) ApplyReservedSize();  // before it is drawn
}

void VerticalReel::ApplyReservedSize() {
    if (reservedSymbolSize == symbolSize) return;
    symbolSize = reservedSymbolSize;
    for (const engine::Ref<Symbol>& symbol : symbols) symbol->GetObject().SetSize(symbolSize);
    SetValidArea();
    SetSymbolDefaultPosition();
    // Sticky symbols copy the places of the column's symbols, so those must have been set before.
    for (const auto& [index, symbol] : stickySymbols) {
        symbol->GetObject().SetSize(symbolSize);
        symbol->GetObject().SetWorldPosition(symbols.at(size_t(index))->GetObject().WorldPosition());
    }
}

// --- The states of a spin

engine::Routine VerticalReel::OnIdleState() {
    SetBlur(0);
    SetSymbolDefaultPosition();
    while (!startFlag) {
        ApplyReservedSize();
        co_await engine::NextFrame();
    }
    // The direction is read once on leaving idle, so a change of reverse during a spin counts from
    // the next one.
    currentSpinDirection = reverse ? 1 : -1;
}

engine::Routine VerticalReel::OnWindState() {
    if (skipSpin || windDuration == 0) co_return;
    co_await MoveReel(InRows(windRelativeY) * float(-currentSpinDirection), windDuration, windAnimationCurve);
}

engine::Routine VerticalReel::OnSpinState() {
    swapSymbolIntervalForSpinStop = 0;
    // A skipped spin stands still until it may stop. If expirationTimeOfSkipSpin runs out first,
    // the reel spins normally after all; 0 or less sets practically no limit.
    if (skipSpin) {
        const float longest =
            expirationTimeOfSkipSpin > 0 ? expirationTimeOfSkipSpin : std::numeric_limits<float>::max();
        for (float time = 0; time < longest; time += engine::World::Get().clock.GameStep()) {
            if (stopFlag && !keepSpinning) co_return;
            co_await engine::NextFrame();
        }
    }
    SetSpinStateStartSymbolVisual();
    // It ends just after a symbol came in, so that the column stands close to its places.
    for (float time = 0;; co_await engine::NextFrame()) {
        float speed = CalculateSpinSpeed(currentSpinDirection, InRows(GetSpinSpeed()));
        if (GetUseAcceleration()) {
            time += GetDeltaTime();
            const float longest = GetAccelerationTime();
            speed *= GetSpinAccelerationCurve().At(longest > 0 ? std::min(time / longest, 1.f) : 1);
        }
        // The reel moves at most one cell a frame: at 15 rows a second and height 100, a frame of
        // 0.1 seconds would give 150 and is cut to 100.
        const float step = std::clamp(speed * GetSmoothDeltaTime(), -symbolSize.y, symbolSize.y);
        MoveSymbols(step);
        const bool swapped =
            SwapSymbolsInInvalidArea(currentSpinDirection, SymbolVisualType::Spin, defaultVisualIndex);
        if (!stopFlag || keepSpinning) continue;
        if (swapped) co_return;
        // The wait for the next swap is counted here and taken off the slowdown's duration, so
        // that it doesn't lengthen the stop.
        swapSymbolIntervalForSpinStop += GetDeltaTime();
    }
}

engine::Routine VerticalReel::OnSlowdownState() {
    SetSlowDownStateStartSymbolVisual();
    // All symbols, and those to be passed, leave on the way. The strip begins as many items before the stop.
    const bool down = currentSpinDirection < 0;
    const int32 stop = stopIndexOnReelStrip + NudgeCount, way = AllSymbolsLength() + PassStripCount;
    // The jump comes before the move, whose swaps go on from there. With 5 symbols, none to pass
    // and a stop at 20, a downward spin jumps to 15.
    reelStrip.Jump(down ? stop - way : stop + way);
    // The way starts where the symbol stands now, which makes up for what the spin left over.
    // Downwards, with 5 symbols of height 100, it leads from about 200 to -300, one cell below the
    // lowest place; a slowdownRelativeY of -0.3 adds 30 more.
    const float from = CalculatePositionY(GetLastSymbol(currentSpinDirection));
    const float to = GetSymbolLocalPositionY(down ? -(PassStripCount + 1) : way);
    co_await MoveReel(to - from + InRows(slowdownRelativeY) * float(-currentSpinDirection),
                      slowdownDuration - overTime - swapSymbolIntervalForSpinStop, slowdownAnimationCurve,
                      swapVisualOnSlowdown);
    PassStripCount = 0;
    SetSlowDownStateEndSymbolVisual();
}

engine::Routine VerticalReel::OnBounceState() {
    // This is the exact opposite of what the slowdown added: for -0.3, height 100 and a downward
    // spin, 30 upwards.
    co_await MoveReel(InRows(slowdownRelativeY) * float(currentSpinDirection), bounceDuration,
                      bounceAnimationCurve, swapVisualOnBounce);
    SetBounceStateEndSymbolVisual();
}

engine::Routine VerticalReel::OnNudgeState() {
    const int32 rows = std::abs(NudgeCount);
    const int32 steps = nudgeMovingAtOnce ? std::min(rows, 1) : rows;
    // A NudgeCount of -2 gives two moves of one row down, or a single one of two rows when moving
    // at once; 0 gives neither a move nor a wait. The slowdown has aimed at the stop plus
    // NudgeCount, and this takes the difference back.
    const float distance = RowHeight() * float(nudgeMovingAtOnce ? NudgeCount : NudgeCount < 0 ? -1 : 1);
    for (int32 i = 0; i < steps; ++i) {
        if (nudgeInterval > 0) co_await engine::Seconds(nudgeInterval);
        co_await MoveReel(distance, nudgeDuration, nudgeCurve);
    }
}

engine::Routine VerticalReel::OnStopState() { co_await engine::NextFrame(); }

// --- Motion

engine::Routine VerticalReel::MoveReel(float movePos, float duration, engine::Easing curve,
                                       SymbolVisualType swapVisualType) {
    if (duration <= 0) duration = -1;  // at once, also after a frame that was longer than all of it
    // StepOf sets time to exactly duration at the end, so the comparison is reliable. A duration
    // of 0 would end the loop before its first step, hence the -1.
    for (float time = 0; time != duration; co_await engine::NextFrame()) {
        BeforeMoveStep();
        const float step = StepOf(time, movePos, duration, curve);
        MoveSymbols(step);
        // The sign of the step decides, not the direction of the spin, as a nudge or a bounce may
        // go the other way.
        SwapSymbolsInInvalidArea(step < 0 ? -1 : 1, swapVisualType, defaultVisualIndex);
    }
}

float VerticalReel::StepOf(float& time, float relativePosY, float duration,
                           const engine::Easing& curve) const {
    const float length = duration > 0 ? duration : 0.00001f;
    const float before = curve.At(time / length);
    time = std::clamp(time + GetSmoothDeltaTime(), 0.f, length);
    const float after = curve.At(time / length);
    if (time >= length) time = duration;
    // The steps add up to the whole curve however the frames fall. On a linear curve over 0.5
    // seconds and -100 in all, a first frame of 0.1 seconds moves by -20.
    return (after - before) * relativePosY;
}

void VerticalReel::MoveSymbols(float step) {
    deltaSpeed = step;
    const float time = GetSmoothDeltaTime();
    const float speed = time > 0 ? std::abs(step) / InRows(time) : 0;
    // Moving by 10 in 1/60 second at height 100 is 6 rows a second, and (6 - 4) / (8 - 4) gives
    // half the blur.
    SetBlur(std::clamp((speed - kSharpUpTo) / (kBlurredFrom - kSharpUpTo), 0.f, 1.f));
    for (const engine::Ref<Symbol>& symbol : symbols)
        SetSymbolLocalPosition(*symbol, CalculatePositionY(*symbol) + step);
}

void VerticalReel::SetBlur(float share) {
    if (std::exchange(blur, share) == share) return;
    for (const engine::Ref<Symbol>& symbol : symbols)
        if (symbol->Face()) symbol->Face()->SetBlur(share);
}

void VerticalReel::Fit(Symbol& symbol) const {
    BaseReel::Fit(symbol);
    // SetBlur does nothing while the share stays the same, so a symbol fitted in mid-spin has to
    // get it here.
    if (symbol.Face()) symbol.Face()->SetBlur(blur);
}

Symbol& VerticalReel::GetFirstSymbol(int32 spinDirection) const {
    return spinDirection > 0 ? *symbols.back() : *symbols.front();
}

bool VerticalReel::IsSymbolInValidArea(const Symbol& symbol, int32 spinDirection) const {
    const float y = CalculatePositionY(symbol);
    return spinDirection > 0 ? y <= validTopPositionY : y >= validBottomPositionY;
}

bool VerticalReel::SwapSymbolsInInvalidArea(int32 spinDirection, SymbolVisualType visualType,
                                            int32 visualIndex) {
    bool swapped = false;
    // One step may be longer than a cell: a nudge of three rows at once puts three symbols past
    // the edge.
    while (!IsSymbolInValidArea(GetFirstSymbol(spinDirection), spinDirection)) {
        if (spinDirection < 0)
            Next(visualType, visualIndex);
        else
            Prev(visualType, visualIndex);
        swapped = true;
    }
    return swapped;
}

// A new symbol takes its place from its neighbour, so the distances stay exact however long the frames are.
void VerticalReel::Next(SymbolVisualType visualType, int32 visualIndex) {
    BaseReel::Next();
    Symbol& added = *symbols.back();
    SetSymbolLocalPosition(added, CalculatePositionY(*symbols[symbols.size() - 2]) + symbolSize.y);
    added.SetVisual(visualType, visualIndex);
}

void VerticalReel::Prev(SymbolVisualType visualType, int32 visualIndex) {
    BaseReel::Prev();
    Symbol& added = *symbols.front();
    SetSymbolLocalPosition(added, CalculatePositionY(*symbols[1]) - symbolSize.y);
    added.SetVisual(visualType, visualIndex);
}

float VerticalReel::CalculateSpinSpeed(int32 spinDirection, float speed) const {
    return spinDirection > 0 ? std::abs(speed) : -std::abs(speed);
}

float VerticalReel::GetSpinSpeed() const {
    return Overrides(OverrideSpinType::Speed) ? overrideSpinData->spinSpeed : spinSpeed;
}

bool VerticalReel::GetUseAcceleration() const {
    // An override time of 0 counts as not given. The override can turn acceleration on for a reel
    // without it, but not off.
    return (Overrides(OverrideSpinType::Accel) && overrideSpinData->accelerationTime != 0) || useAcceleration;
}

float VerticalReel::GetAccelerationTime() const {
    return Overrides(OverrideSpinType::Accel) && overrideSpinData->accelerationTime != 0
               ? overrideSpinData->accelerationTime
               : accelerationTime;
}

const engine::Easing& VerticalReel::GetSpinAccelerationCurve() const {
    return Overrides(OverrideSpinType::Curve) ? overrideSpinData->accelerationAnimationCurve
                                              : accelerationAnimationCurve;
}

// --- Looks

void VerticalReel::SetStartSpintSymbolVisual() {
    if (!startFlag) return;
    // With a wind, the spin look is left to the spin state. Without one, a skipped spin keeps the
    // looks it has.
    if (windDuration != 0)
        SetVisualAllSymbols(SymbolVisualType::Idle, defaultVisualIndex);
    else if (!skipSpin)
        SetVisualAllSymbols(SymbolVisualType::Spin, defaultVisualIndex);
}

void VerticalReel::SetSpinStateStartSymbolVisual() {
    if (useVisualSpinStart) SetVisualAllSymbols(SymbolVisualType::Spin, defaultVisualIndex);
}

void VerticalReel::SetSlowDownStateStartSymbolVisual() {
    if (useVisualSlowdownStart) SetVisualAllSymbols(SymbolVisualType::Idle, defaultVisualIndex);
}

void VerticalReel::SetSlowDownStateEndSymbolVisual() {
    if (useVisualSlowdownEnd) SetVisualAllMainSymbols(SymbolVisualType::Appear, defaultVisualIndex);
}

void VerticalReel::SetBounceStateEndSymbolVisual() {
    if (useVisualBounceEnd) SetVisualAllSymbols(SymbolVisualType::Stop, defaultVisualIndex);
}

void VerticalReel::SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex,
                                           bool includeStickySymbol, const VisualTypes& exceptTypes) {
    // With 3 main rows, a limit of 2 changes rows 0 and 1, and a limit of 5 changes all 3.
    const int32 rows = validMainSymbolLengthForVisualChange < 0
                           ? mainSymbolsLength
                           : std::min(mainSymbolsLength, validMainSymbolLengthForVisualChange);
    SetVisualSymbols(0, rows, visualType, visualIndex, true, includeStickySymbol, exceptTypes);
}

}  // namespace slots
