#pragma once

#include <array>
#include <deque>

#include "devtools/frame/developer_key.h"
#include "devtools/play/cheat_contents.h"
#include "devtools/symbols/symbols_grid.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/input_field.h"

namespace devtools {

// The editor for one combination of reel groups: ten presets, what the last spins showed, and the keys that
// save and apply.
class SymbolsContentView : public engine::Component {
public:
    static constexpr size_t MAX_HISTORY_COUNT = 15;
    // With the preset's number, its cheat and a text for each reel group.
    using Callback = std::function<void(int32, CheatSelection, const std::vector<std::string>&)>;

    void Initialize(slots::SlotMachine& machine, const std::vector<PresetValues>& stored,
                    std::vector<engine::Ref<slots::ReelGroup>> reelGroups, Callback onSave, Callback onApply);
    void SetActive(bool isOn);  // it is the combination that the machine shows
    bool IsOn() const { return isOn; }

    void SelectTabMenu(int32 presetIndex);
    int32 GetCurrentPresetIndex() const { return currentTab; }
    void Apply(int32 presetIndex);
    void Save(int32 presetIndex);
    void ClearSymbols();

    // Random cells stay empty, or get a symbol of their reel.
    std::vector<std::string> ConvertPresetsToArray(int32 presetIndex, bool useRandomID) const;
    const std::vector<SymbolIds>& PresetSymbols(int32 presetIndex) const { return At(presetIndex).symbols; }
    const std::vector<engine::Ref<slots::ReelGroup>>& ReelGroups() const { return grid->Groups(); }

private:
    struct Preset {
        std::vector<SymbolIds> symbols;  // of each reel group
        CheatSelection cheat;
    };
    const Preset& At(int32 index) const { return presets.at(size_t(index)); }
    Preset& Current() { return presets.at(size_t(currentTab)); }

    void SetupPresets(const std::vector<PresetValues>& stored);
    void SetupMenus();
    void ShowPreset();
    void SelectSymbol(size_t index);
    void SelectCheat(int32 index);
    void ShowCheat();
    void ScrollToCheat();
    void OnSymbolChanged(size_t group, size_t cell, const std::string& id);
    void OnStateChangeHandler(const std::string& state);
    void OnSelectHistory(size_t index);
    void OnInputFieldEndEdit(const std::string& value);
    void OnApplyButtonClickHandler() { Apply(currentTab); }
    void OnSaveButtonClickHandler() { Save(currentTab); }

    engine::Ref<SymbolsGrid> grid;
    engine::Ref<engine::Object> tabRoot, paletteRoot, historyRoot;
    engine::Ref<engine::ScrollView> cheatScroll;
    engine::Ref<engine::InputField> symbolsField;

    std::array<Preset, PRESET_NUM> presets;
    int32 currentTab = 0;
    std::deque<std::vector<SymbolIds>> historyList;  // the newest first
    std::vector<engine::Ref<DeveloperKey>> tabs, palette, historyItems;
    std::vector<engine::Ref<CheatContentsItem>> cheatItems;
    Callback onSaveCallback, onApplyCallback;
    bool isOn = false;
    EXPOSE(SymbolsContentView, grid, tabRoot, paletteRoot, historyRoot, cheatScroll, symbolsField,
           ClearSymbols, OnApplyButtonClickHandler, OnSaveButtonClickHandler)
};

}  // namespace devtools
