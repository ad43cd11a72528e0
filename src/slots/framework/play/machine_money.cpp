/*
 * Moves the player's coins and keeps bets and jackpots in step with them, with the figures held in
 * Info() and events raised for those who show them. A spin takes its cost through PayCoins and
 * adds its win through EarnCoins, which first compares the result with the server's numbers. A bet
 * button only raises a request; the bet changes when SetBet is called, which also ends the wait of
 * a press held by DoAfterBet.
 */
#include "slots/framework/play/machine_money.h"

#include "engine/data/text_pattern.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/info/spin_result.h"

namespace slots {

// --- The balance changes here only: as the host sets it, as a spin is paid, as a win is earned

void MachineMoney::SetCoins(int64 coins) {
    // During a spin the balance must stay put, because CheckEarnCoinValidity adds the win to it
    // and expects the server's figure. A refused call changes nothing.
    if (currentState != "IdleState" && currentState != "EnterState")
        return engine::LogWarning(
            "[SlotMachine] 'SetCoins' is not available in this state ({}). only available in IDLE or ENTER "
            "state.",
            currentState);
    Info().coins = coins;
    CheckAutoPlayConditionsOnSyncCoin();
    OnBalanceSet.Raise();
}

bool MachineMoney::PayCoins(int64 cost) {
    // A cost equal to the balance is accepted and leaves 0. A refusal raises no event and takes
    // nothing.
    if (Info().coins < cost) {
        engine::LogWarning("[SlotMachine] Not enough coins.");
        return false;
    }
    engine::LogInfo("Pay Coin : {}", cost);
    Info().coins -= cost;
    OnPayCoins.Raise(cost);
    return true;
}

void MachineMoney::EarnCoins(int64 coins) {
    // Raised before the check and the addition, so listeners still find the balance without the
    // win, and hear of it even if the check then fails and nothing is added.
    OnEarnCoins.Raise(coins);
    engine::LogInfo("** Earn Coin : {}", coins);
    const std::string fault = CheckEarnCoinValidity(coins);
    if (!fault.empty()) return DispatchError("Earn Coins Error", fault, true);
    Info().coins += coins;
    engine::LogInfo("** Current Coins : {}", Info().coins);
}

std::string MachineMoney::CheckEarnCoinValidity(int64 earnCoin) const {
    // Other actions aren't compared; an empty string means no fault.
    if (Info().LatestSlotAction != SlotActionType::Spin) return {};
    const SpinResult& result = Info().GetSpinResult();
    // With 900 left after the bet and a win of 250, the server has to report 1150.
    const int64 balance = earnCoin + Info().coins;
    std::string fault;
    if (result.WinCoinsTotal != result.earn)
        fault = engine::FillText("획득 금액 불일치\n\n클라 : {0:#,##0} \n서버 : {1:#,##0}",
                                 result.WinCoinsTotal, result.earn);
    else if (balance != result.GetData().coin)
        fault = engine::FillText("유저 머니 불일치\n\n클라 : {0:#,##0}\n서버 : {1:#,##0}", balance,
                                 result.GetData().coin);
    if (!fault.empty()) engine::LogWarning("{}", fault);
    return fault;
}

// --- Bets

void MachineMoney::SetupBets(MaxbetType type) {
    maxbetType = type;
    // Keeps the pattern aside, because UpdateLineBetSummary writes the filled text over summary.
    summaryFormat = summary;
    UpdateLineBetSummary();
}

bool MachineMoney::DoAfterBet(std::function<void()> press) {
    // True means the press is held until the bet arrives. False means it was not called, and the
    // caller has to act itself.
    if (isBetExpected) waitingPress.Restart(*this, WaitForBet(std::move(press)));
    return isBetExpected;
}

engine::Routine MachineMoney::WaitForBet(std::function<void()> press) {
    co_await engine::Until([this] { return !isBetExpected; });
    press();
}

void MachineMoney::SetBet(const BetData& betData) {
    isBetExpected = false;
    // Comes before the rest, which reads the new bet from Info().
    Info().SetData(betData);
    // Ahead of ChangeSymbols, which places its symbols on the reels' strips.
    if (Info().IsReelChanged) DispatchReelStripChanged();
    if (changeSymbolsByTotalbet && !betData.syms.empty()) MainMachine().ChangeSymbols(betData.syms);
    UpdateLineBetSummary();
    OnTotalBetChange.Raise(betData.bet);
    DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), true);
}

void MachineMoney::OnTotalBetButtonClicked(int64 totalBet) {
    // Ignored while an earlier bet is still expected, so requests don't overlap.
    if (currentState == "IdleState" && !isBetExpected) OnTotalBetRequest.Raise(totalBet);
}

int64 MachineMoney::GetCurrentTotalBet() const { return Info().CurrentTotalBet(); }

std::optional<int64> MachineMoney::GetCurrentAverageBet() const { return Info().CurrentAverageTotalBet; }

bool MachineMoney::IsFirstTotalBet() const { return Info().TotalBetIndex == 0; }

