// The popups with something in them, for "./run --screen ContactUsPopup" and the like.
#include "app/account/account_manager.h"
#include "app/player_keys.h"
#include "app/text/program.h"
#include "commands/host/client_host.h"
#include "engine/store/preferences.h"
#include "ui/openers/general.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_sample.h"

namespace lobby {
namespace {

using ui::ContactUsCategory;
using ui::ContactUsCategory_KRV;
using ui::ContactUsType;

// As if the player had just registered and seen nothing yet.
void ShowTour(ui::TutorialType type, int page) {
    // TutorialPopup closes at once unless this flag is set and the tour's key is missing from the
    // store, so both are arranged before it opens.
    app::ThisRun::isFirstRegistUser = true;
    app::PlayerKeys::userID = "sample";
    // The keys end in the userID set above. That of a club detail also holds its page, so only
    // page 2 is cleared here; a sample of another page needs its own key in this list.
    for (const char* key : {"FIRST_TUTORIALsample", "FIRST_CLUB_TUTORIALsample", "FIRST_CLUB_DETAIL_2sample"})
        engine::StoredPreferences().Delete(key);
    ui::ShowTutorialPopup(type, page);
}

void Welcome(const char* path) {
    commands::ClientHost::Instance();  // the popup is counted
    app::AccountManager::Instance()->userName = "Marlowe";
    studio::QNVariant bag = ui::ShowNewUserPopup.Bag("1000000000", "", "3");
    // Both welcome samples open the same popup type, and the path says which of the two is wanted.
    bag.AppendString("Object_path", path);
    ui::OpenFromRow(ui::PopupType::NewUserWelcome, std::move(bag));
}

// The page matters to the club tours alone: in TutorialPopup the lobby tour begins at page 0
// whatever number is given, and 12 is the first page of the club tour.
const ui::PopupSample samples[] = {
    {"NewUserWelcomePopup_New", [] { Welcome("Lobby/NewUserWelcomePopup_global"); }},
    {"NewUserWelcomePopup", [] { Welcome("Lobby/NewUserWelcomePopup"); }},
    {"ContactUsPopup_KRV",
     [] { ui::ShowContactUsPopup(ContactUsCategory_KRV::Game, ContactUsType::GameSetting, "Marlowe", 0); }},
    {"ContactUsPopupReport",
     [] {
         // IngameProfile makes this a report, for which ContactUsPopup_KRV replaces the category
         // Other with Abusing.
         ui::ShowContactUsPopup(ContactUsCategory_KRV::Other, ContactUsType::IngameProfile, "RiverRat", 7);
     }},
    {"ContactUsPopup", [] { ui::ShowContactUsPopup(ContactUsCategory::Other, ContactUsType::Login, "", 0); }},
    {"GameEndPopup", [] { ui::ShowGameEndPopup(true); }},
    {"TutorialPopup", [] { ShowTour(ui::TutorialType::Tutorial, 12); }},
    {"TutorialPanel", [] { ShowTour(ui::TutorialType::Tutorial, 0); }},
    {"TutorialPopupClub", [] { ShowTour(ui::TutorialType::Club, 12); }},
    {"TutorialPopupClubDetail", [] { ShowTour(ui::TutorialType::ClubDetail, 2); }},
};

}  // namespace
}  // namespace lobby
