/*
 * Shows a coin's worth and its badge, and runs amounts through the window of a wheel. A coin needs
 * both its symbol and its machine before ShowDefault can do anything; the first is found on
 * creation, the second each time it is shown. Show passes its text on to the symbol, while the
 * badge count is kept here and changed from outside. A wheel takes no value through Show:
 * OnWheelStart gives it speed, OnFrame moves the texts along the strip, and OnSpinResult pins one
 * value, which stays until OnShown resets it.
 */
#include "slots/machines/1052/coins/link_symbol_1052.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "slots/machines/1052/slot_machine_1052.h"

namespace slots::machine1052 {

using engine::Ease;
using engine::Tween;

LinkSymbol1052* LinkSymbol1052::Of(Symbol& symbol) {
    return symbol.GetObject().GetBelow<LinkSymbol1052>(true).Get();
}

void LinkSymbol1052::OnCreated() {
    Component::OnCreated();
    symbol = GetObject().GetAbove<Symbol>();
    // Reels clear the value of what they add: a coin then shows its usual one.
    if (symbol)
        symbol->onExtraValueChange.Add(this, [this](const std::string& text) {
            // Show returns before it would set an empty text, so the value set from here doesn't
            // lead back into this branch.
            if (text.empty()) ShowDefault();
        });
}

void LinkSymbol1052::OnShown() {
    machine = GetObject().GetAbove<SlotMachine1052>();
    SetWild(false);
    ShowDefault();
}

void LinkSymbol1052::OnHidden() {
    if (!symbol) return;
    // Tweens stop first, or a running one would write its own scale over the 1 set next.
    Tween::StopAll(*symbol);
    symbol->GetObject().SetScale(1);
}

// As a coin passes by. Those that would stay say so.
void LinkSymbol1052::ShowDefault() {
    if (!machine || !symbol || !symbol->Kind()) return;
    const std::string& id = symbol->Kind()->ids.front();
    Show(machine->Coins().GetValue(id));
    // In the base game ids 22 to 33 start with a badge of 3. In other features the count is 0,
    // which hides it.
    const bool stays = machine->FeatureState() == FeatureKind::Normal && LinkSymbolManager1052::IsSticky(id);
    SetBadgeCount(stays ? BADGE_MAX_COUNT : 0);
}

void LinkSymbol1052::Show(int64 value) {
    constexpr int64 kHighTextTotalBetMultipleValue = 20;
    std::string text = LinkSymbolManager1052::ValueText(value);
    if (text.empty() || !machine) return;
    const int64 bet = machine->GetCurrentTotalBet();
    // Whole division: at a bet of 1,000, a value of 20,000 adds "_20", while 19,999 gives 19 and
    // adds nothing. Jackpots are negative and so stay below the limit.
    if (bet > 0 && value / bet >= kHighTextTotalBetMultipleValue) text += fmt::format("_{}", value / bet);
    symbol->SetValue(text);  // the face lets such a coin stand out
}

void LinkSymbol1052::SetBadgeCount(int32 count) {
    // The count stops at 0, so a coin without a badge can be decreased and still reads 0.
    badgeCount = std::max(count, 0);
    badge->SetActive(badgeCount > 0);
    badgeText->Set(std::to_string(badgeCount));
}

void LinkSymbol1052::DecreaseBadgeCount() {
    SetBadgeCount(badgeCount - 1);
    badge->SetScale(0.7f);
    Animate(*badge, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
}

void LinkSymbol1052::UpgradeBadgeCount() {
    SetBadgeCount(BADGE_MAX_COUNT);
    badge->SetScale(1.6f);
    Animate(*badge, Tween::Scale(1), {.seconds = 0.4, .ease = Ease::OutBack});
}

void LinkSymbol1052::SetWild(bool isWild) {
    if (wild) wild->SetActive(isWild);
}

void LinkSymbol1052::ScaleUp() {
    SoundSystem::PlayEffect(scaleUpSound);
    Animate(*symbol, Tween::Scale(1.05f), {.seconds = 0.2, .ease = Ease::OutQuad});
}

void LinkSymbol1052::ScaleDown() {
    SoundSystem::PlayEffect(scaleDownSound);
    Animate(*symbol, Tween::Scale(1), {.seconds = 0.2, .ease = Ease::OutQuad});
}

// --- The wheel

void LinkReelSymbol1052::OnShown() {
    LinkSymbol1052::OnShown();
    strip = SplitIds(reelStrip);
    result.reset();
    speed = passed = 0;
    // The 1 keeps the range from being empty when there is no strip; ValueAt then gives 0 for
    // every place.
    currentReelStripIndex = int32(engine::RandomInteger(0, int64(std::max<size_t>(strip.size(), 1))));
    Write();
}

void LinkReelSymbol1052::OnWheelStart() { speed = 1 / moveTime; }

int64 LinkReelSymbol1052::ValueAt(int32 place) const {
    // Once there is a result, each place has it, so all texts of the window read the same.
    if (result) return *result;
    if (strip.empty()) return 0;
    return machine->Coins().GetValue(strip[size_t(place) % strip.size()]);
}

void LinkReelSymbol1052::Write() {
    if (!machine) return;  // in the paytable
    for (size_t i = 0; i < values.size(); ++i) {
        std::string text = LinkSymbolManager1052::ValueText(ValueAt(currentReelStripIndex + int32(i)));
        // The cast matters: toupper is undefined for a negative char other than EOF.
        for (char& letter : text) letter = char(std::toupper(uint8_t(letter)));
        values[i]->Set(text);
    }
}

void LinkReelSymbol1052::OnFrame() {
    if (speed <= 0) return;
    passed += speed * engine::World::Get().clock.GameStep();
    if (passed >= 1) {
        // The rest is kept: at 1.2 the index moves on by one and 0.2 of the way remains. Write
        // gives the first text what the second showed, so the strip runs on without a jump.
        passed = std::fmod(passed, 1.f);
        ++currentReelStripIndex;
        Write();
    }
    for (size_t i = 0; i < values.size(); ++i) {
        const float room = values[i]->GetObject().Size().y;
        values[i]->GetObject().SetAnchoredPosition({0, (float(i) - passed) * room});
    }
}

engine::Routine LinkReelSymbol1052::OnSpinResult(int64 value) {
    SoundSystem::PlayEffect(resultSpinSound);
    speed = 1 / fastMoveTime;
    co_await engine::Seconds(spinDuration);
    result = value;
    // At speed 0 OnFrame returns early and no longer places the texts, so their resting positions
    // are set below.
    speed = passed = 0;
    Write();
    for (size_t i = 0; i < values.size(); ++i)
        values[i]->GetObject().SetAnchoredPosition({0, float(i) * values[i]->GetObject().Size().y});
    co_await engine::Seconds(stopIntervalTime);
}

}  // namespace slots::machine1052
