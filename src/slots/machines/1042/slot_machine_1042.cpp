/*
 * Steers the link respins, jackpots, free spin popups, pot and gauge of one slot machine by adding
 * steps around the states of the base SlotMachine. A new link passes through
 * LinkRespinScatterState, which decides whether it is a super link, then LinkRespinStartState and
 * LinkStart, and closes with LinkRespinEndState and LinkEnd. In between, the spin states call on
 * linkFeature as long as the reel mode is LinkRespin, so that mode has to be set before the first
 * respin. Coins won on the way come back through OnDispatchGetCoinToLinkResult. Pot and gauge keep
 * no count of their own here but follow the extras of the current info.
 */
#include "slots/machines/1042/slot_machine_1042.h"

#include "engine/anim/tween.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/feature_popup.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/announce.h"
#include "slots/kit/feature_look.h"
#include "slots/kit/fill_blanks.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1042 {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

// Places in the extras of the current info, which ExtrasReader looks up.
constexpr Extra kPotStep{.index = 0}, kGaugeCount{.index = 1};
constexpr int32 MAX_GAUGE_COUNT = 10, REEL_INDEX_LAST = 4;
constexpr char SYMBOL_SCATTER[] = "12", WILD_SYMBOL_ID[] = "13", SYMBOL_BLANK[] = "100";

// --- Pot and gauge

void SlotMachine1042::SetBonus() {
    const ExtrasReader extras(Info().extras);
    pot->Show(int32(extras.Get(kPotStep)));
    bonusGauge->Set(int32(extras.Get(kGaugeCount)));
}

void SlotMachine1042::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel&) {
    if (state != ReelState::Slowdown) return;
    // The callback reads the extras when it is called, not when the trail sets out.
    const int32 sent = SendSymbols(*reelGroup, reelIndex, {WILD_SYMBOL_ID}, *wildTrails, pot->Target(), {},
                                   [this] { UpdatePotCoin(); });
    // One sound for the reel, however many wilds it sends.
    if (sent > 0) SoundSystem::PlayEffect("slot_1042_rustle");
}

// A link that starts keeps it as it is.
void SlotMachine1042::UpdatePotCoin() {
    pot->Arrive(Info().IsLinkRespinStart ? 0 : int32(ExtrasReader(Info().extras).Get(kPotStep)));
}

// A link begins: the pot lights one more lamp.
Routine SlotMachine1042::OnPotLink(int32 bonusCount) {
    // The gauge waits until the pot has fired, and the pot rests only after the new lamp is set.
    co_await pot->Fire();
    bonusGauge->Set(bonusCount, false);
    pot->Rest();
}

// After a super link the lamps begin anew, one by one.
Routine SlotMachine1042::GaugeUIRecharging() {
    const int32 count = int32(ExtrasReader(Info().extras).Get(kGaugeCount));
    // The flag is read and cleared in one step, so the slow recharging happens once for each super
    // link. After an ordinary link only SetBonus below runs.
    if (std::exchange(isSuperBonus, false)) {
        bonusGauge->Set(0);
        co_await bonusGauge->LightUp(count, gaugeResetEachTime);
    }
    SetBonus();
}

// --- A spin

Routine SlotMachine1042::EnterState() {
    // This reference isn't among the exposed fields. It has to be fetched before any state that
    // uses the feature.
    linkFeature = GetObject().Get<LinkFeature1042>();
    linkFeature->Setup(*this);
    linkFeature->onDispatchGetCoin.Add(this, &SlotMachine1042::OnDispatchGetCoinToLinkResult);
    reelGroup->OnStateEnd.Add(this, &SlotMachine1042::OnReelStateEnd);
    SoundSystem::PlayEffect("slot_1042_giggle");
    SetBonus();
    GlintJackpots();
    // The flag isn't stored between visits, so a link under way gets it back from the lamps: ten
    // lit means a super link. SetBonus above must have set the gauge first.
    isSuperBonus = Info().IsLinkRespin && bonusGauge->Lit() == MAX_GAUGE_COUNT;
    // This path leaves before the base state runs, and lets LinkRespinStartState show the popup
    // and set up the board.
    if (Info().IsLinkRespinStart) {  // the player left right after the trigger
        co_await engine::NextFrame();
        co_return NextState("LinkRespinStartState");
    }
    if (Info().IsLinkRespin) {
        // False, because the link is resumed and doesn't begin. Reel mode and board are in place
        // before the base state goes on.
        LinkStart(false);
        co_await Seconds(playStartDelayTime);
    } else {
        FillBlanks(*reelGroup, SYMBOL_BLANK);  // of a link that was over when the player left
    }
    co_await SlotMachine::EnterState();
}

