#pragma once

#include <vector>

#include "engine/core/event.h"
#include "slots/framework/effects/paylines.h"

namespace slots {

class SpinResult;
struct WinInfo;

// All Paylines of a machine item as one. Wins of features that are to be ignored are left out.
class PaylinesHelper {
public:
    explicit PaylinesHelper(std::vector<engine::Ref<Paylines>> list) : paylinesList(std::move(list)) {}

    void Clear();
    void DrawAll(const SpinResult& spinResult, PaylineIgnoreType ignore);  // the wins of all items
    void Draw(const WinInfo& winInfo, PaylineIgnoreType ignore, bool wannaClear);

    engine::Event<const WinInfo&> OnPaylineDrawEvent;
    engine::Event<> OnPaylineDrawAllEvent;
    std::vector<engine::Ref<Paylines>> paylinesList;
};

}  // namespace slots
