/*
 * Decides after each spin whether the coins start a link, and in free spins first lets up to three
 * more land. Landed coins are not written into the drawn symbols: their cells and values travel in
 * the extras, and they are laid over a copy of the grid when the board is asked for. They count
 * towards the link all the same.
 */
#include "sandbox/slots/coin_link.h"

// Beetle Lane: a coin link behind a garden gate. In free spins, beetles bring coins to reels that have some.
//
// Symbols: 1 to 5 the garden, 6 to 9 letters, 10 coin, 11 wild, 12 free spins. Extras: the cells of three
// beetles, or -1; then the coins.
namespace sandbox::slots {
namespace {

constexpr int32 kCoin = 10, kScatter = 12, kCells = 15, kCoinsToStart = 6, kFewest = 3;
constexpr size_t kBeetles = 3, kValues = kBeetles + (kCells + 1) * CoinLink::kValuesOfCoin;

// Drawn coins turn into 1 to 5 before the spread, so that they don't add to count. The features
// ask for 6 to 9 coins, for 14 of the 15 cells, or for 5, which is one short and leaves the rest
// to the beetles.
void ShowCoins(Spin& spin, int32 count) {
    spin.DrawUntil([&] { return spin.WinOfGrid() == 0 && spin.Count(kScatter) < 2; });
    spin.Change([&](int32, int32, int32 drawn) { return drawn == kCoin ? 1 + spin.Roll(5) : drawn; });
    spin.Spread(kCoin, count);
}

std::vector<int32> SendBeetles(Spin& spin) {
    std::vector<int32> landed;
    const int32 coins = spin.Count(kCoin);
    for (size_t beetle = 0; beetle < kBeetles; ++beetle) spin.Value(beetle) = -1;
    // Beetles come for 3 to 5 coins. With 2, even three beetles would make only 5 of the 6 needed;
    // with 6 the link starts without them.
    if (!spin.IsFree() || spin.result.free_start || coins < kFewest || coins >= kCoinsToStart) return landed;
    for (size_t beetle = 0; beetle < kBeetles; ++beetle) {
        const int32 cell = spin.Roll(kCells);
        // A cell with a coin or an earlier beetle is refused, and any other is used half the time,
        // so 0 to 3 land. A beetle that stays away keeps its -1.
        const bool is_taken = spin.result.syms[size_t(cell)] == kCoin || std::ranges::count(landed, cell) > 0;
        if (is_taken || spin.Roll(2) == 0) continue;
        landed.push_back(cell);
        spin.Value(beetle) = cell;
    }
    return landed;
}

void Shape(Spin& spin) {
    const std::vector<int32> landed = SendBeetles(spin);
    if (spin.Count(kCoin) + int32(landed.size()) >= kCoinsToStart)
        return PlayCoinLink(spin, {.coin = kCoin, .first_extra = kBeetles, .more = landed});
    // Too few for a link, but the landed coins still need values to show. Each takes four extras
    // from index 3 on: for cells 7 and 12, places 3 to 6 get 0, 7, a value from 1 to 5 and -1, and
    // places 7 to 10 the same with 12.
    for (size_t next = kBeetles; const int32 cell : landed)
        for (const int64 value : {int64(0), int64(cell), int64(1 + spin.Roll(5)), int64(-1)})
            spin.Value(next++) = value;
}

List<int32> Board(const EnterData& entry) {
    List<int32> board = entry.syms;
    for (size_t beetle = 0; beetle < kBeetles; ++beetle)
        if (const int64 cell = entry.extras.at(beetle); cell >= 0) board.at(size_t(cell)) = kCoin;
    return board;
}

// Each paid strip holds a single coin, so drawn paid reels show five at most; the six for a link
// come from a feature there.
const RegisterMachine machine1020({
    .id = 1020,
    .title = "Beetle Lane",
    .strips = {ReadStrip("7 9 2 7 8 5 9 6 4 5 6 8 5 3 7 3 7 1 9 6 4 8 4 1 3 6 9 12 8 2 10 2"),
               ReadStrip("9 4 6 5 9 11 3 8 2 6 1 3 1 6 9 7 9 12 8 7 5 7 4 10 6 7 3 8 2 4 5 8 2"),
               ReadStrip("4 1 5 7 11 2 9 2 7 8 2 7 6 9 5 4 3 8 3 8 7 6 1 4 6 9 6 10 3 9 8 5 12"),
               ReadStrip("8 3 4 9 8 11 6 9 8 7 8 1 2 3 5 6 3 2 6 9 5 4 7 10 4 1 6 7 2 7 9 12 5"),
               ReadStrip("7 9 6 5 6 2 9 7 5 10 4 1 4 9 7 2 12 6 8 3 5 7 8 3 6 9 8 1 4 2 3 8")},
    .free_strips = {ReadStrip("2 10 8 5 9 6 3 9 3 5 2 1 4 6 7 8 10 7 3 10 6 9 4 10 2 4 10 1 7 5 8"),
                    ReadStrip("9 6 11 6 5 3 9 10 1 4 9 2 4 7 10 8 7 2 3 10 5 3 1 10 7 4 10 5 6 8 2 8"),
                    ReadStrip("10 7 1 10 9 3 4 2 10 4 6 5 10 5 8 3 6 11 8 4 5 9 7 1 6 2 10 8 9 2 7 3"),
                    ReadStrip("5 1 2 10 3 6 10 4 2 3 8 10 4 5 9 7 4 6 9 10 6 5 8 2 10 11 7 1 7 8 9 3"),
                    ReadStrip("4 3 6 10 5 7 3 9 5 2 1 9 2 5 10 1 7 8 10 8 7 4 2 10 8 3 4 6 10 6 9")},
    .pays = {{11, {0, 0, 750, 3'800, 18'000}},
             {1, {0, 0, 400, 1'800, 11'000}},
             {2, {0, 0, 300, 1'300, 6'000}},
             {3, {0, 0, 240, 900, 3'800}},
             {4, {0, 0, 200, 750, 3'000}},
             {5, {0, 0, 150, 600, 2'400}},
             {6, {0, 0, 90, 380, 1'500}},
             {7, {0, 0, 90, 300, 1'200}},
             {8, {0, 0, 75, 240, 900}},
             {9, {0, 0, 60, 200, 800}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = 11,
    .scatter = kScatter,
    .free_spins = {0, 0, 8, 12, 20},
    .jackpots = {1'000, 200, 50, 15},
    .extras = Extras([] {
        List<int64> extras(kValues);
        // 0 is a real cell, so a place without a beetle must be -1, or Board would put a coin
        // there.
        std::fill_n(extras.begin(), kBeetles, -1);
        return extras;
    }()),
    .fleeting_extras = kValues,
    .features = {{"coins", 201, 200, [](Spin& spin) { ShowCoins(spin, kCoinsToStart + spin.Roll(4)); }},
                 {"beetles", 202, 0, [](Spin& spin) { ShowCoins(spin, 5); }},
                 {"fullcoins", 203, 40'000, [](Spin& spin) { ShowCoins(spin, 14); }}},
    .shape = Shape,
    .board = Board,
    .coin_value = [](const EnterData& entry, int32 cell) { return ValueOfLinkCoin(entry, cell, kBeetles); },
});

}  // namespace
}  // namespace sandbox::slots
