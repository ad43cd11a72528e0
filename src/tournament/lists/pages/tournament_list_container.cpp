/*
 * Shows a list of tournaments that the server keeps up to date by pushes. ShowList makes the
 * windowed list ask for its range through Ask; the pushes come back as signals, and UpdateListMTT
 * puts their rows into the window and sets the view's count. The view then fetches its rows by
 * index. subscribed_ remembers that a start was sent, so that hiding can end it.
 */
#include "tournament/lists/pages/tournament_list_container.h"

#include "app/signal_manager.h"
#include "lobby/tournament_rows/tournament_list_item.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

void TournamentListContainer::OnCreated() {
    loopListView_Main->Init(0, this, &TournamentListContainer::OnGetItemByIndex);
    // Both signals share one handler; UpdateListMTT passes over whatever carries no "change_Info".
    for (const app::ESignal signal : {app::ESignal::UpdateMttList, app::ESignal::UpdateMttData})
        app::SignalManager::Instance()->AddListener(signal, this, &TournamentListContainer::OnSignal);
}

void TournamentListContainer::ShowList() {
    GetObject().SetActive(true);
    Req_TournamentList();
}

void TournamentListContainer::OnHidden() {
    // The exchange sends the end once for each subscription, and the second test covers hiding
    // when the network manager is already gone.
    if (std::exchange(subscribed_, false) && session::NetworkManager::Instance())
        session::Send(packets::P_MTT_Lists_End_REQ());
}

// Hold'em of all buy-ins and kinds.
void TournamentListContainer::Ask(int start, int end) {
    session::Send(packets::P_MTT_Lists_End_REQ());
    packets::P_MTT_Lists_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.tour_game_type = 1;
    request.join_list = TournamentManager::Instance()->GetRegistTourNoList();
    session::Send(request);
    subscribed_ = true;
}

void TournamentListContainer::OnSignal(const studio::QNVariant& vParam) {
    // Pushes that arrive while hidden are dropped; ShowList asks again anyway.
    if (IsActive()) UpdateListMTT(vParam);
}

int TournamentListContainer::UpdateListMTT(const studio::QNVariant& vParam) {
    const auto* push = vParam.GetObject<packets::P_MTT_Lists_Change_INFO>("change_Info");
    if (!push) return 0;
    _tournylists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
    loopListView_Main->SetCount(_tournylists.Count(), false, true);
    return int(_tournylists.Rows().size());
}

engine::Ref<engine::Object> TournamentListContainer::OnGetItemByIndex(engine::ListView& list, int index) {
    // Null for an index whose row isn't held. The index then serves as the row's key, and a
    // placeholder is drawn.
    const packets::_s_list_info* entry = _tournylists.At(index);
    const engine::Ref<engine::Object> row =
        list.NewRow("gridItem_TournamentListItem", entry ? entry->tournament_id : index);
    if (!row) return {};
    row->SetName("MTTTable_" + std::to_string(index));
    const auto item = row->Get<lobby::gridItem_TournamentListItem>();
    entry ? item->SetItemInfo(*entry) : item->ShowPlaceholder();
    return row;
}

}  // namespace tournament
