/*
 * Moves the total bet one step per tap, and repeatedly while the button is held. Taps and hold
 * ticks both end in ChangeBet, a routine that asks the bar for the next bet and then waits until
 * the machine's bet has changed. While it waits, further ticks are dropped, so requests don't pile
 * up.
 */
#include "slots/framework/bar/bet_button.h"

#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

constexpr double kLongestAnswer = 3;  // seconds, after which a refused request holds up nothing

void BetButton::OnFirstRun() {
    bottomUI = GetObject().GetAbove<BottomUI>();
    if (!bottomUI)
        return engine::LogWarning("해당 컴포넌트는 BottomUI 컴포넌트 하위 객체에서만 사용 가능함.");
    holdButton = GetObject().Get<UIHoldButton>();
    if (!holdButton) holdButton = &GetObject().Add<UIHoldButton>();
    holdButton->skipReleaseWhenHoldTriggerd = true;
    // Presses must arrive even while the button is disabled, since OnButtonRelease has an answer
    // for them. OnButtonHold checks the state itself.
    holdButton->ignoreInteractable = true;
    holdButton->holdTriggerTime = holdTriggerTime;
    holdButton->continuousHoldTriggerTime = holdInterval;
    holdButton->OnButtonRelease.Add(this, &BetButton::OnButtonRelease);
    holdButton->OnButtonHold.Add(this, &BetButton::OnButtonHold);
}

void BetButton::OnShown() {
    Component::OnShown();
    // A wait left over from before the button was hidden would make OnButtonHold ignore the first
    // presses.
    change.Stop();
}

// Also a disabled button says that there is no higher or lower bet.
void BetButton::OnButtonRelease() {
    if (holdButton->GetInteractable()) return OnButtonHold();
    const MachineWins& machine = bottomUI->GetSlotMachine();
    if (machine.IsLastTotalBet())
        bottomUI->OnBetUpButtonClick();
    else if (machine.IsFirstTotalBet())
        bottomUI->OnBetDownButtonClick();
}

void BetButton::OnButtonHold() {
    if (holdButton->GetInteractable() && !change.Running()) change.Restart(*this, ChangeBet());
}

engine::Routine BetButton::ChangeBet() {
    const MachineWins& machine = bottomUI->GetSlotMachine();
    const int64 before = machine.GetCurrentTotalBet();
    const bool up = direction == Direction::Up;
    // Read before the click, which may itself move the bet to the end.
    const bool atEnd = up ? machine.IsLastTotalBet() : machine.IsFirstTotalBet();
    up ? bottomUI->OnBetUpButtonClick() : bottomUI->OnBetDownButtonClick();
    // At the end no change will follow, so waiting would only block the button.
    if (atEnd) co_return;
    const engine::Clock& clock = engine::World::Get().clock;
    for (const double asked = clock.RealTime(); clock.RealTime() - asked < kLongestAnswer;) {
        co_await engine::NextFrame();
        if (machine.GetCurrentTotalBet() != before) break;
    }
}

}  // namespace slots
