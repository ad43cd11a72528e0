/*
 * Checks the byte layout of the packets exchanged at a game table and in tournaments. Each
 * ExpectWire call builds a record from JSON, compares its encoding with the hex text, then decodes
 * those bytes and compares the result with the record. Members left out of the JSON keep their
 * defaults, yet still take their place in the bytes. Numbers go low byte first, so 7 in four bytes
 * is 07000000. Lists and texts start with a two-byte count, and the blanks in the hex only set
 * fields apart.
 */
#include "net/packets/game/connection.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "tests/net/packets/wire_case.h"

namespace packets {
namespace {

// One packet of each shape, its bytes worked out by hand. A wrong width would go unseen otherwise, since the
// sandbox server reads and writes with the same declarations.

TEST(GamePackets, RequestsOnTheWire) {
    // With no members given, the text sent is the record's own default. Its count is 9 for eight
    // characters, because the closing zero byte is counted too. An empty text is just the count
    // 0000, with no zero byte after it.
    ExpectWire<P_Connect_Version_REQ>("{}", "0900 322e31342e302e30 00");
    ExpectWire<P_Connect_REQ>(
        R"({"si_no":201,"tableNo":7,"userNo":-1,"my_club_no":3,"loginSessionKey":"k","gameOptionNo":4,
            "poker_chip_free_channel_type":2,"is_move_table":true})",
        "c900 07000000 ffffffffffffffff 03000000 0200 6b 00 04000000"
        "00 0000000000000000 0000000000000000"  // gps
        "00 02000000 01");

    // The state is 32 bits wide in memory and 64 without a sign here.
    ExpectWire<P_Blind_REQ>(
        R"({"_byte_betActionTy":2,"_uint_tableState":2147483648,
            "_rBlind":{"_uint_btnFlags":8,"_long_betChip":100,"_long_deadChip":50}})",
        "02 0000008000000000 08000000 6400000000000000 3200000000000000");
    // A request built without its blind gives no bytes at all, rather than zeros in the blind's
    // place. Encode's result therefore has to be tested before it is dereferenced.
    EXPECT_FALSE(Encode(P_Blind_REQ())) << "the sender must supply the blind";

    // Here the state comes first and takes four bytes, while the blind request above puts the
    // action first and gives the state eight. The two layouts can't be swapped, although the
    // members have the same names. The flags 512 are 0x200, hence 00020000, and the bet 300 is
    // 0x12c, hence 2c01 and six zero bytes.
    ExpectWire<P_Select_REQ>(
        R"({"_uint_tableState":8,"_byte_betActionTy":1,"_uint_btnFlags":512,"_long_betChip":300})",
        "08000000 01 00020000 2c01000000000000");

    // Four bytes, whatever its name says.
    ExpectWire<P_Seat_REQ>(
        R"({"_byte_isAdd":1,"_byte_seatIdx":-1,"_byte_actSeatState":256,
            "gps":{"gpsTy":1,"latitude":1.0,"longititude":-2.0}})",
        "01 ff 00010000 01 000000000000f03f 00000000000000c0");

    // The club comes before the position.
    ExpectWire<P_Registration_REQ>(
        R"({"tournament_id":1,"table_no":2,"_cnt":3,"_ticket":4,"my_club_no":5,"gps":{"gpsTy":3}})",
        "01000000 02000000 03000000 04000000 05000000 03 0000000000000000 0000000000000000");
}

