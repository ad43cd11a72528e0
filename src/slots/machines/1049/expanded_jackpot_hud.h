#pragma once

#include "engine/core/component.h"
#include "slots/machines/1049/feature_info.h"

namespace slots::machine1049 {

// The jackpots' names, letter by letter, below their amounts.
class ExpandedJackpotHUD1049 : public engine::Component {
public:
    void Clear();
    void SetAllJackpotsActive(Jackpot jackpot, int32 mask);
    void SetJackpotActive(Jackpot jackpot, int32 index);
    void WinAnimation(Jackpot jackpot);  // until its letters go out
    bool IsJackpotTriggered(Jackpot jackpot) const;
    engine::Vec2 GetJackpotPosition(Jackpot jackpot, int32 index) const;

private:
    using Letters = std::vector<engine::Ref<engine::Object>>;  // the lit ones, from the left
    const Letters& LettersOf(Jackpot jackpot) const;
    void UpdateLastJackpotEffect(const Letters& letters);

    Letters grand, major, minor, mini;
    std::string lastEffectSFX = "slot_anticipation", jackpotTriggerSFX = "slot_1049_word";
    EXPOSE(ExpandedJackpotHUD1049, grand, major, minor, mini, lastEffectSFX, jackpotTriggerSFX)
};

}  // namespace slots::machine1049
