#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "slots/framework/play/machine_auto_play.h"

namespace slots {

class SpinResult;

ENUM(MaxbetType, int, Coin, Index)

// Balance, bets and jackpots.
class MachineMoney : public MachineAutoPlay {
public:
    // --- Bets. The host has asked for another one: until SetBet brings it, spins and purchases wait, since
    // they would be paid with the new one.
    void ExpectBet() { isBetExpected = true; }
    // Whether that is so. Then `press` is done once the bet is there; of several, the last one.
    bool DoAfterBet(std::function<void()> press);
    void ForgetPress() { waitingPress.Stop(); }  // the player leaves
    void SetBet(const BetData& betData);
    void OnTotalBetButtonClicked(int64 totalBet);  // asks the host for it, in IdleState only
    int64 GetCurrentTotalBet() const;
    std::optional<int64> GetCurrentAverageBet() const;
    void SetAverageBet(std::optional<int64> averageBet);
    void ClearAverageBet() { SetAverageBet({}); }
    int64 GetNextTotalBet() const;
    int64 GetPrevTotalBet() const;
    bool IsFirstTotalBet() const;
    bool IsLastTotalBet() const;
    int64 GetMaxTotalBet() const;
    int64 GetMaxTotalBetForIndex() const;
    int64 GetMaxTotalBetForCoins() const;
    bool IsMaxTotalBet() const { return GetCurrentTotalBet() >= GetMaxTotalBet(); }

    void SetCoins(int64 coins);  // the balance, in IdleState and EnterState only

    int64 GetJackpotCoinsCount() const;
    int64 GetJackpotCoins(int32 index) const;

protected:
    // --- The balance
    bool PayCoins(int64 cost);
    void EarnCoins(int64 coins);
    void EarnPearls(int64 pearls) { OnEarnPearls.Raise(pearls); }
    void EarnTickets(int64 tickets) { OnEarnTickets.Raise(tickets); }
    // What the balance and win differ from the server's record by; empty if they agree.
    std::string CheckEarnCoinValidity(int64 earnCoin) const;
    virtual void OnBuyFeaturePurchased(const std::string& /*buyFeatureType*/) {}

    // --- What bar and jackpots show
    virtual void DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot = false,
                                  bool ignorePlayMode = false);
    virtual void DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode = false);
    void ResetWinCoins() { DispatchWinCoins(0, 0, WinGrade::None); }
    // The first when a result comes, the other at all other times.
    virtual void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots);
    void DispatchChangeJackpotCoins(const std::vector<int64>& jackpots, bool isReset);
    virtual void UpdateJackpotCoins();
    void DispatchError(const std::string& title, const std::string& message, bool debugOnly);

    // --- Grades
    static bool IsBigWin(WinGrade grade) { return grade > WinGrade::Mini; }
    bool IsBigWin(int64 winCoins) const;
    virtual bool IsJackpot(const SpinResult& result, int32 highestGrade) const;

    void SetupBets(MaxbetType type);

private:
    void UpdateLineBetSummary();
    engine::Routine WaitForBet(std::function<void()> press);

    MaxbetType maxbetType = MaxbetType::Coin;
    std::string summaryFormat;
    bool isBetExpected = false;
    engine::RoutineSlot waitingPress;
};

}  // namespace slots
