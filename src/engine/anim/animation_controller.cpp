#include "engine/anim/animation_controller.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace engine {

bool AnimationController::CheckAnimationComponent() {
    if (!mAnimationComp) mAnimationComp = GetObject().Get<ClipPlayer>();
    return bool(mAnimationComp);
}

void AnimationController::PlayForward(const std::string& clipName, OnAnimationEnd lpAnimationEnd) {
    Play(clipName, E_PLAY_DIRECTION::Forward, std::move(lpAnimationEnd));
}

void AnimationController::PlayReverse(const std::string& clipName, OnAnimationEnd lpAnimationEnd) {
    Play(clipName, E_PLAY_DIRECTION::Reverse, std::move(lpAnimationEnd));
}

void AnimationController::Play(const std::string& clip, E_PLAY_DIRECTION direction, OnAnimationEnd end) {
    mAnimationEndComplete = std::move(end);
    mIsPlay = false;
    if (!CheckAnimationComponent()) return End();
    const bool forward = direction == E_PLAY_DIRECTION::Forward;
    mAnimationComp->SetRealTime(mIsIgnoreTimeScale);
    if (!mAnimationComp->Play(clip, !forward)) {
        LogError("AnimationController {} - msg::there is no such clip / clipName : {}",
                 forward ? "PlayForward" : "PlayReverse", clip);
        const Object* parent = GetObject().Parent();
        LogError("AnimationController gameObject name : {} / parent : {}", GetObject().Name(),
                 parent ? parent->Name() : "");
        return End();
    }
    mClipName = clip;
    mPlayDir = direction;
    mIsPlay = true;
}

void AnimationController::OnPose() {
    if (!mIsPlay || !CheckAnimationComponent() || World::Get().clock.Scale() == 0) return;
    mAnimationComp->Advance();
    if (mAnimationComp->Playing()) return;
    mIsPlay = false;
    End();
}

void AnimationController::End() {
    // It may start the next play.
    if (const OnAnimationEnd end = std::exchange(mAnimationEndComplete, {})) end(*this);
}

void AnimationController::Stop() {
    if (std::exchange(mIsPlay, false) && CheckAnimationComponent()) {
        if (mPlayDir == E_PLAY_DIRECTION::Forward)
            SampleEndTime(mClipName);
        else
            SampleStartTime(mClipName);
        mAnimationComp->Stop();
    }
    End();
}

void AnimationController::Reset() {
    Stop();
    SampleStartTime(mClipName);
}

void AnimationController::SampleStartTime(const std::string& clipName) {
    if (CheckAnimationComponent()) mAnimationComp->Pose(clipName, 0);
}

void AnimationController::SampleEndTime(const std::string& clipName) {
    if (CheckAnimationComponent()) mAnimationComp->Pose(clipName, mAnimationComp->Length(clipName));
}

}  // namespace engine
