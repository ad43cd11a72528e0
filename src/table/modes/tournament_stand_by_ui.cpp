/*
 * Shows how many players have come out of those needed, and takes the notice away once the count
 * reaches the maximum.
 */
#include "table/modes/tournament_stand_by_ui.h"

namespace table {

void TournamentStandByUI::Show(bool isShow, int64 gcKey, int userCount, int maxUserCount) {
    SetShown(isShow, gcKey);
    if (!isShow) return;
    mMaxUserCount = maxUserCount;
    UpdateUI(userCount);
}

void TournamentStandByUI::UpdateUI(int count) {
    if (count == mMaxUserCount && IsShow()) return SetShown(false, 0);
    _txtCount->Set(fmt::format("({}/{})", count, mMaxUserCount));
}

}  // namespace table
