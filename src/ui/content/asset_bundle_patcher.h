#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/http/http.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "ui/content/manifest.h"

namespace app {

// Brings a folder of content up to what a patch server has, and then goes on with the login. It begins when
// its panel is shown.
class AssetBundlePatcher : public engine::Component {
public:
    // It begins with CompareCheckSum.
    enum class DownloadState {
        Reconnect,
        ServerInfo,
        ClientFileCheck,
        CompareCheckSum,
        DownloadData,
        DownloadComplete,
        End
    };
    DownloadState GetState() const { return _downloadState; }

    // What is still missing, once more.
    void Reconnect();

    void OnShown() override;

private:
    engine::HttpRequest Request(const std::string& name) const;
    void OnManifest(const engine::HttpReply& reply);
    void OnConfirmDownload(int button);
    void LoadNext();
    void OnLoaded(const std::string& error);
    void ShowProgress(int64_t loaded);
    void OnClickTouchBackground();
    void StartGame();

    engine::Ref<engine::Object> _goDownload, _goLoadingImage;
    engine::Ref<engine::Text> _progressText, _fileProgressText, _totalProgressText;
    engine::Ref<engine::Image> _fileProgressSlider, _totalProgressSlider;

    DownloadState _downloadState = DownloadState::CompareCheckSum;
    std::string _downloadURL;
    std::string manifest_;   // the server's, as it came
    Manifest differentList;  // what is still to be loaded; the first one is on its way
    size_t totalDownloadCount = 0;
    int64_t _totalDownloadSize = 0;  // bytes
    EXPOSE(AssetBundlePatcher, _goDownload, _goLoadingImage, _progressText, _fileProgressText,
           _totalProgressText, _fileProgressSlider, _totalProgressSlider, OnClickTouchBackground)
};

}  // namespace app
