#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "net/packets/core/types.h"

namespace devtools {

using packets::int32;

constexpr int32 PRESET_NUM = 10;

// The ids of one reel group's cells, row by row from the top. An empty one is random.
using SymbolIds = std::vector<std::string>;
SymbolIds SplitCells(std::string_view text);  // "8,,1": three cells

// A cheat key together with its place in the menu.
struct CheatSelection {
    int32 menu = -1;
    int32 key = 0;
};

struct PresetValues {
    CheatSelection cheatkeyInfo{0, 0};
    std::vector<std::string> symbols;  // a text for each reel group: ids with commas between them
};

// The presets of one combination of reel groups.
struct PresetGroupInfo {
    std::string id;
    std::vector<PresetValues> presets;
};

// All that was saved for a machine.
struct SymbolsContentsInfo {
    std::vector<PresetGroupInfo> presetGroupInfos;

    PresetGroupInfo* GetPresetGroup(const std::string& id);  // null: nothing was saved
    PresetGroupInfo& MakePresetGroup(const std::string& id);
    std::string ToString() const;

    static SymbolsContentsInfo Read(const std::filesystem::path& file);  // empty without a file
    bool Write(const std::filesystem::path& file) const;
};

}  // namespace devtools
