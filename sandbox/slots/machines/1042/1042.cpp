/*
 * Runs a spin game whose link is played one respin per result, with its state held in the extras
 * between them. Shape1042 starts a link after an ordinary spin and, when the gauge is full, adds a
 * given block of four cells. Respin1042 then gathers the held cells, rolls for new ones, lets Join
 * form rectangles and stores them for the next respin. When the link ends, Prizes turns cells and
 * rectangles into coins and records, which take the place of the rectangles in the extras.
 */
#include <algorithm>

#include "sandbox/slots/spin.h"

// Paper Star: piñatas that stay while the others spin. Those that fill a rectangle become one, and the large
// ones hold several prizes. Every tenth link begins with a large one, whose prizes count five times.
//
// Symbols: 1 to 5 pictures, 6 to 10 letters, 11 star (jackpots), 12 carousel (free spins), 13 wild, 19
// piñata, 100 an empty cell of the link.
namespace sandbox::slots {
namespace {

constexpr int32 kStar = 11, kCarousel = 12, kWild = 13, kPinata = 19, kBlank = 100;
constexpr int32 kColumns = 5, kRows = 3, kCells = kColumns * kRows;
constexpr int32 kPinatasToStart = 6, kRespins = 3, kLinkPay = 1;

// The extras: these two. In a link the cells of each joined piñata follow, and at its end what everything
// pays.
enum Value1042 : size_t { kPotStep, kGauge, kLinkData };
// The gauge counts the links started and stays at ten throughout the super link, which is how
// Respin1042 recognises it.
constexpr int64 kFullPot = 5, kFullGauge = 10;

using Masks = List<int64>;

// Cells are numbered row by row from the top left, so bit 7 is the middle of the grid.
int64 Bit(int32 cell) { return int64(1) << cell; }

// Valid only while a link is running: after its last result the same places hold pay records,
// which must not be read as masks.
Masks Groups(const State& state) {
    const Extras& extras = state.extras;
    return extras.size() > kLinkData ? Masks(extras.begin() + kLinkData, extras.end()) : Masks();
}

// Replaces the whole list, so whatever followed the two fixed values is gone. Callers read the pot
// and the gauge before they call it.
void SetExtras(State& state, int64 pot, int64 gauge, const List<int64>& link_data) {
    List<int64> extras{pot, gauge};
    extras.insert(extras.end(), link_data.begin(), link_data.end());
    state.extras = Extras(extras);
}

// The largest ones first. What was joined stays so, and may only grow.
Masks Join(int64 held, const Masks& before) {
    // Lists every rectangle that may be joined: two or three rows of any width, and in a single
    // row just two or three cells. A single cell is not in the list, nor is a row of four or five.
    Masks rectangles;
    for (int32 rows = kRows; rows >= 1; --rows)
        for (int32 columns = rows > 1 ? kColumns : 3; columns >= (rows > 1 ? 1 : 2); --columns)
            for (int32 top = 0; top + rows <= kRows; ++top)
                for (int32 left = 0; left + columns <= kColumns; ++left) {
                    int64 mask = 0;
                    // Two rows and two columns at the top left give bits 0, 1, 5 and 6, a mask of
                    // 99.
                    for (int32 cell = 0; cell < rows * columns; ++cell)
                        mask |= Bit(left + cell % columns + kColumns * (top + cell / columns));
                    rectangles.push_back(mask);
                }
    // A stable sort keeps the order of the loops among equal sizes: of two with six cells, the one
    // with three rows goes before the one with two.
    std::ranges::stable_sort(rectangles, std::greater(),
                             [](int64 mask) { return std::popcount(uint64(mask)); });
    Masks joined;
    for (const int64 mask : rectangles) {
        // An earlier rectangle is cut if it lies partly inside the mask and partly outside. It has
        // to be wholly in or wholly out, so it is either swallowed or found again as itself.
        const auto is_cut = [&](int64 other) { return (other & mask) != 0 && (other & ~mask) != 0; };
        if ((mask & ~held) != 0 || std::ranges::any_of(before, is_cut)) continue;
        joined.push_back(mask);
        // Taken cells are no longer held, so no later and smaller rectangle can use them and the
        // results never overlap. What is left over are single piñatas.
        held &= ~mask;
    }
    return joined;
}

// --- What it pays

class Prizes {
public:
    // Good for one call of Pay, since the records and the sum only grow; Sum is complete once Pay
    // has returned.
    Prizes(Spin& spin, bool is_super) : spin_(spin), is_super_(is_super) {}

