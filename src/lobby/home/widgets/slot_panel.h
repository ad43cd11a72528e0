#pragma once

#include "engine/core/component.h"

namespace packets {
struct _s_slot_info;
}

namespace lobby {

// A machine's poster with its signs, which leads to the machine. The slots bring it: Panel_SlotInfo.
class SlotPanel : public engine::Component {
public:
    virtual void Update_PanelInfo(const packets::_s_slot_info& machine) = 0;
    EXPOSE(SlotPanel)
};

}  // namespace lobby
