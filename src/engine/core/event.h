#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/core/ref.h"

namespace engine {

// Names one listener of one event, for taking it out again.
using Subscription = uint64_t;

// Who listens to one event, whatever its arguments are.
class Listeners {
public:
    // Which operation of its owner is called; zeros for any other call.
    using Key = std::array<unsigned char, 16>;

    Subscription Add(Tracked* owner, const Key& key, std::shared_ptr<const void> call, bool bound);
    void Remove(Subscription id);
    void Remove(Tracked* owner, const Key& key);
    void RemoveAll();
    bool Any() const;

    // One raising: hands out the calls one by one.
    class Round {
    public:
        explicit Round(std::shared_ptr<Listeners> listeners);
        ~Round();
        Round(const Round&) = delete;
        Round& operator=(const Round&) = delete;

        const void* Next();  // nothing after the last; valid until the next one is asked for

    private:
        const std::shared_ptr<Listeners> listeners_;  // a listener may destroy the event
        const Subscription last_;
        std::shared_ptr<const void> call_;  // a listener may take itself out
        bool bound_ = true;
        size_t next_ = 0;
    };

private:
    struct Entry {
        Ref<Tracked> owner;
        Key key;
        std::shared_ptr<const void> call;
        Subscription id = 0;
        bool bound = false;
        bool removed = false;
    };

    template <class Test>
    void RemoveIf(Test test);
    void Sweep();

    std::vector<Entry> entries_;
    Subscription last_id_ = 0;
    int raising_ = 0;
    bool unswept_ = false;  // some entries are removed
};

// Something that others listen to. Raising calls the listeners at once, in the order of subscription:
// first the operations that a layout bound, then what code added.
//
// Adding, removing and raising again while raising are safe. A listener belongs to its owner: it is skipped
// and forgotten once the owner is gone.
template <class... Args>
class Event {
public:
    using Listener = std::function<void(Args...)>;

    Event() = default;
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
        if (listeners_) listeners_->Remove(owner, KeyOf<Owner>(operation));
    }
    void Remove(Subscription id) {
        if (listeners_) listeners_->Remove(id);
    }
    // All that code added. What a layout bound stays.
    void RemoveAll() {
        if (listeners_) listeners_->RemoveAll();
    }
    // For layouts: called before all others, and kept by RemoveAll.
    template <class Owner>
    void Bind(Owner* owner, Listener call) {
        Insert(owner, {}, std::move(call), true);
    }

    bool HasListeners() const { return listeners_ && listeners_->Any(); }

    void Raise(Args... args) const {
        if (!listeners_) return;
        Listeners::Round round(listeners_);
        while (const void* call = round.Next())
            RunGuarded("event", [&] { (*static_cast<const Listener*>(call))(args...); });
    }

private:
    template <class Owner>
    static Listeners::Key KeyOf(void (Owner::*operation)(Args...)) {
        Listeners::Key key{};
        static_assert(sizeof(operation) <= sizeof(key));
        std::memcpy(key.data(), &operation, sizeof(operation));
        return key;
    }
    Subscription Insert(Tracked* owner, const Listeners::Key& key, Listener call, bool bound) {
        if (!listeners_) listeners_ = std::make_shared<Listeners>();
        return listeners_->Add(owner, key, std::make_shared<const Listener>(std::move(call)), bound);
    }

    std::shared_ptr<Listeners> listeners_;  // none until somebody listens: most events stay alone
};

}  // namespace engine
