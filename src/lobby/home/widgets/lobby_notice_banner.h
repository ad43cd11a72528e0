#pragma once

#include "engine/lists/snapping_carousel.h"
#include "net/packets/core/types.h"

namespace packets {
struct _s_lobby_notice;
}

namespace lobby {

// The line of notices on the home page: jackpots, headlines, and what the operator has to say.
class LobbyNoticeBanner : public engine::Component {
public:
    void GenerateNotics(const packets::List<packets::_s_lobby_notice>& notices);
    // The two jackpots, for as long as the server has sent none.
    void GenerateDefaultNotice();

    void OnCreated() override;
    void OnShown() override { OnChangedPage(); }

private:
    void OnChangedPage();

    engine::Ref<engine::SnappingCarousel> scrollSnap;
    bool refreshed_ = false;  // the page that is seen
    EXPOSE(LobbyNoticeBanner, scrollSnap)
};

}  // namespace lobby
