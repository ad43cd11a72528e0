/*
 * Runs the piggy machine as a chain of states on top of the base machine. StopSpin reads the
 * result and counts its piggies, OnReelStops shows and counts them as they land, and SpinEndState
 * then chooses between collecting, a jackpot out of nothing and the base's own ending. Respins use
 * the same spin states, but hand their part to linkFeature; they begin and end inside a transition
 * that swaps the board. The counters of landed piggies belong to one spin and are cleared in
 * SpinStartState.
 */
#include "slots/machines/1043/slot_machine_1043.h"

#include "engine/core/world.h"
#include "slots/framework/bar/jackpots/benefit_jackpot_hud.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/stage/sound/win_sound_player.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/fill_blanks.h"
#include "slots/kit/jackpots.h"
#include "slots/machines/1043/piggies.h"

namespace slots::machine1043 {

using engine::Routine;
using engine::Seconds;
using Type = SymbolVisualType;

constexpr int32 kCollectFeature = 1, kJackpotFeature = 2;  // of wins

// --- The result

void SlotMachine1043::StopSpin(const SpinData& spinData) {
    SlotMachine::StopSpin(spinData);
    if (CurrentState() != "SpinUpdateState") return;  // it was refused
    engine::LogInfo("!!!!! recv syms:\n{}", fmt::join(Info().GetSyms(), ","));
    if (CurrentReelMode() != ReelMode::Regular) return;
    const SuperStackInfo::Columns columns = MainMachine().Columns(Info().GetSyms());
    superStackInfo = SuperStackInfo::Of(columns, rules.stackColumns);
    engine::LogInfo("SuperStack count: {} stackID: {} hasWild: {}", superStackInfo.Count(),
                    superStackInfo.SymbolID(), superStackInfo.HasWild);
    linkSymbolCountInSyms = 0;
    // Stops before the last column: with five columns, 0 to 3 are counted. Gold piggies count too,
    // as they are in the same table.
    for (size_t column = 0; column + 1 < columns.size(); ++column)
        linkSymbolCountInSyms +=
            int32(std::count_if(columns[column].begin(), columns[column].end(), IsLinkSymbol));
}

// A win entry of 0 coins counts as no win. The pointer leads to the entry itself, which MarkCells
// hands on to have its cells set.
WinInfo* SlotMachine1043::WinOf(int32 feature) const {
    for (WinInfo* win : Info().GetSpinResult().GetFeatureWinInfoList(feature))
        if (win->winCoins > 0) return win;
    return nullptr;
}

bool SlotMachine1043::StartsRespinsOrCollects() const { return Info().IsLinkRespinStart || HasCollectPay(); }

int64 SlotMachine1043::ValueOfCell(int32 cell) const {
    return ExtrasReader(Info().extras).Get(kCellValues, cell);
}

// The strip goes on showing what piggies win, until that has been presented.
void SlotMachine1043::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    std::vector<int64> shown = jackpots;
    const ExtrasReader extras(Info().extras);
    // A jackpot is held back only if a feature paid and the two jackpot extras differ; otherwise
    // the loop is skipped and the values pass as they came. Work is done on a copy, so the
    // caller's list stays untouched.
    const bool pays =
        Info().GetSpinResult().WinCoinsFeature > 0 && extras.Get(kJackpotsWon) != extras.Get(kJackpotsBefore);
    const std::vector<int32>& syms = Info().GetSyms();
    for (size_t cell = 0; pays && cell < syms.size(); ++cell) {
        const PiggySymbolInfo* const info = FindPiggySymbolInfo(std::to_string(syms[cell]));
        if (info && info->IsJackpot()) KeepJackpot(shown, info->jackpotGrade, ValueOfCell(int32(cell)));
    }
    SlotMachine::DispatchChangeJackpotCoins(shown);
}

Routine SlotMachine1043::HitPiggy(bool hitSymbols) {
    const SpinResult& result = Info().GetSpinResult();
    const int64 coins = result.WinCoinsTotal, total = Info().TotalWinCoins;
    if (result.WinCoinsJackpot > 0)
        co_await HitJackpot(result.JackpotGrade, coins, total, true, hitSymbols);
    else
        co_await HitByGrade(coins, total, true, hitSymbols);
}

bool SlotMachine1043::ValidRepeatWinningLines() {
    // With a hitAnimationTime of 2 seconds, a win sound of more than 3 seconds allows the
    // repetition, whatever the base says.
    const bool isLong = CurrentWinSound() && CurrentWinSound()->duration > 1.5f * hitAnimationTime;
    return isLong || SlotMachine::ValidRepeatWinningLines();
}

