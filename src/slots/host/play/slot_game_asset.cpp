/*
 * Turns a machine's id into its preset, read from an XML file, and into the machine object, built
 * from its layout. Both steps share static state, so there is one current machine. Initialize must
 * come before BuildMachine, which takes no id and uses the one stored there. Release lets go of
 * the preset alone, and the id stays until the next Initialize.
 */
#include "slots/host/play/slot_game_asset.h"

#include "engine/base/files.h"
#include "engine/data/xml.h"
#include "engine/ui/layout.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {
namespace {

std::shared_ptr<const SlotPreset> ReadPreset(const std::string& slotID) {
    auto preset = std::make_shared<SlotPreset>();
    preset->id = std::atoi(slotID.c_str());
    preset->orientation = SlotOrientationType::Portrait;
    pugi::xml_document document;  // stays empty for a machine without a file
    const std::filesystem::path file = engine::ContentFolder() / "slots" / (slotID + ".xml");
    if (const std::optional<std::string> text = engine::ReadFile(file))
        engine::ParseXml(document, *text, file.filename().string());
    // Without a file this is pugixml's null node: its attributes read as empty and its loops run
    // zero times, so nothing below needs a check.
    const pugi::xml_node slot = document.child("slot");
    preset->name = slot.attribute("title").as_string();
    ParseSetting(slot.attribute("orientation").as_string(), preset->orientation);
    ParseSetting(slot.attribute("bar").as_string(), preset->machineUiType);
    for (const pugi::xml_node cheat : slot.children("cheat"))
        preset->cheatkeyList.push_back({cheat.attribute("id").as_int(), cheat.attribute("name").as_string()});
    // One element may name several symbols. If its id splits into 11 and 12, both get the same
    // picture, and both are listed as virtual if it is marked so.
    for (const pugi::xml_node symbol : slot.child("symbols").children("symbol")) {
        const std::vector<std::string> ids = SplitIds(symbol.attribute("id").as_string());
        auto& virtuals = preset->virtualSymbolList;
        if (symbol.attribute("virtual").as_bool()) virtuals.insert(virtuals.end(), ids.begin(), ids.end());
        if (const pugi::xml_attribute picture = symbol.attribute("thumbnail"))
            for (const std::string& id : ids) preset->symbolThumbnailList.push_back({id, picture.value()});
    }
    SlotPresetPaytable paytable;
    for (const pugi::xml_node page : slot.child("paytable").children("page"))
        paytable.info.Add({page.attribute("layout").as_string()});
    // All pages share one paytable: three pages make one entry, and no pages leave the list empty.
    if (paytable.info.GetCount() > 0) preset->paytableList.push_back(std::move(paytable));
    return preset;
}

}  // namespace

bool SlotGameAsset::Exists(const std::string& slotID) { return engine::Layouts::Exists(LayoutOf(slotID)); }

void SlotGameAsset::Initialize(const std::string& slotID) {
    slotID_ = slotID;
    slotPreset = ReadPreset(slotID);
}

engine::Ref<SlotMachine> SlotGameAsset::BuildMachine(engine::Object& parent) {
    if (!Exists(slotID_)) return {};
    const engine::Ref<engine::Object> built = engine::Layouts::Build(LayoutOf(slotID_), parent);
    return built ? built->GetBelow<SlotMachine>(true) : engine::Ref<SlotMachine>();
}

void SlotGameAsset::Release() { slotPreset = nullptr; }

}  // namespace slots
