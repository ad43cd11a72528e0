/*
 * Joins the held wilds and the respin counter: a start opens the counter, each SpinStart uses one
 * respin and holds new wilds, and Clear ends both.
 */
#include "slots/machines/1090/respin_feature_1090.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/symbol.h"
#include "slots/machines/1090/slot_machine_info_1090.h"

namespace slots::machine1090 {

using engine::Routine;
using engine::Seconds;

// The map is taken by value, so it lives as long as the routine does.
Routine RespinFeature1090::EnterStartUp(Wilds cells, int32 count) {
    SetupStickySymbol(cells);
    countHUD->Open(count);
    co_await Seconds(enterIntroDelayTime);
}

// One light after the other.
Routine RespinFeature1090::StartUp(int32 count) {
    co_await Seconds(introDelayTime);
    countHUD->Open(1);
    SoundSystem::PlayEffect("slot_1090_lamp");
    // The first light is on already, so a count of 3 adds two more, and a count of 1 adds none.
    while (countHUD->Left() < count) {
        co_await Seconds(countDelayTime);
        countHUD->Add();
    }
    co_await Seconds(introCountHUDAfterDelayTime);
}

void RespinFeature1090::SetupStickySymbol(const Wilds& cells) {
    for (const auto& [cell, id] : cells)
        if (!IsSticky(cell)) wilds->Hold(cell, id).ShowBadge(fmt::format("×{}", GetMultiple(id)));
}

void RespinFeature1090::SpinStart(const Wilds& cells) {
    countHUD->Use();
    SetupStickySymbol(cells);
    // Comes last so that the wilds held just now are included.
    Rest();
}

void RespinFeature1090::Clear() {
    wilds->ReleaseAll();
    countHUD->Close();
}

}  // namespace slots::machine1090
