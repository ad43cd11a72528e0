#pragma once

#include "net/packets/game/connection.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "sandbox/tournament/rules/tournament.h"

// A tournament's books in the words of its tables.
namespace sandbox {

// Of an entry that is done. It can still get worse while others may enter.
int32_t PlaceSoFar(const Tournament& book, const Entry& entry);

packets::P_TGM_Tour_Data_Info TournamentData(const Tournament& book, User& reader);
packets::P_TGM_Level_NOTI LevelOf(const Tournament& book);
packets::P_Registration_CMD RegistrationOffer(const Tournament& book, bool is_open);
// With seconds to decide, the offer to a player who has lost everything; else the one that stands during
// play.
packets::P_TGM_Rebuy_CMD RebuyOffer(const Tournament& book, const Entry& entry, int seconds);
packets::_e_mtt_addon_type AddOnType(const TournamentTerms& terms);
packets::P_TGM_Reward_NOTI RewardOf(const Tournament& book, const Entry& entry);
// In the rankings of tournaments.
packets::P_GENERAL_Rank_Change_NOTI ClimbOf(const Entry& entry);
packets::P_TGM_Break_Time_Info_RES StandingsInBreak(const Tournament& book, int table);

}  // namespace sandbox
