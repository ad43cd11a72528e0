#pragma once

#include "engine/anim/figure.h"
#include "slots/framework/base/types.h"

namespace slots::machine1082 {

ENUM(AthenaAniType, int32, IDLE = 0, APPEAR = 1, DISAPPEAR = 2, MULTI_APPEAR = 3, TOUCH = 4,
     FREE_TO_NORAML = 5)

// The owl above the reels. She watches the game, and answers who touches her.
class AthenaCharacter1082 : public engine::Component {
public:
    void SetAni(AthenaAniType type);
    void SetFree(bool free) { isFree = free; }
    void OnClick();

private:
    std::string GetAniName(AthenaAniType type);
    void SetLight(bool flashes);
    bool IsBusy() const;  // with something that a touch doesn't interrupt

    engine::Ref<engine::Figure> charAni;
    int32 clickVoice1Num = 5, clickVoice2Num = 12;
    std::string clickVoice1, clickVoice2, clickSounds;  // of the last ones, one for each way to answer
    bool isFree = false;
    int32 clickNum = 0;
    EXPOSE(AthenaCharacter1082, charAni, clickVoice1Num, clickVoice2Num, clickVoice1, clickVoice2,
           clickSounds, OnClick)
};

}  // namespace slots::machine1082
