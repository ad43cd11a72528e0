#include "slots/machines/1057/slot_machine_1057.h"

#include "slots/framework/bar/cabinet.h"
#include "slots/framework/base/sound/win_sound_player.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/signal_effect.h"
#include "slots/kit/announce.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1057 {

using engine::Routine;

constexpr char CUSTOM_POPUP_FREESPIN[] = "Popup_Freespin1057", CUSTOM_POPUP_LINK[] = "Popup_Link1057";

void SlotMachine1057::SetupPopups() {
    SlotMachine::SetupPopups();
    for (const char* name : {CUSTOM_POPUP_FREESPIN, CUSTOM_POPUP_LINK})
        PopupSystem::Get()->AddCache<FreeSpinPopup>(name);
}

// --- What the player and the host do

void SlotMachine1057::StartSpin() {
    if (CurrentState() == "LinkFeatureStartState")
        linkFeature->SkipSpin();
    else
        SlotMachine::StartSpin();
}

void SlotMachine1057::StopSpin(const SpinData& spinData) {
    SlotMachine::StopSpin(spinData);
    linkFeature->coins.Read(Info());
    CacheLinkJackpotCoins();
}

// Until a jackpot is collected, the strip shows what is being won.
void SlotMachine1057::CacheLinkJackpotCoins() {
    if (!linkFeature->coins.HasJackpot()) return;
    std::vector<int64> shown = Info().GetSuggestFinalJackpotCoins();
    for (const LinkCoin& coin : linkFeature->coins.All()) KeepJackpot(shown, coin.jackpot, coin.coins);
    DispatchChangeJackpotCoins(shown);
}

// --- A spin

Routine SlotMachine1057::EnterState() {
    linkFeature = GetObject().Get<LinkFeature1057>();
    linkFeature->Setup(*this);
    reelEffect->SetExternalJudgeEffectSuccess(
        [this](const ActivatedEffect& effect) { return JudgeReelEffectSuccess(effect); });
    SetUpGoodSignal();
    reelGroup->OnStateEnd.Add(this, &SlotMachine1057::OnReelSlowsDown);
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        reelGroup->GetReelInfo(reel).intervals[size_t(IntervalType::Extra1)].stop = firstFreeSpinStopInterval;
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    SoundSystem::PlayEffect("slot_1057_thunder");
    if (Info().IsFreespin) co_await transition->Play("In", freeTransitionInDuration, [this] { SetLook(); });
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1057::SpinStartState() {
    hasGoodSignal = false;
    linkFeature->coins.Clear();
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    const bool isFirstFreeSpin = Info().IsFreespin && Info().FreespinCurrentCount == 0;
    reelGroup->intervalType = isFirstFreeSpin ? IntervalType::Extra1 : IntervalType::Default;
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1057::SpinStopState() {
    linkFeature->coins.Decorate(*reelGroup, GetCurrentTotalBet());
    linkFeature->coins.SetStopValues(*reelGroup, Info().GetSpinResult());
    co_await SlotMachine::SpinStopState();
}

void SlotMachine1057::OnReelSlowsDown(int32 reelIndex, ReelState state, BaseReel&) {
    if (state != ReelState::Slowdown) return;
    bool any = false, anyJackpot = false;
    for (const LinkCoin& coin : linkFeature->coins.All()) {
        if (coin.respin != 0 || Cells::Of(*reelGroup).Column(coin.cell) != reelIndex) continue;
        any = true;
        anyJackpot = anyJackpot || coin.IsJackpot();
    }
    if (any) SoundSystem::PlayEffect(anyJackpot ? "slot_scatter" : "slot_held");
}

// The suspense on a reel ends well if it brought its symbol, and the feature comes.
bool SlotMachine1057::JudgeReelEffectSuccess(const ActivatedEffect& effect) const {
    if (!reelEffect->HasTriggerSymbol(effect)) return false;
    const bool forCoins = effect.PresetIndex == 1, isLast = effect.ReelIndex + 1 == reelGroup->Column();
    return forCoins ? !isLast || Info().GetSpinResult().WinCoinsFeature > 0 : Info().IsFreespinStart;
}

// The layout's signal announces free spins and big wins; here also the link.
void SlotMachine1057::SetUpGoodSignal() {
    const auto signal = signalEffect ? signalEffect->GetItem(SignalPosition::Spin, "good") : nullptr;
    if (signal) signal->OnSignalStart.Add(this, [this] { hasGoodSignal = true; });
    const auto item = signal ? signal->GetObject().Get<SpinSignalItem>() : nullptr;
    for (size_t i = 0; item && i < item->conditions.size(); ++i)
        if (item->conditions[i].condition == SpinCondition::None)
            item->conditions[i].customConditions = {[this](CustomConditionStatus& status) {
                if (Info().GetSpinResult().WinCoinsFeature <= 0) status.Failure();
            }};
}

Routine SlotMachine1057::WaitForSpinSignalEffect() {
    co_await SlotMachine::WaitForSpinSignalEffect();
    if (hasGoodSignal && goodSignalForceStop) ForceStop();
}

// --- Wins

Routine SlotMachine1057::ResultStartState() {
    if (CurrentPlayModeInProgress() != PlayMode::Turbo)
        co_await HitFirst(&Symbol::isWild, "slot_1057_thunder");
    co_await SlotMachine::ResultStartState();
}

Routine SlotMachine1057::HitNormalState() {
    co_await HitFirst(&Symbol::isScatter, "");
    co_await SlotMachine::HitNormalState();
}

Routine SlotMachine1057::HitFirst(bool Symbol::*kind, const char* sound) {
    bool found = false;
    const std::vector<std::vector<int32>> rows = HitPositions(0);
    for (size_t reel = 0; reel < rows.size(); ++reel)
        for (const int32 row : rows[reel]) {
            const engine::Ref<Symbol> symbol = reelGroup->GetReel(int32(reel))->GetMainSymbol(row);
            if (!symbol || !((*symbol).*kind)) continue;
            symbol->SetVisual(SymbolVisualType::Hit);
            found = true;
        }
    if (!found) co_return;
    SoundSystem::PlayEffect(sound);
    co_await WaitForSeconds(waitAnimationTime, false);
}

std::string SlotMachine1057::GetStateBeforeEnd() {
    const LinkCoins& coins = linkFeature->coins;
    const std::string feature =
        coins.Grand() && !coins.HasRespins() ? "BaseGradeJackpotState" : "LinkFeatureStartState";
    const bool isDue = Info().GetSpinResult().WinCoinsFeature > 0 && !IsStateExecuted(feature);
    return isDue ? feature : SlotMachine::GetStateBeforeEnd();
}

// --- Free spins

void SlotMachine1057::OnReelModeChanged(ReelMode mode) {
    if (winSoundPlayer) winSoundPlayer->SelectJukeBox(mode == ReelMode::Free ? 1 : 0);
}

void SlotMachine1057::SetLook() {
    const engine::Ref<Cabinet> cabinet = GetObject().GetBelow<Cabinet>();
    if (cabinet) cabinet->SetSky(Info().IsFreespin || Info().IsFreespinEnd ? "violet" : "");
}

Routine SlotMachine1057::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    co_await transition->Play("In", freeTransitionInDuration, [this] { SetLook(); });
}

Routine SlotMachine1057::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    return SlotMachine::OpenFreespinPopup(name.empty() ? CUSTOM_POPUP_FREESPIN : name, freeSpinCount);
}

