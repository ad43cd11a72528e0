/*
 * Lists players met lately while the field is empty, and those found by name once a word is typed.
 * Opening and clearing both go through ClearInputField, which ends in a search with no word and so
 * brings back the players met lately.
 */
#include "social/people/friends/friend_search_popup.h"

#include "app/text/texts.h"
#include "social/people/friends/friend_list_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

const ui::PopupClass<FriendSearchPopup> friend_search_popup_row(ui::PopupType::Friend_search);

}  // namespace

bool FriendSearchPopup::ShowPopup() {
    ClearInputField();
    return InstantiatePopup::ShowPopup();
}

void FriendSearchPopup::ClosePopup() {
    if (const auto friends = ui::PopupManager::Instance()->Find<FriendListPopup>()) friends->RefreshTab();
    InstantiatePopup::ClosePopup();
}

void FriendSearchPopup::OnClickSearch() {
    const std::string keyword = app::TypedWord(_inputField);
    // A word that is too short leaves the title and the list as they were.
    if (!keyword.empty() && !IsLongEnough(keyword)) return;
    _textTitle->SetTerm(keyword.empty() ? "friend_met_lately" : "friend_found");
    // Both queries keep strangers, so a player who is followed or blocked from here drops out.
    PeopleList::Query query{.operation = Messenger::Recent, .keeps = kStranger, .none = "friend_nobody_met"};
    if (!keyword.empty())
        query = {.operation = Messenger::Search, .fields = ByName(keyword), .keeps = kStranger};
    _people->Load(std::move(query));
}

void FriendSearchPopup::OnValueChangedSearch() { _goIconCancle->Show(!_inputField->Get().empty()); }

void FriendSearchPopup::ClearInputField() {
    _inputField->Set({});
    OnValueChangedSearch();
    // Must follow the emptying of the field, since the search reads its word from there.
    OnClickSearch();
}

}  // namespace social
