/*
 * Runs a coin link machine whose free spins lay one big reel over the middle reels and keep both
 * in step. The middle reel below is the guide: its start of slowing down stops the big reel, and
 * its second row names the big symbol once all is still. While a spin is stopping, the spin's
 * result names it instead. A coin there, or enough coins outside free spins, leads into the link,
 * where the grid takes the big reel's place until the link's look is switched off.
 */
#include "slots/machines/1023/slot_machine_1023.h"

#include "engine/anim/tween.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1023 {

using engine::Ease;
using engine::Routine;
using engine::Tween;

// The coin as reels show it, the one drawn over the three joined cells of the link, and the symbol
// that hides the big coin's copies beside it.
constexpr char coinSymbolID[] = "10", tallCoinSymbolID[] = "13", otherSymbolID[] = "6";
constexpr char bigReel_stop_sound[] = "slot_1023_stomp", bigSymbol_appear_sound[] = "slot_1023_tuba",
               scatter_appear_sound[] = "slot_scatter", wild_win_sound[] = "slot_1023_trumpet";
// The middle one of five reels, and how many coins start a link outside free spins.
constexpr int32 FIXED_REEL_INDEX = 2, LINK_START_COUNT = 6;
// In the link, the big coin covers the middle column, which is as wide as it then. Its picture begins at the
// lowest of its cells.
constexpr int32 kTop = 2, kMiddle = 7, kFoot = 12, kMostBesideBig = 6;

// --- The big symbol

std::string SlotMachine1023::BigID() const {
    return reelGroup->GetReel(FIXED_REEL_INDEX)->GetMainSymbol(1)->symbolID;
}
// Falls back to what the reel shows if the result has no second row for the middle reel.
std::string SlotMachine1023::ResultBigID() const {
    const auto columns = MainMachine().Columns(Info().GetSyms());
    const bool isThere = columns.size() > FIXED_REEL_INDEX && columns[FIXED_REEL_INDEX].size() > 1;
    return isThere ? columns[FIXED_REEL_INDEX][1] : BigID();
}
Symbol& SlotMachine1023::Big() const { return *bigReel->Group().GetReel(0)->GetMainSymbol(0); }

void SlotMachine1023::ShowBigReel(bool on) {
    // EnterState comes here before the base class has entered, so the reels may have no symbols
    // yet to read an id from.
    const bool isReady = reelGroup->GetReel(FIXED_REEL_INDEX)->IsInitialize();
    // Fades in only if it was hidden. A second call with the same mode must not make a standing
    // big symbol blink.
    const bool appears = on && !bigPlace->Active();
    bigPlace->SetActive(on);
    if (appears) {
        FadeBigReel(0, 0);
        FadeBigReel(1, fadeReelTime);
    }
    if (on && isReady) ShowBig();
}

void SlotMachine1023::FadeBigReel(float alpha, float time) {
    Animate(*bigPlace, Tween::Fade(alpha), {.seconds = time});
}

void SlotMachine1023::ShowBig() {
    bigReel->Show({BigID()});
    ShowBigValue();
}

void SlotMachine1023::ShowBigValue() {
    // ReadCoins has moved the big coin's entry to its lowest cell, so it is looked up there.
    // Without an entry the symbol keeps the text it has.
    const LinkCoin* coin = Big().symbolID == coinSymbolID ? linkFeature->coins.On(kFoot) : nullptr;
    if (coin) Big().SetValue(coin->text);
}

// Between the outer ones, while those below it stop unseen.
void SlotMachine1023::StopBigReel() {
    // Called from the slowdown event and again from SpinStopState, so it must bear a second call.
    // It also does nothing when the big reel never began, as in turbo play.
    if (!bigReel->Group().IsBusy() || bigStop.Running()) return;
    bigReel->Group().GetReel(0)->timeRate = reelGroup->GetReel(0)->timeRate;  // it hurries as they do
    // The covered reel may still be slowing down, so the id comes from the spin's result and not
    // from its symbols.
    IdList result{ResultBigID()};
    bigStop.Restart(*this, bigReel->Stop(std::move(result)));
}

// As it lands, its neighbours lean away.
void SlotMachine1023::OnBigReelStateEnd(int32, ReelState state, BaseReel&) {
    // The end of slowing down is the landing; the ends of other states are of no interest.
    if (state != ReelState::Slowdown) return;
    constexpr float kLean = 18;
    const bool isCoin = Big().symbolID == coinSymbolID;
    ShowBigValue();
    SoundSystem::PlayEffect(bigReel_stop_sound);
    if (isCoin || Big().isScatter)
        SoundSystem::PlayEffect(isCoin ? bigSymbol_appear_sound : scatter_appear_sound);
    ShakeHelper::Shake("stomp");
    // Only the first and the last reel lean, in opposite directions. Those between them lie under
    // the big symbol.
    for (const int32 reel : {0, reelGroup->Column() - 1})
        for (int32 row = 0; row < reelGroup->Row(); ++row) {
            Symbol& symbol = *reelGroup->GetReel(reel)->GetMainSymbol(row);
            engine::Sequence()
                .Then(symbol, Tween::Rotation(reel == 0 ? kLean : -kLean),
                      {.seconds = 0.12, .ease = Ease::OutQuad})
                .Then(symbol, Tween::Rotation(0), {.seconds = 0.5, .ease = Ease::OutBack})
                .Start(symbol);
        }
}

