#include "ui/popup/popup_kind.h"

#include <algorithm>

#include "engine/base/log.h"

namespace ui {
namespace {

std::vector<const PopupKind*>& Known() {
    static std::vector<const PopupKind*> kinds;
    return kinds;
}

}  // namespace

PopupKind::PopupKind(int number, std::string_view name, PopupTraits traits)
    : number(number), name(name), traits(traits) {
    Known().push_back(this);
}

PopupKind::~PopupKind() { std::erase(Known(), this); }

std::vector<const PopupKind*> PopupKind::All() {
    std::vector<const PopupKind*> kinds = Known();
    std::sort(kinds.begin(), kinds.end(), [](auto* a, auto* b) { return a->number < b->number; });
    return kinds;
}

}  // namespace ui
