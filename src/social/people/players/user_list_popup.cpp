/*
 * Turns the chosen panel, keyword and sorting into queries for a PeopleList and shows the totals
 * that it reports. OnPanel, the search buttons and a new kind of sorting all end in
 * RefreshUserList, which builds the query from _panelType, _sortType and _strKeyWord. Only a
 * change of direction is done here, by SortingList on the rows already loaded. Each row is a
 * UserListItem, which opens the small profile when pressed.
 */
#include "social/people/players/user_list_popup.h"

#include "app/text/players.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "engine/data/text.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {
namespace {

const ui::PopupClass<UserListPopup> user_list_popup_row(ui::PopupType::UserList);

using Panel = UserListPopup::E_PANEL_TYPE;

// Where the service says how many there are, and how many there may be.
const char* CountTerm(Panel panel) {
    return panel == Panel::Follower ? "playerlist_tab_follower_info"
           : panel == Panel::Block  ? "playerlist_tab_block_info"
                                    : nullptr;
}

}  // namespace

void UserListPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _sort->SetDefaultSortOrder(ui::SortOrder::DescendingPower);
    _people->Counted.Add(this, &UserListPopup::OnCounted);
}

bool UserListPopup::ShowPopup() {
    // Only the first opening picks a panel. Later ones keep the last panel and ask for nothing
    // here.
    if (_panelType == Panel::Unknown) OnPanel(int(Panel::Recommend));
    return InstantiatePopup::ShowPopup();
}

void UserListPopup::OnPanel(int panel) {
    if (_panelType == Panel(panel)) return;
    _panelType = Panel(panel);
    _sortType = E_SORT_TYPE::NickName;
    _sort->SetSelect(int(_sortType));
    _goSearch->Show(_panelType == Panel::Recommend);
    // Recommend and Recent have no count term, so OnCounted wouldn't overwrite the numbers left by
    // the former panel.
    _textCount->Clear();
    RefreshUserList();
}

void UserListPopup::RefreshUserList() {
    switch (_panelType) {
        // Recent sets no keeps, so players stay in it whatever their relation becomes. The next
        // two lose a player as soon as he is no longer followed or blocked.
        case Panel::Recent:
            return _people->Load({.operation = Messenger::Recent, .none = "friend_nobody_met"});
        case Panel::Follower:
            return _people->Load(
                {.operation = Messenger::Followed, .keeps = kFollowed, .none = "friend_tap_nonefreind"});
        case Panel::Block:
            return _people->Load(
                {.operation = Messenger::Blocked, .keeps = kBlocked, .none = "friend_tap_noneblock"});
        default:
            break;
    }
    // Indexed by E_SORT_TYPE, so the order must match: Level is 1 and sends "L".
    constexpr const char* kSortKeys[] = {"N", "L", "P"};
    // Without a name, the service recommends a single page.
    _people->Load({.operation = Messenger::Search,
                   .fields = {{"sort1", kSortKeys[size_t(_sortType)]},
                              {"sort2", _sort->GetSortOrder() == ui::SortOrder::AscendingOrder ? "A" : "D"},
                              {"search", _strKeyWord}},
                   .pages = !_strKeyWord.empty()});
}

void UserListPopup::OnCounted(int count, int most) {
    if (const char* term = CountTerm(_panelType)) _textCount->Set(app::FillTerm(term, count, most));
}

void UserListPopup::OnClickSearch() {
    const std::string keyword = app::TypedWord(_inputField);
    // An empty keyword passes, for it brings the recommended players back. One that is too short
    // leaves the list and the former keyword untouched.
    if (!keyword.empty() && !IsLongEnough(keyword)) return;
    _strKeyWord = keyword;
    RefreshUserList();
}

void UserListPopup::OnClickCancel() {
    _inputField->SetSilent({});
    // The query reads _strKeyWord and not the field, so emptying the field alone would repeat the
    // old search.
    _strKeyWord.clear();
    RefreshUserList();
}

// The chosen order again turns what is here round; another one asks the service.
void UserListPopup::OnSortChanged() {
    const auto type = E_SORT_TYPE(_sort->GetSelectIndex());
    if (std::exchange(_sortType, type) == type)
        SortingList();
    else
        RefreshUserList();
}

void UserListPopup::SortingList() {
    const bool ascending = _sort->GetSortOrder() == ui::SortOrder::AscendingOrder;
    // The list keeps this order and uses it again for rows that come later, hence the captures by
    // value.
    _people->Sort([type = _sortType, ascending](const UserListInfo& one, const UserListInfo& other) {
        // Descending swaps the two players instead of negating the result, since a negated "less"
        // would be true for equal ones and break the sort. With levels 5 and 8 descending, 8 < 5
        // is false, so 5 doesn't go before 8.
        const UserListInfo &a = ascending ? one : other, &b = ascending ? other : one;
        if (type == E_SORT_TYPE::Level) return a._level < b._level;
        if (type == E_SORT_TYPE::GamePlay) return a._playCount < b._playCount;
        return engine::CompareNames(a._userNick, b._userNick) < 0;
    });
}

void UserListItem::ShowIn(PeopleList&, const UserListInfo& info, int) {
    // Kept for OnClickUserItem, which comes later and is given no player.
    _userinfo = info;
    _textLevel->Set(fmt::format("LV {}", info._level));
    _textNick->Set(info._userNick);
    _playerPortrait->SetAvatar(info._imagePic);
    _playerPortrait->DisplayNationalFlag(info._countrycode);
    _goOnline->Show(info._isOnline != 0);
    _goFollow->Show(info._relation == kFollowed);
    _goBlock->Show(info._relation == kBlocked);
    app::SetHighlightPlayer_TMP(packets::_e_client_label(info._st), "#f3eee2", _textNick, _img_badge);
}

void UserListItem::OnClickUserItem() {
    ui::ShowMiniProfilePopup(_userinfo._userNo, _userinfo._imagePic, _userinfo._st);
}

}  // namespace social
