#pragma once

#include <string>

namespace lobby {

// What the partner platform offers in the lobby. While something is closed, a popup says until when.
class PartnerPages {
public:
    // Answers whether the page opened. The balance is asked for again when the player leaves it.
    static bool GotoExchange(bool from_shop = false);
    static void GotoAds();

    // Of the operator's contract, from content/deployment.ini. Tests change them.
    struct Settings {
        std::string exchange_host;
        std::string ad_unit;
    };
    static Settings& GetSettings();
};

}  // namespace lobby
