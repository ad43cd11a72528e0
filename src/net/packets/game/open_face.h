/*
 * Describes the cards, moves and scores of open-face tables, where a player fills three lines.
 * Dealt cards are given a position in the player's layout, moves refer to a deal index and a
 * position, and results are grouped by seat and then by line.
 */
#pragma once

#include "net/packets/game/records.h"

// Records of open-face tables. No packet carries them yet.
namespace packets {

namespace gcs_gmOF {

// The three lines hold 3 + 5 + 5 = 13 cards, which is pcard_count; a deal of 17 leaves 4 over,
// which is max_discard_card_count. Several names share a value, so a number does not lead back to
// one name.
ENUM(gmOF_t, int32, max_seat = 3, line_count = 3, line_index_top = 0, line_index_mid = 1, line_index_btm = 2,
     scoop_bonus_point = 3, max_line_card_count = 5, top_line_card_count = 3, mid_line_card_count = 5,
     btm_line_card_count = 5, pcard_count = 13, max_discard_card_count = 4,
     fantland_normal_deal_card_count = 14, fantland_progressive_max_deal_card_count = 17,
     max_deal_card_count = 17)

ENUM(_e_state, int32, none = 0, start_time = 11, intro = 21, deal_1st = 31, deal_2nd = 32, deal_3rd = 33,
     deal_4th = 34, deal_5th = 35, deal_fantasyland = 36, end = 91)

ENUM(_e_line, uint8, top = 0, middle = 1, bottom = 2)

struct P_User_Data_OF {
    P_User_Data _rUD;
    FIELDS(_rUD)
};

struct P_Deal_Card {
    uint16 _cardVal{};
    uint8 _toPCardPosNum{};
    FIELDS(_cardVal, _toPCardPosNum)
};

// Hides packets::P_PCard inside this namespace; its elements are int16, not uint16.
struct P_PCard {
    List<int16> CardAry;
    FIELDS(CardAry)
};

struct P_Change_Card {
    uint8 _fromDealCardIdx{};
    uint8 _pcardPosNum{};
    FIELDS(_fromDealCardIdx, _pcardPosNum)
};

struct P_Result {
    uint8 _seatIdx{};
    // Signed, so a line can cost points.
    List<int16> ResultPointOfLineAry;
    int16 _scoopBonusPoint{};
    int16 _resultPoint{};
    FIELDS(_seatIdx, ResultPointOfLineAry, _scoopBonusPoint, _resultPoint)
};

struct P_Match_Result {
    List<P_Result> PointLineAry;
    FIELDS(PointLineAry)
};

}  // namespace gcs_gmOF

}  // namespace packets
