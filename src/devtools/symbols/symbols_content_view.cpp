#include "devtools/symbols/symbols_content_view.h"

#include <fmt/ranges.h>

#include "engine/base/log.h"
#include "engine/data/numbers.h"
#include "engine/data/random.h"
#include "engine/data/text.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/host/play/slot_game_asset.h"

namespace devtools {
namespace {

bool IsVirtual(const std::string& id) {
    const auto& preset = slots::SlotGameAsset::slotPreset;
    return preset && preset->ContainsVirtualSymbol(id);
}

// One of the ids on the reel's strip, each as likely as the others.
std::string RandomSymbol(const slots::BaseReel& reel) {
    std::vector<std::string> ids;
    for (const std::string& part : slots::SplitIds(reel.Strip().GetStripString())) {
        std::string id(engine::Trim(part));
        if (!id.empty() && !IsVirtual(id) && std::ranges::find(ids, id) == ids.end())
            ids.push_back(std::move(id));
    }
    if (ids.empty()) return "1";
    const std::string& chosen = ids[size_t(engine::RandomInteger(0, int64_t(ids.size())))];
    return std::to_string(engine::ReadNumber<int32_t>(chosen).value_or(1));
}

}  // namespace

// --- Set-up

void SymbolsContentView::Initialize(slots::SlotMachine& machine, const std::vector<PresetValues>& stored,
                                    std::vector<engine::Ref<slots::ReelGroup>> reelGroups, Callback onSave,
                                    Callback onApply) {
    onSaveCallback = std::move(onSave);
    onApplyCallback = std::move(onApply);
    grid->Setup(std::move(reelGroups));
    grid->OnSymbolChanged.Add(this, &SymbolsContentView::OnSymbolChanged);
    SetupPresets(stored);
    SetupMenus();
    symbolsField->SetFilter([](char32_t c) { return c == ',' || (c < 0x80 && std::isalnum(int(c))); });
    symbolsField->Ended.Add(this, &SymbolsContentView::OnInputFieldEndEdit);
    machine.OnStateChange.Add(this, &SymbolsContentView::OnStateChangeHandler);
    SelectTabMenu(0);
}

void SymbolsContentView::SetupPresets(const std::vector<PresetValues>& stored) {
    for (size_t i = 0; i < presets.size(); ++i) {
        for (const auto& group : ReelGroups())
            presets[i].symbols.emplace_back(SymbolsGrid::CellCount(*group));
        if (i >= stored.size()) continue;
        for (size_t group = 0; group < std::min(stored[i].symbols.size(), ReelGroups().size()); ++group)
            if (!stored[i].symbols[group].empty())
                presets[i].symbols[group] = SplitCells(stored[i].symbols[group]);
        if (stored[i].cheatkeyInfo.key > 0 && stored[i].cheatkeyInfo.menu >= 0)
            presets[i].cheat = stored[i].cheatkeyInfo;
    }
}

void SymbolsContentView::SetupMenus() {
    for (int32 i = 0; i < PRESET_NUM; ++i)
        tabs.push_back(DeveloperKey::Make(*tabRoot, std::to_string(i + 1), [this, i] { SelectTabMenu(i); }));

    for (const auto& [id, sprite] : grid->Sprites().All()) {
        if (IsVirtual(id)) continue;
        DeveloperKey& key = DeveloperKey::Make(
            *paletteRoot, id, [this, index = palette.size()] { SelectSymbol(index); }, "DeveloperPictureKey");
        key.SetPicture(sprite);
        palette.push_back(key);
    }

    for (size_t i = 0; i < MAX_HISTORY_COUNT; ++i) {
        DeveloperKey& key =
            DeveloperKey::Make(*historyRoot, std::to_string(-int(i)), [this, i] { OnSelectHistory(i); });
        key.GetObject().SetActive(false);
        historyItems.push_back(key);
    }

    for (const slots::SlotPresetCheatkey& cheat : CheatKeys()) {
        const auto item = engine::Layouts::Build<CheatContentsItem>(*cheatScroll->Content());
        item->SetCheat(cheat);
        item->Toggle().Changed.Add(
            this, [this, i = int32(cheatItems.size())](bool on) { SelectCheat(on ? i : -1); });
        cheatItems.push_back(item);
    }
}

void SymbolsContentView::SetActive(bool on) {
    isOn = on;
    GetObject().SetActive(on);
}

// --- The chosen preset

void SymbolsContentView::SelectTabMenu(int32 presetIndex) {
    currentTab = presetIndex;
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->SetOn(int32(i) == presetIndex);
    ShowPreset();
    ShowCheat();
    ScrollToCheat();
}

void SymbolsContentView::ShowPreset() { grid->SetReelsByPreset(Current().symbols); }

void SymbolsContentView::SelectSymbol(size_t index) {
    for (size_t i = 0; i < palette.size(); ++i) palette[i]->SetOn(i == index);
    grid->SetPaint(palette[index]->GetLabel());
}

void SymbolsContentView::OnSymbolChanged(size_t group, size_t cell, const std::string& id) {
    SymbolIds& ids = Current().symbols[group];
    if (cell < ids.size()) ids[cell] = id;  // a preset of a smaller grid stays as it is
}

void SymbolsContentView::ClearSymbols() {
    for (SymbolIds& ids : Current().symbols) std::ranges::fill(ids, std::string());
    ShowPreset();
}

void SymbolsContentView::SelectCheat(int32 index) {
    Current().cheat = index < 0 ? CheatSelection() : CheatSelection{index, cheatItems[size_t(index)]->ID};
    ShowCheat();
}

void SymbolsContentView::ShowCheat() {
    for (const auto& item : cheatItems) item->Toggle().SetSilent(item->ID == Current().cheat.key);
}

void SymbolsContentView::ScrollToCheat() {
    engine::LayOut(cheatScroll->GetObject());
    const float hidden = cheatScroll->Content()->Size().y - cheatScroll->ViewSize().y;
    float down = 0;  // from the first row
    for (const auto& item : cheatItems)
        if (item->ID == Current().cheat.key)
            down = cheatItems.front()->GetObject().LocalPosition().y - item->GetObject().LocalPosition().y;
    cheatScroll->SetPosition({0, hidden > 0 ? 1 - down / hidden : 1});
}

// "8,8,8" fills the cells in their order; those behind the last one become random.
void SymbolsContentView::OnInputFieldEndEdit(const std::string& value) {
    if (value.empty()) return;
    const SymbolIds parts = SplitCells(value);
    size_t next = 0;
    for (SymbolIds& ids : Current().symbols)
        for (std::string& id : ids) id = next < parts.size() ? parts[next++] : std::string();
    ShowPreset();
    symbolsField->Set({});
}

// --- What the machine showed

void SymbolsContentView::OnStateChangeHandler(const std::string& state) {
    if (state != "SpinEndState" || !isOn) return;
    std::vector<SymbolIds> shown;
    for (size_t group = 0; group < ReelGroups().size(); ++group) shown.push_back(grid->ReadReels(group));
    if (!shown.empty()) engine::LogInfo("append : {}", fmt::join(shown.front(), ","));
    historyList.push_front(std::move(shown));
    if (historyList.size() > MAX_HISTORY_COUNT) historyList.pop_back();
    for (size_t i = 0; i < historyList.size(); ++i) historyItems[i]->GetObject().SetActive(true);
}

void SymbolsContentView::OnSelectHistory(size_t index) {
    Current().symbols = historyList.at(index);
    ShowPreset();
}

// --- Handing it on

std::vector<std::string> SymbolsContentView::ConvertPresetsToArray(int32 presetIndex,
                                                                   bool useRandomID) const {
    std::vector<std::string> texts;
    for (size_t group = 0; group < ReelGroups().size(); ++group) {
        SymbolIds ids = At(presetIndex).symbols[group];
        const slots::ReelGroup& reels = *ReelGroups()[group];
        for (size_t cell = 0; useRandomID && cell < ids.size(); ++cell)
            if (ids[cell].empty()) ids[cell] = RandomSymbol(*reels.GetReel(int32(cell) % reels.Column()));
        texts.push_back(fmt::format("{}", fmt::join(ids, ",")));
    }
    return texts;
}

void SymbolsContentView::Apply(int32 presetIndex) {
    onApplyCallback(presetIndex, At(presetIndex).cheat, ConvertPresetsToArray(presetIndex, true));
}

void SymbolsContentView::Save(int32 presetIndex) {
    onSaveCallback(presetIndex, At(presetIndex).cheat, ConvertPresetsToArray(presetIndex, false));
}

}  // namespace devtools
