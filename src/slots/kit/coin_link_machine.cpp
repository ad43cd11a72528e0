/*
 * Adds a link of coins to the course of a SlotMachine spin. The overrides do the coin work around
 * the base states: coins are read as the strips are placed and again when the spin data comes, and
 * the symbols are given their values before the reels stop. GetStateBeforeEnd puts the link in if
 * the result has feature coins; its start state plays and collects it, and its end state counts
 * the win and puts the reels back.
 */
#include "slots/kit/coin_link_machine.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/jackpots.h"

namespace slots {

using engine::Routine;

// --- What the player and the host do

void CoinLinkMachine::StartSpin() {
    // This state also covers the announcement and the collection, so a press during those goes to
    // SkipSpin too and starts no new spin.
    if (CurrentState() == "LinkFeatureStartState")
        linkFeature->SkipSpin();
    else
        SlotMachine::StartSpin();
}

void CoinLinkMachine::StopSpin(const SpinData& spinData) {
    SlotMachine::StopSpin(spinData);
    // The order matters: the base takes the spin data first, and the jackpot strip is worked out
    // from the coins read here.
    ReadCoins();
    CacheLinkJackpotCoins();
}

// Until a jackpot is collected, the strip shows what is being won.
void CoinLinkMachine::CacheLinkJackpotCoins() {
    if (!linkFeature->coins.HasJackpot()) return;
    // A copy, so the amounts that Info holds stay as they are.
    std::vector<int64> shown = Info().GetSuggestFinalJackpotCoins();
    for (const LinkCoin& coin : linkFeature->coins.All()) KeepJackpot(shown, coin.jackpot, coin.coins);
    DispatchChangeJackpotCoins(shown);
}

// --- A spin

// Before the reels fill themselves: coins in sight show what they were worth, and the others some value.
void CoinLinkMachine::ReelStripJumpToStartIndex(const EnterData& enterData) {
    SlotMachine::ReelStripJumpToStartIndex(enterData);
    // EnterState and the spin states use linkFeature without looking it up, so this has to run
    // before them.
    linkFeature = GetObject().Get<CoinLink>();
    ReadCoins();
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    linkFeature->coins.SetStandingValues(*reelGroup, Info());
}

Routine CoinLinkMachine::EnterState() {
    linkFeature->Setup(*this);
    co_await SlotMachine::EnterState();
}

Routine CoinLinkMachine::SpinStartState() {
    // Cleared first, so that Decorate doesn't work with the coins of the last spin.
    linkFeature->coins.Clear();
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    co_await SlotMachine::SpinStartState();
}

Routine CoinLinkMachine::SpinStopState() {
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    linkFeature->coins.SetStopValues(*reelGroup, Info());
    co_await SlotMachine::SpinStopState();
}

std::string CoinLinkMachine::GetStateBeforeEnd() {
    // Asked again when the link ends, while WinCoinsFeature is still above 0. Without the check
    // for the executed state the link would start over and over.
    const bool isDue =
        Info().GetSpinResult().WinCoinsFeature > 0 && !IsStateExecuted("LinkFeatureStartState");
    return isDue ? "LinkFeatureStartState" : SlotMachine::GetStateBeforeEnd();
}

// --- The link

void CoinLinkMachine::HitAllLinkSymbols() {
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isLink; });
}

void CoinLinkMachine::SetLinkLook(bool on) { ShowFeature(*this, on ? "link" : ""); }

void CoinLinkMachine::OpenGrid() { linkFeature->InitState(Board(*reelGroup)); }

Routine CoinLinkMachine::LightCoins() {
    SoundSystem::PlayEffect("slot_scatter");
    // Without an interval all coins light up at once; otherwise everything is dimmed and the coins
    // light up column by column.
    if (coinLightInterval <= 0) co_return HitAllLinkSymbols();
    LightSymbols(*reelGroup, [](const Symbol&) { return false; });
    for (int32 column = 0; column < reelGroup->Column(); ++column) {
        // Each pass walks the whole board but touches only the coins of its own column, so those
        // lit earlier stay lit.
        ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
            if (symbol.isLink && Cells::Of(*reelGroup).Column(cell) == column)
                symbol.SetVisual(SymbolVisualType::Hit);
        });
        co_await WaitForSeconds(coinLightInterval, true);
    }
}

Routine CoinLinkMachine::OpenLink() {
    // The count makes Announce open a FreeSpinPopup, so the layout must have one. For the ID 1057
    // it is Popup_Link1057.
    co_await Announce(*this, {.popup = "Popup_Link" + Info().ID, .untilClosing = true},
                      linkFeature->Respins());
    co_await WaitForSeconds(linkTransitionDelay, true);
    // ShowLink is handed over as a callback, so the transition decides when the look changes.
    co_await linkTransition->Play("In", linkTransitionInDuration, [this] { ShowLink(); });
}

void CoinLinkMachine::ShowLink() {
    OnUseSpinUI.Raise(true);
    SetLinkLook(true);
    OpenGrid();
}

Routine CoinLinkMachine::LinkFeatureStartState() {
    if (Info().GetSpinResult().WinCoinsHit < 1)
        co_await WaitForSeconds(linkFeatureStartDelayWithoutHit, true);
    StopRepeatWinningLines(true);
    StopMusic(0.3f);
    co_await LightCoins();
    co_await WaitForSeconds(linkFeatureHitDuration, true);
    co_await WaitForCheckAutoPlayForFeatureStart();
    AnnounceFeature(*this, "link");
    co_await OpenLink();
    // Needs the grid and the counter that ShowLink opens, so the transition must have made its
    // callback before OpenLink returns.
    co_await linkFeature->GameState();
    co_await linkFeature->ResultState();
    NextState("LinkFeatureEndState");
}

Routine CoinLinkMachine::LinkFeatureEndState() {
    const int64 win = Info().GetSpinResult().WinCoinsFeature, total = Info().TotalWinCoins;
    // Graded by the link's own win against the total bet, not by the total of the spin.
    const WinGrade grade = SlotMachineUtils::GetWinGrade(win, GetCurrentTotalBet());
    const bool isAnnounced = announcesGrandOnly && linkFeature->coins.Grand();
    // A big win runs HitByGrade here and CountWin after the delay. If announcesGrandOnly is set
    // and there is a grand coin, this first step is left out, but the win is still counted. A
    // smaller win has just the one HitByGrade below.
    if (IsBigWin(grade) && !isAnnounced) co_await HitByGrade(win, total, false, false);
    co_await WaitForSeconds(linkFeatureEndDelay, false);
    if (IsBigWin(grade))
        co_await CountWin(grade, win, total);
    else
        co_await HitByGrade(win, total, true, false);
    EndResultSkip();
    OnUseSpinUI.Raise(false);
    StopMusic(0.5f);
    // The grid and the total stay open through the counting and close only in this callback,
    // together with the change of look. The link symbols on the reels are then lit again.
    co_await linkTransition->Play("Out", linkTransitionOutDuration, [this] {
        linkFeature->ExitState();
        linkFeature->CloseTotal();
        SetLinkLook(false);
        HideDimPanel();
        HitAllLinkSymbols();
    });
    // The link counts as executed by now, so this gives the base's next state.
    NextState(GetStateBeforeEnd());
}

}  // namespace slots
