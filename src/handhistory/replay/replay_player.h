#pragma once

#include "engine/core/component.h"
#include "handhistory/model/replay_records.h"
#include "handhistory/replay/replay_table.h"

namespace handhistory {

// Plays the records of one hand on its table, each at its time, and one a frame at most.
class ReplayPlayer : public engine::Component {
public:
    // Begins at once, whatever was playing.
    void SetReplayData(std::vector<ReplayRecord> records, int speed);
    // From now on: what has been played stays so, and nothing is skipped.
    void SetSpeed(int speed) { _speed = std::max(speed, 1); }
    void Stop();
    // Back to the first record.
    void Reset();
    void Initialized() { _isPlay = false; }
    bool IsPlaying() const { return _isPlay; }

    void OnLateFrame() override;

private:
    engine::Ref<ReplayTable> _replayTable;
    std::vector<ReplayRecord> _pk_list;
    bool _isPlay = false;
    size_t _playindex = 0;
    int _speed = 1;
    uint64_t _timestemp = 0;  // the earliest record's
    double played_ = 0;       // seconds of the hand
    double last_frame_ = 0;   // real time
    EXPOSE(ReplayPlayer, _replayTable)
};

}  // namespace handhistory
