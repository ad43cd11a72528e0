#include "app/login/force_update_popup.h"

#include "app/config/form_post.h"
#include "app/login/login_manager.h"
#include "app/text/program.h"
#include "engine/base/files.h"
#include "engine/data/ini.h"
#include "engine/platform/device.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace app {
namespace {

using Type = ForceUpdatePopup::E_UPDATE_TYPE;

const ui::PopupClass<ForceUpdatePopup> row(PopupType::ForceUpdate);

const ui::PopupSample samples[] = {
    {"ForceUpdatePopup", [] { ShowForceUpdatePopup(Type::ForceUpdate); }},
    {"ForceUpdatePopupRecommended", [] { ShowForceUpdatePopup(Type::RecommandUpdate); }},
};

std::string BuiltInStoreAddress() {
    const engine::IniText file(engine::ReadFile(engine::ContentFolder() / "deployment.ini").value_or(""));
    return file.Get("files", "store").value_or("");
}

}  // namespace

bool ForceUpdatePopup::ShowPopup() {
    const bool forced = GetParam().GetInt("Type") != int(Type::RecommandUpdate);
    NoUseOnAosBack();
    _goForceUpdate->SetActive(forced);
    _goRecommandUpdate->SetActive(!forced);
    _url = BuiltInStoreAddress();
    PlayOpenSound();
    const bool shown = InstantiatePopup::ShowPopup();
    AskStoreAddress();
    return shown;
}

void ForceUpdatePopup::AskStoreAddress() {
    ui::PopupManager::Instance()->ShowLoadingUIWithTimeOut(10);
    PostForm(WebService::config, 10,
             {{"platform", std::to_string(int(GetPlatform()))}, {"site", std::to_string(kSite)}}, this,
             [this](const FormReply& reply) {
                 ui::PopupManager::Instance()->HideLoadingUI();
                 if (reply) _url = reply.Text("url");
             });
}

// The popup stays: who comes back from the store without the new version still can't go on.
void ForceUpdatePopup::OnClickOK() { engine::Platform<engine::Browser>().Open(_url); }

void ForceUpdatePopup::OnClickSkip() {
    ClosePopup();
    LoginManager::Instance()->SetState(LoginState::OrvaneInit);
}

}  // namespace app
