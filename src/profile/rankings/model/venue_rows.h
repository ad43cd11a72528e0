#pragma once

#include "net/packets/lobby/ranking/venues.h"

namespace rankings {

using VenueKind = packets::_e_rank_type;  // whom a ranking of venues ranks, and over which time
inline bool RanksPlayers(VenueKind kind) {
    return kind == VenueKind::user_month || kind == VenueKind::user_week;
}
inline bool IsWeekly(VenueKind kind) { return kind == VenueKind::place_week || kind == VenueKind::user_week; }

// A place in the rankings of venues: a venue's or a player's.
struct VenueRow {
    bool is_player = false;
    packets::uint64 user_no = 0, point = 0, rank = 0;
    std::string picture, name;
    std::string address;                         // a venue's
    packets::uint64 prize = 0;                   // a venue's, in whole chips; a player's, in tickets
    std::string ticket_name;                     // a player's
    packets::uint32 frame_id = 0, frame_lv = 0;  // a player's
};
VenueRow RowOf(const packets::_s_place_rank_info& place);
VenueRow RowOf(const packets::_s_user_rank_info& user);
VenueRow RowOf(const packets::P_PUB_Rank_Place_Unit_RES& own);
VenueRow RowOf(const packets::P_PUB_Rank_User_Unit_RES& own);
// Of its own kind: the packet fills the other list with nothing.
std::vector<VenueRow> RowsOf(const packets::P_PUB_Rank_List_RES& reply);

}  // namespace rankings
