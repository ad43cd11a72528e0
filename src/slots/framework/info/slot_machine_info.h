#pragma once

#include <optional>
#include <string>
#include <vector>

#include "slots/framework/info/auto_play_info.h"
#include "slots/framework/info/spin_result.h"

namespace slots {

ENUM(SlotActionType, int, None = 0, Spin = 1, Choice = 2, Special = 3)

// A feature that the player may buy for the next spin.
struct BuyFeatureInfo {
    std::string BuyFeatureType;
    int64 BuyFeaturePrice = 0;
    bool IsBuyFeatureOn = false;  // on offer now
    bool buyFeaturePurchased = false;
};

// A symbol that shows another one for now.
struct VariableSymbol {
    std::string origin, current;
};

// What a machine knows of its state on the server. Each record that comes is put in whole; between records
// nothing changes by itself. A machine with more to remember derives from it.
//
// The flags describe the latest record. Of three free spins, the triggering spin has IsFreespinStart and
// IsFreespin, the next two have IsFreespin, the last one IsFreespinEnd alone.
class SlotMachineInfo {
public:
    using Strips = std::vector<std::string>;  // a text for each reel: ids with commas between them

    SlotMachineInfo(int32 reelColumn, int32 reelRow, SlotOrientationType orientation,
                    JackpotWinType jackpotWinType);
    SlotMachineInfo(const SlotMachineInfo&) = delete;
    virtual ~SlotMachineInfo() = default;

    // --- Records, in the order in which they come: entry, bet, then any
    virtual void SetData(const EnterData& enterData);
    virtual void SetData(const BetData& betData);
    virtual void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                         bool includeFeatureToLineWin);
    virtual void Update(const ChoiceData& choiceData);
    virtual void Update(const SpecialData& specialData);

    // --- Bets
    int64 CurrentTotalBet() const;  // the average one while it is set
    int64 CurrentLineBet() const;   // 0 without lines
    bool HasAverageTotalBet() const { return CurrentAverageTotalBet.has_value(); }
    void SetCurrentTotalBet(int64 value);  // one that isn't listed changes nothing
    void SetAverageTotalBet(std::optional<int64> value) { CurrentAverageTotalBet = value; }
    int32 ConvertTotalBetIndex(int64 value) const;  // -1: not listed
    int32 GetTotalBetCount() const { return int32(totalBets.size()); }
    int64 GetTotalBet(int32 index) const;
    int32 MaxTotalbetIndex() const { return maxTotalBetIndex; }
    void SetMaxTotalbetIndex(int32 value);

    // Thresholds among the bets' indices: each one reached is a grade more.
    int32 GetBenefitRangeCount() const { return int32(benefitRangeList.size()); }
    int32 GetBenefitGrade(int32 totalBetIndex) const;
    int32 GetBenefitMinIndex(int32 grade) const;
    int32 GetBenefitIndex(int32 grade) const;

    // --- Lines. Without any, all ways pay. Their masks are read for the grid's present size.
    void SetReelColumnAndRow(int32 column, int32 row);
    void SwitchPaylines(int32 index);
    bool IsAllWays() const { return paylines.empty(); }
    int32 GetPaylinesCount() const { return int32(paylines.size()); }
    const std::vector<int32>& GetPayline(int32 index) const { return paylines.at(size_t(index)); }

    // --- Grids and strips, of the machine's first grid or of any. Empty for what isn't there.
    const std::vector<int32>& GetSyms() const { return GetSymsAt(0); }
    const std::vector<int32>& GetSymsAt(int32 index) const;
    int32 GetSymsListCount() const { return int32(symsList.size()); }
    void SetSyms(const std::vector<int32>& syms, const std::vector<MachineData>& machines = {});
    std::string GetPrettySyms(int32 rowLength, int32 machineIndex = 0) const;  // for the developer
    const Strips& GetReels() const { return GetReelsAt(0); }
    const Strips& GetReelsAt(int32 index) const;
    bool HasReels() const { return !reelsList.empty(); }
    bool HasNextReels() const { return !nextReelsList.empty(); }
    void UpdateNextReels();  // the announced strips come into force
    void RestoreReelsBeforeFreeGames();
    int32 GetVariableSymbolsCount() const { return int32(variableSymbols.size()); }
    VariableSymbol GetVariableSymol(int32 index) const;

    // --- Values of the machine's own: better read with info/extras.h
    bool IsValidExtra(int32 index) const { return size_t(index) < extras.size(); }
    int32 GetExtrasCount() const { return int32(extras.size()); }
    int64 GetExtraValue(int32 index) const { return IsValidExtra(index) ? extras[size_t(index)] : 0; }
    void ClearExtras() { extras.clear(); }

    // --- Jackpots, from the grand one down: the amounts to show now, and those after the record
    const std::vector<int64>& GetSuggestJackpotCoins() const;
    const std::vector<int64>& GetSuggestFinalJackpotCoins() const;

    // --- Bought features
    const BuyFeatureInfo* GetBuyFeatureInfo(const std::string& featureType) const;
    const BuyFeatureInfo* PurchsedBuyFeatureInfo() const;
    bool IsAnyBuyFeaturePurchased() const { return PurchsedBuyFeatureInfo(); }
    std::string BuyFeatureValue() const;
    void ResetBuyFeaturePurchased();

