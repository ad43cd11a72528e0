// What other features bring to the home page, for tests that run without them.
#pragma once

#include "engine/ui/text.h"
#include "lobby/home/widgets/slot_panel.h"
#include "net/packets/lobby/slot/slots.h"

namespace lobby {

// The classes offer the fields and click handlers named in their EXPOSE lines, and the handlers do
// nothing. The slot panel alone does some work: an update copies the machine's title into its
// text.
class Panel_SlotInfo : public SlotPanel {
public:
    void Update_PanelInfo(const packets::_s_slot_info& machine) override {
        textTitle->Set(machine.slot_title);
    }

private:
    void OnClick_Banner() {}
    void OnClick_Download() {}
    engine::Ref<engine::Text> textTitle;
    EXPOSE(Panel_SlotInfo, textTitle, OnClick_Banner, OnClick_Download)
};

class SeatCallStrip : public engine::Component {
private:
    void OnClickEnter() {}
    EXPOSE(SeatCallStrip, OnClickEnter)
};

class OpenTablesBar : public engine::Component {
private:
    // Nothing is listed, as this class has neither fields nor handlers.
    EXPOSE(OpenTablesBar)
};

class OpenTableTile : public engine::Component {
private:
    void OnClick() {}
    EXPOSE(OpenTableTile, OnClick)
};

}  // namespace lobby
