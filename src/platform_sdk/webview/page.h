#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

// What a page was opened for. Only a sign-in page may hand over tokens, and only a shop purchases.
enum class PagePurpose { Reading, SignIn, Shop };

// What is sent to the address when the page opens.
struct PageForm {
    std::string method;
    std::vector<std::pair<std::string, std::string>> fields;
};

struct Page {
    std::string url;
    WebViewSettings settings;
    int callback = 0;  // who hears how it ended: see native_callbacks.h
    PagePurpose purpose = PagePurpose::Reading;
    WebViewMode mode = WebViewMode::None;  // none: not one of the service's own pages
    std::optional<PageForm> form = {};

    // It is about the player's identity or limits, and so needs the player's id.
    bool IsPersonal() const;
    // The player has something to do there, which is lost when the page ends too early.
    bool WantsAnswer() const {
        return purpose != PagePurpose::Reading || !settings.ShowCloseButton || IsPersonal();
    }
};

}  // namespace orvane
