/*
 * Adds two things to a coin link game: a gate that shuts and opens on the way into the link, and
 * beetles that make more coins in free spins. ReadCoins takes the beetles' target cells from the
 * extras into beetlePosList. When the coins on the reels call for it, GetStateBeforeEnd puts
 * BeetleState in before the state that the base class would choose; BeetleState uses the list up,
 * sends each beetle to a cell or away, and asks GetStateBeforeEnd again. EnterState turns the
 * listed cells into coins without any flight.
 */
#include "slots/machines/1020/slot_machine_1020.h"

#include "engine/anim/tween.h"
#include "engine/data/random.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/reel_group_helper.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/stage/shake.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1020 {

using engine::Routine;
using engine::Tween;
using engine::Vec2;

constexpr Extra kBeetles{.index = 0, .count = 3, .missing = -1};
constexpr char coinSymbolID[] = "10";
constexpr char gateCloseSound[] = "slot_1020_latch", gateOpenSound[] = "slot_1020_latch",
               freeSpinSfx[] = "slot_1020_drops", threeBeetlesFlySfx[] = "slot_1020_wings",
               beetleToCoinSfx[] = "slot_1020_coin", beetleDestroySfx[] = "slot_1020_lost";

void SlotMachine1020::ReadCoins() {
    // Set before the base class reads the coins: the beetles take extras 0 to 2, so the coins
    // begin at 3.
    linkFeature->coins.firstExtra = kBeetles.count;
    CoinLinkMachine::ReadCoins();
    beetlePosList.clear();
    const auto cells = ExtrasReader(Info().extras).All(kBeetles);
    // No two beetles go to the same cell: these are the zeros of a result that had no extras.
    if (std::ranges::count(cells, 0) > 1) return;
    // Cells outside the grid are left out. Values of 7, -1 and 12 give a list of 7 and 12, and one
    // beetle will get lost.
    for (const int64 cell : cells)
        if (Cells::Of(*reelGroup).Contains(cell)) beetlePosList.push_back(int32(cell));
}

// What beetles brought before the player left is there. The gate opens on the garden.
Routine SlotMachine1020::EnterState() {
    for (const int32 cell : beetlePosList) TurnToCoin(cell);
    OnEnableSpinButton.Raise(false);  // until the gate is open
    SoundSystem::PlayEffect(gateOpenSound, {.delay = 0.2f});
    co_await linkTransition->Play("Intro", introDuration, {});
    co_await CoinLinkMachine::EnterState();
}

Routine SlotMachine1020::SpinStartState() {
    if (CurrentReelMode() == ReelMode::Free) SoundSystem::PlayEffect(freeSpinSfx);
    co_await CoinLinkMachine::SpinStartState();
}

// --- The gate

// It shuts, and opens on the grid once the player wants it.
Routine SlotMachine1020::OpenLink() {
    const engine::Ref<engine::Animator> gate = linkTransition->GetObject().Get<engine::Animator>();
    SoundSystem::PlayEffect(gateCloseSound, {.delay = 0.35f});
    co_await linkTransition->Play("In", gateCloseDuration, [this] { ShowLink(); });
    // Holds the animation at the shut gate while the player is awaited. Speed 1 lets the same
    // animation run on, and the wait at the end covers its opening part.
    gate->SetSpeed(0);
    co_await WaitForFeatureStart();
    gate->SetSpeed(1);
    SoundSystem::PlayEffect(gateOpenSound);
    co_await engine::Seconds(gateOpenDuration);
}

// The machine steps back from the grid, so that more of the garden is seen. The frame's own place belongs to
// the cabinet's column, so what moves is all that it holds.
void SlotMachine1020::SetLinkLook(bool on) {
    CoinLinkMachine::SetLinkLook(on);
    engine::Object& root = GetObject().Find("frame")->Child(0);
    const engine::TweenOptions slowly{.seconds = rootFeatureMoveDuration, .ease = engine::Ease::OutQuint};
    Animate(root, Tween::Scale(on ? rootFeatureScale : 1), slowly);
    Animate(root, Tween::Y(on ? rootFeatureY : 0), slowly);
}

Routine SlotMachine1020::WaitForFeatureStart() {
    // Cleared before the button shows, or an earlier press would end the wait at once.
    featureStartTrigger = false;
    featureStartButton->SetActive(true);
    Animate(*featureStartButton, Tween::Fade(0), {});
    Animate(*featureStartButton, Tween::Fade(1), {.seconds = 0.3});
    // If ClosesByItself is false, nothing but the button ends this wait.
    co_await UntilOrAfter([&] { return featureStartTrigger; },
                          ClosesByItself() ? rootFeatureAutoStartDelay : kNever);
    featureStartButton->SetActive(false);
}

// --- The beetles

std::string SlotMachine1020::GetStateBeforeEnd() {
    // BeetleState calls this method when it is done. Without the test for an executed state it
    // would be chosen again and again.
    return IsBeetleTrigger() && !IsStateExecuted("BeetleState") ? "BeetleState"
                                                                : CoinLinkMachine::GetStateBeforeEnd();
}

bool SlotMachine1020::IsBeetleTrigger() const {
    constexpr int32 BEETLE_TRIGGER_SYMBOL_MIN = 3, BEETLE_TRIGGER_SYMBOL_MAX = 5;
    const int32 coins = MainMachine().GroupHelper().GetCountBySymbolID(coinSymbolID, true);
    return Info().InFreespins() && coins >= BEETLE_TRIGGER_SYMBOL_MIN && coins <= BEETLE_TRIGGER_SYMBOL_MAX;
}

