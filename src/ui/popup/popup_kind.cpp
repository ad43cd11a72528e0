/*
 * Lists each PopupKind from its construction to its destruction, and stops two names from sharing
 * one number.
 */
#include "ui/popup/popup_kind.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace ui {
namespace {

std::vector<const PopupKind*>& Known() {
    // Built on first use, at the latest in the first kind's constructor, so it outlives the static
    // kinds that erase themselves from it.
    static std::vector<const PopupKind*> kinds;
    return kinds;
}

}  // namespace

PopupKind::PopupKind(int number, std::string_view name, PopupTraits traits)
    : number(number), name(name), traits(traits) {
    for (const PopupKind* known : Known())
        if (known->number == number && known->name != name)
            throw std::logic_error(
                fmt::format("popup kinds {} and {} are both {}", known->name, name, number));
    Known().push_back(this);
}

PopupKind::~PopupKind() { std::erase(Known(), this); }

std::vector<const PopupKind*> PopupKind::All() {
    std::vector<const PopupKind*> kinds = Known();
    std::sort(kinds.begin(), kinds.end(), [](auto* a, auto* b) { return a->number < b->number; });
    return kinds;
}

}  // namespace ui
