/*
 * Plays a one-reel casting whose result Open receives beforehand. A press and the timeout both
 * lead to ButtonClick, which starts Cast once. Cast then spins the reel, stops it on the result,
 * shows it for a while and closes the popup.
 */
#include "slots/machines/1075/freespin_popup_1075.h"

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1075 {

constexpr int32 START_REEL_SYMBOL = 9, kLeads = 9;

// With its neighbours on the strip.
static IdList Around(int32 symbol) {
    // The ids form a ring from 1 to 9: symbol 1 gives 9, 1, 2 and symbol 9 gives 8, 9, 1.
    return {std::to_string((symbol + kLeads - 2) % kLeads + 1), std::to_string(symbol),
            std::to_string(symbol % kLeads + 1)};
}

void FreespinPopup1075::Open(const std::string& resultSymbolID, int32 freeSpinCount, bool enableAutoClose,
                             bool useVibrate, bool muteBgm) {
    bonusSymbolID = resultSymbolID;
    // Lets the button work again if the same popup is opened once more.
    isStart = false;
    start->SetActive(true);
    FreeSpinPopup::Initialize(freeSpinCount, enableAutoClose, useVibrate, muteBgm);
    reels->Show(Around(START_REEL_SYMBOL));
}

void FreespinPopup1075::ButtonClick() {
    // A timeout after a press, or a second press, ends here, so Cast can't run twice.
    if (std::exchange(isStart, true)) return;
    start->SetActive(false);
    Start(Cast());
}

engine::Routine FreespinPopup1075::Cast() {
    animator->SetTrigger("ButtonClick");
    sfxButtonClickAndSpin->Play();
    reels->Begin();
    co_await engine::Seconds(spinTime);
    animator->SetTrigger("Expect");
    sfxExpect->Play();
    IdList result = Around(std::atoi(bonusSymbolID.c_str()));
    co_await reels->Stop(std::move(result));
    const BaseReel& reel = *reels->Group().GetReel(0);
    // Around puts the result in the middle of three, hence row 1.
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        reel.GetMainSymbol(row)->SetVisual(row == 1 ? SymbolVisualType::Hit : SymbolVisualType::Disable);
    animator->SetTrigger("Hit");
    sfxButtonClickAndSpin->Stop();
    sfxHitAndClose->Play();
    co_await engine::Seconds(resultTime);
    Close();
}

}  // namespace slots::machine1075
