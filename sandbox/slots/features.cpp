#include "engine/base/log.h"
#include "sandbox/slots/spin.h"

// What every machine can be asked for, and what comes by itself more often than the strips would have it.
namespace sandbox::slots {
namespace {

bool DrawLoss(Spin& spin) {
    return spin.DrawUntil([&] {
        const Machine& machine = spin.machine;
        return spin.WinOfGrid() == 0 && spin.Count(machine.scatter) < 2 && spin.Count(machine.link.coin) < 2;
    });
}

// Where wilds stay, every draw may win, and much. Whoever has asked for something else must learn of it.
void ExpectDrawn(const Spin& spin, bool is_drawn, const char* feature) {
    if (!is_drawn) engine::LogError("No draw brings a {} now, {}", feature, spin.machine.title);
}

void Lose(Spin& spin) { ExpectDrawn(spin, DrawLoss(spin), "loss"); }

void WinLittle(Spin& spin) {
    const bool is_drawn = spin.DrawUntil([&] {
        const int64 win = spin.WinOfGrid();
        return win > 0 && win < 5 * spin.bet && spin.Count(spin.machine.scatter) < 2;
    });
    ExpectDrawn(spin, is_drawn, "little win");
}

// On as many reels as it takes.
void ShowScatters(Spin& spin) {
    const Machine& machine = spin.machine;
    DrawLoss(spin);
    for (int32 column = 0, shown = 0; column < machine.columns; ++column) {
        const bool is_enough = shown > 0 && size_t(shown) <= machine.free_spins.size() &&
                               machine.free_spins[size_t(shown) - 1] > 0;
        if (!is_enough && spin.Show(column, spin.Roll(spin.rows), machine.scatter)) ++shown;
    }
}

void ShowCoins(Spin& spin) {
    const Machine& machine = spin.machine;
    DrawLoss(spin);
    for (int32 column = 0; machine.link.coin >= 0 && column < machine.columns; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        symbols[size_t(spin.Roll(spin.rows))] = machine.link.coin;
        if (column < machine.link.coins - machine.columns)
            symbols.front() = symbols.back() = machine.link.coin;
        spin.Fill(column, symbols);
    }
}

template <int32 kTotalBets>
void WinAtLeast(Spin& spin) {
    spin.DrawWin(kTotalBets);
}

// A line of its symbol, in a row where a line runs straight or any way counts.
template <int32 kGrade>
void WinJackpot(Spin& spin) {
    const Machine& machine = spin.machine;
    DrawLoss(spin);
    spin.jackpot_grade = std::min(kGrade, int32(machine.jackpots.size()) - 1);
    const int32 row = machine.lines.empty() ? 0 : machine.lines.front().front();
    for (int32 column = 0; column < machine.columns; ++column) spin.Show(column, row, machine.jackpot_symbol);
}

}  // namespace

const std::vector<Feature>& CommonFeatures() {
    static const std::vector<Feature> features{
        {"loss", 1, 0, Lose},
        {"win", 2, 0, WinLittle},
        {"mini", 3, 150, WinAtLeast<5>},
        {"big", 4, 300, WinAtLeast<10>},
        {"huge", 5, 1'500, WinAtLeast<30>},
        {"mega", 6, 4'000, WinAtLeast<50>},
        {"epic", 7, 20'000, WinAtLeast<100>},
        {"capped", 8, 0, [](Spin& spin) { spin.DrawWin(spin.machine.highest_win + 10); }},
        {"free", 10, 0, ShowScatters},
        {"link", 11, 0, ShowCoins},
        {"jackpot", 20, 400, WinJackpot<-1>},
        {"jackpot0", 21, 0, WinJackpot<0>},
        {"jackpot1", 22, 0, WinJackpot<1>},
        {"jackpot2", 23, 0, WinJackpot<2>},
        {"jackpot3", 24, 0, WinJackpot<3>},
        {"jackpot4", 25, 0, WinJackpot<4>},
    };
    return features;
}

}  // namespace sandbox::slots
