#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/home/widgets/lobby_button_factory.h"

namespace packets {
struct P_GENERAL_Event_Ranking_Exists_RES;
}

namespace lobby {

// A button of the home page: a game, a list of games or tournaments, or one slot machine.
class Item_LobbyButton : public engine::Component {
public:
    void SetData(const LobbyButton& button);

    void OnShown() override;
    void OnHidden() override;

private:
    void UpdateRakeRaceIcon(const packets::P_GENERAL_Event_Ranking_Exists_RES& races);
    void OnClickButton();
    LinkData GetLink();

    engine::Ref<engine::Image> gameImage;    // our own, by the game
    engine::Ref<engine::Image> buttonImage;  // the operator's, which covers it
    engine::Ref<engine::Text> buttonTitle;
    engine::Ref<engine::Text> gameText;
    engine::Ref<engine::Object> raceIcon;
    std::string sprites = "lobby-tiles";  // the atlas of our own
    bool coloured = false;                // by the game
    LobbyButton buttonData;
    EXPOSE(Item_LobbyButton, gameImage, buttonImage, buttonTitle, gameText, raceIcon, sprites, coloured,
           OnClickButton)
};

}  // namespace lobby