Routine SlotMachine1057::LeaveFreespins() {
    co_await transition->Play("Out", freeTransitionOutDuration, [this] {
        Start(SlotMachine::LeaveFreespins());
        GetObject().GetBelow<Cabinet>()->SetSky("");
    });
}

// --- The grand jackpot without a link

Routine SlotMachine1057::BaseGradeJackpotState() {
    co_await WaitForSeconds(baseGradeJackpotStateDelay, true);
    StopRepeatWinningLines(true);
    co_await linkFeature->CollectGrandJackpot(false);
    for (const int32 cell : Cells::Of(*reelGroup).Downwards())
        if (const LinkCoin* coin = linkFeature->coins.On(cell))
            co_await linkFeature->CollectLinkSymbol(*coin, SymbolOn(*reelGroup, cell));
    NextState("BaseGradeJackpotEndState");
}

Routine SlotMachine1057::BaseGradeJackpotEndState() {
    const int64 win = Info().GetSpinResult().WinCoinsFeature;
    HitAllLinkSymbols();
    co_await linkFeature->HitAllCoins({});
    co_await HitJackpot(0, win, Info().TotalWinCoins, false, false);
    co_await CountWin(WinGrade::None, win, Info().TotalWinCoins);
    linkFeature->CloseTotal();
    NextState(GetStateBeforeEnd());
}

// --- The link

void SlotMachine1057::HitAllLinkSymbols() {
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isLink; });
}

Routine SlotMachine1057::LinkFeatureStartState() {
    if (Info().GetSpinResult().WinCoinsHit < 1)
        co_await WaitForSeconds(linkFeatureStartDelayWithoutHit, true);
    StopRepeatWinningLines(true);
    MainMachine().ClearLines();
    SoundSystem::Get()->StopBGM(0.3f);
    HitAllLinkSymbols();
    SoundSystem::PlayEffect("slot_scatter");
    co_await WaitForSeconds(linkFeatureHitDuration, true);
    co_await WaitForCheckAutoPlayForFeatureStart();
    co_await Announce(*this, {.popup = CUSTOM_POPUP_LINK, .untilClosing = true}, linkFeature->Respins());
    co_await WaitForSeconds(linkTransitionDelay, true);
    co_await transition->Play("In", linkTransitionInDuration, [this] {
        OnUseSpinUI.Raise(true);
        GetObject().GetBelow<Cabinet>()->SetSky("night");
        linkFeature->InitState(Board(*reelGroup));
    });
    bgmLink->Play();
    co_await linkFeature->GameState();
    co_await linkFeature->ResultState();
    SoundSystem::Get()->StopBGM(0.5f);
    NextState("LinkFeatureEndState");
}

Routine SlotMachine1057::LinkFeatureEndState() {
    const int64 win = Info().GetSpinResult().WinCoinsFeature, total = Info().TotalWinCoins;
    const WinGrade grade = SlotMachineUtils::GetWinGrade(win, GetCurrentTotalBet());
    if (IsBigWin(grade)) co_await HitByGrade(win, total, false, false);
    co_await WaitForSeconds(linkFeatureEndDelay, false);
    if (IsBigWin(grade))
        co_await CountWin(grade, win, total);
    else
        co_await HitByGrade(win, total, true, false);
    OnUseSpinUI.Raise(false);
    co_await transition->Play("Out", linkTransitionOutDuration, [this] {
        linkFeature->ExitState();
        linkFeature->CloseTotal();
        SetLook();
        HideDimPanel();
        HitAllLinkSymbols();
    });
    NextState(GetStateBeforeEnd());
}

}  // namespace slots::machine1057
