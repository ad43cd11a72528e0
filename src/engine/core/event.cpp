/*
 * Keeps the listeners of one event and hands their calls out while it is raised. Removal only
 * marks an entry as long as a round is running; the last round to end sweeps the marked ones out.
 * Positions held by outer rounds thus stay valid when a listener removes others or raises the
 * event again.
 */
#include "engine/core/event.h"

#include <algorithm>

namespace engine {

Subscription Listeners::Add(Tracked* owner, const Key& key, std::shared_ptr<const void> call, bool bound) {
    entries_.push_back({owner, key, std::move(call), ++last_id_, bound});
    return last_id_;
}

void Listeners::Remove(Subscription id) {
    RemoveIf([&](const Entry& entry) { return entry.id == id; });
}

void Listeners::Remove(Tracked* owner, const Key& key) {
    RemoveIf([&](const Entry& entry) { return entry.key == key && entry.owner == owner; });
}

void Listeners::RemoveAll() {
    RemoveIf([](const Entry& entry) { return !entry.bound; });
}

bool Listeners::Any() const {
    return std::ranges::any_of(entries_, [](const Entry& entry) { return !entry.removed && entry.owner; });
}

template <class Test>
void Listeners::RemoveIf(Test test) {
    for (Entry& entry : entries_)
        if (!entry.owner || test(entry)) entry.removed = unswept_ = true;
    Sweep();
}

void Listeners::Sweep() {
    if (raising_ > 0 || !unswept_) return;
    unswept_ = false;
    std::erase_if(entries_, [](const Entry& entry) { return entry.removed; });
}

Listeners::Round::Round(std::shared_ptr<Listeners> listeners)
    : listeners_(std::move(listeners)), last_(listeners_->last_id_) {
    listeners_->raising_++;
}

Listeners::Round::~Round() {
    listeners_->raising_--;
    listeners_->Sweep();
}

// Goes through the list twice, first for bound entries, then for the rest. If 1 came from code, 2
// is bound and 3 is added during the round, last_ is 2 and the calls are 2, 1, then null.
const void* Listeners::Round::Next() {
    std::vector<Entry>& entries = listeners_->entries_;
    for (;; bound_ = false, next_ = 0) {
        while (next_ < entries.size()) {
            Entry& entry = entries[next_++];
            if (!entry.owner) entry.removed = listeners_->unswept_ = true;
            if (entry.removed || entry.bound != bound_ || entry.id > last_) continue;
            call_ = entry.call;
            return call_.get();
        }
        if (!bound_) return nullptr;
    }
}

}  // namespace engine
