// The free game: what announces it, and what changes with it.
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/kit/announce.h"
#include "slots/machines/1082/slot_machine_1082.h"
#include "slots/machines/1082/slot_machine_info_1082.h"

namespace slots::machine1082 {

using engine::Routine;

constexpr char POPUP_FREE_SPIN[] = "FreeStartPopup1082", POPUP_RETRIGGER[] = "RespinPopup1082",
               POPUP_RESULT_WIN[] = "FreeResultPopup1082";

void SlotMachine1082::SetupPopups() {
    SlotMachine::SetupPopups();
    PopupSystem::Get()->AddCachedPopup<FreeSpinPopup>(POPUP_FREE_SPIN);
    PopupSystem::Get()->AddCachedPopup<ExtraSpinPopup>(POPUP_RETRIGGER);
    PopupSystem::Get()->AddCachedPopup<ResultWinPopup>(POPUP_RESULT_WIN);
}

// Switches everything that differs between the two modes, in either direction. The multiplier and
// the tumble displays are cleared both ways, so nothing is carried over. It is called from the
// callbacks of the transition.
void SlotMachine1082::SetFreeGame(bool on) {
    setFreeJukeBox = on;
    // Jukebox 1 belongs to the free game, 0 to the normal one.
    if (winSoundPlayer) winSoundPlayer->SelectJukeBox(on ? 1 : 0);
    cabinet->SetSky(on ? "violet" : "");
    freeGameHUD->SetActive(on);
    freeTotalMulti->ResetMulti();
    athenaCharacter->SetFree(on);
    tumbleWinHUD->HideHUD();
    tumbleStackHUD->ResetHUD();
}

void SlotMachine1082::ShowFreeSpinsLeft(int32 justBegun) {
    // A spin that has begun but isn't yet in the current count is passed as justBegun: 10 in
    // total, 3 counted and 1 just begun leave 6. The text never falls below 0.
    const int32 left = info1082->FreespinTotalCount - info1082->FreespinCurrentCount - justBegun;
    freeSpinText->Set(std::to_string(std::max(left, 0)));
}

// The scatters have been shown with their win.
Routine SlotMachine1082::ScatterState() {
    const bool extra = info1082->IsExtraSpin;
    // Without a win nothing has shown the scatters yet, so extra spins highlight them here before
    // moving on.
    if (extra && info1082->GetSpinResult().WinGrade == WinGrade::None) {
        HitScatterSymbols();
        co_await WaitForSeconds(hitAnimationTime, true);
    }
    NextState(extra ? "ExtraspinState" : "FreespinStartState");
    co_await engine::NextFrame();
}

Routine SlotMachine1082::OpenFreespinPopup(std::string, std::optional<int32>) {
    const int32 count = info1082->FreespinTotalCount;
    // Taken into locals so that the callback copies the values as they are now. Naming the members
    // inside it would capture the machine and read them later.
    const bool closes = holdType == HoldType::Off, vibrates = useVibrate;
    co_await Announce<FreeSpinPopup>(
        {POPUP_FREE_SPIN}, [=](FreeSpinPopup& popup) { popup.Initialize(count, closes, vibrates, true); });
    SoundSystem::PlayEffect("slot_1082_wings");
    // The owl leaves before the transition begins and comes back after it, so she isn't seen
    // changing between her two looks.
    athenaCharacter->SetAni(AthenaAniType::DISAPPEAR);
    co_await WaitForSeconds(beforeTransitionDelay, true);
    SoundSystem::PlayEffect("slot_1082_thunder");
    co_await transition->Play("In", freeStartTransitionDelay, [this] {
        // Done before APPEAR below, which thereby plays "In_Free" and goes on to "Idle_Free".
        SetFreeGame(true);
        ShowFreeSpinsLeft(0);
    });
    SoundSystem::PlayEffect("slot_1082_hoot");
    athenaCharacter->SetAni(AthenaAniType::APPEAR);
}

Routine SlotMachine1082::OpenExtraSpinPopup(std::string) {
    // The counter is refreshed before the popup is announced, not once it has closed.
    ShowFreeSpinsLeft(0);
    const int32 count = info1082->ExtraSpinCount;
    co_await Announce<ExtraSpinPopup>({POPUP_RETRIGGER},
                                      [=](ExtraSpinPopup& popup) { popup.Initialize(count, false); });
}

Routine SlotMachine1082::OpenResultWinPopup(std::string, float) {
    // Both arguments are ignored in favour of this machine's own popup and a fixed 0.75.
    co_await SlotMachine::OpenResultWinPopup(POPUP_RESULT_WIN, 0.75f);
}

Routine SlotMachine1082::LeaveFreespins() {
    SoundSystem::PlayEffect("slot_1082_wings");
    co_await transition->Play("Out", freeEndTransitionDelay, [this] {
        // The callback is no coroutine and can't await, so the base class's routine is started on
        // its own, and the lines below don't wait for it to finish.
        Start(SlotMachine::LeaveFreespins());
        // Must precede the animation: the idle clip queued behind "FreeToNormal" is named at once,
        // and would still be "Idle_Free" otherwise.
        SetFreeGame(false);
        athenaCharacter->SetAni(AthenaAniType::FREE_TO_NORAML);
    });
}

}  // namespace slots::machine1082
