/*
 * Plays the click sound and then opens a web page or a popup for each button of the page. The
 * three web buttons go through OpenPage, which joins a site's address from the deployment's
 * "pages" settings with a fixed path. The other two call the popup openers directly.
 */
#include "settings/popups/account_help.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/sound/sound_manager.h"
#include "engine/platform/device.h"
#include "ui/openers/general.h"

namespace settings {

static void PlayClick() { app::SoundManager::Instance()->PlaySound(0); }

// The browser takes web addresses only. Where a deployment names none, there is no page.
static void OpenPage(const char* site, const char* path = "") {
    PlayClick();
    const std::string address = app::DeploymentSetting("pages", site);
    // The test is on the site alone, before joining: otherwise a bare "/policy/privacypolicy.html"
    // would still go to the browser.
    if (!address.empty()) engine::Platform<engine::Browser>().Open(address + path);
}

void AccountHelp::OnClickTermsOfServiceButton() { OpenPage("policies", "/policy/termsofservice.html"); }
void AccountHelp::OnClickPrivacyPolicyButton() { OpenPage("policies", "/policy/privacypolicy.html"); }
void AccountHelp::OnClickHomepageButton() { OpenPage("home"); }

void AccountHelp::OnClickContactUSButton() {
    PlayClick();
    ui::ShowContactUsPopup(ui::ContactUsCategory_KRV::Game, ui::ContactUsType::GameSetting,
                           app::AccountManager::Instance()->userName, 0);
}

void AccountHelp::OnClickGameInfoButton() {
    PlayClick();
    ui::ShowGameInfoPopup();
}

}  // namespace settings
