/*
 * Keeps one state at a time and shows the text, picture or retry button that goes with it. Loading
 * without rows starts a timer that ends in the failure, and any later state stops it.
 */
#include "ui/widgets/parts/list_status.h"

#include "net/session/way_back.h"

namespace ui {

void ListStatus::OnCreated() {
    session::WayBack::Instance()->Restored.Add(this, [this] {
        // A list with rows is in state Nothing, so a restored link raises no retry for it.
        const bool waits = shown_ == Shown::Loading || shown_ == Shown::Failure;
        if (waits && IsActive()) RetryWanted.Raise();
    });
}

void ListStatus::ShowLoading(size_t rows) {
    Show(rows ? Shown::Nothing : Shown::Loading);
    // Must follow Show, which stops the timer.
    if (!rows) patience_.Restart(*this, GiveUp());
}

void ListStatus::ShowFailure(size_t rows) { Show(rows ? Shown::Nothing : Shown::Failure); }

void ListStatus::ShowResult(size_t rows) { Show(rows ? Shown::Nothing : Shown::Empty); }

void ListStatus::Show(Shown shown) {
    shown_ = shown;
    patience_.Stop();
    text_NoList->SetTerm(shown == Shown::Empty     ? empty_
                         : shown == Shown::Failure ? "ringlist_failed"
                                                   : "common_data_loading");
    text_NoList->Show(shown != Shown::Nothing);
    if (_goEmptyPicture) _goEmptyPicture->SetActive(shown == Shown::Empty);
    btn_retryList->SetActive(shown == Shown::Failure);
}

engine::Routine ListStatus::GiveUp() {
    co_await engine::RealSeconds(10);
    Show(Shown::Failure);
}

}  // namespace ui
