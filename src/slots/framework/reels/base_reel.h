#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/draw/region.h"
#include "slots/framework/reels/reel_strip.h"
#include "slots/framework/reels/symbol_visual_type.h"

namespace slots {

class Symbol;
class SymbolPool;

// In the order in which a spin goes through them.
ENUM(ReelState, int, Idle = 0, Wind = 1, Spin = 2, Slowdown = 3, Bounce = 4, Nudge = 5, Stop = 6)

// The machine's notice on which a reel fills itself.
ENUM(InitializeType, int, None = 0, OnSlotMachineAwake = 1, OnSlotMachineStart = 2)

// One column of a machine: a window of symbols over a strip, and the states of its spin. What moves is up to
// the classes that derive from it.
//
// The window has some hidden rows below and above the visible ("main") ones. It counts from the bottom: index
// 0 is the lowest hidden row, main row 0 the lowest visible one, which shows the strip's current index.
class BaseReel : public engine::Component {
public:
    using IDConverterDelegate = std::function<std::string(BaseReel&, const std::string& id)>;
    using VisualTypes = std::vector<SymbolVisualType>;

    void Initialize();  // once
    bool IsInitialize() const { return isInitialize; }

    // --- Spinning. Each is ignored in the wrong state: a reel takes one start and one stop.
    virtual void StartSpin();
    virtual void StopSpin(int32 stopIndexOnReelStrip, int32 nudgeCount, float overTime);
    void InterrupState(ReelState nextState);             // follows the running state
    void ForgetSpin() { startFlag = stopFlag = false; }  // for a reel that was hidden in the middle of one
    ReelState CurrentState() const { return currentState; }
    bool IsBusy() const { return currentState != ReelState::Idle; }
    bool IsSpinning() const { return currentState == ReelState::Wind || currentState == ReelState::Spin; }
    float GetDeltaTime() const;        // 0 while paused
    float GetSmoothDeltaTime() const;  // times timeRate

    // --- The window. A sticky symbol lies on the one that scrolls below it.
    ReelStrip& Strip() { return reelStrip; }
    const ReelStrip& Strip() const { return reelStrip; }
    int32 AllSymbolsLength() const { return mainSymbolsLength + subSymbolsLength; }
    int32 SubSymbolsHalfLength() const { return subSymbolsLength / 2; }
    virtual int32 ResultRows() const { return mainSymbolsLength; }  // that the present or coming result fills
    engine::Ref<Symbol> GetSymbol(int32 index,
                                  bool includeStickySymbol = false) const;  // the nearest there is
    engine::Ref<Symbol> GetMainSymbol(int32 row, bool includeStickySymbol = false) const;
    const std::vector<engine::Ref<Symbol>>& Symbols() const { return symbols; }
    int32 CalculateMainIndex(int32 row) const { return row + SubSymbolsHalfLength(); }
    bool IsMainSymbol(int32 index) const {
        return index >= SubSymbolsHalfLength() && index < AllSymbolsLength() - SubSymbolsHalfLength();
    }
    bool IsSubIndex(int32 index) const { return !IsMainSymbol(index); }
    bool ContainsSymbol(const std::string& id, bool includeStickySymbol) const;
    bool ContainsMainSymbol(const std::string& id, bool includeStickySymbol) const;
    // The strip's item that Next brings in.
    int32 GetNewSymbolIndex(int32 reelStripIndex) const {
        return reelStripIndex + mainSymbolsLength + SubSymbolsHalfLength() - 1;
    }
    int32 GetSlowdownStripIndex() const { return stopIndexOnReelStrip - AllSymbolsLength() + 1; }
    virtual float GetSymbolLocalPositionY(int32 index) const { return symbolSize.y * float(index); }
    virtual engine::Vec2 GetMainSymbolWoldPosition(int32 row) const;

    // --- Changing it
    virtual void Next();  // one item further along the strip
    virtual void Prev();
    virtual Symbol& AddSymbol(int32 reelStripIndex, const std::string& id, const std::string& value,
                              bool addToFirst);
    Symbol& AddSymbol(int32 reelStripIndex, Symbol& newSymbol, bool addToFirst);
    void RemoveSymbol(engine::Ref<Symbol> symbol, bool destory);
    Symbol& ChangeSymbol(int32 index, const std::string& symbolID);
    Symbol& ChangeSymbol(int32 index, Symbol& symbol);
    Symbol& ChangeMainSymbol(int32 row, const std::string& symbolID) {
        return ChangeSymbol(CalculateMainIndex(row), symbolID);
    }
    Symbol& ChangeMainSymbol(int32 row, Symbol& symbol) {
        return ChangeSymbol(CalculateMainIndex(row), symbol);
    }
    Symbol& CreateSymbol(const std::string& id);
    bool DestorySymbol(engine::Ref<Symbol> symbol);

