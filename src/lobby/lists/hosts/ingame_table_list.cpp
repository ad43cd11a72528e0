/*
 * Runs the popup that lists one kind of game for an empty table slot. Opening it stops the list of
 * the last time, sets the kind of game and starts the page that belongs to it; closing stops that
 * page. The controller finds its page from game_ alone, so a list must be stopped before
 * Initialize changes the game.
 */
#include "lobby/lists/hosts/ingame_table_list.h"

#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using ListedGame = IngameTableController::E_GAME_TYPE;

const ui::PopupClass<IngameTableList> ingame_list_row(ui::PopupType::InGameTableList);

// Slots count from 1 here: with no list open, or with an index of 0 or -1, no table is named.
const studio::Receiver table_to_replace(table::TableToReplace, []() -> std::optional<int32_t> {
    const auto list = ui::PopupManager::Instance()->Find<IngameTableList>();
    if (!list || list->GetTableNum() < 1) return {};
    return list->GetTableNum();
});

ListPage PageOf(ListedGame game) {
    switch (game) {
        case ListedGame::PLO:
            return ListPage::Omaha;
        case ListedGame::SNG:
            return ListPage::SitAndGo;
        case ListedGame::MTT:
            return ListPage::Tournaments;
        // NLH ends up here, as does any kind that has no case above.
        default:
            return ListPage::Holdem;
    }
}

}  // namespace

void IngameTableController::OnCreated() {
    Component::OnCreated();
    app::AccountManager::BalancesChanged.Add(this, &IngameTableController::ShowGold);
}

void IngameTableController::Initialize(E_GAME_TYPE gameType) {
    game_ = gameType;
    ShowGold();
}

void IngameTableController::ShowGold() {
    _textGold->Set(app::DisplayChipText(
        app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold), app::MoneyType::Gold));
}

// Names only the page, so the opening carries no tag and no currency.
void IngameTableController::StartUpdateList() { _lists[size_t(PageOf(game_))]->Open({PageOf(game_)}); }

void IngameTableController::StopUpdateList() {
    const auto list = _lists[size_t(PageOf(game_))];
    // Does nothing for a slot that isn't open, so stopping twice, or before the first start, is
    // harmless to the page.
    list->Close();
    list->GetObject().SetActive(false);
}

bool IngameTableList::ShowPopup() {
    _index = GetParam().GetInt("index");
    _viewType = E_VIEW_TYPE::PUBLIC;
    _goClubBtn->SetActive(false);
    _goPublic->SetActive(true);
    _goClub->SetActive(false);
    // Has to come before Initialize, while game_ still names the former list; afterwards that slot
    // would no longer be found and would stay open beside the new one.
    _ingameController->StopUpdateList();
    _ingameController->Initialize(ListedGame(GetParam().GetInt("gameType")));
    _ingameController->StartUpdateList();
    return InstantiatePopup::ShowPopup();
}

void IngameTableList::ClosePopup() {
    _ingameController->StopUpdateList();
    ClosePopupImmediate();
}

void IngameTableList::UpdateList() {
    _ingameController->StopUpdateList();
    _ingameController->StartUpdateList();
}

void IngameTableList::SetView(E_VIEW_TYPE view) {
    // exchange gives back the former view, so a click on the view already shown ends here, without
    // a sound or a new request.
    if (std::exchange(_viewType, view) == view) return;
    app::SoundManager::Instance()->PlaySound(0);
    const bool everybody = view == E_VIEW_TYPE::PUBLIC;
    _goPublic->SetActive(everybody);
    _goClub->SetActive(!everybody);
    everybody ? _ingameController->StartUpdateList() : _ingameController->StopUpdateList();
}

void IngameTableList::OnClickIconTooltipDown(engine::Ref<engine::Object> icon) {
    constexpr float kAbove = 0.042f;  // of the screen's height
    app::SoundManager::Instance()->PlaySound(0);
    if (!icon) return;
    // Takes the icon's height but keeps its own x. The next step raises it by 4.2% of the popup's
    // height, which is 42 at a height of 1000.
    _goIconTootip->SetWorldPosition({_goIconTootip->WorldPosition().x, icon->WorldPosition().y});
    _goIconTootip->SetAnchoredPosition(_goIconTootip->AnchoredPosition() +
                                       engine::Vec2{0, kAbove * GetObject().Size().y});
    _goIconTootip->SetActive(true);
}

void IngameTableList::OnClickBubbleTooltipUp() { _goIconTootip->SetActive(false); }

void IngameTableList::OnClickClose() {
    // Opened for a slot, the popup hands the empty slot back to the tables before it closes; an
    // index of 0 means that there is none.
    if (_index != 0) {
        const auto tables = table::GameTableController::Current();
        if (!tables) return;
        tables->OnClickCloseEmptyTable(_index, 0);
    }
    ClosePopup();
}

}  // namespace lobby
