// How a folder calls something that stands above it, or in another feature. Every such joint has a name, and
// one that nothing connects must stand on a list in tests/open_ends/.
//
// In the caller's header, and where it calls:
//
//     inline studio::Hook<bool(int32 tournament)> IsRegistered{"TournamentManager.IsRegistered"};
//     if (IsRegistered(number)) ...
//
// In the owner's .cpp:
//
//     const studio::Receiver is_registered(IsRegistered, [](int32 number) { return ...; });
//
// Where the caller may include the owner, it calls it directly instead.
#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

namespace studio {

// What hooks and ports share. They live as long as the program.
class Joint {
public:
    Joint(const Joint&) = delete;
    Joint& operator=(const Joint&) = delete;

    std::string_view Name() const { return name_; }
    // Whether the program has code that answers it.
    bool IsConnected() const { return connected_; }
    static const std::vector<const Joint*>& All();

protected:
    explicit Joint(const char* name);
    ~Joint() = default;
    void Connect();  // throws the second time: a joint has one receiver
    void LogOpen() const;

private:
    const char* name_;
    bool connected_ = false;
};

template <class Signature>
class Hook;

// One operation. Without a receiver the call is noted in the verbose log, and answers false, 0 or nothing.
template <class Result, class... Args>
class Hook<Result(Args...)> : public Joint {
public:
    using Operation = std::function<Result(Args...)>;

    explicit Hook(const char* name) : Joint(name) {}

    Result operator()(Args... args) const {
        if (operation_) return operation_(std::forward<Args>(args)...);
        LogOpen();
        return Result();
    }

    // For tests: answers in place of the receiver while it lives.
    class [[nodiscard]] Double {
    public:
        Double(Hook& hook, Operation operation)
            : hook_(hook), before_(std::exchange(hook.operation_, std::move(operation))) {}
        Double(const Double&) = delete;
        ~Double() { hook_.operation_ = std::move(before_); }

    private:
        Hook& hook_;
        Operation before_;
    };
    Double Replace(Operation operation) { return {*this, std::move(operation)}; }

private:
    friend struct Receiver;
    Operation operation_;
};

// An interface whose implementation exists only in some processes or at some times, such as a table's window:
//
//     inline studio::Port<TableWindow> Window{"PCTableWindow"};
//     if (Window) Window->SetTitle(name);
template <class Interface>
class Port : public Joint {
public:
    explicit Port(const char* name) : Joint(name) {}

    void Set(Interface* implementation) { implementation_ = implementation; }
    Interface* Get() const { return implementation_; }
    Interface* operator->() const { return implementation_; }
    explicit operator bool() const { return implementation_ != nullptr; }

private:
    friend struct Receiver;
    Interface* implementation_ = nullptr;
};

// Put into a constant, it connects a joint when the program starts.
struct Receiver {
    template <class Signature>
    Receiver(Hook<Signature>& hook, typename Hook<Signature>::Operation operation) {
        hook.Connect();
        hook.operation_ = std::move(operation);
    }
    // Stands beside the implementation that sets itself into the port while it lives.
    template <class Interface>
    explicit Receiver(Port<Interface>& port) {
        port.Connect();
    }
};

}  // namespace studio
