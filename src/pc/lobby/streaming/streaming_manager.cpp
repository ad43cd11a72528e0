/*
 * Remembers by table key what the live popup needs to draw a row again. Two receivers take the
 * cards that the table code adds or removes, and the other setters record names, states, times and
 * the cover switch. Most of this changes the store alone, and the popup reads it back in a
 * rebuild. RemoveCardList also clears the row of an open popup.
 */
#include "pc/lobby/streaming/streaming_manager.h"

#include "engine/core/world.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "table/commands/open_ends.h"

namespace pc {

static const studio::Receiver add(table::AddStreamedCards, [](int64_t gcKey, const auto& cards) {
    StreamingManager::Instance()->AddCardList(gcKey, cards);
});
static const studio::Receiver remove(table::RemoveStreamedCards, [](int64_t gcKey) {
    StreamingManager::Instance()->RemoveCardList(gcKey);
});

StreamingTableInfo* StreamingManager::Find(int64_t gcKey) {
    const auto found = _streamingTableInfoList.find(gcKey);
    return found == _streamingTableInfoList.end() ? nullptr : &found->second;
}

StreamingTableInfo& StreamingManager::Add(int64_t gcKey) {
    // A new key starts with the defaults: waiting, no cards, cards covered. A known one keeps all
    // its other fields, so names and cards may arrive in either order.
    StreamingTableInfo& info = _streamingTableInfoList[gcKey];
    info.gcKey = gcKey;
    return info;
}

void StreamingManager::SetTable(int64_t gcKey, std::string name) { Add(gcKey).name = std::move(name); }

void StreamingManager::AddCardList(int64_t gcKey, std::vector<uint16_t> cardList) {
    Add(gcKey).tableCardList = std::move(cardList);
}

const std::vector<uint16_t>* StreamingManager::GetCardList(int64_t gcKey) const {
    const auto found = _streamingTableInfoList.find(gcKey);
    // Null means an unknown table, an empty list a known one without cards. The pointer leads into
    // the store, so it ends with the table's entry.
    return found == _streamingTableInfoList.end() ? nullptr : &found->second.tableCardList;
}

void StreamingManager::RemoveCardList(int64_t gcKey) {
    StreamingTableInfo* info = Find(gcKey);
    if (!info) return;
    info->tableCardList.clear();
    if (const auto popup = LobbyLivePopup::Find()) popup->ClearCard(gcKey);
}

void StreamingManager::SetCardOnOffToggle(int64_t gcKey, bool on) {
    if (StreamingTableInfo* info = Find(gcKey)) info->cardOnOffToggle = on;
}

void StreamingManager::SetTableState(int64_t gcKey, LiveHandState state, bool isAddAction) {
    StreamingTableInfo* info = Find(gcKey);
    if (!info) return;
    info->remainTime = 0;  // each of these reports ends a turn
    // A folded hand would come back with the next rebuild.
    if (state == LiveHandState::Wait || state == LiveHandState::View) info->tableCardList.clear();
    // For example, Sitout with isAddAction, then StageEnd, then Sitout without it leave Sitout,
    // Sitout and Wait in the store.
    if (state == LiveHandState::Sitout && !isAddAction)
        info->state = LiveHandState::Wait;
    else if (info->state != LiveHandState::Sitout)
        info->state = state;
}

void StreamingManager::SetTime(int64_t gcKey, uint16_t time) {
    StreamingTableInfo* info = Find(gcKey);
    if (!info) return;
    info->remainTime = time;
    // The time of the report is kept with it, so a rebuild 5 seconds after a report of 18 starts
    // the timer at 13.
    info->startTime = engine::World::Get().clock.RealTime();
}

}  // namespace pc
