/*
 * Leads a spin through its states and adds two features between result and end. SpinStopState
 * reads the extras into features and the coin manager, SpinEndState lets wilds move and spread,
 * and GetStateBeforeEnd then names the pot or the link as the next state for as long as one is
 * due. Each feature state ends by moving on, and the last one of a feature asks GetStateBeforeEnd
 * again. The pot's level and the coins are shared through features and linkFeature, which must be
 * found before EnterState uses it.
 */
#include "slots/machines/1028/slot_machine_1028.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1028 {

using engine::Ref;
using engine::Routine;

// --- What the player and the host do

void SlotMachine1028::StartSpin() {
    // The state's name is the switch here, so it has to stay the same as the one GetStateBeforeEnd
    // returns.
    if (CurrentState() == "LinkFeatureStartState")
        linkFeature->StartSpin();
    else
        SlotMachine::StartSpin();
}

// Until a jackpot is won in the bowls, its amount stays in sight.
void SlotMachine1028::StopSpin(const SpinData& spinData) {
    SlotMachine::StopSpin(spinData);
    const SpinResult& result = Info().GetSpinResult();
    if (!result.IsJackpot()) return;
    std::vector<int64> shown = Info().GetSuggestFinalJackpotCoins();
    KeepJackpot(shown, result.JackpotGrade, result.WinCoinsJackpot);
    DispatchChangeJackpotCoins(shown);
}

// --- A spin

// Before the reels fill themselves: coins in sight show what they were worth, and the others some value.
void SlotMachine1028::ReelStripJumpToStartIndex(const EnterData& enterData) {
    SlotMachine::ReelStripJumpToStartIndex(enterData);
    // The spin states use linkFeature without a lookup of their own, so it is fetched here, ahead
    // of them.
    linkFeature = GetObject().Get<LinkFeature1028>();
    CoinManager1028& coins = linkFeature->coinManager;
    features.ProcessingExtras(Info().extras, reelGroup->Column(), coins);
    coins.UpdateLinkSymbolValue(*reelGroup, GetCurrentTotalBet());
    // Here the index the strip stands at is used; SpinStopState takes the stop index from the
    // spin's result instead.
    coins.SetCoinValueOnMainReelStopped(
        *reelGroup, Info(), [this](int32 reel) { return reelGroup->GetReel(reel)->Strip().CurrentIndex(); });
    // The extras were needed just for the look of the coins. With queue and coins emptied,
    // GetStateBeforeEnd finds no feature to start, while PotLevel survives for EnterState to show.
    features.ForgetFeatures();
    coins.Clear();
}

Routine SlotMachine1028::EnterState() {
    linkFeature->Setup(*this);
    pot->Show(features.PotLevel);
    wildCollector->OnArrived.Add(this, &SlotMachine1028::OnWildArrived);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1028::OnReelStateEndHandler);
    reelEffect->onReelEffectStart.Add(this, [this] { wasLongSpin = true; });
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1028::SpinStartState() {
    // Cells stay marked as collected until this call. Without it, CollectExpandedOrNudgeWilds
    // would pass over a new wild in a cell that sent one in the spin before.
    wildCollector->Clear();
    nudgedReels.clear();
    linkFeature->coinManager.UpdateLinkSymbolValue(*reelGroup, GetCurrentTotalBet());
    if (Info().IsFreespinStart) {
        co_await engine::Seconds(addWilsSpinDelay);
        Start(AddWildsToFreeSpinCoroutine());
    }
    co_await SlotMachine::SpinStartState();
    // Keeps the start of the first free spin open until the added wilds have played out. In other
    // spins the flag is false and this passes at once.
    co_await engine::Until([this] { return !isAddigWild; });
}

