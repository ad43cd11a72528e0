#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"

// In place of show/effects.cpp, until the folder effects stands.
namespace slots {

void MachineItem::SetupPaylines(const SlotMachineInfo&) {}
void MachineItem::ClearLines() {}
void MachineItem::DrawLine(const WinInfo&, PaylineIgnoreType, bool) {}
void MachineItem::DrawAllLines(const SpinResult&, PaylineIgnoreType) {}

}  // namespace slots
