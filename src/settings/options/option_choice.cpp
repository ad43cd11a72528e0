/*
 * Offers the values of a choice setting, either as toggles side by side or as one line that opens
 * a panel. Both take their captions from the table of choices, show the pending value and write
 * through Change. The toggles are set silently when a value is shown, so that showing it doesn't
 * write it again.
 */
#include "settings/options/option_choice.h"

#include "engine/ui/layout.h"
#include "settings/options/choices.h"
#include "settings/options/pending.h"
#include "settings/panels/table_select_controls.h"
#include "settings/panels/voice_select_controls.h"

namespace settings {

void OptionChoice::OnCreated() {
    // The base binds the key and caption first; the entries are then built from the same key.
    Option::OnCreated();
    // The value is compared as text, so an empty without_ leaves nothing out.
    for (const Choice& choice : ChoicesOf(Key()))
        if (std::to_string(choice.value) != without_) Add(choice);
}

void OptionChoice::Add(const Choice& choice) {
    const auto entry = engine::Layouts::Build(entry_, *choices_);
    entry->SetName(Key() + std::to_string(choice.value));
    if (const auto label = entry->GetBelow<engine::Text>(true)) label->SetTerm(choice.caption);
    if (const auto cloth = entry->Find("cloth")) cloth->Get<engine::Surface>()->SetStyle(choice.style);
    const auto toggle = entry->Get<engine::Toggle>();
    // When the player picks another value, the former toggle goes off too. Without the test it
    // would write its own value as well.
    toggle->Changed.Add(this, [this, value = choice.value](bool on) {
        if (on) Change(Key(), value);
    });
    toggles_.emplace_back(choice.value, toggle);
    if (const auto test = entry->Find("test"))
        test->Get<engine::Button>()->Clicked.Add(this, [voice = app::VoiceType(choice.value)] {
            // The sample plays at the pending volume, from percent to a fraction: 70 becomes 0.7.
            PlayVoiceSample(voice, float(PendingNumber("voice_value")) / 100);
        });
}

void OptionChoice::ShowPending() {
    const int value = PendingNumber(Key());
    // A pending value that isn't offered is shown as the first entry, but not changed in the
    // document. The test for an empty list guards toggles_[0].
    const bool offered = std::to_string(value) != without_ || toggles_.empty();
    Select(toggles_, offered ? value : toggles_[0].first);
}

void Select(const ChoiceToggles& toggles, int chosen) {
    if (toggles.empty()) return;
    const auto group = toggles[0].second->GetObject().GetAbove<engine::ToggleGroup>();
    // The toggles are set one after another, so for a moment none may be on, as when 1 goes off
    // before 3 comes on. The group has to allow that until the loop is done.
    group->SetAllowAllOff(true);
    for (const auto& [value, toggle] : toggles) toggle->SetSilent(value == chosen);
    group->SetAllowAllOff(false);
}

void OptionPick::ShowPending() {
    const Choice* choice = FindChoice(Key(), PendingNumber(Key()));
    // A value without a choice leaves the line as it was.
    if (!choice) return;
    value_->SetTerm(choice->caption);
    if (*choice->style) cloth_->SetStyle(choice->style);
    cloth_->Show(*choice->style);
}

void OptionPick::OnClickPick() {
    // The callback holds a copy of the key and not the line itself, so it still works if the line
    // is gone when the panel answers.
    const auto done = [key = Key()](int value) { Change(key, value); };
    const int now = PendingNumber(Key());
    if (Key() == "voice_ty") {
        if (const auto voices = VoiceSelectControls::Of(*this))
            voices->Show(app::VoiceType(now), float(PendingNumber("voice_value")) / 100, done);
    } else if (const auto tables = TableSelectControls::Of(*this)) {
        // Bounty cloths have their own enum and their own way into the panel; the other keys share
        // TableType.
        if (Key() == "btable")
            tables->Show_Bounty(app::BTableType(now), done);
        else
            tables->Show(Key() == "tableimage" ? TableSelectControls::TableSelectType::NTable
                                               : TableSelectControls::TableSelectType::TRTable,
                         app::TableType(now), done);
    }
}

}  // namespace settings
