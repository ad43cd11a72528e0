#pragma once

#include <vector>

#include "lobby/home/widgets/links/link.h"
#include "net/packets/core/types.h"

namespace packets {
struct _s_lobby_button;
}

namespace lobby {

enum class LobbyButtonSize { Small = 1, Medium = 2, Large = 4 };  // columns of the grid

enum class LobbyButtonType { GameButton = 1, GameList = 2, Tournament = 3, Live = 4, SlotNo = 5 };

// A button of the home page.
struct LobbyButton {
    std::string image;  // its address; game buttons have pictures of our own
    std::string title;  // a term, or a text as it stands
    LobbyButtonSize size = LobbyButtonSize::Small;
    LobbyButtonType type = LobbyButtonType::GameButton;
    LinkType subType = LinkType::NLH;
    std::string tag;               // what a list of games is filtered by
    packets::int32 target_no = 0;  // of a tournament, a tournaments' tag or a slot machine

    friend bool operator==(const LobbyButton&, const LobbyButton&) = default;
};

struct LobbyButtonFactory {
    // For as long as the server has sent none.
    static std::vector<LobbyButton> CreateDefaultLobbyButtonList();
    static LobbyButton ConvertToLobbyButton(const packets::_s_lobby_button& source);
};

}  // namespace lobby
