#include "sandbox/slots/sticky_wilds.h"

namespace sandbox::slots {

void KeepWilds(Spin& spin) {
    if (!spin.IsFree() || spin.state.syms.size() != spin.result.syms.size()) return;
    spin.Change([&](int32 column, int32 row, int32 drawn) {
        const int32 before = spin.state.syms[size_t(row * spin.machine.columns + column)];
        if (before == kScatterOfWilds) return kFirstWild;
        return before == kFirstWild || before == kLaterWild ? before : drawn;
    });
}

void CountWildsAsOne(const Spin&, List<int32>& syms) {
    std::replace(syms.begin(), syms.end(), kLaterWild, kFirstWild);
}

}  // namespace sandbox::slots
