/*
 * Equips a grid with paylines and a reel effect, hands the line data to the components that take
 * it, and passes all drawing on to linesHelper. SetupPaylines has to run before lines are drawn
 * and again when the item gets another grid, because it fills the helper's list with the Paylines
 * of the present grid alone.
 */
#include "engine/ui/layout.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/machine_item.h"

namespace slots {

// Each grid has its own, unless the machine brings some for it.
void MachineItem::BuildCommonEffects(ReelGroup& reels) {
    // An effect counts only if it belongs to this very grid, so one made for a neighbour doesn't
    // prevent the build. An empty list lacks it too.
    const auto lacks = [&](const auto& own) {
        return std::none_of(own.begin(), own.end(),
                            [&](const auto& effect) { return effect->GetReelGroup() == &reels; });
    };
    if (lacks(GetObject().GetAllBelow<Paylines>(true))) engine::Layouts::Build<Paylines>(reels.GetObject());
    if (lacks(GetObject().GetAllBelow<ReelEffect>(true)))
        engine::Layouts::Build("CommonReelEffect", reels.GetObject());
}

void MachineItem::SetupPaylines(const SlotMachineInfo& machine) {
    const engine::Ref<ReelGroup> reels = GetReelGroup();
    // Comes before the walk below, so that Paylines built here receive the line data as well.
    if (reels) BuildCommonEffects(*reels);
    std::vector<std::vector<int32>> lines;
    for (int32 i = 0; i < machine.GetPaylinesCount(); ++i) lines.push_back(machine.GetPayline(i));
    GetObject().Walk([&](engine::Object& object) {
        for (const auto& component : object.Components())
            if (const auto setter = dynamic_cast<IPaylinesDataSetter*>(component.get()))
                setter->SetPaylinesData(machine.IsAllWays(), lines);
        return false;
    });
    // Must precede the new list: once that is replaced, the helper can't reach the old Paylines to
    // clear them.
    linesHelper->Clear();  // what is left of another grid's
    linesHelper->paylinesList = GetObject().GetAllBelow<Paylines>(true);
    // The search also finds Paylines of other grids below this object, and a win must not be drawn
    // on those.
    std::erase_if(linesHelper->paylinesList,
                  [&](const auto& paylines) { return paylines->GetReelGroup() != reels; });
}

void MachineItem::ClearLines() { linesHelper->Clear(); }

void MachineItem::DrawLine(const WinInfo& win, PaylineIgnoreType ignore, bool clearOthers) {
    linesHelper->Draw(win, ignore, clearOthers);
}

void MachineItem::DrawAllLines(const SpinResult& result, PaylineIgnoreType ignore, int32 awakeIndex) {
    linesHelper->DrawAll(result, ignore, awakeIndex);
}

}  // namespace slots
