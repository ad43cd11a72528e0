/*
 * Presents a jackpot that was won and decides which amounts the strip shows around it.
 * PresentJackpot goes in a fixed order: light it, wait for the popup, put the light out, then show
 * the next amount. The two Keep functions work on a list of amounts instead, and overwrite a
 * single entry of it. A grade outside the list or the strip changes nothing there.
 */
#include "slots/kit/jackpots.h"

#include "engine/anim/tween.h"
#include "engine/ui/layout.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/kit/announce.h"

namespace slots {

// Takes the layout by value: a coroutine keeps its own copy while it waits, but not what a
// reference points to.
static engine::Routine AnnounceJackpot(std::string layout, int64 coins, bool closesByItself, bool hasLines) {
    co_await Announce<JackpotPopup>({.popup = std::move(layout), .background = 0.5f, .isRare = true},
                                    [=](JackpotPopup& popup) {
                                        if (const auto note = popup.GetObject().Find("linePay"))
                                            note->SetActive(hasLines);
                                        popup.Initialize(coins, closesByItself, {}, false, false);
                                    });
}

engine::Routine PresentJackpot(SlotMachine& machine, int32 grade, int64 coins) {
    constexpr const char* kLayouts[] = {"GrandJackpot", "MegaJackpot", "MajorJackpot",
                                        "MinorJackpot", "MiniJackpot", "MicroJackpot"};
    const engine::Ref<JackpotHUD> display = machine.GetObject().GetBelow<JackpotHUD>();
    const bool hasMega = display && display->Count() >= 5;
    // The names include a mega one, which a strip of four lacks. There grade 1 becomes 2,
    // MajorJackpot, and grade 3 becomes 4, MiniJackpot, while 0 stays grand. With five or more,
    // grade 1 is MegaJackpot. A machine without a strip is treated like one of four.
    const int32 layout = grade > 0 && !hasMega ? grade + 1 : grade;
    std::string popup = machine.GetPopupNameForOrientation(kLayouts[std::clamp(layout, 0, 5)]);
    // A layout that doesn't exist is replaced by the mini one, which still shows the right amount.
    if (!engine::Layouts::Exists(popup)) popup = machine.GetPopupNameForOrientation("MiniJackpot");
    // Only in this state can the amount hold more than the jackpot. If it differs from the
    // result's own jackpot win, the popup shows its note on the lines.
    const bool hasLines = machine.CurrentState() == "HitJackpotState" &&
                          coins != machine.Info().GetSpinResult().WinCoinsJackpot;
    LightJackpot(machine, grade);
    co_await AnnounceJackpot(std::move(popup), coins, machine.ClosesByItself(), hasLines);
    LightJackpot(machine, -1);
    ShowNextJackpot(machine, grade);
}

void ShowNextJackpot(SlotMachine& machine, int32 grade) {
    const engine::Ref<JackpotHUD> display = machine.GetObject().GetBelow<JackpotHUD>();
    const std::vector<int64>& next = machine.Info().GetSuggestFinalJackpotCoins();
    if (display && grade >= 0 && size_t(grade) < next.size() && grade < display->Count())
        display->SetCoins(grade, next[size_t(grade)], true);
}

void LightJackpot(SlotMachine& machine, int32 grade) {
    const engine::Ref<JackpotHUD> display = machine.GetObject().GetBelow<JackpotHUD>();
    for (int32 i = 0; display && i < display->Count(); ++i) {
        engine::Object& jackpot = display->GetJackpotItem(i)->GetObject();
        // Each one is stopped and set back to its full size first, as a beat cut off halfway would
        // leave it enlarged.
        engine::Tween::StopAll(jackpot);
        jackpot.SetScale(1);
        if (i == grade)
            Animate(jackpot, engine::Tween::Scale(1.12f),
                    {.seconds = 0.35,
                     .ease = engine::Ease::InOutSine,
                     .loops = engine::TweenOptions::kEndless,
                     .back_and_forth = true});
    }
}

void KeepJackpot(std::vector<int64>& shown, int64 grade, int64 coins) {
    if (grade >= 0 && size_t(grade) < shown.size())
        shown[size_t(grade)] = std::max(shown[size_t(grade)], coins);
}

bool IsJackpotLocked(const SlotMachineInfo& info, int32 grade) {
    const int32 ranges = info.GetBenefitRangeCount();
    // The ranges are read from the end: with four of them, grade 0 asks for index 3 and grade 3
    // for index 0. A grade beyond the ranges counts as open.
    return grade >= 0 && grade < ranges && info.TotalBetIndex < info.GetBenefitIndex(ranges - 1 - grade);
}

void KeepLockedJackpot(std::vector<int64>& shown, const SlotMachineInfo& info) {
    const int32 grade = info.GetSpinResult().JackpotGrade;
    const std::vector<int64>& held = info.GetSpinResult().GetData().progs;
    // The lock test comes first, since it also rules out a negative grade, which the cast would
    // turn into a huge index.
    if (IsJackpotLocked(info, grade) && size_t(grade) < std::min(shown.size(), held.size()))
        shown[size_t(grade)] = held[size_t(grade)];
}

}  // namespace slots
