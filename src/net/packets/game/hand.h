#pragma once

#include "net/packets/game/records.h"
#include "net/packets/game/table_state.h"
#include "net/packets/shared/errors.h"

// One hand: cards, blinds, actions, showdown and result. Win probabilities are in hundredths of a percent.
namespace packets {

// Cards

struct P_PCard_INFO : Push<21, 1201> {
    struct SEAT_PCARD {
        uint8 _byte_seatIdx{};
        P_PCard _rPCards;
        FIELDS(_byte_seatIdx, _rPCards)
    };

    List<SEAT_PCARD> _list_seatPCard;
    FIELDS(_list_seatPCard)
};

struct P_BCard_INFO : Push<21, 1211> {
    struct ADD_BCARD {
        uint8 _byte_posNum{};
        uint16 _ushort_cardVal{};
        FIELDS(_byte_posNum, _ushort_cardVal)
    };

    List<ADD_BCARD> _list_bCardList;
    FIELDS(_list_bCardList)
};

// The client's own hand after new cards.
struct P_CardHand_INFO : Push<21, 1221> {
    P_CardHand _rCardHand;
    FIELDS(_rCardHand)
};

// A seat's hole cards are turned face up. winProbTop: it has the best chance.
struct P_PCard_Show_INFO : Push<21, 2111> {
    uint8 seatIdx{};
    P_PCard pcard;
    bool isValidWinProb{};
    uint16 winProb10k{};
    bool winProbTop{};
    FIELDS(seatIdx, pcard, isValidWinProb, winProb10k, winProbTop)
};

struct P_Win_Prob_INFO : Push<21, 2121> {
    struct SeatData {
        uint8 seatIdx{};
        uint16 winProb10k{};
        FIELDS(seatIdx, winProb10k)
    };

    List<SeatData> seatDataList;
    FIELDS(seatDataList)
};

struct P_Table_WinnerPos_INFO : Push<21, 1121> {
    struct TABLE_WINNERPOS {
        uint8 _byte_seatIdx{};
        uint8 _byte_isHiWin{};
        List<uint8> HiCardPos;
        FIELDS(_byte_seatIdx, _byte_isHiWin, HiCardPos)
    };

    List<TABLE_WINNERPOS> _list_winnerPos;
    FIELDS(_list_winnerPos)
};

// Blinds and antes

// How an action was chosen: at the offer, by a button pressed ahead of the turn, or by the clock.
ENUM(_e_bet_action, uint8, Normal = 1, ReserveBtn = 2, Auto = 3)

struct P_Blind_CMD : Command<21, 1301> {
    uint8 _byte_seatIdx{};
    int64 _long_userChip{};
    P_Blind _rBlind;
    FIELDS(_byte_seatIdx, _long_userChip, _rBlind)
};

// The blind is left empty until the sender supplies it.
struct P_Blind_REQ : Request<21, 1302> {
    _e_bet_action _byte_betActionTy{};
    _e_table_state_t _uint_tableState{};
    std::optional<P_Blind> _rBlind;
    FIELDS(_byte_betActionTy, As<int64>(_uint_tableState), _rBlind)
};

struct P_Blind_RES : Reply<21, 1303> {
    _e_gcs_err_t _enum_errCd{};
    FIELDS(_enum_errCd)
};

struct P_Blind_INFO : Push<21, 1304> {
    uint8 seatIdx{};
    int64 userChip{};
    int64 curTotalPot{};
    P_Blind rBlind;
    FIELDS(seatIdx, userChip, curTotalPot, rBlind)
};

struct P_Ante_INFO : Push<21, 1311> {
    struct SEAT_DATA {
        uint8 seatIdx{};
        int64 userChip{};
        int64 postedAnteChip{};
        FIELDS(seatIdx, userChip, postedAnteChip)
    };

