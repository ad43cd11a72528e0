/*
 * Keeps a sum in the server's amounts and shows it converted by CurrencyExchange, so Coins never
 * returns the figure on the plate. Open replaces the sum, Add raises it and lets the text count
 * up, and Close only hides the plate: the sum stays readable until the next Open.
 */
#include "slots/kit/collected_total.h"

#include "engine/anim/animator.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

void CollectedTotal::Open(int64 coins) {
    sum = coins;
    GetObject().SetActive(true);
    SetNumber(*text, SlotMachineUtils::CurrencyExchange(sum), {.comma = true});
    SoundSystem::PlayEffect(openSound);
}

void CollectedTotal::Close() { GetObject().SetActive(false); }

void CollectedTotal::Add(int64 amount, float seconds) {
    sum = SlotMachineUtils::Add(sum, amount);
    SetNumber(*text, SlotMachineUtils::CurrencyExchange(sum), {.comma = true, .countingTime = seconds});
    if (const auto animator = GetObject().Get<engine::Animator>()) animator->SetTrigger("Add");
}

}  // namespace slots
