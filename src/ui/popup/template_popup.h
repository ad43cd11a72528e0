#pragma once

#include <vector>

#include "engine/lists/swipe_pager.h"
#include "ui/popup/base_popup.h"

namespace ui {

// Content beside a pager: that of a page is shown as soon as the pager moves there, and hidden when it has
// left.
class PageRoots : public engine::Component {
public:
    void OnCreated() override;

protected:
    engine::Ref<engine::SwipePager> _screenSwipe_Main;

private:
    std::vector<engine::Ref<engine::Object>> obj_Roots;  // by page
    int prvIndex = -1;                                   // the page that was shown last
    EXPOSE(PageRoots, _screenSwipe_Main, obj_Roots)
};

// To begin a popup with pages from: its layout has PageRoots.
class TemplatePopup : public InstantiatePopup {
    EXPOSE(TemplatePopup)
};

// For looking at the layouts of pages: begins with one of them, without moving there.
class PopupTester : public PageRoots {
public:
    void OnCreated() override;

private:
    int setPage = 0;
    EXPOSE(PopupTester, setPage)
};

}  // namespace ui
