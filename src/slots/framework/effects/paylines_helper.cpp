#include "slots/framework/effects/paylines_helper.h"

#include "slots/framework/info/spin_result.h"

namespace slots {

void PaylinesHelper::Clear() {
    for (const engine::Ref<Paylines>& paylines : paylinesList)
        if (paylines) paylines->Clear();
}

void PaylinesHelper::DrawAll(const SpinResult& spinResult, PaylineIgnoreType ignore) {
    OnPaylineDrawAllEvent.Raise();
    Clear();
    for (int32 i = 0; i < spinResult.GetWinInfoCountOfAllMachines(); ++i) {
        const WinInfo& win = *spinResult.GetWinInfoFromAllMachines(i);
        if (Ignores(ignore, win.feature)) continue;
        for (const engine::Ref<Paylines>& paylines : paylinesList)
            if (paylines) paylines->Draw(win.paylineIndex, win.paylineHitLength, win.reversePayline, false);
    }
}

void PaylinesHelper::Draw(const WinInfo& win, PaylineIgnoreType ignore, bool wannaClear) {
    if (Ignores(ignore, win.feature)) return;
    OnPaylineDrawEvent.Raise(win);
    for (const engine::Ref<Paylines>& paylines : paylinesList)
        if (paylines) paylines->Draw(win.paylineIndex, win.paylineHitLength, win.reversePayline, wannaClear);
}

}  // namespace slots
