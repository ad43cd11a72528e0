#pragma once

#include "engine/core/component.h"
#include "handhistory/detail/hand_of_game.h"

namespace handhistory {

class HandSheet;

// The selected hand, beside the PC lobby's list of hands. It fills what it is given, from 760 units of width.
class HandHistoryDetailPanel : public engine::Component {
public:
    void SetDetailPanel(const HandOfGame& shown);
    void Clear();

private:
    engine::Ref<HandSheet> Sheet() const;

    EXPOSE(HandHistoryDetailPanel)
};

}  // namespace handhistory