    List<SEAT_DATA> seatDataList;
    FIELDS(seatDataList)
};

// Whether to offer waiting for the big blind, and whether the player has chosen so.
struct P_Wait_for_BB_INFO : Push<21, 1321> {
    bool isShow{};
    bool isCheck{};
    FIELDS(isShow, isCheck)
};

// Actions

// It is the seat's turn. The half-pot and pot buttons bet _long_halfBetPotChip and calc_bet_pot_chip.
struct P_Select_CMD : Command<21, 1401> {
    uint8 _byte_seatIdx{};
    int64 _long_userChip{};
    int64 _long_betPotChip{};
    int64 _long_halfBetPotChip{};
    P_Select _rSelect;
    int64 calc_bet_pot_chip{};
    FIELDS(_byte_seatIdx, _long_userChip, _long_betPotChip, _long_halfBetPotChip, _rSelect, calc_bet_pot_chip)
};

// The amount is 0 for a check and a fold.
struct P_Select_REQ : Request<21, 1402> {
    _e_table_state_t _uint_tableState{};
    _e_bet_action _byte_betActionTy{};
    _e_select_flag _uint_btnFlags{};
    int64 _long_betChip{};
    FIELDS(_uint_tableState, _byte_betActionTy, _uint_btnFlags, _long_betChip)
};

struct P_Select_RES : Reply<21, 1421> {
    _e_gcs_err_t _errCd{};
    FIELDS(_errCd)
};

struct P_Select_INFO : Push<21, 1403> {
    uint8 seatIdx{};
    int64 userChip{};
    int64 curTotalPot{};
    P_Select rSelect;
    FIELDS(seatIdx, userChip, curTotalPot, rSelect)
};

// The buttons that the player may press ahead of the turn.
FLAGS(RevBtn_t, uint32, RevBtn_NONE = 0, RevBtn_FOLD = 1, RevBtn_FoldToAnyBet = 2, RevBtn_Call = 4,
      RevBtn_AllIn = 8)

struct P_Select_Reserve_INFO : Push<21, 1411> {
    RevBtn_t revBtnFlags{};
    bool isShow{};
    FIELDS(revBtnFlags, isShow)
};

// Showdown and result

struct P_Show_INFO : Push<21, 1501> {
    // The flag says whether the player showed, mucked, or won without showing.
    struct Show_Data {
        uint8 _byte_seatIdx{};
        _e_select_flag _uint_btnFlag{};
        P_PCard _rPCard;
        FIELDS(_byte_seatIdx, _uint_btnFlag, _rPCard)
    };

    List<Show_Data> showDataList;
    FIELDS(showDataList)
};

// The player may choose hole cards to show after the hand.
struct P_Show_PCard_Open_CMD : Command<21, 1514> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_Show_PCard_Open_REQ : Request<21, 1511> {
    List<uint16> _openCardValList;
    FIELDS(_openCardValList)
};

struct P_Show_PCard_Open_RES : Reply<21, 1512> {
    _e_gcs_err_t _enum_errCd{};
    FIELDS(_enum_errCd)
};

struct P_Show_PCard_Open_INFO : Push<21, 1513> {
    uint8 _byte_seatIdx{};
    P_PCard _rPCard;
    FIELDS(_byte_seatIdx, _rPCard)
};

// The board cards that would have come.
struct P_Show_Rabbit_Card_INFO : Push<21, 1521> {
    List<uint16> cardList;
    FIELDS(cardList)
};

// What a seat wins, and its chips after the hand.
struct RESULT_DATA {
    uint8 seatIdx{};
    int64 returnHiChip{};
    int64 userChip{};
    P_CardHand rCardHand;
    bool isFold{};
    int64 bbc_Chip{};
    bool is_winner{};
    FIELDS(seatIdx, returnHiChip, userChip, rCardHand, isFold, bbc_Chip, is_winner)
};

// How one pot is paid out.
struct POT_RETURN {
    struct ReturnChip {
        int8 seat{};
        int64 chip{};
        FIELDS(seat, chip)
    };

    int64 potChip{};
    List<ReturnChip> returnChipList;
    FIELDS(potChip, returnChipList)
};

// The end of a hand. The first pot is the main pot.
struct P_Result_INFO : Push<21, 1901> {
    uint8 potCount{};
    List<RESULT_DATA> resultList;
    List<POT_RETURN> potReturnList;
    uint8 auto_settle{};
    P_BCard rBCard;
    FIELDS(potCount, resultList, potReturnList, auto_settle, rBCard)
};

// The pot after a betting round, and the bets that nobody called.
struct P_ChipTable_INFO : Push<21, 1231> {
    struct ReturnData {
        int64 returnChip{};
        uint8 returnSeatIdx{};
        int64 returnSeatUserChip{};
        FIELDS(returnChip, returnSeatIdx, returnSeatUserChip)
    };

    P_TablePot _rPot;
    List<ReturnData> returnDataList;
    FIELDS(_rPot, returnDataList)
};

}  // namespace packets
