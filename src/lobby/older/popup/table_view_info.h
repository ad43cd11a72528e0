// Who sits at one table: as a list, and as a ring of seats.
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/ring/lists.h"
#include "studio/variant.h"

namespace lobby {

class TableInfo_UserInfo : public engine::Component {
public:
    void UpdateInfo(bool show, const std::string& flag = {}, const std::string& nickname = {},
                    int64_t chip = 0);

private:
    engine::Ref<engine::Object> _goEmpty, _goSit;
    engine::Ref<engine::Image> _imageFlag;
    engine::Ref<engine::Text> _textNickName, _textChip;
    EXPOSE(TableInfo_UserInfo, _goEmpty, _goSit, _imageFlag, _textNickName, _textChip)
};

// The ring of seats. While it is shown, the server pushes its table's players.
class TableInfo_UserPanel : public engine::Component {
public:
    // Before it is shown.
    void Set(int32_t tableNumber, bool isMaxUser_9, const std::string& tableName,
             const std::string& tableBlind);
    void UpdateChangeInfo(const packets::P_RingGame_Table_detail_Change_INFO& push);

    engine::Event<const packets::List<packets::_s_table_view_user_data>&> PlayersCame;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void slot_OnUpdateTableUserInfo(const studio::QNVariant& bag);

    engine::Ref<engine::Object> _goUserInfo_9, _goUserInfo_6;
    std::vector<engine::Ref<TableInfo_UserInfo>> _userInfo_9, _userInfo_6;  // by seat
    engine::Ref<engine::Text> _text_tableName, _text_tableBlindInfo;
    int32_t _tableNumber = 0;
    bool _isMax9 = false;
    EXPOSE(TableInfo_UserPanel, _goUserInfo_9, _goUserInfo_6, _userInfo_9, _userInfo_6, _text_tableName,
           _text_tableBlindInfo)
};

// One player of a table, or of a group.
class gridItem_TableList_TableInfo : public engine::Component {
public:
    void UpdateInfo(const packets::_s_table_view_user_data& user);
    void UpdateInfo(const packets::_s_group_view_user_data& user);

private:
    void OnClickEnter();

    engine::Ref<engine::Text> _textPlayers, _textChips, _textTable;
    EXPOSE(gridItem_TableList_TableInfo, _textPlayers, _textChips, _textTable, OnClickEnter)
};
using gridItem_TableList_GroupInfo = gridItem_TableList_TableInfo;

// Lies over a list of tables, and shows the chosen one.
class TableView_Info : public engine::Component {
public:
    void UpdateInfo(const packets::_s_table_view_data& table);
    bool IsShowTableInfo() const { return GetObject().Active(); }
    void OnClickBack() { GetObject().SetActive(false); }
    void OnClickOpenTable();

    void OnCreated() override;

private:
    engine::Ref<TableInfo_UserPanel> _userPanel;
    engine::Ref<engine::ListView> _playerScroll;
    packets::_s_table_view_data _listInfo;
    packets::List<packets::_s_table_view_user_data> _listdata;
    EXPOSE(TableView_Info, _userPanel, _playerScroll, OnClickBack, OnClickOpenTable)
};

}  // namespace lobby