Routine SlotMachine1042::SpinStartState() {
    // The feature chooses what spins, and this must be set before the base state starts the reels.
    if (CurrentReelMode() == ReelMode::LinkRespin) SetSpinReelIndex(linkFeature->SpinStart());
    co_await SlotMachine::SpinStartState();
}

Routine SlotMachine1042::SpinStopState() {
    if (CurrentReelMode() == ReelMode::LinkRespin) linkFeature->SpinStop();
    co_await SlotMachine::SpinStopState();
}

Routine SlotMachine1042::SpinEndState() {
    // Within a link the feature finishes its own show first. Otherwise a wild on the last reel
    // earns a short wait, as its trail set out after those of the other reels.
    if (CurrentReelMode() == ReelMode::LinkRespin)
        co_await linkFeature->SpinEnd();
    else if (CurrentPlayModeInProgress() != PlayMode::Turbo &&
             reelGroup->GetReel(REEL_INDEX_LAST)->ContainsMainSymbol(WILD_SYMBOL_ID, false))
        co_await WaitForSeconds(wildTrailDelayTime, false);
    co_await SlotMachine::SpinEndState();
}

// --- Jackpots

Routine SlotMachine1042::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    return PresentJackpot(*this, jackpotGrade, winCoins);
}

// In a feature they stand still until one is presented.
void SlotMachine1042::DispatchChangeJackpotCoins(const std::vector<int64>& jackpots) {
    if (CurrentReelMode() == ReelMode::Regular) SlotMachine::DispatchChangeJackpotCoins(jackpots);
}

void SlotMachine1042::UpdateJackpotCoins() {
    if (CurrentReelMode() == ReelMode::Regular) SlotMachine::UpdateJackpotCoins();
}

// Now and then a glint runs over them, from the highest down.
void SlotMachine1042::GlintJackpots() {
    const Ref<JackpotHUD> jackpots = GetObject().GetBelow<JackpotHUD>();
    // Without a HUD the condition fails at once and nothing is started.
    for (int32 i = 0; jackpots && i < jackpots->Count(); ++i) {
        engine::Object& amount = jackpots->GetJackpotText(i)->GetObject();
        // Each amount starts 0.14 seconds after the one above it, and the last wait is shorter by
        // the same time. So all loops are equally long and the wave keeps its order: amount 2
        // waits 0.28, moves for 0.53 and waits 4.72 with the default duration, 5.53 in all, just
        // as amount 0 does.
        const double before = 0.14 * double(i);
        engine::Sequence()
            .Wait(before)
            .Then(amount, engine::Tween::Scale(1.16f), {.seconds = 0.18, .ease = engine::Ease::OutQuad})
            .Then(amount, engine::Tween::Scale(1), {.seconds = 0.35, .ease = engine::Ease::InOutSine})
            .Wait(double(idleLoopDuration) - before)
            .Start(*jackpots, {.loops = engine::TweenOptions::kEndless});
    }
}

// --- Free spins

// Where nobody presses, the total can still be read.
Routine SlotMachine1042::FreespinEndState() {
    co_await SlotMachine::FreespinEndState();
    if (ClosesByItself()) co_await Seconds(freespinEndDelayTime);
}

Routine SlotMachine1042::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    // The trails set out and are awaited, so the popup doesn't open over symbols that still fly.
    OnScatterTrail();
    co_await scatterTrails->WaitForAll();
    co_await SlotMachine::OpenFreespinPopup(std::move(name), freeSpinCount);
}

// The carousels ride to the middle.
void SlotMachine1042::OnScatterTrail() {
    // Reel 2 is the middle one of reels 0 to 4.
    const engine::Vec2 middle = reelGroup->GetReel(2)->GetMainSymbolWoldPosition(1);
    for (int32 reel = 0; reel < reelGroup->Column(); ++reel)
        SendSymbols(*reelGroup, reel, {SYMBOL_SCATTER}, *scatterTrails, middle);
}

// --- The link

