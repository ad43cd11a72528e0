#pragma once

#include "engine/ui/text.h"
#include "table/modes/tournament_overlay.h"

namespace table {

// Counts the players until a sit-and-go is full.
class TournamentStandByUI : public TournamentOverlay {
public:
    void Show(bool isShow, int64 gcKey, int userCount, int maxUserCount);
    void UpdateUI(int count);

private:
    engine::Ref<engine::Text> _txtCount;
    int mMaxUserCount = 0;
    EXPOSE(TournamentStandByUI, _txtCount)
};

}  // namespace table
