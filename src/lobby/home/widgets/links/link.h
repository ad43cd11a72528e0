#pragma once

#include <string>

#include "engine/core/component.h"
#include "studio/hook.h"

namespace lobby {

// Where a link leads to.
enum class Link { GameList, Tournament, Slot, Notice, News, Live, TV, Tutorial, Rakerace, EventRanking, Url };

// The game or list that it means. `_P`: played with poker chips, the others with gold.
enum class LinkType {
    NLH,
    NLH_P,
    PLO,
    PLO_P,
    AOF,
    AOF_P,
    PNG,  // pick and go
    SNG,  // sit and go
    SLOT,
    MTT,  // all tournaments
    MTT_P,
    MTT_TAG,  // those with a tag
    MTT_TAG_P,
    MTT_No,  // one, by its number
    MTT_No_P,
    NONE  // AdditionalData says it
};

// What the banners, notices and buttons of the home page make of a tap: see LobbyLinkNavigator.
struct LinkData {
    Link LinkCategory = Link::GameList;
    lobby::LinkType LinkType = lobby::LinkType::NLH;
    std::string AdditionalData;            // a number or a tag
    engine::Ref<engine::Component> Owner;  // while it is shown, the link may ask a server
};

// The PC lobby has pages where phones have popups. False: there is no such lobby, or no page for the link.
inline studio::Hook<bool(const LinkData&)> FollowToPcPage{"PCLobbyMain.FollowLink"};

}  // namespace lobby
