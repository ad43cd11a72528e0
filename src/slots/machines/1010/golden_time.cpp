/*
 * Keeps the time within the golden hour and tells listeners when it moves. Run adds the real time
 * that has passed, SyncTime sets the server's value and AddScatterTime adds a bonus; all of them
 * go through SetMilliTime, which wraps the hour and raises the events. Mode, progress, angle and
 * text are worked out from the stored time on request. Init writes the time directly and raises
 * nothing, so listeners have to be brought up to date by the caller.
 */
#include "slots/machines/1010/golden_time.h"

#include "engine/base/log.h"
#include "engine/core/world.h"

namespace slots::machine1010 {

constexpr int64 kSecond = 1000;

float GoldenTime1010::ModeTimeInfo::GetProgress() const {
    // Normal time has equal ends and would divide by zero. Golden time at 2,550,000 gives 150,000
    // / 600,000 = 0.25.
    return startTime == endTime ? 0 : std::clamp((current - startTime) / (endTime - startTime), 0.f, 1.f);
}

void GoldenTime1010::Init(int64 millisecond, float interval) {
    Pause();
    updateInterval = interval;
    currentMilliSeconds = millisecond;
    currentSecond = millisecond / kSecond;
    UpdateNextLimit();
}

void GoldenTime1010::Resume() {
    // A second Resume must not restart the routine, or the time already waited would be lost.
    if (IsPause()) running.Restart(*this, Run());
}

void GoldenTime1010::Pause() { running.Stop(); }

// A wait ends with a frame, so it is longer than the interval.
engine::Routine GoldenTime1010::Run() {
    const engine::Clock& clock = engine::World::Get().clock;
    for (double last = clock.RealTime();;) {
        co_await engine::Seconds(updateInterval);
        const int64 passed = std::llround((clock.RealTime() - last) * kSecond);
        // Moves on by the rounded milliseconds, not to the present time, so the rounding error is
        // made up in the next round instead of adding up.
        last += double(passed) / kSecond;
        SetMilliTime(currentMilliSeconds + passed, false);
    }
}

void GoldenTime1010::SetMilliTime(int64 milliTime, bool ignorePause) {
    if (IsPause() && !ignorePause) return;
    // Takes off one hour at most: 3,600,250 becomes 250. Exactly 3,600,000 stays, and counts as
    // normal time.
    currentMilliSeconds = milliTime > MAX_MILLISECONDS ? milliTime - MAX_MILLISECONDS : milliTime;
    const int64 lastSeconds = std::exchange(currentSecond, currentMilliSeconds / kSecond);
    OnChange.Raise(*this);
    // Raised once even if the time jumps by many seconds, and also when it goes back.
    if (lastSeconds != currentSecond) OnSecondTick.Raise(*this);
}

void GoldenTime1010::AddScatterTime(int64 milliSecond) {
    // With a limit of 3,000,000, adding 60,000 to 2,990,000 yields only 10,000. Once the limit is
    // reached or passed, nothing is added and no event is raised.
    const int64 target = std::min(nextLimit, currentMilliSeconds + milliSecond);
    if (IsPause() || target <= currentMilliSeconds) return;
    const std::string before = GetTimeString();
    SetMilliTime(target, false);
    engine::LogInfo("[GoldenTime] AddScatter: {} > {} cu: {} limit: {}", before, GetTimeString(),
                    currentMilliSeconds, nextLimit);
    OnTimeAdded.Raise(*this);
}

void GoldenTime1010::UpdateNextLimit() {
    switch (GetCurrentMode()) {
        case GoldenMode::Golden:
            nextLimit = SUPER_GOLDEN;
            break;
        case GoldenMode::Super:
            // Lies past the hour, so a bonus may cross it; SetMilliTime wraps the result.
            nextLimit = SUPER_GOLDEN + MAX_MILLISECONDS;
            break;  // into the next hour
        default:
            if (currentMilliSeconds >= 0 && currentMilliSeconds < GOLDEN_FIRST) nextLimit = GOLDEN_FIRST;
    }
}

GoldenMode GoldenTime1010::GetCurrentMode() const {
    if (currentMilliSeconds < GOLDEN_FIRST || currentMilliSeconds >= MAX_MILLISECONDS)
        return GoldenMode::Normal;
    return currentMilliSeconds < SUPER_GOLDEN ? GoldenMode::Golden : GoldenMode::Super;
}

GoldenTime1010::ModeTimeInfo GoldenTime1010::GetModeTimeInfo(int64 offsetMilliSeconds) const {
    // The offset shifts only the position. The phase is still that of the present time, and
    // GetProgress clamps what runs over its end.
    const float current = float(currentMilliSeconds + offsetMilliSeconds);
    switch (GetCurrentMode()) {
        case GoldenMode::Golden:
            return {GOLDEN_FIRST, SUPER_GOLDEN, current, GoldenMode::Golden};
        case GoldenMode::Super:
            return {SUPER_GOLDEN, MAX_MILLISECONDS, current, GoldenMode::Super};
        default:
            return {0, 0, current, GoldenMode::None};
    }
}

float GoldenTime1010::GetClockAngle() const {
    constexpr float kRound = 359;
    const float angle = float(currentMilliSeconds) / float(MAX_MILLISECONDS) * kRound;
    // Falls from 360 at the full hour through 180.5 at half past to 1 at the end.
    return 360 - std::clamp(angle, 0.f, kRound);
}

std::string GoldenTime1010::GetTimeString() const {
    constexpr int64 kMinute = 60;
    return fmt::format("{:02}:{:02}", currentSecond / kMinute % kMinute, currentSecond % kMinute);
}

}  // namespace slots::machine1010
