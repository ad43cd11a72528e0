/*
 * Sends real requests through CurlHttp to small servers on this machine, and checks bodies, kinds
 * of failure, redirects, certificates, downloads and cancelling. Replies arrive by the main queue,
 * so a test has to drain it before it can see one. "/echo" returns the request as text, which is
 * how the tests see what was really sent. The last test needs no network: ScriptedHttp answers
 * from a table.
 */
#include "engine/http/http.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/http/curl_http.h"
#include "engine/http/scripted_http.h"
#include "tests/engine/http/loopback_server.h"
#include "tests/engine/http/self_signed_server.h"

namespace engine {
namespace {

using testing::HasSubstr;
using testing::StartsWith;
using Outcome = HttpReply::Outcome;

class HttpTest : public testing::Test {
protected:
    // Turns the callback into a return value. The reply must not arrive within Send() itself, only
    // once the main queue is drained. If none comes, the expectation fails and an empty reply is
    // returned.
    HttpReply Fetch(HttpRequest request) {
        std::optional<HttpReply> reply;
        http.Send(std::move(request), [&](const HttpReply& got) {
            EXPECT_TRUE(OnMainThread());
            reply = got;
        });
        EXPECT_FALSE(reply);
        EXPECT_TRUE(DrainMainQueueUntil([&] { return reply.has_value(); }));
        return reply.value_or(HttpReply{});
    }

