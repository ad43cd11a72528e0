/*
 * Loads the buy-ins on offer and the player's games, and keeps the PC lobby's selection through
 * reloads and sorting. A page asks when it is shown, and its answer replaces the whole list and
 * leads to RefreshList. The selection is held as an option number and looked up anew each time,
 * because a new list or another order moves the entries. Selected tells of the result after each
 * load and each accepted choice.
 */
#include "tournament/lists/pick_and_go/png_lists.h"

#include "lobby/model/table_entry.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/session/send.h"
#include "tournament/lists/pick_and_go/png_rows.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace tournament {

void ChannelPage::OnCreated() {
    // The status is optional in the layout, so each use of it is checked.
    if (_status) _status->RetryWanted.Add(this, &ChannelPage::NetworkProcessTableListInfo);
}

// The button of the time attack follows the answer by itself.
void ChannelPage::OnShown() {
    NetworkProcessTableListInfo();
    SpinAndGoManager::Instance()->NetworkProcessTimeAttackInfo();
}

void ChannelPage::NetworkProcessTableListInfo() {
    if (_status) _status->ShowLoading(_dataList.size());
    SpinAndGoManager::Instance()->GetSpinAndGoList(this, [this](const SpinAndGoManager::Options& options) {
        // An answer that comes after the page was hidden is dropped. The next showing asks again.
        if (!IsActive()) return;
        // This ends every pointer that Find has given out before, so none may be kept across a
        // load.
        _dataList = options;
        if (_status) _status->ShowResult(_dataList.size());
        RefreshList();
        if (_spinAndGoTopSpinerBanner) _spinAndGoTopSpinerBanner->Refresh();
    });
}

const ChannelPage::Channel* ChannelPage::Find(int32 pngNumber) const {
    const auto found = std::ranges::find(_dataList, pngNumber, &Channel::png_option_no);
    // 0 stands for no choice and finds nothing, whatever the list holds. The pointer leads into
    // _dataList and lasts until that is sorted or replaced.
    return pngNumber == 0 || found == _dataList.end() ? nullptr : &*found;
}

bool ChannelPage::IsBeingBought(int32 pngNumber) {
    return lobby::IsUnderWay(session::Wish::PickAndGo(pngNumber));
}

void PlayingPage::SendRegistListReq() {
    ShowLoading(true);
    packets::P_PNG_MY_List_REQ request;
    // The server is asked about the registrations that the manager knows at this moment.
    request.png_list = SpinAndGoManager::Instance()->GetRegistList();
    session::Send(request, this, [this](const packets::P_PNG_MY_List_RES* reply) {
        if (!IsActive()) return;
        // No reply means failure, while a reply with an empty list still goes to ShowGames.
        reply ? ShowGames(reply->datas) : ShowFailure();
    });
}

// --- The PC lobby's

void PNG_ListPage_Channel::OnCreated() {
    ChannelPage::OnCreated();
    _loopListView->Init(0, this, &PNG_ListPage_Channel::OnGetItemByIndex);
}

void PNG_ListPage_Channel::RefreshList() {
    // The recommendation is renewed before its number is read below, and the order is applied
    // before Find, since sorting would put another channel behind the pointer.
    SpinAndGoManager::Instance()->UpdateRecommendation();
    ApplyOrder();
    // The focus is taken once and set back to 0, so a later reload doesn't pull the player away
    // from a newer choice. A number that is not in the list changes nothing.
    const Channel* focused = Find(std::exchange(_focused_PNGOptionNo, 0));
    if (focused) _pngNumber = focused->png_option_no;
    // Reached with no choice yet or with one that the new list lacks. If the recommended channel
    // is missing too, Selected is raised with null.
    if (!Selection()) _pngNumber = SpinAndGoManager::Instance()->_recommendChannelNo;
    _loopListView->SetCount(int(_dataList.size()), false, true);
    // The distance from the start of the list is the row: the third channel gives 2.
    if (focused) _loopListView->MoveTo(int(focused - _dataList.data()));
    Selected.Raise(Selection());
}

void PNG_ListPage_Channel::Sort(SortKey key, bool idDescending) {
    order_.Choose(key, idDescending);
    ApplyOrder();
    // Selected is not raised here, as the same number stays selected and only its row changes.
    _loopListView->SetCount(int(_dataList.size()), true, true);
}

void PNG_ListPage_Channel::ApplyOrder() {
    order_.Apply(_dataList, [](const Channel& channel, SortKey key) -> int64 {
        return key == SortKey::BuyIn   ? channel.buyin
               : key == SortKey::Prize ? channel.png_maximum_prize
                                       : channel.user_cnt;
    });
}

engine::Ref<engine::Object> PNG_ListPage_Channel::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= int(_dataList.size())) return {};
    const Channel& channel = _dataList[size_t(index)];
    const engine::Ref<engine::Object> row = list.NewRow("Item_PNG_ChannelList", channel.png_option_no);
    if (!row) return {};
    row->SetName("Item_PNG_ChannelList_" + std::to_string(index));
    // Comparing addresses works because both point into _dataList; a copy of the channel would
    // never match.
    row->Get<Item_PNG_ChannelList>()->UpdateInfo(channel, index, &channel == Selection(),
                                                 [this](int chosen) { Select(chosen); });
    return row;
}

void PNG_ListPage_Channel::Select(int index) {
    // A click on the selected row ends here, so the second click of a double one doesn't fetch the
    // tables again.
    if (index >= int(_dataList.size()) || &_dataList[size_t(index)] == Selection()) return;
    if (IsBeingBought(_pngNumber)) return;
    _pngNumber = _dataList[size_t(index)].png_option_no;
    // Only rows on screen need the new mark. Others get theirs from OnGetItemByIndex when they are
    // made.
    for (const auto& shown : _loopListView->ShownRows())
        shown.row->Get<Item_PNG_ChannelList>()->SetSelected(index);
    // Chosen goes first, so the panels over the tables are told to go before the new tables are
    // asked for.
    Chosen.Raise();
    Selected.Raise(Selection());
}

void PNG_ListPage_Channel::OnClickRegistButton() {
    if (const Channel* channel = Selection()) ui::ShowSpinAndGoBuyinPopup(channel->buyin, _pngNumber, false);
}

engine::Ref<engine::Object> PNG_ListPage_InProgress::MakeRow(engine::ListView& list, const Game& game,
                                                             int index) {
    const engine::Ref<engine::Object> row = list.NewRow("Item_PNG_InProgressList", game.tournament_id);
    if (!row) return {};
    row->SetName("Item_PNG_InProgressList_" + std::to_string(index));
    row->Get<Item_PNG_InProgressList>()->UpdateInfo(game, index, IsSelected(game), Selector());
    return row;
}

// Gets the selected index, not a flag, and the row compares it with its own.
void PNG_ListPage_InProgress::MarkRow(engine::Object& row, int selected_index) {
    row.Get<Item_PNG_InProgressList>()->SetSelected(selected_index);
}

}  // namespace tournament
