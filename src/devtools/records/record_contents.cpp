/*
 * Ties three collapsible sections to the spin record of the current machine. While the page is
 * active, each update of the record goes through UpdateAll to the sections. Opening or closing a
 * section comes back through its onExpand, and the state of all three is then stored.
 */
#include "devtools/records/record_contents.h"

#include "engine/data/json.h"
#include "engine/store/preferences.h"
#include "slots/framework/machine/slot_machine.h"

namespace devtools {

constexpr char KEY_EXPAND_STATE[] = "DevTools_RC_Expand_State";

// The names are the keys of the stored state, so a renamed section no longer finds its old value.
std::array<RecordContents::Section, 3> RecordContents::Sections() const {
    return {
        {{"isExpandTotal", *totalItem}, {"isExpandDetails", *detailsItem}, {"isExpandGraph", *graphItem}}};
}

slots::SpinRecord* RecordContents::Record() const {
    return SlotMachine() ? &SlotMachine()->GetSpinRecord() : nullptr;
}

void RecordContents::Initialize() {
    // Loads before it listens, since SetExpanded raises onExpand and would store the state while
    // it is still being restored.
    LoadExpandState();
    for (const Section& section : Sections()) {
        RecordContentsItem& item = section.item;
        item.onExpand.Add(this, [this, &item](bool on) { OnExpandItem(item, on); });
    }
}

void RecordContents::SetActive(bool isOn) {
    SlotMachineContents::SetActive(isOn);
    slots::SpinRecord* const record = Record();
    if (!record) return;
    // Removed first in either case, so that activating twice doesn't subscribe twice.
    record->OnUpdate.Remove(this, &RecordContents::UpdateAll);
    if (!isOn) return;
    record->OnUpdate.Add(this, &RecordContents::UpdateAll);
    // The record may have changed while the page wasn't listening.
    UpdateAll();
}

void RecordContents::UpdateAll() {
    if (const slots::SpinRecord* record = Record())
        for (const Section& section : Sections()) section.item.UpdateItem(*record);
}

void RecordContents::Reset() {
    if (slots::SpinRecord* record = Record()) record->Reset();
    UpdateAll();
}

void RecordContents::OnExpandItem(RecordContentsItem& item, bool isOn) {
    // A closed section skips the updates, so it has to catch up on opening.
    if (isOn && Record()) item.UpdateItem(*Record());
    SaveExpandState();
}

// Without a stored state all are open; one that the state doesn't name is closed.
void RecordContents::LoadExpandState() {
    const engine::Json state = engine::ReadJson(engine::StoredPreferences().GetText(KEY_EXPAND_STATE));
    for (const Section& section : Sections()) {
        bool isOpen = !state.is_object();
        engine::TakeMember(state, section.name, isOpen);
        section.item.SetExpanded(isOpen);
    }
}

void RecordContents::SaveExpandState() const {
    engine::Json state;
    for (const Section& section : Sections()) state[section.name] = section.item.IsExpanded();
    engine::StoredPreferences().SetText(KEY_EXPAND_STATE, engine::JsonText(state));
}

}  // namespace devtools
