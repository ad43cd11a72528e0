#pragma once

#include "profile/rankings/standings/board_standings.h"

namespace rankings {

// The standings of a ranking, on a phone's whole screen.
class TournamentInfoPopup_renew : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickClose();

    engine::Ref<BoardStandings> _standings;
    EXPOSE(TournamentInfoPopup_renew, _standings, OnClickClose)
};

}  // namespace rankings
