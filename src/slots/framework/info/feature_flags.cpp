/*
 * Turns the respin, link respin and free spin counters of a record into start, running and end
 * flags, and uses these to decide whether a win replaces the shown total or adds to it. Several
 * methods compare the new counters with what the last record left in the fields, so they should
 * run once a record. SetFreespins takes the respin flags as arguments, SetExtraSpins and
 * SetTotalWin read the flags it leaves, and SetMaxWin copies the finished total.
 */
#include <algorithm>

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"

// From the counters of a record to the flags that the machine's states look at, and the total win that is
// shown across the spins of a feature. The order of these calls matters: see SetData.
namespace slots {

void SlotMachineInfo::SetLinkRespin(int32 respinCount, int32 respinRemainCount) {
    IsLinkRespinStart = respinCount == 0 && respinRemainCount >= 1;
    IsLinkRespinEnd = respinCount >= 1 && respinRemainCount == 0;
    // Needs the count of the last record, so it comes before LinkRespinRemainCount is overwritten.
    // From 3 left to 3 again is an extra one; from 3 to 2 is a plain step.
    IsExtraLinkRespin =
        respinCount >= 1 && respinRemainCount != 0 && respinRemainCount >= LinkRespinRemainCount;
    IsLinkRespin = respinRemainCount > 0;
    LinkRespinCurrentCount = respinCount;
    LinkRespinRemainCount = respinRemainCount;
}

void SlotMachineInfo::SetRespin(bool respinStart, int32 respinCount) {
    IsRespinStart = respinStart;
    IsRespinEnd = IsRespin && respinCount == 0;
    IsRespin = respinCount > 0;
    // The closing record carries 0, so the type of the series that ends is kept: SetTotalWin still
    // has to see whether it was AllSpins.
    if (!IsRespinEnd) CurrentRespinResultType = RespinResultType(respinCount);
}

void SlotMachineInfo::SetFreespins(bool freeStart, int32 freeRemained, int32 freeTotal, bool isRespin,
                                   bool isLinkRespin) {
    const bool wasFree = IsFreespin;
    const bool isFull = freeRemained == freeTotal;
    const bool start = freeStart && isFull;
    IsFreespinRestart = start && wasFree;
    isFirstSpinInFreeGame = isReadyForFirstSpinInFreeGame && int64(freeTotal) - freeRemained == 1;
    // With 10 free spins, 10 left sets ready, 9 left marks the first spin and takes ready back,
    // and 8 left clears both.
    isReadyForFirstSpinInFreeGame = isReadyForFirstSpinInFreeGame
                                        ? !isFirstSpinInFreeGame
                                        : freeTotal > 0 && isFull && !IsFreespinRestart;
    FreespinTotalCount = freeTotal;
    FreespinCurrentCount = int32(std::max<int64>(int64(freeTotal) - freeRemained, 0));
    if (start && !wasFree) isFirstWinInFreeGame = true;
    if (freeTotal == 0) isFirstWinInFreeGame = false;  // the last one may have won nothing

    IsFreespinStart = start && !isLinkRespin;
    const bool inRespin = isRespin || isLinkRespin;
    IsFreespinEnd = freeTotal >= 1 && freeRemained == 0 && !inRespin;
    // Respins hold the free game open: with 0 of 10 left and a respin running it goes on, and
    // IsFreespinEnd waits for the record that stops them.
    IsFreespin = freeTotal >= 1 && (freeRemained != 0 || inRespin);
    // A link respin that opens with free spins is no free game.
    if (start && isLinkRespin)
        IsFreespin = isReadyForFirstSpinInFreeGame = isFirstSpinInFreeGame = isFirstWinInFreeGame = false;
}

void SlotMachineInfo::SetFreespinsOnEnter(int64 freeCoin, bool freeStart, int32 freeRemained, int32 freeTotal,
                                          bool isRespin, bool isLinkRespin) {
    // An entry record doesn't say of free spins that they start. Those that wait for the end of a link do.
    const bool wait = isLinkRespin && freeCoin == 0 && freeTotal > 0 && freeRemained == freeTotal;
    SetFreespins(freeStart || wait, freeRemained, freeTotal, isRespin, isLinkRespin);
    // Coins won before the entry mean that the first win is past, so the next one must add to the
    // total and not replace it.
    if (freeCoin > 0) isFirstWinInFreeGame = isFirstSpinInFreeGame = isReadyForFirstSpinInFreeGame = false;
}

void SlotMachineInfo::SetExtraSpins(int32 prevFreeTotal, int32 currentFreeTotal) {
    // A restart is a new game, so its total isn't compared with the old one. Otherwise 10 becoming
    // 15 gives 5, and 10 becoming 0 gives -10, which sets no flag.
    if (!IsFreespinRestart)
        ExtraSpinCount = prevFreeTotal > 0 ? int32(int64(currentFreeTotal) - prevFreeTotal) : 0;
    IsExtraSpin = !IsFreespinRestart && ExtraSpinCount > 0;
}

void SlotMachineInfo::SetChoice(int32 choiceCount) {
    IsFreeChoiceStart = choiceCount > 0;
    IsFreeChoiceEnd = !IsFreeChoiceStart;
}

void SlotMachineInfo::SetMaxWin(int64 maxWinCut) {
    IsMaxWin = maxWinCut > 0;
    MaxWinCut = maxWinCut;
    // Without a cut the earlier MaxWinCoins stays.
    if (IsMaxWin) MaxWinCoins = TotalWinCoins;
}

bool SlotMachineInfo::IsFreshTotal() const {
    const bool paysAtTheEnd =
        (IsRespin || IsRespinEnd) && CurrentRespinResultType == RespinResultType::AllSpins;
    return !InFreespins() && !IsFreespinRestart && !paysAtTheEnd;
}

void SlotMachineInfo::SetTotalWin(int64 coinsWon, int64 pearls, int64 tickets) {
    const bool allSpins = CurrentRespinResultType == RespinResultType::AllSpins;
    const bool respinsAloneStart = IsRespinStart && !IsFreespin && allSpins;
    const bool respinsAloneEnd = IsRespinEnd && !IsFreespin && allSpins;

    bool replaces;
    if (IsFreshTotal()) {
        IsStackedTotalWin = false;
        replaces = true;
    } else if (coinsWon >= 1) {
        replaces = isFirstWinInFreeGame || isFirstSpinInFreeGame || respinsAloneStart;
        if (isFirstWinInFreeGame) {
            // A first win on the last free spin is the whole total, so nothing is stacked.
            IsStackedTotalWin = !IsFreespinEnd;
        } else {
            IsStackedTotalWin = replaces || !(IsFreespinEnd || respinsAloneEnd);
        }
        if (replaces) isFirstWinInFreeGame = false;
    } else {
        IsStackedTotalWin = !(IsFreespinEnd || respinsAloneEnd);
        // A spin without coins leaves the total alone and drops its pearls and tickets, except on
        // the opening spin of a feature that goes on: there the total from before must go.
        replaces = IsStackedTotalWin && (isFirstSpinInFreeGame || respinsAloneStart);
        if (!replaces) coinsWon = pearls = tickets = 0;
    }

    if (replaces) TotalWinCoins = TotalWinPearls = TotalWinTickets = 0;
    TotalWinCoins = SlotMachineUtils::Add(TotalWinCoins, coinsWon);
    TotalWinPearls = SlotMachineUtils::Add(TotalWinPearls, pearls);
    TotalWinTickets = SlotMachineUtils::Add(TotalWinTickets, tickets);

    // Respins that came between the trigger and the first free spin have paid.
    if (IsRespinEnd && allSpins && FreespinTotalCount >= 1 && FreespinCurrentCount == 0)
        IsStackedTotalWin = false;
}

}  // namespace slots
