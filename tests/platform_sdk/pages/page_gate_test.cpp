/*
 * Plays a browser against the gate, a small local web server that hands out pages and hears what
 * they say on their way back. The two sides take turns: gate.Poll() moves the server and returns
 * what was said, and Visitor::Reply() reads for the browser. Begin opens a round and gives its
 * address. A request there with parameters is redirected to the bare address, which then shows the
 * text of the round's callback. Older addresses go on answering after a new Begin, but as late
 * ones.
 */
#include "platform_sdk/webview/page_gate.h"

#include <gmock/gmock.h>

#include <list>

#include "tests/harness/log/errors.h"
#include "tests/harness/log/visitor.h"

namespace orvane {
namespace {

class PageGateTest : public testing::Test {
protected:
    // Frames until the gate has ended the connection. Answers what was said meanwhile.
    std::vector<std::string> Serve(Visitor& visitor) {
        // One Poll gives at most one saying, so they are gathered over many turns.
        std::vector<std::string> all;
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        // The limit makes a connection that never ends a failed test instead of an endless loop.
        while (!visitor.ended && std::chrono::steady_clock::now() < limit) {
            if (const auto said = gate.Poll()) all.push_back(*said);
            visitor.Reply();
        }
        EXPECT_TRUE(visitor.ended);
        return all;
    }
    std::string Get(const std::string& address) {
        Visitor browser(address);
        browser.Ask();
        Serve(browser);
        return browser.Reply();
    }
    // What the browser shows after such a return.
    std::string Return(const std::string& parameters) {
        // The line break right after the address proves that the redirect has dropped the
        // parameters, so they don't stay in the browser's address bar.
        EXPECT_THAT(Get(back + parameters), testing::HasSubstr("Location: " + back + "\r\n"));
        return Get(back);
    }

