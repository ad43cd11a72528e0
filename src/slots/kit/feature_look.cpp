/*
 * Chooses a row for what is seen and a row for the music, and hands both to the cabinet, the win
 * sounds, the machine's music and the ground of the reels. Show sets the first and drops any
 * announcement; Announce replaces only the second, until the next Show. Each change of the reel
 * mode applies both again.
 */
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
    announced.clear();
    Apply();
}

void FeatureLooks::Announce(const std::string& id, float delay) {
    announced = id;
    Apply(delay);
}

// No name: the row of the reel mode.
const FeatureLook& FeatureLooks::Find(const std::string& id) const {
    static const FeatureLook base;
    // The first match in the layout wins. An id that no row has ends at the default row below,
    // with empty names and a volume of 0.6.
    for (const engine::Ref<FeatureLook>& row : GetObject().GetAllBelow<FeatureLook>(true))
        if (id.empty() ? std::ranges::count(row->modes, machine->CurrentReelMode()) > 0 : row->id == id)
            return *row;
    return base;
}

void FeatureLooks::Apply(float delay) {
    // Before OnSlotMachineAwake there is nothing to apply to. The ids are kept, and take effect
    // with the next call or change of mode.
    if (!machine) return;
    const FeatureLook& look = Find(shown);
    // With "" shown and "free" announced, sky, win sounds and reels come from the mode's row, the
    // music from "free".
    const FeatureLook& heard = announced.empty() ? look : Find(announced);

    if (const auto cabinet = machine->GetObject().GetBelow<Cabinet>(true)) cabinet->SetSky(look.sky);
    if (const auto wins = machine->GetObject().GetBelow<WinSoundPlayer>(true)) wins->SelectJukeBox(look.wins);
    if (const auto sounds = machine->GetObject().GetBelow<MachineSounds>(true))
        sounds->SetFeatureTune({heard.music, heard.volume}, delay);
    machine->MachineGroup().ForEach([&](MachineItem& item) { item.GetReelGroup()->SetGround(look.reels); },
                                    true);
}

void ShowFeature(const SlotMachine& machine, const std::string& id) {
    if (const auto looks = machine.GetObject().GetBelow<FeatureLooks>(true)) looks->Show(id);
}

void AnnounceFeature(const SlotMachine& machine, const std::string& id, float fanfare) {
    if (const auto looks = machine.GetObject().GetBelow<FeatureLooks>(true)) looks->Announce(id, fanfare);
}

}  // namespace slots
