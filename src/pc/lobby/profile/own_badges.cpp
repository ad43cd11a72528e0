/*
 * Shows the player's badges in a fixed row of slots, with a text when there are none and a retry
 * when nothing has come. The data belongs to UserAchievements; the component reads it anew at each
 * redraw and keeps no copy. Showing the component starts a wait, which ends in an update, a
 * refusal or the time limit.
 */
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "engine/content/terms.h"
#include "pc/lobby/profile/pc_page_profile.h"

namespace pc {

// The player's first badges, on the page that tells how they play. A press looks one up among all.
class PCOwnBadges : public engine::Component {
public:
    void OnCreated() override {
        app::SignalManager::Instance()->AddListener(app::ESignal::UpdateUserAchievement, this,
                                                    &PCOwnBadges::OnUpdate);
        engine::Terms::Changed().Add(this, &PCOwnBadges::ShowBadges);
        profile::UserAchievements::Instance()->Refused.Add(this, &PCOwnBadges::ShowFailure);
    }
    void OnShown() override { Wait(); }

private:
    static int64_t Player() { return app::AccountManager::Instance()->userNumber; }
    // Null as long as the player's achievements aren't there, which is different from having them
    // without a badge.
    static auto* Own() { return profile::UserAchievements::Instance()->Of(Player()); }
    void OnUpdate(const studio::QNVariant&) { ShowBadges(); }

    // The page has asked for them.
    void Wait() {
        constexpr double kPatience = 15;  // seconds, as lists have
        _goFailed->Hide();
        ShowBadges();
        // The former wait must go first, or after a retry its timer would report a failure too
        // early.
        CancelCall(patience_);
        patience_ = After(
            kPatience, [this] { ShowFailure(); }, engine::CallClock::Real);
    }
    // Looks again before it complains: when the time is up the achievements may long be there, and
    // then the retry stays hidden.
    void ShowFailure() { _goFailed->Show(!Own()); }
    void OnClickRetry() {
        profile::UserAchievements::Instance()->Ask(Player(), 0);
        Wait();
    }

    void ShowBadges() {
        const auto* own = Own();
        if (own) _goFailed->Hide();
        const std::vector<profile::Reward> rewards =
            own ? profile::RewardLines(*own).badges : std::vector<profile::Reward>();
        _goBadges->Show(!rewards.empty());
        // Before the answer neither the badges nor this text is shown; "none" is claimed once the
        // list is known to be empty.
        _textNone->Show(own && rewards.empty());
        for (size_t i = 0; i < _badges.size(); ++i) {
            const auto& badge = _badges[i];
            // The slots are reused at every redraw. Without this, one press would open the page
            // once for each redraw so far.
            badge->Clicked.RemoveAll();
            badge->Show(i < rewards.size());
            // With 4 slots and 2 rewards, slots 0 and 1 are filled and the others hidden; rewards
            // beyond the last slot are left out.
            if (i >= rewards.size()) continue;
            const int64_t achievement = rewards[i].of.achievement_no;
            badge->SetAchievementsInfo(rewards[i], profile::NewBadges::Count(int32_t(achievement)));
            badge->Clicked.Add(this, [this, achievement] { Open(achievement); });
        }
    }

    void Open(int64_t achievement) {
        const auto page = GetObject().GetAbove<PCPage_Profile>();
        if (page) page->ChangeTab(int(PCLobbyMain::PCPROFILE_TOGGLE_TYPE::ACHIEVEMENTS), achievement);
    }
    // 0 names no particular achievement.
    void OnClickAll() { Open(0); }

    std::vector<engine::Ref<profile::item_Achievement>> _badges;
    engine::Ref<engine::Widget> _goBadges, _textNone, _goFailed;
    engine::CallId patience_ = 0;
    EXPOSE(PCOwnBadges, _badges, _goBadges, _textNone, _goFailed, OnClickAll, OnClickRetry)
};

}  // namespace pc
