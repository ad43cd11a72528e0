// The way of pages from and to the player's browser: a small web server for them, on this machine only. It
// answers nobody but the user whose game it is.
//
// The browser gets an address here, which leads on to the page. So what stands in the page's own address or
// form appears in no command line and no file, and is of no use to anybody once the page has ended.
//
// The page finds its return address in its parameter "returnUrl", and the player's language in "lang". What
// it would say to a browser of our own by going to "orvane://success", it says by going to the return address
// with "?to=orvane%3A%2F%2Fsuccess", or by posting that as a form: what holds tokens must be in no address,
// for browsers keep those. Payment providers return with a "status" in place of "to".
//
// Players come back late, twice, or by "Back". So the way of a page outlives the game's waiting for it, and
// each return gets a page that says how things stand.
#pragma once
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orvane {

class PageGate {
public:
    // Makes the page that meets whoever returns. `awaited`: the game has heard what was said.
    using Farewell = std::function<std::string(const std::string& said, bool awaited)>;

    PageGate();
    ~PageGate();
    PageGate(const PageGate&) = delete;
    PageGate& operator=(const PageGate&) = delete;

    bool IsOpen() const { return port_ != 0; }
    // A new page, which is awaited from now on. Answers its return address.
    std::string Begin(Farewell farewell);
    // Both answer the address to open.
    std::string LeadTo(const std::string& url);
    std::string Serve(const std::string& html);
    void End();  // the page is no longer awaited

    // A tab from which the player has returned stays ready for the next page. Answers whether there is one,
    // which then goes on to the address.
    bool LeadReadyTab(const std::string& address);
    void ReleaseTabs();  // the player has left the browser

    // Answers the browser's requests. Call it in each frame. What the awaited page says comes back once.
    std::optional<std::string> Poll();

private:
    struct Way {
        std::string entry_key, return_key;  // other pages can't guess these addresses
        Farewell farewell;
        std::string entry = {};  // the reply that opens the page, while it is awaited
        std::string shown = {};  // to whoever returned last
    };
    struct Connection {
        int socket;
        std::string request = {};
        std::string unsent = {};  // of the reply
        bool is_ready_tab = false;
    };
    std::string Address(const std::string& key) const;
    void Accept();
    // Both answer false when nothing more is expected of the connection.
    bool Read(Connection& connection);
    static bool Write(Connection& connection);
    std::string ReplyTo(const std::string& request, bool& is_ready_tab);
    std::string OnReturn(Way& way, const std::string& said);

    int listener_;
    int port_ = 0;
    std::deque<Way> ways_;  // the last one is the present page's
    bool awaited_ = false;
    std::vector<Connection> connections_;
    std::optional<std::string> said_;
};

}  // namespace orvane