Routine SlotMachine1028::SpinStopState() {
    CoinManager1028& coins = linkFeature->coinManager;
    // Comes before the base state, so that a wild arriving in the pot meets the new PotLevel and
    // feature, and NudgeLongWilds finds its list.
    features.ProcessingExtras(Info().extras, reelGroup->Column(), coins);
    coins.UpdateLinkSymbolValue(*reelGroup, GetCurrentTotalBet());
    coins.SetCoinValueOnMainReelStopped(*reelGroup, Info(), [this](int32 reel) {
        return Info().GetSpinResult().GetStopInfo(reel, 0).stopIndexOnReelStrip;
    });
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1028::SpinEndState() {
    // The exchange clears the flag as it reads it, so one long spin causes one delay.
    if (std::exchange(wasLongSpin, false)) co_await WaitForSeconds(longSpinAfterDelay, false);
    // Nudges come first because ExpandWilds leaves out the reels they put into nudgedReels.
    NudgeLongWilds();
    ExpandWilds();
    if (!nudgedReels.empty() || !expansions.empty()) {
        co_await WaitNudgeAndExpand();
        co_await CollectExpandedOrNudgeWilds();
        if (Info().GetSpinResult().IsBigWin()) co_await WaitForSeconds(delayNudgeBigwin, false);
    }
    co_await SlotMachine::SpinEndState();
}

Routine SlotMachine1028::ResultStartState() {
    if (linkFeature->coinManager.GetCount() > 0) co_await WaitForSeconds(delayBeforeLink, false);
    co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1028::ResultEndState() {
    // While wilds are in the air the new level is left to OnWildArrived, so the pot doesn't grow
    // ahead of them.
    if (!wildCollector->HasMovingWilds()) pot->Show(features.PotLevel);
    co_await SlotMachine::ResultEndState();
}

// A feature comes only with what it wins.
std::string SlotMachine1028::GetStateBeforeEnd() {
    const SpinResult& result = Info().GetSpinResult();
    // PotBonusState and LinkFeatureEndState ask again when they finish, so IsStateExecuted keeps a
    // feature from starting twice. The pot is checked before the link.
    if (!features.potBonusPickQueue.empty() && result.WinCoinsJackpot > 0 &&
        !IsStateExecuted("PotBonusState"))
        return "PotBonusState";
    if (linkFeature->coinManager.GetCount() > 0 && result.WinCoinsFeature > 0 &&
        !IsStateExecuted("LinkFeatureStartState"))
        return "LinkFeatureStartState";
    return SlotMachine::GetStateBeforeEnd();
}

// --- Free spins

int32 SlotMachine1028::AppearedScatterCount() const {
    const auto hasBowl = [this](int32 reel) {
        for (int32 row = 0; row < reelGroup->Row(); ++row)
            if (reelGroup->GetReel(reel)->GetMainSymbol(row, true)->isScatter) return true;
        return false;
    };
    // Bowls on reels 0, 1 and 3 give 2, as the gap at reel 2 ends the count.
    int32 reels = 0;
    while (reels < reelGroup->Column() && hasBowl(reels)) ++reels;
    return reels;
}

void SlotMachine1028::HitScatters(int32 reels) {
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
        // With reels at 2, bowls in columns 0 and 1 are lit; bowls further right are disabled
        // together with the other symbols.
        const bool counts = symbol.isScatter && Cells::Of(*reelGroup).Column(cell) < reels;
        symbol.SetVisual(counts ? SymbolVisualType::Hit : SymbolVisualType::Disable);
    });
}

Routine SlotMachine1028::FreespinStartState() {
    // Counted before the base state runs, while the bowls of the triggering spin still stand on
    // the reels.
    savedAppearedScatterCount = AppearedScatterCount();
    co_await SlotMachine::FreespinStartState();
}

// The bowls that brought them are there again.
Routine SlotMachine1028::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    // Taking the count also resets it, so it can't light bowls after a later round.
    const int32 reels = std::exchange(savedAppearedScatterCount, 0);
    if (reels == 0) co_return;  // the player came back in the middle
    SoundSystem::PlayEffect("slot_1028_bowl_3");
    HitScatters(reels);
    co_await engine::Seconds(delayFreeSpinEnd);
    MainMachine().GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
}