    // --- Sticky symbols, by window index or by main row
    Symbol& AddStickySymbol(int32 index);  // a copy of what lies there
    Symbol& AddStickySymbol(int32 index, const std::string& id);
    Symbol& AddStickySymbol(int32 index, const std::string& id, engine::Vec2 worldPosition);
    Symbol& AddStickySymbol(int32 index, Symbol& symbol, engine::Vec2 worldPosition);
    template <class... Args>
    Symbol& AddStickyMainSymbol(int32 row, Args&&... args) {
        return AddStickySymbol(CalculateMainIndex(row), std::forward<Args>(args)...);
    }
    void RemoveStickySymbol(int32 index, bool destroy);
    void RemoveStickyMainSymbol(int32 row, bool destroy) {
        RemoveStickySymbol(CalculateMainIndex(row), destroy);
    }
    void RemoveAllStickySymbols(bool destroy);
    bool ContainsStickySymbols() const { return !stickySymbols.empty(); }
    bool IsStickySymbol(int32 index) const { return stickySymbols.count(index) > 0; }
    bool IsStickyMainSymbol(int32 row) const { return IsStickySymbol(CalculateMainIndex(row)); }
    int32 GetStickySymbolCount() const { return int32(stickySymbols.size()); }

    // --- Looks. Symbols that show one of `exceptTypes` keep it. Index -1 is the one of the first symbol.
    void SetVisualSymbols(int32 startIndex, int32 endIndex, SymbolVisualType visualType, int32 visualIndex,
                          bool mainOnly, bool includeStickySymbol, const VisualTypes& exceptTypes = {});
    virtual void SetVisualAllSymbols(SymbolVisualType visualType, int32 visualIndex = 0,
                                     bool includeStickySymbol = false, const VisualTypes& exceptTypes = {});
    virtual void SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex = 0,
                                         bool includeStickySymbol = false,
                                         const VisualTypes& exceptTypes = {});
    virtual void SetVisualAllSubSymbols(SymbolVisualType visualType, int32 visualIndex = 0,
                                        bool includeStickySymbol = false,
                                        const VisualTypes& exceptTypes = {});

    // Shows one symbol in place of another, wherever a symbol is made from its id.
    void SetIDConverter(IDConverterDelegate converter) { idConverter = std::move(converter); }
    const IDConverterDelegate& GetIDConverter() const { return idConverter; }
    void ClearIDConverter() { idConverter = nullptr; }

    virtual void OnSlotMachineAwake();
    virtual void OnSlotMachineStart();
    virtual void OnSlotMachineExit() {}
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnDraw(engine::Canvas& canvas) override;
    void Unclip(engine::Canvas& canvas) const;  // for what reaches out of its window

    engine::Event<ReelState> OnStateStart, OnStateEnd;
    engine::Event<Symbol&, SymbolVisualType, bool> OnSymbolVisualActivationChange;
    engine::Event<Symbol&, int32> OnSymbolAdded;  // with its index on the strip, as it was worked out

    engine::Ref<SymbolPool> symbolPool;  // its group's, unless it has another one
    engine::Vec2 symbolSize{1.5f, 1};    // of a cell
    int32 mainSymbolsLength = 1;         // visible rows
    int32 subSymbolsLength = 2;          // hidden ones, half of them below
    InitializeType autoInitialize = InitializeType::OnSlotMachineStart;
    bool reverseOrderZ = false;  // the upper symbol lies in front of the lower one

    bool pause = false;
    bool delayStateTransition = false;  // holds it between two states
    bool keepSpinning = false;          // whatever the stop request says
    bool forceStop = false;             // tumbling reels wait no longer
    float timeRate = 1;
    int32 NudgeCount = 0;      // rows to move back after the bounce
    int32 PassStripCount = 0;  // more items to pass before the stop
    bool skipSpin = false;     // stands still until the stop, for so many seconds at most
    float expirationTimeOfSkipSpin = 0;
    int32 StopIndexOnReelStrip() const { return stopIndexOnReelStrip; }

protected:
    virtual void OnInitialize() {}
    virtual engine::Routine OnIdleState() = 0;
    virtual engine::Routine OnWindState() = 0;
    virtual engine::Routine OnSpinState() = 0;
    virtual engine::Routine OnSlowdownState() = 0;
    virtual engine::Routine OnBounceState() = 0;
    virtual engine::Routine OnNudgeState() = 0;
    virtual engine::Routine OnStopState() = 0;

    std::string Convert(const std::string& id);
    virtual void Fit(Symbol& symbol) const;  // one that comes in
    virtual void TakePlace(Symbol& symbol, const Symbol& former);
    engine::Object& FrontLayer();  // above all symbols that scroll

    ReelStrip reelStrip;
    std::vector<engine::Ref<Symbol>> symbols;
    std::map<int32, engine::Ref<Symbol>> stickySymbols;
    int32 stopIndexOnReelStrip = 0;
    float overTime = 0;  // seconds by which the stop request came late
    bool startFlag = false, stopFlag = false;

private:
    void SetupSymbols();
    engine::Routine RunStates();
    void Restart();
    void Uncover(int32 index);
    void RelayVisualChange(Symbol& symbol, SymbolVisualType type, bool activation) {
        OnSymbolVisualActivationChange.Raise(symbol, type, activation);
    }

    ReelState currentState = ReelState::Idle;
    std::optional<ReelState> interruptibleState;
    engine::RoutineSlot runner;
    IDConverterDelegate idConverter;
    engine::Ref<engine::Object> frontLayer;
    engine::PixelRect aroundWindow;  // the clip that holds outside
    bool isInitialize = false;
    EXPOSE(BaseReel, symbolSize, mainSymbolsLength, subSymbolsLength, autoInitialize, reverseOrderZ,
           OnSlotMachineAwake, OnSlotMachineStart, OnSlotMachineExit)
};

}  // namespace slots
