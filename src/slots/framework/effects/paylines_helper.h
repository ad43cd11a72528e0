#pragma once

#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "slots/framework/effects/paylines.h"

namespace slots {

class SpinResult;
struct WinInfo;

// All Paylines of a machine item as one. Wins of features that are to be ignored are left out.
class PaylinesHelper {
public:
    void Clear();
    // The wins of that awake machine item, or of all of them.
    void DrawAll(const SpinResult& spinResult, PaylineIgnoreType ignore, std::optional<int32> item = {});
    void Draw(const WinInfo& winInfo, PaylineIgnoreType ignore, bool wannaClear);

    engine::Event<const WinInfo&> OnPaylineDrawEvent;
    engine::Event<> OnPaylineDrawAllEvent;
    std::vector<engine::Ref<Paylines>> paylinesList;
};

}  // namespace slots
