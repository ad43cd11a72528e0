/*
 * Shows the streamed tables in a fixed set of rows and keeps them up to date. Rebuild hands out
 * the rows by display number and then replays what StreamingManager has stored for each table.
 * After that, three signals change single rows for as long as the popup is shown. The time and
 * state handlers also write to the store, so that the next rebuild draws the same picture. Calls
 * by key go through RowOf and end quietly when the table has no row.
 */
#include "pc/lobby/streaming/lobby_live_popup.h"

#include "app/signal_manager.h"
#include "app/streaming_mode.h"
#include "engine/ui/alpha_group.h"
#include "net/packets/game/play.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace pc {

using app::ESignal;
using app::SignalManager;

static const ui::PopupClass<LobbyLivePopup> row(ui::PopupType::LobbyLive);

engine::Ref<LobbyLivePopup> LobbyLivePopup::Find() {
    const auto popup = ui::PopupManager::Instance()->Find<LobbyLivePopup>();
    // A popup that is already closing counts as none, so callers don't draw into it and a new one
    // can be opened.
    return popup && !popup->IsClose() ? popup : nullptr;
}

bool LobbyLivePopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    NoUseOnAosBack();  // or Escape would close it while nobody sees it
    // Leaving a row with the pointer ends the hold of a click but keeps the highlight, which the
    // next ShowSelect may then take away. A click on a row runs the stronger deselect.
    const auto release = [this] {
        for (const auto& item : _itemStreaming) item->SetClick(false);
    };
    const auto deselect = [this, release] {
        // The holds go first, because a row that is still held ignores ShowSelect. The key 0 with
        // false then matches no row and darkens them all.
        release();
        ShowSelect(0, false);
    };
    for (const auto& item : _itemStreaming) item->SetCallBack(deselect, release);
    SetIngameTabToggle(app::StreamingMode::Instance()->IsShowStreamingBar());
    CheckNoList();
    OnClickMinimize();
    return true;
}

void LobbyLivePopup::OnShown() {
    InstantiatePopup::OnShown();
    const auto signals = SignalManager::Instance();
    signals->AddListener(ESignal::StreamingHandInfo, this, &LobbyLivePopup::OnHandInfo);
    signals->AddListener(ESignal::StreamingTimeInfo, this, &LobbyLivePopup::OnTimeInfo);
    signals->AddListener(ESignal::StreamingState, this, &LobbyLivePopup::OnState);
}

void LobbyLivePopup::OnHidden() {
    InstantiatePopup::OnHidden();
    const auto signals = SignalManager::Instance();
    // The signal manager may be gone by the time the popup is hidden, and then there is nothing to
    // leave.
    if (!signals) return;
    signals->RemoveListener(ESignal::StreamingHandInfo, this, &LobbyLivePopup::OnHandInfo);
    signals->RemoveListener(ESignal::StreamingTimeInfo, this, &LobbyLivePopup::OnTimeInfo);
    signals->RemoveListener(ESignal::StreamingState, this, &LobbyLivePopup::OnState);
}

// --- The rows

// All rows begin afresh: when a window closes, the tables behind it move up.
void LobbyLivePopup::Rebuild(const std::vector<Table>& tables) {
    std::map<int32_t, int64_t> keys;
    // If two tables came with the same display number, the later one would take the row.
    for (const Table& table : tables) keys[table.displayNumber] = table.gcKey;
    // The rows need their keys before the store is replayed, since Set finds them by key. Show
    // also clears the title and the cards, so it can't come after Set.
    SetTableList(std::move(keys));

    const auto store = StreamingManager::Instance();
    for (const Table& table : tables)
        if (table.name.find_first_not_of(" \t") != std::string::npos)
            store->SetTable(table.gcKey, table.name);
    // The store may still hold tables that have no row now. Set passes over them.
    for (const auto& [gcKey, info] : store->GetStreamingTableList()) Set(info, true);
}

void LobbyLivePopup::SetTableList(std::map<int32_t, int64_t> tableList) {
    _tableList = std::move(tableList);
    for (size_t i = 0; i < _itemStreaming.size(); ++i) {
        // Row 0 belongs to display number 1. With tables 1 and 3 open, row 1 finds no number 2 and
        // is shown with key 0, out of use.
        const auto found = _tableList.find(int32_t(i) + 1);
        _itemStreaming[i]->Show(found == _tableList.end() ? 0 : found->second);
    }
    CheckNoList();
}

// The state comes before the cards, which it would take away: until the player acts, it is the last hand's.
void LobbyLivePopup::Set(const StreamingTableInfo& info, bool isRefresh) {
    SetTableName(info.gcKey, info.name);
    SetCardOnOffToggle(info.gcKey, info.cardOnOffToggle);
    // The last argument is true so that a stored Sitout is drawn as sitting out. With false,
    // SetSitout would show the row as waiting.
    SetState(info.gcKey, info.state, isRefresh, true);
    // An empty list is skipped because SetCard would hide the view or wait icon that the state has
    // just set.
    if (!info.tableCardList.empty()) SetCard(info.gcKey, info.tableCardList);
    // After a turn has ended the stored time is 0, which starts no timer.
    SetTime(info.gcKey, info.remainTime, info.startTime);
}

void LobbyLivePopup::CheckNoList() { _goNoList->SetActive(_tableList.empty()); }

int LobbyLivePopup::GetTableIndexByGCKey(int64_t gcKey) const {
    // A table can be listed and still have no row: with five rows, display number 6 gives -1, and
    // number 5 gives index 4.
    for (const auto& [number, key] : _tableList)
        if (key == gcKey) return number >= 1 && number <= std::ssize(_itemStreaming) ? number - 1 : -1;
    return -1;
}

