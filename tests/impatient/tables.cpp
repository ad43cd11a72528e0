/*
 * Compares the tables that the client has open with those of the sandbox server, and puts the
 * first difference into words. The client's side is read where its tables live: directly on a
 * phone, through Ask in the living windows on a PC. Difference counts them by number, checks them
 * off against the server's tables, and turns to the balances last.
 */
#include "tests/impatient/tables.h"

#include <fmt/format.h>

#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/pc/whole/sitting/tables_in_windows.h"
#include "tests/table/whole/player/comparison.h"

namespace impatient {
namespace {

std::vector<OpenTable> TablesHere() {
    std::vector<OpenTable> tables;
    for (const table::Stage& stage : table::OpenTables()) {
        // Null without a seat of his own, hence the checks of own before its chips are read.
        const table::SeatPtr own = stage.table->GetMySeatInfo();
        const bool is_tournament = stage.table->IsTounament();
        const auto number = int32_t(stage.table->mNumber);
        tables.push_back({number, is_tournament ? stage.table->mTourIndex : number, stage.table->mIndex,
                          !is_tournament, own && own->mUserInfo && own->mUserInfo->_chips > 0,
                          own && own->mChipsToCome > 0, stage.view->KeepsResult()});
    }
    return tables;
}

// Counts connections, not persons: a user who watches through two clients counts twice.
int ClientsAt(const sandbox::PokerTable& table, int64_t user) {
    return int(std::ranges::count_if(table.ring().clients, [&](const sandbox::Ring::Client& client) {
        return client.watcher->user.number == user;
    }));
}

// On a phone, a result that he hasn't read keeps its table open without a session.
bool HasEnded(harness::Playthrough& play, const OpenTable& open) {
    // A kept result alone isn't enough: the server must also lack the table, or have no client of
    // the player there.
    const auto& tables = play.Sandbox().tables.All();
    const auto there = tables.find(open.number);
    const auto* table =
        there == tables.end() ? nullptr : dynamic_cast<const sandbox::PokerTable*>(there->second.table.get());
    return open.keeps_result && (!table || ClientsAt(*table, play.Player().number) == 0);
}

}  // namespace

std::vector<OpenTable> OpenTables(harness::Playthrough& play) {
    if (!play.IsPc()) return TablesHere();
    std::vector<OpenTable> all;
    for (const auto& window : play.Windows().Living())
        for (const OpenTable& table : window->Ask([] { return TablesHere(); })) all.push_back(table);
    return all;
}

// A negative own_seat means no seat. The client isn't asked, so a seat counts even if its table
// isn't open.
bool HasSeat(harness::Playthrough& play) {
    return std::ranges::any_of(play.Sandbox().tables.All(), [&](const auto& table) {
        return sandbox::TruthOf(play.Sandbox(), table.first, play.Player().number).own_seat >= 0;
    });
}

std::string Difference(harness::Playthrough& play) {
    std::map<int32_t, int> open;
    for (const OpenTable& table : OpenTables(play))
        if (!HasEnded(play, table)) ++open[table.number];
    const int64_t player = play.Player().number;
    for (const auto& [number, entry] : play.Sandbox().tables.All()) {
        const auto* table = dynamic_cast<const sandbox::PokerTable*>(entry.table.get());
        if (!table) continue;
        // extract takes the number out of the map, so what is left after the loop has no poker
        // table at the server.
        const int here = open.contains(number) ? open.extract(number).mapped() : 0;
        const int there = ClientsAt(*table, player);
        if (here != there)
            return fmt::format("table {} is open {} times, at the server {}", number, here, there);
        // Reached when both sides agree, so this catches a table open twice with two connections
        // to match.
        if (here > 1) return fmt::format("table {} is open {} times", number, here);
        const sandbox::TableTruth truth = sandbox::TruthOf(play.Sandbox(), number, player);
        // Here both counts are 0: the seat is still held, but no client is connected to its table.
        if (truth.own_seat >= 0 && here == 0)
            return fmt::format("he sits at table {}, and doesn't see it", number);
    }
    // The map is sorted, so the lowest number is reported.
    if (!open.empty()) return fmt::format("table {} is unknown to the server", open.begin()->first);
    return play.BalanceDifference();
}

}  // namespace impatient
