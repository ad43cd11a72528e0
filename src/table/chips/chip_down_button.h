#pragma once

#include "engine/ui/button.h"

namespace table {

// Takes chips off an all-in-or-fold table. Disabled, it only looks so, and still takes presses.
class ChipDownButton : public engine::Button {
public:
    void SetDisable(bool isDisable);

private:
    EXPOSE(ChipDownButton)
};

}  // namespace table
