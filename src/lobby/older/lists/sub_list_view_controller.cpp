/*
 * Draws the list of one carousel page, with rows either from the LobbyTableController or as
 * placeholders. A page starts with placeholders, reports its game when the carousel reaches it,
 * and turns to real rows once UpdateList is called. Each request for a row checks again whose data
 * the controller holds, so one list can fall back to placeholders at any time.
 */
#include "lobby/older/lists/sub_list_view_controller.h"

#include "lobby/older/lists/lobby_table_controller.h"
#include "lobby/older/rows/cells.h"
#include "lobby/older/rows/table_rows.h"
#include "lobby/tournament_rows/row_parts.h"
#include "lobby/tournament_rows/tournament_list_item.h"

namespace lobby {

void SubListViewController::OnCreated() {
    mLoopListView->Init(0, this, &SubListViewController::OnGetItemByGameType);
    mLoopListView->DragBegan.Add(this, [this](const engine::Gesture&) { dragged_ = true; });
    mLoopListView->DragEnded.Add(this, [this](const engine::Gesture&) { dragged_ = false; });
}

void SubListViewController::UpdatePageInfos(const ItemMainPageViewInfo& infos) {
    // Stored first, because the number of placeholders depends on the game.
    curInfos = infos;
    ShowPlaceholders();
}

void SubListViewController::UpdateListInfos() {
    curInfos.lobbyTableController->SetGameType(curInfos.gameType);
}

void SubListViewController::ShowPlaceholders() {
    // Set before SetCount, so that rows requested by that call are already placeholders.
    // Tournaments get none, sit-and-gos 2 and the other games 6.
    isInit = true;
    const filters::Game game = curInfos.gameType;
    mLoopListView->SetCount(game == filters::Game::MTT ? 0 : game == filters::Game::SNG ? 2 : 6, true, true);
}

void SubListViewController::UpdateList(int count) {
    // Cleared before SetCount for the opposite reason: the rows it requests must come from the
    // controller.
    isInit = false;
    mLoopListView->SetCount(count, false, true);
}

bool SubListViewController::FocusPositionByIndex(int index) {
    // Moving the list under the player's finger would fight the drag. The result tells the caller
    // whether the move was made, so it can try again later.
    if (!dragged_) mLoopListView->MoveTo(index);
    return !dragged_;
}

engine::Ref<engine::Object> SubListViewController::OnGetItemByGameType(engine::ListView& list, int index) {
    LobbyTableController& controller = *curInfos.lobbyTableController;
    // A page that slides away can still be asked for rows, when the controller has the next page's already.
    if (!isInit && controller.GetGameType() == curInfos.gameType)
        return controller.OnGetItemByIndexForGameTable(list, index);
    const bool groups = controller.GetViewType() == LobbyTableController::E_VIEW_TYPE::GROUP;
    const engine::Ref<engine::Object> row = NewRow(list, curInfos.gameType, groups, index);
    ShowPlaceholder(*row);
    return row;
}

engine::Ref<engine::Object> SubListViewController::NewRow(engine::ListView& list, filters::Game game,
                                                          bool groups, int index) {
    constexpr const char* kTemplates[][2] = {{"NLHTable", "NLHGroup"},
                                             {"PLOTable", "PLOGroup"},
                                             {"OFCTable", "NLHGroup"},
                                             {"SitNGoTable", "SitNGoTable"},
                                             {"MTTTable", "MTTTable"}};
    // The game picks the line and groups, as 0 or 1, the column, so the lines must keep the order
    // of filters::Game and Unknown must not come here. PLO with groups and index 3 gives a row
    // named PLOGroup_3.
    const std::string name = kTemplates[int(game)][groups];
    const engine::Ref<engine::Object> row = list.NewRow(name);
    row->SetName(name + "_" + std::to_string(index));
    return row;
}

void SubListViewController::ShowPlaceholder(engine::Object& row) {
    // Asks for each kind of component in turn and skips those the row lacks, so the caller need
    // not know the template.
    if (const auto table = row.Get<gridItem_TableList_TableItem>()) table->ShowPlaceholder();
    if (const auto groups = row.Get<gridItem_Table_NLHGroup>()) groups->OnAllItem();
    if (const auto games = row.Get<gridItem_Table_SNG>()) games->OnAllItem();
    if (const auto tournament = row.Get<gridItem_TournamentListItem>()) tournament->ShowPlaceholder();
}

void itemMainPageView::UpdatePageInfos(const ItemMainPageViewInfo& infos, bool isGameRoom) {
    game_ = infos.gameType;
    // Needs game_ from the line above, since the height depends on the game.
    UpdateLiveMTTListLayout(isGameRoom);
    subview->UpdatePageInfos(infos);
}

void itemMainPageView::UpdateLiveMTTListLayout(bool isGameRoom) {
    // Uses the remembered game, so the layout can be redone without new page infos.
    SetHeight(&subview->GetObject(), LobbyTableController::ListHeight(game_, isGameRoom));
}

}  // namespace lobby
