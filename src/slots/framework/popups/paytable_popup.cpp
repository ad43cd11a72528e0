/*
 * Builds a page and a tab for each layout name and keeps the two in step: a pager move turns on
 * the tab of the same index, and a tab turned on sends the pager to its page. Initialize rebuilds
 * them only when the list of names has changed, then starts at the first page.
 */
#include "slots/framework/popups/paytable_popup.h"

#include "engine/ui/layout.h"
#include "engine/ui/text.h"

namespace slots {

constexpr float kPageMoveTime = 0.45f;  // seconds

void PaytablePopup::OnCreated() {
    PopupBackable::OnCreated();
    pages = GetObject().GetBelow<engine::SwipePager>(true);
    pages->MoveStarted.Add(
        this, [this](int page) { tabs->GetObject().Child(size_t(page)).Get<engine::Toggle>()->Set(true); });
}

void PaytablePopup::Initialize(const PaytableInfo& info, PaytableLines lines) {
    std::vector<std::string> wanted;
    for (const PaytableInfo::Item& page : info.pages) wanted.push_back(page.display);
    if (wanted.empty()) {
        engine::LogWarning("PaytableInfo is empty");
        return Close();
    }
    if (!lines.rows.empty()) wanted.push_back("PaytableLines");
    // layouts already holds the new names when BuildPages reads it; the comparison is with the old
    // ones.
    if (std::exchange(layouts, wanted) != wanted) BuildPages();
    if (const auto chart = pages->GetObject().GetBelow<PaylineChart>(true)) chart->Show(std::move(lines));
    // No slide on opening: the jump to the first page takes no time.
    pages->SetMoveTime(0);
    pages->GoTo(0);
    pages->SetMoveTime(kPageMoveTime);
}

void PaytablePopup::BuildPages() {
    engine::Object &list = pages->GetObject(), &row = tabs->GetObject();
    for (engine::Object* old : {&list, &row})
        while (old->ChildCount() > 0) old->Child(0).Destroy();
    for (const std::string& layout : layouts) {
        // Counts the pages really built, so a layout that fails doesn't shift tabs against pages.
        const int i = int(list.ChildCount());
        const engine::Ref<engine::Object> page = engine::Layouts::Build(layout, list);
        if (!page) continue;
        const auto tab = engine::Layouts::Build("PaytableTab", row)->Get<engine::Toggle>();
        if (const auto about = page->Get<PaytablePage>())
            tab->GetObject().GetBelow<engine::Text>(true)->SetTerm(about->title);
        tab->Changed.Add(this, [this, i](bool on) {
            if (on && pages->Page() != i) pages->GoTo(i);
        });
    }
    pages->Rebuild();
}

}  // namespace slots
