#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/machines/1042/link_merge_1042.h"

namespace slots::machine1042 {

// Several piñatas that have become one, over the cells of the link. In the end a touch breaks it.
class Pinata1042 : public engine::Component {
public:
    void Cover(const std::vector<int32>& cells, bool isSuper, bool immediately);
    void Release();
    const std::vector<int32>& CoveredCells() const { return covered; }  // none: it isn't in use
    engine::Routine WaitForTouch(float autoCloseDuration);
    void ShowPrize(const std::string& amount);     // it bursts, and unrolls its strip
    engine::Routine ReelNext(std::string amount);  // the strip rolls on

private:
    void OnClick() { isTouched = true; }
    void Play(const char* state) { GetObject().Get<engine::Animator>()->Play(state); }

    engine::Ref<engine::Object> plain, special, strip;
    std::vector<engine::Ref<engine::Text>> prizes;  // what is seen, and what rolls in
    float moveTime = 0.45f;
    size_t shown = 0;
    std::vector<int32> covered;
    bool isTouched = false;
    EXPOSE(Pinata1042, plain, special, strip, prizes, moveTime, OnClick)
};

}  // namespace slots::machine1042
