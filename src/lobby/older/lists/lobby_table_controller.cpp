// The subscription and its rows. What lies around the list stands in lobby_table_chrome.cpp.
#include "lobby/older/lists/lobby_table_controller.h"

#include "engine/content/terms.h"
#include "lobby/model/group_feed.h"
#include "lobby/model/recommendations.h"
#include "lobby/older/rows/cells.h"
#include "lobby/older/rows/table_rows.h"
#include "lobby/tournament_rows/tournament_list_item.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/sit_and_go.h"

namespace lobby {
namespace {

// So many rows stay in sight above the recommended one.
int TopRowFor(int recommended, int rows, int above) {
    // With 20 rows and 2 above, row 1 gives 0 and row 10 gives 8. Near the end it stops at 18, so
    // row 19 gives 18 too.
    if (recommended <= above) return 0;
    return recommended >= rows - above ? rows - above : recommended - above;
}

// The rows are a map by position, so of several matches the topmost wins. Without a match the
// answer is the top of the list.
template <class Rows>
int PositionOfBuyIn(const Rows& rows, int64_t buy_in) {
    for (const auto& [position, row] : rows)
        if (row.min_buyin == buy_in) return position;
    return 0;
}

}  // namespace

void LobbyTableController::OnCreated() {
    using enum app::ESignal;
    // One slot hears all of these signals, and Wanted() tells it how to read the push. Inside a
    // game, tables and tournaments come by signals of their own.
    for (const app::ESignal signal : {_isIngame ? UpdateTableInfo : UpdateTableListInfo, UpdateGroupListInfo,
                                      _isIngame ? UpdateMttData : UpdateMttList, UpdateSngList})
        app::SignalManager::Instance()->AddListener(signal, this,
                                                    &LobbyTableController::slot_OnUpdateTableList);
    engine::Terms::Changed().Add(this, &LobbyTableController::RestartList);
    // After a login the present window is asked for again and the rows stay. A list that isn't
    // running asks for nothing.
    AfterEachLogin(*this, [this] {
        if (_isUpdateList) CurrentWindow().AskAgain();
    });
}

// Showing doesn't start the subscription, though hiding ends it. That takes a call of
// StartUpdateList().
void LobbyTableController::OnShown() { ShowChrome(); }
void LobbyTableController::OnHidden() { StopUpdateList(); }

// Games other than PLO get the number of hold'em, which is why the number alone can't tell
// open-face pushes apart.
app::Game LobbyTableController::Get_Si_No(E_GAME_TYPE type) {
    return type == E_GAME_TYPE::PLO ? app::Game::OM_NORMAL : app::Game::HO_NORMAL;
}

// The request, its window, its rows and its end all go by this answer. The fields it reads may
// therefore change only between the end of one subscription and the start of the next, as Change()
// sees to.
LobbyTableController::List LobbyTableController::Wanted() const {
    if (_curGameType == E_GAME_TYPE::MTT) return List::Tournaments;
    if (_curGameType == E_GAME_TYPE::SNG) return List::SitAndGos;
    return _viewType == E_VIEW_TYPE::GROUP ? List::Groups : List::Tables;
}

// Tournaments and sit-and-gos share a window, which Change() clears between them.
ListWindow& LobbyTableController::CurrentWindow() {
    if (Wanted() == List::Tables) return _tablelists;
    if (Wanted() == List::Groups) return _grouplists;
    return _tournylists;
}

// Null while the pager has no page in sight, so callers have to check.
engine::Ref<SubListViewController> LobbyTableController::PageInSight() const {
    const auto page = _mainPageViewController->GetCurPageView();
    return page ? page->GetSubView() : nullptr;
}

// --- The subscription

void LobbyTableController::StartUpdateList() {
    // In the intro scene nothing is asked for, and the list doesn't count as running.
    if (app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::Intro) return;
    // Set before the request, since the slot drops pushes while this is false.
    _isUpdateList = true;
    notice_.Await(*this, _textNoList, [this] {
        if (const auto page = PageInSight()) page->UpdateList(0);
    });
    CurrentWindow().AskAgain();
}

// Sends the start request of the list wanted now. Each kind has its counterpart in
// StopUpdateList(), and a new one needs both.
void LobbyTableController::Ask(int start, int end) {
    const app::Game service = Get_Si_No(_curGameType);
    if (Wanted() == List::Tournaments) return StartTournaments(start, end, _mttTabType);
    if (Wanted() == List::SitAndGos) return StartSitAndGos(start, end);
    if (Wanted() == List::Groups) return GroupFeed::Instance()->Start(this, service, start, end);
    packets::P_RingGame_Table_Info_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.si_no = service;
    request.filter_hide = filters::GetHideFilter(_curGameType);
    request.filter_player = filters::GetPlayerFilter(_curGameType);
    request.filter_ofc = filters::GetGameOptionFilter(_curGameType);
    session::Send(request);
}

void LobbyTableController::StopUpdateList() {
    // The exchange makes a second call do nothing, such as hiding a list that Change() has already
    // stopped, so no end is sent twice.
    if (!std::exchange(_isUpdateList, false)) return;
    opened_table_.reset();
    notice_.Stop();
    CurrentWindow().Close();
    // From here on Wanted() must still name the list that was started, or the end would go to
    // another one.
    if (Wanted() == List::Tournaments) return SendEnd(packets::P_MTT_Lists_End_REQ());
    if (Wanted() == List::SitAndGos) return SendEnd(packets::P_SNG_List_End_REQ());
    if (Wanted() == List::Tables) return SendEnd(packets::P_RingGame_Table_Info_End_REQ());
    // The feed can be gone when the program ends; SendEnd() makes a like check for the other
    // lists.
    if (const auto feed = GroupFeed::Instance()) feed->End(this);
}

void LobbyTableController::RestartList() {
    // Nothing is altered, but the rows are dropped and the list is asked for again, with the
    // filters as they now stand. A stopped list needs none of this, as its next start reads them
    // anyway.
    if (_isUpdateList) Change([] {});
}

// The old rows go at once: under the new list's head, a tap on one would lead to the wrong table.
void LobbyTableController::Change(const std::function<void()>& change) {
    // Has to be read first, because StopUpdateList() sets the flag to false.
    const bool running = _isUpdateList;
    StopUpdateList();
    change();
    // Cleared whichever is wanted, so that going back to a list doesn't bring up rows of an
    // earlier subscription.
    _tablelists.Clear();
    _grouplists.Clear();
    _tournylists.Clear();
    IsRequestList = true;
    _textNoList->Hide();
    if (const auto page = PageInSight()) page->ShowPlaceholders();
    // Reads the new choice, so it has to come after change().
    ShowChrome();
    if (running) StartUpdateList();
}

// --- Pushes. One that isn't of the wanted list was under way when that changed.

void LobbyTableController::slot_OnUpdateTableList(const studio::QNVariant& vParam) {
    using namespace packets;
    if (!_isUpdateList) return;
    // The push is read as the type of the wanted list, and each taker drops a null.
    switch (Wanted()) {
        case List::Tournaments:
            return TakeTournaments(vParam.GetObject<P_MTT_Lists_Change_INFO>("change_Info"));
        case List::SitAndGos:
            return TakeTournaments(vParam.GetObject<P_SNG_List_Change_INFO>("change_Info"));
        case List::Tables:
            return UpdateListRingGameTableView(vParam.GetObject<P_RingGame_Table_Change_INFO>("list"));
        case List::Groups:
            return UpdateListRingGameGroupView(vParam.GetObject<P_RingGame_Group_Change_INFO>("list"));
    }
}

template <class Push>
void LobbyTableController::TakeTournaments(const Push* push) {
    if (!push) return;
    // Has to be asked before Take() fills the rows. The first push puts the list at its top, and
    // later ones leave it where the player has scrolled.
    const bool first = _tournylists.Count() == 0;
    _tournylists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
    ShowRows(_tournylists.Count(), first ? std::optional(0) : std::nullopt);
}

// Open-face games are asked for under the number of hold'em, whose tables aren't theirs.
void LobbyTableController::UpdateListRingGameTableView(const packets::P_RingGame_Table_Change_INFO* push) {
    if (!push) return;
    if (_curGameType == E_GAME_TYPE::OFC) return ShowRows(0, {});
    // An empty push has no number to compare and is taken, since it may say that the list has
    // become empty.
    if (!push->add_list.empty() && push->add_list.front().si_no != Get_Si_No(_curGameType)) return;
    _tablelists.Take(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    const int count = _tablelists.Count();
    // With 30 tables and the recommended one at position 12, the list opens at row 10.
    const int top = TopRowFor(PositionOfBuyIn(_tablelists.Rows(), RecommendedBuyIn()), count, 2);
    ShowRows(count, IsRequestList ? std::optional(top) : std::nullopt);
}

void LobbyTableController::UpdateListRingGameGroupView(const packets::P_RingGame_Group_Change_INFO* push) {
    if (!push || !GroupFeed::Instance()->IsFor(this, *push)) return;
    if (_curGameType == E_GAME_TYPE::OFC) return ShowRows(0, {});
    _grouplists.Take(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    const int count = _grouplists.Count();
    // Two groups share a row, so position and count are both halved: 9 groups make 5 rows, group 7
    // lies in row 3, and the list opens at row 2.
    const int top =
        TopRowFor(PositionOfBuyIn(_grouplists.Rows(), RecommendedBuyIn()) / 2, (count + 1) / 2, 1);
    ShowRows(count, IsRequestList ? std::optional(top) : std::nullopt);
}

void LobbyTableController::ShowRows(int entries, std::optional<int> top_row) {
    const bool ring = Wanted() == List::Tables || Wanted() == List::Groups;
    // Comes before the look for a page: the wait has to end even if none is in sight.
    notice_.Came(entries, ring ? "no_activate_table" : "storagebox_nonetournament");
    const auto page = PageInSight();
    if (!page) return;
    // Five entries in pairs take three rows, the last of them half filled.
    page->UpdateList(HasPairs() ? (entries + 1) / 2 : entries);
    // The flag falls only once a page has really moved. Until then each further push tries again.
    if (top_row && page->FocusPositionByIndex(*top_row)) IsRequestList = false;
}

// --- Rows

int64_t LobbyTableController::RecommendedBuyIn() const {
    // -1 stands for no recommendation. It matches no buy-in, so no table is marked and the list
    // opens at its top.
    const Recommendation* suits = RecommendedFor(Get_Si_No(_curGameType));
    return suits ? suits->min_buyin : -1;
}

engine::Ref<engine::Object> LobbyTableController::OnGetItemByIndexForGameTable(engine::ListView& list,
                                                                               int index) {
    const auto row = SubListViewController::NewRow(list, _curGameType, Wanted() == List::Groups, index);
    // The window counts entries, of which some rows hold two.
    const int position = HasPairs() ? 2 * index : index;
    // The item packs the numbers of the row's entries, the first in the upper 32 bits: 5 and 7
    // give 5 * 4294967296 + 7 = 21474836487. The lower half is 0 for a row of one entry and where
    // the second hasn't come. The second number has to fit into 32 bits, or it would run into the
    // first.
    if (FillRow(*row, position))
        row->Get<engine::ListRow>()->item =
            NumberAt(position) << 32 | (HasPairs() ? NumberAt(position + 1) : 0);
    else
        SubListViewController::ShowPlaceholder(*row);
    // Called for placeholders too: scrolling onto entries that haven't come is what makes the
    // window move to them.
    CurrentWindow().Follow(position);
    return row;
}

// Of the entry itself: the list sorts itself anew.
int64_t LobbyTableController::NumberAt(int position) const {
    const auto* table = _tablelists.At(position);
    const auto* group = _grouplists.At(position);
    const auto* game = _tournylists.At(position);
    // 0 stands for an entry that hasn't come.
    if (Wanted() == List::Tables) return table ? table->table_no : 0;
    if (Wanted() == List::Groups) return group ? group->game_option_No : 0;
    return game ? game->tournament_id : 0;
}

// False where the entry hasn't come yet.
bool LobbyTableController::FillRow(engine::Object& row, int position) {
    const auto* table = _tablelists.At(position);
    const auto* group = _grouplists.At(position);
    const auto* game = _tournylists.At(position);
    // These cases have to agree with what NewRow() was given, since each expects the component of
    // its own kind of row. For pairs, the entry at position + 1 is null after the last one of an
    // odd count.
    if (Wanted() == List::Tables && table)
        row.Get<gridItem_TableList_TableItem>()->UpdateInfo(
            *table, opened_table_ == table->table_no,
            [this](const auto& tapped) { OnClickTableInfoItem(tapped); },
            table->min_buyin == RecommendedBuyIn());
    else if (Wanted() == List::Groups && group)
        row.Get<gridItem_Table_NLHGroup>()->UpdateInfo(*group, _grouplists.At(position + 1),
                                                       RecommendedBuyIn(), IsRequestList);
    else if (Wanted() == List::SitAndGos && game)
        row.Get<gridItem_Table_SNG>()->UpdateInfo(*game, _tournylists.At(position + 1));
    else if (Wanted() == List::Tournaments && game)
        row.Get<gridItem_TournamentListItem>()->SetItemInfo(*game);
    else
        return false;
    return true;
}

void LobbyTableController::OnClickTableInfoItem(const packets::_s_table_view_data& listInfo_) {
    // One table is open at a time: a tap on table 12 opens it, a second closes it, and a tap on 15
    // instead moves the opening there.
    opened_table_ = opened_table_ == listInfo_.table_no ? std::nullopt : std::optional(listInfo_.table_no);
    // A row reads opened_table_ only while it is filled, so the rows in sight have to be
    // refreshed.
    if (const auto page = PageInSight()) page->RefreshShown();
}

}  // namespace lobby