// Name and alpha are left out here, so that jackpots from the base's flow look like those that
// BaseCollectState presents.
Routine SlotMachine1043::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    return PresentJackpot(*this, jackpotGrade, winCoins);
}

// What was collected is heard whenever it is shown again.
Routine SlotMachine1043::HitSymbols(float delayTime) {
    if (HasCollectPay() && !IsBigWin(Info().GetSpinResult().WinCoinsTotal))
        SoundSystem::PlayEffect(sfxLinkOutroSpring);
    return SlotMachine::HitSymbols(delayTime);
}

Routine SlotMachine1043::HitSymbolInRepeatWinningLinesForSingle(int32 item, WinInfo win,
                                                                PaylineIgnoreType ignore, bool isSkip,
                                                                float delay, int32 hitVisualIndex) {
    if (win.feature == kCollectFeature && win.winCoins > 0)
        SoundSystem::PlayEffect(sfxLinkOutroSpring, {.volume = 0.3f});
    return SlotMachine::HitSymbolInRepeatWinningLinesForSingle(item, std::move(win), ignore, isSkip, delay,
                                                               hitVisualIndex);
}

// --- Symbols

bool SlotMachine1043::IsAnyPiggyAppearing() const {
    bool any = false;
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32) {
        // Looks for the component only on link symbols, and a link symbol without one never holds
        // up the spin.
        const PiggySymbol1043* const piggy = symbol.isLink ? PiggySymbol1043::Of(symbol) : nullptr;
        any = any || (piggy && piggy->IsAppearing());
    });
    return any;
}

void SlotMachine1043::OnReelStops(int32 reelIndex, ReelState state, BaseReel& reel) {
    // This is bound to the end of reel states, so what follows runs when a reel's bounce is over.
    if (state != ReelState::Bounce) return;
    // On the last reel, piggies only matter when they bring something.
    const bool isLast = reelIndex + 1 == reelGroup->Column(), brings = StartsRespinsOrCollects();
    int32 piggies = 0;
    Symbol* collector = nullptr;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        if (symbol.isExtra) collector = &symbol;
        if (!symbol.isLink || (isLast && !brings)) continue;
        symbol.SetVisual(Type::Etc1);
        ++piggies;
    }
    if (piggies > 0) ++appearedPiggyReelCount;
    appearedPiggyCount += piggies;
    // The count has just taken in this reel, so the collector reacts to piggies of earlier reels
    // as well as to those beside it.
    if (collector && appearedPiggyCount > 0) {
        collector->SetVisual(Type::Etc1);
        ShowCollectEffect(*collector);
    }
    if (isLast) framePiggies->EndGoodSignal();
    // On the last reel the collecting sound takes the place of the landing one. Otherwise the
    // pitch climbs with each reel that brought piggies: 1.0 for the first, 1.2 for the third. The
    // reel count has to be raised before this.
    if (isLast && brings && (piggies > 0 || HasCollectPay()))
        SoundSystem::PlayEffect(sfxCollectAppeared);
    else if (piggies > 0)
        SoundSystem::PlayEffect(sfxPiggyAppeared, {.pitch = 0.9f + 0.1f * float(appearedPiggyReelCount)});
}

void SlotMachine1043::ShowCollectEffect(const Symbol& symbol) {
    engine::Pools& pools = engine::World::Get().pools;
    const engine::Ref<engine::Object> effect =
        pools.Take(*collectEffectReference, *collectEffectReference->Parent());
    effect->SetWorldPosition(symbol.GetObject().WorldPosition());
    effect->SetActive(true);
    // The effect goes back to its pool after its time, unless it no longer exists by then.
    After(collectEffectDuration, [effect] {
        if (effect) engine::World::Get().pools.Return(*effect);
    });
}

// --- States

