/*
 * Runs one spin of the machine, and its free spins, by overriding the states of SlotMachine,
 * mostly adding steps before or after the base class's own. The pot bonus is put in before the end
 * of a spin, and scatters lead on to free spins or extra spins. What the server has decided is
 * read through Path(), above all the mask of cells whose wilds stay. FreespinIn and FreespinOut
 * switch the look between the two modes, and the held symbols in wilds carry the staying wilds
 * from spin to spin.
 */
#include "slots/machines/1047/slot_machine_1047.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/machines/1047/popups_1047.h"

// The road of a spin, and the free spins. Gauge, map and wheels have a file of their own.
namespace slots::machine1047 {

using engine::Ref;
using engine::Routine;

constexpr char CUSTOM_POPUP_FREESPIN[] = "FreespinPopup_Start1047",
               CUSTOM_POPUP_EXTRA[] = "FreeSpinRetrigger1047",
               CUSTOM_POPUP_FREESPIN_RESULT[] = "FreespinPopup_Result1047",
               CUSTOM_POPUP_FREE_START[] = "BonusPopup_Start1047", CUSTOM_POPUP_TOP[] = "BonusPopup_Top1047",
               CUSTOM_POPUP_WHEEL_START[] = "WheelBonusPopup_Start1047";
constexpr char STATE_POT_BONUS[] = "PotBonusState";
// Symbols are told apart by these texts. AddStickyWilds takes a held symbol with another ID than
// the wild's for one it still has to replace.
constexpr char SYMBOL_WILD_STICKY[] = "42", SYMBOL_SCATTER_RED2[] = "21";

// --- One spin

Routine SlotMachine1047::EnterState() {
    map->dress = [this](engine::Object& item, int32 step) { DressStep(item, step); };
    betLock->SetUnlockIndex(Info().GetBenefitRangeCount() > 0 ? Info().GetBenefitIndex(0) : 0);
    SetupProgress();
    // Somebody may enter in the middle of free spins. Look and wilds are then put back at once,
    // without the sound, the appearing and the pauses of AddStickyWilds. Bit n of the mask stands
    // for cell n: a mask of 5 holds wilds on cells 0 and 2.
    if (Info().IsFreespin) {
        FreespinIn();
        for (const int32 cell : Cells::Of(*reelGroup).Downwards())
            if (Path().StickyWilds() >> cell & 1) wilds->Hold(cell, SYMBOL_WILD_STICKY);
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1047::SpinStartState() {
    map->Close(false);
    wilds->Rest();
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1047::ResultStartState() {
    // FreespinIn hides the gauge, so nothing is collected during free spins. Elsewhere the base
    // class waits until the collecting is done.
    if (uiGauge->IsActive()) co_await CollectDia();
    co_await SlotMachine::ResultStartState();
}

std::string SlotMachine1047::GetStateBeforeEnd() {
    // Once the state has run, the base class decides again. Without that check the same pot bonus
    // would be chosen over and over.
    const bool isDue = Path().HasPotBonus() && !IsStateExecuted(STATE_POT_BONUS);
    return isDue ? STATE_POT_BONUS : SlotMachine::GetStateBeforeEnd();
}

// The free spins of a hut need no cable cars.
std::string SlotMachine1047::GetStateAfterEnd() {
    // The base class sees free spins and answers with the scatters' state. After a pot bonus that
    // answer is skipped over; other answers pass unchanged.
    const std::string next = SlotMachine::GetStateAfterEnd();
    return next == "ScatterState" && IsStateExecuted(STATE_POT_BONUS) ? "FreespinStartState" : next;
}

Routine SlotMachine1047::ResultEndState() {
    if (wheel->IsActive()) co_await PotWheelEndState();
    // Turbo doesn't wait for the flights, and neither does a player who spins by hand.
    if (AutoSpin() && CurrentPlayModeInProgress() != PlayMode::Turbo)
        co_await dias->WaitForAll();  // the next spin would begin at once
    co_await SlotMachine::ResultEndState();
}

float SlotMachine1047::GetResultEndDelay() {
    // The pause grows only when autoplay has just finished free spins with a big total; otherwise
    // the base class's delay stands.
    const bool wasBigwin = AutoSpin() && Info().IsFreespinEnd && IsBigWin(Info().TotalWinCoins);
    return SlotMachine::GetResultEndDelay() + (wasBigwin ? totalFreeBigwinAutoDelay : 0);
}

void SlotMachine1047::BeforeOpeningResult() {
    SlotMachine::BeforeOpeningResult();
    ResetSymbols();
}

void SlotMachine1047::ResetSymbols() {
    StopRepeatWinningLines(true);
    ResetReelsLook();
}

// --- Free spins

// Of an unbroken row of reels, from the left.
std::vector<int32> SlotMachine1047::ScatterCells() const {
    // Reads the reels' own symbols and not the wilds held over them, so a covered scatter is found
    // too.
    const Cells cells = Cells::Of(*reelGroup);
    std::vector<int32> found;
    for (int32 column = 0; column < cells.columns; ++column) {
        const size_t before = found.size();
        for (int32 row = 0; row < cells.rows; ++row)
            if (reelGroup->GetReel(column)->GetMainSymbol(row)->isScatter)
                found.push_back(cells.At(column, row));
        // The first reel without a scatter ends the search. With scatters on reels 0, 1 and 3,
        // those on reel 3 are left out.
        if (found.size() == before) break;
    }
    return found;
}

// Those below a wild that stays come to light in its place.
Routine SlotMachine1047::ScatterState() {
    ResetSymbols();
    co_await WaitForSeconds(scatterHitDelayTime, true);
    ShowDimPanel();
    const Cells cells = Cells::Of(*reelGroup);
    const std::vector<int32> scatters = ScatterCells();
    int32 count = 0;
    bool wasCovered = false;
    for (const int32 cell : scatters) {
        // The ID comes from the reel, since a held wild may lie over this cell.
        const std::string id =
            reelGroup->GetReel(cells.Column(cell))->GetMainSymbol(cells.MainRow(cell))->symbolID;
        // One of these symbols counts double: five plain scatters and one of them make 7, which is
        // enough for the echo below.
        count += id == SYMBOL_SCATTER_RED2 ? 2 : 1;
        if (!wilds->On(cell)) continue;
        // From here on the held symbol has the scatter's ID. That is how AddStickyWilds later
        // knows that this cell has to become a wild again.
        wilds->Hold(cell, id).SetVisual(SymbolVisualType::Appear);
        wasCovered = true;
    }
    if (wasCovered) co_await WaitForSeconds(wildToScatterDuration, true);
    // Runs after the covered scatters have appeared. Symbols outside the unbroken row are dimmed,
    // even if they are scatters.
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
        const bool isHit = std::ranges::count(scatters, cell) > 0;
        symbol.SetVisual(isHit ? SymbolVisualType::Hit : SymbolVisualType::Disable);
    });
    constexpr int32 kMany = 7;
    if (count >= kMany) SoundSystem::PlayEffect("slot_1047_echo");
    co_await WaitForSeconds(scatterHitAnimationTime, true);
    NextState(Info().IsExtraSpin ? "ExtraspinState" : "FreespinStartState");
}

Routine SlotMachine1047::FreespinStartState() {
    if (Path().IsPotFreespin()) AnnounceFeature(*this, "hut");
    co_await SlotMachine::FreespinStartState();
    // The callback changes the scene while the transition covers it. The wilds wait for another
    // transitionTime, so that the player sees them come.
    co_await transition->Play("In", transitionTime, [this] {
        map->Close(true);
        HideDimPanel();
        ResetSymbols();
        FreespinIn();
    });
    co_await WaitForSeconds(transitionTime, true);
    co_await AddStickyWilds(Path().IsPotFreespin() ? potBonusMapStickyInterval : stickyWildInterval);
}

Routine SlotMachine1047::ExtraspinState() {
    // The wilds come after the base class's part and after the reset of the symbols. Cells that
    // hold one already are passed over, so just the new ones appear.
    co_await SlotMachine::ExtraspinState();
    HideDimPanel();
    ResetSymbols();
    co_await AddStickyWilds(stickyWildInterval);
}

// Used both on entering the machine and behind the transition, so it sets the look without waiting
// for anything.
void SlotMachine1047::FreespinIn() {
    const Path1047 path = Path();
    uiGauge->GetObject().SetActive(false);
    freeNote->SetActive(true);
    // Free spins from scatters end here: the hut's look and the average bet belong to those of the
    // pot.
    if (!path.IsPotFreespin()) return;
    ShowFeature(*this, "hut");
    // An average bet of 0 leaves the player's own bet in place.
    if (path.AverageBet() > 0) SetAverageBet(path.AverageBet());
}

// Takes back what FreespinIn has set, for both kinds of free spins, and lets go of the held wilds.
// The gauge is shown again and then filled by SetupProgress.
void SlotMachine1047::FreespinOut() {
    wilds->ReleaseAll();
    freeNote->SetActive(false);
    uiGauge->GetObject().SetActive(true);
    SetReelMode(ReelMode::Regular);
    ShowFeature(*this, "");
    ClearAverageBet();
    SetupProgress();
}

// One that has shown a scatter turns back.
Routine SlotMachine1047::AddStickyWilds(float interval) {
    const int64 mask = Path().StickyWilds();
    for (const int32 cell : Cells::Of(*reelGroup).Downwards()) {
        const Symbol* const held = wilds->On(cell);
        // Skips cells outside the mask and those that hold the wild already. With bits 1 and 2 set
        // and a wild on cell 1, only cell 2 gets a new one.
        if ((mask >> cell & 1) == 0 || (held && held->symbolID == SYMBOL_WILD_STICKY)) continue;
        wilds->Hold(cell, SYMBOL_WILD_STICKY).SetVisual(SymbolVisualType::Appear);
        SoundSystem::PlayEffect("slot_1047_freeze");
        co_await WaitForSeconds(interval, true);
    }
    // This wait comes even if no wild was added.
    co_await WaitForSeconds(scatterToWildDuration, true);
}

Routine SlotMachine1047::LeaveFreespins() {
    // Path() reads the extras anew at each call, so the answer is kept from before the base class
    // leaves the free spins. It is needed at the very end, when the scene is in view again and the
    // map can start over.
    const bool wasOnTop = Path().IsPotFreespin() && Path().CurrentStepOrder() == Path1047::TOTAL_STEP_COUNT;
    SoundSystem::PlayEffect("slot_1047_gust");
    co_await transition->Play("Out", transitionTime, [this] { FreespinOut(); });
    co_await SlotMachine::LeaveFreespins();
    co_await WaitForSeconds(transitionTime, true);
    if (wasOnTop) co_await ResetBonusMap();
}

Routine SlotMachine1047::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    // Without a count of its own, the popup shows the total of the free spins.
    const int32 count = freeSpinCount.value_or(Info().FreespinTotalCount);
    // The given name is dropped in both branches. After a pot bonus the last step of the map has a
    // popup of its own, and the other huts share one.
    if (IsStateExecuted(STATE_POT_BONUS)) {
        const bool isTop = Path().CurrentStepOrder() == Path1047::TOTAL_STEP_COUNT;
        name = isTop ? CUSTOM_POPUP_TOP : CUSTOM_POPUP_FREE_START;
        co_await SlotMachine::OpenFreespinPopup(name, count);
    } else {
        // Copied first, so that the callback holds plain values and doesn't reach back into the
        // machine.
        const bool closes = ClosesByItself(), vibrates = useVibrate;
        co_await Announce<FeaturePopup1047>({CUSTOM_POPUP_FREESPIN}, [=](FeaturePopup1047& popup) {
            popup.StartFreeSpin(count, closes, vibrates);
        });
    }
    SoundSystem::PlayEffect("slot_1047_gust");
}

Routine SlotMachine1047::OpenExtraSpinPopup(std::string) {
    // The caller's name gives way to this machine's popup, and the base class's routine is handed
    // on as it is.
    return SlotMachine::OpenExtraSpinPopup(CUSTOM_POPUP_EXTRA);
}

Routine SlotMachine1047::OpenResultWinPopup(std::string, float) {
    // Both arguments are ignored. The callback keeps a Ref to the machine, because it reads the
    // totals when the popup is there and not before.
    co_await Announce<ResultWinPopup1047>(
        {CUSTOM_POPUP_FREESPIN_RESULT}, [self = Ref<SlotMachine1047>(this)](ResultWinPopup1047& popup) {
            popup.Initialize(self->Info().TotalWinCoins, self->ClosesByItself(), self->ShareCallback());
            popup.SetFreeSpinTotal(self->Info().FreespinTotalCount);
        });
}

}  // namespace slots::machine1047
