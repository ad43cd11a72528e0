#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// Running the rest of the board two or three times: one of two all-in players proposes it, the other
// confirms. Times are in seconds, win probabilities in hundredths of a percent.
namespace packets {

ENUM(_e_rit, uint8, none = 0, two_times = 2, three_times = 3, bad_beat_care = 4)

// jewelForAddTime buys addTimeCount more seconds.
struct P_RIT_PROPOSE_CMD : Command<21, 2211> {
    int8 proposeSeatIdx{};
    uint16 proposeProb10k{};
    int8 confirmSeatIdx{};
    uint16 confirmProb10k{};
    uint16 timeCount{};
    int32 jewelForAddTime{};
    uint16 addTimeCount{};
    uint16 max_timeCount{};
    FIELDS(proposeSeatIdx, proposeProb10k, confirmSeatIdx, confirmProb10k, timeCount, jewelForAddTime,
           addTimeCount, max_timeCount)
};

// None: the player skips.
struct P_RIT_PROPOSE_REQ : Request<21, 2212> {
    _e_rit ritTy{};
    FIELDS(ritTy)
};

struct P_RIT_PROPOSE_RES : Reply<21, 2213> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_RIT_PROPOSE_INFO : Push<21, 2214> {
    int8 proposeSeatIdx{};
    int8 confirmSeatIdx{};
    _e_rit ritTy{};
    FIELDS(proposeSeatIdx, confirmSeatIdx, ritTy)
};

struct P_RIT_CONFIRM_CMD : Command<21, 2221> {
    int8 proposeSeatIdx{};
    uint16 proposeProb10k{};
    int8 confirmSeatIdx{};
    uint16 confirmProb10k{};
    uint16 timeCount{};
    _e_rit ritTy{};
    uint16 max_timeCount{};
    FIELDS(proposeSeatIdx, proposeProb10k, confirmSeatIdx, confirmProb10k, timeCount, ritTy, max_timeCount)
};

struct P_RIT_CONFIRM_REQ : Request<21, 2222> {
    bool isAccept{};
    FIELDS(isAccept)
};

struct P_RIT_CONFIRM_RES : Reply<21, 2223> {
    _e_gcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_RIT_CONFIRM_INFO : Push<21, 2224> {
    int8 proposeSeatIdx{};
    int8 confirmSeatIdx{};
    _e_rit ritTy{};
    bool is_Accep{};
    FIELDS(proposeSeatIdx, confirmSeatIdx, ritTy, is_Accep)
};

// Buys more time to decide. curJewel is what the player holds.
struct P_RIT_Buy_Add_Time_REQ : Request<21, 2231> {
    int64 curJewel{};
    FIELDS(curJewel)
};

struct P_RIT_Buy_Add_Time_RES : Reply<21, 2232> {
    _e_gcs_err_t errCd{};
    int64 decreaseJewel{};
    uint16 addTimeCount{};
    uint16 remainTimeCount{};
    FIELDS(errCd, decreaseJewel, addTimeCount, remainTimeCount)
};

// The result with one entry for each board. is_app_front: the client had just come back from the background.
struct P_RIT_Result_INFO : Push<21, 1911> {
    struct UserData {
        int8 seatIdx{};
        int64 userChip{};
        int64 rit_start_userChip{};
        FIELDS(seatIdx, userChip, rit_start_userChip)
    };

    struct RESULT_DATA {
        int8 seatIdx{};
        int64 returnHiChip{};
        P_CardHand rCardHand;
        FIELDS(seatIdx, returnHiChip, rCardHand)
    };

    struct ADD_BCARD {
        uint8 _byte_posNum{};
        uint16 _ushort_cardVal{};
        FIELDS(_byte_posNum, _ushort_cardVal)
    };

    // The chances after this many board cards.
    struct WinProb {
        struct UserWinProb {
            int8 seatIdx{};
            uint16 winProb10k{};
            FIELDS(seatIdx, winProb10k)
        };

        uint8 bcardCnt{};
        List<UserWinProb> userWinProbList;
        FIELDS(bcardCnt, userWinProbList)
    };

    // One board and the pot that it decides.
    struct HAND_DATA {
        int64 mainPotChip{};
        List<RESULT_DATA> resultList;
        List<ADD_BCARD> bCardList;
        List<WinProb> winProbList;
        FIELDS(mainPotChip, resultList, bCardList, winProbList)
    };

    List<UserData> userDataList;
    List<HAND_DATA> handDataList;
    bool is_app_front{};
    FIELDS(userDataList, handDataList, is_app_front)
};

}  // namespace packets
