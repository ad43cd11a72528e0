/*
 * Holds the values that a layout can give a machine, each with the default that stands when the
 * layout leaves it out. MachineBase derives from the class, so the machine's code reads them as
 * its own members; there is no logic here. A new value needs both its declaration and an entry in
 * the EXPOSE list at the end, which is what makes it known by name.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "slots/framework/base/types.h"
#include "slots/framework/reels/symbol_visual_type.h"

namespace slots {

// FreeGame, LinkGame and Choice are single bits, so they can be combined: 5 is FreeGame and
// Choice. Everything has all 31 bits below the sign set, so it also covers bits that have no name
// yet.
ENUM(AutoPlayFeatureType, int, None = 0, FreeGame = 1, LinkGame = 2, Choice = 4, Everything = 2147483647)
ENUM(JackpotType, int, Single, Mutiple)
ENUM(ResetJackpotCoins, int, Idle, SpinStart)  // the state in which jackpot amounts are sent again
ENUM(UpdateNextReelType, int, ResultEnd, SpinStop)
ENUM(LetterCase, int, None, Lower, Upper)
ENUM(MachineItemsStopType, int, All, Sequence)

// What a machine's layout may set. Times are in seconds of game time.
class MachineSettings : public engine::Component {
public:
    std::string music,
        freeMusic;  // clips: while it is played, and in free spins. A FeatureLook may name more

    // --- The bar's line of text
    bool updateSummary = true;
    std::string summary = "GOOD LUCK";  // {0} is the bet of a line, with useLineFormatSummary
    LetterCase summaryLetterCase = LetterCase::Lower;
    // Off by default, which fits the default summary: that text has no {0} for a bet to go into.
    bool useLineFormatSummary = false;
    int64 summaryLines = 1;
    bool showFreespinCounting = true;

    // --- Reels
    float defaultReelTimeRate = 1;
    // A rate and not a time, so the unit of seconds doesn't apply. Its default is four times that
    // of defaultReelTimeRate.
    float forceSpinStopReelTimeRate = 4;
    // Empty braces give the enumerator with the value 0, here ResultEnd. Putting another one first
    // in the enum would change the default of each layout that doesn't set it.
    UpdateNextReelType updateNextReelType{};
    bool changeSymbolsByTotalbet = true;
    float reelChangeDelay = 0;
    // All by default, as the first enumerator.
    MachineItemsStopType machineItemsStopType{};
    float removeSymboDelayTime = 1;

    // --- Features
    float FreeSpinInterval = 0.1f;
    bool saveSymbolsBeforeFreespins = true;
    bool saveSymbolsWithValues = false;
    bool saveSymbolsWithReels = false;
    // Who comes back in a feature has no board from before it. After it, any of these lie there.
    std::vector<int32> normalSymbols;
    bool muteBgmWhenFreeSpinPopupOpens = true;
    bool muteBgmWhenExtraPopupOpens = true;
    float freespinResultDelay = 0.6f;
    bool showTotalFreeSpinBigwin = true;
    float freespinResultBigwinDelay = 0.5f;
    float respinResultDelayForAllSpins = 0.5f;
    bool enableScatterOnRow = false;
    int32 scatterRowIndex = 0;
    bool ignoreSpinSignalEffectOnBuyFeature = true;

    // --- Wins
    ResetJackpotCoins resetJackpotCoins{};
    int32 enabledJackpotGrade = 5;  // the highest that is presented as a jackpot
    // Single by default, as the first enumerator.
    JackpotType jackpotType{};
    JackpotWinType jackpotWinType{};
    // Two flags in one value: both ways of repeating are on unless a layout names fewer.
    WinningLinesRepeatType repeatWinningLines =
        WinningLinesRepeatType::AllLines | WinningLinesRepeatType::SingleLine;
    bool skipRepeatWinningSingleLineWithoutPos = false;
    bool ignoreStickySymbolsLineWin = false;
    // Like jackpotWinType, this starts as whatever stands for 0 in its enum, so renumbering that
    // enum changes the default.
    PaylineIgnoreType paylineIgnoreType{};
    bool includeFeatureToLineWin = false;
    // Given a 0 like this one, MachineBase::WaitForSeconds never enters its loop, and only a pause
    // can hold it up.
    float hitDelayTime = 0;
    float bigwinDelayTime = 0.3f;
    float bigwinHitDelayTime = 0;
    float jackpotDelayTime = 1;
    float jackpotHitDelayTime = 0;
    float hitAnimationTime = 2;
    // Half of hitAnimationTime by default. A layout that changes one has to set the other too if
    // it wants to keep that ratio.
    float hitAnimationTimeInAuto = 1;
    float scatterHitDelayTime = 0.5f;
    float scatterHitAnimationTime = 2;
    float linkHitDelayTime = 0.5f;
    float linkHitAnimationTime = 2;
    float maxwinDelayTime = 1;
    float winCoinDuration = 1.3f;
    // Empty unless a layout fills it, so by default no visual type is exempt.
    std::vector<SymbolVisualType> keepVisualTypesWhenHit;  // what stays as it is between two hits
    bool useShare = false;
    bool useVibrate = false;

    // --- Auto play. The default settings replace the values below them.
    bool useTurboAutoSpinWinAnimDurationDefaultSetting = true;
    // The flag above is on by default, so a layout that sets its own duration must also turn that
    // flag off for it to count.
    float turboAutoSpinWinAnimDuration = 0.2f;
    float AutoSpinStartDelay = 0.1f;
    float AutoSpinInterval = 0.1f;
    bool useAutoPlayMode = true;
    bool useFastAutoSpinDefaultSetting = true;
    // The same holds for this interval and the rate below it: they count only with
    // useFastAutoSpinDefaultSetting off.
    float fastAutoSpinInterval = 0.4f;
    float fastAutoSpinReelTimeRate = 1.2f;
    bool useTurboAutoSpinDefaultSetting = true;
    // Needs useTurboAutoSpinDefaultSetting off, as does the rate that follows.
    float turboAutoSpinInterval = 0.01f;
    float turboAutoSpinReelTimeRate = 3;
    bool useAutoPlayFeature = true;
    AutoPlayFeatureType autoPlayFeatureType = AutoPlayFeatureType::Everything;

protected:
    // Protected, so the settings exist only as the base of a machine and not as a component of
    // their own.
    MachineSettings() = default;

    // These names are the link to the layouts: a field that is renamed here must be renamed in
    // each layout that sets it.
    EXPOSE(MachineSettings, music, freeMusic, updateSummary, summary, summaryLetterCase, useLineFormatSummary,
           summaryLines, showFreespinCounting, defaultReelTimeRate, forceSpinStopReelTimeRate,
           updateNextReelType, changeSymbolsByTotalbet, reelChangeDelay, machineItemsStopType,
           removeSymboDelayTime, FreeSpinInterval, saveSymbolsBeforeFreespins, saveSymbolsWithValues,
           saveSymbolsWithReels, normalSymbols, muteBgmWhenFreeSpinPopupOpens, muteBgmWhenExtraPopupOpens,
           freespinResultDelay, showTotalFreeSpinBigwin, freespinResultBigwinDelay,
           respinResultDelayForAllSpins, enableScatterOnRow, scatterRowIndex,
           ignoreSpinSignalEffectOnBuyFeature, resetJackpotCoins, enabledJackpotGrade, jackpotType,
           jackpotWinType, repeatWinningLines, skipRepeatWinningSingleLineWithoutPos,
           ignoreStickySymbolsLineWin, paylineIgnoreType, includeFeatureToLineWin, hitDelayTime,
           bigwinDelayTime, bigwinHitDelayTime, jackpotDelayTime, jackpotHitDelayTime, hitAnimationTime,
           hitAnimationTimeInAuto, scatterHitDelayTime, scatterHitAnimationTime, linkHitDelayTime,
           linkHitAnimationTime, maxwinDelayTime, winCoinDuration, keepVisualTypesWhenHit, useShare,
           useVibrate, useTurboAutoSpinWinAnimDurationDefaultSetting, turboAutoSpinWinAnimDuration,
           AutoSpinStartDelay, AutoSpinInterval, useAutoPlayMode, useFastAutoSpinDefaultSetting,
           fastAutoSpinInterval, fastAutoSpinReelTimeRate, useTurboAutoSpinDefaultSetting,
           turboAutoSpinInterval, turboAutoSpinReelTimeRate, useAutoPlayFeature, autoPlayFeatureType)
};

}  // namespace slots
