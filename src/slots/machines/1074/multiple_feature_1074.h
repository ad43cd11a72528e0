#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "slots/framework/base/types.h"

namespace slots::machine1074 {

// A bottle with a multiplier in it. Its animator cracks it, empty, or with the letter.
class BottleInfo1074 : public engine::Component {
public:
    int32 Multiply() const { return multiply; }
    void Play(const char* trigger);

private:
    int32 multiply = 1;
    EXPOSE(BottleInfo1074, multiply)
};

// A row of bottles. They crack one by one, a near miss last, until the one with the result's multiplier
// opens.
class MultipleFeature1074 : public engine::Component {
public:
    void Reset();
    engine::Routine Play(int32 targetMultiply);
    engine::Ref<BottleInfo1074> GetBottleInfoWithMultiply(int32 multiply) const;  // may be nothing
    bool IsPlay() const { return isPlay; }

    bool skip = false;

private:
    std::vector<engine::Ref<BottleInfo1074>> Order(const engine::Ref<BottleInfo1074>& result) const;

    std::vector<engine::Ref<BottleInfo1074>> bottles;
    std::vector<float> bottleOpenDelayList;  // before each, in their order
    float selectBottomDelayOnSkip = 1;
    std::string bottleSFX;
    bool isPlay = false;
    EXPOSE(MultipleFeature1074, bottles, bottleOpenDelayList, selectBottomDelayOnSkip, bottleSFX)
};

}  // namespace slots::machine1074
