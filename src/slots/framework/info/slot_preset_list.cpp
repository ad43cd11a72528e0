/*
 * Builds the list of machines from the XML files in the content folder and answers questions about
 * them by number. Shared reads the files once and hands the same constant list to each caller.
 * Questions about a single machine go through Find, whose nullptr for an unknown number they turn
 * into answers of their own.
 */
#include "slots/framework/info/slot_preset_list.h"

#include "engine/base/files.h"
#include "engine/data/xml.h"

namespace slots {
namespace {

SlotPosterItem ReadPoster(const std::filesystem::path& file) {
    SlotPosterItem item;
    item.id = std::atoi(file.stem().c_str());
    pugi::xml_document document;
    // An unreadable file counts as empty text. pugixml then answers for the missing nodes with
    // empty text or the given default, so the poster is still listed, and shown.
    engine::ParseXml(document, engine::ReadFile(file).value_or(""), file.filename().string());
    const pugi::xml_node slot = document.child("slot");
    item.name = slot.attribute("title").value();
    ParseSetting(slot.attribute("orientation").as_string(), item.orientation);
    item.show = slot.attribute("show").as_bool(true);
    item.sky = slot.attribute("sky").as_string(item.sky.c_str());
    item.hero = slot.attribute("hero").as_string(item.hero.c_str());
    item.scenery = slot.attribute("scenery").value();
    return item;
}

}  // namespace

const SlotPresetList& SlotPresetList::Shared() {
    static const SlotPresetList list = [] {
        SlotPresetList read;
        for (const std::filesystem::path& file : engine::FilesIn(engine::ContentFolder() / "slots", ".xml"))
            read.items.push_back(ReadPoster(file));
        // By number, 9 comes before 10, unlike in the order of names.
        std::ranges::sort(read.items, {}, &SlotPosterItem::id);
        return read;
    }();
    return list;
}

std::vector<SlotPosterItem> SlotPresetList::FindShown() const {
    std::vector<SlotPosterItem> shown;
    std::ranges::copy_if(items, std::back_inserter(shown), &SlotPosterItem::show);
    return shown;
}

const SlotPosterItem* SlotPresetList::Find(int32 slotID) const {
    const auto found = std::ranges::find(items, slotID, &SlotPosterItem::id);
    // Points into items, so it holds only until that list changes.
    return found == items.end() ? nullptr : &*found;
}

SlotPosterItem SlotPresetList::PosterOf(int32 slotID) const {
    const SlotPosterItem* item = Find(slotID);
    return item ? *item : SlotPosterItem();
}

bool SlotPresetList::IsSlotInDev(int32 slotID) const {
    const SlotPosterItem* item = Find(slotID);
    return !item || !item->show;
}

bool SlotPresetList::Is(int32 slotID, SlotOrientationType orientation) const {
    const SlotPosterItem* item = Find(slotID);
    // An unknown machine has neither orientation, so false from IsLandscape doesn't mean portrait.
    return item && item->orientation == orientation;
}

}  // namespace slots
