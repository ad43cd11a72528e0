/*
 * Fills the result popup: the base takes the coins, and the display whose id matches the winning
 * symbol sets the closing time, the confirm button and the sound. A sample opens it with symbol 9.
 */
#include "slots/machines/1085/pick_game_result_popup_1085.h"

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/popup_system.h"
#include "ui/popup/popup_sample.h"

namespace slots::machine1085 {

void PickGameResultPopup1085::Initialize(const std::string& symbolID, int64 coins) {
    ResultWinPopup::Initialize(coins, true, {});
    for (const auto& display : symbolDisplays) {
        // Runs on past a match to hide the displays behind it; with no match none is shown.
        display->GetObject().SetActive(display->id == symbolID);
        if (display->id != symbolID) continue;
        GetObject().Get<PopupAutoCloser>()->SetDuration(display->duration);
        confirm->Show(display->enableSkip);
        PlaySound(display->sound);
    }
}

static const ui::PopupSample sample("PickGameResultPopup1085", [] {
    SlotMachine::exchangeRate = 1;
    PopupSystem::Get()
        ->Open<PickGameResultPopup1085>("PickGameResultPopup1085")
        .OnInitialize([](PickGameResultPopup1085& popup) { popup.Initialize("9", 12'845'000); })
        .SetBackgroundAlpha(0.85f);
});

}  // namespace slots::machine1085
