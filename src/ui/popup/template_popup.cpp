/*
 * Shows and hides the roots of pages as a pager moves between them, with both visible during a
 * move.
 */
#include "ui/popup/template_popup.h"

namespace ui {

void PageRoots::OnCreated() {
    if (!_screenSwipe_Main) return;
    const auto show = [this](int page, bool shown) {
        if (page >= 0 && page < int(obj_Roots.size()) && obj_Roots[page]) obj_Roots[page]->SetActive(shown);
    };
    _screenSwipe_Main->MoveStarted.Add(this, [show](int page) { show(page, true); });
    _screenSwipe_Main->MoveEnded.Add(this, [this, show](int page) {
        // Going from 0 to 1 hides 0 here; a move that ends on its own page must leave it visible.
        // The first prvIndex, -1, fails the range check.
        if (page != prvIndex) show(prvIndex, false);
        prvIndex = page;
    });
}

void PopupTester::OnCreated() {
    PageRoots::OnCreated();
    if (!_screenSwipe_Main) return;
    _screenSwipe_Main->SetMoveTime(0);
    _screenSwipe_Main->GoTo(setPage);
    _screenSwipe_Main->SetUp.Add(this, [this] { _screenSwipe_Main->SetMoveTime(0.5f); });
}

}  // namespace ui
