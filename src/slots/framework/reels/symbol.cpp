/*
 * Holds a symbol's id, value and flags and switches between its groups of visuals. A request goes
 * to the delegate if there is one. Otherwise it is resolved through the substitutes, and the group
 * found for the result is activated and run. SetKind supplies the groups, and OnCreated binds them
 * to the object before the first visual is shown. Listeners hear of changes through events.
 */
#include "slots/framework/reels/symbol.h"

#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {
namespace {

// What the symbols of an id show in place of something else, in all machines, until it is removed.
std::map<std::string, Symbol::Substitutes>& GlobalSubstitutes() {
    static std::map<std::string, Symbol::Substitutes> all;
    return all;
}

}  // namespace

void Symbol::SetID(const std::string& id) {
    // Setting the same id again raises no event.
    if (id == symbolID) return;
    symbolID = id;
    onIdChange.Raise(id);
}

void Symbol::SetValue(const std::string& value) {
    if (value == extraValue) return;
    extraValue = value;
    if (face) face->SetValue(value);
    onExtraValueChange.Raise(value);
}

// The kind must not be null, as it is read at once. Face and groups are only bound to it in
// OnCreated, so this belongs before that call.
void Symbol::SetKind(std::shared_ptr<const SymbolKind> look) {
    kind = std::move(look);
    isJackpot = kind->jackpot;
    isWild = kind->wild;
    isScatter = kind->scatter;
    isMultiply = kind->multiply;
    isExtra = kind->extra;
    isBlank = kind->blank;
    isBonus = kind->bonus;
    isLink = kind->link;
    visualGroups = kind->visuals;
}

// currentVisualGroup is left out, because it points into the other symbol's own list.
void Symbol::OnCopied(const engine::Component& from) {
    const Symbol& original = static_cast<const Symbol&>(from);
    kind = original.kind;
    visualGroups = original.visualGroups;
}

void Symbol::OnCreated() {
    face = GetObject().Get<SymbolFace>().Get();
    if (face && kind) face->SetKind(kind);
    if (face) face->SetValue(extraValue);
    // Groups have to be initialised with this object before the first SetVisual activates one of
    // them.
    InitVisuals();
    SetVisual(SymbolVisualInfo{});
}

void Symbol::InitVisuals() {
    // The pointer leads into visualGroups and can't outlive a replacement of that list.
    currentVisualGroup = nullptr;
    currentVisual = {SymbolVisualType::Idle, -1};
    for (SymbolVisualGroup& group : visualGroups) group.Init(GetObject());
}

void Symbol::SetVisualGroups(std::vector<SymbolVisualGroup> groups) {
    visualGroups = std::move(groups);
    // InitVisuals resets the visual, so it is saved and put back, and GetVisual answers as before.
    // None of the new groups is activated until the next SetVisual.
    const SymbolVisualInfo shown = currentVisual;
    InitVisuals();
    currentVisual = shown;
}

void Symbol::OnShown() { onActiveChange.Raise(*this, true); }

void Symbol::ShowBadge(const std::string& text) {
    if (face) face->SetBadge(text);
}

void Symbol::OnHidden() {
    onActiveChange.Raise(*this, false);
    // The lock ends with the stay on the reel, so the next use of this object starts unlocked.
    // Listeners of the event above still find it locked.
    visualLocked = false;
}

void Symbol::SetVisual(SymbolVisualType visualType, int32 index) {
    const SymbolVisualInfo visual{visualType, index};
    if (!delegateSymbol)
        SetVisual(visual);
    else if (delegateSymbol->GetVisual() != visual)
        delegateSymbol->SetVisual(visual);
}

void Symbol::SetVisual(SymbolVisualInfo visual) {
    if (visualLocked) return;
    const SymbolVisualInfo now = Resolve(visual);
    SymbolVisualGroup* next = FindVisualGroup(now.visualType);
    // Without a group for the resolved type nothing changes, not even what GetVisual answers.
    if (!next) return;
    // Keeps the request rather than its substitute, so callers can compare it with what they asked
    // for.
    currentVisual = visual;
    for (SymbolVisualGroup& group : visualGroups) {
        // An overlapping group stays active below its successor for one change. By the next one it
        // is no longer the current group and is switched off with the others. The new group isn't
        // spared in the loop either, unless it is the current one and overlaps.
        if (&group == currentVisualGroup && group.overlap) continue;
        onVisualActivationChange.Raise(*this, group.visualType, false);
        group.SetActive(false);
    }
    currentVisualGroup = next;
    next->SetActive(true, now.index);
    onVisualActivationChange.Raise(*this, now.visualType, true);
    next->Execute(now.index);
}

SymbolVisualElement* Symbol::GetVisualElement() {
    return currentVisualGroup ? currentVisualGroup->GetElement(currentVisual.index) : nullptr;
}

// The first group of a type wins. The pointer holds only until SetKind or SetVisualGroups replaces
// the list.
SymbolVisualGroup* Symbol::FindVisualGroup(SymbolVisualType visualType) {
    for (SymbolVisualGroup& group : visualGroups)
        if (group.visualType == visualType) return &group;
    return nullptr;
}

// Written to the elements of all groups, not just the shown one, so that it still holds after a
// change of visual.
void Symbol::SetAdditionalSortingOrder(int32 order) {
    additionalSortingOrder = order;
    for (SymbolVisualGroup& group : visualGroups)
        for (SymbolVisualElement& element : group.elements) element.additionalSortingOrder = order;
}

// The symbol's own substitutes come before those of its id. Only one step is taken: a substitute
// isn't looked up again for a substitute of its own.
SymbolVisualInfo Symbol::Resolve(SymbolVisualInfo visual) const {
    return ContainsSubstituteVisual(visual) ? GetSubstituteVisual(visual)
                                            : GetSubstituteVisualAtGlobal(symbolID, visual);
}

SymbolVisualInfo Symbol::GetSubstituteVisual(SymbolVisualInfo target) const {
    const auto found = substitutes.find(target);
    return found == substitutes.end() ? target : found->second;
}

void Symbol::AddSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target,
                                         SymbolVisualInfo visual) {
    GlobalSubstitutes()[id][target] = visual;
}

void Symbol::RemoveSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target) {
    const auto found = GlobalSubstitutes().find(id);
    if (found != GlobalSubstitutes().end()) found->second.erase(target);
}

void Symbol::RemoveAllSubstituteVisualsAtGlobal() { GlobalSubstitutes().clear(); }

bool Symbol::ContainsSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target) {
    // The first test keeps operator[] from adding an empty entry for an unknown id.
    return GlobalSubstitutes().count(id) && GlobalSubstitutes()[id].count(target);
}

SymbolVisualInfo Symbol::GetSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target) {
    const auto all = GlobalSubstitutes().find(id);
    if (all == GlobalSubstitutes().end()) return target;
    const auto found = all->second.find(target);
    return found == all->second.end() ? target : found->second;
}

}  // namespace slots
