#include "sandbox/slots/sticky_wilds.h"

namespace sandbox::slots {

void KeepWilds(Spin& spin) {
    if (!spin.IsFree() || spin.state.syms.size() != spin.result.syms.size()) return;
    for (int32 column = 0; column < spin.machine.columns; ++column) {
        std::vector<int32> symbols = spin.Column(column);
        const std::vector<int32> drawn = symbols;
        for (int32 row = 0; row < spin.rows; ++row) {
            const int32 before = spin.state.syms[size_t(row * spin.machine.columns + column)];
            if (before == kScatterOfWilds) symbols[size_t(row)] = kFirstWild;
            if (before == kFirstWild || before == kLaterWild) symbols[size_t(row)] = before;
        }
        if (symbols != drawn) spin.Fill(column, symbols);
    }
}

void CountWildsAsOne(const Spin&, List<int32>& syms) {
    std::replace(syms.begin(), syms.end(), kLaterWild, kFirstWild);
}

}  // namespace sandbox::slots
