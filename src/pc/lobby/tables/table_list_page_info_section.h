#pragma once

#include <optional>

#include "engine/lists/list_view.h"
#include "lobby/lists/banners/winner_list_popups.h"
#include "lobby/lists/rings/ring_row.h"
#include "lobby/lists/rings/sort_header.h"
#include "lobby/model/table_entry.h"
#include "pc/lobby/tables/item_pc_ver_table_list_info.h"

namespace packets {
struct _s_list_info;
}
namespace table {
class BBJJackPotUserDetailPopup_PC;
}

namespace pc {

// The panel beside a list that shows the tables of what is selected there: of a ring-game group, a sit and
// go, or a channel of pick and go. At most one table is open, and shows its players.
class TableListPage_InfoSection : public engine::Component {
public:
    using SECTION_TYPE = lobby::SECTION_TYPE;

    // --- Ring games
    // The group is known and its tables are on their way. Those of another group go at once.
    void ShowGroup(const lobby::Group& group);
    void ShowNothing(bool ask_to_choose);
    void ShowFailure();  // tables that are shown already stay
    engine::Event<> RetryWanted;

    // The tables of a group, or without one those of a sit and go. `onStay` refreshes them in place: the list
    // doesn't move, keeps the player's order, and the open table stays open.
    void UpdateSection(const lobby::TableInfos& list_info, SECTION_TYPE type,
                       const lobby::Group* group_view_data, int32_t focused_table_no, bool onStay);
    // A channel of pick and go, or with a table's number only that table, which `showList` has to name too.
    void UpdateSection(const lobby::TableInfos& list_info, int64_t buyIn, int32_t pngNumber,
                       int32_t inProgressTableNo = 0,
                       const std::vector<packets::_s_list_info>* showList = nullptr);
    void Refresh() { _loopListView->SetCount(int(_showList_infos.size()), false); }
    void EmptyObj(bool isActive);
    const std::vector<TableListInfo>& Tables() const { return _showList_infos; }

    engine::Ref<lobby::SubPopup_BBJ_JackpotUserList> GetBBJJackPotUserList() const {
        return sub_BBJ_JackpotUserList;
    }
    engine::Ref<lobby::SubPopup_AOF_JackpotUserList> GetJackpotUserListPopup() const {
        return sub_AOF_JackpotUserList;
    }
    engine::Ref<table::BBJJackPotUserDetailPopup_PC> GetBBJJackPotUserDetailPopup() const;
    void CloseAllSubPopup();  // those three, and the popup with a winner's hand

    void OnCreated() override;
    void OnShown() override;

private:
    enum class Notice { None, Choose, Loading, Failed, Empty };

    void Reset(SECTION_TYPE type, const lobby::Group* group, bool onStay = false);
    void ShowNotice(Notice notice);
    void Expand(int32_t table_no);
    int32_t OpenTable() const;  // its number, or 0
    bool Lists(int32_t table_no) const;
    void Draw(bool onStay);
    void Sort(lobby::TableOrder order, bool descending);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnToggled(int32_t table_no);
    void OnClickRetry();
    bool IsComing() const;  // what _btn_randEnter asks for
    void OnClickRandomEnter();
    void OnClickInProgressEnter();

    engine::Ref<lobby::RingRow> _groupCard;
    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Object> _container_Buttons, obj_ChannelButtons, obj_InProgressButtons;
    engine::Ref<engine::Button> _btn_randEnter, _btn_retryTables;
    engine::Ref<engine::Toggle> toggle_tableNo, toggle_player, toggle_watcher, toggle_time;
    engine::Ref<engine::Object> _obj_emptyPanel;
    engine::Ref<engine::Text> _text_notice;
    engine::Ref<lobby::SubPopup_BBJ_JackpotUserList> sub_BBJ_JackpotUserList;
    engine::Ref<lobby::SubPopup_AOF_JackpotUserList> sub_AOF_JackpotUserList;
    lobby::SortHeader header_;
    std::optional<std::pair<lobby::TableOrder, bool>> sort_;  // and whether descending

    SECTION_TYPE _curType = SECTION_TYPE::NLH;
    std::vector<TableListInfo> _list_infos, _showList_infos;  // as received, and as drawn
    std::optional<lobby::Group> _group_view_data;
    int64_t _buyIn = 0;
    int32_t _pngNumber = 0;
    std::optional<lobby::KnownTable> curInProgressInfo;
    Notice notice_ = Notice::None;
    bool on_stay_ = false;
    engine::ClickGuard guard_;
    EXPOSE(TableListPage_InfoSection, _groupCard, _loopListView, _container_Buttons, obj_ChannelButtons,
           obj_InProgressButtons, _btn_randEnter, _btn_retryTables, toggle_tableNo, toggle_player,
           toggle_watcher, toggle_time, _obj_emptyPanel, _text_notice, sub_BBJ_JackpotUserList,
           sub_AOF_JackpotUserList, OnClickRetry, OnClickRandomEnter, OnClickInProgressEnter)
};

}  // namespace pc
