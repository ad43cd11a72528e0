// The rows of the older lists that are as wide as their list.
#pragma once

#include "lobby/lists/rings/ring_row.h"

namespace lobby {

// A ring row that can be selected and bookmarked.
class MarkedRingRow : public RingRow {
public:
    void SetSelected(bool isSelected);
    void SetSelected(int selectedIndex) { SetSelected(selectedIndex == _index); }
    int GetSeletedIndex() const { return _index; }
    void OnSelectItem();
    void OnChange_BookMark();

    std::function<void(int index)> callback_selected;

protected:
    void Fill(const Group& group, RowOptions options, int index, bool isSelected);

private:
    engine::Ref<engine::Object> _obj_select, _img_bookmarkOn;
    int _index = 0;
    EXPOSE(MarkedRingRow, _obj_select, _img_bookmarkOn, OnSelectItem, OnChange_BookMark)
};

// One table, or one group.
class gridItem_TableList_TableItem : public MarkedRingRow {
public:
    using Table = packets::_s_table_view_data;

    // `isShowInfo`: the list has this table opened, and the row is marked.
    void UpdateInfo(const Table& table, bool isShowInfo,
                    std::function<void(const Table&)> onClickTableInfoItem, bool isRecommend);
    void UpdateInfo(const Group& group, RowOptions options, int index, bool isSelected);
    void ShowPlaceholder();  // shows its ground only, and leads nowhere
    void ShowIcon();

private:
    void Enter() override;

    engine::Ref<engine::Object> _goContent;
    std::vector<engine::Ref<engine::Object>> _goIcon;  // rake cap, ante, turbo
    bool shows_table_ = false;
    EXPOSE(gridItem_TableList_TableItem, _goContent, _goIcon)
};

// One group of all-in-or-fold, with its share of the jackpot.
class item_Tablelist_AOF : public MarkedRingRow {
public:
    using Delegate_OnClickAOFGroupItem = std::function<void(const Group&, int64_t jackpotPrize)>;

    void UpdateInfo(const Group& listitem, Delegate_OnClickAOFGroupItem onClickGroupItem, bool isRecommend,
                    int64_t accumulate_prize, int index = 0, bool isSelected = false);

private:
    void Enter() override;

    engine::Ref<engine::Text> _text_QuillpotPrize_value;
    EXPOSE(item_Tablelist_AOF, _text_QuillpotPrize_value)
};

}  // namespace lobby
