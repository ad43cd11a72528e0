#pragma once

#include <filesystem>
#include <string>

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace app {

// Loads the newest version of the program and has the system install it. When that fails, its button leads to
// the home page, where players get it by hand.
class APKDownloader : public engine::Component {
public:
    // Whoever gives the address gives the package's SHA-256 as well: nothing else is installed.
    void Start_APKDownLoad(const std::string& downloadURL, const std::string& sha256);

private:
    void OnDownloaded(const std::string& error);
    void ShowProgress(int64_t loaded, int64_t total);
    void installApp();
    void SetButtonEvent_GotoHomePage(const std::string& error);
    void ShowButton(const char* term);
    void OnClickButton();

    engine::Ref<engine::Text> _text, _textBtnName;
    engine::Ref<engine::Image> _slider;
    engine::Ref<engine::Button> _funcButton;
    std::filesystem::path savedPath;
    bool isFail = false;
    EXPOSE(APKDownloader, _text, _textBtnName, _slider, _funcButton, OnClickButton)
};

}  // namespace app
