#include "slots/machines/1080/keno_block.h"

#include "engine/anim/tween.h"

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
    for (size_t i = 0; i < visualGroups.size(); ++i) visualGroups[i]->SetActive(i == size_t(state));
    numbers.back()->Show(state != Type::Hit && state != Type::FreeHit);
}

void KenoBlock::ResetBlock(bool isUserPick) { SetCurrentState(isUserPick ? Type::UserPick : Type::Idle); }

void KenoBlock::SetResultBlock() {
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
    GetObject().SetScale(currentState == Type::KenoPick ? 1.12f : 1.35f);
    Animate(*this, engine::Tween::Scale(1), {.seconds = 0.25, .ease = engine::Ease::OutBack});
}

void KenoBlock::OnHit() {
    if (currentState == Type::Match) SetCurrentState(Type::Hit);
}

void KenoBlock::OnFreeHit() {
    if (currentState == Type::FreeMatch) SetCurrentState(Type::FreeHit);
}

void KenoBlock::OnDimd(bool active) {
    dimdObject->SetActive(active && currentState != Type::Hit && currentState != Type::FreeHit);
}

}  // namespace slots::machine1080
