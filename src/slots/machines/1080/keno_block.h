#pragma once

#include "engine/ui/text.h"
#include "slots/framework/machine/types.h"

namespace slots::machine1080 {

ENUM(KenoBlockVisualType, int, Idle = 0, UserPick = 1, KenoPick = 2, Match = 3, Free = 4, FreeMatch = 5,
     Hit = 6, FreeHit = 7)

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
    std::vector<engine::Ref<engine::Object>> visualGroups;  // of each state
    std::vector<engine::Ref<engine::Text>> numbers;         // the last one lies on the egg
    engine::Ref<engine::Object> dimdObject;
    int32 blockNumber = 0;
    KenoBlockVisualType currentState = KenoBlockVisualType::Idle;
    EXPOSE(KenoBlock, visualGroups, numbers, dimdObject)
};

}  // namespace slots::machine1080