// --- The pot boils over

Routine SlotMachine1028::PotBonusState() {
    EndResultSkip();
    const int32 grade = Info().GetSpinResult().JackpotGrade;
    const int64 win = Info().GetSpinResult().WinCoinsJackpot;
    // The wilds of this spin have to land before the pot fires, or they would fly into a pot that
    // is already open.
    if (wildCollector->HasMovingWilds()) {
        co_await wildCollector->WaitForMovingWilds();
        co_await engine::Seconds(0.7);
    }
    StopRepeatWinningLines(true);
    HideDimPanel();
    ResetReelsLook();
    co_await WaitForCheckAutoPlayForFeatureStart();
    ShowFeature(*this, "pot");
    co_await pot->Fire();
    SetActiveUI(false, GameUIType::All, true);
    // The queue is moved out and left empty, so GetStateBeforeEnd won't ask for the bowls again.
    // featureType stays until the next extras are read.
    co_await potBonus->Open(std::exchange(features.potBonusPickQueue, {}), ClosesByItself());
    co_await potBonus->ShowMatchingCoin(grade);
    co_await PresentJackpot(*this, grade, win);
    potBonus->Close();
    SetActiveUI(true, GameUIType::All, true);
    pot->Rest();
    pot->Show(features.PotLevel);
    ShowFeature(*this, "");
    co_await engine::Seconds(potEndDelay);
    co_await CountWin(WinGrade::None, win, Info().TotalWinCoins, true);
    NextState(GetStateBeforeEnd());
}

// --- The link of lanterns

void SlotMachine1028::HitAllLinkSymbols() {
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isLink; });
}

Routine SlotMachine1028::LinkFeatureStartState() {
    // With no win on the lines there was nothing to look at yet, so a short pause comes before the
    // coins light up.
    if (Info().GetSpinResult().WinCoinsHit < 1)
        co_await WaitForSeconds(linkFeatureStartDelayWithoutHit, true);
    StopRepeatWinningLines(true);
    StopMusic(0.3f);
    HitAllLinkSymbols();
    sndLinkBell->Play();
    co_await WaitForSeconds(linkFeatureHitDuration, true);
    co_await WaitForCheckAutoPlayForFeatureStart();
    AnnounceFeature(*this, "link");
    co_await Announce(*this, {.popup = "LinkIntroPopup1028", .untilClosing = true});
    // The change to the link's board is handed to the transition. GameState must wait for it,
    // because InitState gives the link its starting symbols, and ResultState follows once the
    // respins are over.
    co_await linkTransition->Play("In", linkFeatureInitDuration, [this] {
        OnUseSpinUI.Raise(true);
        ShowFeature(*this, "link");
        linkFeature->InitState(Board(*reelGroup));
    });
    co_await linkFeature->GameState();
    co_await linkFeature->ResultState();
    StopMusic(0.5f);
    NextState("LinkFeatureEndState");
}

Routine SlotMachine1028::LinkFeatureEndState() {
    // The win has to be shown inside this state: IsWinPopupSkip goes by the state's name to keep
    // the popup in turbo play.
    co_await HitByGrade(Info().GetSpinResult().WinCoinsFeature, Info().TotalWinCoins, true, false);
    EndResultSkip();
    OnUseSpinUI.Raise(false);
    // Undoes what LinkFeatureStartState set up, then lights the coins on the main reels again
    // before the next state is chosen.
    co_await linkTransition->Play("Out", linkFeatureEndDelay, [this] {
        linkFeature->ExitState();
        ShowFeature(*this, "");
        HideDimPanel();
        HitAllLinkSymbols();
    });
    NextState(GetStateBeforeEnd());
}

}  // namespace slots::machine1028
