#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1071 {

// The price tag of a picture, in hundredths of the total bet.
class DirectPaySymbol1071 : public engine::Component {
public:
    static constexpr int64 CHECK_BIG_NUM = 1000;  // from here on it stands out

    void SetDp(int64 value) { IncreaseDp(0, value); }
    void IncreaseDp(float time, int64 value);  // counts up to it
    void Splash(const std::string& style);     // of paint that arrives

    void OnCreated() override;

private:
    void OnValueChange(const std::string& value);
    void OnVisualChange(Symbol& symbol, SymbolVisualType visualType, bool isOn);
    void SetBigWinDP(bool isBigWin) { bigDp->SetActive(isBigWin); }

    engine::Ref<engine::Text> dpText;
    engine::Ref<engine::Object> bigDp, unsold, tag;
    engine::Ref<engine::Surface> splash;
    EXPOSE(DirectPaySymbol1071, dpText, bigDp, unsold, tag, splash)
};

}  // namespace slots::machine1071
