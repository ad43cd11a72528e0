/*
 * Opens queued notices one at a time, in the order they were told, but passes over those whose
 * may_open says no.
 */
#include "ui/popup/notice_line.h"

#include "app/lives.h"
#include "ui/popup/popup_manager.h"

namespace ui {

void NoticeLine::OnCreated() {
    app::PlayerGone.Add(this, [this] { waiting_.clear(); });
}

void NoticeLine::Tell(const PopupKind& kind, std::function<void()> open, std::function<bool()> may_open) {
    waiting_.push_back({&kind, std::move(open), std::move(may_open)});
    OnFrame();
}

void NoticeLine::OnFrame() {
    if (waiting_.empty() || (shown_ && PopupManager::Instance()->GetInstantiatePopup(*shown_))) return;
    const auto next = std::ranges::find_if(
        waiting_, [](const Notice& notice) { return !notice.may_open || notice.may_open(); });
    if (next == waiting_.end()) return;
    const Notice notice = std::move(*next);
    // Taken out before it opens: open may call Tell, which changes the queue and would make the
    // iterator invalid.
    waiting_.erase(next);
    // If open shows nothing, no popup of this kind is found and the next frame goes on.
    shown_ = notice.kind;
    notice.open();
}

}  // namespace ui
