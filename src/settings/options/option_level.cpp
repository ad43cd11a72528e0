/*
 * Joins a switch and an amount that are stored under two keys. ShowPending copies both into the
 * controls, and the amount's text is made from the slider, so the slider has to be set first.
 * Toggling writes both keys; sliding, typing and the keypad write the amount alone.
 */
#include "settings/options/option_level.h"

#include <cmath>

#include "app/text/amounts.h"
#include "engine/data/numbers.h"
#include "settings/options/pending.h"
#include "settings/panels/betting_set_input_controls.h"

namespace settings {

constexpr app::int64 kChipsOfStep = 100'000'000;

void OptionLevel::ShowPending() {
    const bool on = PendingNumber(Key());
    const int amount = PendingNumber(amount_key_);
    // Remembered because switching off may store 0, and switching on again needs the former
    // amount.
    if (amount > 0) before_ = amount;
    toggle_->SetSilent(on);
    // Without keeps_ a switched-off slider stands at 0, whatever amount is stored.
    slider_->SetSilent(on || keeps_ ? amount : 0);
    slider_->Show(on);
    amount_->Set(AmountText());
    for (const auto& part : amount_parts_) part->SetActive(on);
    if (!field_->Focused()) field_->SetSilent(AmountText());
}

std::string OptionLevel::AmountText() const {
    const int amount = int(slider_->Value());
    // The constant is 64 bits wide, and so is the product: 30 steps are 3,000,000,000 chips, too
    // many for an int.
    return of_chips_ ? app::GetChipsUnit(amount * kChipsOfStep) : fmt::format("{}%", amount);
}

// Off again without having been saved in between, the document is what it was.
void OptionLevel::OnToggled(bool on) {
    const bool as_saved = !on && !SavedNumber(Key());
    // Everything is worked out before the first Change, since an update that follows it may run
    // ShowPending and alter before_. With first_ at 50 and no earlier amount, switching on gives
    // 50; after sliding to 80, off and on gives 80.
    const int last = before_ > 0 ? before_ : first_;
    const int amount = keeps_     ? PendingNumber(amount_key_)
                       : on       ? last
                       : as_saved ? SavedNumber(amount_key_)
                                  : 0;
    Change(Key(), on);
    Change(amount_key_, amount);
}

// Rounds to the nearest whole number, where a plain cast would turn 69.9 into 69.
void OptionLevel::OnSlid(double amount) { Change(amount_key_, int(std::nearbyint(amount))); }

void OptionLevel::OnClickStep(int steps) {
    if (slider_->Interactable()) slider_->Set(slider_->Value() + steps);
}

void OptionLevel::OnTyped(const std::string& text) {
    // "70%" is read as 70, and text without the sign is taken whole. The result is kept within 0
    // to 100 and loses its decimals.
    const std::string number = text.substr(0, text.find('%'));
    if (const auto typed = engine::ReadNumber<double>(number))
        Change(amount_key_, int(std::clamp(*typed, 0., 100.)));
    // Text that isn't a number changes nothing and gives way to the amount on the slider.
    field_->SetSilent(AmountText());
}

// On phones.
void OptionLevel::OnClickAmount() {
    if (!toggle_->On()) return;
    // The callback gets the key back from the keypad and captures nothing, so it doesn't depend on
    // this line still being there.
    if (const auto keypad = BettingSetInputControls::Of(*this))
        keypad->Show(amount_key_, BettingSetInputControls::Type::AutoReBuy, amount_,
                     [](const std::string& key, auto, float value, auto) { Change(key, int(value)); });
}

}  // namespace settings
