/*
 * Downloads an Android package, checks it against its SHA-256 and gives it to the installer. The
 * button is hidden while it loads and comes back at the end: after a success it installs again,
 * after a failure it opens the website, and isFail decides which. A failed download and a failed
 * install both end in SetButtonEvent_GotoHomePage.
 */
#include "ui/content/apk_downloader.h"

#include <fmt/format.h>

#include "app/config/deployment.h"
#include "app/text/term.h"
#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/platform/device.h"
#include "ui/content/checked_download.h"
#include "ui/content/package_installer.h"
#include "ui/popup/popup_manager.h"

namespace app {

void APKDownloader::Start_APKDownLoad(const std::string& downloadURL, const std::string& sha256) {
    isFail = false;
    savedPath = engine::DataFolder() / "KRV_Global.apk";
    _funcButton->Hide();
    // 0 of 1, because ShowProgress ignores a total of 0.
    ShowProgress(0, 1);

    engine::HttpRequest request = engine::HttpRequest::Get(downloadURL);
    // Some places give files to browsers only.
    request.headers = {{"User-Agent",
                        "Mozilla/5.0 (Windows NT 10.0; WOW64) AppleWebKit/537.36 (KHTML, like Gecko) "
                        "Chrome/55.0.2883.87 Safari/537.36"}};
    request.on_progress =
        ui::Answer(this, [this](int64_t loaded, int64_t total) { ShowProgress(loaded, total); });
    LoadChecked(std::move(request), engine::Sha256, sha256, savedPath,
                ui::Answer(this, &APKDownloader::OnDownloaded));
}

void APKDownloader::ShowProgress(int64_t loaded, int64_t total) {
    if (total <= 0) return;  // the server hasn't said it
    // Multiplied first, because these are whole numbers: 50 of 200 gives 5000 / 200 = 25, while 50
    // / 200 would already be 0.
    _text->Set(FillTerm("apk_update_state", loaded * 100 / total));
    _slider->SetShown(float(loaded) / float(total));
}

void APKDownloader::OnDownloaded(const std::string& error) {
    if (!error.empty()) return SetButtonEvent_GotoHomePage(error);
    _slider->SetShown(1);
    // With an error code file_size doesn't throw, so a size that can't be read doesn't stop the
    // install.
    std::error_code unknown;
    _text->Set(fmt::format("Done downloading. Size: {}", std::filesystem::file_size(savedPath, unknown)));
    After(1.5, [this] {
        _text->SetTerm("common_complete");
        // Before installApp, which may fail at once and give the button its other name; the other
        // way round, this would cover it. The button also lets the player start the installer
        // again.
        ShowButton("common_update");
        installApp();
    });
}

void APKDownloader::installApp() {
    const std::string error = engine::Platform<PackageInstaller>().Install(savedPath);
    if (!error.empty()) SetButtonEvent_GotoHomePage(error);
}

void APKDownloader::SetButtonEvent_GotoHomePage(const std::string& error) {
    engine::LogError("APKDownloader Error : {}", error);
    isFail = true;
    _text->SetTerm("download_error");
    ShowButton("common_go");
}

void APKDownloader::ShowButton(const char* term) {
    _textBtnName->SetTerm(term);
    _funcButton->Show();
}

void APKDownloader::OnClickButton() {
    if (!isFail) return installApp();
    engine::Platform<engine::Browser>().Open(DeploymentSetting("files", "website"));
}

}  // namespace app
