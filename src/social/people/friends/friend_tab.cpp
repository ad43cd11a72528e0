/*
 * Shows several kinds of players in one PeopleList, with _listType deciding the query, the bar
 * below and what the change button asks for. Open sets the type, the bar and the ticking and then
 * loads, while OnClickUnFollow changes the mode of the list already shown. Counts and ticks come
 * back through the list's events.
 */
#include "social/people/friends/friend_tab.h"

#include "app/text/term.h"
#include "app/text/texts.h"

namespace social {
namespace {

PeopleList::Query QueryOf(FriendTab::E_LIST_TYPE type) {
    using Type = FriendTab::E_LIST_TYPE;
    switch (type) {
        case Type::BlackList:
            return {.operation = Messenger::Blocked,
                    .rows = 100,
                    .keeps = kBlocked,
                    .loading = "freind_blacklist_call",
                    .none = "friend_tap_noneblock"};
        case Type::Search:
            // Up to 30 players without further pages, and no relation to keep, so the row can stay
            // when the player is followed.
            return {.operation = Messenger::Recent, .rows = 30, .pages = false, .none = "friend_nobody_met"};
        // Friend and FriendCancel both show the followed players, so they share this query.
        default:
            return {.operation = Messenger::Followed,
                    .rows = 100,
                    .by_name = true,
                    .keeps = kFollowed,
                    .loading = "freind_list_call",
                    .none = "friend_tap_nonefreind"};
    }
}

}  // namespace

void FriendTab::OnCreated() {
    _people->TicksChanged.Add(this, &FriendTab::ShowTicks);
    _people->Counted.Add(this, &FriendTab::OnCounted);
    // The type is still Unknown here, which hides all four bars until a list is opened.
    SetBottomUI();
}

void FriendTab::OnPage() {
    if (_listType != E_LIST_TYPE::Search) RefreshList();
}

void FriendTab::RefreshList() {
    // Unknown and FriendCancel go to GotoBack with Search: the first call thus opens the followed
    // players, and a change made while unfollowing ends that mode.
    if (_listType == E_LIST_TYPE::Friend || _listType == E_LIST_TYPE::BlackList)
        _people->Renew();
    else
        GotoBack();
}

void FriendTab::GotoBack() {
    _inputField->SetSilent({});
    Open(E_LIST_TYPE::Friend);
}

void FriendTab::Open(E_LIST_TYPE type) {
    // Friend is let through even when it is current, because GotoBack relies on it to load again.
    // Pressing another tab twice does nothing.
    if (type != E_LIST_TYPE::Friend && type == _listType) return;
    // Set before loading, as OnCounted reads it when the count arrives.
    _listType = type;
    SetBottomUI();
    _people->SetTicking(type == E_LIST_TYPE::BlackList);
    _people->Load(QueryOf(type));
}

// The same list, with boxes to tick.
void FriendTab::OnClickUnFollow() {
    if (_listType != E_LIST_TYPE::Friend) return;
    _listType = E_LIST_TYPE::FriendCancel;
    SetBottomUI();
    // Nothing is loaded, so the players already shown simply get their boxes.
    _people->SetTicking(true);
}

void FriendTab::SetBottomUI() {
    _goFriendTab->Show(_listType == E_LIST_TYPE::Friend);
    _goUnFollowTab->Show(_listType == E_LIST_TYPE::FriendCancel);
    _goBlackListTab->Show(_listType == E_LIST_TYPE::BlackList);
    _goSearchTab->Show(_listType == E_LIST_TYPE::Search);
}

void FriendTab::ShowTicks() {
    const auto ticked = _people->Ticked().size();
    if (ticked > 0)
        _textCheckCount->Set(app::FillTerm("friend_choice", ticked));
    else
        _textCheckCount->SetTerm("friend_tap_disfriend");
    for (const auto& button : _btnChange) button->SetInteractable(ticked > 0);
    _btnManage->SetInteractable(!_people->People().empty());
}

void FriendTab::OnCounted(int count, int most) {
    // The text counts followed players, so totals of the other lists must not overwrite it.
    if (_listType == E_LIST_TYPE::Search || _listType == E_LIST_TYPE::BlackList) return;
    _textFriendCount->Set(app::FillTerm("friend_tap_subtitle", count, most));
}

void FriendTab::OnClickSearch() {
    const std::string keyword = app::TypedWord(_inputField);
    // An empty field is ignored here and the present list stays.
    if (keyword.empty() || !IsLongEnough(keyword)) return;
    _people->Load({.operation = Messenger::Search, .fields = ByName(keyword), .rows = 50, .pages = false});
}

void FriendTab::OnValueChangedSearch() { _goIconCancle->Show(!_inputField->Get().empty()); }

// The lobby server's reply renews the list.
void FriendTab::OnClickChangeFriend() {
    // Rows tick in BlackList and FriendCancel, so what is not a release is an unfollow.
    Request(_listType == E_LIST_TYPE::BlackList ? RelationStep::Release : RelationStep::Unfollow,
            _people->Ticked());
}

}  // namespace social
