#pragma once

#include <random>

#include "sandbox/slots/machine.h"

namespace sandbox::slots {

// Builds the result of one spin. Features shape its grid and add wins of their own; whatever they do, `earn`,
// grid, strips and counters agree in the end.
class Spin {
public:
    Spin(const Machine& machine, State& state, int64 bet, const List<int64>& jackpots, bool is_paid,
         std::mt19937_64& random);

    // One spin less of what is in progress. True if that has drawn it: respins and link do.
    bool GoOn();
    void Finish();

    // --- The grid. Reels and rows count from 0, from the left and from the top.
    void SetRows(int32 count);  // an empty grid with so many
    void Draw();
    bool DrawUntil(const std::function<bool()>& test);  // false: the last of many that failed it
    void FindGrid(const std::function<bool()>& test);   // also those that chance would hardly draw
    // Turns the reel to one of its places that shows the symbol there, if it has any.
    bool Show(int32 column, int32 row, int32 symbol);
    void Fill(int32 column, const std::vector<int32>& symbols);  // also what the strip doesn't have
    // So many of the symbol, spread evenly over the first columns, in each on neighbouring cells.
    void Spread(int32 symbol, int32 count, int32 columns);
    void Spread(int32 symbol, int32 count) { Spread(symbol, count, machine.columns); }
    // Each cell takes what this answers for it.
    void Change(const std::function<int32(int32 column, int32 row, int32 symbol)>& to);
    // Grids that spin together, each with strips and wins of its own. What has been drawn is complete; the
    // next one is drawn from now on. The client counts them like its awake machine items.
    void NextGrid();
    int32 At(int32 column, int32 row) const { return result.syms[size_t(row * machine.columns + column)]; }
    std::vector<int32> Column(int32 column) const;
    int64 Mask(int32 symbol) const;  // its cells
    int32 Count(int32 symbol) const {
        return int32(std::count(result.syms.begin(), result.syms.end(), symbol));
    }

    // --- What it pays
    List<SlotPay> Wins() const;  // of lines or ways
    int64 WinOfGrid() const;
    void AddPay(int64 coins, int32 feature, int64 cells);
    void WinJackpot(int32 grade, int64 cells, int32 feature = 0);
    // On a grid that wins something: so many total bets, or a little more.
    void DrawWin(int64 total_bets);

    // --- What follows
    void StartFreeSpins(int32 count);            // or as many more
    void StartRespins(int32 type, int32 count);  // type 1 pays after each, 2 all of them at the end
    void StartLink();                            // with the coins on the grid

    int32 Roll(int32 sides) { return int32(random() % uint64_t(sides)); }
    int64& Value(size_t extra) { return state.extras.at(extra); }
    bool Raise(size_t extra, int64 limit, int64 by = 1);  // a counter; whether this has filled it
    bool IsFree() const { return state.free_total > 0; }

    const Machine& machine;
    State& state;
    int32 rows;  // of this spin
    int64 bet;   // of this spin: a feature may be played at another one
    const List<int64>& jackpots;
    const bool is_paid;
    SpinData result;
    std::vector<Strip> strips;       // that this grid uses
    std::vector<Strip> next_strips;  // from the next spin on, if they differ
    std::vector<int32> won_grades;   // jackpots that a feature's win contains
    bool counts_grid = true;         // off: only features pay
    int32 jackpot_grade = -1;        // of the next whole line; -1: by chance

private:
    int32 CountedAt(int32 column, int32 row) const { return counted[size_t(row * machine.columns + column)]; }
    SlotPay PayOf(int32 symbol, int32 length, int64 ways, int64 cells) const;
    SlotPay WinOfLine(const std::vector<int32>& line) const;
    SlotPay WinOfWays(int32 symbol) const;
    void GoOnLink();
    void PayLink();
    int32 FreeSpinsOfGrid() const;
    bool IsJackpot(const SlotPay& pay) const;
    void CountGrid();
    void EndGrids();
    void SendStrips();
    void SaveState();
    int32 PickGrade();

    mutable List<int32> counted;  // the grid as its wins see it
    bool adds_up;                 // to the total of a feature; the spin that starts free spins doesn't
    std::mt19937_64& random;
};

}  // namespace sandbox::slots
