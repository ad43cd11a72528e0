/*
 * Shows the blocked players with boxes to tick, so that some can be released. The list does the
 * loading and reports back through two events: Counted fills the count, and TicksChanged sets the
 * button and the bar.
 */
#include "social/people/friends/black_list_popup.h"

#include "app/text/term.h"
#include "social/people/friends/friend_list_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

const ui::PopupClass<BlackListPopup> black_list_popup_row(ui::PopupType::Friend_blacklist);

}  // namespace

void BlackListPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _people->Counted.Add(this, &BlackListPopup::OnCounted);
    _people->TicksChanged.Add(this, &BlackListPopup::ShowTicks);
}

bool BlackListPopup::ShowPopup() {
    // Turned on at each opening and not turned off here, so a press on a row marks the player
    // instead of opening the profile.
    _people->SetTicking(true);
    _people->Load({.operation = Messenger::Blocked,
                   .keeps = kBlocked,
                   .loading = "freind_blacklist_call",
                   .none = "friend_tap_noneblock"});
    return InstantiatePopup::ShowPopup();
}

void BlackListPopup::ClosePopup() {
    // The friends may have changed by a release. Their popup need not exist, and then nothing is
    // refreshed.
    if (const auto friends = ui::PopupManager::Instance()->Find<FriendListPopup>()) friends->RefreshTab();
    InstantiatePopup::ClosePopup();
}

void BlackListPopup::OnCounted(int count, int most) { _textCount->Set(fmt::format("({}/{})", count, most)); }

void BlackListPopup::ShowTicks() {
    const auto ticked = _people->Ticked().size();
    if (ticked > 0)
        _textCheckCount->Set(app::FillTerm("friend_choice", ticked));
    else
        _textCheckCount->SetTerm("friend_tap_choiceuser");
    _btnRelease->SetInteractable(ticked > 0);
    // The bar depends on the players and the button on the ticks: with three players and none
    // ticked, the bar stands with its button disabled.
    _barRelease->Show(!_people->People().empty());
}

}  // namespace social
