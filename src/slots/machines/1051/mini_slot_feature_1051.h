#pragma once

#include <deque>
#include <span>

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/mini_reels.h"

namespace slots::machine1051 {

// A room above a reel: a small slot machine, and how many spins it has.
class MiniSlot : public engine::Component {
public:
    void Furnish(int32 room);    // with symbols, before its first spin
    void SetSpins(int32 count);  // dark without any
    void AddSpin();              // a diamond has arrived
    void CountSpin();            // one is played
    void Play(const char* state, float from = 0) { GetObject().Get<engine::Animator>()->Play(state, from); }
    engine::Vec2 Target() const { return GetObject().ToWorld().Apply(GetObject().Area().Centre()); }
    engine::Ref<ReelGroup> Reels() const { return reels->GetObject().Get<ReelGroup>(); }

    int32 spinCount = 0, totalSpinCount = 0;  // played, and in all

private:
    void ShowCount(int32 shown, const std::string& total);

    engine::Ref<MiniReels> reels;
    engine::Ref<engine::Object> counter;
    engine::Ref<engine::Text> count, totalCount;
    EXPOSE(MiniSlot, reels, counter, count, totalCount)
};

// The five rooms. Those with spins play one after the other, and their reels take the place of the machine's
// own meanwhile, over which lies what rooms pay.
class MiniSlotFeature1051 : public engine::Component {
public:
    void InitializeMiniSlotFeature(std::span<const int64> allMiniSlotCountList);
    engine::Routine StartMiniSlot(bool isEnterState);
    engine::Routine ChangeMiniSlot();
    engine::Routine EndMiniSlot();  // also takes leave of the feature

    void SpinMiniSlot();
    void StopMiniSlotSpinSound() const;
    void HitEffect();
    void HitEndEffect();
    int32 GetCurrentMiniSlotIndex() const;  // -1: none
    MiniSlot* GetMiniSlot(int32 reel) const;
    bool HasSpinsLeft() const { return currentMiniSlot->spinCount < currentMiniSlot->totalSpinCount; }

    // The line of the pay table that a middle row fits; -1: none.
    static int32 FindPaytableRow(const std::vector<std::string>& ids);

    void FurnishRooms();
    void OnCreated() override;

private:
    engine::Routine OpenMiniSlot(bool isEnterState);
    engine::Routine CloseMiniSlot();
    void PayTableHitEffect();
    void PayTableIdleEffect();
    SlotMachine& Machine() const { return *GetObject().GetAbove<SlotMachine>(); }

    const std::string& CurrentSpinSound() const {
        return sfxMiniSlotSpinList[size_t(currentMiniSlotSpinSoundIndex) % sfxMiniSlotSpinList.size()];
    }

    IdList sfxMiniSlotSpinList;  // one after the other
    int32 currentMiniSlotSpinSoundIndex = -1;
    float miniSlotStartDelay = 0.3f, miniSlotEndDelay = 0.3f, miniSlotOpenDelay = 0.6f,
          miniSlotCloseDelay = 0.45f;
    std::vector<engine::Ref<MiniSlot>> miniSlotList;
    std::vector<engine::Ref<engine::Object>> payTable;  // the light of each line
    engine::Ref<engine::Object> payTablePanel;
    std::deque<engine::Ref<MiniSlot>> miniSlotQueue;
    engine::Ref<MiniSlot> currentMiniSlot;
    EXPOSE(MiniSlotFeature1051, sfxMiniSlotSpinList, miniSlotStartDelay, miniSlotEndDelay, miniSlotOpenDelay,
           miniSlotCloseDelay, miniSlotList, payTable, payTablePanel)
};

}  // namespace slots::machine1051
