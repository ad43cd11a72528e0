/*
 * Runs a link from the wave that opens it to the wave that takes it away. LinkRespinStartState
 * swaps the reels for a grid of held coins, then leaves the respins to the spin states or, for a
 * fixed link, collects at once. EnterLink sets linkGrid and LeaveLink clears it; OnCoinHeld,
 * OnRetrigger and Collect read it unchecked and must run between the two. The total counts up coin
 * by coin for show, while the win announced at the end is taken from the spin result.
 */
#include "slots/framework/base/sound/sound_system.h"
#include "slots/kit/announce.h"
#include "slots/kit/jackpots.h"
#include "slots/machines/1052/coins/link_symbol_1052.h"
#include "slots/machines/1052/slot_machine_1052.h"

// The link: coins are held, the other cells respin, and in the end every coin is collected.
namespace slots::machine1052 {

using engine::Ref;
using engine::Routine;

static const std::string kExtraRespin = "35";

Routine SlotMachine1052::LinkRespinStartState() {
    StopRepeatWinningLines(true);
    HideDimPanel();
    co_await Announce(*this, {"LinkStartPopup1052"});
    // Board is read before EnterLink starts, because ChangeFeatureState in there may take away the
    // reel group on which the coins lie.
    co_await Wave("In", [this] { EnterLink(Board(*MainMachine().GetReelGroup())); });
    // SpinStartState takes this flag down with the first respin. A link resumed by EnterState
    // never sets it and so has no opening effect.
    linkOpens = !info1052->IsFixedLink;
    if (info1052->IsFixedLink) {
        NextState("LinkRespinEndState");
        info1052->OnEndFixedLink();
        co_await OnResult();
    }
    co_await SlotMachine::LinkRespinStartState();
}

// Before the first respin, of players who have seen the link begin.
Routine SlotMachine1052::OpeningEffect() {
    reelAppearFx->SetActive(true);
    SoundSystem::PlayEffect(reelFXSound);
    co_await engine::Seconds(appearFxTime);
    reelAppearFx->SetActive(false);
}

void SlotMachine1052::EnterLink(const std::vector<std::string>& board) {
    const bool isHigh = IsSuper();
    // The kind changes before the grid opens: GetRespinInfo chooses its extras by it and would
    // otherwise still read the base game's coins.
    ChangeFeatureState(isHigh ? FeatureKind::SuperLink : FeatureKind::Link);
    linkGrid = isHigh ? superLinkFeature : linkFeature;
    linkGrid->Open(MainMachine(), board);
    // Coins that the grid opens with go through the same handler that PostInitialize ties to
    // OnHeld. It uses linkGrid, which therefore has to be set by now.
    for (const int32 cell : linkGrid->HeldCells()) OnCoinHeld(cell, *linkGrid->Held(cell));
    for (const int32 cell : linkGrid->OpenCells())
        SymbolOn(*MainMachine().GetReelGroup(), cell)->SetVisual(SymbolVisualType::Disable);
    if (!info1052->IsFixedLink) respins->Open(Info().LinkRespinRemainCount);
}

void SlotMachine1052::OnCoinHeld(int32 cell, Symbol& symbol) {
    LinkSymbol1052* coin = LinkSymbol1052::Of(symbol);
    if (!coin) return;
    coin->Show(info1052->GetRespinInfo(cell).PayValue);
    coin->OnWheelStart();
    const Cells cells = linkGrid->GetCells();
    coin->SetWild(featureState == FeatureKind::SuperLink &&
                  info1052->IsWedge({cells.Column(cell), cells.MainRow(cell)}));
}

// Some symbols bring one more respin.
Routine SlotMachine1052::OnRetrigger() {
    // Symbols are counted one after the other: two of them add two respins and take twice
    // retriggerTime.
    for (const int32 cell : linkGrid->OpenCells()) {
        const Ref<Symbol> symbol = SymbolOn(*MainMachine().GetReelGroup(), cell);
        if (!symbol || symbol->symbolID != kExtraRespin) continue;
        symbol->SetVisual(SymbolVisualType::Hit);
        respins->Add();
        co_await engine::Seconds(retriggerTime);
    }
}

// --- What has been held

Routine SlotMachine1052::OnResult() {
    co_await WaitForSeconds(resultStartDelayTime, false);
    respins->Close();
    total->Open();
    for (const int32 cell : linkGrid->HeldCells()) co_await Collect(cell);
    co_await WaitForSeconds(resultEndDelayTime, false);
}

// A jackpot's amount is taken before it is announced: afterwards the display holds the next one.
Routine SlotMachine1052::Collect(int32 cell) {
    // For a wheel, PayValue is a mere marker, and what it pays is in WheelValue. That may again be
    // a jackpot, so the test for values below 0 comes after the wheel has stopped.
    const RespinInfo info = info1052->GetRespinInfo(cell);
    const Ref<Symbol> symbol = linkGrid->Held(cell);
    if (!symbol || info.PayValue == 0) co_return;
    int64 coins = info.PayValue;
    if (info.IsWheel()) {
        coins = info.WheelValue;
        if (LinkSymbol1052* wheel = LinkSymbol1052::Of(*symbol)) co_await wheel->OnSpinResult(coins);
    }
    if (symbol) symbol->SetVisual(SymbolVisualType::Etc2);
    SoundSystem::PlayEffect(resultSounds);
    if (coins < 0) {
        // -1 gives grade 0 and -5 gives grade 4; a wheel that stops at -3 gives grade 2. A
        // JackpotValue of 0 means that the amount on display is paid.
        const int32 grade = std::clamp(RespinInfo::GradeOf(coins), 0, 4);
        coins = info1052->GetJackpotCoins(grade, info.JackpotValue);
        SoundSystem::PlayEffect(jackpotBellSound);
        co_await PresentJackpot(*this, grade, coins);
    }
    total->Add(coins);
    if (!InFreeSpins()) DispatchTotalWinCoins(total->Coins(), 0);  // else the bar shows their sum
    co_await WaitForSeconds(linkResultCoinIntervalTime, false);
}

Routine SlotMachine1052::LinkRespinEndState() {
    const int64 won = Info().GetSpinResult().WinCoinsFeature;
    co_await AnnounceWin(*this, {"LinkResultPopup1052"}, won, ShareCallback());
    co_await Wave("Out", [this] { LeaveLink(); });
    co_await HitByGrade(won, Info().TotalWinCoins, false, false);
    HideDimPanel();
    co_await SlotMachine::LinkRespinEndState();
    if (Info().IsFreespinStart) SetReelMode(ReelMode::Regular);  // they came with the link, and follow it
}

void SlotMachine1052::LeaveLink() {
    // Read first, since ChangeFeatureState overwrites featureState.
    const bool wasHigh = featureState == FeatureKind::SuperLink;
    total->Close();
    respins->Close();
    if (linkGrid) linkGrid->Close();
    // From here on IsLink() is false, and the spin states treat the reels as ordinary ones again.
    linkGrid = nullptr;
    ResetSpinReelIndexAll();
    // Must come before the board changes: while IsFixedLink is set, GetRespinInfo falls back on
    // the base game's coins.
    if (info1052->IsFixedLink) info1052->OnInitFixedLink();
    if (wasHigh) {
        ChangeFeatureState(FeatureKind::SuperFree, {}, true);
        stickyManager->LayWilds(false);
        return;
    }
    // InFreeSpins() is also true for free spins that are yet to start. Those begin from the base
    // game's board, so the machine goes back to Normal first.
    const bool goesOn = InFreeSpins() && !Info().IsFreespinStart;
    if (goesOn)
        ChangeFeatureState(FeatureKind::Free, {}, true);
    else
        ChangeFeatureState(FeatureKind::Normal, info1052->RestoreSymbols(), true);
}

}  // namespace slots::machine1052
