#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/reels/symbol_visual_type.h"
#include "slots/machines/1075/expand_paylines_1075.h"

namespace slots::machine1075 {

// The lead of the free spins, which the server calls the bonus symbol: it grows over the reels that the
// server names, and they pay on all lines.
class ExpandPay1075 : public engine::Component {
public:
    static constexpr char NOT_BONUS_SYMBOL_ID[] = "0";

    // --- As long as free spins last
    void SetupBonusSymbol();
    void FrameBonusSymbol();  // once everybody may know it
    void ClearBonusSymbol();
    const std::string& GetBonusSymbolID() const { return bonusSymbolID; }

    // --- Of one spin
    bool SetupExpandPay();  // whether any reel is filled
    engine::Routine ExpandReel();
    engine::Routine Pay();
    float GetExpandPayTime() const { return expandPaylines->GetDrawTime(); }
    void StopAllPaylines() { expandPaylines->SkipPay(); }
    // Hurries what goes on: the reels that fill, then the lines.
    void OnClickSpinPanel();

private:
    engine::Routine AppearExpandReelEffect();
    void DisappearExpandReelEffect();
    engine::Routine FillExpandReel();
    void ClearExpandReel();
    BaseReel& Reel(int32 column) const;

    engine::Ref<ExpandPaylines1075> expandPaylines;
    SymbolVisualType expandSymbolAppearVisual = SymbolVisualType::Etc5,
                     expandSymbolHitVisual = SymbolVisualType::Hit,
                     expandSymbolDisableVisual = SymbolVisualType::Disable;
    // Seconds after each symbol that has grown, after the reels are at rest again, and after the spotlights.
    float fillExpandSymbolDelayTime = 0.5f, clearAfterDelayTime = 0.5f, appearExpandReelEffectDelayTime = 1;
    engine::Ref<engine::Object> expandReelEffect;  // over a reel that fills
    engine::Ref<SoundPlayer> sfxExpandReelEffect, sfxChangeBonusSymbol;

    std::string bonusSymbolID = NOT_BONUS_SYMBOL_ID;
    std::vector<int32> expandReelIndexList;
    std::vector<engine::Ref<engine::Object>> cacheExpandReelEffectList;
    bool isForceSkipExpandSymbol = false, isForceSkipPay = false, isExpanding = false, isPaying = false;
    EXPOSE(ExpandPay1075, expandPaylines, expandSymbolAppearVisual, expandSymbolHitVisual,
           expandSymbolDisableVisual, fillExpandSymbolDelayTime, clearAfterDelayTime,
           appearExpandReelEffectDelayTime, expandReelEffect, sfxExpandReelEffect, sfxChangeBonusSymbol)
};

}  // namespace slots::machine1075
