#include "profile/player/popups/hero_profile_popup.h"

#include "app/account/account_manager.h"
#include "ui/popup/popup_class.h"

namespace profile {

static const ui::PopupClass<HeroProfilePopup> hero_popup(ui::PopupType::HeroProfilePopup);

void HeroProfilePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _screenSwipeMain->MoveStarted.Add(this, &HeroProfilePopup::ChangePanel);
}

// The pager tells of the page that it begins with, but not of one that it shows already.
bool HeroProfilePopup::ShowPopup() {
    const int tab = GetParam().IsExistKey("type") ? GetParam().GetInt("type") : _screenSwipeMain->Page();
    _obj_Achievement_badge->Show(NewBadges::Any());
    const bool again = tab == _screenSwipeMain->Page();
    _screenSwipeMain->GoTo(tab);
    if (again) ChangePanel(tab);
    return InstantiatePopup::ShowPopup();
}

void HeroProfilePopup::ChangePanel(int tab) {
    using Tab = HEROPROFILE_TOGGLE_TYPE;
    const int64 own = app::AccountManager::Instance()->userNumber;
    if (tab == int(Tab::PROFILE)) _profile->ShowUser(own);
    if (tab != int(Tab::ACHIEVEMENT)) return;
    saw_achievements_ = true;
    _obj_Achievement_badge->Hide();
    _achievements->SetTargetUserNo(own, 0);
}

// The menu takes the page away without closing it.
void HeroProfilePopup::OnHidden() {
    InstantiatePopup::OnHidden();
    if (std::exchange(saw_achievements_, false)) NewBadges::Forget();
}

}  // namespace profile
