#include "slots/machines/1075/freespin_popup_1075.h"

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1075 {

constexpr char START_REEL_SYMBOL[] = "9", kNextSymbol[] = "8";

void FreespinPopup1075::Open(const std::string& resultSymbolID, int32 freeSpinCount, bool enableAutoClose,
                             bool useVibrate, bool muteBgm) {
    bonusSymbolID = resultSymbolID;
    isStart = false;
    start->SetActive(true);
    FreeSpinPopup::Initialize(freeSpinCount, enableAutoClose, useVibrate, muteBgm);
    reels->Show({bonusSymbolID == START_REEL_SYMBOL ? kNextSymbol : START_REEL_SYMBOL});  // no hint
}

void FreespinPopup1075::ButtonClick() {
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
    IdList result{bonusSymbolID};
    co_await reels->Stop(std::move(result));
    animator->SetTrigger("Hit");
    sfxButtonClickAndSpin->Stop();
    sfxHitAndClose->Play();
    co_await engine::Seconds(resultTime);
    Close();
}

}  // namespace slots::machine1075
