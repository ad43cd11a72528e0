#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"

#include "slots/framework/base/types.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class BottomUI;
class MachineWins;

// How a jackpot looks while it is locked, as it is unlocked and as it is won. A locked one takes no hit.
class JackpotUITimeline : public engine::Component {
public:
    void Lock() { Play("Lock"); }
    void Unlock() { Play("Unlock"); }
    void SkipLock() { Play("LockIdle"); }
    void SkipUnlock() { Play("Idle"); }
    void Hit() { PlayUnlocked("Hit"); }
    void ForceIdle() { PlayUnlocked("Idle"); }

private:
    void Play(const char* state);
    void PlayUnlocked(const char* state);

    std::string current;
    EXPOSE(JackpotUITimeline, Lock, Unlock, Hit, ForceIdle)
};

// A jackpot that only higher bets can win. A button on its object takes touches.
class BenefitJackpotItem : public engine::Component {
public:
    void Set(bool isFirstUpdate, bool on, bool isEffectOn);

    bool isOn = true;

private:
    std::vector<engine::Ref<engine::Object>> onList, offList;  // shown while it is unlocked, or locked
    std::vector<engine::Ref<engine::AlphaGroup>> alphaInfoList;
    float offAlpha = 0.45f;
    engine::Ref<engine::Object> effectOn, effectOff;
    engine::Ref<JackpotUITimeline> timeline;
    EXPOSE(BenefitJackpotItem, onList, offList, alphaInfoList, offAlpha, effectOn, effectOff, timeline)
};

// Says at which bet the next jackpot opens.
class BenefitJackpotTooltip : public engine::Component {
public:
    void Open(const engine::Object& item, int64 unlockCoin);
    void Close() { GetObject().SetActive(false); }

private:
    engine::Ref<engine::Text> unlockText;
    std::string term = "slot_bar_unlock_jackpot";
    engine::Vec2 offset{0, -64};  // below the jackpot: above it stands the title
    float autoCloseTime = 3;      // seconds; 0: stays
    EXPOSE(BenefitJackpotTooltip, unlockText, term, offset, autoCloseTime)
};

// Which jackpots the current bet can win. A touch on a locked one raises the bet.
class BenefitJackpotHUD : public engine::Component {
public:
    NESTED_ENUM(ChangeBetCondition, int, NotEqual = 0, Less = 1)

    bool IsOn(int32 index) const { return itemList.at(size_t(index))->isOn; }
    void UpdateItems(bool force, bool isEffectOn);
    int32 GetBenefitRangeCount() const { return int32(benefitRangeList.size()); }
    int32 GetBenefitGrade(int32 totalBetIndex) const;  // how many ranges that bet has reached
    void AllTooltipsClose();
    void OnButtonClick(int32 index);
    void RequestTotalBet(int64 totalBet);

    engine::Event<int32, bool, bool> onValueChanged;  // index, on, first update

    void OnShown() override;

private:
    void OnSlotMachineAwake();
    void OnSlotMachineStart();
    void UpdateBenefitGrade();
    void UpdateUnlockBetValue();
    int64 UnlockBet(int32 index) const;

    ChangeBetCondition changeBetCondition = ChangeBetCondition::Less;
    IndexList ignoreBenefitIndexList;  // grades without an item
    engine::Ref<BenefitJackpotTooltip> nextTooltip, unlockTooltip;
    bool disableFirstUpdateNextTooltip = true, disableFirstUpdateUnlockTooltip = true;
    std::vector<engine::Ref<BenefitJackpotItem>> itemList;
    std::vector<engine::Ref<engine::Text>> unlockBetTexts;  // on locked ones; may be missing
    engine::Ref<MachineWins> slotMachine;
    bool enableTotalBetRequest = true, isFirstUpdate = true;
    int64 latestTotalBetForNotEqual = 0;
    std::vector<int32> benefitRangeList;  // the index of the bet at which each kept grade begins
    EXPOSE(BenefitJackpotHUD, changeBetCondition, ignoreBenefitIndexList, nextTooltip, unlockTooltip,
           disableFirstUpdateNextTooltip, disableFirstUpdateUnlockTooltip, itemList, unlockBetTexts,
           OnSlotMachineAwake, OnSlotMachineStart)
};

}  // namespace slots