Routine SlotMachine1042::LinkRespinScatterState() {
    const int32 count = int32(ExtrasReader(Info().extras).Get(kGaugeCount));
    // Set before the base state and the popup, since LinkRespinStartState chooses its announcement
    // and popup by it.
    isSuperBonus = count == MAX_GAUGE_COUNT;
    // Started and not awaited, so the pot fires while the base state plays its own part.
    Start(OnPotLink(count));
    co_await SlotMachine::LinkRespinScatterState();
}

Routine SlotMachine1042::LinkRespinStartState() {
    ResetWinCoins();
    StopMusic(0.5f);
    co_await WaitForCheckAutoPlayForFeatureStart();
    AnnounceFeature(*this, isSuperBonus ? "super" : "link");
    co_await Announce(*this,
                      {.popup = isSuperBonus ? "SuperLinkPopup1042" : "LinkPopup1042", .isRare = true});
    // The change to the link is handed to the transition as a callback. The merge further down
    // works on the feature that LinkStart has initialized.
    co_await linkTransition->Play("In", 1.1f, [this] { LinkStart(true); });
    co_await Seconds(playStartDelayTime);
    co_await linkFeature->SetSuperBonusMerge();
    NextState("IdleState");
}

// Serves a new link (true) and one that is resumed on entering (false). From here on the spin
// states and the jackpot overrides see the LinkRespin mode.
void SlotMachine1042::LinkStart(bool begins) {
    SetReelMode(ReelMode::LinkRespin);
    ShowFeature(*this, isSuperBonus ? "super" : "");
    OnChangeLinkRespins.Raise(Info().LinkRespinCurrentCount, Info().LinkRespinRemainCount);
    linkFeature->Initialize(Board(*reelGroup), isSuperBonus, begins);
}

void SlotMachine1042::OnDispatchGetCoinToLinkResult(int64 winCoin) {
    constexpr float kCounting = 0.4f;
    // The total already holds the whole win of the feature, so that is taken off first. With a
    // total of 1500 and a feature win of 600, it starts at 900; after payments of 200 and 100 the
    // bar shows a win of 300 and a total of 1200.
    const int64 before = Info().TotalWinCoins - Info().GetSpinResult().WinCoinsFeature;
    linkTotalWinCoins = SlotMachineUtils::Add(linkTotalWinCoins, winCoin);
    DispatchWinCoins(linkTotalWinCoins, kCounting, WinGrade::None);
    DispatchTotalWinCoins(SlotMachineUtils::Add(before, linkTotalWinCoins), kCounting);
}

// What the piñatas have paid is in the bar already.
Routine SlotMachine1042::LinkRespinEndState() {
    linkTotalWinCoins = 0;
    co_await linkFeature->OnResult();
    const int64 win = Info().GetSpinResult().WinCoinsFeature, total = Info().TotalWinCoins;
    co_await HitByGrade(win, total, false, false);
    // Sent once more with a counting time of 0, so the bar ends on the exact numbers of the
    // result.
    DispatchWinCoins(win, 0, WinGrade::None);
    DispatchTotalWinCoins(total, 0);
    EndResultSkip();
    co_await linkTransition->Play("Out", 1, [this] { LinkEnd(); });
    // The popup isn't awaited; linkEndAfterTime alone decides when the machine goes on.
    Start(Announce<FeaturePopup>({.popup = "LinkEndPopup1042", .background = 0, .isRare = true},
                                 [](FeaturePopup& popup) { popup.Initialize(true, false); }));
    co_await Seconds(linkEndAfterTime);
    // LinkEnd leaves isSuperBonus alone, because it is still needed here.
    co_await GaugeUIRecharging();
    MainMachine().GroupHelper().SetVisualAllSymbols(SymbolVisualType::Idle, 0, true);
    NextState(GetStateBeforeEnd());
}

// The last free spin is still one of them.
void SlotMachine1042::LinkEnd() {
    SetReelMode(CalculateReelMode(Info().IsFreespin || Info().IsFreespinEnd, false, Info().IsRespin));
    ShowFeature(*this, "");
    // Undoes the choice that SpinStartState made for the respins.
    ResetSpinReelIndexAll();
    linkFeature->LinkEnd();
    Info().UpdateNextReels();
    if (Info().IsReelChanged) DispatchReelStripChanged();
    HideDimPanel();
    FillBlanks(*reelGroup, SYMBOL_BLANK);
    LightSymbols(*reelGroup, [](const Symbol& symbol) { return symbol.isLink; });
}

}  // namespace slots::machine1042
