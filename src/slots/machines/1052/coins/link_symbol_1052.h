#pragma once

#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1052 {

class SlotMachine1052;

// Lies on every coin of High Tide: says what it is worth, and for how many spins it stays.
class LinkSymbol1052 : public engine::Component {
public:
    static constexpr int32 BADGE_MAX_COUNT = 3;
    static LinkSymbol1052* Of(Symbol& symbol);  // null: no coin

    // An amount, or what a negative value stands for: see RespinInfo.
    virtual void Show(int64 value);
    void SetBadgeCount(int32 count);  // 0 hides the badge
    void DecreaseBadgeCount();
    void UpgradeBadgeCount();  // back to the highest count
    int32 GetBadgeCount() const { return badgeCount; }
    void SetWild(bool isWild);  // it covers one of high tide's wilds, and counts as one
    // While the reels spin, what stays comes a little nearer.
    void ScaleUp();
    void ScaleDown();

    // --- Wheels only
    virtual void OnWheelStart() {}  // runs through its values
    virtual engine::Routine OnSpinResult(int64 /*value*/) { co_return; }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    engine::Ref<SlotMachine1052> machine;
    engine::Ref<Symbol> symbol;

private:
    void ShowDefault();

    engine::Ref<engine::Object> badge, wild;
    engine::Ref<engine::Text> badgeText;
    std::string scaleUpSound, scaleDownSound;
    int32 badgeCount = 0;
    EXPOSE(LinkSymbol1052, badge, wild, badgeText, scaleUpSound, scaleDownSound)
};

// A wheel: amounts and jackpots run through its window until it is collected, and then one of them stays.
class LinkReelSymbol1052 : public LinkSymbol1052 {
public:
    void Show(int64) override {}
    void OnWheelStart() override;
    engine::Routine OnSpinResult(int64 value) override;

    void OnShown() override;
    void OnFrame() override;

private:
    int64 ValueAt(int32 place) const;
    void Write();

    std::vector<engine::Ref<engine::Text>> values;  // two that follow each other downwards
    std::string reelStrip;                          // the symbols whose values run through
    float moveTime = 1, fastMoveTime = 0.09f;       // seconds for each
    float spinDuration = 1.1f, stopIntervalTime = 0.5f;
    std::string resultSpinSound;
    std::vector<std::string> strip;
    int32 currentReelStripIndex = 0;
    float passed = 0;  // of the way to the next one
    float speed = 0;   // values a second
    std::optional<int64> result;
    EXPOSE(LinkReelSymbol1052, values, reelStrip, moveTime, fastMoveTime, spinDuration, stopIntervalTime,
           resultSpinSound)
};

}  // namespace slots::machine1052
