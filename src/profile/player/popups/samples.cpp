/*
 * Lists popups that can be opened on their own with made-up data. Each entry pairs a screen's name
 * with a function that first fills in the account and the achievement list and then opens the
 * popup, so no entry depends on another having run before.
 */
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "commands/host/client_host.h"
#include "profile/model/achievements.h"
#include "ui/openers/general.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_sample.h"

namespace profile {
namespace {

constexpr int32 kSampleAchievement = 1;

void SignInSample() {
    commands::ClientHost::Instance();  // the popups ask, although nobody answers
    const auto account = app::AccountManager::Instance();
    account->userNumber = 1001;
    account->userName = "Riverstone";
    account->avatarImageName = "avata_003.png";
    account->nationalFlag = "KR";
    account->level = 12;
    // Replaces the whole list. Its one entry has the id that both collect popups below pass in
    // their ranks.
    app::DataManager::Instance()->list_achievementsData = {
        {kSampleAchievement, 101, 0, 1, "achievement_1", "achievement_1_note", 1, 1, 0}};
}

// Takes a plain function pointer, so only lambdas without captures fit in the table. The pointer
// is copied into the returned closure, and the sign-in runs when the sample is opened, not when
// the table is built.
ui::PopupSample SampleOf(const char* screen, void (*show)()) {
    return {screen, [show] {
                SignInSample();
                show();
            }};
}

const ui::PopupSample profile_samples[] = {
    SampleOf("ProfileChangeNicknamePopup", [] { ui::ShowProfileChangeNickPopup("Riverstone"); }),
    SampleOf("ProfileChangeImagePopup", [] { ui::ShowProfileChangeImagePopup(); }),
    SampleOf(
        "ProfileChangeFlagPopup",
        [] { ui::ShowProfileChangeFlagPopup(ui::enums::ProfileChangeFlagPopup::Type::Profile, "KR", {}); }),
    SampleOf("QrPopup", [] { ui::ShowQRPopup("1001"); }),
    SampleOf("LobbyProfilePopup", [] { ui::ShowLobbyProfilePopup(); }),
    SampleOf("AchievementCollectPopup",
             [] {
                 ui::ShowAchievementCollectPopup(ui::RankAchievements{{kSampleAchievement, 12, 1, 3}});
             }),
    SampleOf("FrameCollectPopup",
             [] {
                 ui::ShowFrameCollectPopup(ui::RankAchievements{{kSampleAchievement, 12, 1, 3}});
             }),
};

}  // namespace
}  // namespace profile
