#include "engine/ui/layout.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/machine_item.h"

namespace slots {

void MachineItem::SetupPaylines(const SlotMachineInfo& machine) {
    // The common ones, unless the machine brings its own.
    if (const engine::Ref<ReelGroup> reels = GetReelGroup()) {
        if (!GetObject().GetBelow<Paylines>(true)) engine::Layouts::Build<Paylines>(reels->GetObject());
        if (!GetObject().GetBelow<ReelEffect>(true))
            engine::Layouts::Build("CommonReelEffect", reels->GetObject());
    }
    std::vector<std::vector<int32>> lines;
    for (int32 i = 0; i < machine.GetPaylinesCount(); ++i) lines.push_back(machine.GetPayline(i));
    GetObject().Walk([&](engine::Object& object) {
        for (const auto& component : object.Components())
            if (const auto setter = dynamic_cast<IPaylinesDataSetter*>(component.get()))
                setter->SetPaylinesData(machine.IsAllWays(), lines);
        return false;
    });
    linesHelper = std::make_shared<PaylinesHelper>(GetObject().GetAllBelow<Paylines>(true));
}

void MachineItem::ClearLines() { linesHelper->Clear(); }

void MachineItem::DrawLine(const WinInfo& win, PaylineIgnoreType ignore, bool clearOthers) {
    linesHelper->Draw(win, ignore, clearOthers);
}

void MachineItem::DrawAllLines(const SpinResult& result, PaylineIgnoreType ignore) {
    linesHelper->DrawAll(result, ignore);
}

}  // namespace slots
