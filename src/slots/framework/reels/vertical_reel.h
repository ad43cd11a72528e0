#pragma once

#include <memory>

#include "engine/anim/ease.h"
#include "slots/framework/reels/base_reel.h"

namespace slots {

FLAGS(OverrideSpinType, int, Speed = 1, Accel = 2, Curve = 4)

// Another speed than the reel's own, for as long as a machine wants it:
// <OverrideSpinData name="bigReelSpinData" spinSpeed="9"/>
class OverrideSpinData : public engine::Component {
public:
    OverrideSpinType appliesTo = OverrideSpinType::Speed;
    float spinSpeed = 15;
    float accelerationTime = 0.36f;
    engine::Easing accelerationAnimationCurve = engine::Ease::Linear;

    bool Contains(OverrideSpinType type) const { return Has(appliesTo, type); }
    EXPOSE(OverrideSpinData, appliesTo, spinSpeed, accelerationTime, accelerationAnimationCurve)
};

// How a reel moves in each state. Distances and speeds are in rows, so that they hold for cells of any size;
// times in seconds.
struct WindMotion {
    float windRelativeY = 0;  // against the way of the spin
    float windDuration = 0;
    engine::Easing windAnimationCurve = engine::Ease::Linear;
};
struct SpinMotion {
    float spinSpeed = 15;  // a second
    bool useAcceleration = true;
    float accelerationTime = 0.36f;
    engine::Easing accelerationAnimationCurve = engine::Ease::Linear;
};
struct SlowdownMotion {
    float slowdownRelativeY = -0.3f;  // below 0: too far, and the bounce takes it back
    float slowdownDuration = 0.5f;
    engine::Easing slowdownAnimationCurve = engine::Ease::Linear;
    SymbolVisualType swapVisualOnSlowdown = SymbolVisualType::Idle;  // of symbols that come in meanwhile
};
struct BounceMotion {
    float bounceDuration = 0.3f;
    engine::Easing bounceAnimationCurve = engine::Ease::Linear;
    SymbolVisualType swapVisualOnBounce = SymbolVisualType::Idle;
};
struct NudgeMotion {
    float nudgeInterval = 0.1f;  // before each step
    bool nudgeMovingAtOnce = false;
    float nudgeDuration = 0.3f;
    engine::Easing nudgeCurve = engine::Ease::Linear;
};
struct VerticalReelMotion : WindMotion, SpinMotion, SlowdownMotion, BounceMotion, NudgeMotion {};

// The usual reel: scrolls through its strip, slows down onto the place where it must stop, and bounces back a
// little. The column is centred on the reel's own middle.
class VerticalReel : public BaseReel, public VerticalReelMotion {
public:
    void StartSpin() override;
    // Moves the whole reel. Symbols that leave come in again at the other end, as the strip goes on.
    engine::Routine MoveReel(float movePos, float duration, engine::Easing curve,
                             SymbolVisualType swapVisualType = SymbolVisualType::Idle);
    void ForceSpinToIdle();  // from the spin, without slowing down
    void SetOverrideSpinData(engine::Ref<OverrideSpinData> data) { overrideSpinData = std::move(data); }
    void ClearOverrideSpinData() { overrideSpinData = nullptr; }
    void SetSymbolSize(engine::Vec2 size);           // takes effect once the reel is idle
    float DeltaSpeed() const { return deltaSpeed; }  // how far it moved in the last step

    float GetSymbolLocalPositionY(int32 index) const override;
    void SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex = 0,
                                 bool includeStickySymbol = false,
                                 const VisualTypes& exceptTypes = {}) override;
    float CalculatePositionY(const Symbol& symbol) const;

    bool reverse = false;  // spins upwards
    bool useVisualSpinStart = true, useVisualSlowdownStart = true, useVisualSlowdownEnd = true,
         useVisualBounceEnd = true;
    engine::Vec2 symbolPosOffset;                     // of the whole column
    int32 defaultVisualIndex = 0;                     // of all looks that the reel sets
    int32 validMainSymbolLengthForVisualChange = -1;  // only so many of the lowest rows; -1: all

protected:
    void OnInitialize() override;
    engine::Routine OnIdleState() override;
    engine::Routine OnWindState() override;
    engine::Routine OnSpinState() override;
    engine::Routine OnSlowdownState() override;
    engine::Routine OnBounceState() override;
    engine::Routine OnNudgeState() override;
    engine::Routine OnStopState() override;

