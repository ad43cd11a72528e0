/*
 * Sends the client's web requests through its real HTTP class to a server on a thread of its own,
 * and checks the replies to forms, JSON and files. Replies arrive by the main queue, and Fetch
 * runs that queue until its own has come, so tests read as if requests were answered on the spot.
 * The server's world is reached through Do, and its behaviour is changed by scenario lines.
 */
#include <gtest/gtest.h>

#include "engine/base/main_queue.h"
#include "engine/http/curl_http.h"
#include "net/packets/core/json.h"
#include "net/packets/web/news.h"
#include "sandbox/server/server_thread.h"
#include "tests/harness/log/errors.h"

namespace sandbox {
namespace {

using engine::Json;
using Outcome = engine::HttpReply::Outcome;

// The client's own web requests, over a real connection.
class HttpTest : public testing::Test {
protected:
    // The callback writes to a local variable, so the queue is run here until it has been called.
    // If no reply comes, the expectation fails and an empty reply lets the test go on.
    engine::HttpReply Fetch(engine::HttpRequest request) {
        std::optional<engine::HttpReply> reply;
        http.Send(std::move(request), [&](const auto& got) { reply = got; });
        EXPECT_TRUE(engine::DrainMainQueueUntil([&] { return reply.has_value(); }));
        return reply.value_or(engine::HttpReply{});
    }
    engine::HttpReply Post(const std::string& path, const engine::HttpRequest::Fields& fields) {
        return Fetch(engine::HttpRequest::Form(server.WebAddress() + path, fields));
    }

    // Declared before http, so the server is still there when the client's side is taken down.
    ServerThread server;
    engine::CurlHttp http;
};

TEST_F(HttpTest, FormsGetTheirNumbersAsNumbers) {
    // Announced before the request at the end of this test that logs it.
    harness::ExpectError("no answer to GET /nowhere.png");
    const Json conf = Json::parse(Post("/conf", {{"p", "1"}, {"platform", "11"}, {"site", "1"}}).body);
    EXPECT_EQ(conf["result"], 0);
    EXPECT_EQ(conf["down_no"], 0);
    EXPECT_EQ(conf["ls_ip"], "127.0.0.1");
    EXPECT_TRUE(conf["ls_port"].is_string());
    const auto file =
        Fetch(engine::HttpRequest::Get(server.WebAddress() + "/a/krv/GameConfig_1.0.0.xml?p=12"));
    EXPECT_NE(file.body.find("<server_url_real>" + server.WebAddress()), std::string::npos);
    EXPECT_EQ(Fetch(engine::HttpRequest::Get(server.WebAddress() + "/nowhere.png")).outcome,
              Outcome::Refused);
}

TEST_F(HttpTest, ServicesKnowWhoIsLoggedIn) {
    // The world belongs to the server's thread, so the key is set there and not from the test.
    server.Do([](Server& there) { there.world.GetUser(1001).session_key = "key"; });
    const auto result = [&](const std::string& key) {
        const auto reply =
            Post("/profile", {{"p", "2011"}, {"userNo", "1001"}, {"loginSessionKey", key}, {"uno", "0"}});
        return Json::parse(reply.body)["result"];
    };
    EXPECT_EQ(result("key"), 0);
    EXPECT_NE(result("other"), 0);
    EXPECT_NE(result(""), 0);

    packets::KRV_NEWS_LIST_REQ request;
    request.userNo = 1001;
    request.loginSessionKey = "key";
    const auto reply =
        Fetch(engine::HttpRequest::Json(server.WebAddress() + "/news", packets::ToJsonText(request)));
    const auto news = packets::FromJson<packets::KRV_NEWS_RES>(Json::parse(reply.body));
    ASSERT_TRUE(news);
    EXPECT_EQ(news->result, 0);
    EXPECT_FALSE(news->list.empty());
}

TEST_F(HttpTest, TheWebFailsAsItIsToldTo) {
    // Each call is a new request and uses up the next scenario line, so the checks must keep the
    // order of the lines.
    const auto ask = [&] { return Post("/conf", {{"p", "2"}}); };
    server.Scenario(
        "web /conf status 500\nweb /conf body <html>\nweb /conf {\"result\": \"0\"}\nweb /conf late 0.1");
    EXPECT_EQ(ask().status, 500);
    EXPECT_EQ(ask().body, "<html>");
    EXPECT_EQ(Json::parse(ask().body)["result"], "0");
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(Json::parse(ask().body)["result"], 0);
    // Measured in real time, with some room below the 100 milliseconds asked for.
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(80));
}

}  // namespace
}  // namespace sandbox
