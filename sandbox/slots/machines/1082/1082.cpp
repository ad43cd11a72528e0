#include "sandbox/slots/spin.h"

// Eight or more of a kind pay wherever they lie. They vanish, what stands above them falls, and new symbols
// follow as long as that wins again: each of these results is a respin. The last one multiplies the sum by
// the multipliers that lie there then; in free spins they add up.
//
// Symbols: 1 to 9 pay, 10 scatter (four start free spins, three more bring others), 21 to 35 multipliers.
namespace sandbox::slots {
namespace {

// The client's own list is in src/slots/machines/1082/values.h.
enum Value1082 : size_t {
    kTumbleTotalPay = 0,  // of the sequence so far; with the last result, multiplied
    kFreeTotalMulti = 10,
    kTumbleSymbolPos = 16,  // the cells that vanish next
    kCount,
};
constexpr int32 kMultipliers[] = {2, 3, 4, 5, 6, 8, 10, 12, 15, 20, 25, 50, 100, 250, 500};
constexpr int32 kOften[] = {600, 500, 400, 400, 200, 300, 250, 140, 100, 60, 50, 25, 10, 3, 1};
constexpr int32 kFirstMultiplier = 21;
constexpr int32 kMultiplierFeature = 1;

// Each symbol lies on a reel as often as its place here says. The seeds leave scatters apart.
Strip MixedStrip(uint32_t seed) {
    Strip strip;
    int32 symbol = 0;
    for (const int32 count : {5, 6, 7, 8, 11, 12, 13, 14, 15, 2})
        strip.insert(strip.end(), size_t(count), ++symbol);
    std::shuffle(strip.begin(), strip.end(), std::mt19937(seed));
    return strip;
}

// For 8 or 9, 10 or 11, and more, in hundredths of the total bet.
std::vector<int64> Pays(int64 eight, int64 ten, int64 twelve) {
    std::vector<int64> pays(30, twelve);
    std::fill_n(pays.begin(), 11, ten);
    std::fill_n(pays.begin(), 9, eight);
    std::fill_n(pays.begin(), 7, 0);
    return pays;
}

int32 MultiplierOf(int32 symbol) {
    return symbol >= kFirstMultiplier ? kMultipliers[symbol - kFirstMultiplier] : 0;
}

int32 SumOfMultipliers(const Spin& spin) {
    int32 sum = 0;
    for (const int32 symbol : spin.result.syms) sum += MultiplierOf(symbol);
    return sum;
}

int32 NewSymbol(Spin& spin, int32 column) {
    if (spin.Roll(spin.IsFree() ? 45 : 240) > 0) {
        const Strip& strip = spin.machine.strips[size_t(column)];
        return strip[size_t(spin.Roll(int32(strip.size())))];
    }
    int32 place = spin.Roll(std::accumulate(std::begin(kOften), std::end(kOften), 0)), symbol = 0;
    while (place >= kOften[symbol]) place -= kOften[symbol++];
    return kFirstMultiplier + symbol;
}

// Some come by chance. A win that was asked for comes as multipliers. None takes a winner's cell.
void AddMultipliers(Spin& spin) {
    const int32 columns = spin.machine.columns;
    int64 won = spin.Mask(spin.machine.scatter);
    for (const SlotPay& pay : spin.Wins()) won |= pay.pos;
    std::vector<int32> cells;
    for (int32 cell = 0; cell < columns * spin.machine.rows; ++cell)
        if (!(won >> cell & 1)) cells.push_back(cell);

    std::map<int32, int32> added;
    for (int32 wanted = std::exchange(spin.result.allwins_mul, 0); wanted > 0 && !cells.empty();) {
        const auto cell = cells.begin() + spin.Roll(int32(cells.size()));
        size_t place = std::size(kMultipliers) - 1;
        while (place > 0 && kMultipliers[place] > wanted) --place;
        wanted -= kMultipliers[place];
        added[*cell] = kFirstMultiplier + int32(place);
        cells.erase(cell);
    }
    for (const int32 cell : cells)
        if (const int32 chance = NewSymbol(spin, cell % columns); MultiplierOf(chance) > 0)
            added[cell] = chance;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        const auto here = added.find(row * columns + column);
        return here == added.end() ? drawn : here->second;
    });
}

