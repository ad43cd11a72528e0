#pragma once

#include <vector>

#include "engine/ui/container.h"
#include "handeval/hand_analysis.h"
#include "table/cards/card_base.h"
#include "table/seats/labels/win_prob.h"

namespace table {

// The cards that would save a trailing hand, with its chance. A flush draw is one card of its suit.
class PlayerOuts : public engine::Component {
public:
    enum class Type { None, Favoite, Outs, RunnerRunner, DrawingDead };
    using Suits = std::vector<handeval::HandAnalysis::CARD_SHAPE>;

    // The panel grows away from the table's edge.
    void SetDirection(int32 seatIndex, SeatRingType ringType, engine::Ref<WinProb> winProb);
    void Set(Type type, uint16 equity, const std::vector<int32>& outs, const Suits& flushDraw);
    void Reset();
    // Takes each suit with five outs or more out of the list, and names it as a flush draw.
    static void CheckFlushDraw(std::vector<int32>& outs, Suits& flushDraw);

private:
    void ShowOuts(const std::vector<int32>& outs, const Suits& flushDraw);

    std::vector<engine::Ref<CardBase>> _cards;
    engine::Ref<engine::Grid> _grid;
    engine::Ref<engine::Text> _textEquity;
    engine::Ref<engine::Object> _goOuts, _goRunnerRunner, _goDrawingDead;
    engine::Ref<WinProb> mWinProb;
    EXPOSE(PlayerOuts, _cards, _grid, _textEquity, _goOuts, _goRunnerRunner, _goDrawingDead)
};

}  // namespace table