// The reels below the big one would tell too early what it brings.
void SlotMachine1023::OnReelModeChanged(ReelMode mode) {
    const bool free = mode == ReelMode::Free;
    ShowBigReel(free);
    for (int32 preset = 0; preset < reelEffect->PresetCount(); ++preset)
        free ? reelEffect->Disable(preset) : reelEffect->Enable(preset);
}

// What coins show that only rush by: so many bets, or a jackpot.
void SlotMachine1023::ReelStripJumpToStartIndex(const EnterData& enterData) {
    // The numbers add up to 430, so they are shares and not percentages.
    GetObject().Get<CoinLink>()->coins.chances = {
        {55, "1"},    {50, "2"},  {50, "3"},  {45, "4"},  {40, "5"},  {35, "6"},     {30, "7"},    {25, "8"},
        {20, "mini"}, {15, "13"}, {15, "15"}, {15, "20"}, {15, "25"}, {10, "minor"}, {10, "major"}};
    CoinLinkMachine::ReelStripJumpToStartIndex(enterData);
}

Routine SlotMachine1023::EnterState() {
    // For a player who comes back amid free spins, the big reel stands there at once. On the spin
    // that starts them it stays hidden until the reel mode changes.
    ShowBigReel(Info().IsFreespin && !Info().IsFreespinStart);
    bigReel->Group().OnStateEnd.Add(this, &SlotMachine1023::OnBigReelStateEnd);
    // Subscribed before the base state is awaited, so that no slowdown during it is missed.
    reelGroup->OnStateStart.Add(this, [this](int32 reelIndex, ReelState state, BaseReel&) {
        if (IsBig() && reelIndex == FIXED_REEL_INDEX && state == ReelState::Slowdown) StopBigReel();
    });
    MoveJackpotHUD();
    co_await CoinLinkMachine::EnterState();
}

// The jackpots hang there, and sway now and then.
void SlotMachine1023::MoveJackpotHUD() {
    const engine::Ref<JackpotHUD> jackpots = GetObject().GetBelow<JackpotHUD>();
    for (int32 i = 0; jackpots && i < jackpots->Count(); ++i) {
        engine::Object& plate = jackpots->GetJackpotItem(i)->GetObject();
        // Neighbouring plates start to opposite sides. With the default times a round takes three
        // moves of 0.6 seconds and a rest of 3, so 4.8 seconds.
        const float side = i % 2 == 0 ? 1.8f : -1.8f;
        engine::Sequence()
            .Then(plate, Tween::Rotation(side), {.seconds = bindHUDmoveTime, .ease = Ease::InOutSine})
            .Then(plate, Tween::Rotation(-side), {.seconds = bindHUDmoveTime, .ease = Ease::InOutSine})
            .Then(plate, Tween::Rotation(0), {.seconds = bindHUDmoveTime, .ease = Ease::InOutSine})
            .Wait(bindHUDwaitTime)
            .Start(*jackpots, {.loops = engine::TweenOptions::kEndless});
    }
}

Routine SlotMachine1023::IdleState() {
    reelGroup->intervalType = IsBig() ? IntervalType::Extra1 : IntervalType::Default;
    // Takes back the Hit or Disable look that HitState has given it.
    if (IsBig()) Big().SetVisual(SymbolVisualType::Idle);
    co_await CoinLinkMachine::IdleState();
}

Routine SlotMachine1023::SpinStartState() {
    // In turbo play the big reel doesn't spin at all. StopBigReel then finds it idle, and ShowBig
    // in SpinStopState swaps the symbol.
    if (IsBig() && CurrentPlayModeInProgress() != PlayMode::Turbo) bigReel->Begin();
    co_await CoinLinkMachine::SpinStartState();
}

Routine SlotMachine1023::SpinStopState() {
    co_await CoinLinkMachine::SpinStopState();
    if (!IsBig()) co_return;
    // Starts the stop if the slowdown event hasn't. The state may not end before the big reel has
    // landed, or the hits would be shown on a moving symbol.
    StopBigReel();
    co_await engine::Until([this] { return !bigStop.Running(); });
    // The reels below are still now, so BigID gives the new symbol, also after a turbo spin
    // without any big reel motion.
    ShowBig();
}

