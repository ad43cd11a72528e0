#pragma once

#include "slots/framework/popups/result_popups.h"

namespace slots::machine1085 {

// What the popup shows for one of the symbols, on an object of its own.
class SymbolDisplay1085 : public engine::Component {
public:
    std::string id;
    std::string sound;
    float duration = 6;      // seconds until the popup closes by itself
    bool enableSkip = true;  // the player may close it before
    EXPOSE(SymbolDisplay1085, id, sound, duration, enableSkip)
};

// Three of a kind, and what they have won.
class PickGameResultPopup1085 : public ResultWinPopup {
public:
    using ResultWinPopup::Initialize;
    void Initialize(const std::string& symbolID, int64 coins);

private:
    std::vector<engine::Ref<SymbolDisplay1085>> symbolDisplays;
    EXPOSE(PickGameResultPopup1085, symbolDisplays)
};

}  // namespace slots::machine1085
