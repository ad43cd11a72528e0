/*
 * Keeps a list of turns and serves it as JSON. Begin appends an open turn, End closes the latest
 * open one of the same table, and the page reads the list from a given position on. Entries are
 * neither removed nor moved here, so a position stays valid between two calls.
 */
#include "sandbox/table/turn_notes.h"

#include "engine/data/numbers.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

int64_t Now(const PokerTable& table) { return table.world().clock.Now().count(); }

Json TurnsFrom(const WebCall& call) {
    const std::vector<TurnNotes::Turn>& turns = call.world.parts.Get<TurnNotes>().turns;
    Json list = Json::array();
    // A missing or unreadable "from" means 0. One at or past the end gives an empty list, so a
    // caller can pass the number of turns it already knows to get the new ones.
    for (size_t i = engine::ReadNumber<uint32_t>(call.Parameter("from")).value_or(0); i < turns.size(); ++i)
        list.push_back({{"table", turns[i].table},
                        {"name", turns[i].name},
                        {"has_amount", turns[i].has_amount},
                        {"began", turns[i].began},
                        {"ended", turns[i].ended},
                        {"ended_by", turns[i].ended_by}});
    return {{"now", call.world.clock.Now().count()}, {"turns", std::move(list)}};
}

const Routes rows{Page("GET /turns", TurnsFrom)};

}  // namespace

void TurnNotes::Begin(const PokerTable& table, bool has_amount) {
    turns.push_back(
        {.table = table.number(), .name = table.Name(), .has_amount = has_amount, .began = Now(table)});
}

void TurnNotes::End(const PokerTable& table, std::string_view by) {
    // Searched from the back, since the newest turn is the likely one. Turns of other tables may
    // lie in between, so the last entry need not be the right one.
    const auto turn = std::find_if(turns.rbegin(), turns.rend(), [&](const Turn& one) {
        return one.table == table.number() && one.ended == 0;
    });
    // Without an open turn at this table there is nothing to close, and the call has no effect.
    if (turn == turns.rend()) return;
    turn->ended = Now(table);
    turn->ended_by = by;
}

}  // namespace sandbox
