// What it costs to open a table's history at a hand whose win rates take every possible board to work out.
#include <algorithm>

#include "benchmarks/bench.h"
#include "benchmarks/client/timed_play.h"
#include "engine/ui/driver.h"
#include "handhistory/model/read_hand.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"

namespace bench {
namespace {

MEASURE("history.hand_ms") {
    TimedPlay play(TimedPlay::Drawing::ByProcessor);
    play.Scenario("house quick wild refuses\ngive gold 1000000000");
    const auto table = table::TableInfoManager::Instance()->GetTableInfoByGCKey(play.SitDown("aof 4"));
    // At this table, whoever plays is all in before the flop. A showdown needs two of them.
    const auto newest_has_showdown = [&] {
        if (table->mHandHistoryList.empty()) return false;
        const auto& newest = table->mHandHistoryList.back();
        return newest.stage_no != table->mHandNumber &&
               handhistory::ReadTableHand(newest, 0, 0).CardsOpenedOn() == handhistory::Street::PreFlop;
    };
    if (!play.Until([&] { return play.CallDown(), newest_has_showdown(); }, 600))
        throw std::runtime_error("no all-in was called");

    play.frames_ms.clear();
    play.Press("_btnHandHistory");
    play.Wait(1);
    if (!play.Sees("_winRate")) throw std::runtime_error("the history shows no win rates");
    return std::ranges::max(play.frames_ms);
}

}  // namespace
}  // namespace bench
