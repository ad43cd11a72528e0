/*
 * Ties a list of groups to the panel beside it and to the button that enters the selected group.
 * The list page does the loading and selecting, while this screen passes on page changes, enables
 * the button and guards its clicks.
 */
#include "pc/lobby/tables/table_list_page_ring_game.h"

#include "engine/ui/layout.h"
#include "lobby/model/table_entry.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace pc {

engine::Ref<TableListPage_RingGame> TableListPage_RingGame::Make(engine::Object& root,
                                                                 lobby::RingGameType game) {
    const auto screen = engine::Layouts::Build<TableListPage_RingGame>(root, false);
    // Build isn't told the game, so a plain screen starts as NLH and gets its own here, before
    // OnPage hands it to the list.
    screen->game_ = game;
    return screen;
}

void TableListPage_RingGame::OnCreated() {
    _listPage->SetInfoSection(_infoSection);
    _listPage->SelectionChanged.Add(this,
                                    [this](bool selected) { _btn_enterGroup->SetInteractable(selected); });
    ui::BusyCover::Attach(_btn_enterGroup->GetObject(), [this] {
        const lobby::Group* group = _listPage->Selected();
        return group && lobby::IsUnderWay(session::Wish::AnySeat(group->si_no, group->game_option_No));
    });
}

void TableListPage_RingGame::OnPage(const ListFocus& focus) {
    GetObject().SetActive(true);
    _listPage->OnPage(game_, focus);
}

void TableListPage_RingGame::UpdatePage() { _listPage->UpdateList(); }

void TableListPage_RingGame::OnHidden() {
    // A click taken earlier must not block the button when the screen comes back.
    guard_.Clear();
    if (_listPage) _listPage->OnClose();
}

void TableListPage_RingGame::OnClickEnter() {
    if (guard_.Take()) _listPage->EnterCurrentSelectedRoom();
}

}  // namespace pc
