#pragma once

#include "app/enums.h"
#include "engine/core/component.h"
#include "net/packets/game/run_it_twice.h"
#include "table/model/types.h"

namespace table {

class HoldemGameTable;

// Plays the end of a hand that is run two or three times: each board is dealt and paid in turn, and then the
// server is told that the hand has been seen.
class RitReplay : public engine::Component {
public:
    using Result = std::shared_ptr<const packets::P_RIT_Result_INFO>;

    void Play(Result result);
    void StopBoards();  // an end that has begun plays on
    void Clear();

    bool IsPlaying() const { return boards_.Running() || end_.Running(); }
    bool IsDealing() const { return dealing_ && boards_.Running(); }
    bool IsOnScreen() const { return mRitInfo != nullptr; }  // also when it was stopped half-way
    app::Street Street() const { return mRitStreet; }
    int BoardIndex() const { return mRitPotCount; }

private:
    using Board = packets::P_RIT_Result_INFO::HAND_DATA;

    HoldemGameTable& View() const;
    engine::Routine PlayBoards(TablePtr table, Result result);
    engine::Routine Deal(TablePtr table, const Board& board, bool skip);
    void ShowWinProb(const TableInfo& table, const packets::P_RIT_Result_INFO::WinProb& chances, float delay,
                     int open);
    void ShowWinner(TableInfo& table, const packets::P_RIT_Result_INFO::RESULT_DATA& winner);
    void Pay(const TablePtr& table, const Board& board, int64 left);
    engine::Routine End(TablePtr table, bool skip);

    Result mRitInfo;
    int mRitPotCount = 0;
    app::Street mRitStreet = app::Street::None;  // the last one dealt on that board
    bool dealing_ = false;
    engine::RoutineSlot boards_, end_;
    EXPOSE(RitReplay)
};

}  // namespace table
