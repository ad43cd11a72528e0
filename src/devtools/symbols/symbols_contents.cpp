/*
 * Keeps one preset editor for each combination of reel groups and passes the applied preset on
 * through the shared CheatInfo. ForceUpdate handles the keys, gathers the active reel groups,
 * joins their names into an id and, when that id has changed, brings up the editor that belongs to
 * it. The same id is the key of the editors and of the stored presets, so other names for the
 * groups would lead to other presets. An editor calls back with its preset, either to write it to
 * the file or to apply it. What was applied stays in CheatInfo until the machine reports a state
 * that clears it.
 */
#include "devtools/symbols/symbols_contents.h"

#include <fmt/ranges.h>

#include "devtools/frame/developer_tools_viewer.h"
#include "engine/anim/tween.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/numbers.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/slot_game_asset.h"

namespace devtools {

using engine::Key;
using engine::LogInfo;
using engine::Tween;
using slots::CheatInfo;

constexpr char TOAST_ID[] = "SymbolsContentsToast";

// --- Set-up

bool SymbolsContents::PreInitialize() {
    if (!SlotMachineContents::PreInitialize()) return false;
    ResetCheatInfo();
    return true;
}

// The order matters here. The full list of reel groups is needed to choose and name the active
// ones, and the file must be read before the first editor is made, since MakeContentView fills it
// from the stored presets.
void SymbolsContents::Initialize() {
    slots::SlotMachine& machine = *SlotMachine();
    machine.OnStateChange.Add(this, &SymbolsContents::OnStateChangeHandler);
    reelGroupList = machine.GetObject().GetAllBelow<slots::ReelGroup>(true);
    LoadFromStorage();
    if (miniView) viewer->AddToastNotificationView(TOAST_ID, miniView->GetObject());
    UpdateActivedReelGroups();
    if (UpdateContentID()) SetContentView(currentContentID);
    ResetCheatInfo();
}

// --- Reel groups

void SymbolsContents::UpdateActivedReelGroups() {
    activedReelGroupList.clear();
    // Returns whether any group has been kept so far, so it can serve as the predicate below:
    // find_if stops at the first active group. With several machine items the result is ignored
    // and each active group is kept, in the order of the items.
    const auto keep = [this](const engine::Ref<slots::ReelGroup>& group) {
        if (group && group->GetObject().ActiveInTree()) activedReelGroupList.push_back(group);
        return !activedReelGroupList.empty();
    };
    const slots::MachineItemGroup& machines = SlotMachine()->MachineGroup();
    if (machines.Count() > 1)
        return machines.ForEach([&](slots::MachineItem& item) { keep(item.GetReelGroup()); });
    // A single machine shows one group: that of its main item or, if that is missing or inactive,
    // the first active one in the list.
    if (!keep(machines.MainItem().GetReelGroup())) std::ranges::find_if(reelGroupList, keep);
}

// Layouts needn't name their reel groups, and may give one name twice.
std::string SymbolsContents::NameOf(const slots::ReelGroup& wanted) const {
    const std::string& name = wanted.GetObject().Name();
    // Counts the groups of the same name that come earlier in the full list, active or not, so the
    // number doesn't change with what is active. Three groups called "Main" become "Main",
    // "Main#2" and "Main#3"; a second one without a name becomes "ReelGroup#2".
    int32 number = 1;
    for (const engine::Ref<slots::ReelGroup>& group : reelGroupList) {
        if (group == &wanted) break;
        if (group && group->GetObject().Name() == name) ++number;
    }
    const std::string shown = name.empty() ? "ReelGroup" : name;
    return number == 1 ? shown : fmt::format("{}#{}", shown, number);
}

bool SymbolsContents::UpdateContentID() {
    std::vector<std::string> names;
    for (const engine::Ref<slots::ReelGroup>& group : activedReelGroupList) names.push_back(NameOf(*group));
    const std::string id = fmt::format("{}", fmt::join(names, ","));
    // While no reel group is active the id is empty; the former id and its editor then stay as
    // they are.
    if (id.empty() || id == currentContentID) return false;
    LogInfo("Content ID Changed : {}", id);
    currentContentID = id;
    reelGroupNameText->Set(id);
    return true;
}

void SymbolsContents::SetContentView(const std::string& id) {
    LogInfo("SymbolsContents - SetContentView : {}", id);
    // A reference to the map's own entry, which is empty for a new id. The steps below rely on it:
    // a destroyed editor must read as empty here so that a new one takes its place under the same
    // id.
    engine::Ref<SymbolsContentView>& view = contentViews[id];
    // A feature's reels may have been made anew.
    if (view && view->ReelGroups() != activedReelGroupList) view->GetObject().Destroy();
    if (!view) view = MakeContentView(id);
    for (const auto& [other, shown] : contentViews) shown->SetActive(other == id);
    currentView = view;
    DisplayMessageText("ReelGroups changed : " + id);
}

SymbolsContentView& SymbolsContents::MakeContentView(const std::string& id) {
    const PresetGroupInfo* stored = symbolsContentsInfo.GetPresetGroup(id);
    SymbolsContentView& view = *engine::Layouts::Build<SymbolsContentView>(*contentViewArea);
    // The callbacks hold their own copy of the id, so this editor saves under its own combination
    // even after currentContentID has moved on. A combination that was never stored starts with an
    // empty list.
    view.Initialize(
        *SlotMachine(), stored ? stored->presets : std::vector<PresetValues>(), activedReelGroupList,
        [this, id](int32 preset, CheatSelection cheat, const auto& texts) {
            SaveToStorage(id, preset, cheat, texts);
        },
        [this, id](int32 preset, CheatSelection cheat, const auto& texts) {
            Apply(id, preset, cheat, texts);
        });
    return view;
}

void SymbolsContents::ForceUpdate() {
    // The keys come before the test for initialisation, because a digit may call Apply, which can
    // initialise the page itself.
    if (GetObject().ActiveInTree()) UpdateShortcut();
    if (!IsInitialize() || !SlotMachine()) return;
    UpdateActivedReelGroups();
    if (!UpdateContentID()) return;
    CheatInfo::symbols.clear();  // they were meant for the other reels
    SetContentView(currentContentID);
}

// --- Applying

void SymbolsContents::Apply(int32 presetIndex) {
    // Opening and closing the page is meant to run Initialize; until that has happened there is no
    // current editor to apply from.
    if (!IsInitialize()) {
        SetActive(true);
        SetActive(false);
    }
    if (currentView) currentView->Apply(presetIndex);
}

void SymbolsContents::Apply(const std::string&, int32 presetIndex, CheatSelection cheat,
                            const std::vector<std::string>& presets) {
    // With no cheat chosen the key becomes -1, which differs from the 0 that ResetCheatInfo leaves
    // behind.
    CheatInfo::cheatkey = cheat.key == 0 ? -1 : cheat.key;
    // One flat list for all reel groups, in the order of the texts: two texts of 15 cells give 30
    // numbers, the first group's in front. It is collected apart, so a cell that is no number
    // leaves the former symbols in place.
    std::vector<packets::uint32> symbols;
    for (const std::string& text : presets) {
        for (const std::string& id : SplitCells(text)) {
            const std::optional<int32> number = engine::ReadNumber<int32>(id);
            if (!number) return engine::LogError("The preset has \"{}\", which is no symbol", id);
            symbols.push_back(packets::uint32(*number));
        }
    }
    CheatInfo::symbols = symbols;
    LogInfo("Apply - Cheat : {} Preset : {} , Length : {} , syms : {}", cheat.key, presetIndex,
            symbols.size(), fmt::join(symbols, ", "));
    if (IsOn()) viewer->CloseAllContents();
    if (!miniView) return;
    miniView->Set(*currentView, presetIndex, cheat.key);
    viewer->ShowToastNotificationView(TOAST_ID);
}

void SymbolsContents::ResetCheatInfo() {
    CheatInfo::symbols.clear();
    CheatInfo::cheatkey = 0;
}

void SymbolsContents::OnStateChangeHandler(const std::string& state) {
    // Either state ends the effect of a preset, which must then be applied again.
    if (state == "SpinStopState" || state == "EnterState") ResetCheatInfo();
}

// --- The file

std::filesystem::path SymbolsContents::GetFileName() {
    // Each slot preset has its own file, so id 12 gives syms_12.sav; with no slot preset loaded
    // the number is 0.
    const auto& preset = slots::SlotGameAsset::slotPreset;
    return engine::DataFolder() / "devtools" / fmt::format("syms_{}.sav", preset ? preset->id : 0);
}

void SymbolsContents::SaveToStorage(const std::string& id, int32 presetIndex, CheatSelection cheat,
                                    const std::vector<std::string>& presets) {
    LogInfo("Save Start!! : {}", GetFileName().filename().string());
    // The record in memory changes before the file is written. If writing fails, the preset is
    // still kept here and goes out with the next save that succeeds. An index outside the presets
    // throws.
    symbolsContentsInfo.MakePresetGroup(id).presets.at(size_t(presetIndex)) = {cheat, presets};
    if (!symbolsContentsInfo.Write(GetFileName())) return DisplayMessageText("The presets can't be written.");
    const std::string message =
        fmt::format("Save complete - id : {} , preset index : {}, \ncheatkey : ({}, {})\nsymbols : {}", id,
                    presetIndex, cheat.menu, cheat.key, fmt::join(presets, ","));
    LogInfo("{}", message);
    DisplayMessageText(message);
}

void SymbolsContents::LoadFromStorage() {
    LogInfo("Load Start!! : {}", GetFileName().filename().string());
    symbolsContentsInfo = SymbolsContentsInfo::Read(GetFileName());
    LogInfo("{}", symbolsContentsInfo.ToString());
    LogInfo("Load Complete!!");
    DisplayMessageText("Load complete.");
}

// --- Keys and messages

void SymbolsContents::UpdateShortcut() {
    if (IgnoreShortcut()) return;
    // 0 stands for no digit, and holding Shift has the same effect. Key 1 means the preset with
    // index 0.
    const int32 digit = AnyShiftKey() ? 0 : DigitKey();
    if (digit > 0 && !IsOn()) return Apply(digit - 1);
    if (!IsOn() || !currentView) return;
    const engine::UiInput& input = engine::Ui::Get().input;
    // Read before the digit is handled, so the arrows count from the tab that was open at the
    // start; if both are pressed at once, the arrow wins. Adding PRESET_NUM - 1 steps back without
    // going below zero: with ten presets, 0 leads to 9.
    const int32 tab = currentView->GetCurrentPresetIndex();
    if (digit > 0) currentView->SelectTabMenu(digit - 1);
    if (input.WentDown(Key::Left)) currentView->SelectTabMenu((tab + PRESET_NUM - 1) % PRESET_NUM);
    if (input.WentDown(Key::Right)) currentView->SelectTabMenu((tab + 1) % PRESET_NUM);
    // The index is asked for again, since the keys above may have changed the tab.
    if (input.WentDown(Key::A))
        currentView->Apply(currentView->GetCurrentPresetIndex());
    else if (input.WentDown(Key('s')))
        currentView->Save(currentView->GetCurrentPresetIndex());
}

void SymbolsContents::DisplayMessageText(const std::string& message) {
    messageText->Set(message);
    engine::Object& text = messageText->GetObject();
    const engine::Ref<engine::AlphaGroup> fading = text.Get<engine::AlphaGroup>();
    if (!fading) return;
    // An earlier message may have faded out already, so the text is made opaque first. It then
    // stays for two seconds and is gone after three. Without an AlphaGroup it simply remains.
    fading->SetOpacity(1);
    Animate(text, Tween::Fade(0), {.seconds = 1, .delay = 2});
}

}  // namespace devtools
