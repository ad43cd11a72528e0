/*
 * Brings venues and players from several packets into the one VenueRow form. The overloads for the
 * own place first build a list entry and pass it on, so the own line and the list are mapped
 * alike.
 */
#include "profile/rankings/model/venue_rows.h"

namespace rankings {

VenueRow RowOf(const packets::_s_place_rank_info& place) {
    // Filled by position, so it depends on the order of VenueRow's fields; the prize follows by
    // name.
    VenueRow row{false,      place.user_no,  place.point,      place.rank,
                 place.icon, place.pub_name, place.pub_address};
    row.prize = place.reward_prize;
    return row;
}

VenueRow RowOf(const packets::_s_user_rank_info& user) {
    // Stops at the name, which leaves a player's address empty.
    VenueRow row{true, user.user_no, user.point, user.rank, user.image, user.nick_name};
    row.prize = user.reward_ticket;
    row.ticket_name = user.ticket_name;
    row.frame_id = user.frame_id;
    row.frame_lv = user.frame_lv;
    return row;
}

VenueRow RowOf(const packets::P_PUB_Rank_Place_Unit_RES& own) {
    // These values must keep the field order of _s_place_rank_info.
    return RowOf(packets::_s_place_rank_info{own.place_user_no, own.point, own.rank, own.reward_prize,
                                             own.icon, own.pub_name, own.pub_addr});
}

VenueRow RowOf(const packets::P_PUB_Rank_User_Unit_RES& own) {
    return RowOf(packets::_s_user_rank_info{own.user_no, own.point, own.rank, own.reward_ticket_count,
                                            own.place_user_no, own.img, own.nick_name, own.reward_ticket_name,
                                            own.frame_id, own.frame_lv});
}

std::vector<VenueRow> RowsOf(const packets::P_PUB_Rank_List_RES& reply) {
    std::vector<VenueRow> rows;
    for (const auto& place : reply.places) rows.push_back(RowOf(place));
    for (const auto& user : reply.users) rows.push_back(RowOf(user));
    return rows;
}

}  // namespace rankings
