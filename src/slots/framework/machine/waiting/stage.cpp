#include "slots/framework/machine/slot_machine.h"

// In place of show/stage.cpp, until the folder stage stands.
namespace slots {

void MachineItem::ShowDimPanel() {}
void MachineItem::HideDimPanel() {}
void MachineItem::SetupDimPannel() {}
engine::Routine SlotMachine::WaitForSpinSignalEffect() { co_return; }
engine::Routine SlotMachine::WaitForBigwinSignalEffect() { co_return; }
void SlotMachine::SetupSignalEffect() {}

}  // namespace slots