// Nested records lie in line at their member's place, with no length or marker of their own, so
// one wrong width shifts everything behind it. Text counts are in bytes and not in characters: "é"
// is c3 a9 plus the closing zero, which makes 3. The player sits in the middle of the seat, after
// its state and before its cards.
TEST(GamePackets, TableStateOnTheWire) {
    ExpectWire<P_Table_Data_INFO>(
        R"({"tableState":8,"dealerSeatIdx":1,"sblindSeatIdx":2,"bblindSeatIdx":3,
            "rTD":{"_e_timeTy":21,"_ushort_timeCount":9,"_byte_seatIdx":2,"_ushort_max_timeCount":15,
                   "user_no":77},
            "rBCard":{"_list_cardVal":[39,12]},
            "rPot":{"_long_totalPot":30,"_byte_potCount":1,"_list_curPot":[30],
                    "_list_playerBetChip":[{"_byte_seatIdx":2,"_long_betChip":20,"_long_bbc_Chip":1}]},
            "seatDataList":[{"byte_seatIdx":2,"isParticipate":true,"uint_seatState":144,
                             "userData":{"userNo":77,"userID":"u","nickName":"é","flag":"kr","userChip":980,
                                         "img_name":"i","label":1,"clubNo":2,"frame_idx":3,"frame_lv":4},
                             "rPCard":{"_list_cardVal":[52,52]},"lastBtnFlags":256,"handResultHi":8,
                             "straddle_type":2,"straddle_account":40}],
            "png_total_prize":5,"bingo_board_config_list":[{"bingo_index":1,"bingo_number":300,"flag":true}],
            "chip_down_info_list":[6],"is_rit_result_app_front":true,"f_t_img":-1})",
        "08000000 01 02 03"
        "15 0900 02 0f00 4d00000000000000 00000000 00000000"                                   // rTD
        "0200 2700 0c00"                                                                       // rBCard
        "1e00000000000000 01 0100 1e00000000000000 0100 02 1400000000000000 0100000000000000"  // rPot
        "0100 02 01 90000000"                                                                  // the seat
        "4d00000000000000 0200 75 00 0300 c3a9 00 0300 6b72 00 d403000000000000 0200 69 00"    // its player
        "01 02000000 03000000 04000000 0000000000000000"                         // and its frame
        "0200 3400 3400 00010000 0000000000000000 0000000000000000 08000000 00"  // its cards, chips, hand
        "0000000000000000 0000000000000000 00 02000000 2800000000000000"         // and straddle
        "00 00000000 00000000 0500000000000000 00 00000000 00000000 00000000 00000000"  // club_, png_
        "0000000000000000 0100 01 2c01 01 00000000 00000000 00 0100 0600000000000000"   // bingo, chip-down
        "00 01 ffffffff");
}

// Covers what is sent about played hands: results for one board and for two, a history entry, a
// bingo change and a cancelled registration.
TEST(GamePackets, HandsOnTheWire) {
    // The pot count is one byte and stands apart from the two-byte counts of the lists. Card
    // positions take one byte each, so [0,6] is 0200 00 06, and the 00 after them is already
    // isFold. A seat of -1 goes out as ff and must come back as -1, so the seat has to stay
    // signed.
    ExpectWire<P_Result_INFO>(
        R"({"potCount":1,"resultList":[{"seatIdx":4,"returnHiChip":10,"userChip":20,
                "rCardHand":{"_byte_isEnableHi":1,"_uint_handResultHi":2048,"_uint_pcard_in_handResultHi":2,
                             "CardHiPos":[0,6]},"isFold":false,"bbc_Chip":3,"is_winner":true}],
            "potReturnList":[{"potChip":10,"returnChipList":[{"seat":-1,"chip":10}]}],"auto_settle":7})",
        "01 0100 04 0a00000000000000 1400000000000000 01 00080000 02000000 0200 00 06 00 0300000000000000 01"
        "0100 0a00000000000000 0100 ff 0a00000000000000 07 0000");

    // Each board carries three lists, and an empty one still sends its count, which is why the
    // second board ends in 0000 three times. The chance 10000 is 0x2710 and goes as 1027 in two
    // bytes.
    ExpectWire<P_RIT_Result_INFO>(
        R"({"userDataList":[{"seatIdx":1,"userChip":2,"rit_start_userChip":3}],
            "handDataList":[{"mainPotChip":4,"resultList":[{"seatIdx":1}],
                             "bCardList":[{"_byte_posNum":4,"_ushort_cardVal":51}],
                             "winProbList":[{"bcardCnt":3,
                                             "userWinProbList":[{"seatIdx":1,"winProb10k":10000}]}]},
                            {"mainPotChip":5}],"is_app_front":true})",
        "0100 01 0200000000000000 0300000000000000"
        "0200 0400000000000000 0100 01 0000000000000000 00 00000000 00000000 0000"  // first board
        "0100 04 3300 0100 03 0100 01 1027"                                         // its card and chances
        "0500000000000000 0000 0000 0000"                                           // second board
        "01");

    // All eight texts are sent even when they are empty. Between "a" and "b" the six unset ones
    // take two bytes each, and only that keeps str_8 and user_no in place. The log code is the
    // largest signed 32-bit number, ffffff7f.
    ExpectWire<P_Hnd_Hst_Stage_End_Info>(
        R"({"data":{"stage_no":9,"data_list":[{"logCode":2147483647,"subCode_1":10061,"str_1":"a","str_8":"b",
                                               "user_no":5}]}})",
        "0900000000000000 0100 ffffff7f 4d270000 00000000"
        "0200 61 00 0000 0000 0000 0000 0000 0000 0200 62 00 0500000000000000");

    // The list holds signed single bytes, so -1 is ff. The four zero bytes after try_limit_count
    // belong to a member the JSON leaves out.
    ExpectWire<P_Bingo_Board_Change_INFO>(
        R"({"list_data":[1,-1,3],"try_limit_count":4,"reset_reserve":true})",
        "0300 01 ff 03 04000000 00000000 01");

    // The only currency with 32 bits.
    ExpectWire<P_Registration_Cancel_RES>(
        R"({"errCd":-1000,"tour_type":2,"tour_no":1,"currency":11,"changeCurreny":1,"balance":2,
            "balance_seq":3})",
        "18fcffff 02 01000000 00000000 00000000 0b000000 0100000000000000 0200000000000000 03000000 0000");
}

