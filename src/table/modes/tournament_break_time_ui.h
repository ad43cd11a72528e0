#pragma once

#include "engine/ui/text.h"
#include "table/modes/tournament_overlay.h"

namespace table {

// Counts a tournament's break down, and ends it.
class TournamentBreakTimeUI : public TournamentOverlay {
public:
    // startTime is real time; remainTime the seconds that were left then.
    void Show(bool isShow, int64 gcKey, double startTime, int remainTime);
    std::pair<double, int> GetBreakTimeInfo() const;  // the same two; zeros while hidden
    void OnClickShowInfoButton();
    // True once after that: the player wants to see the answer, whatever else is there.
    bool TakeWish() { return std::exchange(wants_info_, false); }

    void OnHidden() override;

private:
    engine::Routine CorCountdown();
    void EndBreak();

    engine::Ref<engine::Text> _textTime;
    double mStartTime = 0;
    int mRemainTime = 0;
    bool wants_info_ = false;
    engine::RoutineSlot countdown_;
    EXPOSE(TournamentBreakTimeUI, _textTime, OnClickShowInfoButton)
};

}  // namespace table
