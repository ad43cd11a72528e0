#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots::machine1080 {

using slots::ParseSetting;  // layouts write this machine's enumerations by name, too
using slots::PrintSetting;

ENUM(KenoBlockVisualType, int, Idle = 0, UserPick = 1, KenoPick = 2, Match = 3, Free = 4, FreeMatch = 5,
     Hit = 6, FreeHit = 7)

// What a block shows in one state, and the clip that it plays as it takes it.
class KenoBlockVisualGroup : public engine::Component {
public:
    KenoBlockVisualType visualType{};
    std::string animatorTrigger;
    bool hasNumber = false;  // of its own, in place of the one on the egg
    EXPOSE(KenoBlockVisualGroup, visualType, animatorTrigger, hasNumber)
};

// One number of the board.
class KenoBlock : public engine::Component {
public:
    void Initialize(int32 number);
    int32 Number() const { return blockNumber; }
    KenoBlockVisualType CurrentState() const { return currentState; }
    void SetCurrentState(KenoBlockVisualType state);

    void ResetBlock(bool isUserPick);
    void SetFreeBlock() { SetCurrentState(KenoBlockVisualType::Free); }
    void SetResultBlock();  // it was drawn
    void OnHit();
    void OnFreeHit();
    void OnDimd(bool active);

private:
    std::vector<engine::Ref<KenoBlockVisualGroup>> visualGroups;
    std::vector<engine::Ref<engine::Text>> numbers;  // the last one lies on the egg
    engine::Ref<engine::Object> dimdObject;
    int32 blockNumber = 0;
    KenoBlockVisualType currentState = KenoBlockVisualType::Idle;
    EXPOSE(KenoBlock, visualGroups, numbers, dimdObject)
};

}  // namespace slots::machine1080
