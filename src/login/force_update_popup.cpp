/*
 * Tells the player about a newer version and leads to it, through the store or the installer of
 * packages. Each showing starts with the store address from the deployment settings, and then asks
 * the config service for a better one. What the OK button does depends on whether that answer
 * brought a hash. Only the recommended kind shows the part that belongs to it, and skipping goes
 * on with the login.
 */
#include "login/force_update_popup.h"

#include "app/config/deployment.h"
#include "app/config/form_post.h"
#include "app/game_ui_manager.h"
#include "app/text/program.h"
#include "engine/platform/device.h"
#include "login/intro_controller.h"
#include "login/login_manager.h"
#include "ui/content/package_installer.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace app {
namespace {

using Type = ForceUpdatePopup::E_UPDATE_TYPE;

const ui::PopupClass<ForceUpdatePopup> force_update_popup_row(PopupType::ForceUpdate);

const ui::PopupSample force_update_samples[] = {
    {"ForceUpdatePopup", [] { ShowForceUpdatePopup(Type::ForceUpdate); }},
    {"ForceUpdatePopupRecommended", [] { ShowForceUpdatePopup(Type::RecommandUpdate); }},
};

}  // namespace

bool ForceUpdatePopup::ShowPopup() {
    // Every value other than RecommandUpdate counts as forced.
    const bool forced = GetParam().GetInt("Type") != int(Type::RecommandUpdate);
    NoUseOnAosBack();
    _goForceUpdate->SetActive(forced);
    _goRecommandUpdate->SetActive(!forced);
    _url = DeploymentSetting("files", "store");
    // A hash left from an earlier showing would send OnClickOK to the installer with a store
    // address.
    sha256_.clear();
    PlayOpenSound();
    const bool shown = InstantiatePopup::ShowPopup();
    AskStoreAddress();
    return shown;
}

void ForceUpdatePopup::AskStoreAddress() {
    ui::PopupManager::Instance()->ShowLoadingUIWithTimeOut(10);
    PostForm(WebService::config, 10,
             {{"platform", std::to_string(int(GetPlatform()))}, {"site", std::to_string(GetSite())}}, this,
             [this](const FormReply& reply) {
                 ui::PopupManager::Instance()->HideLoadingUI();
                 // Without an answer the address from the settings and the empty hash stay, so OK
                 // still opens the store.
                 if (!reply) return;
                 _url = reply.Text("url");
                 sha256_ = reply.Text("sha256");
             });
}

void ForceUpdatePopup::OnClickOK() {
    const auto intro = GameUIManager::Instance()->GetIntroUI<IntroController>();
    // The installer needs all three: the intro screen to show its progress, a hash for the
    // package, and a device that offers it. Otherwise the address is opened in the browser.
    if (intro && !sha256_.empty() && engine::Platform<PackageInstaller>().Offered()) {
        GetObject().SetActive(false);
        return intro->ShowAPKDownLoad(_url, sha256_);
    }
    // The popup stays: who comes back from the store without the new version still can't go on.
    engine::Platform<engine::Browser>().Open(_url);
}

void ForceUpdatePopup::OnClickSkip() {
    ClosePopup();
    LoginManager::Instance()->SetState(LoginState::OrvaneInit);
}

}  // namespace app