    // Single and small ones pay at once, the large ones hold a strip of prizes.
    List<int64> Pay(int64 held, const Masks& groups) {
        List<int64> large;
        for (const int64 mask : groups) {
            // Taking out the cells of each rectangle leaves just the single piñatas for the loop
            // below.
            held &= ~mask;
            if (std::popcount(uint64(mask)) < 4)
                AddSmall(mask, 20);
            else
                AddLarge(large, mask, is_super_ && mask == groups.front());
        }
        for (int32 cell = 0; cell < kCells; ++cell)
            if (held & Bit(cell)) AddSmall(Bit(cell), kPinata);
        // The large ones go last because their records vary in length, while those before them
        // have three values each.
        records_.insert(records_.end(), large.begin(), large.end());
        return records_;
    }
    int64 Sum() const { return sum_; }

private:
    int64 CoinsOf(int32 cells) {
        // A small piñata of three cells that rolls 50 pays one and a half bets. The division comes
        // last, so that only the final fraction of a coin is dropped.
        constexpr int32 kHundredths[] = {20, 40, 50, 50, 80, 100, 150, 250};
        return Count(kHundredths[spin_.Roll(8)] * cells * spin_.bet / 100);
    }
    // All coins pass through here, jackpots too, so the sum always matches the records.
    int64 Count(int64 coins) {
        sum_ += coins;
        return coins;
    }
    void AddSmall(int64 mask, int64 id) {
        const int32 cells = std::popcount(uint64(mask));
        records_.insert(records_.end(), {mask, id, CoinsOf(cells)});
    }
    void AddLarge(List<int64>& records, int64 mask, bool is_super) {
        constexpr int32 kCoin = 21, kGrand = 14;
        const int32 cells = std::popcount(uint64(mask)), prizes = 2 + cells / 4;
        // The second value tells the kinds of record apart: 0 or 1 here, 19 or 20 for small ones.
        // The number of prizes follows, so a reader knows how many pairs of symbol and coins come
        // next: three prizes for four cells, five for fifteen.
        records.insert(records.end(), {mask, is_super, prizes});
        for (int32 i = 0; i < prizes; ++i) {
            const int32 grade = PickJackpot(cells);
            // The size raises the number of prizes and the chance of a jackpot, not the coins of a
            // prize: these count as two cells, or as five in the super one. Jackpots are paid as
            // they stand.
            const int64 coins =
                grade < 0 ? CoinsOf(is_super ? 5 : 2) : Count(spin_.jackpots.at(size_t(grade)));
            records.insert(records.end(), {grade < 0 ? kCoin : kGrand + grade, coins});
        }
    }
    // Each at most once, as they begin anew once they are won. -1: coins.
    int32 PickJackpot(int32 cells) {
        constexpr int32 kOneIn[] = {9'000, 1'600, 400, 120};
        for (int32 grade = 0; grade < 4; ++grade) {
            // More cells mean better odds: for the last grade one in 30 with four cells, one in 8
            // with fifteen. A grade that was already won is passed over and the next one gets its
            // roll.
            if (spin_.Roll(kOneIn[grade] / cells) != 0 || std::ranges::count(spin_.won_grades, grade) > 0)
                continue;
            spin_.won_grades.push_back(grade);
            return grade;
        }
        return -1;
    }

