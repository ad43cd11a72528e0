/*
 * Loads the lists of jackpot winners from the web and shows them, with one object each for
 * loading, an empty list and failure. OnPage clears the old wins and calls Restart, which has the
 * derived list build its request in RefreshJackpotUserList and pass it to Load. The reply stores
 * the wins, marks the newest and ends in ShowRows. All-in-or-fold loads page by page as the player
 * pulls at the end; bad beat gets its whole list at once.
 */
#include "lobby/lists/banners/winner_lists.h"

#include "engine/store/preferences.h"
#include "lobby/lists/banners/winner_rows.h"
#include "net/session/web_requests.h"

namespace lobby {

using engine::Gesture;
using engine::ListView;
using engine::Object;
using engine::Ref;
using packets::_e_si_no;

void JackpotWinnerList::OnCreated() { _loopListView->Init(0, this, &JackpotWinnerList::OnGetItemByIndex); }

void JackpotWinnerList::Restart(_e_si_no game) {
    // Stored before the refresh, which puts it into the request. The count goes to 0 first, so
    // that the old rows vanish and the loading sign can show.
    _curSiNo = game;
    _loopListView->SetCount(0, true, true);
    RefreshJackpotUserList();
}

void JackpotWinnerList::Load(engine::Routine request) { request_.Restart(*this, Await(std::move(request))); }

engine::Routine JackpotWinnerList::Await(engine::Routine request) {
    SetState(State::Loading);
    try {
        co_await std::move(request);
    } catch (const std::exception& unreadable) {
        engine::LogError("{}: {}", GetClass().Name(), unreadable.what());
    }
    // A reply that was read has already set Loaded through ShowRows. If the state is still Loading
    // here, the request ended without one, with or without an exception.
    if (IsLoading()) SetState(State::Failed);
}

void JackpotWinnerList::ShowRows(size_t count) {
    // The count comes first, because SetState looks at it to decide whether the list is empty.
    _loopListView->SetCount(int(count), false, true);
    SetState(State::Loaded);
}

void JackpotWinnerList::SetState(State state) {
    state_ = state;
    // The signs are for an empty list alone. While a further page loads or fails, the rows stay
    // and the line below them tells the state.
    const bool empty = _loopListView->Count() == 0;
    _obj_loading->SetActive(empty && state == State::Loading);
    _obj_noList->SetActive(empty && state == State::Loaded);
    _obj_failed->SetActive(empty && state == State::Failed);
}

// --- All-in-or-fold

static constexpr int kPageRows = 20;

void AOF_JackpotUserList_Container::OnCreated() {
    JackpotWinnerList::OnCreated();
    _loopListView->DragEnded.Add(this, [this](const Gesture&) {
        if (IsPulledFarEnough()) LoadMore();
    });
    // A wheel can't pull past the end as a finger does, so here it is enough that the last row is
    // there.
    _loopListView->WheelTurned.Add(this, [this](const Gesture&) {
        if (_loopListView->RowAt(_loopListView->Count() - 1)) LoadMore();
    });
}

void AOF_JackpotUserList_Container::OnPage(_e_si_no curSiNo, int search_type) {
    _search_type = search_type;
    // All of this must be reset before Restart, which sends the request for page 1 straight away
    // from these fields.
    _page = newIndex = 0;
    has_more_ = false;
    _userinfo_list.clear();
    Restart(curSiNo);
}

void AOF_JackpotUserList_Container::RefreshJackpotUserList() {
    packets::KRV_JACKPOT_USER_LIST_REQ request;
    request.si_no = int(_curSiNo);
    request.page_rows = kPageRows;
    // _page counts the pages received, and rises only in OnReply. After two pages this asks for 3,
    // and after a failure it asks for the same page again.
    request.page = _page + 1;
    request.search_type = _search_type;
    Load(session::SendJackpotHistoryPacketWebReq(
        request, [this](const packets::KRV_JACKPOT_USER_LIST_RES& reply) { OnReply(reply); }));
}

void AOF_JackpotUserList_Container::OnReply(const packets::KRV_JACKPOT_USER_LIST_RES& reply) {
    _userinfo_list.insert(_userinfo_list.end(), reply.list.begin(), reply.list.end());
    // A full page suggests that more follow. With exactly 40 wins, the third request brings 0 rows
    // and ends the loading.
    has_more_ = std::ssize(reply.list) >= kPageRows;
    // Only the first page can hold the newest win. It is marked before ShowRows, because the rows
    // read newIndex when they are built.
    if (++_page == 1 && !_userinfo_list.empty()) MarkNewest();
    ShowRows(_userinfo_list.size());
}

// Once for each win, on this device.
void AOF_JackpotUserList_Container::MarkNewest() {
    const std::string key = std::string("NEW_JACKPOT_USER_ORDER_NO_") +
                            (_curSiNo == _e_si_no::HO_AOF ? "HO_AOF" : "HO_AOF_SECOND");
    const int newest = _userinfo_list.front().no;
    // With 40 stored, a newest win of 42 is saved and marked; at the next load 42 is no longer
    // above the stored number, and newIndex stays 0.
    if (engine::StoredPreferences().GetInteger(key) >= newest) return;
    engine::StoredPreferences().SetInteger(key, newest);
    newIndex = newest;
}

bool AOF_JackpotUserList_Container::IsPulledFarEnough() const {
    constexpr float kPull = 100;
    return _loopListView->PulledPast(engine::Edge::Bottom) >= kPull;
}

void AOF_JackpotUserList_Container::LoadMore() {
    // The test for loading keeps a second pull from asking for the same page twice. Until a first
    // page has arrived, has_more_ is false and nothing happens.
    if (has_more_ && !IsLoading()) RefreshJackpotUserList();
}

// The line below the last row follows the finger.
void AOF_JackpotUserList_Container::OnFrame() {
    _text_more->Show(has_more_ && _loopListView->Position().y < 0.001f);
    // The order matters: loading hides the other texts, and a pull that is far enough replaces the
    // failure notice, since letting go then tries again.
    _text_more->SetTerm(IsLoading()               ? "common_data_loading"
                        : IsPulledFarEnough()     ? "winners_release"
                        : state_ == State::Failed ? "winners_more_failed"
                                                  : "winners_pull");
}

Ref<Object> AOF_JackpotUserList_Container::OnGetItemByIndex(ListView& list, int index) {
    if (index >= std::ssize(_userinfo_list)) return {};
    const auto& win = _userinfo_list[size_t(index)];
    const Ref<Object> row = list.NewRow("Item_JackpotUser");
    // A newIndex of 0 means that no win is marked, so it is ruled out before the comparison.
    row->Get<Item_JackpotUser>()->UpdateInfo(win, index, _curSiNo, _search_type,
                                             newIndex != 0 && win.no == newIndex);
    return row;
}

// --- Bad beat

void BBJ_JackpotUserList_Container::OnPage(_e_si_no curSiNo) {
    _userinfo_list.clear();
    Restart(curSiNo);
}

void BBJ_JackpotUserList_Container::RefreshJackpotUserList() {
    packets::KRV_BBJ_JACKPOT_USER_LIST_REQ request;
    request.si_no = int(_curSiNo);
    Load(session::SendJackpotHistoryPacketWebReq(request,
                                                 [this](const packets::KRV_BBJ_JACKPOT_USER_LIST_RES& reply) {
                                                     // The reply replaces the list, as there are no pages
                                                     // here. Marking has to come before ShowRows, whose
                                                     // rows compare themselves with new_stage_.
                                                     _userinfo_list = reply.list;
                                                     if (!_userinfo_list.empty()) MarkNewest();
                                                     ShowRows(_userinfo_list.size());
                                                 }));
}

// The device keeps the newest stage that it has shown: "12y" after the first time, "12n" after later ones.
void BBJ_JackpotUserList_Container::MarkNewest() {
    const std::string key = "NEW_BBJ_JACKPOT_STAGE_" + std::to_string(int(_curSiNo));
    const int stage = _userinfo_list.front().stage;
    const std::string number = std::to_string(stage), stored = engine::StoredPreferences().GetText(key);
    // For stage 12, anything stored but "12y" or "12n" counts as unseen: "12y" is written and the
    // stage is marked. The next load finds "12y", writes "12n" and clears the mark.
    const bool seen = stored == number + "y" || stored == number + "n";
    engine::StoredPreferences().SetText(key, number + (seen ? "n" : "y"));
    new_stage_ = seen ? std::nullopt : std::optional(stage);
}

Ref<Object> BBJ_JackpotUserList_Container::OnGetItemByIndex(ListView& list, int index) {
    if (index >= std::ssize(_userinfo_list)) return {};
    const auto& win = _userinfo_list[size_t(index)];
    const Ref<Object> row = list.NewRow("Item_BBJ_JackpotUser");
    // An empty new_stage_ equals no stage, so then no row is marked.
    row->Get<Item_BBJ_JackpotUser>()->UpdateInfo(win, _curSiNo, win.stage == new_stage_);
    return row;
}

}  // namespace lobby
