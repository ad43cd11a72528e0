#pragma once

#include <vector>

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots {
class ReelGroup;
class SpinResult;
}  // namespace slots

namespace slots::machine1082 {

// The amount of each win, on one of its symbols.
class WinLabels1082 : public engine::Component {
public:
    void Place(const ReelGroup& reels, const SpinResult& result, float animationSpeed);
    void Show();  // those that have been placed
    void Hide();

private:
    std::vector<engine::Ref<engine::Text>> symbolWinText;
    size_t placed = 0;
    EXPOSE(WinLabels1082, symbolWinText)
};

}  // namespace slots::machine1082
