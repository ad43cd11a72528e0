/*
 * Runs one numbered block as a small state machine. Each state change goes through
 * SetCurrentState, which records the state and then shows the visual group made for it.
 * SetResultBlock moves the block on when its number is drawn. OnHit and OnFreeHit act only on a
 * block that such a draw has matched, so they may be called on others without effect.
 */
#include "slots/machines/1080/keno_block.h"

namespace slots::machine1080 {

using Type = KenoBlockVisualType;

void KenoBlock::Initialize(int32 newNumber) {
    blockNumber = newNumber;
    GetObject().SetName(fmt::format("block_{}", newNumber));
    for (const auto& text : numbers) text->Set(std::to_string(newNumber));
    SetCurrentState(Type::Idle);
}

void KenoBlock::SetCurrentState(Type state) {
    currentState = state;
    const auto group =
        std::ranges::find(visualGroups, state, [](const auto& all) { return all->visualType; });
    // The state has changed even when no group exists for it; only the look stays as it was.
    if (group == visualGroups.end()) return;
    for (const auto& other : visualGroups) other->GetObject().SetActive(other == *group);
    numbers.back()->Show(!(*group)->hasNumber);
    GetObject().Get<engine::Animator>()->Play((*group)->animatorTrigger);
}

void KenoBlock::ResetBlock(bool isUserPick) { SetCurrentState(isUserPick ? Type::UserPick : Type::Idle); }

void KenoBlock::SetResultBlock() {
    // Expects one call per draw: a second one on KenoPick, Match or FreeMatch would fall through
    // to Idle.
    switch (currentState) {
        case Type::Idle:
            SetCurrentState(Type::KenoPick);
            break;
        case Type::UserPick:
            SetCurrentState(Type::Match);
            break;
        case Type::Free:
            SetCurrentState(Type::FreeMatch);
            break;
        case Type::Hit:
        case Type::FreeHit:
            SetCurrentState(Type::UserPick);
            break;
        default:
            SetCurrentState(Type::Idle);
    }
}

void KenoBlock::OnHit() {
    if (currentState == Type::Match) SetCurrentState(Type::Hit);
}

void KenoBlock::OnFreeHit() {
    if (currentState == Type::FreeMatch) SetCurrentState(Type::FreeHit);
}

void KenoBlock::OnDimd(bool active) {
    // Blocks shown as hits stay bright while the others are dimmed.
    dimdObject->SetActive(active && currentState != Type::Hit && currentState != Type::FreeHit);
}

}  // namespace slots::machine1080
