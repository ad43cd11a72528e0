#pragma once

#include <cstddef>
#include <functional>
#include <vector>

namespace asio {
class io_context;
}

namespace transport {

// For a server in the same process. Links that are made while this lives have no thread and no network: they
// move only in Poll, so a run doesn't depend on how busy the machine is. It must outlive them.
class InProcessLinks {
public:
    // Answers the client's end of a connected stream socket, or -1 where nobody listens on that port.
    using Connect = std::function<int(int port)>;

    explicit InProcessLinks(Connect connect_) : connect(std::move(connect_)) { current = this; }
    ~InProcessLinks() { current = nullptr; }
    InProcessLinks(const InProcessLinks&) = delete;

    // Does what the worker threads would have to do now. Answers the number of steps.
    size_t Poll();

private:
    friend class ls_handler;

    inline static InProcessLinks* current = nullptr;
    Connect connect;
    std::vector<asio::io_context*> workers;
};

}  // namespace transport
