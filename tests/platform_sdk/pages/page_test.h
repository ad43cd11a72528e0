#pragma once
#include "engine/http/http.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "tests/harness/log/visitor.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {

// A player with a browser.
class PageTest : public SdkTest {
protected:
    PageTest() { StartAndSignIn(); }

    // What the browser gets from an address of ours. Nothing when nobody is there.
    std::string Fetch(const std::string& address) {
        Visitor visitor(address);
        visitor.Ask();
        world.StepFor(0.1);
        return visitor.Reply();
    }
    // Where the browser ends up, and from there the page's way back.
    std::string PageAddress() {
        const std::string reply = Fetch(web_view.address), header = "Location: ";
        const size_t begin = reply.find(header) + header.size();
        return reply.substr(begin, reply.find('\r', begin) - begin);
    }
    // The page knows the way back from its address, or its form does. Answers what the browser shows then.
    std::string Return(const std::string& page, const std::string& said) {
        const std::string way = "returnUrl=http%3A%2F%2F127.0.0.1%3A";
        const std::string back = page.substr(page.find(way) + way.size());
        const size_t port = back.find('%');
        const std::string gate = "http://127.0.0.1:" + back.substr(0, port) + "/" + back.substr(port + 3, 32);
        Fetch(gate + "?" + said);
        return Fetch(gate);
    }

    WebViewDelegate Listen() {
        return [this](WebState state) { states.push_back(state); };
    }
    // The answers since the last question.
    std::vector<WebState> Heard() {
        world.StepFor(0.1);
        return std::exchange(states, {});
    }

    engine::ScriptedBrowser browser;
    std::vector<WebState> states;
};

}  // namespace orvane
