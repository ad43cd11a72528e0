/*
 * Plays one clip at a time, without states or transitions. Play poses the first frame at once, and
 * Advance, from OnPose or an earlier caller, moves and poses it once a frame.
 */
#include "engine/anim/clip_player.h"

#include "engine/core/world.h"

namespace engine {

const Clip* ClipPlayer::Find(std::string_view clip) {
    if (!poser_.Bound()) poser_.Bind(GetObject(), AnimationSet::Find(animations_));
    return poser_.Bound() ? poser_.Set().FindClip(clip) : nullptr;
}

bool ClipPlayer::Has(std::string_view clip) { return Find(clip) != nullptr; }

double ClipPlayer::Length(std::string_view clip) {
    const Clip* found = Find(clip);
    return found ? found->length : 0;
}

bool ClipPlayer::Play(std::string_view clip, bool backwards) {
    const Clip* found = Find(clip);
    if (!found) return false;
    // An unknown clip has returned by now, so it leaves the one that is playing alone.
    head_.Start(*found, backwards ? found->length : 0, found->loops, backwards);
    frame_ = World::Get().clock.FrameNumber();  // this frame's time went by before
    poser_.Pose(head_);
    return true;
}

bool ClipPlayer::Pose(std::string_view clip, double time) {
    const Clip* found = Find(clip);
    // The playhead is not touched, so a playing clip poses its nodes again at its next advance.
    if (found) poser_.Pose(*found, time);
    return found != nullptr;
}

void ClipPlayer::OnShown() {
    if (!play_.empty()) Play(play_);
}

void ClipPlayer::OnHidden() { Stop(); }

void ClipPlayer::Advance() {
    const Clock& clock = World::Get().clock;
    // The first call in a frame stores its number; a second one finds it equal and returns.
    if (std::exchange(frame_, clock.FrameNumber()) == clock.FrameNumber() || !Playing()) return;
    head_.Advance(real_time_ ? clock.RealStep() : clock.GameStep(), [this](const Clip::Call& call) {
        poser_.Perform(call);
        return true;  // hiding stops it
    });
    poser_.Pose(head_);
}

}  // namespace engine
