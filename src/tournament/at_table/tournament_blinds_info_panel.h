#pragma once

#include "engine/data/dates.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"

namespace tournament {

using packets::int32;
using packets::int64;

// Breaks begin at a minute of each UTC hour.
struct Breaks {
    int32 minute = -1;  // -1: there is no schedule
    int32 length = 0;   // minutes

    int32 SecondsToNext(engine::UtcTime now) const;
    int32 SecondsLeft(engine::UtcTime now) const;  // of the one that began last; 0 when it is over
};

// At a table: the level with its countdown, the next break, and the present and next blinds. In a layout:
// <TournamentBlindsInfoPanel/>, in a Column.
class TournamentBlindsInfoPanel : public engine::Component {
public:
    // remainTime_: the level's whole length in seconds.
    void Set(int32 tournamentID_, packets::tour::_e_tour_type tourType_, bool isBreakTime_, int32 level_,
             int64 remainTime_, int64 currentSmallBlind_, int64 currentBigBlind_, int64 currentAnte_,
             int64 nextSmallBlind_, int64 nextBigBlind_, int64 nextAnte_, int32 breaktime_,
             int32 breakinterval_);
    void SetBlindTime();

    void OnShown() override { mCorDoUpdateTime.Restart(*this, DoUpdateTime()); }

private:
    struct Stakes {
        int64 small, big, ante;
    };
    void TakeLevel(int32 level, int64 seconds, Stakes now, Stakes next);
    engine::Routine DoUpdateTime();
    void ShowLevel(bool isBreak);
    void ShowTimes();

    engine::Ref<engine::Text> _textLevel, _textLeftTime, _textBreakTime, _textCurrentBlinds, _textCurrentAnte,
        _textNextBlinds, _textNextAnte;
    engine::Ref<engine::Widget> _obj_AnteGroup;

    int32 _tournamentID = 0;
    int32 curLevel = 0;
    int64 _remainTime = 0;
    bool _isLastBlind = false;
    Breaks breaks_;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(TournamentBlindsInfoPanel, _textLevel, _textLeftTime, _textBreakTime, _textCurrentBlinds,
           _textCurrentAnte, _textNextBlinds, _textNextAnte, _obj_AnteGroup)
};

}  // namespace tournament
