/*
 * Drives a turn's gauge and its time chip icon from two fields, the total and the remaining
 * seconds. The gauge stands still after the first run, and StartTime, exposed by name, sets it
 * going and shows the icon between two marked places.
 */
#include "engine/core/world.h"
#include "table/seats/time_chip_icon.h"
#include "table/seats/time_gauge.h"

namespace devtools {

// Plays a turn's gauge without a table: "./run --screen TestTimeChip".
class TestTimeChip : public engine::Component {
public:
    void OnFirstRun() override { StopTime(); }

private:
    void StopTime() { _timeGauge->Stop(); }
    void StartTime() {
        if (_timeTotalTime == 0 || _timeRemainTime == 0) return;
        // Both counts are narrowed to 16 bits here, so they have to stay within 65,535.
        _timeGauge->Play(0, false, packets::uint16(_timeTotalTime), packets::uint16(_timeRemainTime),
                         engine::World::Get().clock.RealTime(), packets::_e_time::turnWaitTime);
        _timeChipIcon->Show(_beginTimeChipIcon->WorldPosition(), _EndTimeChipIcon->WorldPosition(), 0.7f);
    }

    engine::Ref<table::TimeGauge> _timeGauge;
    engine::Ref<table::TimeChipIcon> _timeChipIcon;
    engine::Ref<engine::Object> _beginTimeChipIcon, _EndTimeChipIcon;
    int _timeTotalTime = 20, _timeRemainTime = 20;  // seconds
    EXPOSE(TestTimeChip, _timeGauge, _timeChipIcon, _beginTimeChipIcon, _EndTimeChipIcon, _timeTotalTime,
           _timeRemainTime, StopTime, StartTime)
};

}  // namespace devtools
