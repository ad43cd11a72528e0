#include "sandbox/slots/coin_link.h"

// Storm Dragon: ten lines, and a link of coins whose respins all come in one result.
//
// Symbols: 1 to 4 beasts, 5 to 9 letters, 10 coin, 11 wild, 12 scatter.
namespace sandbox::slots {
namespace {

constexpr int32 kCoin = 10, kScatter = 12, kCells = 15;
constexpr size_t kValues = (kCells + 1) * CoinLink::kValuesOfCoin;
constexpr int32 kCoinsToStart = 6;

// Where they don't start the link, they end before the last reel, for the suspense.
void ShowCoins(Spin& spin, int32 count) {
    spin.DrawUntil(
        [&] { return spin.WinOfGrid() == 0 && spin.Count(kScatter) < 2 && spin.Count(kCoin) == 0; });
    spin.Spread(kCoin, count, count < kCoinsToStart ? 4 : 5);
}

void StartIfEnough(Spin& spin) {
    if (spin.IsFree() && spin.Roll(40) == 0) ShowCoins(spin, kCoinsToStart);
    if (spin.Count(kCoin) >= kCoinsToStart) PlayCoinLink(spin, {.coin = kCoin, .cell_of_grand = 0});
}

const RegisterMachine machine1057({
    .id = 1057,
    .title = "Storm Dragon",
    .icon = _e_slot_icon_type::New,
    .poster = _e_slot_poster_type::Basic,
    // One coin in sight on each reel at most, so that only the features below start a link.
    .strips = {ReadStrip("5 1 8 6 3 9 7 10 5 2 8 9 4 6 7 12 8 5 3 9 6 10 7 1 8 5 4 9 6 2"),
               ReadStrip("7 2 9 5 11 8 6 4 10 7 9 1 5 8 3 6 12 9 7 5 2 10 8 6 4 9 7 3 5 8"),
               ReadStrip("8 3 6 9 1 5 7 11 8 4 10 6 9 2 5 7 12 8 6 3 9 5 10 1 7 8 4 6 9 2"),
               ReadStrip("9 4 7 5 2 8 10 6 9 3 11 7 5 8 1 6 9 12 4 7 5 8 10 2 6 9 3 7 5 8"),
               ReadStrip("6 1 9 8 4 7 5 10 2 6 8 9 3 5 7 12 1 8 6 9 10 4 5 7 2 8 6 9 3 5")},
    .pays = {{1, {0, 0, 500, 2'500, 15'000}},
             {2, {0, 0, 400, 1'800, 8'000}},
             {3, {0, 0, 300, 1'200, 5'000}},
             {4, {0, 0, 250, 1'000, 4'000}},
             {5, {0, 0, 120, 500, 2'000}},
             {6, {0, 0, 120, 400, 1'600}},
             {7, {0, 0, 100, 300, 1'200}},
             {8, {0, 0, 80, 250, 1'000}},
             {9, {0, 0, 80, 250, 1'000}},
             {11, {0, 0, 1'000, 5'000, 24'000}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = 11,
    .scatter = kScatter,
    .free_spins = {0, 0, 8, 12, 20},
    .jackpots = {1'000, 200, 50, 15},
    .extras = Extras(List<int64>(kValues)),
    .fleeting_extras = kValues,
    .features = {{"coins", 201, 200, [](Spin& spin) { ShowCoins(spin, kCoinsToStart + spin.Roll(4)); }},
                 {"almost", 202, 60, [](Spin& spin) { ShowCoins(spin, 5); }},  // suspense, and nothing
                 {"fullcoins", 203, 40'000, [](Spin& spin) { ShowCoins(spin, 14); }},
                 {"grand", 204, 60'000, [](Spin& spin) { ShowCoins(spin, kCells); }}},
    .offers = {{"coins", 40}},
    .shape = StartIfEnough,
    .coin_value = [](const EnterData& entry, int32 cell) { return ValueOfLinkCoin(entry, cell); },
});

}  // namespace
}  // namespace sandbox::slots
