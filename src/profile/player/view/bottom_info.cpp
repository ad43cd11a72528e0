/*
 * Fills the pages in the lower half of a profile. UserProfile_BottomInfo hands the same records to
 * every StatisticsPage, and each page draws those of the game chosen in its combo box. It also
 * adds or removes the page about the table and keeps the mark for new badges, which are forgotten
 * when the view hides after the owner has been on the achievements page.
 */
#include "profile/player/view/bottom_info.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "profile/model/achievements.h"
#include "ui/popup/popup_manager.h"

namespace profile {

// --- A page

std::vector<GameKind> StatisticsPage::Kinds() const {
    const std::pair<std::string_view, std::span<const GameKind>> pages[] = {
        {"tournaments", kinds::kTournaments},
        {"holdem", kinds::kHoldem},
        {"others", kinds::kOthers},
        {"omaha", kinds::kOmaha}};
    std::vector<GameKind> shown;
    // An unknown games_ matches no list and leaves the page without games. All-in-or-fold kinds
    // are left out while the configuration hides them.
    for (const auto& [name, page] : pages)
        for (const GameKind& kind : page)
            if (name == games_ &&
                (kind.form != GameKind::Form::AllInOrFold || app::GameConfig::Current().isShowAOF))
                shown.push_back(kind);
    return shown;
}

void StatisticsPage::OnCreated() {
    // The combo box gets its terms in the order of kinds_, because its selected index is used to
    // look up the kind.
    kinds_ = Kinds();
    std::vector<std::string> terms;
    for (const GameKind& kind : kinds_) terms.emplace_back(kind.term);
    _hudComboBox->SetItem(terms);
}

void StatisticsPage::SetRecords(const GameRecords& records) {
    records_ = records;
    OnValueChangeHudComboBox();
}

void StatisticsPage::OnValueChangeHudComboBox() {
    // As size_t a negative index becomes huge, so one comparison covers both no selection and an
    // empty list.
    const auto chosen = size_t(_hudComboBox->GetSelectIndex());
    if (chosen >= kinds_.size()) return;
    const GameKind& kind = kinds_[chosen];
    _detail->GetObject().SetActive(records_.Know(kind));
    // After a failed load neither the figures nor the loading sign shows for a game that isn't
    // known.
    _loading->Show(!records_.Know(kind) && !records_.failed);
    _detail->SetInfo(records_.Find(kind.code), kind);
}

// --- All pages

void UserProfile_BottomInfo::OnCreated() {
    _screenSwipe->MoveStarted.Add(this, &UserProfile_BottomInfo::OnPageChange);
    ShowTablePage(false);
}

void UserProfile_BottomInfo::OnHidden() {
    if (std::exchange(_isDeleteInfo, false)) NewBadges::Forget();
}

void UserProfile_BottomInfo::SetInfo(const GameRecords& records) {
    for (const auto& page : GetObject().GetAllBelow<StatisticsPage>(true)) page->SetRecords(records);
}

void UserProfile_BottomInfo::SetTab(int page) { _screenSwipe->GoTo(page); }

engine::Ref<MyGameSetting> UserProfile_BottomInfo::ShowTablePage(bool shown) {
    if (!_myGameSetting) return {};
    engine::Object& page = _myGameSetting->GetObject();
    _tabTable->Show(shown);
    // The page's state has to change before Rebuild(), and PageCount() is read after it. The jump
    // counts on the table's page being the last one.
    engine::Cell::Of(page).SetIgnored(!shown);
    page.SetActive(shown);
    _screenSwipe->Rebuild();
    if (shown) _screenSwipe->GoTo(_screenSwipe->PageCount() - 1);
    return _myGameSetting;
}

void UserProfile_BottomInfo::SetAchievementsTargetUserNo(int64 user, int64 gcKey) {
    user_ = user;
    // IsOwn() compares user_, so user_ has to be set first.
    _newBadges->Show(IsOwn() && NewBadges::Any());
    if (_achievements)
        _achievements->SetTargetUserNo(user, gcKey);
    else
        UserAchievements::Instance()->Ask(user, gcKey);  // for whatever else shows them
}

bool UserProfile_BottomInfo::IsOwn() const { return user_ == app::AccountManager::Instance()->userNumber; }

void UserProfile_BottomInfo::OnPageChange(int page) {
    ui::PopupManager::Instance()->ForceHideBottomToastPopup();
    for (const auto& other : GetObject().GetAllBelow<StatisticsPage>(true)) other->ResetHud();
    const engine::Ref<engine::Object> shown = _screenSwipe->PageAt(page);
    if (!IsOwn() || !shown || !shown->GetBelow<UserProfile_Achievements>(true)) return;
    _newBadges->Hide();
    // Only noted here; OnHidden() does the forgetting and resets the flag.
    if (NewBadges::Any()) _isDeleteInfo = true;
}

}  // namespace profile
