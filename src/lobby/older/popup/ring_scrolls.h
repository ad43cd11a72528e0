// The lists in the tabs of TableListPopup. Each is subscribed exactly while it is shown.
#pragma once

#include "lobby/model/groups.h"
#include "lobby/model/windowed_list.h"
#include "lobby/older/common/list_notice.h"
#include "lobby/older/popup/table_view_info.h"

namespace lobby {

// Holds what the group list and the table list have in common: the view, the notice and the number
// of the game. It has no entries of its own; each derived class adds a WindowedList of its entry
// type and the hooks around being shown and hidden.
class RingScroll : public engine::Component {
protected:
    // Both derived lists hand these same rules to their window, so a change here alters groups and
    // tables alike.
    static constexpr WindowRules kRules{.size = 40, .step = 10, .size_back = 50, .size_forth = 30};

    // The game is kept as a plain int for EXPOSE and becomes an app::Game only here.
    app::Game Game() const { return app::Game(si_no); }
    void AwaitRows();
    void ShowRows(int count);

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<engine::Text> _textNoList;
    ListNotice notice_;
    int si_no = 0;
    EXPOSE(RingScroll, _scroll, _textNoList, si_no)
};

class GroupScroll : public RingScroll {
public:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Ask(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnFillItem(engine::ListView& list, int index);

    // The window decides which range it wants and calls back into Ask for it. The callback holds
    // `this`, so a copied or moved object would still call the first one.
    WindowedList<Group> _lists{*this, kRules, [this](int start, int end) { Ask(start, end); }};
    EXPOSE(GroupScroll)
};
using Group_Holdem = GroupScroll;
using Group_Omaha = GroupScroll;

class TableScroll : public RingScroll {
public:
    // Hands the table to the view that lies over the list; that view hides, refills and shows
    // itself, so a second table can be chosen while one is open.
    void OnClickTableInfoItem(const packets::_s_table_view_data& table) { _tableView->UpdateInfo(table); }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Ask(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnFillItem(engine::ListView& list, int index);

    engine::Ref<TableView_Info> _tableView;
    WindowedList<packets::_s_table_view_data> _lists{*this, kRules,
                                                     [this](int start, int end) { Ask(start, end); }};
    EXPOSE(TableScroll, _tableView)
};
using Table_Holdem = TableScroll;
using Table_Omaha = TableScroll;

// All-in-or-fold has no list here, only so many empty rows.
class EmptyScroll : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Ref<engine::ListView> _scroll;
    int rows = 0;
    EXPOSE(EmptyScroll, _scroll, rows)
};
using Group_AoF = EmptyScroll;
using Table_AoF = EmptyScroll;

}  // namespace lobby
