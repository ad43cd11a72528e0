/*
 * Shows the balance and runs the menu of the top bar. A change of sound is stored, applied to
 * button presses and then announced to listeners.
 */
#include "slots/framework/bar/top_ui.h"

#include "app/sound/sound_manager.h"
#include "engine/store/preferences.h"
#include "slots/framework/base/numbers/set_number.h"

namespace slots {

void KRVSlotTopUI::OnCreated() {
    Component::OnCreated();
    CloseMenu();
}

void KRVSlotTopUI::OnDestroyed() {
    Component::OnDestroyed();
    // The silence is set on the shared sound manager and would outlast this bar.
    if (const auto sounds = app::SoundManager::Instance()) sounds->SetPressesSilent(false);
}

void KRVSlotTopUI::ShowCoins(int64 coin, float seconds) {
    if (myCoin) SetNumber(*myCoin, coin, {.comma = true, .countingTime = seconds});
}

// --- The menu

void KRVSlotTopUI::OnClickMenu() { menu->SetActive(!menu->Active()); }
bool KRVSlotTopUI::CloseMenu() {
    const bool was_open = menu && menu->Active();
    if (menu) menu->SetActive(false);
    return was_open;
}

void KRVSlotTopUI::OnClickPayTable() {
    // A panel takes precedence over the action.
    if (paytable)
        paytable->SetActive(true);
    else if (payTableAction)
        payTableAction();
    CloseMenu();
}

void KRVSlotTopUI::SetSound(bool onoff) {
    // The toggle is set quietly, and the handler is then called once by hand.
    if (sound_btn) sound_btn->SetSilent(onoff);
    OnClickSound(onoff);
}

void KRVSlotTopUI::OnClickSound(bool on) {
    sound_on = on;
    engine::StoredPreferences().SetInteger("slotsound", on ? 1 : 0);
    app::SoundManager::Instance()->SetPressesSilent(!on);
    SoundChanged.Raise(on);
}

}  // namespace slots
