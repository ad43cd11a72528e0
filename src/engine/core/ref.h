#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

// Weak, checked references to objects, components and whatever else derives from Tracked.
// Main thread only.
namespace engine {

// A call through an empty Ref to anything but a widget. The nearest callback boundary catches and logs it.
class MissingObject : public std::runtime_error {
public:
    explicit MissingObject(const std::type_info& type);
};

// What a Ref can point to. Its Refs are empty from the moment it expires, however long the memory lives on.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

protected:
    ~Tracked();
    void Expire();

private:
    template <class>
    friend class Ref;
    friend class Life;
    class Life* life_ = nullptr;
};

// Shared by a target and its Refs; outlives whichever goes first.
class Life {
public:
    static Life* Of(Tracked& target) {
        if (!target.life_) target.life_ = new Life;
        return target.life_->Share();
    }
    Life* Share() {
        ++refs_;
        return this;
    }
    void Release() {
        if (--refs_ == 0) delete this;
    }
    bool Ended() const { return ended_; }

private:
    friend class Tracked;
    uint32_t refs_ = 1;  // the target's own
    bool ended_ = false;
};

// Refs made from now on are empty as well: code that destroyed its own object may still pass `this` on.
inline void Tracked::Expire() {
    if (!life_) life_ = new Life;
    life_->ended_ = true;
}

inline Tracked::~Tracked() {
    if (!life_) return;
    life_->ended_ = true;
    life_->Release();
}

class Widget;
template <class T>
T& StandIn();  // widget.h

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target), life_(target ? Life::Of(Trackable(target)) : nullptr) {}
    Ref(T& target) : Ref(&target) {}
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.Get())) {}
    Ref(const Ref& other) : target_(other.target_), life_(other.life_ ? other.life_->Share() : nullptr) {}
    Ref(Ref&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(life_, other.life_);
        return *this;
    }
    ~Ref() {
        if (life_) life_->Release();
    }

    T* Get() const { return life_ && !life_->Ended() ? target_ : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }

    // A missing widget is stood in for, so that the call does nothing: a layout may leave any widget out.
    T& operator*() const {
        if (T* target = Get()) return *target;
        if constexpr (std::is_base_of_v<Widget, T>)
            return StandIn<T>();
        else
            throw MissingObject(typeid(T));
    }
    T* operator->() const { return &**this; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    static Tracked& Trackable(T* target) { return const_cast<std::remove_const_t<T>&>(*target); }

    T* target_ = nullptr;
    Life* life_ = nullptr;
};

}  // namespace engine
