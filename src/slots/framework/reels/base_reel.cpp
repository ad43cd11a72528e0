/*
 * Keeps a column of symbols over a strip and runs the states of its spin. Initialize fills the
 * window from the strip and starts RunStates, a routine that goes round the states and awaits the
 * derived class's handler for the current one. StartSpin and StopSpin don't change the state; they
 * leave flags and numbers for those handlers. Symbols come from symbolPool through CreateSymbol
 * and go back through DestorySymbol, which connect and disconnect the relay of their visual
 * changes. Sticky symbols have a map of their own, keyed by window index, so Next and Prev leave
 * them where they are.
 */
#include "slots/framework/reels/base_reel.h"

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_face.h"

namespace slots {

void BaseReel::OnCreated() {
    // Half of the hidden rows lie below and half above, so their number has to be even and at
    // least 2: 0, 3 and -4 all become 2.
    if (subSymbolsLength < 1 || subSymbolsLength % 2 != 0) subSymbolsLength = 2;
}

void BaseReel::OnSlotMachineAwake() {
    if (autoInitialize == InitializeType::OnSlotMachineAwake) Initialize();
}

void BaseReel::OnSlotMachineStart() {
    if (autoInitialize == InitializeType::OnSlotMachineStart) Initialize();
}

void BaseReel::Initialize() {
    if (isInitialize) return;
    BaseReel::OnCreated();  // also for a reel that was never shown
    SetupSymbols();
    // Set before OnInitialize, so a derived class already finds IsInitialize() true there.
    isInitialize = true;
    OnInitialize();
    Restart();
}

void BaseReel::SetupSymbols() {
    for (int32 i = 0; i < AllSymbolsLength(); ++i) {
        // With 3 main rows, 2 hidden ones and the strip at 10, the items 9 to 13 come in, and main
        // row 0 shows item 10.
        const int32 index = reelStrip.CurrentIndex() + i - SubSymbolsHalfLength();
        const ReelStripItem item = reelStrip.GetInfo(index);
        AddSymbol(index, item.id, item.value, false);
    }
}

void BaseReel::OnShown() {
    // OnHidden has stopped the routine, so the reel begins again at Idle. startFlag and stopFlag
    // keep their values until ForgetSpin or the next request.
    if (isInitialize) Restart();
}

void BaseReel::OnHidden() { runner.Stop(); }

// Only the height is cut off: a big symbol may reach over its neighbours.
void BaseReel::OnDraw(engine::Canvas& canvas) {
    const engine::Rect area = GetObject().Area();
    constexpr float kWide = 10000;
    // Kept before the clip is narrowed, so that Unclip can bring it back while the reel's contents
    // are drawn.
    aroundWindow = canvas.Here().clip;
    // The area is mirrored in y: with y = -1 and h = 3 it reaches from -1 to 2, and the clip from
    // -2 to 1. An area without height is not clipped.
    if (area.h > 0) canvas.Clip({-kWide, -area.y - area.h, 2 * kWide, area.h});
}

void BaseReel::Unclip(engine::Canvas& canvas) const {
    engine::Canvas::Place place = canvas.Here();
    place.clip = aroundWindow;
    canvas.GoTo(place);
}

// --- States

void BaseReel::Restart() {
    currentState = ReelState::Idle;
    // An inactive reel only has its state set; OnShown starts the routine later.
    if (IsActive()) runner.Restart(*this, RunStates());
}

engine::Routine BaseReel::RunStates() {
    delayStateTransition = false;
    // The first OnStateStart comes a frame after the restart, which leaves the caller time to add
    // its handlers.
    co_await engine::NextFrame();
    using State = engine::Routine (BaseReel::*)();
    // currentState is the index into this table, so its order has to be that of ReelState.
    static constexpr State kStates[] = {
        &BaseReel::OnIdleState,   &BaseReel::OnWindState,  &BaseReel::OnSpinState, &BaseReel::OnSlowdownState,
        &BaseReel::OnBounceState, &BaseReel::OnNudgeState, &BaseReel::OnStopState};
    for (;;) {
        OnStateStart.Raise(currentState);
        co_await (this->*kStates[size_t(currentState)])();
        OnStateEnd.Raise(currentState);
        while (delayStateTransition) co_await engine::NextFrame();
        // After Stop follows (6 + 1) % 7 = 0, which is Idle. A state asked for by InterrupState
        // goes before this one and is used up by the exchange, so it redirects a single change.
        const auto next = ReelState((int(currentState) + 1) % int(std::size(kStates)));
        currentState = std::exchange(interruptibleState, {}).value_or(next);
    }
}

void BaseReel::InterrupState(ReelState nextState) {
    // The running state is not cut short. The request waits until that state and any delay have
    // ended, and a later request replaces an earlier one.
    if (nextState != currentState) interruptibleState = nextState;
}

void BaseReel::StartSpin() {
    if (currentState != ReelState::Idle) return;
    startFlag = true;
    stopFlag = false;
    NudgeCount = 0;
}

void BaseReel::StopSpin(int32 stopIndex, int32 nudgeCount, float late) {
    // A stop is taken during Wind too; stopFlag then keeps it for the states that follow.
    if (!IsSpinning()) return;
    stopIndexOnReelStrip = stopIndex;
    NudgeCount = nudgeCount;
    overTime = late;
    startFlag = false;
    stopFlag = true;
}

float BaseReel::GetDeltaTime() const { return pause ? 0 : engine::World::Get().clock.GameStep(); }
float BaseReel::GetSmoothDeltaTime() const {
    return pause ? 0 : engine::World::Get().clock.SmoothStep() * timeRate;
}

// --- The window

engine::Ref<Symbol> BaseReel::GetSymbol(int32 index, bool includeStickySymbol) const {
    if (symbols.empty()) return {};
    // With 5 rows, -2 becomes 0 and 9 becomes 4.
    index = std::clamp(index, 0, AllSymbolsLength() - 1);
    const auto sticky = stickySymbols.find(index);
    if (includeStickySymbol && sticky != stickySymbols.end()) return sticky->second;
    // Between the removal and the addition in Next or Prev the list is one symbol short, so even a
    // clamped index can lie past its end.
    return size_t(index) < symbols.size() ? symbols[size_t(index)] : engine::Ref<Symbol>();
}

engine::Ref<Symbol> BaseReel::GetMainSymbol(int32 row, bool includeStickySymbol) const {
    return GetSymbol(CalculateMainIndex(row), includeStickySymbol);
}

bool BaseReel::ContainsSymbol(const std::string& id, bool includeStickySymbol) const {
    for (int32 i = 0; i < int32(symbols.size()); ++i)
        if (GetSymbol(i, includeStickySymbol)->symbolID == id) return true;
    return false;
}

bool BaseReel::ContainsMainSymbol(const std::string& id, bool includeStickySymbol) const {
    for (int32 row = 0; row < mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = GetMainSymbol(row, includeStickySymbol);
        if (symbol && symbol->symbolID == id) return true;
    }
    return false;
}

engine::Vec2 BaseReel::GetMainSymbolWoldPosition(int32 row) const {
    return GetObject().ToWorld().Apply({0, GetSymbolLocalPositionY(CalculateMainIndex(row))});
}

// --- Changing the window

std::string BaseReel::Convert(const std::string& id) { return idConverter ? idConverter(*this, id) : id; }

void BaseReel::Next() {
    // The window must not be empty here. With 3 main and 2 hidden rows, going from 10 to 11 drops
    // item 9 at the bottom and brings in 11 + 3 + 1 - 1 = 14 at the top.
    RemoveSymbol(symbols.front(), true);
    reelStrip.Next();
    const int32 index = GetNewSymbolIndex(reelStrip.CurrentIndex());
    const ReelStripItem item = reelStrip.GetInfo(index);
    AddSymbol(index, item.id, item.value, false);
}

void BaseReel::Prev() {
    RemoveSymbol(symbols.back(), true);
    reelStrip.Prev();
    // The reverse of Next: going back from 11 to 10, item 10 - 1 = 9 comes in at the bottom.
    const int32 index = reelStrip.CurrentIndex() - SubSymbolsHalfLength();
    const ReelStripItem item = reelStrip.GetInfo(index);
    AddSymbol(index, item.id, item.value, true);
}

Symbol& BaseReel::AddSymbol(int32 reelStripIndex, const std::string& id, const std::string& value,
                            bool addToFirst) {
    Symbol& symbol = CreateSymbol(Convert(id));
    // Set before the symbol is added, so that listeners of OnSymbolAdded find the value in place.
    symbol.SetValue(value);
    return AddSymbol(reelStripIndex, symbol, addToFirst);
}

Symbol& BaseReel::AddSymbol(int32 reelStripIndex, Symbol& newSymbol, bool addToFirst) {
    engine::Object& object = newSymbol.GetObject();
    object.SetParent(GetObject(), engine::Keep::LocalPlace);
    Fit(newSymbol);
    // What is drawn last lies in front: the lowest symbol, unless the reel has it the other way round.
    if (addToFirst == reverseOrderZ)
        object.SetAsFirst();
    else if (frontLayer)
        frontLayer->SetAsLast();
    // The list runs from bottom to top whatever the order of drawing, since window indices count
    // on it.
    symbols.insert(addToFirst ? symbols.begin() : symbols.end(), newSymbol);
    OnSymbolAdded.Raise(newSymbol, reelStripIndex);
    return newSymbol;
}

void BaseReel::RemoveSymbol(engine::Ref<Symbol> symbol, bool destory) {
    // Without destory the symbol only leaves the list: it keeps its parent and its relay, and the
    // caller has to see to it.
    std::erase(symbols, symbol);
    if (destory) DestorySymbol(symbol);
}

Symbol& BaseReel::ChangeSymbol(int32 index, const std::string& symbolID) {
    return ChangeSymbol(index, CreateSymbol(Convert(symbolID)));
}

Symbol& BaseReel::ChangeSymbol(int32 index, Symbol& symbol) {
    // at() throws for an index outside the list, before anything is replaced. The former symbol is
    // given back last, because its sibling index and its place are still read.
    const engine::Ref<Symbol> former = symbols.at(size_t(index));
    symbols[size_t(index)] = symbol;
    symbol.GetObject().SetParent(GetObject(), engine::Keep::LocalPlace);
    symbol.GetObject().SetSiblingIndex(former->GetObject().SiblingIndex());
    Fit(symbol);
    TakePlace(symbol, *former);
    DestorySymbol(former);
    return symbol;
}

void BaseReel::TakePlace(Symbol& symbol, const Symbol& former) {
    symbol.reelPosition = former.reelPosition;
    symbol.GetObject().SetLocalPosition(former.GetObject().LocalPosition());
}

void BaseReel::Fit(Symbol& symbol) const {
    if (symbol.GetObject().Size() != symbolSize) symbol.GetObject().SetSize(symbolSize);
}

Symbol& BaseReel::CreateSymbol(const std::string& id) {
    Symbol& symbol = symbolPool->Get(id, GetObject());
    // A symbol made without CreateSymbol and handed to AddSymbol or ChangeSymbol doesn't report
    // its visual changes here.
    symbol.onVisualActivationChange.Add(this, &BaseReel::RelayVisualChange);
    return symbol;
}

bool BaseReel::DestorySymbol(engine::Ref<Symbol> symbol) {
    if (!symbol) return false;
    // Disconnected before the return, or the symbol would still report to this reel when the pool
    // hands it to another.
    symbol->onVisualActivationChange.Remove(this, &BaseReel::RelayVisualChange);
    return symbolPool->Return(symbol);
}

// --- Sticky symbols

engine::Object& BaseReel::FrontLayer() {
    // Made on first use; until then AddSymbol has no layer to keep in front.
    if (!frontLayer) {
        frontLayer = GetObject().AddChild("front");
        frontLayer->SetPlace({.size = {0, 0}});
    }
    return *frontLayer;
}

Symbol& BaseReel::AddStickySymbol(int32 index) {
    return AddStickySymbol(index, symbols.at(size_t(index))->symbolID);
}

Symbol& BaseReel::AddStickySymbol(int32 index, const std::string& id) {
    // The place is read once. The sticky symbol stays there when the one below it scrolls on.
    return AddStickySymbol(index, id, symbols.at(size_t(index))->GetObject().WorldPosition());
}

Symbol& BaseReel::AddStickySymbol(int32 index, const std::string& id, engine::Vec2 worldPosition) {
    return AddStickySymbol(index, CreateSymbol(Convert(id)), worldPosition);
}

Symbol& BaseReel::AddStickySymbol(int32 index, Symbol& symbol, engine::Vec2 worldPosition) {
    symbol.GetObject().SetParent(FrontLayer(), engine::Keep::LocalPlace);
    frontLayer->SetAsLast();
    BaseReel::Fit(symbol);  // it doesn't move with the others
    symbol.GetObject().SetWorldPosition(worldPosition);
    symbol.SetVisual(SymbolVisualType::Sticky);
    if (symbol.Face()) symbol.Face()->SetHeld(true);
    // The newcomer takes the entry first, then the one it replaces goes back to the pool. A symbol
    // set again at its own index is spared, or it would be returned while still in use.
    const engine::Ref<Symbol> before = std::exchange(stickySymbols[index], engine::Ref<Symbol>(symbol));
    if (before.Get() != &symbol) DestorySymbol(before);
    return symbol;
}

void BaseReel::RemoveStickySymbol(int32 index, bool destroy) {
    const auto found = stickySymbols.find(index);
    if (found == stickySymbols.end()) return;
    // Copied out, because erasing the entry makes found invalid.
    const engine::Ref<Symbol> symbol = found->second;
    stickySymbols.erase(found);
    Uncover(index);
    if (destroy) DestorySymbol(symbol);
}

void BaseReel::RemoveAllStickySymbols(bool destroy) {
    // The map is emptied before the loop, so anything that adds or asks for sticky symbols
    // meanwhile works on the new map and doesn't disturb this one.
    for (const auto& [index, symbol] : std::exchange(stickySymbols, {})) {
        Uncover(index);
        if (destroy) DestorySymbol(symbol);
    }
}

// Tumbling reels hide what a sticky symbol covers.
void BaseReel::Uncover(int32 index) {
    // Hidden rows stay as they are, and a row that the list doesn't reach at the moment is passed
    // over.
    if (IsMainSymbol(index) && size_t(index) < symbols.size())
        symbols[size_t(index)]->GetObject().SetActive(true);
}

// --- Looks

void BaseReel::SetVisualSymbols(int32 startIndex, int32 endIndex, SymbolVisualType visualType,
                                int32 visualIndex, bool mainOnly, bool includeStickySymbol,
                                const VisualTypes& exceptTypes) {
    // endIndex is not included. With mainOnly both ends count main rows, otherwise window indices.
    for (int32 i = startIndex; i < endIndex; ++i) {
        const engine::Ref<Symbol> symbol =
            GetSymbol(mainOnly ? CalculateMainIndex(i) : i, includeStickySymbol);
        if (!symbol) continue;
        const SymbolVisualInfo shown = symbol->GetVisual();
        // Settled by the first symbol found and then kept: if that one shows index 2, the symbols
        // after it get 2 as well, whatever they showed.
        if (visualIndex == -1) visualIndex = shown.index;
        // An excepted type counts only at the same index: with visualIndex 0, a symbol that shows
        // such a type at index 1 is changed all the same.
        const bool excepted = shown.index == visualIndex && std::find(exceptTypes.begin(), exceptTypes.end(),
                                                                      shown.visualType) != exceptTypes.end();
        if (!excepted) symbol->SetVisual(visualType, visualIndex);
    }
}

void BaseReel::SetVisualAllSymbols(SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol,
                                   const VisualTypes& exceptTypes) {
    SetVisualSymbols(0, AllSymbolsLength(), visualType, visualIndex, false, includeStickySymbol, exceptTypes);
}

void BaseReel::SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex,
                                       bool includeStickySymbol, const VisualTypes& exceptTypes) {
    SetVisualSymbols(0, mainSymbolsLength, visualType, visualIndex, true, includeStickySymbol, exceptTypes);
}

void BaseReel::SetVisualAllSubSymbols(SymbolVisualType visualType, int32 visualIndex,
                                      bool includeStickySymbol, const VisualTypes& exceptTypes) {
    const int32 half = SubSymbolsHalfLength();
    // With 3 main and 2 hidden rows, the two calls cover index 0 and index 4. Given -1, each call
    // takes the visual index from its own first symbol, so the lower and upper rows may differ.
    SetVisualSymbols(0, half, visualType, visualIndex, false, includeStickySymbol, exceptTypes);
    SetVisualSymbols(mainSymbolsLength + half, AllSymbolsLength(), visualType, visualIndex, false,
                     includeStickySymbol, exceptTypes);
}

}  // namespace slots
