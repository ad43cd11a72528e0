#pragma once

#include <string>
#include <vector>

#include "net/packets/core/types.h"
#include "slots/framework/base/types.h"

namespace slots {

// The pages of a paytable: layouts.
class PaytableInfo {
public:
    struct Item {
        std::string display;
    };

    int32 GetCount() const { return int32(pages.size()); }
    const Item* GetPage(int32 index) const {
        return size_t(index) < pages.size() ? &pages[size_t(index)] : nullptr;
    }
    void Add(Item item) { pages.push_back(std::move(item)); }
    void RemoveAt(int32 index) {
        if (size_t(index) < pages.size()) pages.erase(pages.begin() + index);
    }

    std::vector<Item> pages;
};

struct SlotPresetGeneral {
    int32 id = 0;
    std::string name;
    std::string properties;
    MachineUiType machineUiType = MachineUiType::General;
    SlotOrientationType orientation = SlotOrientationType::Landscape;
};

struct SlotPresetCheatkey {
    int32 id = 0;
    std::string name;
};

struct SlotPresetSymbolThumbnail {
    std::string id;
    std::string sprite;  // a picture's name
};

struct SlotPresetPaytable {
    PaytableType type = PaytableType::General;
    PaytableInfo info;
};

// What a machine's content says of it before the machine itself is built.
struct SlotPreset : SlotPresetGeneral {
    std::vector<SlotPresetCheatkey> cheatkeyList;  // results that a developer may ask the server for
    std::vector<SlotPresetSymbolThumbnail> symbolThumbnailList;
    std::vector<std::string> virtualSymbolList;
    std::vector<SlotPresetPaytable> paytableList;

    std::string GetSymbolThumbnail(const std::string& symbol) const;  // empty: none
    bool ContainsVirtualSymbol(const std::string& symbol) const;
    const PaytableInfo* FindPaytable(PaytableType type) const;
};

// The version of the slots' content, such as "v1.4.220": a script part and a part for the assets.
class SlotGameVersion {
public:
    static void SetVersion(std::string text) { full = std::move(text); }
    static std::string Full();    // "0.0.0.0" while there is none
    static std::string Script();  // from the second character to the last dot
    static std::string Assets();  // what follows it

private:
    inline static std::string full;
};

}  // namespace slots
