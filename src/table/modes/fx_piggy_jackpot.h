#pragma once

#include <functional>

#include "engine/anim/animator.h"
#include "engine/ui/image.h"
#include "table/model/types.h"

namespace table {

// The piggy bank itself, with the coins or chips that drop into it and burst out of it.
class FxPiggyJackpot : public engine::Component {
public:
    // Only the crash has an end that calls back.
    void Init(MoneyType money, std::function<void()> endCallback);
    void Play(const std::string& clipName);
    void Stop() { _animator->SetEnabled(false); }
    const std::string& ClipName() const { return clip_; }

private:
    void OnEventEnd();

    engine::Ref<engine::Animator> _animator;
    std::vector<engine::Ref<engine::Image>> _imgItems;
    std::function<void()> mOnAnimationEventEndCallback;
    std::string clip_;
    EXPOSE(FxPiggyJackpot, _animator, _imgItems, OnEventEnd)
};

}  // namespace table
