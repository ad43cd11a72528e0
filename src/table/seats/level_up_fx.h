#pragma once

#include "engine/anim/animation_controller.h"
#include "engine/anim/ease.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// Celebrates a new level: the player's own with a number that counts up, another's with stars at their seat.
class LevelUpFX : public engine::Component {
public:
    // `isShow`: the table is in view, so it may sound.
    void Play(bool isShow, int32 fromLevel, int32 toLevel, bool myPlayer, engine::Ref<engine::Object> parent);
    void Reset() { _textLevelValue->Hide(); }
    void OnHidden() override;

    engine::Ease _easeType = engine::Ease::InOutBack;
    float _textAnimationStartDelay = 1;  // seconds
    float _textAnimationTime = 3.3f;
    float _textAnimationEndTime = 2;

private:
    engine::Routine CountLevels(int32 fromLevel, int32 toLevel);

    engine::Ref<engine::Object> _goMyEffect, _goOtherPlayerEffect;
    engine::Ref<engine::AnimationController> _animationController;
    engine::Ref<engine::Text> _textLevelValue;
    engine::RoutineSlot count_;
    EXPOSE(LevelUpFX, _goMyEffect, _goOtherPlayerEffect, _animationController, _textLevelValue, _easeType,
           _textAnimationStartDelay, _textAnimationTime, _textAnimationEndTime)
};

}  // namespace table
