#include "tournament/at_table/running_level.h"

#include "table/model/table_info.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

// Both count from what was left of the level when its notice came: a player may arrive in the middle of one.

void ShowRunningLevel(TournamentBlindsInfoPanel& panel, int32 tournament, const Breaks& breaks) {
    const TournamentInfo* t = TournamentManager::Instance()->GetTournamentInfo(tournament);
    if (!t) return panel.GetObject().SetActive(false);
    panel.Set(tournament, t->type, t->isBreakTime, t->currentLevel, t->currentBlindsTime, t->smallBlind,
              t->bigBlind, t->ante, t->nextSmallBlind, t->nextBigBlind, t->nextAnte, breaks.minute,
              breaks.length);
}

void ShowRunningLevel(TournamentBlindsInfoPanel& panel, const table::TableInfo& t) {
    const Breaks none;
    panel.Set(t.mTourIndex, t.mTourType, t.mTourIsBreakTime, t.mTourCurrLevel, t.mTourCurrBlindsTime,
              t.mSBValue, t.mBBValue, t.mAnteValue, t.mTourNextSBValue, t.mTourNextBBValue,
              t.mTourNextAnteValue, none.minute, none.length);
}

}  // namespace tournament
