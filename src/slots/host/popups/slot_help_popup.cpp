// What the machines are about: from their list, and shortly when one opens.
#include "app/text/term.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/ui/text.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/popups/add_slot_chip_popup.h"
#include "ui/openers/games.h"
#include "ui/openers/tables.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace slots {
namespace {

// It adds nothing to its base, but needs a type of its own to be registered under its PopupType.
class SlotHelpPopup : public ui::InstantiatePopup {
    EXPOSE(SlotHelpPopup)
};
const ui::PopupClass<SlotHelpPopup> slot_help_row(ui::PopupType::SlotHelpPopup);

// Closes by itself; the player may spin meanwhile.
class SlotEnterPopup : public ui::InstantiatePopup {
public:
    // The text is filled in before the base shows the popup, so that no old bet is seen. Without a
    // machine the bet counts as 0.
    bool ShowPopup() override {
        const auto machine = engine::World::Get().FindFirst<SlotMachine>();
        const int64 bet = machine ? machine->GetCurrentTotalBet() : 0;
        // The bet is in coins and the text speaks of chips: a total bet of 20,000 reads as 20.
        const int64 chips = bet / AddSlotChipPopup::kCoinsPerChip;
        text_Initbet_help->Set(app::FillTerm("slot_poker_one", engine::NumberText(chips, "#,0")));
        // The scene may close it sooner, when a hint, the pay table or the auto play settings
        // open.
        After(4, [this] { ClosePopup(); });
        return InstantiatePopup::ShowPopup();
    }

private:
    engine::Ref<engine::Text> text_Initbet_help;
    EXPOSE(SlotEnterPopup, text_Initbet_help)
};
const ui::PopupClass<SlotEnterPopup> slot_enter_row(ui::PopupType::SlotEnter);

// Each sample goes through the public opener, so it is shown the same way as from elsewhere in the
// program.
const ui::PopupSample samples[] = {{"SlotHelpPopup", [] { ui::ShowSlotHelpPopup(); }},
                                   {"SlotEnterPopup", [] { ui::ShowSlotEnterPopup(); }}};

}  // namespace
}  // namespace slots
