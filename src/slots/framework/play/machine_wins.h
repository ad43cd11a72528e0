#pragma once

#include <memory>
#include <vector>

#include "slots/framework/play/machine_money.h"

namespace slots {

class WinSoundPlayer;
struct WinInfo;
struct WinSoundInfo;

// How a win is presented: its grade, its popup and count, and the winning symbols and lines.
class MachineWins : public MachineMoney {
public:
    bool IsRepeatWinningLinesOn() const { return !repeatWinningLinesRoutineList.empty(); }

protected:
    // --- The whole of it (machine_wins.cpp)
    virtual engine::Routine HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins,
                                      bool dispatchWinCoins, bool hitSymbols);
    virtual engine::Routine HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins,
                                      bool dispatchWinCoins, bool hitSymbols);
    virtual engine::Routine HitJackpot(int32 jackpotGrade, int64 winCoins, int64 totalWinCoins,
                                       bool dispatchWinCoins, bool hitSymbols);
    // What a feature has won: a normal win or a big one, by its size.
    engine::Routine HitByGrade(int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins, bool hitSymbols);
    // Into the bar, and silently: after a popup, which had the sound.
    engine::Routine CountWin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool isJackpot = false);
    engine::Routine ReadyToResultSkip(float delay);
    void EndResultSkip();
    void StopMusic(float fadeOut);  // a popup that stays longer than it sounds brings it back

    // --- Symbols and lines: once, then again and again until the next spin (winning_lines.cpp). `item`
    // counts the awake machine items. The result is the machine's own, and lives as long as it.
    virtual engine::Routine HitSymbols(float delayTime);
    // The rows that a machine item's wins hit, for each reel, and each once.
    std::vector<std::vector<int32>> HitPositions(int32 item) const;
    virtual bool ValidRepeatWinningLines();
    void StartRepeatWinningLines(const SpinResult& result, WinningLinesRepeatType repeat,
                                 PaylineIgnoreType ignore);
    virtual void StopRepeatWinningLines(bool resetAllSymbolsVisual);
    virtual engine::Routine RepeatWinningLines(int32 item, const SpinResult* result,
                                               WinningLinesRepeatType repeat, PaylineIgnoreType ignore);
    void HitSymbolInRepeatWinningLinesForJackpot(int32 item, const WinInfo& win, PaylineIgnoreType ignore,
                                                 int32 hitVisualIndex);
    virtual engine::Routine HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win,
                                                                   PaylineIgnoreType ignore, bool isSkip,
                                                                   float delay, int32 hitVisualIndex);
    virtual engine::Routine HitSymbolInRepeatWinningLinesForAll(int32 item, const SpinResult* result,
                                                                PaylineIgnoreType ignore, float delay,
                                                                int32 hitVisualIndex);
    virtual engine::Routine HitSymbosAllBeforeRepeatWinningLines(const SpinResult* result, float delay,
                                                                 int32 hitVisualIndex);
    bool IsValidPaylineExceptIgnoreType(PaylineIgnoreType ignore) const;
    // Whether wins of that feature take part.
    static bool ExistFeatureInPaylineIgnoreType(int32 feature, PaylineIgnoreType ignore);
    bool IsSkipSymbolHitOnTumblingReel() const;

    engine::Ref<WinSoundPlayer> winSoundPlayer;
    bool validSkipResult = false;  // the player may skip it
    bool isForceAutoSpinWithoutPay = false;

private:
    bool IsManualPlay() const;
    engine::Routine BringMusicBack();
    float ChooseWinSound(WinGrade grade, int64 winCoins);
    std::shared_ptr<const WinSoundInfo> FindWinSound(int64 winCoins) const;  // null: the machine has none
    engine::Routine HitWhileCounting(float winDuration);
    void HitBesidePopup();
    void HitAll(MachineItem& item, int32 index, const SpinResult& result, PaylineIgnoreType ignore,
                int32 hitVisualIndex);
    void HitOne(MachineItem& item, const WinInfo& win, PaylineIgnoreType ignore, int32 hitVisualIndex,
                bool clearLines);
    void ResetToIdle(MachineItem& item);

    engine::RoutineSlot hitSymbolsRoutine, musicReturns;
    std::vector<engine::RoutineHandle> repeatWinningLinesRoutineList;
};

}  // namespace slots
