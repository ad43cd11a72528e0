/*
 * Slides in a banner about another table's multiple and closes it after five seconds; without the
 * packet in its parameters nothing is shown.
 */
#include "tournament/spin/lobby/spin_and_go_broadcast_popup.h"

#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoBroadcastPopup> spin_broadcast_row(ui::PopupType::SpinAndGoBroadcast);

bool SpinAndGoBroadcastPopup::ShowPopup() {
    const auto* info = GetParam().GetObject<std::shared_ptr<const packets::P_PNG_Multiple_INFO>>("info");
    if (!info || !*info) return false;
    SetPopupActionType(ui::PopupAction::ActionType::ToLeft);
    InstantiatePopup::ShowPopup();
    // Restarting the slot gives a popup that is shown again its full five seconds.
    closing_.Restart(*this, CloseLater());
    return _banner->SetInfo(**info);
}

engine::Routine SpinAndGoBroadcastPopup::CloseLater() {
    co_await engine::Seconds(5);
    ClosePopup();
}

}  // namespace tournament
