#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/types.h"
#include "slots/framework/info/test_action.h"

namespace slots::machine1009 {

class SlotMachine1009;

struct DolphinJumpSetting {
    std::string name = "Jump";
    float preDelay = 0.2f, postDelay = 0.2f;  // seconds before and after the move
    auto Settings() { return std::tie(name, preDelay, postDelay); }
};

// The times of jumps over one reel, two, and so on. Developers find jumps by hand among the test actions.
class DolphinJumpSettings : public TestAction {
public:
    void OnCreated() override;
    DolphinJumpSetting GetValue(int32 index) const;

    void Reset();
    void Jump(int32 offset);
    void Jump5(int32 mainIndexOffset);

private:
    engine::Routine JumpCoroutine(int32 reelIncrement) const;
    engine::Routine Jump5Coroutine(int32 mainIndex) const;

    std::vector<DolphinJumpSetting> values;
    bool skipWildToggle = false;  // jumps by hand leave out what is wild already
    engine::Ref<SlotMachine1009> slotMachine;
    EXPOSE(DolphinJumpSettings, values)
};

}  // namespace slots::machine1009
