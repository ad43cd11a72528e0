#pragma once

#include <functional>
#include <string>

#include "devtools/log/log_contents_item.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/toggle.h"

namespace devtools {

// What stands behind a line of the log. JSON is shown as it came, or in lines.
class LogContentsDetailView : public engine::Component {
public:
    void Draw(LogStatus status, const std::string& message,
              std::function<void(const std::string& notice)> onDispatchMessage);
    void CopyToClipboard();
    void Close() { GetObject().SetActive(false); }

private:
    enum class Tab { Original, Pretty };
    void OnTabClicked(Tab tab);
    void OnOriginalTabClicked() { OnTabClicked(Tab::Original); }
    void OnPrettyTabClicked() { OnTabClicked(Tab::Pretty); }
    void UpdateTab();
    void UpdateText();

    engine::Ref<engine::Text> text;
    engine::Ref<engine::ScrollView> scrollRect;
    engine::Ref<engine::Toggle> originalTab, prettyTab;
    bool isJson = false;
    Tab currentJsonTab = Tab::Pretty;  // stays for the next message
    std::string currentMessage;
    std::function<void(const std::string&)> onDispatchMessage;
    EXPOSE(LogContentsDetailView, text, scrollRect, originalTab, prettyTab, OnOriginalTabClicked,
           OnPrettyTabClicked, CopyToClipboard, Close)
};

}  // namespace devtools
