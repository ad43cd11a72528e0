#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/enums.h"

// Records that several packets of the game servers carry, with what their fields may hold. All amounts are
// chips.
namespace packets {

// A card on the wire is suit * 13 + number: the ace of spades is 39.
ENUM(_e_card_number, int32, CARD_NUM_A = 0, CARD_NUM_2 = 1, CARD_NUM_3 = 2, CARD_NUM_4 = 3, CARD_NUM_5 = 4,
     CARD_NUM_6 = 5, CARD_NUM_7 = 6, CARD_NUM_8 = 7, CARD_NUM_9 = 8, CARD_NUM_T = 9, CARD_NUM_J = 10,
     CARD_NUM_Q = 11, CARD_NUM_K = 12)

ENUM(_e_card_deck, int32, CARD_SUIT_CLOVER = 0, CARD_SUIT_DIAMOND = 1, CARD_SUIT_HEART = 2,
     CARD_SUIT_SPADE = 3, CARD_DECK_TOTAL = 52, CARD_ONE_SUIT_CARD_CNT = 13, CARD_SUIT_COUNT = 4)

constexpr uint16 CARD_BLANK = 52;  // a card whose face this client may not see

// In an offer, all actions that the player may take; in a request, the one that was taken.
FLAGS(_e_select_flag, uint32, CO_BTN_ANTE = 1, CO_BTN_SMALL = 2, CO_BTN_BIG = 4, CO_BTN_POST = 8,
      CO_BTN_DEAD = 16, CO_BTN_BRINGIN = 32, CO_BTN_CHECK = 64, CO_BTN_BET = 128, CO_BTN_CALL = 256,
      CO_BTN_RAISE = 512, CO_BTN_FOLD = 1024, CO_BTN_ALLIN = 2048, CO_BTN_ALLIN_RAISE = 4096,
      CO_BTN_SHOWCARDS = 8192, CO_BTN_YOULOSTMUCK = 16384, CO_BTN_YOUWONDONTSHOW = 32768,
      CO_BTN_SITOUT = 65536, CO_BTN_WAITFORBB = 131072)

// The made hand. A high card is 0.
ENUM(_e_pkhand, uint32, CX_PKHAND_NONE = 0, CX_PKHAND_ONEPAIR = 8, CX_PKHAND_TWOPAIR = 16,
     CX_PKHAND_THREECARD = 32, CX_PKHAND_STRAIGHT = 64, CX_PKHAND_FLUSH = 128, CX_PKHAND_FULLHOUSE = 256,
     CX_PKHAND_FOURCARD = 512, CX_PKHAND_STRAIGHTFLUSH = 1024, CX_PKHAND_ROYALFLUSH = 2048)

// How many hole cards the made hand uses.
ENUM(_e_pcard_in_hand, uint32, PIH_NONE = 0, PIH_ONE = 1, PIH_TWO = 2)

// What a running timer counts.
ENUM(_e_time, uint8, none = 0, startWaitTime = 11, turnWaitTime = 21, turnWaitTimeAll = 22,
     turnWaitTime_afterUnlock = 23, turnWaitTimeFantasyland = 24, turnLockWaitTime = 31,
     showdownWaitTime = 41, endWaitTime = 51)

// Where the position comes from.
ENUM(_e_gps, uint8, none = 0, gps = 1, network = 2, unable = 3)

// A player as the others see them. The flag is a country code.
struct P_User_Data {
    int64 userNo{};
    string userID;
    wstring nickName;
    string flag;
    int64 userChip{};
    string img_name;
    _e_client_label label{};
    int32 clubNo{};
    int32 frame_idx{};
    int32 frame_lv{};
    int64 player_title_bounty_chip{};
    FIELDS(userNo, userID, nickName, flag, userChip, img_name, label, clubNo, frame_idx, frame_lv,
           player_title_bounty_chip)
};

// A player's hole cards.
struct P_PCard {
    List<uint16> _list_cardVal;
    FIELDS(_list_cardVal)
};

// The board cards.
struct P_BCard {
    List<uint16> _list_cardVal;
    FIELDS(_list_cardVal)
};

// A made hand. CardHiPos counts the hole cards first, then the board.
struct P_CardHand {
    uint8 _byte_isEnableHi{};
    _e_pkhand _uint_handResultHi{};
    _e_pcard_in_hand _uint_pcard_in_handResultHi{};
    List<uint8> CardHiPos;
    FIELDS(_byte_isEnableHi, _uint_handResultHi, _uint_pcard_in_handResultHi, CardHiPos)
};

// The running timer of the seat whose turn it is, in seconds, with the time that its time chips still give.
struct P_Time_Data {
    _e_time _e_timeTy{};
    uint16 _ushort_timeCount{};
    uint8 _byte_seatIdx{};
    uint16 _ushort_max_timeCount{};
    int64 user_no{};
    int32 total_time_chip_time_count{};
    int32 total_time_chip_time_max_count{};
    FIELDS(_e_timeTy, _ushort_timeCount, _byte_seatIdx, _ushort_max_timeCount, user_no,
           total_time_chip_time_count, total_time_chip_time_max_count)
};

// The pots, and what each seat has put in during this betting round. _long_bbc_Chip is its stake in the bad-
// beat care.
struct P_TablePot {
    struct BET_CHIP {
        uint8 _byte_seatIdx{};
        int64 _long_betChip{};
        int64 _long_bbc_Chip{};
        FIELDS(_byte_seatIdx, _long_betChip, _long_bbc_Chip)
    };

    int64 _long_totalPot{};
    uint8 _byte_potCount{};
    List<int64> _list_curPot;
    List<BET_CHIP> _list_playerBetChip;
    FIELDS(_long_totalPot, _byte_potCount, _list_curPot, _list_playerBetChip)
};

// A blind that is asked for or posted.
struct P_Blind {
    _e_select_flag _uint_btnFlags{};
    int64 _long_betChip{};
    int64 _long_deadChip{};
    FIELDS(_uint_btnFlags, _long_betChip, _long_deadChip)
};

// An action that is offered or taken. _long_raiseChip is the smallest raise; 0 means that there is no bet
// yet, so the player bets.
struct P_Select {
    _e_select_flag _int_btnFlags{};
    int64 _long_betChip{};
    int64 _long_raiseChip{};
    int64 _long_maxRaiseChip{};
    FIELDS(_int_btnFlags, _long_betChip, _long_raiseChip, _long_maxRaiseChip)
};

// The device's position. Only the client sends it.
struct P_Gps_info {
    _e_gps gpsTy{};
    float64 latitude{};
    float64 longititude{};
    FIELDS(gpsTy, latitude, longititude)
};

// One cell of the bingo board; the flag marks a number that was hit.
struct _s_bingo_board_config {
    int8 bingo_index{};
    uint16 bingo_number{};
    bool flag{};
    FIELDS(bingo_index, bingo_number, flag)
};

}  // namespace packets
