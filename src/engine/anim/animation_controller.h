#pragma once
#include "engine/anim/clip_player.h"

namespace engine {

enum class E_PLAY_DIRECTION { Unknown = -1, Forward, Reverse, MAX };

// Plays a clip of its object's ClipPlayer and calls back once when it ends, or when it can't be played.
class AnimationController : public Component {
public:
    using OnAnimationEnd = std::function<void(AnimationController&)>;

    // From the start, or backwards from the end. What an unfinished play would have called is dropped.
    void PlayForward(const std::string& clipName, OnAnimationEnd lpAnimationEnd = {});
    void PlayReverse(const std::string& clipName, OnAnimationEnd lpAnimationEnd = {});
    // At its end pose, with the call.
    void Stop();
    // The same, and back to the clip's start.
    void Reset();
    // Poses the first or last frame without playing.
    void SampleStartTime(const std::string& clipName);
    void SampleEndTime(const std::string& clipName);
    bool CheckAnimationComponent();
    bool IsPlaying() const { return mIsPlay; }
    const std::string& ClipName() const { return mClipName; }

    void OnPose() override;

private:
    void Play(const std::string& clip, E_PLAY_DIRECTION direction, OnAnimationEnd end);
    void End();

    bool mIsIgnoreTimeScale = false;

    Ref<ClipPlayer> mAnimationComp;
    bool mIsPlay = false;
    std::string mClipName;
    E_PLAY_DIRECTION mPlayDir = E_PLAY_DIRECTION::Unknown;
    OnAnimationEnd mAnimationEndComplete;
    EXPOSE(AnimationController, mIsIgnoreTimeScale, Stop, Reset)
};

}  // namespace engine