Routine SlotMachine1043::EnterState() {
    reelGroup->OnStateStart.Add(this, &SlotMachine1043::OnReelSlowsDown);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1043::OnReelStops);
    FollowReelEffects();
    if (const auto jackpots = GetObject().GetBelow<BenefitJackpotHUD>())
        jackpots->onValueChanged.Add(this, [this](int32, bool isOpen, bool isFirst) {
            // The first report only tells the state at the start, so it neither clears the frame
            // nor plays the unlocking sound.
            if (isFirst) return;
            framePiggies->DisappearAll();  // a note tells of it just there
            if (isOpen) SoundSystem::PlayEffect(sfxUnlockJackpot);
        });
    // This path skips the base's EnterState and goes through the whole intro, which itself leads
    // to IdleState.
    if (Info().IsLinkRespinStart) {  // the player left right after the trigger
        co_await engine::NextFrame();
        co_return NextState("LinkRespinStartState");
    }
    // In the middle of the respins there is no intro: the board is set up at once, and the base's
    // EnterState follows after a second.
    if (Info().IsLinkRespin) {
        LinkRespinStart();
        co_await Seconds(1);
    } else {
        FillBlanks(*reelGroup, SYMBOL_BLANK);  // of respins that were over when the player left
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1043::IdleState() {
    framePiggies->PlayAutoFramePiggy();
    co_await SlotMachine::IdleState();
}

Routine SlotMachine1043::SpinStartState() {
    wasGoodSignalOpened = isSuperStackLongSpinning = false;
    appearedPiggyCount = appearedPiggyReelCount = 0;
    // The cells that spin must be set before the base starts the reels, as held piggies stay where
    // they are.
    if (CurrentReelMode() == ReelMode::LinkRespin) SetSpinReelIndex(linkFeature->SpinStart());
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1043::SpinStopState() {
    if (CurrentReelMode() == ReelMode::LinkRespin) linkFeature->SpinStop();
    if (CurrentReelMode() == ReelMode::Regular) {
        // Remembered beyond this state, because SpinEndState adds a pause after a spin that had a
        // signal.
        wasGoodSignalOpened = HasGoodSignal();
        if (wasGoodSignalOpened)
            co_await framePiggies->PlayGoodSignal(GoodSignalForceStop());
        else if (framePiggies->CanFakeGoodSignal())
            co_await framePiggies->PlayFakeGoodSignal();
    }
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1043::SpinEndState() {
    // Asked before StopLongSpin, while longSpin can still tell that it was running.
    const bool wasHeld = longSpin.Running() || wasGoodSignalOpened || isSuperStackLongSpinning;
    StopLongSpin();
    if (wasHeld) co_await WaitForSeconds(longSpinAfterDelay, false);
    // Turbo never waits for landing piggies. By default all other modes do; with
    // waitsForPiggiesInAutoSpinOnly set, a spin by hand doesn't wait either.
    const bool waits = CurrentPlayModeInProgress() != PlayMode::Turbo &&
                       (AutoSpin() || !rules.waitsForPiggiesInAutoSpinOnly);
    if (waits && appearedPiggyCount > 0) co_await engine::Until([this] { return !IsAnyPiggyAppearing(); });
    if (Info().IsLinkRespinStart) SoundSystem::PlayEffect(rules.sfxScatterHit);
    if (CurrentReelMode() == ReelMode::LinkRespin) co_await linkFeature->SpinEnd();
    if (CurrentReelMode() == ReelMode::Regular) {
        // Collecting goes first if both wins are there. Either state skips the base's SpinEndState
        // and goes on to GetStateBeforeEnd by itself.
        if (HasCollectPay()) co_return NextState("BaseCollectState");
        if (WinOf(kJackpotFeature)) co_return NextState("BaseJackpotState");
    }
    co_await SlotMachine::SpinEndState();
}

void SlotMachine1043::MarkCells(WinInfo& win, int64 cells) const {
    // Bit n of cells stands for cell n. A win that already has hit cells keeps them.
    if (win.paylineHitLength == 0)
        Info().GetSpinResult().SetHitSymbols(win, cells, reelGroup->Column(), reelGroup->mainSymbolsLength);
}

// Answers the cells that take part.
int64 SlotMachine1043::ShowCollected() {
    int64 cells = 0;
    // All symbols are dimmed first; done after the loop, this would dim those that take part as
    // well.
    MainMachine().GroupHelper().SetVisualAllSymbols(Type::Disable, 0, true);
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
        if (!symbol.isLink && !symbol.isExtra) return;
        symbol.SetVisual(symbol.isExtra ? Type::Hit : Type::Etc6);
        // Cells 0 and 7 together give 129. The 1 is widened before the shift, so that the mask has
        // room for 64 cells.
        cells |= int64(1) << cell;
    });
    SoundSystem::PlayEffect(sfxCollectMatched);
    return cells;
}

Routine SlotMachine1043::BaseCollectState() {
    co_await WaitForSeconds(collectMatchDelay, false);
    ShowDimPanel();
    // WinOf can't be null here, since SpinEndState enters this state only after HasCollectPay.
    // ShowCollected also changes the looks, and its mask is ready before MarkCells runs.
    MarkCells(*WinOf(kCollectFeature), ShowCollected());
    co_await WaitForSeconds(collectMatchDuration, false);
    // Jackpots are presented one at a time, each with the value of its own cell; number piggies
    // are passed over. The total is counted up only after the last of them.
    for (const int32 cell : Cells::Of(*reelGroup).Downwards()) {
        const engine::Ref<Symbol> symbol = SymbolOn(*reelGroup, cell);
        const PiggySymbolInfo* const info = FindPiggySymbolInfo(symbol->symbolID);
        if (!info || !info->IsJackpot()) continue;
        symbol->SetVisual(Type::Hit);
        SoundSystem::PlayEffect(sfxPiggyJackpotWin);
        co_await Seconds(collectJackpotDelay);
        co_await PresentJackpot(*this, info->jackpotGrade, ValueOfCell(cell));
    }
    co_await HitPiggy(true);
    NextState(GetStateBeforeEnd());
}

Routine SlotMachine1043::BaseJackpotState() {
    // Sets a bit for every cell: 15 cells give 32767. No single symbol brought this jackpot, so
    // the whole board takes part.
    MarkCells(*WinOf(kJackpotFeature), (int64(1) << Cells::Of(*reelGroup).Count()) - 1);
    co_await WaitForSeconds(jackpotHitStartDelayTime, false);
    co_await HitPiggy(true);
    NextState(GetStateBeforeEnd());
}

// --- Respins

Routine SlotMachine1043::LinkRespinScatterState() {
    co_await WaitForSeconds(linkHitStartDelayTime, true);
    co_await SlotMachine::LinkRespinScatterState();
}

Routine SlotMachine1043::LinkRespinStartState() {
    // One answer decides both the additional sound and the popup, so the two always agree.
    const bool isGrand = linkFeature->UI().HasGrandJackpotChance();
    ResetWinCoins();
    StopMusic(0.5f);
    SoundSystem::PlayEffect(sfxLinkIntro);
    if (isGrand) SoundSystem::PlayEffect(sfxLinkIntroJackpot, {.delay = 0.6f});
    // If the clip isn't found, the length passed on is 0.
    const SoundClip fanfare = SoundSystem::FindClip(sfxLinkIntro);
    AnnounceFeature(*this, "link", fanfare ? float(fanfare->Length()) : 0);
    co_await Announce(*this, {.popup = isGrand ? grandIntro : linkIntro, .isRare = true});
    // The board is swapped by a callback in the transition, not before it, so the base game stays
    // in view until then.
    co_await linkTransition->Play("In", 1.1f, [this] { LinkRespinStart(); });
    co_await linkFeature->ReadyToFirstSpin();
    NextState("IdleState");
}

Routine SlotMachine1043::LinkRespinEndState() {
    // The cells are counted first, then the whole win is shown without hitting symbols, and only
    // then does the transition bring back the reels.
    co_await linkFeature->ResultState();
    co_await HitPiggy(false);
    co_await WaitForSeconds(linkFeatureHitDelay, false);
    EndResultSkip();
    linkFeature->TransitionOutStart();
    SoundSystem::PlayEffect(sfxLinkOutro);
    co_await linkTransition->Play("Out", 1, [this] { LinkRespinEnd(); });
    co_await Seconds(linkFeatureEndDuration);
    HideDimPanel();
    MainMachine().GroupHelper().SetVisualAllSymbols(Type::Idle, 0, true);
    NextState(GetStateBeforeEnd());
}

// Serves both a fresh trigger and a player who returns. The board is read from the reels as they
// stand and handed to linkFeature, so they must already show the symbols to hold.
void SlotMachine1043::LinkRespinStart() {
    SetReelMode(ReelMode::LinkRespin);
    ShowFeature(*this, "");
    OnChangeLinkRespins.Raise(Info().LinkRespinCurrentCount, Info().LinkRespinRemainCount);
    linkFeature->LinkRespinStart(Board(*reelGroup));
}

void SlotMachine1043::LinkRespinEnd() {
    // The mode is worked out from the current info, so respins won within free spins can lead back
    // to those.
    SetReelMode(CalculateReelMode(Info().IsFreespin, Info().IsLinkRespin, Info().IsRespin));
    ResetSpinReelIndexAll();
    linkFeature->LinkRespinEnd();
    Info().UpdateNextReels();
    if (Info().IsReelChanged) DispatchReelStripChanged();
    // Blank cells belong to the respins only, so they are filled before the piggies left on the
    // reels are lit.
    FillBlanks(*reelGroup, SYMBOL_BLANK);
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isLink; });
    SoundSystem::PlayEffect(sfxLinkOutroSpring);
}

}  // namespace slots::machine1043
