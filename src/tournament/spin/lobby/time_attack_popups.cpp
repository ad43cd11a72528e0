/*
 * Ties the two time attack panels to their popup types, and their closing to that of the popup.
 */
#include "tournament/spin/lobby/time_attack_popups.h"

#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoTimeAttackListPopup> time_attack_list_row(
    ui::PopupType::SpinAndGoTimeAttackList);
static const ui::PopupClass<SpinAndGoTimeAttackInfoPopup> time_attack_info_row(
    ui::PopupType::SpinAndGoTimeAttackInfo);

bool SpinAndGoTimeAttackListPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    // The panel's default on_close hides only the panel; this one closes the popup around it.
    _panel->on_close = [this] { ClosePopup(); };
    _panel->UpdateInfo();
    return true;
}

void SpinAndGoTimeAttackInfoPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _panel->on_close = [this] { ClosePopup(); };
    // Added here and not in ShowPopup, which would add another listener at each opening.
    _panel->Restarted.Add(this, [] { ui::ShowSpinAndGoTimeAttackListPopup(); });
}

bool SpinAndGoTimeAttackInfoPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    _panel->UpdateInfo();
    return true;
}

}  // namespace tournament
