#pragma once

#include "slots/kit/held_symbols.h"
#include "slots/kit/respin_counter.h"

namespace slots::machine1090 {

// Wilds that stay for the respins, and how many of these are left.
class RespinFeature1090 : public engine::Component {
public:
    using Wilds = std::map<int32, std::string>;  // by the server's cells

    engine::Routine EnterStartUp(Wilds cells, int32 count);  // for who comes back
    engine::Routine StartUp(int32 count);
    void SetupStickySymbol(const Wilds& cells);  // those that aren't held yet
    void SpinStart(const Wilds& cells);
    void ChargeCount() { countHUD->Refill(); }
    bool IsSticky(int32 cell) const { return wilds->On(cell); }
    void Rest() { wilds->Rest(); }
    void Clear();

private:
    float introDelayTime = 1, countDelayTime = 0.7f, introCountHUDAfterDelayTime = 2,
          enterIntroDelayTime = 1.6f;
    engine::Ref<HeldSymbols> wilds;
    engine::Ref<RespinCounter> countHUD;
    EXPOSE(RespinFeature1090, introDelayTime, countDelayTime, introCountHUDAfterDelayTime,
           enterIntroDelayTime, wilds, countHUD)
};

}  // namespace slots::machine1090
