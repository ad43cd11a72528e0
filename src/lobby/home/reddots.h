#pragma once

#include "engine/core/component.h"
#include "net/packets/core/types.h"

namespace packets {
struct P_Get_Lobby_Info_RES;
}

namespace lobby {

// Decides which buttons of the lobby carry a red dot, and says so on their channels. A layout binds a dot to
// one with <Node class="EventListener" eventChannel="lobby/shop" response="ToggleRedDot"/>.
class LobbyReddotController : public engine::Component {
public:
    static engine::Ref<LobbyReddotController> OfLobby();

    void SetNewsReddot(bool isActive);                           // lobby/news
    void SetRankBadge(const packets::P_Get_Lobby_Info_RES&);     // lobby/ranking
    void SetMissionBadge(const packets::P_Get_Lobby_Info_RES&);  // lobby/missions
    void SetShopReddot(bool forcedOff = false);                  // lobby/shop
    void SetHeroReddot();                                        // lobby/hero
    void SetTopMenuReddot();                                     // lobby/menu
    // All but the news.
    void SetLobbyReddot(const packets::P_Get_Lobby_Info_RES& info);

    void OnCreated() override;

private:
    EXPOSE(LobbyReddotController)
};

// The header's menu button.
class MoreMenuButton : public engine::Component {
public:
    void ToggleRedDot(bool isActive) {
        if (redDot) redDot->SetActive(isActive);
    }

private:
    engine::Ref<engine::Object> redDot;
    EXPOSE(MoreMenuButton, redDot, ToggleRedDot)
};

}  // namespace lobby
