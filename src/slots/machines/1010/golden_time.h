#pragma once

#include <string>

#include "engine/core/event.h"
#include "slots/framework/base/types.h"

namespace slots::machine1010 {

ENUM(GoldenMode, int32, None = 0, Normal = 1, Golden = 2, Super = 3)

// The hour, in milliseconds: 40 minutes of normal time, ten of golden and ten of super golden time. It runs
// on between the server's results.
class GoldenTime1010 : public engine::Component {
public:
    static constexpr int64 GOLDEN_FIRST = 2'400'000, SUPER_GOLDEN = 3'000'000, MAX_MILLISECONDS = 3'600'000;

    struct ModeTimeInfo {
        float startTime = 0, endTime = 0, current = 0;
        GoldenMode mode = GoldenMode::None;
        float GetProgress() const;
        float GetRemainTime() const { return std::max(endTime - current, 0.f); }
    };

    void Init(int64 millisecond, float interval);  // paused
    void Resume();
    void Pause();
    bool IsPause() const { return !running.Running(); }

    void SetMilliTime(int64 milliTime, bool ignorePause);
    void SyncTime(int64 serverMilliTime) { SetMilliTime(serverMilliTime, true); }
    // Not beyond the next phase, until UpdateNextLimit.
    void AddScatterTime(int64 milliSecond);
    void UpdateNextLimit();

    GoldenMode GetCurrentMode() const;
    bool IsGoldenTime() const { return GetCurrentMode() == GoldenMode::Golden; }
    bool IsSuperTime() const { return GetCurrentMode() == GoldenMode::Super; }
    ModeTimeInfo GetModeTimeInfo(int64 offsetMilliSeconds = 0) const;
    float GetClockAngle() const;        // of the minute hand
    std::string GetTimeString() const;  // minutes and seconds
    int64 MilliSeconds() const { return currentMilliSeconds; }

    engine::Event<GoldenTime1010&> OnChange, OnSecondTick, OnTimeAdded;

private:
    engine::Routine Run();

    int64 currentMilliSeconds = 0, currentSecond = 0, nextLimit = GOLDEN_FIRST;
    float updateInterval = 0.1f;
    engine::RoutineSlot running;
    EXPOSE(GoldenTime1010)
};

}  // namespace slots::machine1010
