#pragma once

#include <string>

#include "engine/core/component.h"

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

// Hides the way to an exchange that doesn't exist.
class ExchangeButton : public engine::Component {
    void OnCreated() override { GetObject().SetActive(!PartnerPages::GetSettings().exchange_host.empty()); }
    EXPOSE(ExchangeButton)
};

}  // namespace lobby
