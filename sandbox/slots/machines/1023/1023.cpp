#include "sandbox/slots/coin_link.h"

// Make Room: in free spins, the three middle reels show one big symbol. A big coin starts a link of its own.
//
// Symbols: 1 to 5 the parade, 6 to 9 letters, 10 coin, 11 wild, 12 free spins.
namespace sandbox::slots {
namespace {

constexpr int32 kCoin = 10, kWild = 11, kScatter = 12, kCells = 15, kCoinsToStart = 6, kMiddle = 2;
constexpr size_t kValues = (kCells + 1) * CoinLink::kValuesOfCoin;

void JoinMiddle(Spin& spin, int32 symbol) {
    for (int32 column = 1; column < spin.machine.columns - 1; ++column)
        spin.Fill(column, {symbol, symbol, symbol});
}

void KeepTogether(Spin& spin) {
    if (spin.state.free_total > 0) JoinMiddle(spin, spin.At(kMiddle, 0));
}

void ShowCoins(Spin& spin, int32 count) {
    spin.DrawUntil(
        [&] { return spin.WinOfGrid() == 0 && spin.Count(kScatter) < 2 && spin.Count(kCoin) == 0; });
    if (spin.IsFree()) return JoinMiddle(spin, kCoin);
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        const int32 here = count / 5 + (column < count % 5 ? 1 : 0), first = spin.Roll(3);
        for (int32 i = 0; i < here; ++i) symbols[size_t((first + i) % 3)] = kCoin;
        spin.Fill(column, symbols);
    }
}

void StartIfEnough(Spin& spin) {
    const bool is_big = spin.IsFree() && !spin.result.free_start;
    if (is_big ? spin.At(kMiddle, 0) == kCoin : spin.Count(kCoin) >= kCoinsToStart)
        PlayCoinLink(spin, {.coin = kCoin, .has_big = is_big});
}

template <int32 kSymbol>
void ShowBig(Spin& spin) {
    spin.Draw();
    if (spin.IsFree()) JoinMiddle(spin, kSymbol);
}

const RegisterMachine machine1023({
    .id = 1023,
    .title = "Make Room",
    .strips = {ReadStrip("4 6 8 3 4 6 7 9 1 9 6 4 5 2 8 3 9 5 7 9 5 7 8 3 8 2 8 7 1 9 7 6 10 12"),
               ReadStrip("11 7 3 1 2 1 9 6 9 7 3 8 7 8 4 6 4 5 8 12 6 8 2 7 6 5 9 10 9 8 3 9 7 5 4"),
               ReadStrip("11 7 12 8 7 8 4 5 9 3 2 7 2 7 9 5 8 6 1 9 3 6 8 7 6 10 4 3 6 5 8 1 9 4 9"),
               ReadStrip("5 7 9 2 6 7 9 8 3 4 7 1 8 4 11 5 7 3 6 7 1 2 8 5 8 4 9 3 9 8 6 10 12 6 9"),
               ReadStrip("1 3 4 10 5 2 9 8 1 9 3 7 3 9 6 8 4 6 2 5 6 7 8 7 9 5 7 12 9 8 7 8 4 6")},
    .free_strips = {ReadStrip("4 1 4 3 5 8 1 10 2 5 1 5 3 2 9 3 4 5 4 2"),
                    ReadStrip("6 6 6 7 7 7 8 8 8 9 9 9 5 5 5 7 7 7 6 6 6 9 9 9 8 8 8 4 4 4 6 6 6 8 8 8 7 7 7 "
                              "9 9 9 3 3 3 6 6 6 9 9 9 7 7 7 8 8 8 10 10 10 7 7 7 6 6 6 9 9 9 8 8 8 6 6 6 7 "
                              "7 7 8 8 8 9 9 9 6 6 6 8 8 8 7 7 7 9 9 9"),
                    ReadStrip("6 6 6 7 7 7 8 8 8 9 9 9 5 5 5 7 7 7 6 6 6 9 9 9 8 8 8 4 4 4 6 6 6 8 8 8 7 7 7 "
                              "9 9 9 3 3 3 6 6 6 9 9 9 7 7 7 8 8 8 10 10 10 7 7 7 6 6 6 9 9 9 8 8 8 6 6 6 7 "
                              "7 7 8 8 8 9 9 9 6 6 6 8 8 8 7 7 7 9 9 9"),
                    ReadStrip("6 6 6 7 7 7 8 8 8 9 9 9 5 5 5 7 7 7 6 6 6 9 9 9 8 8 8 4 4 4 6 6 6 8 8 8 7 7 7 "
                              "9 9 9 3 3 3 6 6 6 9 9 9 7 7 7 8 8 8 10 10 10 7 7 7 6 6 6 9 9 9 8 8 8 6 6 6 7 "
                              "7 7 8 8 8 9 9 9 6 6 6 8 8 8 7 7 7 9 9 9"),
                    ReadStrip("1 5 9 2 8 4 10 2 3 4 5 3 1 4 2 1 4 5 3 5")},
    .pays = {{11, {0, 0, 1'000, 5'000, 24'000}},
             {1, {0, 0, 500, 2'500, 15'000}},
             {2, {0, 0, 400, 1'800, 8'000}},
             {3, {0, 0, 300, 1'200, 5'000}},
             {4, {0, 0, 250, 1'000, 4'000}},
             {5, {0, 0, 200, 800, 3'000}},
             {6, {0, 0, 120, 500, 2'000}},
             {7, {0, 0, 120, 400, 1'600}},
             {8, {0, 0, 100, 300, 1'200}},
             {9, {0, 0, 80, 250, 1'000}}},
    .lines = {{1, 1, 1, 1, 1},
              {0, 0, 0, 0, 0},
              {2, 2, 2, 2, 2},
              {0, 1, 2, 1, 0},
              {2, 1, 0, 1, 2},
              {0, 0, 1, 2, 2},
              {2, 2, 1, 0, 0},
              {1, 0, 0, 0, 1},
              {1, 2, 2, 2, 1},
              {1, 0, 1, 2, 1}},
    .wild = kWild,
    .scatter = kScatter,
    .free_spins = {0, 0, 8},
    .jackpots = {1'000, 200, 50, 15},
    .extras = Extras(List<int64>(kValues)),
    .fleeting_extras = kValues,
    .features = {{"coins", 201, 200, [](Spin& spin) { ShowCoins(spin, kCoinsToStart + spin.Roll(4)); }},
                 {"bigwild", 202, 0, ShowBig<kWild>},
                 {"fullcoins", 203, 40'000, [](Spin& spin) { ShowCoins(spin, 14); }}},
    .hold = KeepTogether,
    .shape = StartIfEnough,
    .coin_value =
        [](const EnterData& entry, int32 cell) {
            const bool is_below_big = entry.free_total > 0 && cell % 5 > 0 && cell % 5 < 4;
            return is_below_big ? 0 : ValueOfLinkCoin(entry, cell);
        },
});

}  // namespace
}  // namespace sandbox::slots
