/*
 * Runs a figure's clip in a routine that Play restarts, so a new request replaces a pending delay
 * or pause.
 */
#include "slots/framework/stage/timelines/skeleton_player.h"

namespace slots {

void SkeletonPlayer::OnShown() {
    // The exchange comes first, so the first showing is recorded whatever resetOnEnable says.
    if (std::exchange(shownBefore, true) && !resetOnEnable) return;
    Play(animationName);
}

void SkeletonPlayer::Play(const std::string& name) {
    animationName = name;
    playing.Restart(*this, Run());
}

engine::Routine SkeletonPlayer::Run() {
    const engine::Ref<engine::Figure> figure = GetObject().Get<engine::Figure>();
    if (delay > 0) co_await engine::Seconds(delay);
    const bool pauses = loop && loopInterval > 0;
    do {
        if (!figure) co_return;
        if (initWhenPlay && (pauses || delay <= 0)) figure->ClearTracks();
        if (animationName.empty()) co_return;
        figure->SetClip(trackIndex, animationName, loop && !pauses);
        // The figure plays one round and this loop repeats it: a clip of 1.5 seconds with an
        // interval of 2 begins every 3.5.
        if (pauses) co_await engine::Seconds(loopInterval + figure->ClipLength(trackIndex));
    } while (pauses);
}

}  // namespace slots
