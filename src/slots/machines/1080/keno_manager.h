#pragma once

#include "engine/core/event.h"
#include "engine/ui/surface.h"
#include "slots/machines/1080/keno_block.h"

namespace slots::machine1080 {

// The board: the player marks four to ten of its numbers, with a press or a sweep of the finger.
class KenoManager : public engine::Surface {
public:
    static constexpr int32 BLOCK_MAX_COUNT = 80, BLOCK_COUNT = 40, PICK_MAX_COUNT = 10, PICK_MIN_COUNT = 4;

    void Initialize(const std::vector<int32>& enterUserInput);

    // --- Picks, in their order
    std::vector<int32> GetUserPickInfo() const;
    int32 GetPickCount() const { return int32(pickList.size()); }
    bool OnEnableSpinState() const { return GetPickCount() >= PICK_MIN_COUNT; }
    bool IsSameInputValue() const;  // as in the last draw
    void SavePrevPickList() { prevPickList = pickList; }
    void OnErase();
    void OnQuickPick();
    void OnDispatchLockUserInput(bool isLock) { lockUserPick = isLock; }
    void SetSpinState() { OnSpinStateLock.Raise(!OnEnableSpinState()); }

    // --- A draw
    void ResetBlock();
    void SetFreeBlock(int32 freeNum);
    bool GetResultBlock(int32 number);  // it was drawn; whether it had been picked
    void OnHitBlock();
    void OnFreeHitBlock();
    void OnSecialBallHitBlock(int32 number) { OnSpecialBallHit.Raise(number); }
    void OnDimd(bool active);
    int32 HitCount() const { return int32(hitBlocks.size()); }
    const std::vector<engine::Ref<KenoBlock>>& GetHitBlocks() const { return hitBlocks; }
    engine::Ref<KenoBlock> GetBlock(int32 num) const;  // null: none has it

    engine::Event<bool> OnSpinStateLock;                       // too few are picked
    engine::Event<int32> OnMarkCountUpdate, OnHitCountUpdate;  // picks, and how many of them were drawn
    engine::Event<int32> OnHitState;                           // the hits are being shown
    engine::Event<int32> OnSpecialBallHit;                     // its number
    engine::Event<> OnUserPickBlock;                           // the player has changed a pick
    engine::Event<> OnNormalMatch, OnFreeMatch,
        OnServerPickBlock;  // a pick, a free number or another was drawn

    bool Takes(engine::Gesture::Kind kind) const override;
    bool DragsAtOnce() const override { return true; }
    void OnGesture(const engine::Gesture& gesture) override;

private:
    engine::Ref<KenoBlock> BlockUnder(engine::Vec2 position) const;
    void Pick(KenoBlock& block, bool on);
    void PicksChanged();

    std::vector<engine::Ref<engine::Object>> kenoBoards;  // 40 each
    std::vector<engine::Ref<KenoBlock>> allBlockList, pickList, prevPickList, hitBlocks, freeBlocks;
    bool lockUserPick = false;
    bool showsDraw = false;     // the last one, until the next or until a pick changes
    std::optional<bool> picks;  // what this sweep does, once it has met a number: it picks, or takes back
    EXPOSE(KenoManager, kenoBoards)
};

}  // namespace slots::machine1080
