/*
 * A popup that steers one PeopleList, and the row that the list fills for each player. The popup
 * hands its list a query and hears back through Counted; the list calls ShowIn on the rows.
 */
#pragma once

#include "engine/ui/input_field.h"
#include "social/people/friends/people_list.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/buttons/combo_box.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace social {

// The older lobby's players, three to a line: recommended ones, those met lately, followed and blocked.
class UserListPopup : public ui::InstantiatePopup {
public:
    // OnPanel casts its number to this, so 0 is Recommend. Unknown holds only until the first
    // panel is chosen.
    enum class E_PANEL_TYPE { Unknown = -1, Recommend, Recent, Follower, Block };
    // The same numbers are the positions in the combo box and in the sort keys sent to the
    // service, so all three must keep one order.
    enum class E_SORT_TYPE { Unknown = -1, NickName, Level, GamePlay };

    bool ShowPopup() override;

    void OnCreated() override;

private:
    void OnPanel(int panel);
    void RefreshUserList();
    void OnCounted(int count, int most);
    void OnClickSearch();
    void OnClickCancel();
    void OnSortChanged();
    // Sorts the loaded rows without a request.
    void SortingList();

    engine::Ref<PeopleList> _people;
    engine::Ref<engine::Widget> _goSearch;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Text> _textCount;
    engine::Ref<ui::ComboBox> _sort;  // by E_SORT_TYPE

    E_PANEL_TYPE _panelType = E_PANEL_TYPE::Unknown;
    E_SORT_TYPE _sortType = E_SORT_TYPE::NickName;
    // The word last searched for, which may differ from what stands in the field. Empty means
    // recommendations.
    std::string _strKeyWord;
    EXPOSE(UserListPopup, _people, _goSearch, _inputField, _textCount, _sort, OnPanel, OnClickSearch,
           OnClickCancel, OnSortChanged)
};

// One of them. A press opens the small profile.
class UserListItem : public PeopleRow {
public:
    void ShowIn(PeopleList& list, const UserListInfo& info, int index) override;

private:
    void OnClickUserItem();

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _textLevel, _textNick;
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::Widget> _goOnline, _goFollow, _goBlock;
    UserListInfo _userinfo;
    EXPOSE(UserListItem, _playerPortrait, _textLevel, _textNick, _img_badge, _goOnline, _goFollow, _goBlock,
           OnClickUserItem)
};

}  // namespace social