    Spin& spin_;
    const bool is_super_;
    List<int64> records_;
    int64 sum_ = 0;
};

// --- The link

void Respin1042(Spin& spin) {
    State& state = spin.state;
    // Keeps the blank cells from being counted as a grid and makes Shape1042 return at once, so
    // that it doesn't overwrite the extras set here.
    spin.counts_grid = false;
    const Masks before = Groups(state);
    int64 held = 0;
    // The rectangles must be added to the piñatas in the grid: the given block of a super link may
    // cover cells that show none.
    for (const int64 mask : before) held |= mask;
    for (int32 cell = 0; cell < kCells; ++cell)
        if (state.syms[size_t(cell)] == kPinata) held |= Bit(cell);
    const int64 old = held;
    const int32 one_in = std::popcount(uint64(held)) + 1 < kCells ? 16 : 5;  // the last cell is hot
    for (int32 cell = 0; cell < kCells; ++cell)
        if (!(held & Bit(cell)) && spin.Roll(one_in) == 0) held |= Bit(cell);
    for (int32 column = 0; column < kColumns; ++column) {
        std::vector<int32> symbols;
        for (int32 row = 0; row < kRows; ++row)
            symbols.push_back(held & Bit(column + kColumns * row) ? kPinata : kBlank);
        spin.Fill(column, symbols);
    }

    // Join keeps each earlier rectangle whole, so exactly one of the new ones contains the first
    // of the old. In a super link it is moved to the front and stored there, where both the next
    // respin and Prizes look for it.
    Masks groups = Join(held, before);
    const int64 pot = spin.Value(kPotStep), gauge = spin.Value(kGauge);
    const bool is_super = gauge == kFullGauge;
    // The first one counts as the super one: that is what the given cells have become, not the largest.
    if (is_super)
        std::stable_partition(groups.begin(), groups.end(),
                              [&](int64 mask) { return (mask & before.front()) != 0; });
    ++state.link_respin_cnt;
    // A full grid ends the link at once, a new piñata brings back all three respins, and otherwise
    // one is used up.
    state.link_respin = held == Bit(kCells) - 1 ? 0 : held != old ? kRespins : state.link_respin - 1;
    // Until the end nothing is paid; only the rectangles are handed on to the next respin.
    if (state.link_respin > 0) return SetExtras(state, pot, gauge, groups);
    Prizes prizes(spin, is_super);
    const List<int64> records = prizes.Pay(held, groups);
    spin.AddPay(prizes.Sum(), kLinkPay, 0);
    // The end of any link empties the pot, but only the super link empties the gauge.
    SetExtras(state, 0, is_super ? 0 : gauge, records);
    // A link can start within free spins, and these have to go on with their own strips.
    spin.next_strips = spin.IsFree() ? spin.machine.free_strips : spin.machine.strips;
}

void Shape1042(Spin& spin) {
    if (!spin.counts_grid) return;  // a respin
    int64 pot = spin.Value(kPotStep), gauge = spin.Value(kGauge);
    // A spin with a wild raises the pot by one step in one of four cases, and the step stays at
    // five once it is there.
    if (spin.Count(kWild) > 0 && spin.Roll(4) == 0) pot = std::min(pot + 1, kFullPot);
    Masks given;
    // Three carousels bring free spins, and then no link starts from the same grid, however many
    // piñatas it shows.
    if (spin.Count(kPinata) >= kPinatasToStart && spin.Count(kCarousel) < 3) {
        spin.state.link_respin = kRespins;
        spin.state.link_respin_cnt = 0;
        if (++gauge == kFullGauge) {
            // The left column is 0 to 3 and the top row 0 or 1, so the block never crosses the
            // edge: 3 and 1 give cell 8, and with it 9, 13 and 14.
            const int32 cell = spin.Roll(4) + kColumns * spin.Roll(2);
            given = {Bit(cell) | Bit(cell + 1) | Bit(cell + kColumns) | Bit(cell + kColumns + 1)};
        }
    }
    // On an ordinary spin this also drops the records of the last link, because given is empty
    // unless a super link begins.
    SetExtras(spin.state, pot, gauge, given);
}

// --- What can be asked for

// On the reels from the left.
void ShowPinatas(Spin& spin, int32 count, int32 reels = kColumns) {
    // The grid must have no piñatas of its own, so that count is exact, and too few carousels to
    // block the link.
    spin.DrawUntil([&] {
        return spin.WinOfGrid() == 0 && spin.Count(kCarousel) < 2 && spin.Count(kPinata) == 0 &&
               spin.Count(kStar) == 0;
    });
    spin.Spread(kPinata, count, reels);
}

// Some that touch.
void ShowNeighbours(Spin& spin) {
    // Asking for none just gives a clean grid. The two full reels then make six piñatas, enough
    // for a link, in one rectangle that the first respin joins.
    ShowPinatas(spin, 0);
    for (const int32 column : {0, 1}) spin.Fill(column, {kPinata, kPinata, kPinata});
}

void StartSuperLink(Spin& spin) {
    // One short of full, as Shape1042 adds the last step when the six piñatas start the link.
    spin.Value(kGauge) = kFullGauge - 1;
    ShowPinatas(spin, kPinatasToStart);
}

// Stars are on the paid strips only, so the star jackpots can't come from the free ones.
const RegisterMachine machine1042({
    .id = 1042,
    .title = "Paper Star",
    .strips =
        {ReadStrip("4 5 8 6 8 19 10 4 6 1 9 5 12 7 2 4 6 8 3 9 3 19 9 7 10 5 10 3 7 2 10 6 12 1 9 8 11 7"),
         ReadStrip("7 8 1 6 9 10 7 9 8 4 10 6 8 3 19 6 13 10 9 4 2 5 9 12 5 7 4 2 10 5 7 8 1 19 3 6 11 3 13"),
         ReadStrip(
             "9 6 7 3 19 5 4 12 13 5 6 10 8 9 8 1 2 4 7 2 6 10 13 10 1 12 8 9 6 3 9 11 3 10 7 8 7 5 19 4"),
         ReadStrip("6 12 10 13 10 6 4 3 8 2 7 10 4 3 7 8 5 7 5 1 9 19 9 4 1 6 8 5 19 9 11 9 8 6 2 7 10 3 13"),
         ReadStrip(
             "5 9 12 4 10 5 19 9 4 19 6 11 4 10 2 3 9 7 6 2 7 3 1 5 7 8 1 8 12 7 8 10 3 6 13 6 8 9 10")},
    .free_strips =
        {ReadStrip("6 2 5 7 10 8 6 19 10 4 9 7 3 9 1 4 8 3 5 2 10 19 8 9 10 6 4 9 2 7 12 7 6 3 1 5 8"),
         ReadStrip("13 7 10 6 2 3 9 7 1 5 1 10 9 5 4 7 13 9 10 13 19 4 8 10 4 6 8 6 2 19 9 3 8 5 3 2 8 7 6"),
         ReadStrip(
             "2 10 7 10 9 6 13 12 1 7 3 8 4 7 3 19 4 10 6 19 2 6 9 13 7 8 9 5 2 1 9 8 4 8 3 5 13 10 6 5"),
         ReadStrip("19 3 1 4 3 9 10 5 7 2 4 1 8 9 2 7 13 6 10 13 6 19 5 9 4 8 3 10 7 9 7 2 13 8 10 6 5 8 6"),
         ReadStrip("2 8 10 6 5 3 8 9 2 1 4 13 8 4 1 9 6 10 12 4 13 9 19 6 3 9 2 19 5 7 6 3 5 7 8 7 10 7 10")},
    .pays = {{11, {0, 0, 500, 2'000, 10'000}},
             {1, {0, 0, 500, 2'000, 10'000}},
             {2, {0, 0, 400, 1'600, 8'000}},
             {3, {0, 0, 320, 1'300, 6'500}},
             {4, {0, 0, 260, 1'000, 5'000}},
             {5, {0, 0, 260, 1'000, 5'000}},
             {6, {0, 0, 130, 500, 2'000}},
             {7, {0, 0, 130, 500, 2'000}},
             {8, {0, 0, 100, 350, 1'400}},
             {9, {0, 0, 100, 350, 1'400}},
             {10, {0, 0, 70, 250, 1'000}}},
    .lines = ReadLines(kLinesOfThreeRows),
    .wild = kWild,
    .scatter = kCarousel,
    .free_spins = {0, 0, 8, 12, 20},
    .jackpot_symbol = kStar,
    .jackpots = {1'000, 200, 50, 15},
    .extras = {0, 0},
    .link = {.go_on = Respin1042},
    .features = {{"link", 11, 120, [](Spin& spin) { ShowPinatas(spin, kPinatasToStart + spin.Roll(3)); }},
                 {"almost", 201, 60,
                  [](Spin& spin) { ShowPinatas(spin, 5, kColumns - 1); }},  // suspense, and nothing
                 {"merge", 202, 0, ShowNeighbours},
                 {"fulllink", 203, 60'000, [](Spin& spin) { ShowPinatas(spin, 14); }},
                 {"superlink", 204, 0, StartSuperLink}},
    .shape = Shape1042,
});

}  // namespace
}  // namespace sandbox::slots
