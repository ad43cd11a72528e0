/*
 * Holds the number of respins left and mirrors it on a plate of lamps and text. Every change of
 * the number passes through Set, which redraws at once from `left`. Use, Refill and Add then
 * announce the change by a sound and an animator trigger, while Open shows its count without
 * either.
 */
#include "slots/kit/respin_counter.h"

#include "app/text/term.h"
#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots {

void RespinCounter::OnCreated() {
    Component::OnCreated();
    engine::Terms::Changed().Add(this, &RespinCounter::Show);
}

void RespinCounter::Open(int32 count) {
    GetObject().SetActive(true);
    Set(count);
}

void RespinCounter::Close() { GetObject().SetActive(false); }

void RespinCounter::Use() {
    // With 1 left this gives 0 and the last-respin announcement; at 0 it stays 0 instead of going
    // below.
    Set(std::max(left - 1, 0));
    if (left > 0) return Tell({}, "Use");
    Tell(lastSound, "Last");
}

void RespinCounter::Refill() {
    if (left == full) return;
    Set(full);
    Tell(refillSound, "Refill");
}

void RespinCounter::Add(int32 count) {
    Set(left + count);
    Tell(refillSound, "Refill");
}

void RespinCounter::Set(int32 count) {
    left = count;
    Show();
}

void RespinCounter::Show() {
    for (size_t i = 0; i < lamps.size(); ++i) lamps[i]->SetActive(int32(i) < left);
    if (left == 0)
        text->SetTerm("slots_kit_last_respin");
    else if (left == 1)
        text->SetTerm("slots_kit_respin");
    else
        text->Set(app::FillTerm("slot_bar_respins", left));
}

void RespinCounter::Tell(const std::string& sound, const char* trigger) {
    SoundSystem::PlayEffect(sound);
    if (const auto animator = GetObject().Get<engine::Animator>()) animator->SetTrigger(trigger);
}

}  // namespace slots
