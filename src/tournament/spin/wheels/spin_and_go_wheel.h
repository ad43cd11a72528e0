#pragma once

#include <array>

#include "engine/anim/animator_controller.h"
#include "engine/ui/image.h"

namespace tournament {

// A wheel of three boards, one inside the other, which roll together and stop one after another where its
// owner says. A board has nine slots.
class SpinAndGoWheel : public engine::Component {
public:
    enum class State { Waiting, SpinReady, SpinStart };
    struct Stop {
        int slot = 0;
        bool high = false;
    };
    using OnAnimationCallback = std::function<void(int board)>;

    void SetGCKey(int64_t gcKey) { _gcKey = gcKey; }  // it is heard only while that table is shown
    void Set(std::array<Stop, 3> stops, OnAnimationCallback onAnimationStart,
             OnAnimationCallback onAnimationEnd);
    void SetJackpotSlotImage(size_t board, int multiple);

    void PlayWaitingAnimation(bool playWaitParticle);
    void PlayStartAnimation();  // the spin follows by itself, except in test mode
    void StartWheelSpin();

    // Both begin the test mode.
    void DoTestNextStep();
    void DoTestStep(State state);
    bool IsTestMode() const { return _testMode; }

    void OnShown() override;
    void OnHidden() override { mCorDoStopWheelSpin.Stop(); }

private:
    using Objects = std::vector<engine::Ref<engine::Object>>;
    void PlayBoard(size_t board, const char* clip, std::function<void()> onEnd = {});
    engine::Routine DoStopWheelSpin();
    void OnWheelAnimationEnd(size_t board);
    void OnSoundEvent(int soundIndex) const;

    engine::Ref<engine::AnimatorController> _wheelMain;
    engine::Ref<engine::Object> _goPinParticle, _waitParticle;
    // One for each board.
    std::vector<engine::Ref<engine::AnimatorController>> _board;
    Objects _goBoard, _goBoardMask, _goBoardTopMask, _goBoardPlayParticle;
    std::vector<engine::Ref<engine::Image>> _imageJackpotSlot, _imageJackpotSlotBlur;

    std::array<Stop, 3> stops_;
    OnAnimationCallback _onAnimationStart, _onAnimationEnd;
    int64_t _gcKey = 0;
    bool _testMode = false;
    State _testState = State::Waiting;
    engine::RoutineSlot mCorDoStopWheelSpin;
    EXPOSE(SpinAndGoWheel, _wheelMain, _goPinParticle, _waitParticle, _board, _goBoard, _goBoardMask,
           _goBoardTopMask, _goBoardPlayParticle, _imageJackpotSlot, _imageJackpotSlotBlur, DoTestNextStep)
};

}  // namespace tournament
