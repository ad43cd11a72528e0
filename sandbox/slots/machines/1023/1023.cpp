/*
 * Joins the three middle reels into one symbol during free spins and starts coin links under two
 * rules. The hold step spreads the symbol first, so the shape step can judge the whole block by
 * one cell. A paid spin needs enough single coins, while in free spins the block itself must be a
 * coin. Values are then shown for the big coin as a whole, not for the cells under it.
 */
#include "sandbox/slots/coin_link.h"

// Make Room: in free spins, the three middle reels show one big symbol. A big coin starts a link of its own.
//
// Symbols: 1 to 5 the parade, 6 to 9 letters, 10 coin, 11 wild, 12 free spins.
namespace sandbox::slots {
namespace {

constexpr int32 kCoin = 10, kWild = 11, kScatter = 12, kCells = 15, kCoinsToStart = 6, kMiddle = 2;
constexpr size_t kValues = (kCells + 1) * CoinLink::kValuesOfCoin;

void JoinMiddle(Spin& spin, int32 symbol) {
    // Leaves out the first and the last reel: of five, 1 to 3 are filled. The three symbols given
    // to each suit a grid of three rows.
    for (int32 column = 1; column < spin.machine.columns - 1; ++column)
        spin.Fill(column, {symbol, symbol, symbol});
}

void KeepTogether(Spin& spin) {
    // The top cell of reel 2 decides for all nine cells. The free strips of these reels hold their
    // symbols in threes but can stop between two: 6 6 7 becomes a block of 6.
    if (spin.state.free_total > 0) JoinMiddle(spin, spin.At(kMiddle, 0));
}

// A big coin covers it, which has a value of its own.
bool IsBelowBig(const List<int32>& syms, int32 cell) {
    // Cells run row by row, five to a row: 7 is column 2 of row 1 and in the middle, 5 is column 0
    // and outside. A single middle cell without a coin means that there is no big one, whichever
    // cell was asked about.
    const auto is_middle = [](int32 at) { return at % 5 > 0 && at % 5 < 4; };
    for (int32 at = 0; at < kCells; ++at)
        if (is_middle(at) && syms.at(size_t(at)) != kCoin) return false;
    return is_middle(cell);
}

void ShowCoins(Spin& spin, int32 count) {
    // No drawn coins are accepted, so those placed afterwards are the only ones. In free spins
    // count plays no part, as the block alone starts the link.
    spin.DrawUntil(
        [&] { return spin.WinOfGrid() == 0 && spin.Count(kScatter) < 2 && spin.Count(kCoin) == 0; });
    if (spin.IsFree()) return JoinMiddle(spin, kCoin);
    spin.Spread(kCoin, count);
}

void StartIfEnough(Spin& spin) {
    const bool is_big = spin.IsFree() && !spin.result.free_start;
    // Coins on the outer reels don't start a link in free spins, however many there are. In paid
    // spins the place doesn't matter, only that there are six.
    if (is_big ? spin.At(kMiddle, 0) == kCoin : spin.Count(kCoin) >= kCoinsToStart)
        PlayCoinLink(spin, {.coin = kCoin, .has_big = is_big});
}

template <int32 kSymbol>
void ShowBig(Spin& spin) {
    // The draw comes first, or it would replace the block. Outside free spins this is a plain
    // draw.
    spin.Draw();
    if (spin.IsFree()) JoinMiddle(spin, kSymbol);
}

// The free strips of the middle reels have no wild, so a big one comes from ShowBig. Each paid
// strip has one coin, so six in a paid spin take a feature.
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
    .pays = {{11, {0, 0, 850, 4'200, 20'000}},
             {1, {0, 0, 420, 2'100, 12'500}},
             {2, {0, 0, 350, 1'500, 6'600}},
             {3, {0, 0, 260, 1'100, 4'200}},
             {4, {0, 0, 210, 850, 3'400}},
             {5, {0, 0, 170, 700, 2'600}},
             {6, {0, 0, 110, 420, 1'700}},
             {7, {0, 0, 100, 350, 1'300}},
             {8, {0, 0, 90, 260, 1'000}},
             {9, {0, 0, 70, 210, 900}}},
    .lines = ReadLines(kLinesOfThreeRows),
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
    .coin_value = [](const EnterData& entry,
                     int32 cell) { return IsBelowBig(entry.syms, cell) ? 0 : ValueOfLinkCoin(entry, cell); },
});

}  // namespace
}  // namespace sandbox::slots
