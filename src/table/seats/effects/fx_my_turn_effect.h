#pragma once

#include "engine/core/component.h"

namespace table {

// The glow around the seat whose turn it is. Its animator leads to the hurried looks while "is5Sec" is on.
class FxMyTurnEffect : public engine::Component {
public:
    void Show(bool isShow, bool isTimeChip, bool is5Sec);
    void OnHidden() override { state_ = {}; }

private:
    std::string_view state_;
    EXPOSE(FxMyTurnEffect)
};

}  // namespace table
