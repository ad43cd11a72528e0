// Show operations: what a popup is opened with, said in one row.
//
//     inline const Opener ShowReconnectPopup{
//         PopupType::Reconnect, InSlotScene("popup_instantiate_layer_Reconnect_slot",
//                                           "popup_instantiate_layer_Reconnect"),
//         key::Boxed<ReconnectPopup::Type>("Type")};
//     ...
//     ShowReconnectPopup(ReconnectPopup::Type::Fail);
//
// The popup reads its bag: GetParam().GetObject<ReconnectPopup::Type>("Type"). A key that none of its kind's
// rows declares is an error in the log.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <vector>

#include "studio/variant.h"
#include "ui/popup/popup_kind.h"

namespace ui {

class TablePopupOwner;

// The template that a popup is made from: a resource path, or one of two by where the player is.
//
// Hundreds of files include hundreds of rows, so what a row is made of costs the compiler next to nothing:
// literals, and no code for a type before somebody opens a popup with it.
struct PopupPath {
    constexpr PopupPath(const char* path) : normal(path) {}
    constexpr PopupPath(const char* special, const char* normal, bool (*is_special)(), bool in_game = false)
        : normal(normal), special(special), is_special(is_special), in_game(in_game) {}

    // A number that this opening always gives.
    constexpr PopupPath With(const char* key, int value) const {
        PopupPath path = *this;
        path.constant = key;
        path.constant_value = value;
        return path;
    }

    const char* normal;
    const char* special = nullptr;
    bool (*is_special)() = nullptr;
    bool in_game = false;  // the special one stands over a table
    const char* constant = nullptr;
    int constant_value = 0;
};
PopupPath InSlotScene(const char* special, const char* normal);
PopupPath AtTable(const char* special, const char* normal);  // adds "isInGamePopup"
PopupPath OnPc(const char* special, const char* normal);
PopupPath InHorizontalMode(const char* special, const char* normal);

// One parameter: its name in the bag, and how it travels there.
struct BagKey {
    enum Form { Text, Int, Long, Object, Inverted, Path };
    const char* name;
    Form form;
};
template <class T>
struct PopupKey : BagKey {};  // it takes a T

namespace key {

constexpr PopupKey<std::string> Text(const char* name) { return {{name, BagKey::Text}}; }
constexpr PopupKey<int32_t> Int(const char* name) { return {{name, BagKey::Int}}; }
constexpr PopupKey<int64_t> Long(const char* name) { return {{name, BagKey::Long}}; }
// An enumeration that travels as its number.
template <class E>
constexpr PopupKey<E> Number(const char* name) {
    return {{name, BagKey::Int}};
}
// Anything else: a record, a list, a callback, a flag. It is read back by exactly this type.
template <class T>
constexpr PopupKey<T> Boxed(const char* name) {
    return {{name, BagKey::Object}};
}
constexpr PopupKey<bool> Flag(const char* name) { return Boxed<bool>(name); }
// Some flags travel as 0 for true and 1 for false. ReadInverted turns them back.
constexpr PopupKey<bool> Inverted(const char* name) { return {{name, BagKey::Inverted}}; }
// True chooses this template in place of the row's own.
constexpr PopupKey<bool> PathIf(const char* path) { return {{path, BagKey::Path}}; }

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

    static std::vector<PopupOpening> All();
};

// What a row says. The types of its parameters are the business of BagRow.
class PopupRow {
public:
    PopupRow(const PopupKind& kind, const PopupPath& path, std::initializer_list<BagKey> keys);
    const PopupKind& Kind() const { return *kind_; }

protected:
    studio::QNVariant NewBag() const;
    static void PutFlag(studio::QNVariant& bag, const BagKey& key, bool value);
    template <class T>
    static void Put(studio::QNVariant& bag, const BagKey& key, T value);

    const PopupKind* kind_;
    const PopupPath* path_;  // this and the keys lie in the list of all rows
    const BagKey* keys_;
};

template <class T>
void PopupRow::Put(studio::QNVariant& bag, const BagKey& key, T value) {
    if constexpr (std::is_same_v<T, bool>) {
        PutFlag(bag, key, value);
    } else {
        if constexpr (std::is_same_v<T, std::string>)
            if (key.form == BagKey::Text) return void(bag.AppendString(key.name, std::move(value)));
        if constexpr (std::is_enum_v<T> || std::is_same_v<T, int32_t>)
            if (key.form == BagKey::Int) return void(bag.AppendInt(key.name, int32_t(value)));
        if constexpr (std::is_same_v<T, int64_t>)
            if (key.form == BagKey::Long) return void(bag.AppendLong(key.name, value));
        bag.AppendObject<T>(key.name, std::move(value));
    }
}

// The row itself: it packs one argument for each key, in their order.
template <class... Args>
class BagRow : public PopupRow {
public:
    BagRow(const PopupKind& kind, const PopupPath& path, PopupKey<Args>... keys)
        : PopupRow(kind, path, {keys...}) {}

    studio::QNVariant Bag(Args... args) const {
        studio::QNVariant bag = NewBag();
        [[maybe_unused]] const BagKey* key = keys_;
        (Put<Args>(bag, *key++, std::move(args)), ...);
        return bag;
    }
};

void OpenFromRow(const PopupKind& kind, studio::QNVariant bag);
void OpenFromRow(TablePopupOwner& table, const PopupKind& kind, studio::QNVariant bag);

template <class... Args>
struct Opener : BagRow<Args...> {
    using BagRow<Args...>::BagRow;
    void operator()(Args... args) const { OpenFromRow(this->Kind(), this->Bag(std::move(args)...)); }
};
template <class... Args>
Opener(const PopupKind&, const PopupPath&, PopupKey<Args>...) -> Opener<Args...>;

// The same for the popups of one table, which is the first argument.
template <class... Args>
struct TableOpener : BagRow<Args...> {
    using BagRow<Args...>::BagRow;
    void operator()(TablePopupOwner& table, Args... args) const {
        OpenFromRow(table, this->Kind(), this->Bag(std::move(args)...));
    }
};
template <class... Args>
TableOpener(const PopupKind&, const PopupPath&, PopupKey<Args>...) -> TableOpener<Args...>;

// Several ways to open that share a name:
//
//     inline const Openers ShowTournamentListPopup{Opener{...}, Opener{...}};
template <class... Ways>
struct Openers : Ways... {
    Openers(Ways... ways) : Ways(std::move(ways))... {}
    using Ways::operator()...;
};

}  // namespace ui
