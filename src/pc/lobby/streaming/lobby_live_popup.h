#pragma once

#include <map>

#include "engine/ui/toggle.h"
#include "pc/lobby/streaming/item_streaming.h"
#include "pc/lobby/streaming/streaming_manager.h"
#include "ui/popup/base_popup.h"

namespace pc {

// The lobby's view of all tables while the player streams: a row for each table window, by its display
// number, with the player's cards, state and turn timer. It opens minimized.
class LobbyLivePopup : public ui::InstantiatePopup {
public:
    struct Table {
        int32_t displayNumber = 0;
        int64_t gcKey = 0;
        std::string name;  // empty until its window has told it
    };

    static engine::Ref<LobbyLivePopup> Find();  // the open one

    bool ShowPopup() override;
    // Gives the open table windows their rows, and draws them from the store.
    void Rebuild(const std::vector<Table>& tables);

    // --- These do nothing for a table without a row.
    int GetTableIndexByGCKey(int64_t gcKey) const;  // of its row, or -1
    void SetTableName(int64_t gcKey, const std::string& name);
    void SetCard(int64_t gcKey, const std::vector<uint16_t>& cardList);
    void ClearCard(int64_t gcKey);
    void SetCardOnOffToggle(int64_t gcKey, bool value);
    void SetState(int64_t gcKey, LiveHandState state, bool isRefresh, bool isAddAction);
    void SetTime(int64_t gcKey, uint16_t time, double startTime);
    void ShowTimer(int64_t gcKey, bool isShow);
    bool IsSitout(int64_t gcKey) const;
    void ShowSelect(int64_t gcKey, bool isHighlight);

    void SetIngameTabToggle(bool on);  // tells nobody
    void OnClickMinimize();
    void OnClickMaximize();

    void OnShown() override;
    void OnHidden() override;

private:
    engine::Ref<item_Streaming> RowOf(int64_t gcKey) const;
    void SetTableList(std::map<int32_t, int64_t> tableList);
    void Set(const StreamingTableInfo& info, bool isRefresh);
    void CheckNoList();
    void OnHandInfo(const studio::QNVariant& bag);
    void OnTimeInfo(const studio::QNVariant& bag);
    void OnState(const studio::QNVariant& bag);
    void OnToggleIngamePanel(bool on);
    void OnClickClose();

    std::vector<engine::Ref<item_Streaming>> _itemStreaming;
    engine::Ref<engine::Object> _goNoList;
    engine::Ref<engine::Toggle> _toggleIngamePanel;
    std::map<int32_t, int64_t> _tableList;  // keys by display number
    EXPOSE(LobbyLivePopup, _itemStreaming, _goNoList, _toggleIngamePanel, OnToggleIngamePanel,
           OnClickMinimize, OnClickClose)
};

}  // namespace pc
