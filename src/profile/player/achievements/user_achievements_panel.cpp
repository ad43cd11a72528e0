/*
 * Shows a player's rewards as a list of rows, where a row is either a heading or a group of cells.
 * SetTargetUserNo picks the player and asks the shared UserAchievements store; the answer is told
 * by a signal, on which UpdateList reads the store and rebuilds rows_. The list then fetches its
 * rows by index through OnGetItemByIndex. The signal is listened to between OnShown and OnHidden,
 * and asked_ records whether the player has been asked for during the current showing. Clicks on
 * one's own cells end in Open.
 */
#include "profile/player/achievements/user_achievements_panel.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "table/model/table_window.h"
#include "ui/openers/people.h"

namespace profile {

using app::ESignal;
using app::SignalManager;

// --- A cell

void item_Achievement::SetAchievementsInfo(const Reward& reward, int64 new_badges) {
    const bool is_badge = reward.picture.kind == RewardPicture::Kind::Badge;
    _targetAchievementNo = reward.of.achievement_no;
    _text_title->Set(engine::Terms::Text(reward.of.achievement_name));
    _img_achievement->Set(reward.picture.Atlas(), reward.picture.Sprite());
    // A count shows for badges only; a trophy or frame hides it whatever badge_cnt says.
    _obj_count->Show(is_badge && reward.of.badge_cnt > 0);
    _text_count->Set(app::GetChipsUnit(reward.of.badge_cnt));
    _badge->Show(is_badge && new_badges > 0);
    // 99 new ones read "+99", 100 read "99+".
    _text_new->Set(new_badges > 99 ? "99+" : "+" + std::to_string(new_badges));
}

// --- The panel

void UserProfile_Achievements::OnCreated() {
    _list->View().Init(0, this, &UserProfile_Achievements::OnGetItemByIndex);
    _list->PageWanted.Add(this, [this] { UserAchievements::Instance()->Ask(_targetUserNo, _gcKey); });
    UserAchievements::Instance()->Refused.Add(this, [this] {
        // Refused doesn't say whose request failed, so only a list that is still waiting turns to
        // the failure view; one that has its rows keeps them.
        if (_list->IsLoading()) _list->ShowFailure();
    });
    engine::Terms::Changed().Add(this, [this] {
        if (IsActive()) UpdateList();
    });
}

void UserProfile_Achievements::OnShown() {
    SignalManager::Instance()->AddListener(ESignal::UpdateUserAchievement, this,
                                           &UserProfile_Achievements::slot_OnUpdateUserAchievement);
    // A player set while the panel was inactive has not been asked for yet. OnHidden clears
    // asked_, so a later showing asks anew.
    if (_targetUserNo != 0 && !asked_) SetTargetUserNo(_targetUserNo, _gcKey);
}

void UserProfile_Achievements::OnHidden() {
    SignalManager::Instance()->RemoveListener(ESignal::UpdateUserAchievement, this,
                                              &UserProfile_Achievements::slot_OnUpdateUserAchievement);
    asked_ = false;
}

bool UserProfile_Achievements::IsOwn() const {
    return _targetUserNo == app::AccountManager::Instance()->userNumber;
}

void UserProfile_Achievements::SetTargetUserNo(int64 user, int64 gcKey) {
    _targetUserNo = user;
    _gcKey = gcKey;
    rows_.clear();
    _list->Restart();
    _btn_ViewList->Show(IsOwn() && opensList_);
    asked_ = IsActive();
    if (asked_) UserAchievements::Instance()->Ask(user, gcKey);
}

// The signal tells of anybody's achievements, also of those that another screen has asked for.
void UserProfile_Achievements::UpdateList() {
    const auto* list = UserAchievements::Instance()->Of(_targetUserNo);
    // Without a list for this player the rows stay as they are, for example when the signal was
    // about somebody else.
    if (!list) return;
    const RewardLines lines(*list);
    rows_.clear();
    AddRows("profile_badges", lines.badges);
    AddRows("profile_trophies", lines.others);
    _list->ShowRows(rows_.size(), false);
}

void UserProfile_Achievements::AddRows(const char* heading, const std::vector<Reward>& rewards) {
    if (rewards.empty()) return;
    rows_.push_back({heading, {}});
    for (size_t i = 0; i < rewards.size(); ++i) {
        // With perRow_ at 4, six rewards open a row at i = 0 and at i = 4: four cells, then two.
        // perRow_ is a divisor here and must not be 0.
        if (i % size_t(perRow_) == 0) rows_.emplace_back();
        rows_.back().cells.push_back(rewards[i]);
    }
}

engine::Ref<engine::Object> UserProfile_Achievements::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(rows_)) return {};
    const Row& row = rows_[size_t(index)];
    const auto drawn = list.NewRow(row.heading ? std::string("AchievementHeading") : cellRow_);
    if (row.heading) {
        drawn->GetBelow<engine::Text>()->SetTerm(row.heading);
        return drawn;
    }
    size_t next = 0;
    for (const auto& cell : drawn->GetAllBelow<item_Achievement>(true)) {
        // Handlers from an earlier drawing have to go first, or a click would open that reward as
        // well.
        cell->Clicked.RemoveAll();
        // Cells beyond the row's rewards are hidden. The layout named by cellRow_ needs at least
        // perRow_ cells, as rewards without a cell are not drawn.
        cell->Show(next < row.cells.size());
        if (next >= row.cells.size()) continue;
        const Reward& reward = row.cells[next++];
        cell->SetAchievementsInfo(reward, IsOwn() ? NewBadges::Count(reward.of.achievement_no) : 0);
        // The number is captured by value, since rows_ may be rebuilt before the click.
        if (IsOwn() && (opensList_ || Chosen.HasListeners()))
            cell->Clicked.Add(this, [this, number = reward.of.achievement_no] { Open(number); });
    }
    return drawn;
}

// In a table's window of the PC program, the lobby shows the list.
void UserProfile_Achievements::Open(int64 achievement) {
    if (Chosen.HasListeners()) return Chosen.Raise(achievement);
    if (table::Window) return table::Window->Send_P_AchievementsInfo_REQ_PC(achievement);
    ui::ShowAchievementsInfoPopup(achievement);
}

}  // namespace profile