bool MachineMoney::IsLastTotalBet() const { return Info().GetTotalBetCount() == Info().TotalBetIndex + 1; }

int64 MachineMoney::GetNextTotalBet() const {
    // At either end of the list the present bet is returned, so callers never step outside it.
    return IsLastTotalBet() ? GetCurrentTotalBet() : Info().GetTotalBet(Info().TotalBetIndex + 1);
}

int64 MachineMoney::GetPrevTotalBet() const {
    return IsFirstTotalBet() ? GetCurrentTotalBet() : Info().GetTotalBet(Info().TotalBetIndex - 1);
}

int64 MachineMoney::GetMaxTotalBet() const {
    return maxbetType == MaxbetType::Coin ? GetMaxTotalBetForCoins() : GetMaxTotalBetForIndex();
}

int64 MachineMoney::GetMaxTotalBetForIndex() const { return Info().GetTotalBet(Info().MaxTotalbetIndex()); }

int64 MachineMoney::GetMaxTotalBetForCoins() const {
    int64 highest = 0;
    // Relies on bets in rising order, as it stops at the first one above the balance. Bets of 100,
    // 500 and 1000 with 700 coins give 500; if even the first is too high, the result is 0.
    for (int32 i = 0; i < Info().GetTotalBetCount() && Info().GetTotalBet(i) <= Info().coins; ++i)
        highest = Info().GetTotalBet(i);
    return highest;
}

// Jackpots are worth what the bet makes them, and show it at once.
void MachineMoney::SetAverageBet(std::optional<int64> averageBet) {
    // Two empty values are equal too, so clearing it twice raises no events.
    if (averageBet == GetCurrentAverageBet()) return;
    Info().SetAverageTotalBet(averageBet);
    OnAverageBetChange.Raise(averageBet);
    DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), true);
}

void MachineMoney::UpdateLineBetSummary() {
    // The test for lines also guards the division, which drops the remainder: a bet of 1000 on 30
    // lines shows 33.
    if (useLineFormatSummary && summaryLines > 0)
        summary =
            engine::FillText(summaryFormat, engine::NumberText(GetCurrentTotalBet() / summaryLines, "#,##0"));
}

// --- Wins and jackpots

int64 MachineMoney::GetJackpotCoinsCount() const { return int64(Info().finalJackpotCoins.size()); }

// An index outside the list throws, a negative one included, since it turns into a huge size_t.
int64 MachineMoney::GetJackpotCoins(int32 index) const { return Info().finalJackpotCoins.at(size_t(index)); }

bool MachineMoney::IsBigWin(int64 winCoins) const {
    return IsBigWin(SlotMachineUtils::GetWinGrade(winCoins, GetCurrentTotalBet()));
}

bool MachineMoney::IsJackpot(const SpinResult& result, int32 highestGrade) const {
    // The limit itself counts: with 2 as highestGrade, grades up to 2 pass and 3 doesn't.
    return result.IsJackpot() && jackpotWinType == JackpotWinType::Normal &&
           result.JackpotGrade <= highestGrade;
}

void MachineMoney::UpdateJackpotCoins() {
    // Does nothing outside the one state that the setting picks, so it can be called from both.
    // The values are marked as a reset only if the latest result was a jackpot.
    const char* const state = resetJackpotCoins == ResetJackpotCoins::Idle ? "IdleState" : "SpinStartState";
    if (currentState == state)
        DispatchChangeJackpotCoins(Info().GetSuggestFinalJackpotCoins(), Info().GetSpinResult().IsJackpot());
}

void MachineMoney::DispatchWinCoins(int64 coins, float duration, WinGrade grade, bool isJackpot,
                                    bool ignorePlayMode) {
    // Turbo skips the count-up for wins up to Mini only; larger ones keep their duration. The
    // jackpot event below gets the same, possibly shortened, time.
    if (grade <= WinGrade::Mini && !ignorePlayMode && playModeInProgress == PlayMode::Turbo) duration = 0;
    OnWinCoins.Raise(coins, duration, grade, true);
    if (isJackpot) OnJackpotWinCoins.Raise(coins, duration);
}

void MachineMoney::DispatchTotalWinCoins(int64 coins, float duration, bool ignorePlayMode) {
    // Here Turbo cuts the duration whatever the size of the win.
    OnTotalWinCoins.Raise(coins, !ignorePlayMode && playModeInProgress == PlayMode::Turbo ? 0 : duration);
}

void MachineMoney::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    DispatchChangeJackpotCoins(jackpots, false);
}

void MachineMoney::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots, bool isReset) {
    for (size_t i = 0; i < jackpots.size(); ++i) OnChangeJackpotCoins.Raise(int32(i), jackpots[i], isReset);
}

void MachineMoney::DispatchError(const std::string& title, const std::string& message, bool debugOnly) {
    // With debugOnly nothing is raised, so a fault found by EarnCoins shows up in the log alone.
    if (!debugOnly) OnError.Raise(title, message);
}

}  // namespace slots
