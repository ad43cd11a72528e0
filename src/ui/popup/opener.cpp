/*
 * Keeps the rows that say how popups are opened, and builds the bag that an opening hands over.
 * Each PopupRow puts its text into one list for the whole program and its key names into a set for
 * its kind. NewBag reads both when the popup is opened, so the template follows where the player
 * is at that moment. The arguments go in after that, and OpenFromRow passes the bag to the manager
 * or to a table. The catalogue is made from the same list.
 */
#include "ui/popup/opener.h"

#include <deque>
#include <map>

#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {

using studio::QNVariant;

PopupPath InSlotScene(const char* special, const char* normal) {
    return {special, normal, [] { return Host().Scene() == SceneType::Slot; }};
}
PopupPath AtTable(const char* special, const char* normal) {
    return {special, normal, [] { return Host().Scene() == SceneType::GameRoom; }, true};
}
PopupPath OnPc(const char* special, const char* normal) {
    return {special, normal, [] { return app::ProcessRole::isMultiClient; }};
}
PopupPath InHorizontalMode(const char* special, const char* normal) {
    return {special, normal, [] { return app::GameSettingManager::IsHorizontalMode(); }};
}

namespace {

struct RowText {
    const PopupKind* kind;
    PopupPath path;
    std::vector<BagKey> keys;
};

// Rows keep pointers into this list. A deque leaves its elements in place when it grows at the
// end; a vector would move them. As a local static it is also ready for rows that are constructed
// before main, whatever the order of their files.
std::deque<RowText>& AllRows() {
    static std::deque<RowText> rows;
    return rows;
}

// A popup may read what any of its openers gives, whichever one was used.
QNVariant::Keys& KeysOf(const PopupKind& kind) {
    static std::map<int, QNVariant::Keys> keys;
    return keys.try_emplace(kind.number, QNVariant::Keys{"object_path", "isingamepopup"}).first->second;
}

void Declare(const PopupKind& kind, const char* key) { KeysOf(kind).insert(QNVariant::Key(key).Text()); }

}  // namespace

PopupRow::PopupRow(const PopupKind& kind, const PopupPath& path, std::initializer_list<BagKey> keys)
    : kind_(&kind) {
    // The name of a Path key is a template, not an entry of the bag, so it isn't declared.
    for (const BagKey& key : keys)
        if (key.form != BagKey::Path) Declare(kind, key.name);
    if (path.constant) Declare(kind, path.constant);
    // The initializer list is gone after the constructor, so the row copies the keys and the
    // pointers below go to that copy.
    const RowText& row = AllRows().emplace_back(RowText{&kind, path, keys});
    path_ = &row.path;
    keys_ = row.keys.data();
}

QNVariant PopupRow::NewBag() const {
    const bool special = path_->is_special && path_->is_special();
    QNVariant bag;
    bag.LogName = kind_->name;
    bag.Declare(KeysOf(*kind_));
    bag.AppendString("Object_path", special ? path_->special : path_->normal);
    if (special && path_->in_game) bag.AppendObject<bool>("isInGamePopup", true);
    if (path_->constant) bag.AppendInt(path_->constant, path_->constant_value);
    return bag;
}

// A Path flag that is false adds nothing, and the template that NewBag chose stays.
void PopupRow::PutFlag(QNVariant& bag, const BagKey& key, bool value) {
    if (key.form == BagKey::Inverted)
        bag.AppendInt(key.name, value ? 0 : 1);
    else if (key.form != BagKey::Path)
        bag.AppendObject<bool>(key.name, value);
    else if (value)
        bag.AppendString("Object_path", key.name);
}

std::vector<PopupOpening> PopupOpening::All() {
    // In the order of BagKey::Form, whose value is the index. Path has no entry because All sorts
    // it out first.
    static constexpr const char* kForms[] = {"text", "int", "long", "object", "inverted flag"};
    std::vector<PopupOpening> openings;
    for (const auto& [kind, path, keys] : AllRows()) {
        PopupOpening& opening = openings.emplace_back(PopupOpening{kind, path.normal, {}});
        // With the normal path "A", the special one "B" and a PathIf key "C", the text becomes "A
        // | B | C".
        if (path.special) opening.path += std::string(" | ") + path.special;
        for (const BagKey& key : keys) {
            if (key.form == BagKey::Path)
                opening.path += std::string(" | ") + key.name;
            else
                opening.keys.push_back({key.name, kForms[key.form]});
        }
        if (path.in_game) opening.keys.push_back({"isInGamePopup", "object"});
        if (path.constant) opening.keys.push_back({path.constant, "int"});
    }
    return openings;
}

void OpenFromRow(const PopupKind& kind, QNVariant bag) {
    // Without a manager the request is dropped.
    if (auto manager = PopupManager::Instance()) manager->OpenPopup(kind, std::move(bag));
}

void OpenFromRow(TablePopupOwner& table, const PopupKind& kind, QNVariant bag) {
    table.OpenPopup(kind, std::move(bag));
}

}  // namespace ui
