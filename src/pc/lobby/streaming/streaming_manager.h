#pragma once

#include <map>
#include <string>
#include <vector>

#include "studio/singleton.h"
#include "table/model/live_hand_state.h"

namespace pc {

using table::LiveHandState;

struct StreamingTableInfo {
    int64_t gcKey = 0;
    std::string name;
    std::vector<uint16_t> tableCardList;  // the player's hole cards
    LiveHandState state = LiveHandState::Wait;
    uint16_t remainTime = 0;      // seconds on the turn timer
    double startTime = 0;         // when that was reported, in real time
    bool cardOnOffToggle = true;  // the table's window covers the cards
};

// What the live popup shows of each table, so that it can be rebuilt at any time. The lobby process fills it
// from the packets that it passes on. Only SetTable and AddCardList add a table; the others skip unknown
// keys.
class StreamingManager : public studio::QNMonoSingleton<StreamingManager> {
public:
    const std::map<int64_t, StreamingTableInfo>& GetStreamingTableList() const {
        return _streamingTableInfoList;
    }
    void SetTable(int64_t gcKey, std::string name);
    void RemoveStreamingTable(int64_t gcKey) { _streamingTableInfoList.erase(gcKey); }

    void AddCardList(int64_t gcKey, std::vector<uint16_t> cardList);
    const std::vector<uint16_t>* GetCardList(int64_t gcKey) const;
    void RemoveCardList(int64_t gcKey);  // from the open popup too

    void SetCardOnOffToggle(int64_t gcKey, bool on);
    // A player who sits out stays so until Sitout comes without isAddAction.
    void SetTableState(int64_t gcKey, LiveHandState state, bool isAddAction);
    void SetTime(int64_t gcKey, uint16_t time);

private:
    StreamingTableInfo* Find(int64_t gcKey);
    StreamingTableInfo& Add(int64_t gcKey);

    std::map<int64_t, StreamingTableInfo> _streamingTableInfoList;
};

}  // namespace pc
