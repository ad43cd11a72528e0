/*
 * Paces a recorded hand against real time. SetReplayData takes the records and starts, and
 * OnLateFrame then adds each frame's time, multiplied by the speed, and passes the next record to
 * the table once its offset from the earliest timestamp has been exceeded. The order of the list
 * decides what comes next, the timestamps only how long it waits.
 */
#include "handhistory/replay/replay_player.h"

#include "app/real_time.h"

namespace handhistory {
namespace {

uint64_t TimestampOf(const ReplayRecord& record) {
    return std::visit([](const packet_base& base) { return base.timestamp; }, record);
}

}  // namespace

void ReplayPlayer::SetReplayData(std::vector<ReplayRecord> records, int speed) {
    _pk_list = std::move(records);
    SetSpeed(speed);
    Reset();
    GetObject().SetActive(true);
    if (_replayTable) _replayTable->Play();
    _isPlay = true;
}

void ReplayPlayer::Reset() {
    _playindex = 0;
    // The minimum, since the first record need not be the earliest; it keeps the unsigned
    // subtraction in OnLateFrame from wrapping.
    _timestemp = _pk_list.empty() ? 0 : TimestampOf(std::ranges::min(_pk_list, {}, TimestampOf));
    played_ = 0;
    last_frame_ = app::QNRealTime::time();
    engine::World::Get().clock.SetScale(1);
}

void ReplayPlayer::Stop() {
    _isPlay = false;
    if (_replayTable) _replayTable->Stop();
}

void ReplayPlayer::OnLateFrame() {
    if (_playindex == _pk_list.size()) _isPlay = false;
    if (!_isPlay) return;
    const double now = app::QNRealTime::time();
    played_ += (now - std::exchange(last_frame_, now)) * _speed;
    const ReplayRecord& record = _pk_list[_playindex];
    if (played_ <= double(TimestampOf(record) - _timestemp)) return;
    ++_playindex;
    if (_replayTable) _replayTable->Show(record);
}

}  // namespace handhistory
