// The tables of one group, over the list of groups on a phone.
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/lists/rings/sort_header.h"
#include "lobby/model/group_tables.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The tables live in two vectors: as the server sent them, and as the sorted copy that the list
// view draws by index. One routine slot holds the question for them, so a new question takes the
// place of the one before.
class Container_TableListView : public engine::Component {
public:
    // Fills the head, and asks for the tables.
    void OnPage(const Group& data_, int64_t jackpot_value_);
    // Asks again for the group of the last OnPage; the rows on view go at once.
    void UpdateData();
    void Sort(TableOrder order, bool descending);
    void JoinRandomEnter();  // any table of the group, without a question

    // In drawing order, with their expanded flags. The reference is to a member that the next
    // question or sort refills.
    const std::vector<TableData>& Tables() const { return _showList_tableDatas; }

    void OnCreated() override;
    void OnShown() override;

private:
    void ShowHead(int64_t jackpot);
    // Null means that no list came, which brings up the retry button.
    void TakeTables(const TableInfos* tables);
    void ShowTables(std::vector<TableData> tables);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void ToggleExpanded(int32_t table_no);
    void OnClickRandomEnter();

    engine::Ref<engine::Object> _goHeadsUpIcon, _go4PlayerIcon, _go6PlayerIcon, _go9PlayerIcon;
    engine::Ref<engine::Text> text_blind, text_buyin, text_aof_jackpot, text_totalPlayer, text_tableCount;
    engine::Ref<engine::Image> img_currencyIcon, img_tableCount_icon;
    engine::Ref<engine::Object> obj_AOFInfo, btn_retry;
    engine::Ref<engine::Toggle> toggle_tableNo, toggle_player, toggle_watcher, toggle_time;
    engine::Ref<engine::ListView> _loopListView_Main;
    engine::Ref<engine::Text> text_loadState;

    Group _data;
    std::vector<TableData> _list_tableDatas;      // as they came
    std::vector<TableData> _showList_tableDatas;  // as they are drawn
    SortHeader header_;
    engine::ClickGuard guard_;
    // Set when a question starts and cleared by either outcome. If it is still set in OnShown,
    // hiding cut the question off, and it is asked again.
    bool waits_ = false;  // for the tables
    engine::RoutineSlot asking_;
    EXPOSE(Container_TableListView, _goHeadsUpIcon, _go4PlayerIcon, _go6PlayerIcon, _go9PlayerIcon,
           text_blind, text_buyin, text_aof_jackpot, text_totalPlayer, text_tableCount, img_currencyIcon,
           img_tableCount_icon, obj_AOFInfo, btn_retry, toggle_tableNo, toggle_player, toggle_watcher,
           toggle_time, _loopListView_Main, text_loadState, OnClickRandomEnter, UpdateData)
};

class SubPopup_TableListView : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    // The using line above keeps the base's ShowPopup() visible, which this overload would
    // otherwise hide and which it calls.
    void ShowPopup(const Group& groupviewdata_, int64_t jackpot_value_);
    void ClosePopup() override { DisablePopup(); }
    // An active object isn't enough: once IsClose() holds, the popup counts as not shown.
    bool isShow() const { return GetObject().Active() && !IsClose(); }

private:
    engine::Ref<Container_TableListView> container_tablelistView;
    engine::Ref<engine::Text> text_groupName, text_tableCnt;
    engine::Ref<engine::Image> obj_PokerChipIcon;
    EXPOSE(SubPopup_TableListView, container_tablelistView, text_groupName, text_tableCnt, obj_PokerChipIcon)
};

}  // namespace lobby
