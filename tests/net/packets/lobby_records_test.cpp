/*
 * Checks the byte layout of records that lobby packets share, such as balances, missions,
 * tournament rows and rewards. Every check goes through ExpectWire, which encodes, decodes and
 * compares. A failed assertion inside it leaves only that helper, so the records after it are
 * still checked, and its trace names the one that failed.
 */
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/missions.h"
#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "tests/net/packets/wire_case.h"

namespace packets {
namespace {

// Neighbours of equal width can be swapped without changing the length, and only their values give
// that away. The balance therefore numbers its members 1 to 17, each value used once.
TEST(LobbyRecords, OnTheWire) {
    // Three amounts, their three numbers, then each amount with its own.
    ExpectWire<_s_balance>(
        R"({"gold":1,"ticket_cnt":2,"jewel":3,"gold_seq":4,"ticket_cnt_seq":5,"jewel_seq":6,"tq_club_chip":7,
            "tq_club_chip_seq":8,"club_chip":9,"club_chip_seq":10,"reward_point":11,"agent_chip":12,
            "agent_chip_seq":13,"poker_chip":14,"poker_chip_seq":15,"time_chip":16,"time_chip_seq":17})",
        "0100000000000000 02000000 0300000000000000 04000000 05000000 06000000 0700000000000000 08000000"
        "0900000000000000 0a000000 0b00000000000000 0c00000000000000 0d000000 0e00000000000000 0f000000"
        "1000000000000000 11000000");

    // The same condition in two orders.
    ExpectWire<_s_mission_info>(
        R"({"number":1,"package_type":2,"clear_type":1,"reward_Info_list":[{"currency":13,"ticket_name":"é"}],
            "condition_Info_list":[{"number":2,"rule":151,"current_count":3,"clear_count":4,"clear":1}]})",
        "01000000 02 01 0100 0d 0000000000000000 0300 c3a9 00"
        "0100 02000000 97 00000000 0000000000000000 0000000000000000 0000000000000000"
        "0300000000000000 0400000000000000 01");
    // Here a one-byte type leads, and the end is turned round: clear, then clear_count, then
    // current_count. The mission above ends with current_count, clear_count, clear. The 28 zero
    // bytes after the rule are the same in both.
    ExpectWire<_s_user_mission_pc_info>(
        R"({"type":2,"number":2,"rule":151,"clear":1,"clear_count":4,"current_count":3})",
        "02 02000000 97 00000000 0000000000000000 0000000000000000 0000000000000000"
        "01 0400000000000000 0300000000000000");

    // Both author and last_entry_no go out as ff, but the first must come back as 255 and the
    // second as -1. One is unsigned and the other signed, and the comparison after decoding tells
    // them apart.
    ExpectWire<_s_tour_and_table_no>(
        R"({"tour_no":1,"table_no":2,"author":255,"last_entry_no":-1,"re_entry_cnt":3,"is_bust_out":true})",
        "01000000 02000000 ff ff 03 01");

    // Two rows deep, the shared part first.
    ExpectWire<_s_mtt_list_pc_ver_info>(
        R"({"data":{"data":{"name":"n","state":12,"buyin_type":18,"tag_list":[3]},"start_time":1,
                    "vec_tag_icon":[4]},"tour_type":10})",
        "0200 6e 00 00000000 00000000 0000 0c 00000000 00000000 12 0000000000000000 0000000000000000"
        "00000000 00 00 0000000000000000 0000 0100 03000000"
        "01000000 00000000 00000000 00000000 00 00 00 00000000 00 00000000 00 0000 00 00 00 00 00 0000"
        "00000000 0000000000000000 00 00 0100 04000000 0a");

    // One text per language.
    ExpectWire<_s_tour_tagicon>(
        R"({"no":1,"title":["a","é"],"tag_id":"3,7","room_type":11})",
        "01000000 00000000 0200 0200 61 00 0300 c3a9 00 0000 0400 332c37 00 0b000000");

    // The prize stands inside the line.
    ExpectWire<P_MTT_InGame_Rank_Change>(
        R"({"user_name":"u","ranking":1,"prize_data":{"ranking":1,"ranking_end":2,"moneyAdd":11,"is_bubble":true},
            "entry_no":2,"user_label":3})",
        "0200 75 00 0000 01000000 0000000000000000"
        "01000000 02000000 00 0000000000000000 0000 0b000000 0000000000000000 00 0000000000000000 0000 01"
        "02 00 0000000000000000 03");

    // The upper rank is the largest unsigned 32-bit number, which a signed member could not hold.
    ExpectWire<_s_general_reward_info>(R"({"rank_start":1,"rank_end":4294967295,"item_type":13})",
                                       "01000000 ffffffff 0d 0000 0000 0000 0000000000000000");
}

}  // namespace
}  // namespace packets
