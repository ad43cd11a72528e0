#include "lobby/lists/rings/sort_header.h"

namespace lobby {

void SortHeader::Add(engine::Tracked* owner, engine::Ref<engine::Toggle> head,
                     std::function<void(bool)> sort) {
    if (!head) return;
    heads_.push_back(head);
    head->Changed.Add(owner, [this, head, sort = std::move(sort)](bool descending) {
        Mark(head);
        sort(descending);
    });
}

void SortHeader::Reset() { Mark({}); }

// The other heads go off, so that each sorts in the same direction when it is next pressed.
void SortHeader::Mark(engine::Ref<engine::Toggle> sorted) {
    for (const engine::Ref<engine::Toggle>& head : heads_) {
        if (head != sorted) head->SetSilent(false);
        const engine::Ref<engine::Object> arrow = head->GetObject().Find("arrow");
        if (!arrow) continue;
        arrow->SetActive(head == sorted);
        arrow->SetRotation(head->On() ? 0 : 180);
    }
}

}  // namespace lobby
