/*
 * Runs the popup that shows one family of ring games at a time. ShowPopup picks the first tab from
 * the parameter and the drop-down picks later ones; both end in ShowTab, which switches the panel,
 * its title and its colour together. Within a tab, a toggle decides whether groups or tables are
 * seen.
 */
#include "lobby/older/popup/table_list_popup.h"

#include "app/account/account_manager.h"
#include "app/palette.h"
#include "lobby/tournament_rows/row_parts.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

const ui::PopupClass<TableListPopup> table_list_popup_row(ui::PopupType::TableList);

// Indexed by PanelType, so the rows must keep its order, from Holdem at 0 to Club at 4.
constexpr struct {
    const char* name;
    engine::Color color;
} kListTabs[] = {{"Texas Holdem", app::TABLELIST_GAMGTYPE_HOLDEM_COLOR},
                 {"Omaha", app::TABLELIST_GAMGTYPE_OMAHA_COLOR},
                 {"All-in or Fold", app::TABLELIST_GAMGTYPE_AOF_COLOR},
                 {"OFC", app::TABLELIST_GAMGTYPE_OFC_COLOR},
                 {"Club Games", app::TABLELIST_GAMGTYPE_CLUBGAME_COLOR}};

}  // namespace

void TableListPopup::CloseIfThere() {
    if (const auto popup = ui::PopupManager::Instance()->GetAlwaysPopup(ui::PopupType::TableList))
        popup->ClosePopup();
}

engine::Color TableListPopup::GetGameTypeColor(PanelType panelType) {
    // Anything past the last row takes the last colour: Max is 5, so min(5, 4) gives that of Club
    // Games.
    return kListTabs[std::min(size_t(panelType), std::size(kListTabs) - 1)].color;
}

bool TableListPopup::ShowPopup() {
    const int tab = GetParam().GetInt("GameType");
    // A tab outside the range opens the first one, so 7 becomes 0 and ShowTab can index without a
    // check.
    ShowTab(tab >= 0 && tab < int(PanelType::Max) ? tab : 0);
    _textUserGold->Set(GoldText(app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold)));
    return AlwaysPopup::ShowPopup();
}

void TableListPopup::ClosePopup() {
    AlwaysPopup::ClosePopup();
    OnClickCloseDropBox();
}

void TableListPopup::OnClickChangeTab(int index) {
    OnClickCloseDropBox();
    // Choosing the tab that is already open only closes the drop box, and its list isn't started
    // again.
    if (PanelType(index) != _panelType) ShowTab(index);
}

// The old tab's list has to end before the new one starts: the server knows one subscription of each kind.
void TableListPopup::ShowTab(int index) {
    _panelType = PanelType(index);
    ShowOnly(_goGroupPanel, -1);
    ShowOnly(_goGroupPanel, index);
    _textGameType->Set(kListTabs[index].name);
    _textGameType->SetColor(GetGameTypeColor(_panelType));
}

// The toggle's state serves as the index: off is 0, the groups, and on is 1, the tables.
void TableListTabPanel::ShowChosen() { ShowOnly({_goGroupList, _goTablePanel}, _toggleTablePanel->On()); }

}  // namespace lobby
