#include "slots/framework/effects/paylines.h"
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/machine_item.h"

namespace slots {

void MachineItem::SetupPaylines(const SlotMachineInfo& machine) {
    const std::vector<engine::Ref<Paylines>> drawn = GetObject().GetAllBelow<Paylines>();
    std::vector<std::vector<int32>> lines;
    for (int32 i = 0; i < machine.GetPaylinesCount(); ++i) lines.push_back(machine.GetPayline(i));
    GetObject().Walk([&](engine::Object& object) {
        for (const auto& component : object.Components()) {
            const auto setter = dynamic_cast<IPaylinesDataSetter*>(component.get());
            if (!setter || (drawn.empty() && dynamic_cast<Paylines*>(component.get()))) continue;
            setter->SetPaylinesData(machine.IsAllWays(), lines);
        }
        return false;
    });
    linesHelper = std::make_shared<PaylinesHelper>(drawn);
}

void MachineItem::ClearLines() { linesHelper->Clear(); }

void MachineItem::DrawLine(const WinInfo& win, PaylineIgnoreType ignore, bool clearOthers) {
    linesHelper->Draw(win, ignore, clearOthers);
}

void MachineItem::DrawAllLines(const SpinResult& result, PaylineIgnoreType ignore) {
    linesHelper->DrawAll(result, ignore);
}

}  // namespace slots
