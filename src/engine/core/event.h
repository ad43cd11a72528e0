#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/log.h"
#include "engine/core/ref.h"

namespace engine {

// Names one listener of one event, for taking it out again.
using Subscription = uint64_t;

// Something that others listen to. Raising calls the listeners at once, in the order of subscription:
// first the operations that a layout bound, then what code added.
//
// Adding, removing and raising again while raising are safe. A listener belongs to its owner: it is skipped
// and forgotten once the owner is gone.
template <class... Args>
class Event {
public:
    using Listener = std::function<void(Args...)>;

    Event() : state_(std::make_shared<State>()) {}
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    template <class Owner>
    Subscription Add(Owner* owner, Listener call) {
        return Insert(owner, {}, std::move(call), false);
    }
    // The same operation of the same owner is called once, however often it was added; it moves to the end.
    template <class Owner, class Base>
    Subscription Add(Owner* owner, void (Base::*operation)(Args...)) {
        Remove(owner, operation);
        return Insert(
            owner, KeyOf<Owner>(operation),
            [owner, operation](Args... args) { (owner->*operation)(args...); }, false);
    }
    template <class Owner, class Base>
    void Remove(Owner* owner, void (Base::*operation)(Args...)) {
        const Key key = KeyOf<Owner>(operation);
        state_->RemoveIf(
            [&](const Entry& e) { return e.key == key && e.owner == static_cast<Tracked*>(owner); });
    }
    void Remove(Subscription id) {
        state_->RemoveIf([&](const Entry& e) { return e.id == id; });
    }
    // All that code added. What a layout bound stays.
    void RemoveAll() {
        state_->RemoveIf([](const Entry& e) { return !e.bound; });
    }
    // For layouts: called before all others, and kept by RemoveAll.
    template <class Owner>
    void Bind(Owner* owner, Listener call) {
        Insert(owner, {}, std::move(call), true);
    }

    bool HasListeners() const {
        for (const Entry& e : state_->entries)
            if (!e.removed && e.owner) return true;
        return false;
    }

    void Raise(Args... args) const {
        const std::shared_ptr<State> state = state_;  // a listener may destroy the event
        const Subscription last = state->last_id;
        state->raising++;
        for (const bool bound : {true, false}) {
            for (size_t i = 0; i < state->entries.size(); ++i) {
                const Entry& e = state->entries[i];
                if (e.bound != bound || e.removed || e.id > last || !e.owner) continue;
                const std::shared_ptr<const Listener> call = e.call;  // the list may grow meanwhile
                RunGuarded("event", [&] { (*call)(args...); });
            }
        }
        if (--state->raising == 0) state->Sweep();
    }

private:
    using Key = std::array<unsigned char, 16>;
    struct Entry {
        Ref<Tracked> owner;
        Key key;
        std::shared_ptr<const Listener> call;
        Subscription id = 0;
        bool bound = false;
        bool removed = false;
    };
    struct State {
        std::vector<Entry> entries;
        Subscription last_id = 0;
        int raising = 0;

        template <class Test>
        void RemoveIf(Test test) {
            for (Entry& e : entries)
                if (!e.removed && test(e)) e.removed = true;
            if (raising == 0) Sweep();
        }
        void Sweep() {
            std::erase_if(entries, [](const Entry& e) { return e.removed || !e.owner; });
        }
    };

    template <class Owner>
    static Key KeyOf(void (Owner::*operation)(Args...)) {
        static_assert(sizeof(operation) <= sizeof(Key));
        Key key{};
        std::memcpy(key.data(), &operation, sizeof(operation));
        return key;
    }
    Subscription Insert(Tracked* owner, Key key, Listener call, bool bound) {
        state_->entries.push_back(
            {owner, key, std::make_shared<const Listener>(std::move(call)), ++state_->last_id, bound});
        return state_->last_id;
    }

    std::shared_ptr<State> state_;
};

}  // namespace engine