// The big reel comes in before it spins.
Routine SlotMachine1023::FreespinStartState() {
    co_await CoinLinkMachine::FreespinStartState();
    co_await engine::Seconds(fadeReelTime);
}

Routine SlotMachine1023::HitState() {
    const std::vector<std::vector<int32>> rows = HitPositions(0);
    // A hit on any row of the middle reel counts for the whole big symbol; if there is none, it is
    // dimmed.
    if (IsBig())
        Big().SetVisual(rows[FIXED_REEL_INDEX].empty() ? SymbolVisualType::Disable : SymbolVisualType::Hit);
    bool hasWild = false;
    for (size_t reel = 0; reel < rows.size(); ++reel)
        for (const int32 row : rows[reel])
            hasWild = hasWild || reelGroup->GetReel(int32(reel))->GetMainSymbol(row)->isWild;
    // The wild's sound gives way to a big win.
    if (hasWild && !Info().GetSpinResult().IsBigWin()) SoundSystem::PlayEffect(wild_win_sound);
    co_await CoinLinkMachine::HitState();
}

void SlotMachine1023::HitScatterSymbols() {
    CoinLinkMachine::HitScatterSymbols();
    if (IsBig() && Big().isScatter) Big().SetVisual(SymbolVisualType::Hit);
}

// --- The link

bool SlotMachine1023::IsLinkFeatureConditionInFree() const { return BigID() == coinSymbolID; }

bool SlotMachine1023::IsLinkFeatureConditionInRegular() const {
    return MainMachine().GroupHelper().GetCountBySymbolID(coinSymbolID, true) >= LINK_START_COUNT;
}

// A link is due if the reels show enough coins, their values have been read, and it hasn't been
// played yet. Without the last check the same coins, still on the reels, would start it again.
std::string SlotMachine1023::GetStateBeforeEnd() {
    const bool hasCoins = IsBig() ? IsLinkFeatureConditionInFree() : IsLinkFeatureConditionInRegular();
    const bool isDue =
        hasCoins && !linkFeature->coins.All().empty() && !IsStateExecuted("LinkFeatureStartState");
    return isDue ? "LinkFeatureStartState" : CoinLinkMachine::GetStateBeforeEnd();
}

void SlotMachine1023::ReadCoins() {
    CoinLinkMachine::ReadCoins();
    // The big coin's value arrives on its top cell, but ShowBigValue and OpenGrid look for it on
    // the lowest. The second condition covers free spins whatever reel mode is set at the time.
    if (IsBig() || (Info().IsFreespin && !Info().IsFreespinStart)) linkFeature->coins.Move(kTop, kFoot);
}

// After a link in free spins the big symbol comes back.
void SlotMachine1023::SetLinkLook(bool on) {
    CoinLinkMachine::SetLinkLook(on);
    if (!on) ShowBigReel(IsBig());
}

void SlotMachine1023::OpenGrid() {
    const bool big = IsBig();
    bigPlace->SetActive(false);
    // With the big coin, the middle column gets three shares of seven and each other column one.
    // The empty list takes back the shares of an earlier link.
    linkFeature->Grid().GetObject().Get<ReelGroup>()->SetShares(big ? std::vector<float>{1, 1, 3, 1, 1}
                                                                    : std::vector<float>());
    // Ends the link early. The joined coin holds three cells, so with it ten held cells mean seven
    // others, which is more than six: complete. Nine held cells are not enough. The grand jackpot
    // ends it only when no respins are left.
    linkFeature->isComplete = [this, big] {
        constexpr int32 kCellsOfBig = 3;
        if (linkFeature->coins.Grand() && !linkFeature->coins.HasRespins()) return true;
        return big && int32(linkFeature->Grid().HeldCells().size()) - kCellsOfBig > kMostBesideBig;
    };
    if (!big) return CoinLinkMachine::OpenGrid();
    // Reels 1 and 3 show the same coin as the middle one, though all three are one big coin. Left
    // on the board, these copies would be held as coins of their own, so both columns get another
    // symbol. The outer columns keep theirs.
    std::vector<std::string> board = Board(*reelGroup);
    const Cells cells = Cells::Of(*reelGroup);
    for (int32 cell = 0; cell < cells.Count(); ++cell)
        if (std::abs(cells.Column(cell) - FIXED_REEL_INDEX) == 1) board[size_t(cell)] = otherSymbolID;
    linkFeature->InitState(board);
    Symbol& coin = linkFeature->Grid().Join({kTop, kMiddle, kFoot}, tallCoinSymbolID);
    if (const LinkCoin* value = linkFeature->coins.On(kFoot)) coin.SetValue(value->text);
}

}  // namespace slots::machine1023
