/*
 * Lets the sound and text members of SlotMachine link while they stay silent: lookups give null or
 * zero, texts are empty and popups end without waiting.
 */
#include "slots/framework/machine/slot_machine.h"

// In place of show/base.cpp, until the folder base stands.
namespace slots {

SlotMachineLocalization* SlotMachine::Localization() const { return {}; }
engine::Routine SlotMachine::OpenMaxWinPopup() { co_return; }
void SlotMachine::SetupSoundAndText() {}
// A null result means no sound for any amount, which fits the zero from WinSoundDuration.
std::shared_ptr<const WinSoundInfo> SlotMachine::FindWinSound(int64) const { return {}; }
float SlotMachine::WinSoundDuration() const { return {}; }
void SlotMachine::StopMusic(float) {}
std::string SlotMachine::AutoPlayStartText() const { return {}; }
engine::Routine SlotMachine::OpenAutoPlayStopPopup(std::vector<AutoPlayCondition*>) { co_return; }
std::string SlotMachine::AutoPlayStopText(const std::vector<AutoPlayCondition*>&) const { return {}; }

}  // namespace slots
