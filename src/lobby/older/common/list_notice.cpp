/*
 * Hides the text while a list is awaited, and shows it when the answer is empty or ten seconds
 * pass without one.
 */
#include "lobby/older/common/list_notice.h"

namespace lobby {

static constexpr double kListPatience = 10;  // seconds

void ListNotice::Await(engine::Component& owner, engine::Ref<engine::Text> text,
                       std::function<void()> clear) {
    text_ = text;
    text_->Hide();
    watch_.Restart(owner, Watch(std::move(clear)));
}

void ListNotice::Came(int entries, const char* if_empty) {
    // Otherwise the running watch would still clear a list that has come.
    Stop();
    text_->SetTerm(if_empty);
    text_->Show(entries == 0);
}

engine::Routine ListNotice::Watch(std::function<void()> clear) {
    co_await engine::RealSeconds(kListPatience);
    clear();
    text_->SetTerm("ringlist_failed");
    text_->Show();
}

}  // namespace lobby
