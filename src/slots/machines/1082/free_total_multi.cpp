/*
 * Shows a multiplier that grows and the win display it belongs to. The multiplier starts cleared,
 * with its badge hidden. Each new number passes through SetMulti, which stores it, brings the
 * badge back and lights a fire if the number is high enough. The win display keeps no sum of its
 * own: it adds what arrives to the number the multiplier holds, so that must be reset before a new
 * sum begins.
 */
#include "slots/machines/1082/free_total_multi.h"

#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1082 {

void FreeTotalMulti1082::ResetMulti() {
    multi = 0;
    multiText->Clear();
    ShowBadge(false);
    fire->SetActive(false);
    bigFire->SetActive(false);
}

void FreeTotalMulti1082::OpenMulti(int32 value) {
    ResetMulti();
    // Must come before the animation: ResetMulti has just switched the badge's object off, and
    // SetMulti switches it on again.
    SetMulti(value);
    badge->Play("Open");
}

void FreeTotalMulti1082::UpMulti(int32 value) {
    badge->Play("Up");
    SetMulti(value);
}

void FreeTotalMulti1082::SetMulti(int32 value) {
    multi = value;
    ShowBadge(true);
    SetNumber(*multiText, value, {.comma = comma, .prefix = prefix, .suffix = suffix});
    Burn();
}

void FreeTotalMulti1082::ShowBadge(bool on) {
    badge->GetObject().SetActive(on);
    if (none) none->SetActive(!on);
}

// Each fire is lit once, until the next opening.
void FreeTotalMulti1082::Burn() {
    // The higher limit is tested first. With the defaults, 9 lights nothing, 10 to 49 the fire and
    // 50 the big one; a jump from 5 to 60 lights the big one alone.
    const engine::Ref<engine::Object> next = multi >= upFireMultiNum     ? bigFire
                                             : multi >= showFireMultiNum ? fire
                                                                         : nullptr;
    if (!next || next->Active()) return;
    next->SetActive(true);
    SoundSystem::PlayEffect(sfxMultiFire);
}

// --- TumbleWinHUD1082

void TumbleWinHUD1082::ShowEmpty() {
    root->GetObject().SetActive(false);  // the animator begins anew
    SetNumber(*winText, 0);
    multiplier->ResetMulti();
    root->GetObject().SetActive(true);
}

void TumbleWinHUD1082::SetWin(int64 win, float duration) {
    constexpr int64 kShortFrom = 1'000'000'000'000'000;
    SetNumber(
        *winText, SlotMachineUtils::CurrencyExchange(win),
        {.countingTime = duration, .useKMB = true, .kMBOption = StringUtils::GeneralKMBOption(kShortFrom)});
}

void TumbleWinHUD1082::AddMultiText(int32 more) {
    const int32 sum = multiplier->Multi() + more;
    // Zero stands for "not opened yet": 5 arriving at 0 opens with 5, and 10 more then raises it
    // to 15.
    multiplier->Multi() == 0 ? multiplier->OpenMulti(sum) : multiplier->UpMulti(sum);
}

void TumbleWinHUD1082::ApplyMultiText(int64 win, float duration) {
    root->Play("Apply");
    SetWin(win, duration);
}

void TumbleWinHUD1082::HideHUD() {
    if (root->IsActive() && root->State() != "Close") root->Play("Close");
}

}  // namespace slots::machine1082
