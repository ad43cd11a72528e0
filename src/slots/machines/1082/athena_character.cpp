/*
 * Turns the game's requests into clips on the owl's figure, with sounds for touches. SetAni picks
 * the clip name, plays it on track 0 and queues the idle loop behind it, while SetLight runs the
 * glow on a track of its own. Names depend on isFree at the moment of the call, so SetFree must
 * come before the SetAni it is meant to affect.
 */
#include "slots/machines/1082/athena_character.h"

#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots::machine1082 {

std::string AthenaCharacter1082::GetAniName(AthenaAniType type) {
    const char* const free = isFree ? "_Free" : "";
    switch (type) {
        case AthenaAniType::IDLE:
            return fmt::format("Idle{}", free);
        case AthenaAniType::APPEAR:
            return fmt::format("In{}", free);
        case AthenaAniType::DISAPPEAR:
            return "Out";
        case AthenaAniType::MULTI_APPEAR:
            return fmt::format("Multiple{}", free);
        case AthenaAniType::TOUCH: {
            constexpr int MAX_TOUCH_ANI_NUM = 2;
            const std::vector<std::string> sounds = SplitIds(clickSounds);
            // One number selects both sound and clip: in the free game, 1 gives the second sound
            // and "Touch_Free_1". If too few sounds are set, the clip plays silently.
            const size_t way = size_t(engine::RandomInteger(0, MAX_TOUCH_ANI_NUM));
            if (way < sounds.size()) SoundSystem::PlayEffect(sounds[way]);
            return fmt::format("Touch{}_{}", free, way);
        }
        case AthenaAniType::FREE_TO_NORAML:
            return "FreeToNormal";
    }
    return {};
}

bool AthenaCharacter1082::IsBusy() const {
    const std::string& now = charAni->CurrentClip();
    // No clip at all counts as not busy.
    return !now.starts_with("Idle") && !now.starts_with("Touch") && !now.empty();
}

void AthenaCharacter1082::SetAni(AthenaAniType type) {
    const std::string name = GetAniName(type);  // a touch is heard in any case
    if (!charAni || (type == AthenaAniType::TOUCH && IsBusy())) return;
    SetLight(type == AthenaAniType::MULTI_APPEAR);
    const bool idle = type == AthenaAniType::IDLE;
    charAni->SetClip(0, name, idle);
    // After DISAPPEAR nothing is queued, or she would return to idling right after leaving.
    if (!idle && type != AthenaAniType::DISAPPEAR) charAni->AddClip(0, GetAniName(AthenaAniType::IDLE), true);
}

// On a lower track than what she does, which puts it out at the end.
void AthenaCharacter1082::SetLight(bool flashes) {
    constexpr int kTrack = -1;
    const std::string light = isFree ? "Light_Free" : "Light";
    if (flashes) {
        charAni->SetClip(kTrack, isFree ? "Flash_Free" : "Flash", false);
        charAni->AddClip(kTrack, light, true);
    } else if (charAni->CurrentClip(kTrack) != light) {
        // A loop that is already running is left alone, so that touches don't restart it.
        charAni->SetClip(kTrack, light, true);
    }
}

void AthenaCharacter1082::OnClick() {
    ++clickNum;
    SetAni(AthenaAniType::TOUCH);
    // Each voice is heard on one exact click, by default the 5th and the 12th. Should both numbers
    // be equal, the second voice wins.
    if (clickNum == clickVoice2Num)
        SoundSystem::PlayEffect(clickVoice2);
    else if (clickNum == clickVoice1Num)
        SoundSystem::PlayEffect(clickVoice1);
}

}  // namespace slots::machine1082
