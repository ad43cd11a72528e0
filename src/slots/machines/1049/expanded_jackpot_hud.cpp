/*
 * Lights the letters of four jackpot names and shows how near each one is to being complete.
 * LettersOf finds a name's letters for the other methods. Both ways of lighting end in
 * UpdateLastJackpotEffect, which stops running animations and makes a single missing letter beat.
 * The letters' own active flags are the one record of what has been collected.
 */
#include "slots/machines/1049/expanded_jackpot_hud.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1049 {

using engine::Tween;

const ExpandedJackpotHUD1049::Letters& ExpandedJackpotHUD1049::LettersOf(Jackpot jackpot) const {
    // An empty list stands for no jackpot, so callers can loop over it or check its size without a
    // special case.
    static const Letters none;
    switch (jackpot) {
        case Jackpot::Grand:
            return grand;
        case Jackpot::Major:
            return major;
        case Jackpot::Minor:
            return minor;
        case Jackpot::Mini:
            return mini;
        case Jackpot::None:
            break;
    }
    return none;
}

void ExpandedJackpotHUD1049::Clear() {
    for (const Jackpot jackpot : {Jackpot::Grand, Jackpot::Major, Jackpot::Minor, Jackpot::Mini})
        SetAllJackpotsActive(jackpot, 0);
}

// Its lowest bit is the last letter.
void ExpandedJackpotHUD1049::SetAllJackpotsActive(Jackpot jackpot, int32 mask) {
    const Letters& letters = LettersOf(jackpot);
    // In a name of 5 letters, a mask of 3 lights the last two, and 16 lights the first.
    for (size_t i = 0; i < letters.size(); ++i) letters[i]->SetActive(mask >> (letters.size() - 1 - i) & 1);
    UpdateLastJackpotEffect(letters);
}

void ExpandedJackpotHUD1049::SetJackpotActive(Jackpot jackpot, int32 index) {
    const Letters& letters = LettersOf(jackpot);
    // The index counts from the left, unlike the mask's bits. The cast makes a negative one huge,
    // so it is turned away here too.
    if (size_t(index) >= letters.size()) return;
    letters[size_t(index)]->SetActive(true);
    UpdateLastJackpotEffect(letters);
}

// The only letter that is missing beats.
void ExpandedJackpotHUD1049::UpdateLastJackpotEffect(const Letters& letters) {
    const auto isOff = [](const auto& letter) { return !letter->Active(); };
    const bool isLast = std::ranges::count_if(letters, isOff) == 1;
    for (const auto& letter : letters) {
        // The parent is what moves, because the missing letter itself is switched off and couldn't
        // be seen beating.
        engine::Object& place = *letter->Parent();
        // Old animations run endlessly, so they must be stopped and the size put back before a new
        // one starts. This also ends the hopping of WinAnimation.
        Tween::StopAll(place);
        place.SetScale(1);
        if (isLast && isOff(letter))
            Animate(place, Tween::Scale(1.3f),
                    {.seconds = 0.3, .loops = engine::TweenOptions::kEndless, .back_and_forth = true});
    }
    if (isLast) SoundSystem::PlayEffect(lastEffectSFX);
}

// The letters hop, one after the other.
void ExpandedJackpotHUD1049::WinAnimation(Jackpot jackpot) {
    SoundSystem::PlayEffect(jackpotTriggerSFX);
    double delay = 0;
    for (const auto& letter : LettersOf(jackpot)) {
        Animate(*letter->Parent(), Tween::Scale(1.4f),
                {.seconds = 0.25,
                 .delay = delay,
                 .loops = engine::TweenOptions::kEndless,
                 .back_and_forth = true});
        // Each letter starts 0.08 seconds after the one before, which makes the wave.
        delay += 0.08;
    }
}

bool ExpandedJackpotHUD1049::IsJackpotTriggered(Jackpot jackpot) const {
    const Letters& letters = LettersOf(jackpot);
    // all_of is true for an empty list, so without the first check Jackpot::None would count as
    // won.
    return !letters.empty() &&
           std::ranges::all_of(letters, [](const auto& letter) { return letter->Active(); });
}

engine::Vec2 ExpandedJackpotHUD1049::GetJackpotPosition(Jackpot jackpot, int32 index) const {
    const Letters& letters = LettersOf(jackpot);
    // An index outside the name gives a default position.
    return size_t(index) < letters.size() ? letters[size_t(index)]->Parent()->WorldPosition()
                                          : engine::Vec2();
}

}  // namespace slots::machine1049
