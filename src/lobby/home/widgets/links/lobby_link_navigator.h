#pragma once

#include "engine/core/routine.h"
#include "lobby/home/widgets/links/link.h"
#include "studio/singleton.h"

namespace lobby {

// Takes the player where a tap on the home page leads: to a list of games, a tournament, a page, an article.
//
//     LobbyLinkNavigator::Instance()->Navigate({Link::Slot, LinkType::NONE, "17", this});
class LobbyLinkNavigator : public studio::QNMonoSingleton<LobbyLinkNavigator> {
public:
    void Navigate(const LinkData& link);

private:
    void OpenNews(const LinkData& link);

    engine::RoutineSlot news_;
    EXPOSE(LobbyLinkNavigator)
};

}  // namespace lobby
