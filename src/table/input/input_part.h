#pragma once

#include <memory>

#include "engine/ui/text.h"
#include "net/packets/game/hand.h"
#include "table/model/types.h"

namespace table {

class NHPLOInputController;

// A turn of the player. Its address tells it from other turns: hand the same pointer to all who get it.
using SelectPtr = std::shared_ptr<const packets::P_Select_CMD>;

// One of the groups of controls inside the input panel.
class InputPart : public engine::Component {
public:
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    bool IsShow() const { return GetObject().ActiveInTree(); }

protected:
    NHPLOInputController& Panel() const;
    // Each is empty once the table, or the player's seat at it, is gone.
    TablePtr Table() const;
    SeatPtr MySeat() const;
};

}  // namespace table
