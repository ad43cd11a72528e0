/*
 * Picks the popup type for a feature or a win and binds its opening values into an initializer.
 * The template in the header then opens the layout and waits for the popup.
 */
#include "slots/kit/announce.h"

#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"

namespace slots {

engine::Routine Announce(SlotMachine& machine, Announcement what, std::optional<int32> count) {
    // Read now and captured by value, so the initializer needs no reference to the machine when it
    // runs.
    const bool closes = machine.ClosesByItself(), vibrates = machine.useVibrate,
               mutes = machine.muteBgmWhenFreeSpinPopupOpens;
    // The optional itself is tested, so a count of 0 still opens a FreeSpinPopup.
    if (count)
        return Announce<FreeSpinPopup>(std::move(what), [=](FreeSpinPopup& popup) {
            popup.Initialize(*count, closes, vibrates, mutes);
        });
    return Announce<FeaturePopup>(std::move(what),
                                  [=](FeaturePopup& popup) { popup.Initialize(closes, vibrates); });
}

engine::Routine AnnounceWin(SlotMachine& machine, Announcement what, int64 coins,
                            std::function<void()> share) {
    return Announce<ResultWinPopup>(std::move(what),
                                    [=, closes = machine.ClosesByItself()](ResultWinPopup& popup) {
                                        popup.Initialize(coins, closes, share);
                                    });
}

}  // namespace slots
