#pragma once

#include <vector>

#include "engine/ui/text.h"
#include "handhistory/rows/shown_hand.h"

namespace handhistory {

// A hand street by street: five columns side by side, each under its name and pot.
class StreetColumns : public engine::Widget {
public:
    void Draw(const ShownHand& shown);

private:
    std::vector<engine::Ref<engine::Object>> _columns;
    std::vector<engine::Ref<engine::Text>> _textPots;  // the blinds have none
    EXPOSE(StreetColumns, _columns, _textPots)
};

}  // namespace handhistory
