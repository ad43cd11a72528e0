#pragma once

#include "engine/lists/swipe_pager.h"
#include "engine/ui/text.h"
#include "slots/framework/info/slot_preset.h"
#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// On the root of a page's layout: its heading, a text or a term.
class PaytablePage : public engine::Component {
public:
    std::string title;
    EXPOSE(PaytablePage, title)
};

// What a machine pays, page by page.
class PaytablePopup : public PopupBackable {
public:
    void Initialize(const PaytableInfo& info);  // without a page it closes
    void OnCreated() override;

private:
    void ShowTitle(int32 page);

    engine::Ref<engine::SwipePager> pages;
    engine::Ref<engine::Text> titleText;
    std::vector<std::string> layouts;  // of the pages
    EXPOSE(PaytablePopup, titleText)
};

}  // namespace slots