    virtual void SetValidArea();
    virtual void SetSymbolDefaultPosition();
    virtual void SetStartSpintSymbolVisual();
    virtual void SetSpinStateStartSymbolVisual();
    virtual void SetSlowDownStateStartSymbolVisual();
    virtual void SetSlowDownStateEndSymbolVisual();
    virtual void SetBounceStateEndSymbolVisual();
    virtual bool SwapSymbolsInInvalidArea(int32 spinDirection, SymbolVisualType visualType,
                                          int32 visualIndex);
    using BaseReel::Next;
    using BaseReel::Prev;
    virtual void Next(SymbolVisualType visualType, int32 visualIndex);
    virtual void Prev(SymbolVisualType visualType, int32 visualIndex);
    virtual void SetSymbolLocalPosition(Symbol& symbol, float y);
    virtual float CalculateSpinSpeed(int32 spinDirection, float speed) const;
    virtual bool IsSymbolInValidArea(const Symbol& symbol, int32 spinDirection) const;
    virtual void BeforeMoveStep() {}  // of a curve move
    // For reels whose rows change from spin to spin.
    virtual int32 ShownRows() const { return mainSymbolsLength; }
    virtual float RowHeight() const { return symbolSize.y; }
    virtual void FitToResult(Symbol&) {}  // a symbol of the coming result
    float ViewTopPositionY() const { return symbolSize.y * float(mainSymbolsLength) / 2; }
    float ViewBottomPositionY() const { return -ViewTopPositionY(); }

    // How far a move along a curve goes in this frame. Its time has come to `duration` when it is over.
    float StepOf(float& time, float relativePosY, float duration, const engine::Easing& curve) const;
    void MoveSymbols(float step);
    Symbol& GetFirstSymbol(int32 spinDirection) const;  // at the edge that moves out
    Symbol& GetLastSymbol(int32 spinDirection) const { return GetFirstSymbol(-spinDirection); }
    float InRows(float rows) const { return rows * symbolSize.y; }
    void SetBlur(float share);
    void Fit(Symbol& symbol) const override;
    void TakePlace(Symbol& symbol, const Symbol& former) override;

    float GetSpinSpeed() const;
    bool GetUseAcceleration() const;
    float GetAccelerationTime() const;
    const engine::Easing& GetSpinAccelerationCurve() const;
    bool Overrides(OverrideSpinType type) const {
        return overrideSpinData && overrideSpinData->Contains(type);
    }

    float validBottomPositionY = 0, validTopPositionY = 0, baseBottomPositionY = 0, baseTopPositionY = 0;
    int32 currentSpinDirection = -1;          // -1: downwards
    float swapSymbolIntervalForSpinStop = 0;  // seconds that the stop request has waited for the next symbol
    engine::Vec2 reservedSymbolSize;

private:
    void ApplyReservedSize();

    float deltaSpeed = 0;
    float blur = 0;  // of its symbols
    engine::Ref<OverrideSpinData> overrideSpinData;
    EXPOSE(VerticalReel, reverse, windRelativeY, windDuration, windAnimationCurve, spinSpeed, useAcceleration,
           accelerationTime, accelerationAnimationCurve, useVisualSpinStart, slowdownRelativeY,
           slowdownDuration, slowdownAnimationCurve, swapVisualOnSlowdown, useVisualSlowdownStart,
           useVisualSlowdownEnd, bounceDuration, bounceAnimationCurve, swapVisualOnBounce, useVisualBounceEnd,
           nudgeInterval, nudgeMovingAtOnce, nudgeDuration, nudgeCurve, symbolPosOffset, defaultVisualIndex,
           validMainSymbolLengthForVisualChange)
};

}  // namespace slots
