/*
 * Maps a player's place behind the small blind to a position code, by rules for the first places
 * and a table for the rest.
 */
#include "handhistory/model/positions.h"

namespace handhistory {

packets::_e_game_log_subcode PositionAt(size_t index, size_t count, bool dead_small_blind, bool dead_dealer) {
    using enum packets::_e_game_log_subcode;
    constexpr auto BTN = seat_pos_btn, UTG = seat_pos_utg, UTG1 = seat_pos_utg_1, UTG2 = seat_pos_utg_2,
                   MP = seat_pos_mp, MP1 = seat_pos_mp_1, CO = seat_pos_co;
    // Behind the blinds, for three to nine places: with a player on the button, and without.
    constexpr packets::_e_game_log_subcode kPositions[7][2][7] = {
        {{BTN}, {CO}},
        {{CO, BTN}, {UTG, CO}},
        {{UTG, CO, BTN}, {UTG, MP, CO}},
        {{UTG, MP, CO, BTN}, {UTG, UTG1, MP, CO}},
        {{UTG, UTG1, MP, CO, BTN}, {UTG, UTG1, MP, MP1, CO}},
        {{UTG, UTG1, MP, MP1, CO, BTN}, {UTG, UTG1, UTG2, MP, MP1, CO}},
        {{UTG, UTG1, UTG2, MP, MP1, CO, BTN}, {UTG, UTG1, UTG2, MP, MP1, CO, BTN}},
    };
    // A dead small blind still takes up a place: five players then fill six, and index 1 is place
    // 2, UTG.
    const size_t places = count + dead_small_blind, place = index + dead_small_blind;
    if (places == 2) return index == 0 ? seat_pos_bb : seat_pos_sb;
    if (place < 2) return place == 0 ? seat_pos_sb : seat_pos_bb;
    // Past this line place is 2 to 8 and places at least 3, so no table index can leave its range.
    if (place >= places || place > 8) return none;
    return kPositions[std::min<size_t>(places, 9) - 3][dead_dealer][place - 2];
}

}  // namespace handhistory
