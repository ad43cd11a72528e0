#pragma once

#include "engine/anim/figure.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1043 {

// The parts of a piggy's symbol: its number or jackpot on a plate, and how the whole symbol moves. The clips
// follow what the symbol is asked to show.
class PiggySymbol1043 : public engine::Component {
public:
    static PiggySymbol1043* Of(const Symbol& symbol);  // null for what is no piggy

    void SetDP(int64 dp);  // 0 clears the plate
    // As it lands: while that goes on a spin doesn't end, and a little earlier it may tremble already.
    bool IsAppearing() const;
    bool CanLongSpin() const;
    void ColorFadeOut(float delay);  // it has been collected
    void ResetAllColor();
    void SpeedUp(float speed) { Body().SetSpeed(speed); }
    void SpeedDown() { SpeedUp(1); }

    void OnCreated() override;
    void OnShown() override;

private:
    engine::Figure& Body() const { return *figure; }
    void ShowKind();
    void SymbolVisualActivationChange(Symbol& shown, SymbolVisualType type, bool activation);

    std::string animations = "slots_1043_piggy",
                plates = "slot-1043-";  // the latter begins the plates' styles
    std::string longSpinAnim = "Long_Spin", appearAnim = "Appear";
    float appearToLongAbleTime = 0.3f, appearSkipableTime = 0.4f;
    float collectOutDuration = 0.3f;
    engine::Ref<engine::Surface> plate;
    engine::Ref<engine::Text> dpText;
    engine::Ref<engine::AlphaGroup> shade;  // over a collected one

    engine::Ref<Symbol> symbol;
    engine::Ref<engine::Figure> figure;  // on the symbol's own object
    EXPOSE(PiggySymbol1043, animations, plates, longSpinAnim, appearAnim, appearToLongAbleTime,
           appearSkipableTime, collectOutDuration, plate, dpText, shade)
};

}  // namespace slots::machine1043
