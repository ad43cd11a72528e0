#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "slots/framework/reels/symbols/symbol_visuals.h"

namespace slots {

class SymbolFace;
struct SymbolKind;

// The picture in one cell of a reel. Reels take it from the SymbolPool and give it back when it scrolls out.
//
// Whoever wants another look asks for a visual. The symbol's own substitutes may put another one in its
// place, or else those of its id, which hold for all symbols of the machine.
class Symbol : public engine::Component {
public:
    using Substitutes = std::map<SymbolVisualInfo, SymbolVisualInfo>;

    void SetID(const std::string& id);
    void SetValue(const std::string& value);  // a coin's amount, a multiplier ...
    void ShowBadge(const std::string& text);  // in its corner, until it leaves
    void HideBadge() { ShowBadge({}); }

    // Shows it from its beginning, also when it is shown already.
    void SetVisual(SymbolVisualType visualType, int32 index = 0);
    void SetVisual(SymbolVisualInfo visual);                      // never passed on to the delegate
    SymbolVisualInfo GetVisual() const { return currentVisual; }  // as it was asked for
    SymbolVisualElement* GetVisualElement();
    SymbolVisualGroup* FindVisualGroup(SymbolVisualType visualType);
    std::vector<SymbolVisualGroup>& VisualGroups() { return visualGroups; }
    void SetVisualGroups(std::vector<SymbolVisualGroup> groups);
    void SetKind(
        std::shared_ptr<const SymbolKind> look);  // picture, flags and visuals of a symbol table's row
    const SymbolKind* Kind() const { return kind.get(); }

    void LockVisual() { visualLocked = true; }  // until it is unlocked or hidden
    void UnlockVisual() { visualLocked = false; }
    bool IsVisualLocked() const { return visualLocked; }
    // Another symbol that shows what this one is asked for: the head of a long one.
    void SetVisualDelegate(engine::Ref<Symbol> symbol) { delegateSymbol = std::move(symbol); }
    engine::Ref<Symbol> GetVisualDelegate() const { return delegateSymbol; }
    void ClearVisualDelegate() { delegateSymbol = nullptr; }
    void SetAdditionalSortingOrder(int32 order);
    int32 GetAdditionalSortingOrder() const { return additionalSortingOrder; }

    void AddSubstituteVisual(SymbolVisualInfo target, SymbolVisualInfo visual) {
        substitutes[target] = visual;
    }
    void RemoveSubstituteVisual(SymbolVisualInfo target) { substitutes.erase(target); }
    void RemoveAllSubstituteVisuals() { substitutes.clear(); }
    bool ContainsSubstituteVisual(SymbolVisualInfo target) const { return substitutes.count(target) > 0; }
    SymbolVisualInfo GetSubstituteVisual(SymbolVisualInfo target) const;  // itself where there is none
    static void AddSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target,
                                            SymbolVisualInfo visual);
    static void RemoveSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target);
    static void RemoveAllSubstituteVisualsAtGlobal();
    static bool ContainsSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target);
    static SymbolVisualInfo GetSubstituteVisualAtGlobal(const std::string& id, SymbolVisualInfo target);
    SymbolVisualInfo Resolve(SymbolVisualInfo visual) const;  // what is really shown for it

    SymbolFace* Face() const { return face; }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnCopied(const engine::Component& from) override;

    engine::Event<Symbol&, SymbolVisualType, bool> onVisualActivationChange;
    engine::Event<Symbol&, bool> onActiveChange;
    engine::Event<const std::string&> onExtraValueChange, onIdChange;

    std::string symbolID, extraValue;
    bool isJackpot = false, isWild = false, isScatter = false, isMultiply = false, isExtra = false,
         isBlank = false, isBonus = false, isLink = false;
    // Where the reel's motion has it, upwards from the reel's middle. On a flat reel it is the place in the
    // reel.
    float reelPosition = 0;

private:
    void InitVisuals();

    std::vector<SymbolVisualGroup> visualGroups;
    std::shared_ptr<const SymbolKind> kind;
    SymbolVisualInfo currentVisual{SymbolVisualType::Idle, -1};
    SymbolVisualGroup* currentVisualGroup = nullptr;
    Substitutes substitutes;
    engine::Ref<Symbol> delegateSymbol;
    SymbolFace* face = nullptr;  // on the same object
    int32 additionalSortingOrder = 0;
    bool visualLocked = false;
    EXPOSE(Symbol, symbolID, extraValue, isJackpot, isWild, isScatter, isMultiply, isExtra, isBlank, isBonus,
           isLink)
};

}  // namespace slots
