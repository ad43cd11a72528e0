// Runs a function in another process of the same test program, and waits for its result.
//
//     const bool seated = window.Ask([](int64_t key) { return IsSeatedAt(key); }, key);
//
// The function captures nothing. Arguments and result are copied (parcel.h), and what it throws is thrown
// here. While it runs it may ask back, so of the two processes only one ever works.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <tuple>

#include "tests/harness/windows/parcel.h"

namespace harness {

struct PeerGone : std::runtime_error {
    PeerGone() : std::runtime_error("the window's process has ended") {}
};

class Peer {
public:
    explicit Peer(int socket) : socket_(socket) {}  // a connected stream, which it closes
    ~Peer();
    Peer(const Peer&) = delete;
    Peer& operator=(const Peer&) = delete;

    template <class Function, class... Arguments>
    auto Ask(Function, Arguments... arguments) {
        static_assert(std::is_empty_v<Function>, "what it needs must be passed as arguments");
        using Result = std::invoke_result_t<Function, Arguments...>;
        Parcel question;
        question(arguments...);
        Parcel answer = Call(&Run<Function, Arguments...>, question);
        if constexpr (!std::is_void_v<Result>) return answer.Take<Result>();
    }

    // Does what the other side asks, until that ends.
    void Serve();

private:
    using Runner = void (*)(Parcel& question, Parcel& answer);
    struct Header;

    template <class Function, class... Arguments>
    static void Run([[maybe_unused]] Parcel& question, Parcel& answer) {
        std::tuple<Arguments...> arguments{question.Take<Arguments>()...};
        if constexpr (std::is_void_v<std::invoke_result_t<Function, Arguments...>>) {
            std::apply(Function(), std::move(arguments));
        } else {
            auto result = std::apply(Function(), std::move(arguments));
            answer(result);
        }
    }

    Parcel Call(Runner runner, const Parcel& question);
    Parcel AwaitAnswer();
    void Send(Header header, const std::string& body);
    void Receive(void* place, size_t count);

    const int socket_;
};

// In a window's process: the test's own, where the lobby and the sandbox are.
Peer& TestProcess();

}  // namespace harness
