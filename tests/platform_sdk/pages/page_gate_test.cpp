#include "platform_sdk/webview/page_gate.h"

#include <gmock/gmock.h>

#include <list>

#include "tests/harness/log/visitor.h"

namespace orvane {
namespace {

class PageGateTest : public testing::Test {
protected:
    // Frames until the gate has ended the connection. Answers what was said meanwhile.
    std::vector<std::string> Serve(Visitor& visitor) {
        std::vector<std::string> all;
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!visitor.ended && std::chrono::steady_clock::now() < limit) {
            if (const auto said = gate.Poll()) all.push_back(*said);
            visitor.Reply();
        }
        EXPECT_TRUE(visitor.ended);
        return all;
    }
    PageGate gate;
};

TEST_F(PageGateTest, ALargePageArrivesWhole) {
    Visitor browser(gate.Serve(std::string(16 << 20, 'x') + "</html>"));
    browser.Ask();
    Serve(browser);
    EXPECT_TRUE(browser.Reply().ends_with("</html>"));
}

TEST_F(PageGateTest, ARequestCountsOnlyWhenItIsWhole) {
    Visitor browser(gate.ReturnAddress() + "?to=orvane%3A%2F%2Fat%3Da+b%");
    browser.Send(browser.request.substr(0, 50));
    EXPECT_FALSE(gate.Poll());
    browser.Send(browser.request.substr(50));
    EXPECT_THAT(Serve(browser), testing::ElementsAre("orvane://at=a+b%"));

    Visitor endless(gate.ReturnAddress() + "?to=" + std::string(80 << 10, 'x'));
    endless.Ask();
    EXPECT_THAT(Serve(endless), testing::IsEmpty());
}

TEST_F(PageGateTest, IdleConnectionsNeitherPileUpNorKeepTheBrowserOut) {
    std::list<Visitor> idle;
    for (int i = 0; i < 100; ++i) idle.emplace_back(gate.ReturnAddress());
    Visitor browser(gate.ReturnAddress() + "?to=yes");
    browser.Ask();
    EXPECT_THAT(Serve(browser), testing::ElementsAre("yes"));
    for (Visitor& visitor : idle) visitor.Reply();
    EXPECT_GT(std::ranges::count_if(idle, &Visitor::ended), 50);
}

TEST_F(PageGateTest, TheFirstWordCountsAndAValueIsNoParameter) {
    Visitor first(gate.ReturnAddress() + "?status=troubled&note=%26status%3Ddone");
    Visitor second(gate.ReturnAddress() + "?status=done");
    first.Ask();
    second.Ask();
    EXPECT_EQ(Serve(first).at(0), "status=troubled&note=%26status%3Ddone");
}

}  // namespace
}  // namespace orvane
