/*
 * Checks the byte layout of ring table, slot and ranking packets, and that a ranking request can
 * read the bytes it wrote. The layout tests run through ExpectWire in both directions. The last
 * test calls WriteContent and ReadContent itself, on two separate objects.
 */
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/slot/slots.h"
#include "tests/net/packets/wire_case.h"

namespace packets {
namespace {

// One packet of each shape, its bytes worked out by hand.

TEST(RingPackets, OnTheWire) {
    // The last three bytes, 01 03 00, come from defaults, since the JSON gives only the indexes
    // and si_no. Changing one of those defaults changes what is sent.
    ExpectWire<P_RingGame_Table_Info_Start_REQ>(R"({"s_idx":0,"e_idx":40,"si_no":101})",
                                                "00000000 28000000 6500 01 03 00");
    // Error codes are signed: -2205 is fffff763 in two's complement, low byte first 63f7ffff.
    ExpectWire<P_RingGame_Table_detail_Info_Start_RES>(R"({"errorCode":-2205,"table_no":7})",
                                                       "63f7ffff 07000000");
    ExpectWire<P_RingGame_Table_Move_GS_Info_REQ>(
        R"({"si_no":102,"gameOptinNo":1,"relay_client_key":2,"table_list":[3,-4]})",
        "6600 01000000 02000000 0200 03000000 fcffffff");
    // The port takes four bytes: 443 is 0x1bb, hence bb010000.
    ExpectWire<P_Poker_Chip_Free_Channel_Chcek_RES>(
        R"({"gameOptinNo":1,"ip":"::1","port":443,"relay_client_key":2,"table_no":3})",
        "00000000 01000000 0400 3a3a31 00 bb010000 02000000 03000000");
    ExpectWire<P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(
        R"({"channel_name":"é","table_no":1,"user_no":2,"user_label":3,"prize_currency":18,
            "prize":4,"flag":"kr"})",
        "0300 c3a9 00 01000000 0200000000000000 0000 0000 03 12 0400000000000000 0300 6b72 00");
    // Lists nest here, each with its own count. The second entry has no sections and still sends
    // 0000 after its si_no.
    ExpectWire<P_RingGame_Recommend_Config_INFO>(
        R"({"recoDataList":[{"si_no":101,"sectionDataList":[{"range_max_chip":1,"game_option_No":2,"max_seat":9,
            "group_name":"g","is_png":true,"jackpot_prize_rate":3}]},{"si_no":102}]})",
        "0200 6500 0100 0100000000000000 02000000 0000000000000000 0000000000000000 0000000000000000"
        "0000000000000000 09000000 0200 67 00 00000000 00000000 00000000 01 00000000 0000000000000000"
        "00000000 03000000 6600 0000");
}

TEST(SlotPackets, OnTheWire) {
    // The jackpot is the largest unsigned 64-bit number, eight ff bytes, so a signed member would
    // not do.
    ExpectWire<P_SLOT_INFO_LIST_RES>(
        R"({"last_play_slot_no":5,"slot_infos":[{"slot_id":5,"slot_title":"S","slot_icon_type":3,
            "slot_poster_type":1,"is_jackpot":true,"jackpot":18446744073709551615,"slot_vertical":1}]})",
        "00000000 05000000 0100 05000000 0200 53 00 03 01 00 01 ffffffffffffffff 01000000");
    ExpectWire<P_SLOT_SPIN_REQ>(
        R"({"user_no":1,"slot_id":2,"uuid":"u","inplay_bit":3,"bet_bit":4,"verify_coin":5,"cheat_syms":[6],
            "select_line":7,"bet_per_line":8,"bet_per_line_index":9,"is_autospin":true})",
        "0100000000000000 02000000 0200 75 00 0300000000000000 0400000000000000 0500000000000000 0000"
        "0000000000000000 00000000 0100 06000000 0700000000000000 0800000000000000 09000000 01 01 00");
    // A member left out is not always zero: the ffffffff after the empty text is a default of four
    // bytes.
    ExpectWire<P_SLOT_CHOICE_REQ>(R"({"slot_id":1})",
                                  "0000000000000000 01000000 0000 ffffffff 0000000000000000 0000000000000000"
                                  "00000000");
    // The limit is signed and eight bytes wide, so -1 fills all of them with ff.
    ExpectWire<P_SLOT_LOSS_LIMIT_INFO>(R"({"loss_limit_type":4,"loss_std":-1})",
                                       "04000000 ffffffffffffffff 0000");
}

TEST(RankingPackets, OnTheWire) {
    // The page's size has one byte, its number two.
    ExpectWire<P_PUB_Rank_List_REQ>(R"({"request_user_no":1,"schedule_id":2,"type":3,"page":1,"size":3})",
                                    "0100000000000000 0200000000000000 03 0100 03");
    // The reply puts four bytes between the user and the schedule that the request above does not
    // have. The page is signed, so -1 is ffff. Both lists are sent, each with its own count.
    ExpectWire<P_PUB_Prize_Info_List_RES>(
        R"({"request_user_no":1,"schedule_id":2,"type":1,"page":-1,"total_size":3,
            "places_types":[{"rank":1,"percentages":50}],
            "user_types":[{"rank":1,"ticket_count":2,"ticket_name":"t"}]})",
        "0100000000000000 00000000 0200000000000000 01 ffff 0000 03000000 0100 01000000 32000000"
        "0100 01000000 02000000 0200 74 00");

    // The end of a schedule comes before its start here.
    ExpectWire<P_PUB_Ranking_List_RES>(
        R"({"ranking_list":[{"schedule_id":1,"type":4,"end_time":3,"start_time":2,"point":5,"frame_lv":6}]})",
        "0000000000000000 00000000 0100 0100000000000000 04 0300000000000000 0200000000000000 0000"
        "0000000000000000 0000 0500000000000000 0000 0000000000000000 0000 0000000000000000 0000 00000000"
        "06000000");
    // The size takes two bytes here and one in the PUB request above, so the two can't share a
    // layout.
    ExpectWire<P_GENERAL_Ranking_Info_REQ>(
        R"({"request_user_no":1,"schedule_id":2,"start_index":0,"size":3,"platform":11,"lang":4})",
        "0100000000000000 0200000000000000 00000000 0300 0b 04000000");
}

// Requests and replies of these segments go both ways.
TEST(RankingPackets, TheClientReadsItsOwnRequests) {
    P_GENERAL_Event_Ranking_Exists_View_Time_REQ request;
    request.site = 4;
    transport::ByteList bytes;
    ASSERT_TRUE(request.WriteContent(bytes));

    // A fresh object, so that site can only be 4 if it was read from the bytes.
    P_GENERAL_Event_Ranking_Exists_View_Time_REQ copy;
    size_t index = 0;
    ASSERT_TRUE(copy.ReadContent(bytes, index));
    EXPECT_EQ(copy.site, 4);
    // Nothing in this test sets low, so 1113 comes from the type itself and must still be there
    // after reading.
    EXPECT_EQ(copy.low, 1113);
}

}  // namespace
}  // namespace packets
