#pragma once

#include "engine/core/component.h"

namespace table {

// Says over the old table that the player is on his way to another one. A quick move needs no sign.
class MoveSign : public engine::Component {
public:
    void OnFrame() override;

private:
    engine::Ref<engine::Object> sign_;
    double comes_at_ = 0;  // real time
    EXPOSE(MoveSign, sign_)
};

}  // namespace table
