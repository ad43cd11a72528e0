/*
 * Lets a game run through its popups without showing any: each routine finishes without waiting
 * for the player, and no paytable is reported.
 */
#include "slots/framework/machine/slot_machine.h"

// In place of show/popups.cpp, until the folder popups stands.
namespace slots {

void SlotMachine::SetSystemPause(bool) {}
void SlotMachine::OpenPaytable(PaytableType) {}
bool SlotMachine::ContainsPaytable(PaytableType) const { return {}; }
bool SlotMachine::ContainsPaytableAny() const { return {}; }
// Returns the name unchanged, so both orientations share one popup name.
std::string SlotMachine::GetPopupNameForOrientation(const std::string& name) const { return name; }
// An empty std::function throws std::bad_function_call when invoked, so test it first.
std::function<void()> SlotMachine::ShareCallback() { return {}; }
void SlotMachine::SetupPopups() {}
void SlotMachine::RemovePopups() {}
engine::Routine SlotMachine::OpenJackpotPopup(int32, int64, std::string, float) { co_return; }
engine::Routine SlotMachine::OpenFreespinPopup(std::string, std::optional<int32>) { co_return; }
engine::Routine SlotMachine::OpenResultWinPopup(std::string, float) { co_return; }
engine::Routine SlotMachine::OpenResultLosePopup(std::string) { co_return; }
engine::Routine SlotMachine::OpenExtraSpinPopup(std::string) { co_return; }
engine::Routine SlotMachine::OpenChoicePopup(std::string) {
    // The index must be set before the routine ends, since no player will pick one: the first
    // choice, 0, is taken.
    SetChoiceIndex(0);
    co_return;
}
engine::Routine SlotMachine::OpenBigWinPopup(WinGrade, int64) { co_return; }
engine::Routine SlotMachine::OpenMessagePopup(std::string, std::string, std::string, bool) { co_return; }
void SlotMachine::SetupSlotNotificationView() {}

}  // namespace slots
