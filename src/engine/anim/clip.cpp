/*
 * Keeps a place in a clip as the way travelled from the end it began at, so both directions share
 * the same arithmetic. Start sets the place, and Advance moves it from call to call. The clip is
 * held by pointer and must outlive its use here.
 */
#include "engine/anim/clip.h"

#include "engine/core/clock.h"

namespace engine {

const Clip Playhead::kNothing;

void Playhead::Start(const Clip& clip, double at, bool loops, bool backwards) {
    clip_ = &clip;
    at = std::clamp(at, 0.0, clip.length);
    // In a clip of 2 seconds, backwards from 0.5 means that 1.5 are travelled already.
    travelled_ = backwards ? clip.length - at : at;
    loops_ = loops && clip.length > 1e-3;  // shorter ones would never get anywhere
    backwards_ = backwards;
    over_ = &clip == &kNothing || (travelled_ > 0 && travelled_ >= clip.length && !loops_);
    passes_ = 0;
    passed_calls_ = 0;
    starts_++;
    for (const Clip::Call* call = Next(); call && WayTo(*call) < travelled_ - Clock::kGrace; call = Next())
        passed_calls_++;
}

const Clip::Call* Playhead::Next() const {
    const auto& calls = clip_->calls;
    if (passed_calls_ == calls.size()) return nullptr;
    return &calls[backwards_ ? calls.size() - 1 - passed_calls_ : passed_calls_];
}

void Playhead::Advance(double seconds, const std::function<bool(const Clip::Call&)>& call) {
    if (over_) return;
    // A changed count tells that a call started another clip; its fresh place must not be
    // overwritten.
    const unsigned start = starts_;
    double end = travelled_ + seconds;
    while (true) {
        for (const Clip::Call* next = Next(); next && WayTo(*next) <= end + Clock::kGrace; next = Next()) {
            travelled_ = std::max(travelled_, WayTo(*next));
            // Counted before the call, so a playhead stopped there does not repeat it.
            passed_calls_++;
            if (!call(*next) || start != starts_) return;
        }
        if (end + Clock::kGrace < clip_->length) break;
        if (!loops_) {
            over_ = true;
            end = clip_->length;
            break;
        }
        // From 0.9 in a loop of 1 second, a step of 0.25 leaves 0.15 for the next pass.
        end = std::max(end - clip_->length, 0.0);
        travelled_ = 0;
        passed_calls_ = 0;
        passes_++;
    }
    travelled_ = end;
}

double Playhead::Progress() const {
    if (clip_->length <= 0) return over_ ? 1 : 0;
    return passes_ + travelled_ / clip_->length;
}

}  // namespace engine
