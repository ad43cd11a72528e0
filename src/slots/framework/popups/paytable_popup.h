#pragma once

#include "engine/lists/swipe_pager.h"
#include "engine/ui/toggle.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/popups/paytable_lines.h"
#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// On the root of a page's layout: the term of its name.
class PaytablePage : public engine::Component {
public:
    std::string title;
    EXPOSE(PaytablePage, title)
};

// What a machine pays, page by page, with a tab for each. The last page shows its lines, if it has some.
class PaytablePopup : public PopupBackable {
public:
    void Initialize(const PaytableInfo& info, PaytableLines lines = {});  // without a page it closes
    void OnCreated() override;

private:
    void BuildPages();

    engine::Ref<engine::SwipePager> pages;
    engine::Ref<engine::ToggleGroup> tabs;
    std::vector<std::string> layouts;  // of the pages
    EXPOSE(PaytablePopup, tabs)
};

}  // namespace slots
