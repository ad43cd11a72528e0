/*
 * Turns the scatters of the previous board into wilds and holds them from one free spin to the
 * next, while the first free spin drops older wilds.
 */
#include "sandbox/slots/sticky_wilds.h"

namespace sandbox::slots {

void KeepWilds(Spin& spin) {
    if (!spin.IsFree() || spin.state.syms.size() != spin.result.syms.size()) return;
    // A wild that only lay beside the scatters doesn't stay.
    const bool is_first = spin.state.free_remained == spin.state.free_total - 1;
    // With free_total 10, a free_remained of 9 marks the first spin: a 13 becomes 11 there, but an
    // old 11 yields to the symbol drawn.
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        const int32 before = spin.state.syms[size_t(row * spin.machine.columns + column)];
        if (before == kScatterOfWilds) return kFirstWild;
        return !is_first && (before == kFirstWild || before == kLaterWild) ? before : drawn;
    });
}

List<int32> TurnedScatters(const EnterData& entry) {
    List<int32> board = entry.syms;
    if (entry.free_total > 0 && entry.free_remained == entry.free_total)
        std::replace(board.begin(), board.end(), kScatterOfWilds, kFirstWild);
    return board;
}

void CountWildsAsOne(const Spin&, List<int32>& syms) {
    std::replace(syms.begin(), syms.end(), kLaterWild, kFirstWild);
}

}  // namespace sandbox::slots
