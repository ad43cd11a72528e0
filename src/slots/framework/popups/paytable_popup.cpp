#include "slots/framework/popups/paytable_popup.h"

#include "app/text/term.h"
#include "engine/content/terms.h"
#include "engine/ui/layout.h"

namespace slots {

void PaytablePopup::OnCreated() {
    PopupBackable::OnCreated();
    pages = GetObject().GetBelow<engine::SwipePager>(true);
    pages->MoveStarted.Add(this, [this](int page) { ShowTitle(page); });
    engine::Terms::Changed().Add(this, [this] { ShowTitle(pages->Page()); });
}

void PaytablePopup::Initialize(const PaytableInfo& info) {
    std::vector<std::string> wanted;
    for (const PaytableInfo::Item& page : info.pages) wanted.push_back(page.display);
    if (wanted.empty()) {
        engine::LogWarning("PaytableInfo is empty");
        return Close();
    }
    if (wanted != layouts) {
        layouts = wanted;
        engine::Object& list = pages->GetObject();
        while (list.ChildCount() > 0) list.Child(0).Destroy();
        for (const std::string& layout : layouts) engine::Layouts::Build(layout, list);
        pages->Rebuild();
    }
    pages->SetMoveTime(0);
    pages->GoTo(0);
    ShowTitle(0);
}

void PaytablePopup::ShowTitle(int32 page) {
    const engine::Ref<engine::Object> shown = pages->PageAt(page);
    const engine::Ref<PaytablePage> info = shown ? shown->Get<PaytablePage>() : engine::Ref<PaytablePage>();
    if (titleText && info) titleText->Set(app::TextOfTerm(info->title).value_or(info->title));
}

}  // namespace slots
