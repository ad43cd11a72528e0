#pragma once

#include "engine/data/dates.h"
#include "engine/ui/text.h"
#include "tournament/details/single_table/single_table.h"

namespace tournament {

// How a single table stands: its running time, the player's place and the prizes.
class SNGPlayInfoPanel : public engine::Component {
public:
    void Clear();
    void UpdateInfo(const SingleTable::Detail& detail);
    // As many places as the layout has room for, and their sum.
    void UpdatePrizeInfo(const packets::List<packets::_s_prize_info>& prizes, bool of_club);

private:
    engine::Routine DoUpdateTime(int32 time_start);

    engine::Ref<engine::Text> _textPlayTime, _textEntries, _textMyRank, _text_TotalPrize;
    std::vector<engine::Ref<engine::Widget>> _goPrize;  // these two by place
    std::vector<engine::Ref<engine::Text>> _textPrize;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(SNGPlayInfoPanel, _textPlayTime, _textEntries, _textMyRank, _text_TotalPrize, _goPrize, _textPrize)
};

}  // namespace tournament