    AutoPlayInfo& AutoPlay() { return autoPlay; }
    const AutoPlayInfo& AutoPlay() const { return autoPlay; }
    SpinResult& GetSpinResult() { return spinResult; }
    const SpinResult& GetSpinResult() const { return spinResult; }

    // --- What a machine may take in differently (records.cpp, feature_flags.cpp)
    virtual void SetExtras(const packets::Extras& data);  // absent: all become 0
    virtual void SetJackpotCoins(const std::vector<int64>& jackpots,
                                 const std::vector<int64>& averageJackpots, const SpinResult* result);
    virtual void SetRespin(bool respinStart, int32 respinCount);
    virtual void SetLinkRespin(int32 respinCount, int32 respinRemainCount);
    virtual void SetTotalWin(int64 coins, int64 pearls, int64 tickets);
    void SetFreespins(bool freeStart, int32 freeRemained, int32 freeTotal, bool isRespin, bool isLinkRespin);
    void SetFreespinsOnEnter(int64 freeCoin, bool freeStart, int32 freeRemained, int32 freeTotal,
                             bool isRespin, bool isLinkRespin);
    void SetExtraSpins(int32 prevFreeTotal, int32 currentFreeTotal);
    void SetChoice(int32 choiceCount);
    void SetMaxWin(int64 maxWinCut);
    void SetVariableSymbols(const std::vector<int32>& vs);
    void SetBuyFeature(const BuyData& buyData);

    const SlotOrientationType OrientationType;
    int32 ReelColumn, ReelRow;
    std::string ID;
    int64 coins = 0;      // the balance as the machine keeps it
    bool isPaid = false;  // the spin that runs is paid from it
    SlotActionType LatestSlotAction = SlotActionType::None;

    std::vector<int64> totalBets;
    int32 TotalBetIndex = 0;
    std::optional<int64> CurrentAverageTotalBet;
    std::vector<int32> benefitRangeList;
    std::vector<int64> jackpotCoins, finalJackpotCoins, averageJackpotCoins, averageFinalJackpotCoins;

    int64 TotalWinCoins = 0, TotalWinPearls = 0, TotalWinTickets = 0;  // to show
    bool IsStackedTotalWin = false;                                    // they are a sum that still grows
    int64 MaxWinCut = 0, MaxWinCoins = 0;
    bool IsMaxWin = false;

    bool IsFreespinStart = false, IsFreespinRestart = false, IsFreespinEnd = false, IsFreespin = false;
    int32 FreespinTotalCount = 0, FreespinCurrentCount = 0;  // in all, and played
    // This spin is one of them: not the one that brings them.
    bool InFreespins() const { return (IsFreespin || IsFreespinEnd) && !IsFreespinStart; }
    bool IsExtraSpin = false;
    int32 ExtraSpinCount = 0;
    bool IsRespinStart = false, IsRespinEnd = false, IsRespin = false;
    RespinResultType CurrentRespinResultType = RespinResultType::None;  // also of one that has just ended
    bool IsLinkRespinStart = false, IsLinkRespinEnd = false, IsLinkRespin = false, IsExtraLinkRespin = false;
    int32 LinkRespinCurrentCount = 0, LinkRespinRemainCount = 0;
    bool IsFreeChoiceStart = false, IsFreeChoiceEnd = false;
    int32 SelectedChoice = 0;

    std::vector<std::vector<int32>> paylines;        // rows, or -1 for a reel that the line leaves out
    std::vector<std::vector<int32>> originPaylines;  // the sets of masks to switch between
    std::vector<std::vector<int32>> symsList;        // for each of the machine's grids
    std::vector<Strips> reelsList, nextReelsList, savedReelsBeforeFreegames;
    bool IsReelChanged = false;
    std::vector<VariableSymbol> variableSymbols;
    std::vector<int64> extras, choiceExtras, specialExtras;
    std::vector<BuyFeatureInfo> buyFeatureInfoList;
    // The lowest total bet that may buy: as an amount, or by its index while that is below 0.
    int64 BuyFeatureUnlockBet = -1;
    int32 BuyFeatureUnlockIndex = 0;
    packets::DirectPayData DirectPayData;

protected:
    // A free game is announced; this is its first spin; it hasn't replaced the shown total by a win yet.
    bool isReadyForFirstSpinInFreeGame = false, isFirstSpinInFreeGame = false, isFirstWinInFreeGame = false;

private:
    void SetTotalBets(const std::vector<int64>& bets);
    void SetPaylines(const EnterData& enterData);
    void SetReels(const std::vector<packets::string>& reels, const std::vector<MachineData>& machines);
    void SetNextReels(const std::vector<packets::string>& reels, const std::vector<MachineData>& machines);
    bool IsFreshTotal() const;

    int32 maxTotalBetIndex = 0;
    bool useBetExtras = false;
    SpinResult spinResult;
    AutoPlayInfo autoPlay{*this};
};

}  // namespace slots
