#pragma once

#include "net/packets/game/records.h"
#include "net/packets/shared/errors.h"

// All-in insurance on the pots of a hand. Win probabilities are in hundredths of a percent.
namespace packets {

struct P_AII_Propose_CMD : Command<21, 2301> {
    // The offer for one pot, with the cards that would lose or split it. mandatoryPremium is charged in
    // any case.
    struct InsuranceData {
        struct OtherData {
            int8 seatIdx{};
            uint16 winProb10k{};
            uint8 outsCnt{};
            FIELDS(seatIdx, winProb10k, outsCnt)
        };

        uint8 potIdx{};
        int64 potChip{};
        int64 maxPercentPremium{};
        int64 investmentChip{};
        uint16 winProb10k{};
        int64 mandatoryPremium{};
        List<OtherData> otherDataList;
        List<uint16> outsLoseCardList;
        List<uint16> outsChopCardList;
        FIELDS(potIdx, potChip, maxPercentPremium, investmentChip, winProb10k, mandatoryPremium,
               otherDataList, outsLoseCardList, outsChopCardList)
    };

    List<InsuranceData> insurDataList;
    uint16 timeCount{};
    FIELDS(insurDataList, timeCount)
};

// The seats that are deciding.
struct P_AII_Propose_CMD_INFO : Push<21, 2302> {
    List<int8> selectingSeatList;
    FIELDS(selectingSeatList)
};

// The player may exclude cards from the cover.
struct P_AII_Propose_REQ : Request<21, 2311> {
    uint8 potIdx{};
    bool isBuy{};
    int64 premium{};
    List<uint16> excludeCardValList;
    FIELDS(potIdx, isBuy, premium, excludeCardValList)
};

struct P_AII_Propose_RES : Reply<21, 2312> {
    _e_gcs_err_t errCd{};
    uint8 potIdx{};
    bool isBuy{};
    FIELDS(errCd, potIdx, isBuy)
};

// isCompletionSelect: all have decided.
struct P_AII_Propose_INFO : Push<21, 2313> {
    int8 seatIdx{};
    uint8 potIdx{};
    bool isBuy{};
    int64 premium{};
    int64 totalPremium{};
    bool isCompletionSelect{};
    FIELDS(seatIdx, potIdx, isBuy, premium, totalPremium, isCompletionSelect)
};

// Insurance is settled after a board card.
struct P_AII_Payout_INFO : Push<21, 2321> {
    struct PayoutsData {
        uint8 potIdx{};
        int8 seatIdx{};
        int64 changeChip{};
        int64 userChip{};
        FIELDS(potIdx, seatIdx, changeChip, userChip)
    };

    bool isTurnCard{};
    List<PayoutsData> payoutDataList;
    FIELDS(isTurnCard, payoutDataList)
};

struct P_AII_Premium_INFO : Push<21, 2331> {
    struct PremiumData {
        uint8 potIdx{};
        int64 totalPremium{};
        FIELDS(potIdx, totalPremium)
    };

    List<PremiumData> premiumDataList;
    FIELDS(premiumDataList)
};

// Premiums that were charged without a choice.
struct P_AII_Mandatory_INFO : Push<21, 2341> {
    struct MandatoryData {
        uint8 potIdx{};
        int8 seat{};
        int64 mandatoryPremium{};
        int64 totalPremium{};
        FIELDS(potIdx, seat, mandatoryPremium, totalPremium)
    };

    List<MandatoryData> mandatoryDataList;
    FIELDS(mandatoryDataList)
};

}  // namespace packets
