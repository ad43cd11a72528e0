/*
 * Shows a new player their gold, refills and name, and leads to a tournament, a table or the
 * missions. Each step closes the popup first and then goes on. Tournaments are handled here in
 * full, while PlayHoldem and GoToMissions are virtual, so a derived popup can lead elsewhere and
 * keep the same guard against a second tap.
 */
#include "lobby/welcome/new_user_welcome_popup.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/widgets/links/link.h"
#include "lobby/model/table_entry.h"
#include "ui/openers/games.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"

namespace lobby {
namespace {

using packets::_e_si_no;

const ui::PopupClass<NewUserWelcomePopup> new_user_welcome_popup_row(ui::PopupType::NewUserWelcome,
                                                                     "Lobby/NewUserWelcomePopup");

}  // namespace

bool NewUserWelcomePopup::ShowPopup() {
    // The amount arrives as text and is needed as a number for the unit display. The refill count
    // below goes into its term as the text it is.
    const auto gold = engine::NumberOr0<packets::int64>(GetParam().GetString("coin"));
    _textFirstCoin->Set(
        app::FillTerm("common_int_coin", app::DisplayChipUnitText(gold, app::MoneyType::Gold)));
    _textRefillCount->Set(app::FillTerm("krv_hando", GetParam().GetString("allin")));
    _textUserName->Set(app::FillTerm("krv_now_plays", app::AccountManager::Instance()->userName));
    return InstantiatePopup::ShowPopup();
}

// --- First steps. A second tap while the popup closes takes none.

void NewUserWelcomePopup::OnClickTournament() {
    if (IsClose()) return;
    ClosePopup();
    // When the PC page has taken over, the list must not open as well.
    if (FollowToPcPage({Link::GameList, LinkType::MTT, {}, {}})) return;
    ui::ShowTournamentListPopup(true, ui::enums::CurrencyTypeSelector::TYPE::NONE, 0);
}

void NewUserWelcomePopup::OnClickQuickStartHoldem() {
    if (IsClose()) return;
    ClosePopup();
    // Virtual: NewUserWelcomePopup_New opens a page or a list here instead of a table.
    PlayHoldem();
}

void NewUserWelcomePopup::OnClickSharkRoadMission() {
    if (IsClose()) return;
    ClosePopup();
    GoToMissions();
}

void NewUserWelcomePopup::PlayHoldem() {
    const auto gold = app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold);
    // The table is chosen by the gold that the player has now. If none is recommended, nothing
    // more happens, and the popup is already closed.
    const auto* table = app::DataManager::Instance()->GetRecommendOption(_e_si_no::HO_NORMAL, gold, false);
    if (table) EnterRingGame(_e_si_no::HO_NORMAL, table->game_option_No);
}

// The PC program's lobby has such a page; that of phones doesn't know the operation.
void NewUserWelcomePopup::GoToMissions() {
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby()) lobby->Perform("ShowSharkRoad");
}

}  // namespace lobby