    PageGate gate;
    // Must stay below gate, because members are built in the order of their declaration and this
    // one calls it.
    const std::string back = gate.Begin(
        [](const std::string& said, bool awaited) { return (awaited ? "heard " : "late ") + said; });
};

TEST_F(PageGateTest, ALargePageArrivesWhole) {
    EXPECT_TRUE(Get(gate.Serve(std::string(16 << 20, 'x') + "</html>")).ends_with("</html>"));
}

TEST_F(PageGateTest, ARequestCountsOnlyWhenItIsWhole) {
    // Escapes are decoded, but a plus stays a plus and a lone percent sign at the end stays as it
    // is.
    Visitor browser(back + "?to=orvane%3A%2F%2Fat%3Da+b%");
    browser.Send(browser.request.substr(0, 50));
    EXPECT_FALSE(gate.Poll());
    browser.Send(browser.request.substr(50));
    EXPECT_THAT(Serve(browser), testing::ElementsAre("orvane://at=a+b%"));

    // 80 KiB of parameters are too much: the connection ends and nothing is heard.
    Visitor endless(back + "?to=" + std::string(80 << 10, 'x'));
    endless.Ask();
    EXPECT_THAT(Serve(endless), testing::IsEmpty());
}

// Every program of this user can connect here.
TEST_F(PageGateTest, NothingClosesTheWayBack) {
    harness::ExpectError("PageGate");
    // The blank line sent after each makes the request whole. A line without a space is a 400,
    // while "GET /" without a version is understood and merely finds no page.
    const std::pair<const char*, const char*> requests[] = {{"GET", "HTTP/1.1 400"},
                                                            {"", "HTTP/1.1 400"},
                                                            {"GET /", "HTTP/1.1 404"},
                                                            {"GET  / ", "HTTP/1.1 405"},
                                                            {"PUT / HTTP/1.1", "HTTP/1.1 405"}};
    for (const auto& [line, reply] : requests) {
        Visitor odd(back);
        odd.Send(line + std::string("\r\n\r\n"));
        Serve(odd);
        EXPECT_THAT(odd.Reply(), testing::StartsWith(reply)) << line;
    }
    // A callback that throws costs its own visitor the reply, but the gate goes on. This Begin
    // also makes the fixture's address an old one, hence "late one" below.
    const std::string broken =
        gate.Begin([](auto&, bool) -> std::string { throw std::runtime_error("no text"); });
    EXPECT_THAT(Get(broken), testing::IsEmpty());
    EXPECT_THAT(Return("?to=one"), testing::EndsWith("late one"));
}

TEST_F(PageGateTest, AFormArrivesInPiecesToo) {
    Visitor browser(back);
    // The header's name is in small letters on purpose. Only 9 of the promised 16 bytes come at
    // first, so nothing may be heard yet.
    browser.Send("POST " + browser.request.substr(4, 34) + "HTTP/1.1\r\ncontent-length: 16\r\n\r\nto=orvane");
    EXPECT_FALSE(gate.Poll());
    browser.Send("%3A%2F%2");
    EXPECT_THAT(Serve(browser), testing::ElementsAre("orvane:/%2"));
}

TEST_F(PageGateTest, IdleConnectionsNeitherPileUpNorKeepTheBrowserOut) {
    std::list<Visitor> idle;
    for (int i = 0; i < 100; ++i) idle.emplace_back(back);
    Visitor browser(back + "?to=yes");
    browser.Ask();
    EXPECT_THAT(Serve(browser), testing::ElementsAre("yes"));
    for (Visitor& visitor : idle) visitor.Reply();
    // The gate has hung up on more than half of the silent ones.
    EXPECT_GT(std::ranges::count_if(idle, &Visitor::ended), 50);
}

TEST_F(PageGateTest, TheFirstWordCountsAndAValueIsNoParameter) {
    Visitor first(back + "?status=troubled&note=%26status%3Ddone");
    Visitor second(back + "?status=done");
    first.Ask();
    second.Ask();
    // Without a "to" the parameters arrive as they were written. Decoding them here would turn the
    // note into a second status.
    EXPECT_EQ(Serve(first).at(0), "status=troubled&note=%26status%3Ddone");
}

// Late, twice, and by "Back": everybody gets a page, and nobody the secrets.
TEST_F(PageGateTest, WhoeverComesBackLateIsMetAllTheSame) {
    const std::string entry = gate.LeadTo("https://page.test/?secret=1");
    EXPECT_THAT(Get(entry), testing::HasSubstr("secret=1"));
    EXPECT_THAT(Return("?to=one"), testing::EndsWith("heard one"));
    EXPECT_THAT(Get(back), testing::EndsWith("heard one")) << "loaded again";
    gate.End();
    EXPECT_THAT(Get(entry),
                testing::AllOf(testing::EndsWith("late "), testing::Not(testing::HasSubstr("secret"))));
    const std::string next = gate.Begin([](const std::string& said, bool) { return said; });
    EXPECT_THAT(Return("?to=two"), testing::EndsWith("late two"));
    // Words for the old address don't wait for the new round.
    EXPECT_FALSE(gate.Poll());
    EXPECT_THAT(Get(next + "0"), testing::StartsWith("HTTP/1.1 404"));
}

TEST_F(PageGateTest, ATabThatWaitsTakesTheNextPage) {
    EXPECT_FALSE(gate.LeadReadyTab("https://page.test"));
    // Both requests stay open until there is a page. The tab that asked first gets it, and
    // ReleaseTabs ends the other with an empty body.
    Visitor closed(back + "/next"), open(back + "/next");
    closed.Ask();
    open.Ask();
    gate.Poll();
    EXPECT_TRUE(gate.LeadReadyTab("https://page.test"));
    gate.ReleaseTabs();
    EXPECT_FALSE(gate.LeadReadyTab("https://page.test"));
    Serve(open);
    Serve(closed);
    EXPECT_TRUE(closed.Reply().ends_with("\r\n\r\nhttps://page.test"));
    EXPECT_TRUE(open.Reply().ends_with("\r\n\r\n"));
}

}  // namespace
}  // namespace orvane