engine::Ref<item_Streaming> LobbyLivePopup::RowOf(int64_t gcKey) const {
    const int index = GetTableIndexByGCKey(gcKey);
    return index < 0 ? nullptr : _itemStreaming[index];
}

void LobbyLivePopup::SetTableName(int64_t gcKey, const std::string& name) {
    if (const auto item = RowOf(gcKey)) item->SetTableName(name);
}

void LobbyLivePopup::SetCard(int64_t gcKey, const std::vector<uint16_t>& cardList) {
    if (const auto item = RowOf(gcKey)) item->SetCard(cardList);
}

void LobbyLivePopup::ClearCard(int64_t gcKey) {
    const auto item = RowOf(gcKey);
    // A row without cards keeps its icon. Going on to SetEx would turn a row that shows the view
    // icon into a waiting one.
    if (!item || item->GetCardList().empty()) return;
    item->ClearCard();
    item->SetEx();
}

void LobbyLivePopup::SetCardOnOffToggle(int64_t gcKey, bool value) {
    if (const auto item = RowOf(gcKey)) item->SetCardOnOffToggle(value);
}

void LobbyLivePopup::SetTime(int64_t gcKey, uint16_t time, double startTime) {
    if (const auto item = RowOf(gcKey)) item->SetTime(time, startTime);
}

void LobbyLivePopup::ShowTimer(int64_t gcKey, bool isShow) {
    if (const auto item = RowOf(gcKey)) item->ShowTimer(isShow);
}

bool LobbyLivePopup::IsSitout(int64_t gcKey) const {
    const auto item = RowOf(gcKey);
    return item && item->IsSitout();
}

void LobbyLivePopup::ShowSelect(int64_t gcKey, bool isHighlight) {
    // When the highlight is off or the key has no row, lit is null and every row goes dark, except
    // one held by a click.
    const auto lit = isHighlight ? RowOf(gcKey) : nullptr;
    for (const auto& item : _itemStreaming) item->ShowSelect(item == lit);
}

void LobbyLivePopup::SetState(int64_t gcKey, LiveHandState state, bool isRefresh, bool isAddAction) {
    const auto item = RowOf(gcKey);
    if (!item) return;
    switch (state) {
        case LiveHandState::Sitout:
            // The same state serves both ways: with isAddAction the player sits out, without it
            // the row goes back to waiting.
            return item->SetSitout(isAddAction);
        case LiveHandState::View:
            return item->SetView();
        case LiveHandState::Wait:
            return item->IsSitout() ? item->SetSitout(false) : item->SetWait();
        case LiveHandState::StageEnd:
            // The end of a stage doesn't bring a player back who sits out. SetWait would clear
            // that flag.
            if (!item->IsSitout()) item->SetWait();
            return;
        case LiveHandState::ActionEnd:
            item->ShowTimer(false);
            // In a rebuild the row has just been emptied and its cards follow after the state, so
            // SetEx would take it for a row without a hand and show it as waiting.
            if (!isRefresh) item->SetEx();
            return;
    }
}

// --- What the tables' packets say as they pass

void LobbyLivePopup::OnHandInfo(const studio::QNVariant& bag) {
    const int64_t gcKey = bag.GetLong("gckey");
    // The cards come from the store, so they must be there before the signal is sent. An unknown
    // key or an empty list leaves the row as it is.
    const auto* cards = StreamingManager::Instance()->GetCardList(gcKey);
    if (cards && !cards->empty()) SetCard(gcKey, *cards);
}

void LobbyLivePopup::OnTimeInfo(const studio::QNVariant& bag) {
    const auto* info = bag.GetObject<packets::P_Time_INFO>("time_Info");
    if (!info) return;
    // The row counts from now. The store gets the same seconds and stamps them itself, for a later
    // rebuild.
    SetTime(bag.GetLong("gckey"), info->_rTD._ushort_timeCount, 0);
    StreamingManager::Instance()->SetTime(bag.GetLong("gckey"), info->_rTD._ushort_timeCount);
}

void LobbyLivePopup::OnState(const studio::QNVariant& bag) {
    const int64_t gcKey = bag.GetLong("gckey");
    // Without a row the report ends here, and the store isn't told either.
    if (!RowOf(gcKey)) return;
    const auto state = LiveHandState(bag.GetLong("state"));
    const bool isAddAction = bag.GetLong("isAddAction") != 0;
    SetState(gcKey, state, false, isAddAction);
    StreamingManager::Instance()->SetTableState(gcKey, state, isAddAction);
}

// --- Its own controls

void LobbyLivePopup::SetIngameTabToggle(bool on) { _toggleIngamePanel->SetSilent(on); }

void LobbyLivePopup::OnToggleIngamePanel(bool on) {
    // If there is no network manager the tables aren't told, but the mode still takes the new
    // value.
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Broadcast_P_Streaming_Bar_Toggle_REQ_PC(on);
    app::StreamingMode::Instance()->ShowStreamingBar(on);
}

// It stays active, and so goes on listening.
void LobbyLivePopup::OnClickMinimize() {
    const auto group = GetObject().Get<engine::AlphaGroup>();
    // OnClickMaximize sets the same three properties the other way, so a change to one of the two
    // needs its match in the other.
    group->SetOpacity(0);
    group->SetSolid(false);
    group->SetTakesInput(false);
}

void LobbyLivePopup::OnClickMaximize() {
    const auto group = GetObject().Get<engine::AlphaGroup>();
    group->SetOpacity(1);
    group->SetSolid(true);
    group->SetTakesInput(true);
}

// This opens the question and closes nothing yet. SwitchBroadcast closes the popup when the mode
// goes off.
void LobbyLivePopup::OnClickClose() { ui::ShowLiveOnPopup(false); }

}  // namespace pc
