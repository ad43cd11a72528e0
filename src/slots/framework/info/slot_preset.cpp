/*
 * Looks up entries in a machine's preset and splits the version of the slots' content into its
 * parts, where Script and Assets both start from Full, which turns to version.txt only while no
 * version is set.
 */
#include "slots/framework/info/slot_preset.h"

#include <algorithm>

#include "app/text/program.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace slots {

std::string SlotPreset::GetSymbolThumbnail(const std::string& symbol) const {
    for (const auto& thumbnail : symbolThumbnailList)
        if (thumbnail.id == symbol) return thumbnail.sprite;
    return {};
}

bool SlotPreset::ContainsVirtualSymbol(const std::string& symbol) const {
    return std::count(virtualSymbolList.begin(), virtualSymbolList.end(), symbol) > 0;
}

const PaytableInfo* SlotPreset::FindPaytable(PaytableType type) const {
    for (const auto& paytable : paytableList)
        if (paytable.type == type) return &paytable.info;
    return nullptr;
}

std::string SlotGameVersion::Full() {
    // After a failed read the text is still empty, so the next call tries the file again.
    if (full.empty())
        if (const auto versions = engine::ReadFile(engine::ContentFolder() / "version.txt"))
            full = app::ExtractSlotVersion(*versions);
    if (!full.empty()) return full;
    engine::LogInfo("SlotGameVersion is null or empty");
    return "0.0.0.0";
}

std::string SlotGameVersion::Script() {
    const std::string version = Full();
    const size_t dot = version.rfind('.');
    // In "v1.4.220" the last dot is at 4, so 3 characters from index 1 give "1.4". With a dot at 0
    // the length would wrap round.
    return dot == version.npos || dot < 1 ? std::string() : version.substr(1, dot - 1);
}

std::string SlotGameVersion::Assets() {
    const std::string version = Full();
    return version.substr(version.rfind('.') + 1);  // all of it without a dot
}

}  // namespace slots
