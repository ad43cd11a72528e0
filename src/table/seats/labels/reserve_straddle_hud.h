#pragma once

#include "engine/core/component.h"

namespace table {

// The badge of a player who will straddle. It pops in and out.
class ReserveStraddleHUD : public engine::Component {
public:
    void Show(bool isShow, bool isImmediate);
    void Reset();

private:
    engine::Ref<engine::Object> _goBase;
    bool mIsShow = false;
    EXPOSE(ReserveStraddleHUD, _goBase)
};

}  // namespace table
