/*
 * Fills the two sit-and-go lists and makes their rows. The open games arrive as pushed windows:
 * Ask requests a range, slot_OnUpdateTableList merges what comes into _tournylists, and rows being
 * drawn move the window along through Follow. The player's own games come whole, in a single
 * reply. The open lists share open_games, so a push is used only by the list that the feed serves
 * at that time.
 */
#include "tournament/lists/sit_and_go/sng_lists.h"

#include "app/signal_manager.h"
#include "engine/content/terms.h"
#include "lobby/model/list_filters.h"
#include "lobby/model/one_feed.h"
#include "lobby/tournament_rows/sng_list_item.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"

namespace tournament {
namespace {

lobby::OneFeed open_games;  // the server pushes one list of them at a time

// Screens are hidden, too, when the program ends; then there is nobody left to send anything.
void SendWhileRunning(const auto& request) {
    if (session::NetworkManager::Exists()) session::Send(request);
}

}  // namespace

engine::Ref<engine::Object> SNG_List::MakeRow(engine::ListView& list, const Game& game, int index) {
    // Blank rows all have the number 0, so their index tells them apart.
    const engine::Ref<engine::Object> row = list.NewRow(row_, IsBlank(game) ? index : game.tournament_id);
    if (!row) return {};
    row->SetName("SitNGoTable_" + std::to_string(index));
    const auto item = row->Get<lobby::gridItem_SNGListItem>();
    if (IsBlank(game))
        item->ShowPlaceholder();
    else
        item->SetItemInfo(game, isMySNG, index, IsSelected(game), Selector(),
                          [this](bool on) { BookmarkChanged.Raise(on); });
    return row;
}

void SNG_List::MarkRow(engine::Object& row, int selected_index) {
    row.Get<lobby::gridItem_SNGListItem>()->SetSelected(selected_index);
}

// --- The open ones

void SNG_NormalList::OnCreated() {
    SNG_List::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateSngList, this,
                                                &SNG_NormalList::slot_OnUpdateTableList);
    engine::Terms::Changed().Add(this, &SNG_NormalList::OnChangedLocalize);
    // The reply's command tells the reason.
    session::NetworkManager::Instance()->dispatcher.Arrived.Add(
        this, [this](const session::Arrival& arrival) {
            using Reply = packets::P_SNG_List_Start_RES;
            // Replies that come while this list isn't updating are ignored. A successful one needs
            // no action, since the games come by push.
            if (arrival.receipt.packet != Reply::kPid || !_isUpdateList) return;
            if (!Succeeded(static_cast<const Reply&>(*arrival.packet).errCd)) ShowFailure();
        });
}

void SNG_NormalList::StartUpdateList() {
    if (_btn_leaderBoard) _btn_leaderBoard->SetActive(TournamentManager::Instance()->IsExistLeaderBoard());
    // The old rows stay in view while the new window is on its way.
    ShowLoading(false);
    _tournylists.AskAgain();
}

void SNG_NormalList::StopUpdateList() {
    _tournylists.Close();
    // With this reset, the next request counts as a first one and names no tournaments.
    _isUpdateList = false;
    if (open_games.End(this)) SendWhileRunning(packets::P_SNG_List_End_REQ());
}

void SNG_NormalList::OnChangedLocalize() {
    if (!_isUpdateList) return;
    // Stopping first also resets _isUpdateList, so the new start doesn't pass for a move of the
    // window.
    StopUpdateList();
    StartUpdateList();
}

void SNG_NormalList::Ask(int start, int end) {
    packets::P_SNG_List_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.buyin = lobby::filters::GetSNGBuyInFilter();
    request.tour_game_type = lobby::filters::GetGameTypeFilter(lobby::filters::Game::SNG);
    // Only a move of the window names them.
    if (std::exchange(_isUpdateList, true))
        request.tournament_list = TournamentManager::Instance()->GetRegistTourNoList();
    // The request is captured by value, so the call stays valid after this method has returned.
    open_games.Start(this, [request] { SendWhileRunning(request); });
}

void SNG_NormalList::slot_OnUpdateTableList(const studio::QNVariant& param) {
    const auto* push = param.GetObject<packets::P_SNG_List_Change_INFO>("change_Info");
    if (!push || !open_games.Serves(this)) return;
    _tournylists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
    // A fling may leave a gap between two windows; its rows are blank until the window comes there.
    std::vector<Game> games(size_t(_tournylists.Count()));
    for (const auto& [position, game] : _tournylists.Rows()) games[size_t(position)] = game;
    ShowGames(std::move(games));
    // ShowGames clears the wanted buy-in once it has found the game, so going on means it isn't in
    // the rows so far.
    if (!SeeksFocus()) return;
    // A push of 0 to 20 out of 50 asks for 20 to 40 next. An empty window ends the search, as it
    // would ask for the same place again and again.
    if (push->s_idx < push->e_idx && push->e_idx < push->total_cnt)
        return Ask(push->e_idx, push->e_idx + (push->e_idx - push->s_idx));
    SetFocusedBuyIn(0);  // it isn't on offer
    // The games are passed as a copy, because ShowGames replaces the very vector that Games
    // returns. Now the selection can fall back to the last option or the first game.
    ShowGames(Games());
}

engine::Ref<engine::Object> SNG_NormalList::MakeRow(engine::ListView& list, const Game& game, int index) {
    // During a search the windows are driven by the pushes, so drawing rows must not move them.
    if (!SeeksFocus()) _tournylists.Follow(index);
    return SNG_List::MakeRow(list, game, index);
}

void SNG_NormalList::OnClickLeaderBoardBtn() {
    const auto manager = TournamentManager::Instance();
    // The event is checked again at the click, since the button's visibility was set when the
    // update started.
    if (manager->IsExistLeaderBoard())
        ui::ShowTournamentLeaderBoardPopup(manager->GetExistLeaderBoardEventNo());
}

// --- The player's own

void SNG_MyList::Load() {
    // Unlike the open list, this one is emptied first, so old rows don't stay if the request
    // fails.
    ShowLoading(true);
    packets::P_MTT_KRV_MY_SNG_Lists_Start_REQ request;
    request.sng_list = TournamentManager::Instance()->GetRegistTourNoList();
    session::Send(request, this, [this](const packets::P_MTT_KRV_MY_SNG_Lists_Start_RES* reply) {
        // The list may have been hidden before the reply came; the next showing loads it anew.
        if (!IsActive()) return;
        reply ? ShowGames(reply->datas) : ShowFailure();
    });
}

}  // namespace tournament
