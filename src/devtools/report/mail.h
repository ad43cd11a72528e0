#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace devtools {

// A short mail with one file, sent by way of the account's own mailbox.
struct Mail {
    std::string server, port, account, password, recipient;
    std::string subject, body;
    std::filesystem::path attachment;

    // In the background, and never without TLS: nothing is said about the account before that stands. Answers
    // on the main thread, with why it wasn't sent or an empty text.
    void Send(std::function<void(const std::string& error)> done) const;
};

}  // namespace devtools
