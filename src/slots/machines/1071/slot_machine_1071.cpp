/*
 * Drives the machine's ordinary spins, the landing of its reels and the change to and from free
 * spins. As the reels slow down, isDpContinue carries the answer of one reel to the next: cans on
 * the first reel open the chain, and a reel without a picture to buy breaks it. SpinEndState then
 * has the bought pictures collected. The same states serve respins, where the chain starts open
 * because the first reel doesn't spin.
 */
#include "slots/machines/1071/slot_machine_1071.h"

#include <bit>

#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots::machine1071 {

using engine::Routine;

std::unique_ptr<SlotMachineInfo> SlotMachine1071::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    auto made = std::make_unique<SlotMachineInfo1071>(reelColumn, reelRow, orientation, winType);
    // A plain pointer to the object whose ownership goes to the caller. It gives access to the
    // members that the base type lacks, and is valid only as long as the owner keeps the object.
    info1071 = made.get();
    return made;
}

void SlotMachine1071::PostInitialize(const EnterData& enterData) {
    // The handlers are attached before the base initialisation, so that they also hear of symbols
    // which it may add.
    reelGroup->OnStateEnd.Add(this, &SlotMachine1071::OnReelStateEnd);
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        reelGroup->GetReel(reel)->OnSymbolAdded.Add(this, &SlotMachine1071::UpdateValue);
    SlotMachine::PostInitialize(enterData);
}

void SlotMachine1071::UpdateValue(Symbol& symbol, int32) {
    // A price of 0 or less leaves the symbol's text as it is.
    if (const int64 price = Price(symbol); price > 0) symbol.SetValue(std::to_string(price));
}

// Fast play doesn't wait for the paint to dry.
Routine SlotMachine1071::Wait(float seconds) {
    // Turbo cuts the time to a quarter, so a delay of 0.6 becomes 0.15 seconds.
    return WaitForSeconds(CurrentPlayModeInProgress() == PlayMode::Turbo ? seconds / 4 : seconds, true);
}

// Pots and prices are restored first, whatever the mode. A run in progress then gets its panel and
// shade from EnterRun, and the greeting is heard only outside both respins and free spins.
Routine SlotMachine1071::EnterState() {
    ShowPots();
    ShowPrices();
    if (Info().IsRespin) {
        EnterRun();
        co_await Wait(respinStartDelay);
    } else if (!info1071->InFreespins()) {
        SoundSystem::PlayEffect("slot_1071_hello");
    }
    co_await SlotMachine::EnterState();
}

// --- One spin

Routine SlotMachine1071::SpinStartState() {
    // In a respin no landing of the first reel would open the chain, so it starts open. Otherwise
    // it starts closed, and LandCans decides.
    isDpContinue = Info().IsRespin;  // the pots are there already
    if (Info().IsRespin) SoundSystem::PlayEffect("slot_1071_ring");
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1071::SpinUpdateState() {
    if (MayTease()) {
        co_await engine::Seconds(beforeMysteryDelay);
        const int64 tipped = info1071->IsInRun() ? info1071->Value(EXTRA_TRIGGER_POT) : NONE;
        // Pots that have already tipped over in this run are left out. If gold (2) has tipped, 7 &
        // ~2 leaves 5, which is blue and purple.
        AnimatePots(BLUE_GOLD_PURPLE_POT & ~tipped, "Mystery");
        characterContol->Play("Mystery");
        if (signalEffect) signalEffect->ForcePlayOnce(SignalPosition::Spin, 0);
        co_await WaitForSpinSignalEffect();
    }
    co_await SlotMachine::SpinUpdateState();
}

// Before something great, now and then.
bool SlotMachine1071::MayTease() const {
    const SlotMachineInfo& now = Info();
    const uint64_t pots = uint64_t(info1071->Value(EXTRA_TRIGGER_POT) & BLUE_GOLD_PURPLE_POT);
    const bool isOnItsOwn = !info1071->IsInRun() && !now.IsRespinEnd;
    const bool isBig = now.IsFreespinStart || now.IsExtraSpin || IsBigWin(now.GetSpinResult().WinCoinsHit);
    // More than one pot means at least two bits: a trigger of 3 qualifies, one of 4 doesn't. A big
    // result may be teased even within a run, but two pots count only outside it. The random
    // number comes last and is drawn only if all else allows a tease.
    return (isBig || (isOnItsOwn && std::popcount(pots) > 1)) &&
           CurrentPlayModeInProgress() == PlayMode::Normal && engine::RandomInteger(0, 100) <= mysteryPercent;
}

Routine SlotMachine1071::SpinStopState() {
    // The type is set anew for each spin, before the base routine stops the reels, so that the
    // choice of the last spin doesn't linger.
    jackpotReelEffect->SetType(JackpotSuspense());
    co_await SlotMachine::SpinStopState();
}

// The last reel can bring a jackpot if the first one has a can, and all between them have brought something.
ReelEffect::ReelEffectType SlotMachine1071::JackpotSuspense() const {
    const bool isFeature = info1071->InFreespins() || info1071->IsInRun();
    const bool isOpen = BringsCan() && GetReelIndexHitDirectPaySymbol() >= JACKPOT_SYMBOL_REEL_INDEX;
    return isFeature && isOpen ? ReelEffect::ReelEffectType::LAST : ReelEffect::ReelEffectType::NONE;
}

// Works on the slowdown, before the reel stands. The chain needs the reels to report from left to
// right: with a can on reel 0 and nothing on reel 1, a picture on reel 2 finds isDpContinue false
// and gets the unsold look.
void SlotMachine1071::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (state != ReelState::Slowdown) return;
    isDpContinue = reelIndex == COLLECT_SYMBOL_REEL_INDEX ? LandCans(reel) : LandPictures(reelIndex, reel);
}

