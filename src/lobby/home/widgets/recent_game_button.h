#pragma once

#include "app/last_played_game.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace lobby {

// Back to the game that the player played last. Who has played none finds one that suits their gold.
class RecentGameButton : public engine::Component {
public:
    void UpdateRecentGameButton();

    void OnCreated() override;
    void OnShown() override;

private:
    void EnterGame();
    void DrawButton();
    bool IsComing() const;

    engine::Ref<engine::Text> captionText;
    engine::Ref<engine::Text> gameNameText;
    engine::Ref<engine::Text> buyInText;
    engine::Ref<engine::Button> enterGameButton;

    std::optional<app::LastPlayedGameInfo> game_;
    engine::ClickGuard guard_;
    EXPOSE(RecentGameButton, captionText, gameNameText, buyInText, enterGameButton, EnterGame)
};

}  // namespace lobby
