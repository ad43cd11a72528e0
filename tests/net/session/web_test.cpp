/*
 * Checks what becomes of web requests: whether the callback runs, what the host hears, and which
 * address is used. A test scripts the reply, starts the request's routine on a component and runs
 * one frame. Callbacks write into the host's own story, so their order against the host's calls is
 * compared as well.
 */
#include <gtest/gtest.h>

#include "engine/base/main_queue.h"
#include "engine/core/world.h"
#include "engine/http/scripted_http.h"
#include "net/packets/web/news.h"
#include "net/packets/web/partner_sign_in.h"
#include "net/session/web_requests.h"
#include "tests/harness/log/errors.h"
#include "tests/net/session/recording_host.h"

namespace session {
namespace {

using namespace packets;

// Has nothing of its own and is only there because a routine needs a component to run on.
struct WebScreen : engine::Component {
    EXPOSE(WebScreen)
};

class WebTest : public testing::Test {
protected:
    // What the host and the callback tell of one request.
    Story Ask(engine::Routine routine) {
        screen.Start(std::move(routine));
        // One frame has to be enough for the reply and the callback. Take then empties the story
        // for the next request.
        Frame();
        return host.Take();
    }
    void Frame() {
        engine::DrainMainQueue();
        world.Step(0.1);
    }
    engine::Routine News() {
        return SendNewsPacketWebReq(KRV_NEWS_INFO_REQ{.newsNo = 4}, [this](const KRV_NEWS_INFO_RES& reply) {
            host.story.push_back("news " + reply.title);
        });
    }
    // This callback gets no reply object, so a field of the wrong type beside the result does not
    // matter to it.
    engine::Routine Plain() {
        return SendPacketWebReq(KRV_NEWS_LIST_REQ(), [this] { host.story.push_back("done"); });
    }

    engine::World world;
    RecordingHost host;
    engine::ScriptedHttp http;
    WebScreen& screen = world.ServiceRoot().AddChild("screen").Add<WebScreen>();
};

TEST_F(WebTest, OnlyASuccessCallsBack) {
    harness::ExpectError("another type than declared");
    harness::ExpectError("parse_error");
    struct Case {
        const char* reply;
        Story news, plain;
    };
    // The news request tells the host to hide whether it succeeds or fails, the plain one only
    // when it fails. A result given as the text "0" is no success for either. A title of 5 fails
    // the news, which reads it, while the plain request still succeeds.
    const std::vector<Case> cases{
        {R"({"result":0,"title":"A","new":1})", {"hide", "news A"}, {"done"}},
        {R"({"result":0})", {"hide", "news "}, {"done"}},
        {R"({"result":3})", {"hide"}, {"hide"}},
        {R"({"result":"0"})", {"hide"}, {"hide"}},
        {R"({"result":0,"title":5})", {"hide"}, {"done"}},
        {"no json", {"hide"}, {"hide"}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.reply);
        http.Answer("web.test", one.reply);
        EXPECT_EQ(Ask(News()), one.news);
        EXPECT_EQ(Ask(Plain()), one.plain);
    }
    // The body alone would be a success, but the status of 500 outweighs it.
    http.Answer("web.test", [](const auto&) { return engine::ScriptedHttp::Status(500, R"({"result":0})"); });
    EXPECT_EQ(Ask(News()), (Story{"hide"}));

    // Each case sends the news first and the plain request second, so requests 0 and 1 are both
    // from the first case.
    const engine::HttpRequest& first = http.Requests()[0];
    EXPECT_EQ(first.method, "POST");
    EXPECT_EQ(first.url, host.WebAddress(WebService::news));
    EXPECT_EQ(first.time_limit, 5);
    EXPECT_EQ(http.Requests()[1].url, host.WebAddress(WebService::tv));
}

TEST_F(WebTest, ThePartnersReplyIsJudgedByTheCaller) {
    http.Answer("web.test", R"({"rtCode":-3})");
    // A code of -3 still reaches the callback, and the host is not told to hide anything.
    EXPECT_EQ(Ask(SendLumbraPacketWebReq(LUMBRA_SINGIN_RES(),
                                         [this](const LUMBRA_SINGIN_REQ& reply) {
                                             host.story.push_back("code " + std::to_string(reply.rtCode));
                                         })),
              (Story{"code -3"}));
}

TEST_F(WebTest, AStoppedRequestCallsNobody) {
    http.Answer("web.test", R"({"result":0})");
    http.Hold();
    engine::RoutineSlot slot;
    slot.Restart(screen, News());
    // Restarting the slot stops the first routine while its reply is held back. Both requests went
    // out, but after the release only the second one tells anything.
    slot.Restart(screen, News());
    http.Release();
    Frame();
    EXPECT_EQ(host.Take(), (Story{"hide", "news "}));
    EXPECT_EQ(http.Requests().size(), 2u);
}

TEST_F(WebTest, TheSessionKeyGoesToOurHostsOnly) {
    harness::ExpectError("is none of our hosts");
    http.Answer("", R"({"result":0})");
    const auto send = [&](const char* address) {
        return Ask(SendTargetPacketWebReq(address, KRV_NEWS_LIST_REQ(), [] {}));
    };
    // These differ from our address in the host, in the missing "s" of the scheme, in a longer
    // name that merely begins with ours, in our name standing before the "@", or in having no
    // scheme.
    for (const char* address :
         {"https://elsewhere.test/", "http://web.test/", "https://web.test.elsewhere.test/",
          "https://web.test@elsewhere.test/", "web.test", ""})
        send(address);
    EXPECT_EQ(http.Requests().size(), 0u);
    send("https://web.test/more?x=1");
    EXPECT_EQ(http.Requests().size(), 1u);
}

}  // namespace
}  // namespace session
