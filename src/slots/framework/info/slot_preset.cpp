#include "slots/framework/info/slot_preset.h"

#include <algorithm>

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

std::vector<SlotPosterItem> SlotPresetList::FindShown() const {
    std::vector<SlotPosterItem> shown;
    std::copy_if(items.begin(), items.end(), std::back_inserter(shown),
                 [](const auto& item) { return item.show; });
    return shown;
}

const SlotPosterItem* SlotPresetList::Find(int32 slotID) const {
    for (const SlotPosterItem& item : items)
        if (item.id == slotID) return &item;
    return nullptr;
}

bool SlotPresetList::IsSlotInDev(int32 slotID) const {
    const SlotPosterItem* item = Find(slotID);
    return !item || !item->show;
}

bool SlotPresetList::Is(int32 slotID, SlotOrientationType orientation) const {
    const SlotPosterItem* item = Find(slotID);
    return item && item->orientation == orientation;
}

std::string SlotGameVersion::Full() {
    if (!full.empty()) return full;
    engine::LogInfo("SlotGameVersion is null or empty");
    return "0.0.0.0";
}

std::string SlotGameVersion::Script() {
    const std::string version = Full();
    const size_t dot = version.rfind('.');
    return dot == version.npos || dot < 1 ? std::string() : version.substr(1, dot - 1);
}

std::string SlotGameVersion::Assets() {
    const std::string version = Full();
    return version.substr(version.rfind('.') + 1);  // all of it without a dot
}

}  // namespace slots
