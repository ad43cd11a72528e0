#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots::machine1085 {

// Lights what it lies in while its own object is shown.
class PaylineTrigger1085 : public engine::Component {
public:
    void OnShown() override { Light(1); }
    void OnHidden() override { Light(0); }

private:
    void Light(int state) {
        if (const auto target = GetObject().GetAbove<engine::Animator>()) target->SetInteger("State", state);
    }
    EXPOSE(PaylineTrigger1085)
};

// A row of the display: symbols that pay the same.
class QuickHitItem1085 : public engine::Component {
public:
    bool ContainsSymbolID(const std::string& id) const { return symbols.Contains(id); }
    void SetMultiple(int32 count);  // 0: not hit

private:
    IdList symbols;
    engine::Ref<engine::Text> multiple;
    EXPOSE(QuickHitItem1085, symbols, multiple)
};

// Beside the reels: which symbols have hit, and how many of them.
class QuickHitHUD1085 : public engine::Component {
public:
    void Hit(const std::string& symbolID, int32 multiple);
    void HitAll() { different->SetActive(true); }  // no two symbols are the same
    void ClearAll();

private:
    std::vector<engine::Ref<QuickHitItem1085>> itemList;
    engine::Ref<engine::Object> different;
    EXPOSE(QuickHitHUD1085, itemList, different)
};

}  // namespace slots::machine1085
