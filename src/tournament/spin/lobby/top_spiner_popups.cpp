/*
 * Opens the board or one game's result, either as a popup that reads its parameters or as a lobby
 * panel that gets them as arguments.
 */
#include "tournament/spin/lobby/top_spiner_popups.h"

#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoTopSpinerPopup> top_spiner_row(ui::PopupType::SpinAndGoTopSpiner);
static const ui::PopupClass<SpinAndGoTopSpinerResultPopup> top_spiner_result_row(
    ui::PopupType::SpinAndGoTopSpinerResult);

bool SpinAndGoTopSpinerPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    // Any value other than Weekly opens the monthly list.
    const bool weekly = GetParam().GetInt("dateType") == TopSpinerBoard::Weekly;
    _board->SetList(weekly ? TopSpinerBoard::Weekly : TopSpinerBoard::Monthly);
    return true;
}

bool SpinAndGoTopSpinerResultPopup::ShowPopup() {
    const auto* game = GetParam().GetObject<std::shared_ptr<const TopSpinerTotalData>>("info");
    // Both the parameter and the pointer in it may be empty; then nothing is shown.
    if (!game || !*game) return false;
    _result->Set(**game);
    return InstantiatePopup::ShowPopup();
}

void SubPopup_PickAndGoLuckyPlayers::ShowPopup(TopSpinerBoard::DateType dateType) {
    // The overload without arguments, which shows the panel before it is filled.
    ShowPopup();
    _board->SetList(dateType);
}

void SubPopup_PickAndGoLuckyPlayersResult::ShowPopup(const TopSpinerTotalData& info) {
    ShowPopup();
    _result->Set(info);
}

}  // namespace tournament
