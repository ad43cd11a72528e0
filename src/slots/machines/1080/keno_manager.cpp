/*
 * Builds the blocks of the board, keeps the player's picks and plays a draw onto them. Gestures,
 * quick picks and stored input all add numbers through Pick, which keeps the list free of
 * duplicates and at ten or fewer. In a draw, SetFreeBlock must come before GetResultBlock, since a
 * block's state at that moment decides what the number counts as; OnHitBlock and OnFreeHitBlock
 * then promote the blocks collected on the way. Listeners learn of changes through events.
 */
#include "slots/machines/1080/keno_manager.h"

#include "engine/data/random.h"
#include "engine/ui/layout.h"

namespace slots::machine1080 {

using engine::Gesture;
using engine::Ref;
using Type = KenoBlockVisualType;

static bool Has(const std::vector<Ref<KenoBlock>>& list, const Ref<KenoBlock>& block) {
    return std::find(list.begin(), list.end(), block) != list.end();
}

void KenoManager::Initialize(const std::vector<int32>& enterUserInput) {
    for (size_t board = 0; board < kenoBoards.size(); ++board)
        for (int32 i = 1; i <= BLOCK_COUNT; ++i) {
            const Ref<KenoBlock> block = engine::Layouts::Build<KenoBlock>(*kenoBoards[board]);
            // Numbers run on across the boards: the first block of the second board gets 1 * 40 +
            // 1 = 41. GetBlock relies on this order, taking number 41 from index 40.
            block->Initialize(int32(board) * BLOCK_COUNT + i);
            allBlockList.push_back(block);
        }
    // Numbers without a block are skipped here, and Pick ignores repeats and whatever exceeds ten.
    for (const int32 number : enterUserInput)
        if (const Ref<KenoBlock> block = GetBlock(number)) Pick(*block, true);
    PicksChanged();
}

// --- Picks

std::vector<int32> KenoManager::GetUserPickInfo() const {
    std::vector<int32> numbers;
    for (const Ref<KenoBlock>& block : pickList) numbers.push_back(block->Number());
    return numbers;
}

bool KenoManager::IsSameInputValue() const {
    // Neither list holds duplicates, so equal sizes and containment one way prove the same set, in
    // whatever order it was picked.
    return pickList.size() == prevPickList.size() &&
           std::all_of(pickList.begin(), pickList.end(),
                       [&](const auto& block) { return Has(prevPickList, block); });
}

void KenoManager::Pick(KenoBlock& block, bool on) {
    const bool isPicked = Has(pickList, &block);
    // The limit stops only additions; with ten picks, taking one back still works.
    if (on == isPicked || (on && GetPickCount() >= PICK_MAX_COUNT)) return;
    if (on)
        pickList.push_back(&block);
    else
        std::erase(pickList, Ref<KenoBlock>(&block));
    block.ResetBlock(on);
}

void KenoManager::PicksChanged() {
    OnMarkCountUpdate.Raise(GetPickCount());
    SetSpinState();
}

void KenoManager::OnErase() {
    // Cleared first, because ResetBlock derives each block's look from this list.
    pickList.clear();
    ResetBlock();
    PicksChanged();
}

void KenoManager::OnQuickPick() {
    if (lockUserPick) return;
    pickList.clear();
    // A number that comes up twice leaves the count unchanged, so the loop goes on until ten
    // different ones are picked. The block is used without a null check, so all 80 must have been
    // built.
    while (GetPickCount() < PICK_MAX_COUNT)
        Pick(*GetBlock(int32(engine::RandomInteger(1, BLOCK_MAX_COUNT + 1))), true);
    // Clearing the list didn't touch the blocks; this returns the former picks to Idle.
    ResetBlock();
    PicksChanged();
}

bool KenoManager::Takes(Gesture::Kind kind) const {
    return kind == Gesture::Kind::Press || kind == Gesture::Kind::Drag || kind == Gesture::Kind::DragBegin;
}

// If the first number that it meets was picked, a sweep takes back.
void KenoManager::OnGesture(const Gesture& gesture) {
    if (gesture.kind == Gesture::Kind::Press) picks.reset();
    const Ref<KenoBlock> block = lockUserPick ? nullptr : BlockUnder(gesture.position);
    if (!block) return;
    // The first block met fixes the direction for the whole sweep, so dragging back over a block
    // doesn't toggle it again.
    if (!picks) picks = !Has(pickList, block);
    const int32 before = GetPickCount();
    // The first touch after a draw wipes its marks but keeps the picks, which Pick then changes.
    if (showsDraw) ResetBlock();
    OnDimd(false);
    Pick(*block, *picks);
    // Pick changes the count by one or does nothing, so an equal count means it refused, and no
    // sound or event follows.
    if (GetPickCount() == before) return;
    OnUserPickBlock.Raise();
    PicksChanged();
}

Ref<KenoBlock> KenoManager::BlockUnder(engine::Vec2 position) const {
    // The point is brought into each block's own space, where its area is given.
    for (const Ref<KenoBlock>& block : allBlockList)
        if (block->GetObject().Area().Contains(block->GetObject().ToWorld().Inverse().Apply(position)))
            return block;
    return nullptr;
}

// --- A draw

Ref<KenoBlock> KenoManager::GetBlock(int32 num) const {
    return num >= 1 && size_t(num) <= allBlockList.size() ? allBlockList[size_t(num) - 1] : nullptr;
}

void KenoManager::ResetBlock() {
    for (const Ref<KenoBlock>& block : allBlockList) block->ResetBlock(Has(pickList, block));
    hitBlocks.clear();
    freeBlocks.clear();
    showsDraw = false;
    OnHitCountUpdate.Raise(0);
}

void KenoManager::SetFreeBlock(int32 freeNum) {
    const Ref<KenoBlock> block = GetBlock(freeNum);
    if (!block) return;
    block->SetFreeBlock();
    freeBlocks.push_back(block);
}

bool KenoManager::GetResultBlock(int32 number) {
    const Ref<KenoBlock> block = GetBlock(number);
    if (!block) {
        engine::LogWarning("KenoManager.SetResultBlock:: can't find block by number {}", number);
        return false;
    }
    showsDraw = true;
    block->SetResultBlock();
    if (block->CurrentState() == Type::KenoPick) OnServerPickBlock.Raise();
    if (block->CurrentState() == Type::FreeMatch) OnFreeMatch.Raise();
    // A free number ends here as FreeMatch, even if the player had picked it, and so doesn't add
    // to the hits.
    if (block->CurrentState() != Type::Match) return false;
    OnNormalMatch.Raise();
    hitBlocks.push_back(block);
    OnHitCountUpdate.Raise(HitCount());
    return true;
}

void KenoManager::OnHitBlock() {
    for (const Ref<KenoBlock>& block : hitBlocks) block->OnHit();
    OnHitState.Raise(HitCount());
}

void KenoManager::OnFreeHitBlock() {
    for (const Ref<KenoBlock>& block : freeBlocks) block->OnFreeHit();
}

void KenoManager::OnDimd(bool active) {
    for (const Ref<KenoBlock>& block : allBlockList) block->OnDimd(active);
}

}  // namespace slots::machine1080
