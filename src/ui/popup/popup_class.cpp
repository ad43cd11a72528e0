#include "ui/popup/popup_class.h"

#include "app/studio/debug.h"
#include "engine/ui/layout.h"
#include "ui/popup/placeholder_popup.h"

namespace ui {
namespace {

struct Row {
    const PopupKind* kind;
    std::string path;
    const engine::ClassInfo* info;
};

std::vector<Row>& Rows() {
    static std::vector<Row> rows;
    return rows;
}

std::string LayoutOf(const PopupKind& kind, const std::string& path) {
    const std::string last = path.substr(path.rfind('/') + 1);
    if (engine::Layouts::Exists(last)) return last;
    const Row* found = nullptr;
    for (const Row& row : Rows())
        if (row.kind == &kind && (row.path == path || (row.path.empty() && !found))) found = &row;
    return found ? found->info->FullName() : "";
}

}  // namespace

void RegisterPopupClass(const PopupKind& kind, std::string path, const engine::ClassInfo& info) {
    Rows().push_back({&kind, std::move(path), &info});
}

const PopupKind& KindOf(const BasePopupMonoBehaviour& popup) {
    for (const Row& row : Rows())
        if (row.info == &popup.GetClass()) return *row.kind;
    return PopupType::Unknown;
}

engine::Ref<BasePopupMonoBehaviour> MakePopup(const PopupKind& kind, const std::string& path,
                                              engine::Object& parent, PopupFamily family) {
    std::string layout = LayoutOf(kind, path);
    if (layout.empty()) layout = family == PopupFamily::Table ? "TablePlaceholderPopup" : "PlaceholderPopup";
    const engine::Ref<engine::Object> object = engine::Layouts::Build(layout, parent);
    const engine::Ref<BasePopupMonoBehaviour> popup =
        object ? object->Get<BasePopupMonoBehaviour>() : engine::Ref<BasePopupMonoBehaviour>();
    if (popup) {
        popup->SetPopupType(kind);
        return popup;
    }
    if (object) object->Destroy();
    studio::QNDebug::LogErr("PopupController", "CreatePopup failed.[{}]", kind.name);
    return {};
}

}  // namespace ui
