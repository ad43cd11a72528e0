/*
 * Lets a developer pick a result and leaves its number in CheatInfo::cheatkey. Initialize makes
 * one item for each key of CheatKeys, a switched-on item turns the others off, and Apply copies
 * the chosen number. The machine's state changes set it back to -1. Shortcut goes the same way
 * without the page being open.
 */
#include "devtools/play/cheat_contents.h"

#include "devtools/frame/developer_tools_viewer.h"
#include "engine/anim/tween.h"
#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/slot_game_asset.h"

namespace devtools {

using engine::Tween;
using slots::CheatInfo;

// The order matters to Shortcut, which counts along this list. With two named keys in the preset,
// digit 3 picks "Free spins". Numbers that occur in both lists are kept twice.
std::vector<slots::SlotPresetCheatkey> CheatKeys() {
    static const std::vector<slots::SlotPresetCheatkey> kOfEveryMachine{
        {10, "Free spins"}, {11, "Link respins"}, {20, "Jackpot"},   {4, "Big win"},
        {5, "Huge win"},    {6, "Mega win"},      {7, "Epic win"},   {2, "Small win"},
        {1, "No win"},      {8, "Capped win"},    {3, "Mini win"},   {21, "Grand jackpot"},
        {22, "Jackpot 2"},  {23, "Jackpot 3"},    {24, "Jackpot 4"}, {25, "Jackpot 5"},
    };
    if (!slots::SlotGameAsset::slotPreset) return {};
    std::vector<slots::SlotPresetCheatkey> keys = slots::SlotGameAsset::slotPreset->cheatkeyList;
    keys.insert(keys.end(), kOfEveryMachine.begin(), kOfEveryMachine.end());
    std::erase_if(keys, [](const slots::SlotPresetCheatkey& key) { return key.name.empty(); });
    return keys;
}

void CheatContentsItem::SetCheat(const slots::SlotPresetCheatkey& cheat) {
    ID = cheat.id;
    nameText->Set(cheat.name);
    idText->SetNumber(cheat.id);
    GetObject().SetName(fmt::format("cheat{}", cheat.id));
}

void CheatContents::Initialize() {
    const std::vector<slots::SlotPresetCheatkey> keys = CheatKeys();
    if (keys.empty()) SetActive(false);
    for (int32 i = 0; i < int32(keys.size()); ++i) {
        const auto item = engine::Layouts::Build<CheatContentsItem>(*cheatRoot);
        item->SetCheat(keys[size_t(i)]);
        // Only a switch to on selects. If signals for off passed too, the items that SelectItem
        // turns off would select themselves in turn.
        item->Toggle().Changed.Add(this, [this, i](bool on) {
            if (on) SelectItem(i);
        });
        cheatItems.push_back(item);
    }
    SlotMachine()->OnStateChange.Add(this, &CheatContents::OnStateChangeHandler);
    HideMinView();
    ResetCheatInfo();
}

void CheatContents::SetActive(bool isOn) {
    SlotMachineContents::SetActive(isOn);
    if (!isOn) HideMinView();
}

void CheatContents::SelectItem(int32 index) {
    for (int32 i = 0; i < int32(cheatItems.size()); ++i) cheatItems[size_t(i)]->Toggle().Set(i == index);
}

int32 CheatContents::GetSelectedCheatkeyID() const {
    for (const auto& item : cheatItems)
        if (item->Toggle().On()) return item->ID;
    return -1;
}

// With nothing selected this writes -1, the same as a reset.
void CheatContents::Apply() { CheatInfo::cheatkey = GetSelectedCheatkeyID(); }
void CheatContents::ResetCheatInfo() { CheatInfo::cheatkey = -1; }

void CheatContents::OnApplyButtonClickHandler() {
    Apply();
    viewer->CloseAllContents();
}

// A cheat holds for one spin.
void CheatContents::OnStateChangeHandler(const std::string& state) {
    // Only the number is reset. The item stays switched on, so another Apply asks for the same
    // result again.
    if (state == "SpinStopState" || state == "EnterState") ResetCheatInfo();
}

void CheatContents::OnFrame() {
    if (IsOn() || IgnoreShortcut() || !AnyShiftKey()) return;
    if (const int32 number = DigitKey()) Shortcut(number);
}

void CheatContents::Shortcut(int32 miniViewNum) {
    // The items are made in Initialize, so a page that was never opened is switched on and off
    // once. Otherwise the list would be empty and each number out of range.
    if (!IsInitialize()) {
        SetActive(true);
        SetActive(false);
    }
    if (miniViewNum < 1 || miniViewNum > int32(cheatItems.size())) return;
    const CheatContentsItem& item = *cheatItems[size_t(miniViewNum) - 1];
    item.Toggle().Set(true);
    Apply();
    viewer->CloseAllContents();
    // Shown after the pages are closed, because SetActive(false) takes the banner down.
    ShowMinView(item.GetCheatKey(), miniViewNum - 1);
}

void CheatContents::ShowMinView(const std::string& cheatKey, int32 index) {
    miniVewCheatNameText->Set(fmt::format("{} ({})", cheatKey, index));
    // Stops a banner that is still running, or the Hide at the end of its sequence would cut the
    // new one short.
    HideMinView();
    miniView->Show();
    miniView->SetOpacity(0);
    // The banner takes 0.05 + 0.95 + 0.3 = 1.3 seconds in all and is then hidden.
    engine::Sequence()
        .Then(*miniView, Tween::Fade(1), {.seconds = 0.05})
        .Wait(0.95)
        .Then(*miniView, Tween::Fade(0), {.seconds = 0.3})
        .Call([this] { miniView->Hide(); })
        .Start(*miniView);
}

void CheatContents::HideMinView() {
    if (!miniView) return;
    Tween::StopAll(*miniView);
    miniView->Hide();
}

}  // namespace devtools
