// The way of a page from and to the player's browser: a web server for this one page, on this machine only.
//
// The browser gets an address here, which leads on to the page. So what stands in the page's own address or
// form appears in no command line and no file, and is of no use to anybody once the page has ended.
//
// The page finds its return address in its parameter "returnUrl". What it would say to a browser of our own
// by going to "orvane://success", it says by going to the return address with "?to=orvane%3A%2F%2Fsuccess".
// Payment providers return with a "status" in place of "to".
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace orvane {

class PageGate {
public:
    PageGate();
    ~PageGate();
    PageGate(const PageGate&) = delete;
    PageGate& operator=(const PageGate&) = delete;

    bool IsOpen() const { return port_ != 0; }
    std::string ReturnAddress() const { return Address(return_key_); }
    // Both answer the address to open.
    std::string LeadTo(const std::string& url);
    std::string Serve(const std::string& html);

    // Answers the browser's requests. Call it in each frame. What the page says comes back once.
    std::optional<std::string> Poll();

private:
    struct Connection {
        int socket;
        std::string request = {};
        std::string unsent = {};  // of the reply
    };
    std::string Address(const std::string& key) const;
    void Accept();
    // Both answer false when nothing more is expected of the connection.
    bool Read(Connection& connection);
    static bool Write(Connection& connection);
    std::string ReplyTo(std::string_view request);

    int listener_;
    int port_ = 0;
    std::string entry_key_, return_key_;  // other pages can't guess these addresses
    std::string entry_;                   // the reply that opens the page
    std::vector<Connection> connections_;
    std::optional<std::string> said_;
};

}  // namespace orvane
