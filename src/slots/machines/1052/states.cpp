/*
 * Adds this machine's steps to the states of the base class, from entering to the end of the free
 * spins. In a spin, an open link grid decides who looks after the coins: the grid if there is one,
 * otherwise the sticky manager. SpinEndState collects a finished link, while a fixed link leaves
 * the usual road in ResultStartState. EnterState rebuilds the feature before the base class goes
 * on, as later states rely on featureState and linkGrid.
 */
#include "slots/kit/announce.h"
#include "slots/machines/1052/slot_machine_1052.h"

// The road of a spin, and the free spins. Links and high tide have their own files.
namespace slots::machine1052 {

using engine::Routine;

// --- Entering, also into a feature that somebody has left

Routine SlotMachine1052::EnterState() {
    superBonusHUD->SetGauge(info1052->CurrentBonusPoint, info1052->SuperFreeBonusPoint, true);
    superBonusHUD->SuperIconUpdate(-1, 0);
    // A link under way is rebuilt at once; one that is about to start goes through its own state,
    // with popup and wave.
    const bool inLink = Info().IsLinkRespin && !Info().IsLinkRespinStart;
    // Asked first, because high tide consists of free spins and would pass the next test too.
    if (IsSuper())
        EnterHighTide(false);
    else if (Info().IsFreespin)
        ChangeFeatureState(FeatureKind::Free);
    else if (Info().IsLinkRespinStart)
        ChangeFeatureState(FeatureKind::Normal);  // the link needs the coins that lie there
    else
        ChangeFeatureState(FeatureKind::Normal, info1052->RestoreSymbols());
    if (inLink) {
        // The link's board is taken from the server, since the reels may have just been given the
        // base game's. The free game is set up before it, and EnterLink changes the kind on top of
        // that.
        std::vector<std::string> board;
        for (const int32 id : Info().GetSyms()) board.push_back(std::to_string(id));
        EnterLink(board);
    } else if (Info().IsLinkRespinStart) {
        NextState("LinkRespinStartState");
    } else if (featureState == FeatureKind::Normal) {
        co_await Announce(*this, {"IntroPopup1052"});
    }
    if (inLink || Info().IsFreespin) co_await WaitForSeconds(freeStartTimeForEnter, false);
    co_await SlotMachine::EnterState();
}

// --- A spin

Routine SlotMachine1052::SpinStartState() {
    superBonusHUD->OffToolTip();
    StopRepeatWinningLines(true);
    stickyManager->Rest();
    // The spin brings new symbols, so the board remembered for changes of bet is out of date.
    boardWithoutCoins.clear();
    if (featureState == FeatureKind::Normal) stickyManager->UpdateStickySymbolBefore();
    if (IsLink()) {
        // The exchange lowers the flag, so later respins start without the effect.
        if (std::exchange(linkOpens, false)) co_await OpeningEffect();
        // The grid chooses the reels to spin, which has to be settled before the base class starts
        // them.
        SetSpinReelIndex(linkGrid->PrepareSpin());
        respins->Use();
    }
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1052::SpinUpdateState() {
    if (!IsLink()) stickyManager->UpdateStickySymbol();
    co_await SlotMachine::SpinUpdateState();
}

Routine SlotMachine1052::SpinPreStopState() {
    if (!IsLink()) SetReelEffectDuration();
    co_await SlotMachine::SpinPreStopState();
}

Routine SlotMachine1052::SpinStopState() {
    // The grid gets the result before the base class stops the reels by it.
    if (IsLink()) linkGrid->SortStops(Info().GetSpinResult());
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1052::SpinEndState() {
    SetAnticipation(true);
    if (IsLink()) {
        if (Info().IsLinkRespinEnd)
            co_await OnResult();
        else
            co_await OnRetrigger();
    } else {
        stickyManager->ScaleDown();
        // Started and not awaited: the wilds fly while the result goes on. Wilds of free spins and
        // links don't fly, nor does any while the gauge is locked.
        if (featureState == FeatureKind::Normal && !superBonusHUD->IsLock()) Start(OnWildTrail());
    }
    co_await SlotMachine::SpinEndState();
}

// A board full of coins has no other win.
Routine SlotMachine1052::ResultStartState() {
    // The base class is skipped, and with it the usual result. The next state opens the grid and
    // collects.
    if (info1052->IsFixedLink)
        NextState("LinkRespinStartState");
    else
        co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1052::ResultEndState() {
    // Collect, for one, has left the bar at the link's own count; here it gets the full total.
    DispatchTotalWinCoins(Info().TotalWinCoins, 0);  // lines and links count up only to their own
    co_await SlotMachine::ResultEndState();
}

// --- Free spins

// The tide needs no compasses.
Routine SlotMachine1052::ScatterState() {
    if (IsSuper()) {
        StopRepeatWinningLines(true);
        // More spins keep the wilds of the running high tide, so the icon shows the current wedge
        // with the new number of spins.
        if (Info().IsExtraSpin)
            superBonusHUD->SuperIconUpdate(info1052->WheelOuterIndex, Info().FreespinTotalCount);
        NextState(Info().IsExtraSpin ? "ExtraspinState" : "FreespinStartState");
    } else {
        co_await SlotMachine::ScatterState();
    }
}

Routine SlotMachine1052::FreespinStartState() {
    // Asked once and captured by value, so that the wheel and the base class can't change the
    // answer halfway.
    const bool isHigh = IsSuper();
    if (isHigh) co_await OnWheelFeature();
    co_await SlotMachine::FreespinStartState();
    StopRepeatWinningLines(true);
    HideDimPanel();
    co_await Wave("In", [this, isHigh] {
        if (isHigh) return EnterHighTide(true);
        // No board is given, so the reels keep their symbols, but coins that don't stick become
        // ordinary ones.
        ChangeFeatureState(FeatureKind::Free, {}, true);
    });
    // Waits until the wave is over, as the wilds are meant to be seen landing.
    if (isHigh) co_await OnWildStickyEffect();
}

Routine SlotMachine1052::LeaveFreespins() {
    co_await Wave("Out", [this] {
        // Has to come before the change of feature, which would overwrite the kind tested here.
        if (featureState == FeatureKind::SuperFree) LeaveHighTide();
        ChangeFeatureState(FeatureKind::Normal, info1052->RestoreSymbols());
    });
    co_await SlotMachine::LeaveFreespins();
}

}  // namespace slots::machine1052
