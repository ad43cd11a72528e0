#pragma once

#include "table/modes/tournament_overlay.h"

namespace table {

// Says that the tables of a tournament wait for each other.
class TournamentHandForHandUI : public TournamentOverlay {
public:
    void Show(bool isShow, int64 gcKey) {
        SetShown(isShow, gcKey);
        if (isShow) _aniPopupShowHide->PlayForward("HandofHand");
    }
    void Hide() { HideAfter("HandofHandEnd"); }

private:
    EXPOSE(TournamentHandForHandUI)
};

}  // namespace table
