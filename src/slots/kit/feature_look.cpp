#include "slots/kit/feature_look.h"

#include "slots/framework/bar/cabinet.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/stage/sound/machine_sounds.h"
#include "slots/framework/stage/sound/win_sound_player.h"

namespace slots {

void FeatureLooks::OnSlotMachineAwake() {
    machine = GetObject().GetAbove<SlotMachine>();
    if (machine) machine->OnChangeReelMode.Add(this, [this](ReelMode) { Apply(); });
}

void FeatureLooks::Show(const std::string& id) {
    shown = id;
    Apply();
}

void FeatureLooks::Apply() {
    if (!machine) return;
    const auto rows = GetObject().GetAllBelow<FeatureLook>(true);
    const auto fits = [this](const engine::Ref<FeatureLook>& row) {
        if (!shown.empty()) return row->id == shown;
        return std::find(row->modes.begin(), row->modes.end(), machine->CurrentReelMode()) !=
               row->modes.end();
    };
    const auto found = std::find_if(rows.begin(), rows.end(), fits);
    static const FeatureLook base;
    const FeatureLook& look = found == rows.end() ? base : **found;

    if (const auto cabinet = machine->GetObject().GetBelow<Cabinet>(true)) cabinet->SetSky(look.sky);
    if (const auto wins = machine->GetObject().GetBelow<WinSoundPlayer>(true)) wins->SelectJukeBox(look.wins);
    if (const auto sounds = machine->GetObject().GetBelow<MachineSounds>(true))
        sounds->SetFeatureTune(look.music, look.volume);
    machine->MachineGroup().ForEach([&](MachineItem& item) { item.GetReelGroup()->SetGround(look.reels); },
                                    true);
}

void ShowFeature(const SlotMachine& machine, const std::string& id) {
    if (const auto looks = machine.GetObject().GetBelow<FeatureLooks>(true)) looks->Show(id);
}

}  // namespace slots
