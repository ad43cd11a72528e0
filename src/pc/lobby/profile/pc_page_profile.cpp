/*
 * Arranges the player's own profile page and leads to a single achievement when one is asked for.
 * Page parameters, the ShowAchievementInfo hook and the badges on the page all go through
 * ChangeTab, which stores the achievement and opens the tab; the Opened event then has ChangePanel
 * fill the panel.
 */
#include "pc/lobby/profile/pc_page_profile.h"

#include "app/account/account_manager.h"
#include "pc/lobby/shell/lobby_hooks.h"

namespace pc {
namespace {

using Tab = PCLobbyMain::PCPROFILE_TOGGLE_TYPE;

const PageClass<PCPage_Profile> profile_page(E_PCLOBBY_TYPE::PROFILE);

const studio::Receiver show_achievement(ShowAchievementInfo, [](int64_t entry) {
    const auto lobby = PCLobbyMain::Current();
    const auto page = lobby ? lobby->Get_Page<PCPage_Profile>(E_PCLOBBY_TYPE::PROFILE) : nullptr;
    // Without a lobby, or before the page exists, the request is dropped.
    if (page) page->ChangeTab(int(Tab::ACHIEVEMENTS), entry);
});

}  // namespace

void PCPage_Profile::OnCreated() {
    _tabs->Opened.Add(this, &PCPage_Profile::ChangePanel);
    _page_Achievements->Chosen.Add(
        this, [this](int64_t achievement) { _achievementsInfo->ShowPopup(achievement); });
}

void PCPage_Profile::OnShown() {
    const studio::QNVariant& bag = GetParam();
    // "infonum" counts only together with "info" set to 1. With info 1 and infonum 42 the page
    // begins with 42; without "info" it is 0.
    const bool info = bag.IsExistKey("info") && bag.GetInt("info") == 1;
    ChangeTab(bag.IsExistKey("type") ? bag.GetInt("type") : 0, info ? bag.GetLong("infonum") : 0);
}

void PCPage_Profile::OnHidden() {
    _tabs->Reset();
    // The new badges are forgotten on leaving, and only if their tab was opened. The exchange also
    // clears the mark for the next visit.
    if (std::exchange(saw_achievements_, false)) profile::NewBadges::Forget();
}

void PCPage_Profile::ChangeTab(int tab, int64_t achievement) {
    // Must be stored before the tab opens, since ChangePanel reads it. The mark comes before it
    // too, so that ChangePanel can hide it again.
    achievement_ = achievement;
    _badge->Show(profile::NewBadges::Any());
    _tabs->Open(tab);
}

void PCPage_Profile::ChangePanel(int tab) {
    const int64_t own = app::AccountManager::Instance()->userNumber;
    if (tab == int(Tab::PROFILE)) _profile_info->ShowUser(own);
    if (tab != int(Tab::ACHIEVEMENTS)) return;
    _badge->Hide();
    saw_achievements_ = true;
    _page_Achievements->SetTargetUserNo(own, 0);
    _achievementsInfo->ShowPopup(achievement_);
}

}  // namespace pc
