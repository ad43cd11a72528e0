// What the machines are about: from their list, and shortly when one opens.
#include "ui/openers/games.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace slots {
namespace {

class SlotHelpPopup : public ui::InstantiatePopup {
    EXPOSE(SlotHelpPopup)
};
const ui::PopupClass<SlotHelpPopup> slot_help_row(ui::PopupType::SlotHelpPopup);

// Closes by itself; the player may spin meanwhile.
class SlotEnterPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        After(4, [this] { ClosePopup(); });
        return InstantiatePopup::ShowPopup();
    }

private:
    EXPOSE(SlotEnterPopup)
};
const ui::PopupClass<SlotEnterPopup> slot_enter_row(ui::PopupType::SlotEnter);

const ui::PopupSample samples[] = {{"SlotHelpPopup", [] { ui::ShowSlotHelpPopup(); }},
                                   {"SlotEnterPopup", [] { ui::ShowSlotEnterPopup(); }}};

}  // namespace
}  // namespace slots
