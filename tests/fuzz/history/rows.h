// Makes rows of logs from any bytes, mostly with codes and texts that mean something.
#pragma once

#include <fuzzer/FuzzedDataProvider.h>

#include <cstdlib>

#include "handhistory/model/read_hand.h"

// When the bytes run out, the provider goes on with the lowest or first value: User gives -1, and
// Text gives "As Ah". So a row begun with the last byte still gets filled.
struct RowMaker : FuzzedDataProvider {
    using FuzzedDataProvider::FuzzedDataProvider;

    int GameType() { return PickValueInArray({1, 10, 101, 102, 103}); }
    int User() { return ConsumeIntegralInRange(-1, 11); }
    // Goes up to 24 above each base, as from 10020 to 10044, so the neighbours of the bases come
    // up too.
    int SubCode() { return PickValueInArray({0, 1000, 10020, 10060, 11000}) + ConsumeIntegralInRange(0, 24); }
    std::string Text() {
        if (ConsumeBool()) return ConsumeRandomLengthString(40);
        return PickValueInArray({"As Ah", "Ks Kh", "2c 3c 4c 5c", "b b", "7d 8d 9d", "7d 8d 9d Td Jd", "1",
                                 "2", "3", "9,999,999,999,999,999.99", "-9999999999999999", "+5 500 0",
                                 "1:2:KR", "You won"});
    }
};

// What screens rely on.
inline void CheckHand(const handhistory::Hand& hand) {
    // Aborts by itself instead of using assert, which NDEBUG would take out.
    const auto require = [](bool holds) { holds ? void() : std::abort(); };
    // Being broken and having no players must go together, neither one alone.
    require(hand.broken == hand.players.empty() && hand.players.size() <= handhistory::kMostPlayers);
    require(hand.board.size() <= handhistory::kBoardCards && hand.runs.size() <= handhistory::kMostRuns);
    const auto require_players = [&](const auto& rows) {
        for (const auto& row : rows) require(hand.Find(row.user_no));
    };
    require_players(hand.blinds);
    require_players(hand.bad_beat_jackpot);
    for (const auto& round : hand.rounds) require_players(round.actions), require_players(round.care);
    for (const auto& run : hand.runs) require_players(run.wins);
    for (const auto user_no : hand.showdown) require(hand.Find(user_no));
    for (const auto& player : hand.players) {
        require(player.cards.size() <= handhistory::kMostHoleCards);
        // The result is dropped; what matters is that it copes with these cards.
        handhistory::BestFive(player.cards, hand.board);
    }
    // Either no rates at all or one for each entry of the showdown.
    require(hand.WinRates().empty() || hand.WinRates().size() == hand.showdown.size());
}
