#pragma once

#include "engine/ui/text.h"
#include "lobby/home/widgets/slot_panel.h"
#include "net/packets/lobby/slot/slots.h"

namespace lobby {

// The slot machine that the player played last. Who has played none sees the new and featured ones in turn.
class RecentSlotButton : public engine::Component {
public:
    void OnShown() override;
    void OnHidden() override;

private:
    using Machines = packets::List<packets::_s_slot_info>;
    void UpdateRecentSlotButton(const Machines& machines);
    void ShowMachine(const packets::_s_slot_info& machine, const char* caption);
    void OnClickSlot();

    packets::uint32 shown_ = 0;  // the machine's number
    engine::Ref<SlotPanel> panel_SlotInfo;
    engine::Ref<engine::Text> captionText;
    engine::Ref<engine::Object> allSlots;  // until there is a machine: the way to the list
    EXPOSE(RecentSlotButton, panel_SlotInfo, captionText, allSlots, OnClickSlot)
};

}  // namespace lobby