// GetStateBeforeEnd asks for this state by its name as a string, so the two names must stay the
// same.
Routine SlotMachine1020::BeetleState() {
    StopRepeatWinningLines(true);
    HideDimPanel();
    ResetReelsLook();
    co_await WaitForSeconds(beetleStateStartDelay, true);
    SoundSystem::PlayEffect(threeBeetlesFlySfx);
    for (size_t i = 0; i < beetles.size(); ++i) {
        beetleLightSkeleton->Play("Hit");
        FlyIn(*beetles[i], int32(i));
        co_await WaitForSeconds(beetleAppearInterval, true);
    }
    // The last beetle has had just one beetleAppearInterval so far. With the default times it
    // hovers for 0.4 + 2.5 - 1.6 = 1.3 seconds before the first one leaves.
    co_await WaitForSeconds(beetleMoveDuration + beetleChoiceDelay, true);
    // Nobody knows which of them finds its way.
    std::vector<int32> targets = std::exchange(beetlePosList, {});
    // Beetles without a cell get -1, which means flying away: cells 7 and 12 with three beetles
    // become 7, 12, -1, and are then shuffled.
    targets.resize(beetles.size(), -1);
    engine::Shuffle(targets);
    for (size_t i = 0; i < beetles.size(); ++i) {
        targets[i] < 0 ? FlyAway(*beetles[i]) : FlyTo(*beetles[i], targets[i]);
        co_await WaitForSeconds(beetleResultInterval, true);
    }
    // By default 0.9 seconds, while a lost beetle needs 0.3 + 0.5 = 0.8 to be gone. FlyAway leaves
    // it active, so it is hidden here.
    co_await WaitForSeconds(beetleResultMoveDuration + beetleStateEndDelay, true);
    for (const auto& beetle : beetles) beetle->SetActive(false);
    NextState(GetStateBeforeEnd());
}

// In ever smaller loops, to its place above the reels; there it hovers.
void SlotMachine1020::FlyIn(engine::Object& beetle, int32 number) {
    constexpr int32 kPoints = 16;
    constexpr float kTurn = 0.75f;
    const int32 middle = reelGroup->Column() / 2;
    // With five reels, numbers 0, 1 and 2 go to reels 0, 2 and 4. With three reels the clamp turns
    // -1 and 3 into 0 and 2.
    const Vec2 end =
        reelGroup->GetSymbolPos(std::clamp(middle + 2 * (number - 1), 0, reelGroup->Column() - 1), 1);
    const float cell = (reelGroup->GetSymbolPos(1, 0) - reelGroup->GetSymbolPos(0, 0)).Length();
    const Vec2 start = beetleLightSkeleton->GetObject().WorldPosition();
    std::vector<Vec2> way;
    // The angle grows to 0.75 * 16 = 12 radians, almost two turns, while the radius shrinks from
    // about 1.4 cells to 0, so the last point is exactly the end.
    for (int32 i = 1; i <= kPoints; ++i) {
        const float part = float(i) / kPoints, angle = kTurn * float(i), radius = cell * 1.5f * (1 - part);
        way.push_back(start + (end - start) * part + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    // An earlier FlyAway may have left the beetle small and far up.
    beetle.SetActive(true);
    beetle.SetScale(1);
    beetle.SetWorldPosition(start);
    Animate(beetle, Tween::Path(way, true), {.seconds = beetleMoveDuration, .done = [&beetle] {
                                                 constexpr Vec2 kReach{26, 20};
                                                 Animate(
                                                     beetle, Tween::Wander(kReach, 5),
                                                     {.seconds = 3, .loops = engine::TweenOptions::kEndless});
                                             }});
}

void SlotMachine1020::FlyTo(engine::Object& beetle, int32 cell) {
    const Cells cells = Cells::Of(*reelGroup);
    // The hovering begun by FlyIn is endless and would pull against the flight.
    Tween::StopAll(beetle);
    Animate(
        beetle, Tween::World(reelGroup->GetSymbolPos(cells.Column(cell), cells.MainRow(cell))),
        {.seconds = beetleResultMoveDuration, .ease = engine::Ease::OutExpo, .done = [this, &beetle, cell] {
             beetle.SetActive(false);
             SoundSystem::PlayEffect(beetleToCoinSfx);
             TurnToCoin(cell);
         }});
}

// It has lost its way: it shakes, and is gone.
void SlotMachine1020::FlyAway(engine::Object& beetle) {
    constexpr float kUp = 700;
    Tween::StopAll(beetle);
    SoundSystem::PlayEffect(beetleDestroySfx);
    Shake(beetle, {.duration = beetleShakeDuration, .strength = {22, 22}, .vibrato = 25, .randomness = 70});
    // Added makes the 700 count from where the beetle is. Both tweens wait until the shaking is
    // over.
    Animate(beetle, Tween::Y(kUp).Added(),
            {.seconds = 0.5, .delay = beetleShakeDuration, .ease = engine::Ease::InQuad});
    Animate(beetle, Tween::Scale(0.2f), {.seconds = 0.5, .delay = beetleShakeDuration});
}

void SlotMachine1020::TurnToCoin(int32 cell) {
    const Cells cells = Cells::Of(*reelGroup);
    Symbol& symbol =
        reelGroup->GetReel(cells.Column(cell))->ChangeMainSymbol(cells.MainRow(cell), coinSymbolID);
    // The amount comes from the coins that ReadCoins has read; a cell without one gets the symbol
    // alone.
    if (const LinkCoin* coin = linkFeature->coins.On(cell)) symbol.SetValue(coin->text);
    symbol.SetVisual(SymbolVisualType::Appear);
}

}  // namespace slots::machine1020