TEST(GamePackets, TournamentsOnTheWire) {
    ExpectWire<P_TGM_Notice_NOTI>(R"({"_tournament_id":1,"_code":-1,"param1":2})",
                                  "01000000 ff 0200000000000000");
    // The two levels differ in size: the current one has five eight-byte amounts after its number,
    // the next one four. That makes 44 and 36 bytes, then one for the break flag and four for the
    // tournament number, 85 in all.
    ExpectWire<P_TGM_Level_NOTI>(
        R"({"_levelInfo":{"_curLevel":1,"_curSB":2,"_nextLevel":3,"nextIsBreakTime":true},"_tour_no":4})",
        "01000000 0200000000000000 0000000000000000 0000000000000000 0000000000000000 0000000000000000"
        "03000000 0000000000000000 0000000000000000 0000000000000000 0000000000000000 01 04000000");
    // The wrapper _info adds nothing to the bytes: 300 is 0x12c and fills the whole packet.
    ExpectWire<P_TGM_BreakTime_NOTI>(R"({"_info":{"breakTime":300}})", "2c010000");

    // The number of knocked-out players stands by itself: their list may be shorter.
    ExpectWire<P_TGM_Reward_NOTI>(
        R"({"rank":1,"re_entry_cnt":2,"entry_no":3,"buyin_type":13,"total_preys_count":3,
            "item_lv_2":4,"user_label":5})",
        "0000 01000000 00000000"                                                    // tournament, club
        "00 0000000000000000 0000 00 0000000000000000 0000 00 0000000000000000"     // three prizes
        "0000 00 0000 02 03 0000000000000000 0000000000000000 0000000000000000 0d"  // winning_hand ...
        "00 00 00 00 0300 0000 0000000000000000 0000000000000000"                   // total_preys_count ...
        "00 0000 00000000 00000000 0000 00000000 00000000"                          // pub ticket, first item
        "00000000 0000 00000000 04000000"                                           // second item
        "00 00 00000000 00000000 00000000 00 0000000000000000 0000000000000000 00 05");

    // The client can read back its own question.
    P_TGM_AddonCheck_REQ question;
    size_t index = 0;
    // A failed read has to end the test here, since the type checked below would then mean
    // nothing.
    ASSERT_TRUE(question.ReadContent(transport::FromHex("02"), index));
    // The single byte 02 has to come out as d_addon, so that name must keep the number 2.
    EXPECT_EQ(question.type, _e_mtt_addon_type::d_addon);
}

}  // namespace
}  // namespace packets
