#include "ui/popup/opener.h"

#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

PopupPath InSlotScene(std::string special, std::string normal) {
    return {std::move(special), std::move(normal), [] { return Host().Scene() == SceneType::Slot; }};
}
PopupPath AtTable(std::string special, std::string normal) {
    return {std::move(special), std::move(normal), [] { return Host().Scene() == SceneType::GameRoom; },
            true};
}
PopupPath OnPc(std::string special, std::string normal) {
    return {std::move(special), std::move(normal), [] { return app::ProcessRole::isMultiClient; }};
}
PopupPath InHorizontalMode(std::string special, std::string normal) {
    return {std::move(special), std::move(normal),
            [] { return app::GameSettingManager::IsHorizontalMode(); }};
}

PopupPath PopupPath::With(std::string key, int value) && {
    constants_.emplace_back(std::move(key), value);
    return std::move(*this);
}

studio::QNVariant PopupPath::NewBag() const {
    const bool special = is_special_ && is_special_();
    studio::QNVariant bag;
    bag.AppendString("Object_path", special ? special_ : normal_);
    if (special && in_game_) bag.AppendObject<bool>("isInGamePopup", true);
    for (const auto& [key, value] : constants_) bag.AppendInt(key, value);
    return bag;
}

void PopupPath::Describe(PopupOpening& opening) const {
    opening.path = normal_;
    if (!special_.empty()) opening.path += " | " + special_;
    std::erase_if(opening.keys, [&](const PopupOpening::Key& key) {
        if (key.type != "path") return false;
        opening.path += " | " + key.name;
        return true;
    });
    if (in_game_) opening.keys.push_back({"isInGamePopup", "object"});
    for (const auto& [key, value] : constants_) opening.keys.push_back({key, "int"});
}

std::vector<PopupOpening>& PopupOpening::All() {
    static std::vector<PopupOpening> openings;
    return openings;
}

void OpenFromRow(const PopupKind& kind, studio::QNVariant bag) {
    if (auto manager = PopupManager::Instance()) manager->OpenPopup(kind, std::move(bag));
}

void OpenFromRow(TablePopupOwner& table, const PopupKind& kind, studio::QNVariant bag) {
    table.OpenPopup(kind, std::move(bag));
}

}  // namespace ui
