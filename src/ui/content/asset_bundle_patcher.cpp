#include "ui/content/asset_bundle_patcher.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "app/login_steps.h"
#include "app/text/program.h"
#include "app/text/texts.h"
#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/data/encoding.h"
#include "ui/content/checked_download.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using engine::Terms;
using ui::Answer;
using ui::MessageBoxPopup;

// A folder of its own: what a server sends never comes near the player's data.
struct AssetBundleDefine {
    static std::filesystem::path GetAssetBundleDownLoadPath() { return engine::DataFolder() / "AssetBundle"; }
};

const char* ZonePath(SERVERZONE zone) {
    switch (zone) {
        case SERVERZONE::DEV:
        case SERVERZONE::DEV2:
        case SERVERZONE::TEST_TQN:
        case SERVERZONE::TEST_KRV:
            return "/dev";
        case SERVERZONE::QA:
            return "/qa";
        case SERVERZONE::CHECK:
        case SERVERZONE::REAL:
            return "/real";
        default:
            return "";
    }
}

std::string MakeDownloadURL() {
    return DeploymentSetting("patches", "root") + "/assetbundle/" + (IsInIOS() ? "ios" : "aos") +
           ZonePath(GameConfig::Current().GetServerZone());
}

std::string UrlPath(const std::string& name) {
    std::string path;
    for (const char letter : name) path += letter == '/' ? "/" : engine::UrlEncode({&letter, 1});
    return path;
}

}  // namespace

void AssetBundlePatcher::OnShown() {
    if (!IsMobileDevice()) return StartGame();
    _downloadState = DownloadState::CompareCheckSum;
    _goDownload->SetActive(false);
    _goLoadingImage->SetActive(false);
    _progressText->Clear();
    _downloadURL = MakeDownloadURL();
    engine::TheHttp().Send(Request(kManifestName), Answer(this, &AssetBundlePatcher::OnManifest));
}

engine::HttpRequest AssetBundlePatcher::Request(const std::string& name) const {
    engine::HttpRequest request = engine::HttpRequest::Get(_downloadURL + UrlPath(name));
    request.user = DeploymentSetting("patches", "user");
    request.password = DeploymentSetting("patches", "password");
    return request;
}

void AssetBundlePatcher::OnManifest(const engine::HttpReply& reply) {
    if (!reply.Succeeded()) {
        _progressText->Set(reply.error);
        return StartGame();
    }
    manifest_ = reply.body;
    differentList = FindOutdated(ReadManifest(manifest_), AssetBundleDefine::GetAssetBundleDownLoadPath());
    if (differentList.empty()) return StartGame();

    totalDownloadCount = differentList.size();
    _totalDownloadSize = 0;
    for (const auto& [name, file] : differentList) _totalDownloadSize += file.size;
    ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, &AssetBundlePatcher::OnConfirmDownload),
        app::Say("download_main", GetDownloadSizeString(_totalDownloadSize, true)),
        app::Say("download_title"), app::Say("download_main_btn_down"), app::Say("common_cancel"),
        ui::TextAnchor::Left);
}

void AssetBundlePatcher::OnConfirmDownload(int button) {
    if (button != MessageBoxPopup::No) return Reconnect();
    if (IsInIOS())
        LoginSteps::Current().GoToIntro();
    else
        ApplicationQuit();
}

void AssetBundlePatcher::Reconnect() {
    _downloadState = DownloadState::DownloadData;
    _goDownload->SetActive(true);
    LoadNext();
}

void AssetBundlePatcher::LoadNext() {
    ShowProgress(0);
    const auto& [name, file] = *differentList.begin();
    engine::HttpRequest request = Request(name);
    request.on_progress = Answer(this, [this](int64_t loaded, int64_t) { ShowProgress(loaded); });
    LoadChecked(std::move(request), engine::Md5, file.hash,
                PathOf(AssetBundleDefine::GetAssetBundleDownLoadPath(), name),
                Answer(this, &AssetBundlePatcher::OnLoaded));
}

void AssetBundlePatcher::OnLoaded(const std::string& error) {
    if (!error.empty()) {
        const auto answer = [this](int button) { button == MessageBoxPopup::No ? StartGame() : Reconnect(); };
        return void(ui::PopupManager::Instance()->ShowMessageBox(
            MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, answer), app::Say("download_error"), {},
            app::Say("krv_retrys"), app::Say("common_cancel"), ui::TextAnchor::Left));
    }
    differentList.erase(differentList.begin());
    if (!differentList.empty()) return LoadNext();

    // Only now is the folder what the manifest says.
    engine::WriteFile(PathOf(AssetBundleDefine::GetAssetBundleDownLoadPath(), kManifestName), manifest_);
    _downloadState = DownloadState::DownloadComplete;
    _goLoadingImage->SetActive(false);
    _progressText->SetTerm("gameversioncheck_loading");
    _totalProgressSlider->SetShown(1);
    _totalProgressText->Set("100%");
    After(1, [this] { OnClickTouchBackground(); });
}

void AssetBundlePatcher::ShowProgress(int64_t loaded) {
    const size_t count = totalDownloadCount - differentList.size();
    const double total = double(count) / double(totalDownloadCount);
    _goLoadingImage->SetActive(true);
    _progressText->Set(fmt::format("{} {} / {} - {}", Terms::Text("download_text"), count, totalDownloadCount,
                                   GetDownloadSizeString(_totalDownloadSize, true)));
    _totalProgressSlider->SetShown(float(total));
    _totalProgressText->Set(engine::FillText("({0:P})", total));

    const int64_t size = differentList.begin()->second.size;
    const double part = size > 0 ? double(loaded) / double(size) : 0;
    _fileProgressSlider->SetShown(float(part));
    _fileProgressText->Set(engine::FillText("{0} / {1} ({2:P})", GetDownloadSizeString(loaded, false),
                                            GetDownloadSizeString(size, true), part));
}

// Whoever doesn't want to wait for the last second taps.
void AssetBundlePatcher::OnClickTouchBackground() {
    if (_downloadState == DownloadState::DownloadComplete) StartGame();
}

void AssetBundlePatcher::StartGame() {
    _downloadState = DownloadState::End;
    LoginSteps::Current().SetState(LoginState::LS_Connect);
    GetObject().SetActive(false);
}

}  // namespace app