    // Declared before the client, so it is still running when the client is destroyed.
    LoopbackServer server;  // answers "/echo" with the request as it came
    CurlHttp http;
};

TEST_F(HttpTest, SendsEveryKindOfBody) {
    struct Case {
        HttpRequest request;
        std::vector<std::string> seen;
    };
    std::string url = server.Url("/echo");
    HttpRequest put = HttpRequest::Json(url, "{}");
    put.method = "PUT";
    // The line break inside the header value must be dropped; otherwise the rest of the value
    // would become a header of its own.
    HttpRequest removal{
        .method = "DELETE", .url = url, .headers = {{"X-Key", "a\r\nX-Other: b"}}, .body = "raw"};
    removal.user = "kim";
    removal.password = "pw";
    // Leading empty lines in an expected part pin the body to the end of the head. In the form,
    // the space becomes %20 and the Korean letter its three bytes in UTF-8. In the multipart body,
    // the quote in the file name becomes %22, as a bare one would end the name early.
    const Case cases[] = {
        {HttpRequest::Get(url), {"GET /echo"}},
        {put, {"PUT /echo", "Content-Type: application/json", "\r\n\r\n{}"}},
        {removal, {"DELETE /echo", "X-Key: aX-Other: b\r\n", "Authorization: Basic a2ltOnB3", "\r\n\r\nraw"}},
        {HttpRequest::Form(url, {{"p", "1"}, {"a b", "가&="}}),
         {"POST /echo", "Content-Type: application/x-www-form-urlencoded",
          "\r\n\r\np=1&a%20b=%EA%B0%80%26%3D"}},
        {HttpRequest::Multipart(
             url, {{"p", "3", "multipart/form-data", ""}, {"image", "\xff\xd8", "image/jpeg", "i\".png"}}),
         {"name=\"p\"\r\nContent-Type: multipart/form-data\r\n\r\n3\r\n--",
          "name=\"image\"; filename=\"i%22.png\"\r\nContent-Type: image/jpeg\r\n\r\n\xff\xd8\r\n--"}},
    };
    for (const Case& row : cases) {
        HttpReply reply = Fetch(row.request);
        EXPECT_TRUE(reply.Succeeded()) << reply.error;
        EXPECT_EQ(reply.status, 200);
        for (auto& part : row.seen) EXPECT_THAT(reply.body, HasSubstr(part));
    }
}

TEST_F(HttpTest, TellsFailuresApart) {
    // An answer with an error status is Refused and keeps its status and body. NoReply means that
    // no complete answer came, and the status is 0.
    HttpReply refused = Fetch(HttpRequest::Get(server.Url("/status/404")));
    EXPECT_EQ(refused.outcome, Outcome::Refused);
    EXPECT_EQ(refused.status, 404);
    EXPECT_EQ(refused.body, "sorry");

    HttpRequest silent = HttpRequest::Get(server.Url("/silent"));
    silent.time_limit = 0.03;
    HttpReply late = Fetch(silent);
    EXPECT_EQ(late.outcome, Outcome::NoReply);
    EXPECT_EQ(late.status, 0);
    EXPECT_FALSE(late.error.empty());

    // Cut off in the middle of its body.
    EXPECT_EQ(Fetch(HttpRequest::Get(server.Url("/cut"))).outcome, Outcome::NoReply);
}

TEST_F(HttpTest, PlainHttpNeverLeavesThisMachine) {
    // The server redirects to whatever follows "/to", here back to itself, so redirects as such
    // are followed.
    EXPECT_TRUE(Fetch(HttpRequest::Get(server.Url("/to" + server.Url("/echo")))).Succeeded());
    // 192.0.2.1 belongs to nobody: had a connection been tried, only the time limit would end it.
    for (std::string url : {std::string("http://192.0.2.1/"), server.Url("/tohttp://192.0.2.1/"),
                            std::string("file:///etc/hosts")}) {
        HttpRequest request = HttpRequest::Get(url);
        request.time_limit = 5;
        HttpReply reply = Fetch(request);
        EXPECT_EQ(reply.outcome, Outcome::NoReply) << url;
        // Another error than a timeout shows that the address was turned down before any attempt
        // to connect.
        EXPECT_THAT(reply.error, testing::Not(HasSubstr("timed out"))) << url;
    }
}

TEST_F(HttpTest, RefusesACertificateThatNobodyVouchesFor) {
    SelfSignedServer impostor;
    HttpReply reply = Fetch(HttpRequest::Get(impostor.Url()));
    // The failed handshake counts as no reply, since no HTTP answer was ever received.
    EXPECT_EQ(reply.outcome, Outcome::NoReply);
    EXPECT_THAT(reply.error, HasSubstr("certificate"));
}

TEST_F(HttpTest, DownloadsToAFileWithProgress) {
    TempFolder folder;
    HttpRequest request = HttpRequest::Get(server.Url("/big"));
    // The folder "new" doesn't exist yet, so the download has to create it.
    request.to_file = folder.Path() / "new" / "big";
    int64_t last = 0, whole = 0;
    request.on_progress = [&](int64_t loaded, int64_t total) {
        // Progress may repeat a number but never go back.
        EXPECT_GE(loaded, last);
        last = loaded;
        whole = total;
    };
    HttpReply reply = Fetch(request);
    EXPECT_TRUE(reply.Succeeded()) << reply.error;
    EXPECT_EQ(ReadFile(request.to_file)->size(), LoopbackServer::kBigSize);
    EXPECT_EQ(last, LoopbackServer::kBigSize);
    EXPECT_EQ(whole, LoopbackServer::kBigSize);

    request.url = server.Url("/status/500");
    // The old callback still compares with the end of the first download, and a new one starting
    // lower would fail there.
    request.on_progress = nullptr;
    request.to_file = folder.Path() / "failed";
    // The body of a refused request comes back in the reply and leaves no file behind.
    EXPECT_EQ(Fetch(request).body, "sorry");
    EXPECT_FALSE(std::filesystem::exists(request.to_file));
}

TEST_F(HttpTest, CancelledRequestsNeverCallBack) {
    int replies = 0;
    // Counts 100, so a call before the others are done would carry the sum past 20 and the wait
    // would fail.
    int silent = http.Send(HttpRequest::Get(server.Url("/silent")), [&](auto&) { replies += 100; });
    for (int i = 0; i < 20; ++i) http.Send(HttpRequest::Get(server.Url("/echo")), [&](auto&) { ++replies; });
    http.Cancel(silent);
    EXPECT_TRUE(DrainMainQueueUntil([&] { return replies == 20; }));
}

TEST(ScriptedHttp, AnswersFromItsTable) {
    ScriptedHttp http;
    http.Answer("/conf", R"({"result":0})");
    http.Answer("/conf?broken", [](const HttpRequest&) { return ScriptedHttp::Status(500, "x"); });
    std::vector<std::string> replies;
    auto ask = [&](const char* url) {
        // Asks through TheHttp(), as the program does, and the scripted one answers while it
        // exists.
        return TheHttp().Send(HttpRequest::Get(url), [&](const HttpReply& reply) {
            replies.push_back(std::to_string(reply.status) + reply.body);
        });
    };
    ask("https://a/conf");
    ask("https://a/conf?broken");
    ask("https://a/unknown");
    // Cancelled before the queue is drained, so it leaves no fourth reply.
    TheHttp().Cancel(ask("https://a/conf"));
    EXPECT_TRUE(replies.empty());
    DrainMainQueue();
    // An address that isn't in the table gives status 0 and an empty body.
    EXPECT_THAT(replies, testing::ElementsAre(R"(200{"result":0})", "500x", "0"));

    // While held, a request is accepted but draining the queue brings no reply until Release().
    http.Hold();
    ask("https://a/conf");
    DrainMainQueue();
    EXPECT_EQ(replies.size(), 3u);
    http.Release();
    DrainMainQueue();
    EXPECT_EQ(replies.size(), 4u);
    // Three answered, one cancelled and one held: cancelled requests count too.
    EXPECT_EQ(http.Requests().size(), 5u);
}

}  // namespace
}  // namespace engine
