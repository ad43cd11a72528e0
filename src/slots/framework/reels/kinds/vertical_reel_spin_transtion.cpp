/*
 * Swaps parts of a reel's motion at run time, and shakes objects sideways while the reel turns.
 * Copy and Paste both run through Take, in opposite directions, and the same enable flags decide
 * which parts are moved. The switcher saves the reel's motion at creation, which SetDefault puts
 * back, while Set pastes one of the settings. The wiggle follows the reel's state event: Wind
 * starts its routine and Stop ends it.
 */
#include "slots/framework/reels/kinds/vertical_reel_spin_transtion.h"

#include <algorithm>

#include "engine/data/random.h"

namespace slots {
void VerticalReelSpinTranstionInfo::Take(const VerticalReelMotion& from, VerticalReelMotion& to) const {
    // Each cast picks one base part, so the assignment leaves the other parts of the target
    // untouched.
    if (enableWind) static_cast<WindMotion&>(to) = from;
    if (enableSpin) static_cast<SpinMotion&>(to) = from;
    if (enableSlowdown) static_cast<SlowdownMotion&>(to) = from;
    if (enableBounce) static_cast<BounceMotion&>(to) = from;
    if (enableNudge) static_cast<NudgeMotion&>(to) = from;
}

VerticalReelSpinTranstionInfo& VerticalReelSpinTranstionInfo::Copy(const VerticalReel& reel) {
    Take(reel, *this);
    return *this;
}

void VerticalReelSpinTranstionInfo::Paste(VerticalReel& reel) const { Take(*this, reel); }

void VerticalReelSpinTranstion::OnCreated() {
    verticalReel = GetObject().Get<VerticalReel>();
    if (verticalReel) origin = *verticalReel;
    for (const auto& info : GetObject().GetAllBelow<VerticalReelSpinTranstionInfo>(true)) AddSetting(info);
}

void VerticalReelSpinTranstion::AddSetting(engine::Ref<VerticalReelSpinTranstionInfo> info) {
    if (std::find(settings.begin(), settings.end(), info) == settings.end())
        settings.push_back(std::move(info));
}

void VerticalReelSpinTranstion::SetDefault() {
    if (verticalReel) static_cast<VerticalReelMotion&>(*verticalReel) = origin;
}

// Parts that this setting leaves disabled keep what an earlier Set gave them, unless SetDefault
// runs in between.
void VerticalReelSpinTranstion::Set(int32 index) {
    if (verticalReel && index >= 0 && index < Count()) settings[size_t(index)]->Paste(*verticalReel);
}

void VerticalReelWiggle::OnFirstRun() {
    verticalReel = GetObject().Get<VerticalReel>();
    if (!verticalReel) return;
    for (const auto& target : targetObjects) initialPositions.push_back(target->LocalPosition());
    verticalReel->OnStateStart.Add(this, &VerticalReelWiggle::OnReelState);
}

void VerticalReelWiggle::OnReelState(ReelState state) {
    if (state == ReelState::Wind) wiggle.Restart(*this, Wiggle());
    if (state == ReelState::Stop) wiggle.Stop();
}

engine::Routine VerticalReelWiggle::Wiggle() {
    const float row = verticalReel->symbolSize.y, length = 1 + float(verticalReel->Strip().Length());
    for (float place = float(engine::RandomFraction(0, length));; co_await engine::NextFrame()) {
        const float speed = std::clamp(verticalReel->DeltaSpeed() / row, -diffLimit, diffLimit);
        // Adding length keeps the sum positive when the reel turns backwards: with length 21, 0.2
        // - 0.5 becomes 20.7.
        place = std::fmod(place + speed + length, length);
        // Speed is a factor here, so without movement the targets are at their initial positions.
        const float way = speed * amplitude * row * engine::SmoothNoise(place / length * frequency) / 2;
        for (size_t i = 0; i < initialPositions.size(); ++i)
            if (targetObjects[i])
                targetObjects[i]->SetLocalPosition(initialPositions[i] + engine::Vec2{way, 0});
    }
}

}  // namespace slots
