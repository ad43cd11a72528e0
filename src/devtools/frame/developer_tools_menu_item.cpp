/*
 * Fills and redraws one menu entry from the parts of its layout. Initialize sets the name and then
 * the icon; since the icon decides which of the two texts is used, SetIcon ends by calling SetName
 * again. SetSize looks at the icon too, so it has to come after both.
 */
#include "devtools/frame/developer_tools_menu_item.h"

#include "engine/data/text.h"

namespace devtools {

engine::Sprite DeveloperToolsIcon::GetIcon(IconType type) {
    // Indexed by the number of the IconType, so this list and the enum must keep the same order.
    static constexpr const char* kNames[] = {"",      "play",   "pause", "time",   "info", "tools", "star",
                                             "paper", "symbol", "coin",  "record", "exit", "strips"};
    if (type == IconType::None) return {};
    return engine::Sprites::Find("devtools", kNames[size_t(type)]);
}

IconType DeveloperToolsIcon::GetDefaultDeveloperToolsIconByName(std::string_view id) {
    static constexpr std::pair<std::string_view, IconType> kIcons[] = {
        {"timescale", IconType::Time},   {"system", IconType::Info}, {"log", IconType::Paper},
        {"testaction", IconType::Tools}, {"syms", IconType::Symbol}, {"cheat", IconType::Star},
        {"coin", IconType::Coin},        {"clear", IconType::Exit},  {"rec", IconType::Record},
    };
    for (const auto& [name, icon] : kIcons)
        if (engine::EqualIgnoringCase(name, id)) return icon;
    return IconType::None;
}

void DeveloperToolsMenuItem::Initialize(const std::string& id, const std::string& itemName,
                                        IconType iconType) {
    ID = id;
    SetName(itemName);
    // A given icon wins; None falls back to the one tied to the id, so "LOG" gets Paper.
    SetIcon(iconType != IconType::None ? iconType
                                       : DeveloperToolsIcon::GetDefaultDeveloperToolsIconByName(id));
}

void DeveloperToolsMenuItem::SetName(const std::string& value) {
    currentName = value;
    const bool full = !HasIcon() && nameFullText;
    const engine::Ref<engine::Text>& shown = full ? nameFullText : nameText;
    nameText->Show(!full);
    if (nameFullText) nameFullText->Show(full);
    shown->Set(value);
}

void DeveloperToolsMenuItem::SetIcon(IconType iconType) {
    if (!icon) return;
    // Stored before SetName runs, which reads it through HasIcon.
    currentIconType = iconType;
    icon->Set(DeveloperToolsIcon::GetIcon(iconType));
    icon->Show(iconType != IconType::None);
    if (!currentName.empty()) SetName(currentName);
}

void DeveloperToolsMenuItem::SetSize(SizeType sizeType) {
    // An entry without an icon keeps its text when small, or it would have nothing to show.
    if (textRoot) textRoot->SetActive(sizeType == SizeType::Max || !HasIcon());
}

void DeveloperToolsMenuItem::SetOn(bool value) {
    if (onTarget) onTarget->SetActive(value);
}

}  // namespace devtools
