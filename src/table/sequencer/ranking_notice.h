// Tells the player of a climb in the service's rankings, and of whatever else his play has brought.
#pragma once

#include <functional>

#include "net/packets/game/connection.h"
#include "ui/popup/popup_kind.h"

namespace table {

// The further down the ranking, the more places a climb must have to be worth a notice.
bool CheckRankingShowCondition(packets::int32 prevRank, packets::int32 newRank);
// The one to tell of, or null: a rake race before an event, and that before the last of the others.
const packets::_s_genenral_rank_change_info* ClimbToShow(const packets::P_GENERAL_Rank_Change_NOTI& info);
void ShowRankingNotice(const packets::P_GENERAL_Rank_Change_NOTI& info, packets::int64 gcKey);

// In the line of notices, and once that table is in front. Not after it has closed.
void TellInFront(packets::int64 gcKey, const ui::PopupKind& kind, std::function<void()> open);

}  // namespace table
