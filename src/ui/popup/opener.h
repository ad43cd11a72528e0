// Show operations: what a popup is opened with, said in one row.
//
//     inline const Opener ShowReconnectPopup{
//         PopupType::Reconnect, InSlotScene("popup_instantiate_layer_Reconnect_slot",
//                                           "popup_instantiate_layer_Reconnect"),
//         key::Boxed<ReconnectPopup::Type>("Type")};
//     ...
//     ShowReconnectPopup(ReconnectPopup::Type::Fail);
//
// The popup reads its bag: GetParam().GetObject<ReconnectPopup::Type>("Type").
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "studio/variant.h"
#include "ui/popup/popup_kind.h"

namespace ui {

class TablePopupOwner;

// The template that a popup is made from: a resource path, or one of two by where the player is.
class PopupPath {
public:
    PopupPath(std::string path) : normal_(std::move(path)) {}
    PopupPath(const char* path) : PopupPath(std::string(path)) {}
    PopupPath(std::string special, std::string normal, bool (*is_special)(), bool in_game = false)
        : normal_(std::move(normal)),
          special_(std::move(special)),
          is_special_(is_special),
          in_game_(in_game) {}

    // A number that this opening always gives.
    PopupPath With(std::string key, int value) &&;

    studio::QNVariant NewBag() const;
    void Describe(struct PopupOpening& opening) const;

private:
    std::string normal_;
    std::string special_;
    bool (*is_special_)() = nullptr;
    bool in_game_ = false;  // the special one stands over a table
    std::vector<std::pair<std::string, int>> constants_;
};
PopupPath InSlotScene(std::string special, std::string normal);
PopupPath AtTable(std::string special, std::string normal);  // adds "isInGamePopup"
PopupPath OnPc(std::string special, std::string normal);
PopupPath InHorizontalMode(std::string special, std::string normal);

// One parameter: its name in the bag, and how an argument is put there.
template <class T>
struct PopupKey {
    std::string name;
    std::string type;  // for the catalogue
    void (*put)(studio::QNVariant& bag, const std::string& name, T value);
};

namespace key {

inline PopupKey<std::string> Text(std::string name) {
    return {std::move(name), "text",
            [](auto& bag, auto& key, auto v) { bag.AppendString(key, std::move(v)); }};
}
inline PopupKey<int32_t> Int(std::string name) {
    return {std::move(name), "int", [](auto& bag, auto& key, auto v) { bag.AppendInt(key, v); }};
}
inline PopupKey<int64_t> Long(std::string name) {
    return {std::move(name), "long", [](auto& bag, auto& key, auto v) { bag.AppendLong(key, v); }};
}
// An enumeration that travels as its number.
template <class E>
PopupKey<E> Number(std::string name) {
    return {std::move(name), "int", [](auto& bag, auto& key, E v) { bag.AppendInt(key, int32_t(v)); }};
}
// Anything else: a record, a list, a callback, a flag. It is read back by exactly this type.
template <class T>
PopupKey<T> Boxed(std::string name) {
    return {std::move(name), "object",
            [](auto& bag, auto& key, T v) { bag.template AppendObject<T>(key, std::move(v)); }};
}
inline PopupKey<bool> Flag(std::string name) { return Boxed<bool>(std::move(name)); }
// Some flags travel as 0 for true and 1 for false. ReadInverted turns them back.
inline PopupKey<bool> Inverted(std::string name) {
    return {std::move(name), "inverted flag",
            [](auto& bag, auto& key, bool v) { bag.AppendInt(key, v ? 0 : 1); }};
}
// True chooses this template in place of the row's own.
inline PopupKey<bool> PathIf(std::string path) {
    return {std::move(path), "path", [](auto& bag, auto& key, bool v) {
                if (v) bag.AppendString("Object_path", key);
            }};
}

}  // namespace key
inline bool ReadInverted(const studio::QNVariant& bag, const std::string& key) {
    return bag.GetInt(key) == 0;
}

// How a kind of popup is opened, for the catalogue.
struct PopupOpening {
    struct Key {
        std::string name, type;
    };
    const PopupKind* kind;
    std::string path;  // several, where the opening chooses one
    std::vector<Key> keys;

    static std::vector<PopupOpening>& All();
};

// The row itself: it packs one argument for each key, in their order.
template <class... Args>
class BagRow {
public:
    BagRow(const PopupKind& kind, PopupPath path, PopupKey<Args>... keys)
        : kind_(kind), path_(std::move(path)), keys_(std::move(keys)...) {
        PopupOpening opening{&kind, {}, {}};
        std::apply([&](auto&... key) { (opening.keys.push_back({key.name, key.type}), ...); }, keys_);
        path_.Describe(opening);
        PopupOpening::All().push_back(std::move(opening));
    }

    const PopupKind& Kind() const { return kind_; }
    studio::QNVariant Bag(Args... args) const {
        studio::QNVariant bag = path_.NewBag();
        std::apply([&](auto&... key) { (key.put(bag, key.name, std::move(args)), ...); }, keys_);
        return bag;
    }

private:
    const PopupKind& kind_;
    PopupPath path_;
    std::tuple<PopupKey<Args>...> keys_;
};

void OpenFromRow(const PopupKind& kind, studio::QNVariant bag);
void OpenFromRow(TablePopupOwner& table, const PopupKind& kind, studio::QNVariant bag);

template <class... Args>
struct Opener : BagRow<Args...> {
    using BagRow<Args...>::BagRow;
    void operator()(Args... args) const { OpenFromRow(this->Kind(), this->Bag(std::move(args)...)); }
};
template <class... Args>
Opener(const PopupKind&, PopupPath, PopupKey<Args>...) -> Opener<Args...>;

// The same for the popups of one table, which is the first argument.
template <class... Args>
struct TableOpener : BagRow<Args...> {
    using BagRow<Args...>::BagRow;
    void operator()(TablePopupOwner& table, Args... args) const {
        OpenFromRow(table, this->Kind(), this->Bag(std::move(args)...));
    }
};
template <class... Args>
TableOpener(const PopupKind&, PopupPath, PopupKey<Args>...) -> TableOpener<Args...>;

// Several ways to open that share a name:
//
//     inline const Openers ShowTournamentListPopup{Opener{...}, Opener{...}};
template <class... Ways>
struct Openers : Ways... {
    Openers(Ways... ways) : Ways(std::move(ways))... {}
    using Ways::operator()...;
};

}  // namespace ui
