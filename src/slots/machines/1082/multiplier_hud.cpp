/*
 * Keeps a multiplier's number, badge and two fires in step, and drives the win display around it.
 * Open starts from a clean state, Raise goes on from the present one, and both hand the number to
 * Set. The sum of arriving multipliers is held in the multiplier alone, so Reset also decides
 * whether the next arrival opens or raises.
 */
#include "slots/machines/1082/multiplier_hud.h"

#include "slots/framework/bar/numbers/set_number.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1082 {

void MultiplierHUD::Reset() {
    multi = 0;
    multiText->Clear();
    ShowBadge(false);
    fire->SetActive(false);
    bigFire->SetActive(false);
}

void MultiplierHUD::Open(int32 value) {
    // Puts out both fires, so that Burn may light them and sound again for the new number.
    Reset();
    Set(value);
    badge->Play("Open");
}

void MultiplierHUD::Raise(int32 value) {
    badge->Play("Up");
    Set(value);
}

void MultiplierHUD::Set(int32 value) {
    multi = value;
    ShowBadge(true);
    // The number replaces the old one whole, so callers pass the new total and not the increase.
    SetNumber(*multiText, value, {.comma = comma, .prefix = prefix, .suffix = suffix});
    Burn();
}

void MultiplierHUD::ShowBadge(bool on) {
    badge->GetObject().SetActive(on);
    if (none) none->SetActive(!on);
}

// Each fire is lit once, until the next opening.
void MultiplierHUD::Burn() {
    const engine::Ref<engine::Object> next = multi >= upFireMultiNum     ? bigFire
                                             : multi >= showFireMultiNum ? fire
                                                                         : nullptr;
    // A fire that burns already ends the call here, so raising from 12 to 20 makes no second
    // sound, while reaching 50 lights the big fire with its own.
    if (!next || next->Active()) return;
    next->SetActive(true);
    SoundSystem::PlayEffect(sfxMultiFire);
}

// --- TumbleWinHUD1082

void TumbleWinHUD1082::ShowEmpty() {
    root->GetObject().SetActive(false);  // the animator begins anew
    SetNumber(*winText, 0);
    multiplier->Reset();
    root->GetObject().SetActive(true);
}

void TumbleWinHUD1082::SetWin(int64 win, float duration) {
    constexpr int64 kShortFrom = 1'000'000'000'000'000;
    SetNumber(
        *winText, SlotMachineUtils::CurrencyExchange(win),
        {.countingTime = duration, .useKMB = true, .kMBOption = StringUtils::GeneralKMBOption(kShortFrom)});
}

void TumbleWinHUD1082::AddMulti(int32 more) {
    // The sum is taken before Open, which would set the stored number to zero.
    const int32 sum = multiplier->Multi() + more;
    multiplier->Multi() == 0 ? multiplier->Open(sum) : multiplier->Raise(sum);
}

void TumbleWinHUD1082::Multiply(int64 win, float duration) {
    root->Play("Apply");
    SetWin(win, duration);
}

void TumbleWinHUD1082::HideHUD() {
    // A HUD that is off or closing already is left alone, so repeated calls don't start the
    // animation again.
    if (root->IsActive() && root->State() != "Close") root->Play("Close");
}

}  // namespace slots::machine1082
