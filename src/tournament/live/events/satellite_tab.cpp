/*
 * Keeps a live list of the tournaments that carry the given tags. Opening the tab starts a
 * subscription, and the windowed list calls Request for the index range it wants. Pushes arrive
 * through the signal manager and go into that list, which gives the row count and the records that
 * RowAt draws. Pushes and repeated asks after a login count only while subscribed_ is set.
 */
#include "tournament/live/events/satellite_tab.h"

#include "app/signal_manager.h"
#include "lobby/model/after_login.h"
#include "lobby/tournament_rows/tournament_list_item.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/send.h"
#include "tournament/live/events/live_service.h"

namespace tournament {

void LiveEvent_SatelliteTab::OnCreated() {
    _mLoopListView->Init(0, this, &LiveEvent_SatelliteTab::RowAt);
    _status->RetryWanted.Add(this, &LiveEvent_SatelliteTab::Open);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetLiveEventUpdate, this,
                                                &LiveEvent_SatelliteTab::slot_OnUpdateList);
    lobby::AfterEachLogin(*this, [this] {
        if (subscribed_) _liveEventlists.AskAgain();
    });
}

void LiveEvent_SatelliteTab::SetTagListNo(std::string_view Tag) {
    _tagList = TagNumbers(Tag);
    if (!IsActive()) return;
    // Ends the subscription to the old tags before Open asks for the new ones.
    Close();
    Open();
}

void LiveEvent_SatelliteTab::Open() {
    _mLoopListView->SetCount(0);
    // Without tags there is nothing to ask for, so the tab shows an empty result and does not
    // subscribe.
    if (_tagList.empty()) return _status->ShowResult(0);
    subscribed_ = true;
    _status->ShowLoading(0);
    _liveEventlists.Open();
}

void LiveEvent_SatelliteTab::Close() {
    _liveEventlists.Close();
    // The flag is cleared even when signed out, and a second Close in a row sends nothing.
    if (std::exchange(subscribed_, false) && IsSignedIn())
        session::Send(packets::P_MTT_Tour_Tag_Start_End_REQ{});
}

void LiveEvent_SatelliteTab::Request(int start, int end) {
    packets::P_MTT_Tour_Tag_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    request.tag_list = _tagList;
    if (IsSignedIn()) session::Send(request);
}

void LiveEvent_SatelliteTab::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_MTT_Tour_Tag_Change_Info>("change_Info");
    if (!push || !subscribed_) return;
    _liveEventlists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
    _mLoopListView->SetCount(_liveEventlists.Count(), false, true);
    _status->ShowResult(_liveEventlists.Count());
}

engine::Ref<engine::Object> LiveEvent_SatelliteTab::RowAt(engine::ListView& list, int index) {
    const auto* entry = _liveEventlists.At(index);
    // A row can be built before its record has come: the index then stands in for the tournament
    // id and the row shows a placeholder.
    const auto row = list.NewRow("gridItem_TournamentListItem", entry ? entry->tournament_id : index);
    row->SetName("MTTTable" + std::to_string(index));
    const auto item = row->Get<lobby::gridItem_TournamentListItem>();
    entry ? item->SetItemInfo(*entry) : item->ShowPlaceholder();
    _liveEventlists.Follow(index);
    return row;
}

}  // namespace tournament
