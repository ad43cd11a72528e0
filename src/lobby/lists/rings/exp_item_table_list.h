#pragma once

#include "engine/ui/button.h"
#include "lobby/lists/rings/mini_table_view.h"
#include "studio/hook.h"

namespace lobby {

inline studio::Hook<void()> UpdatePcTableList{"PCPage_TableList.UpdateCurrentPage"};

// One table of a group. Unfolded, it shows who sits there, and for poker chips the way in.
class expItem_TableList : public engine::Component {
public:
    static constexpr float SHRINK_HEIGHT = 54, EXPAND_HEIGHT = 490;

    // `toggle` is to fold or unfold this table and fill the row again.
    void SetItemData(const TableData& tableData_, std::function<void()> toggle);
    // Refreshes the list that the PC lobby shows, if there is one.
    static void UpdateList() { UpdatePcTableList(); }

    void OnCreated() override;
    void OnHidden() override { guard_.Clear(); }

private:
    void OnExpandBtnClicked();
    void OnClickEnter();

    engine::Ref<MiniTableView> miniTableView;
    engine::Ref<engine::Button> _btn_enter;
    engine::Ref<engine::Object> objExpandRoot, arrow;
    engine::Ref<engine::Text> text_tableNo, text_playerCnt, text_watcherCnt, text_time;

    TableData _curTableData;
    std::function<void()> toggle_;
    engine::ClickGuard guard_;
    engine::RoutineSlot players_;
    EXPOSE(expItem_TableList, miniTableView, _btn_enter, objExpandRoot, arrow, text_tableNo, text_playerCnt,
           text_watcherCnt, text_time, OnExpandBtnClicked, OnClickEnter)
};

}  // namespace lobby
