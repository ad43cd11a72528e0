/*
 * Passes wins on to the Paylines in the list, so that several can show the same one. Both ways of
 * drawing raise their event before the lines change, and empty references in the list are skipped.
 */
#include "slots/framework/effects/paylines_helper.h"

#include "slots/framework/info/spin_result.h"

namespace slots {

void PaylinesHelper::Clear() {
    for (const engine::Ref<Paylines>& paylines : paylinesList)
        if (paylines) paylines->Clear();
}

void PaylinesHelper::DrawAll(const SpinResult& spinResult, PaylineIgnoreType ignore,
                             std::optional<int32> item) {
    OnPaylineDrawAllEvent.Raise();
    // Once for the whole batch: the draws below pass false for wannaClear, so that the lines of
    // several wins stay beside each other.
    Clear();
    const int32 count = item ? spinResult.GetWinInfoCount(*item) : spinResult.GetWinInfoCountOfAllMachines();
    for (int32 i = 0; i < count; ++i) {
        const WinInfo& win =
            item ? *spinResult.GetWinInfo(*item, i) : *spinResult.GetWinInfoFromAllMachines(i);
        if (Ignores(ignore, win.feature)) continue;
        for (const engine::Ref<Paylines>& paylines : paylinesList)
            if (paylines) paylines->Draw(win.paylineIndex, win.paylineHitLength, win.reversePayline, false);
    }
}

void PaylinesHelper::Draw(const WinInfo& win, PaylineIgnoreType ignore, bool wannaClear) {
    // An ignored win raises no event and clears nothing either, even with wannaClear.
    if (Ignores(ignore, win.feature)) return;
    OnPaylineDrawEvent.Raise(win);
    for (const engine::Ref<Paylines>& paylines : paylinesList)
        if (paylines) paylines->Draw(win.paylineIndex, win.paylineHitLength, win.reversePayline, wannaClear);
}

}  // namespace slots
