/*
 * Checks which balances the account accepts, how a server zone sets the web and image addresses,
 * and how a posted form reports its outcome. The account and the current configuration are shared
 * instances, so the balance test resets the sequence itself and the form test sets its host and
 * zone before posting. Replies to forms pass through the main queue, which the test drains by
 * hand.
 */
#include <gtest/gtest.h>

#include "app/account/account_manager.h"
#include "app/config/form_post.h"
#include "engine/base/main_queue.h"
#include "engine/http/scripted_http.h"
#include "tests/harness/log/errors.h"

namespace app {
namespace {

using packets::_e_currency;

class AccountTest : public testing::Test {
protected:
    engine::World world;
};

TEST_F(AccountTest, ABalanceThatComesLateChangesNothing) {
    const auto account = AccountManager::Instance();
    // The last argument is a sequence number, and a balance counts only if its number is higher
    // than the last one accepted: 0 is taken, a second 0 is refused, 1 is taken. After
    // ResetSequence() 0 is good again.
    EXPECT_TRUE(account->SetCurrency(_e_currency::gold, 500, 0));
    EXPECT_FALSE(account->SetCurrency(_e_currency::gold, 400, 0));
    EXPECT_TRUE(account->SetCurrency(_e_currency::gold, 400, 1));
    account->ResetSequence();
    EXPECT_TRUE(account->SetCurrency(_e_currency::gold, 300, 0));
    EXPECT_EQ(account->GetCurrency(_e_currency::gold), 300);
    // This currency is refused whatever the order, though 5 would be a new number, and it still
    // reads 0.
    EXPECT_FALSE(account->SetCurrency(_e_currency::reword_point, 7, 5));
    EXPECT_EQ(account->GetCurrency(_e_currency::reword_point), 0);
}

TEST_F(AccountTest, AZoneFillsAllAddresses) {
    GameConfig config;
    config.web_roots[static_cast<size_t>(SERVERZONE::REAL)] = "https://live";
    config.SetGameUrlzone(SERVERZONE::REAL);
    EXPECT_EQ(config.Url(WebService::jackpothistory), "https://live/jackpothistory");
    const std::string live = config.Images(ImageStore::user);
    EXPECT_TRUE(live.ends_with("/krvpoker-real/krvpoker-user/")) << live;

    // The zone stays REAL, but this root moves the images to the krvcheck stores. The zone is set
    // again because the new root has to be worked into the addresses.
    config.web_roots[static_cast<size_t>(SERVERZONE::REAL)] = "https://check.live";
    config.SetGameUrlzone(SERVERZONE::REAL);
    EXPECT_EQ(config.GetServerZone(), SERVERZONE::REAL);
    EXPECT_TRUE(config.Images(ImageStore::user).ends_with("/krvcheck-user/"));

    config.SetGameUrlzone(SERVERZONE::MAX);
    EXPECT_TRUE(config.Images(ImageStore::user).ends_with("/krvcheck-user/"))
        << "no such zone, nothing changes";
    // DEV brings its own address for pub but none for liveEventTicket, which keeps the one from
    // before.
    config.SetGameUrlzone(SERVERZONE::DEV);
    EXPECT_TRUE(config.Images(ImageStore::pub).ends_with("/test2-agency/"));
    EXPECT_TRUE(config.Images(ImageStore::liveEventTicket).ends_with("/krvcheck-goldticket/")) << "kept";
}

TEST_F(AccountTest, AFormSaysHowItWentExactlyOnce) {
    harness::ExpectError("/msg:1");
    GameConfig::Current().UseHost("http://127.0.0.1:1");
    GameConfig::Current().SetGameUrlzone(SERVERZONE::REAL);
    engine::ScriptedHttp http;
    struct Case {
        const char* body;
        FormReply::Outcome outcome;
    };
    // Only a numeric result decides: 0 is Done and 7 is Refused. A result given as text, a list
    // instead of an object and a page of HTML are all Failed.
    for (const Case& c :
         {Case{R"({"result":0,"new":3})", FormReply::Outcome::Done},
          Case{R"({"result":7})", FormReply::Outcome::Refused},
          Case{R"({"result":"0"})", FormReply::Outcome::Failed}, Case{"[]", FormReply::Outcome::Failed},
          Case{"<html>", FormReply::Outcome::Failed}}) {
        http.Answer("/msg", c.body);
        int calls = 0;
        PostForm(WebService::user, 10, {}, &world.ServiceRoot(), [&](const FormReply& reply) {
            calls++;
            EXPECT_EQ(reply.outcome, c.outcome) << c.body;
            EXPECT_EQ(reply.Number("new"), reply ? 3 : 0);
        });
        // The answer never comes from within PostForm() itself. Draining inside the loop also
        // keeps the captured calls and c alive until the callback has run.
        EXPECT_EQ(calls, 0);
        engine::DrainMainQueue();
        EXPECT_EQ(calls, 1);
    }
}

}  // namespace
}  // namespace app
