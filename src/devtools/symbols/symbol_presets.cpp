#include "devtools/symbols/symbol_presets.h"

#include "engine/base/files.h"
#include "engine/data/json.h"

namespace devtools {

using engine::Json;
using engine::TakeMember;

SymbolIds SplitCells(std::string_view text) {
    SymbolIds ids(1);
    for (const char c : text) {
        if (c == ',')
            ids.emplace_back();
        else
            ids.back() += c;
    }
    return ids;
}

PresetGroupInfo* SymbolsContentsInfo::GetPresetGroup(const std::string& id) {
    const auto found = std::ranges::find(presetGroupInfos, id, &PresetGroupInfo::id);
    return found == presetGroupInfos.end() ? nullptr : &*found;
}

PresetGroupInfo& SymbolsContentsInfo::MakePresetGroup(const std::string& id) {
    if (PresetGroupInfo* known = GetPresetGroup(id)) return *known;
    return presetGroupInfos.emplace_back(PresetGroupInfo{id, std::vector<PresetValues>(PRESET_NUM)});
}

std::string SymbolsContentsInfo::ToString() const {
    std::string text;
    for (const PresetGroupInfo& group : presetGroupInfos) {
        text += "SymbolsContentsInfo : " + group.id + '\n';
        for (size_t i = 0; i < group.presets.size(); ++i) {
            const PresetValues& preset = group.presets[i];
            text += fmt::format("    - preset index : {}\n", i);
            if (preset.cheatkeyInfo.key > 0)
                text += fmt::format("        - cheatkey item : {}\n", preset.cheatkeyInfo.key);
            for (size_t reel = 0; reel < preset.symbols.size(); ++reel)
                text += fmt::format("        - reel index : {} , syms : {}\n", reel, preset.symbols[reel]);
        }
    }
    return text;
}

// --- The file

static PresetValues ReadPreset(const Json& json) {
    PresetValues preset;
    TakeMember(json, "cheat_menu", preset.cheatkeyInfo.menu);
    TakeMember(json, "cheat_key", preset.cheatkeyInfo.key);
    for (const Json& text : json.value("symbols", Json::array()))
        if (text.is_string()) preset.symbols.push_back(text);
    return preset;
}

SymbolsContentsInfo SymbolsContentsInfo::Read(const std::filesystem::path& file) {
    SymbolsContentsInfo info;
    const std::optional<std::string> text = engine::ReadFile(file);
    const Json groups = text ? engine::ReadJson(*text) : Json();
    if (!groups.is_object()) return info;
    for (const auto& [id, presets] : groups.items()) {
        PresetGroupInfo& group = info.MakePresetGroup(id);
        for (size_t i = 0; presets.is_array() && i < std::min(presets.size(), group.presets.size()); ++i)
            if (presets[i].is_object()) group.presets[i] = ReadPreset(presets[i]);
    }
    return info;
}

bool SymbolsContentsInfo::Write(const std::filesystem::path& file) const {
    Json groups = Json::object();
    for (const PresetGroupInfo& group : presetGroupInfos) {
        Json& presets = groups[group.id] = Json::array();
        for (const PresetValues& preset : group.presets)
            presets.push_back({{"cheat_menu", preset.cheatkeyInfo.menu},
                               {"cheat_key", preset.cheatkeyInfo.key},
                               {"symbols", preset.symbols}});
    }
    return engine::WriteFile(file, engine::JsonText(groups, 1));
}

}  // namespace devtools
