#pragma once

#include "engine/anim/animator_controller.h"
#include "engine/ui/text.h"

namespace tournament {

// Hands on the sounds that the box's clips call for.
class PickAndGoBoxSound : public engine::Component {
public:
    using OnSoundCallback = std::function<void(int soundIndex)>;
    void Set(OnSoundCallback onSound) { _onSound = std::move(onSound); }

private:
    void OnSetSoundEvent(int soundIndex);

    OnSoundCallback _onSound;
    EXPOSE(PickAndGoBoxSound, OnSetSoundEvent)
};

// The box from which a table's multiple is drawn: cards go in, it is shaken, and one comes out.
class PickAndGoBox : public engine::Component {
public:
    static constexpr bool IsHigh(int multiple) { return multiple >= 50; }

    // The highest card of those that wait: by the buy-in in a list, by the jackpot's multiple at a table.
    void SetIdleCardImage(int64_t buyin);
    void SpineSet(int jackpotMultiple);
    void PlayWaitingAnimation();

    // The card that will come out. `onAnimationEnd` comes when it has, and at once without the clip.
    void Set(int multiple, std::function<void()> onAnimationEnd);
    void PlayStartAnimation();

    void SetSound(PickAndGoBoxSound::OnSoundCallback onSound) { _pagSound->Set(std::move(onSound)); }
    bool IsTestMode() const { return _testMode; }

    void OnCreated() override;

private:
    engine::Ref<engine::AnimatorController> _boxMain;
    engine::Ref<PickAndGoBoxSound> _pagSound;
    engine::Ref<engine::Surface> _imagePickCard;
    engine::Ref<engine::Text> _textIdleCard, _textPickCard;
    bool _testMode = false;  // its popup stays open after the pick, and tells the server nothing

    int _multitotal = 0;
    std::function<void()> _onAnimationEnd;
    EXPOSE(PickAndGoBox, _boxMain, _imagePickCard, _textIdleCard, _textPickCard, _testMode)
};

}  // namespace tournament