// Every can sends its own paint to its pot, but the sound plays once however many there are. The
// answer opens or closes the chain for the reels that follow.
bool SlotMachine1071::LandCans(const BaseReel& reel) {
    bool any = false;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        const int32 pot = PotOf(symbol);
        if (pot < 0) continue;
        any = true;
        symbol.SetVisual(SymbolVisualType::Etc9);
        SendPot(pot, reel.GetMainSymbolWoldPosition(row));
    }
    if (any) SoundSystem::PlayEffect("slot_1071_can");
    return any;
}

// While this runs, isDpContinue still holds the answer of the reel before, because OnReelStateEnd
// assigns the new one only after the return. It decides between the landing look and the unsold
// one.
bool SlotMachine1071::LandPictures(int32 reelIndex, const BaseReel& reel) {
    bool any = false, hasSeal = false;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        Symbol& symbol = *reel.GetMainSymbol(row);
        const int32 id = std::atoi(symbol.symbolID.c_str());
        // An id that doesn't start with a number is read as 0 by atoi, and so is skipped as well.
        if (id < FIRST_JACKPOT_SYMBOL || id > LAST_DIRECT_PAY_SYMBOL) continue;
        any = true;
        hasSeal = hasSeal || symbol.isJackpot;
        if (isDpContinue)
            symbol.SetVisual(SymbolVisualType::Etc9);
        else
            symbol.SetVisual(UNSOLD.visualType, UNSOLD.index);
    }
    // Pictures behind a gap have changed their look by now, but make no sound and can't take up
    // the chain again.
    if (!any || !isDpContinue) return false;
    if (reelIndex == START_DP_REEL_INDEX) LookAtCans();
    if (hasSeal) SoundSystem::PlayEffect("slot_1071_wax");
    SoundSystem::PlayEffect("slot_1071_dab_" + std::to_string(reelIndex));
    return true;
}

// They have found a buyer's first picture.
void SlotMachine1071::LookAtCans() {
    const BaseReel& reel = *reelGroup->GetReel(COLLECT_SYMBOL_REEL_INDEX);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (Symbol& symbol = *reel.GetMainSymbol(row); PotOf(symbol) >= 0)
            symbol.SetVisual(SymbolVisualType::Etc4);
}

Routine SlotMachine1071::SpinEndState() {
    co_await SlotMachine::SpinEndState();
    // The purchase waits until the base routine is through with the reels. The result that ends a
    // run has nothing collected here; its sum is presented by RespinEndState.
    if (!Info().IsRespinEnd) co_await CollectFeatureRoutine();
}

Routine SlotMachine1071::HitBigwinState() {
    characterContol->Play("HitBig");
    co_await SlotMachine::HitBigwinState();
    // The base routine has finished the celebration, so the character returns to the pose of the
    // current mode.
    characterContol->Play(Info().IsRespin ? "Respin" : "Idle");
}

// The jackpots have been presented, and join the rest of the win.
Routine SlotMachine1071::ResultEndState() {
    const SpinResult& result = Info().GetSpinResult();
    if (result.WinCoinsFeature > 0)
        co_await CountWin(WinGrade::None, result.WinCoinsTotal, Info().TotalWinCoins);
    co_await SlotMachine::ResultEndState();
}

// --- Free spins, behind a curtain of paint

Routine SlotMachine1071::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    co_await SlotMachine::OpenFreespinPopup(std::move(name), freeSpinCount);
    SoundSystem::PlayEffect("slot_1071_curtain");
    // The popup is awaited first. The reel mode changes in the callback, at the moment the curtain
    // chooses, and not before it starts to move.
    co_await curtain->Play("In", freeStartTransitionDuration, [this] { SetReelMode(ReelMode::Free); });
}

Routine SlotMachine1071::LeaveFreespins() {
    SoundSystem::PlayEffect("slot_1071_curtain");
    co_await curtain->Play("Out", freeEndTransitionDuration, [this] {
        // A plain callback can't await, so the base routine is started as one of its own. What
        // LeaveFreespins waits for is the curtain.
        Start(SlotMachine::LeaveFreespins());
        ShowPots();
    });
}

void SlotMachine1071::OnReelModeChanged(ReelMode mode) {
    // Each respin mode has a frame of its own, depending on where the run began. A mode not named
    // here gets the normal frame.
    frameControl->Play(mode == ReelMode::RespinOnRegular ? "Normal_Respin"
                       : mode == ReelMode::RespinOnFree  ? "Free_Respin"
                       : mode == ReelMode::Free          ? "Free"
                                                         : "Normal");
    // In free spins the pots stand ready, and come back to that after each move.
    for (const auto& pot : potList)
        pot->GetObject().Get<engine::Animator>()->SetBool(
            "Free", mode == ReelMode::Free || mode == ReelMode::RespinOnFree);
}

}  // namespace slots::machine1071
