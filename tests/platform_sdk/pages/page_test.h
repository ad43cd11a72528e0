#pragma once
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/data/numbers.h"
#include "engine/http/http.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {

// A player with a browser.
class PageTest : public SdkTest {
protected:
    PageTest() { StartAndSignIn(); }

    // What the browser gets from an address of ours. Nothing when nobody is there.
    std::string Fetch(const std::string& address) {
        const size_t port = address.rfind(':') + 1, path = address.find('/', port);
        sockaddr_in server{};
        server.sin_family = AF_INET;
        server.sin_port = htons(engine::NumberOr0<std::uint32_t>(address.substr(port, path - port)));
        server.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
        std::string reply;
        if (connect(socket, reinterpret_cast<sockaddr*>(&server), sizeof server) == 0) {
            const std::string request = "GET " + address.substr(path) + " HTTP/1.1\r\nHost: game\r\n\r\n";
            send(socket, request.data(), request.size(), MSG_NOSIGNAL);
            world.StepFor(0.1);
            reply.resize(64 << 10);
            reply.resize(std::max<ssize_t>(recv(socket, reply.data(), reply.size(), MSG_DONTWAIT), 0));
        }
        close(socket);
        return reply;
    }
    // Where the browser ends up, and from there the page's way back.
    std::string PageAddress() {
        const std::string reply = Fetch(web_view.address), header = "Location: ";
        const size_t begin = reply.find(header) + header.size();
        return reply.substr(begin, reply.find('\r', begin) - begin);
    }
    // The page knows the way back from its address, or its form does.
    void Return(const std::string& page, const std::string& said) {
        const std::string way = "returnUrl=http%3A%2F%2F127.0.0.1%3A";
        const std::string back = page.substr(page.find(way) + way.size());
        const size_t port = back.find('%');
        Fetch("http://127.0.0.1:" + back.substr(0, port) + "/" + back.substr(port + 3, 32) + "?" + said);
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
