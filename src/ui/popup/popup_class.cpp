/*
 * Finds the class and layout for a kind of popup and builds it. PopupClass objects fill one list
 * of rows through RegisterPopupClass. MakePopup gets a layout name from LayoutOf, builds it below
 * the parent and sets the kind on the popup it finds there, or else does the same with a
 * placeholder. KindOf reads the list the other way, from class to kind.
 */
#include "ui/popup/popup_class.h"

#include "engine/ui/layout.h"
#include "studio/debug.h"
#include "ui/popup/placeholder_popup.h"

namespace ui {
namespace {

struct Row {
    const PopupKind* kind;
    std::string path;
    const engine::ClassInfo* info;
};

// A local static, so that it exists when the first static row registers itself.
std::vector<Row>& Rows() {
    static std::vector<Row> rows;
    return rows;
}

// A layout is also found by its class, which may be that of another kind.
bool IsOfAnother(const PopupKind& kind, std::string_view layout) {
    return std::any_of(Rows().begin(), Rows().end(),
                       [&](const Row& row) { return row.kind != &kind && row.info->Name() == layout; });
}

std::string LayoutOf(const PopupKind& kind, const std::string& path) {
    // "Profile/InGameProfile" gives "InGameProfile". Without a slash, rfind returns npos, adding 1
    // wraps to 0, and the whole path is taken.
    const std::string last = path.substr(path.rfind('/') + 1);
    if (engine::Layouts::Exists(last) && !IsOfAnother(kind, last)) return last;
    const Row* found = nullptr;
    // A row with exactly this path wins wherever it stands. One without a path counts only while
    // nothing else is found.
    for (const Row& row : Rows())
        if (row.kind == &kind && (row.path == path || (row.path.empty() && !found))) found = &row;
    return found ? found->info->FullName() : "";
}

}  // namespace

void RegisterPopupClass(const PopupKind& kind, std::string path, const engine::ClassInfo& info) {
    Rows().push_back({&kind, std::move(path), &info});
}

bool HasPopupClass(const PopupKind& kind) { return std::ranges::count(Rows(), &kind, &Row::kind) > 0; }

const PopupKind& KindOf(const BasePopupMonoBehaviour& popup) {
    // A class registered for several kinds gives the kind of its first row.
    for (const Row& row : Rows())
        if (row.info == &popup.GetClass()) return *row.kind;
    return PopupType::Unknown;
}

engine::Ref<BasePopupMonoBehaviour> MakePopup(const PopupKind& kind, const std::string& path,
                                              engine::Object& parent, PopupFamily family) {
    const char* placeholder = family == PopupFamily::Table ? "TablePlaceholderPopup" : "PlaceholderPopup";
    // A layout may be there without its class: before that is built, and in a program that doesn't link it.
    const std::string own = HasPopupClass(kind) ? LayoutOf(kind, path) : std::string();
    for (const std::string& layout : {own, std::string(placeholder)}) {
        const auto object = layout.empty() ? nullptr : engine::Layouts::Build(layout, parent);
        if (!object) continue;
        if (const auto popup = object->Get<BasePopupMonoBehaviour>()) {
            popup->SetPopupType(kind);
            return popup;
        }
        // A layout without a popup in it would otherwise stay below the parent.
        object->Destroy();
    }
    studio::QNDebug::LogErr("PopupController", "CreatePopup failed.[{}]", kind.name);
    return {};
}

}  // namespace ui
