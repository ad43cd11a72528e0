#pragma once

#include "handhistory/lobby/game_browser.h"

namespace handhistory {

// The history of games on a phone. The lobby's menu opens it.
class LobbyHandHistoryPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

private:
    engine::Ref<GameBrowser> _browser;
    EXPOSE(LobbyHandHistoryPopup, _browser)
};

}  // namespace handhistory
