/*
 * Plays one of two effects when a level changes. Another player's is a clip put at the given
 * object and restarted by hiding and showing it. The player's own runs an animation beside the
 * routine CountLevels, which waits, counts the number and clears up.
 */
#include "table/seats/level_up_fx.h"

#include "app/sound/sound_manager.h"
#include "engine/anim/tween.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

static constexpr int kLevelSound = 13;

void LevelUpFX::Play(bool isShow, int32 fromLevel, int32 toLevel, bool myPlayer, Ref<Object> parent) {
    if (fromLevel == toLevel) return;
    GetObject().SetActive(true);
    if (isShow) app::SoundManager::Instance()->PlaySound(kLevelSound);
    if (!myPlayer) {
        SetShown(_goOtherPlayerEffect, false);  // its clip starts when it is shown
        if (parent && _goOtherPlayerEffect) _goOtherPlayerEffect->SetWorldPosition(parent->WorldPosition());
        return SetShown(_goOtherPlayerEffect, true);
    }
    Reset();
    SetShown(_goMyEffect, true);
    if (_animationController) _animationController->PlayForward("MyLevelUp");
    count_.Restart(*this, CountLevels(fromLevel, toLevel));
}

Routine LevelUpFX::CountLevels(int32 fromLevel, int32 toLevel) {
    // The tween runs apart from the routine, so one left by an earlier count is stopped here
    // before it writes over the new one.
    Tween::StopAll(*this);
    co_await Delay(_textAnimationStartDelay);
    _textLevelValue->SetNumber(fromLevel);
    _textLevelValue->Show();
    // The easing overshoots; the number must not.
    const auto write = [=, this](double level) {
        // From 1 to 11, an eased 11.8 rounds to 12 and is written as 11.
        _textLevelValue->SetNumber(std::clamp(int32(std::lround(level)), std::min(fromLevel, toLevel),
                                              std::max(fromLevel, toLevel)));
    };
    const TweenHandle count = Animate(*this, Tween::Number(fromLevel, toLevel, write),
                                      {.seconds = _textAnimationTime, .ease = _easeType});
    co_await count;
    co_await Delay(_textAnimationEndTime);
    Reset();
    SetShown(_goMyEffect, false);
}

// A stopped routine doesn't reach its own clean-up, so it is repeated here.
void LevelUpFX::OnHidden() {
    Tween::StopAll(*this);
    count_.Stop();
    Reset();
    SetShown(_goMyEffect, false);
    SetShown(_goOtherPlayerEffect, false);
}

}  // namespace table