// What stays keeps its order, and new symbols come from above.
void Tumble(Spin& spin, int64 cleared) {
    const List<int32> before = spin.state.syms;
    const int32 columns = spin.machine.columns;
    std::vector<std::vector<int32>> reels(static_cast<size_t>(columns));
    for (size_t cell = before.size(); cell-- > 0;)
        if (!(cleared >> cell & 1)) reels[cell % size_t(columns)].push_back(before[cell]);
    spin.Change([&](int32 column, int32 row, int32) {
        const std::vector<int32>& kept = reels[size_t(column)];
        const size_t from_below = size_t(spin.machine.rows - 1 - row);
        return from_below < kept.size() ? kept[from_below] : NewSymbol(spin, column);
    });
}

void FinishSequence(Spin& spin) {
    int64 &total = spin.Value(kTumbleTotalPay), &free_total = spin.Value(kFreeTotalMulti);
    const size_t scatters = size_t(spin.Count(spin.machine.scatter));
    const int32 awarded = spin.IsFree()  ? (scatters >= 3 ? 5 : 0)
                          : scatters > 0 ? spin.machine.free_spins[std::min<size_t>(scatters, 6) - 1]
                                         : 0;
    const int32 multipliers = SumOfMultipliers(spin);
    int64 times = 1;
    if (multipliers > 0 && (total > 0 || awarded > 0))
        times = spin.IsFree() ? (free_total += multipliers) : multipliers;

    constexpr int64 kScatterPays[] = {0, 0, 1, 3, 5, 100};  // total bets
    const int64 for_scatters = awarded > 0 ? kScatterPays[std::min<size_t>(scatters, 6) - 1] * spin.bet : 0;
    if (for_scatters > 0)
        spin.result.pays.push_back({.pos = spin.Mask(spin.machine.scatter),
                                    .ori = for_scatters,
                                    .pay = for_scatters * times,
                                    .mul = int32(times)});
    const int64 more = total * (times - 1);  // the tumbles have paid once
    if (more > 0)
        spin.result.pays.push_back(
            {.ori = 0, .pay = more, .mul = int32(times), .feature = kMultiplierFeature});
    const int64 earned = more + for_scatters * times;
    total += std::min(earned, spin.machine.highest_win * spin.bet);
    if (awarded == 0) return;
    if (!spin.IsFree()) spin.state.free_coin = total;  // the free game's sum begins with it
    spin.StartFreeSpins(awarded);
}

void Shape1082(Spin& spin) {
    spin.counts_grid = false;
    int64 &total = spin.Value(kTumbleTotalPay), &cleared = spin.Value(kTumbleSymbolPos);
    const bool tumbles = cleared != 0;
    if (tumbles) {
        Tumble(spin, std::exchange(cleared, 0));
    } else {
        total = 0;
        if (!spin.IsFree()) spin.Value(kFreeTotalMulti) = 0;
        AddMultipliers(spin);
    }
    for (const SlotPay& pay : spin.Wins()) {
        spin.result.pays.push_back(pay);
        total += pay.pay;
        cleared |= pay.pos;
    }
    if (cleared == 0) return FinishSequence(spin);
    spin.StartRespins(1, 1);
    spin.result.respin_start = !tumbles;
}

// One on each reel, and nothing that tumbles: they pay by themselves.
void ShowSixMoons(Spin& spin) {
    constexpr int kMostTries = 1'000;
    for (int i = 0; i < kMostTries; ++i) {
        for (int32 column = 0; column < spin.machine.columns; ++column)
            spin.Show(column, spin.Roll(spin.rows), spin.machine.scatter);
        if (spin.WinOfGrid() == 0 && spin.Count(spin.machine.scatter) == spin.machine.columns) return;
    }
}

const RegisterMachine machine1082({
    .id = 1082,
    .title = "Owl Oracle",
    .columns = 6,
    .rows = 5,
    .icon = _e_slot_icon_type::Normal,
    .poster = _e_slot_poster_type::Basic,
    .strips = {MixedStrip(2), MixedStrip(3), MixedStrip(4), MixedStrip(6), MixedStrip(7), MixedStrip(9)},
    .pays = {{1, Pays(800, 2'000, 4'500)},
             {2, Pays(250, 1'000, 2'200)},
             {3, Pays(200, 500, 1'400)},
             {4, Pays(150, 250, 1'100)},
             {5, Pays(100, 160, 900)},
             {6, Pays(80, 130, 700)},
             {7, Pays(50, 100, 450)},
             {8, Pays(40, 90, 350)},
             {9, Pays(25, 75, 200)}},
    .pays_anywhere = true,
    .scatter = 10,
    .free_spins = {0, 0, 0, 10, 10, 10},
    .highest_win = 2'000,
    .extras = Extras(List<int64>(kCount)),
    .features = {{"moons", 201, 0, ShowSixMoons}},
    .shape = Shape1082,
});

}  // namespace
}  // namespace sandbox::slots
