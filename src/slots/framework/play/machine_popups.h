#pragma once

#include <functional>
#include <optional>
#include <string>

#include "slots/framework/play/machine_reels.h"

namespace slots {

class SlotNotificationView;

// What a machine opens above its reels. Each opener waits until its popup has closed; without a name it takes
// the common one for this orientation.
class MachinePopups : public MachineReels {
public:
    void OpenPaytable(PaytableType type);
    bool ContainsPaytable(PaytableType type) const;
    bool ContainsPaytableAny() const;
    void SetChoiceIndex(int32 index);  // what the player has chosen, for the host

    // The machine's own layout of a common popup, which has its number behind the name: GrandJackpot1052.
    // Else the common one. An upright machine takes its portrait twin, if there is one.
    std::string GetPopupNameForOrientation(const std::string& landscapePopupName) const;
    // Holds the machine between two states, and the popups that close by themselves.
    static void SetSystemPause(bool isPause);

protected:
    virtual engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name = {},
                                             float alpha = 0.5f);
    virtual engine::Routine OpenFreespinPopup(std::string name = {}, std::optional<int32> freeSpinCount = {});
    virtual engine::Routine OpenResultWinPopup(std::string name = {}, float alpha = 0.5f);
    virtual engine::Routine OpenResultLosePopup(std::string name = {});
    virtual engine::Routine OpenExtraSpinPopup(std::string name = {});
    engine::Routine OpenChoicePopup(std::string name = {});
    engine::Routine OpenBigWinPopup(WinGrade grade, int64 winCoins);
    engine::Routine OpenMaxWinPopup();
    engine::Routine OpenMessagePopup(std::string title, std::string message, std::string button,
                                     bool pauseSystem);
    std::function<void()> ShareCallback();  // empty: the popup offers no sharing
    virtual bool IsWinPopupSkip() const { return playModeInProgress == PlayMode::Turbo; }

    std::string freespinFanfare;  // in place of the popup's own

    virtual void SetupPopups();
    virtual void RemovePopups();
    void SetupSlotNotificationView();

private:
    engine::Ref<SlotNotificationView> slotNotificationView;
};

}  // namespace slots
