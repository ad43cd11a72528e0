/*
 * Plays through the life of accounts against the sandbox service: guests, devices, addresses and
 * provider pages, links, lost answers, expired and revoked tokens, and the terms. The fixture's
 * helpers wait for each answer and mostly give back its code, so a test is a row of steps, each
 * building on what the earlier ones left in the service and in the player's store. Launch stands
 * for a restart of the game with the same store, StartSandbox for a restart of the service.
 * Whether two sign-ins reached the same account is judged by comparing their pids.
 */
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "tests/harness/log/errors.h"
#include "tests/platform_sdk/served/served_test.h"

namespace orvane {
namespace {

using enum AuthPlatform;
using Purpose = EmailVerifyCallType;
using testing::ElementsAre;
using testing::IsEmpty;

const std::string kAddress = "ada@example.test";

TEST_F(ServedTest, AGuestKeepsTheAccountUntilSigningOut) {
    ASSERT_EQ(Login(Guest), 0);
    const std::string pid = Player().pid;
    EXPECT_TRUE(Player().IsGuest());
    Revoke();  // the very token that is also the guest's key
    EXPECT_TRUE(Launch().IsAutoLoggedIn());
    EXPECT_EQ(Player().pid, pid);

    // Signing out gives the account up for good: the key goes with it, and the next guest gets
    // another pid.
    OVAuth::Logout();
    EXPECT_FALSE(Launch().IsAutoLoggedIn());
    ASSERT_EQ(Login(Guest), 0);
    EXPECT_NE(Player().pid, pid);
}

TEST_F(ServedTest, ADeviceRefreshesItsTokensUntilTheyAreRevoked) {
    ASSERT_EQ(Login(Device), 0);
    const UserInfo first = Player();
    EXPECT_TRUE(Launch().IsAutoLoggedIn());
    EXPECT_EQ(Player().pid, first.pid);
    // A refresh brings a new refresh token, and this one has to replace the stored one, or the
    // next launch would present the old.
    EXPECT_NE(Player().OrvaneRefreshToken, first.OrvaneRefreshToken);
    EXPECT_EQ(LoginKeyStore::GetOVRefreshToken(), Player().OrvaneRefreshToken);

    Revoke();
    const OrvaneInitResult start = Launch();
    // A refused automatic sign-in doesn't make the start fail. The start succeeds and carries the
    // refusal in AuthResult, so the game can go on to its sign-in screen.
    EXPECT_TRUE(start.IsSuccess());
    EXPECT_EQ(start.AuthResult.value().errorCode, -6006);
    EXPECT_FALSE(OV::IsLoggedIn());
    ASSERT_EQ(Login(Device), 0);
    // Revoking ends the tokens and not the account: the device leads to the same pid again.
    EXPECT_EQ(Player().pid, first.pid);
}

TEST_F(ServedTest, AnAddressSignsUpWithItsCodeAndInWithItsPassword) {
    EXPECT_EQ(Login(Email, kAddress, "first"), -5016);
    ASSERT_EQ(SendCode(kAddress, Purpose::Register), 0);
    EXPECT_EQ(CheckCode("wrong", Purpose::Register), -5014);
    ASSERT_EQ(CheckCode(MailedCode(), Purpose::Register), 0);
    // A confirmed code counts only for the purpose it was sent for, so one for Register opens no
    // change of password.
    EXPECT_EQ(ChangePassword("first"), -5011) << "the code was for something else";
    ASSERT_EQ(SignUp("first"), 0);
    // A sign-up makes the account without signing anybody in. From then on both a second sign-up
    // and a new code for Register are refused.
    EXPECT_FALSE(OV::IsLoggedIn());
    EXPECT_EQ(SignUp("again"), -5009);
    EXPECT_EQ(SendCode(kAddress, Purpose::Register), -5006);

    EXPECT_EQ(Login(Email, kAddress, "wrong"), -1502);
    ASSERT_EQ(Login(Email, kAddress, "first"), 0);
    const std::string pid = Player().pid;
    EXPECT_TRUE(Launch().IsAutoLoggedIn());
    EXPECT_THAT(Linked(), ElementsAre("Email " + kAddress));
    OVAuth::Logout();

    Confirm(kAddress, Purpose::ChangePassword);
    // The old password is refused as the new one, but the confirmation survives that: the next
    // line succeeds without another code.
    EXPECT_EQ(ChangePassword("first"), -5020);
    ASSERT_EQ(ChangePassword("second"), 0);
    // Five wrong passwords in a row lock the account. After them even the right one is answered
    // with -1501 instead of -1502, until a code for Unlock has been confirmed.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Login(Email, kAddress, "first"), -1502);
    EXPECT_EQ(Login(Email, kAddress, "second"), -1501);
    Confirm(kAddress, Purpose::Unlock);
    ASSERT_EQ(Login(Email, kAddress, "second"), 0);
    EXPECT_EQ(Player().pid, pid);
}

TEST_F(ServedTest, EachProvidersPageKnowsAPlayerByName) {
    // The name holds a letter beyond ASCII, markup and the characters that divide a query. It has
    // to come through the page, its form and the address whole; cut at the & it would be "Zoë ".
    const std::string name = "Zoë & <co> at=1";
    std::set<std::string> accounts;
    for (const AuthPlatform provider : {Google, Apple, Facebook, LineBiz, Twitter, LumBra}) {
        SCOPED_TRACE(packets::ToText(provider));
        ASSERT_EQ(LoginAs(provider, name), 0);
        const std::string pid = Player().pid;
        // insert tells whether the pid is new, so the same name at six providers has to give six
        // accounts.
        EXPECT_TRUE(accounts.insert(pid).second);
        EXPECT_TRUE(Launch().IsAutoLoggedIn());
        EXPECT_THAT(Linked(), ElementsAre(packets::ToText(provider) + " " + name));
        // First Ben, who must get another account, then the same name again, which must lead back
        // to the first. Having Ben in between shows that the name decides and not what the last
        // sign-in left behind.
        for (const bool same : {false, true}) {
            OVAuth::Logout();
            ASSERT_EQ(LoginAs(provider, same ? name : "Ben"), 0);
            EXPECT_EQ(Player().pid == pid, same);
        }
        OVAuth::Logout();
    }
}

TEST_F(ServedTest, APageThatIsCancelledSignsNobodyIn) {
    const AuthResult result = Await([&](auto done) {
        OVAuth::Login(Google, done);
        // The click belongs inside the request: Await returns only after the answer, and without
        // the click there would be none to wait for.
        Click(OpenedPage(), "Cancel");
    });
    EXPECT_EQ(result.ErrorCodeToEnum(), ErrorCode::LoginUserCancelled);
    EXPECT_FALSE(OV::IsLoggedIn());
}

TEST_F(ServedTest, ARestartedSandboxKnowsALinkedAccountByItsTickets) {
    ASSERT_EQ(Login(Device), 0);  // takes the first number, which a new account would get too
    OVAuth::Logout();
    ASSERT_EQ(Login(Guest), 0);
    const std::string pid = Player().pid;
    ASSERT_EQ(LinkAs(Google, "Ada").errorCode, 0);

    // This replaces the server, and the new one has no accounts yet. The pid and the link can then
    // come only from what the game presents.
    StartSandbox();
    EXPECT_TRUE(Launch().IsAutoLoggedIn());
    EXPECT_EQ(Player().pid, pid);
    EXPECT_THAT(Linked(), ElementsAre("Google Ada"));
}

// Who plays for long doesn't sign in anew in between.
TEST_F(ServedTest, AnExpiredTokenIsRenewed) {
    ASSERT_EQ(Login(Guest), 0);
    const UserInfo guest = Player();
    server->Scenario("tokens expire");
    // The token has expired without the game knowing. The SDK has to renew it and still finish the
    // link, with the player staying the same.
    EXPECT_EQ(LinkAs(Google, "Ada").errorCode, 0);
    EXPECT_EQ(Player().pid, guest.pid);
    EXPECT_THAT(Linked(), ElementsAre("Google Ada"));
    server->Scenario("tokens expire");
    EXPECT_EQ(LinkEmail(kAddress, "secret"), 0);
    EXPECT_THAT(Linked(), ElementsAre("Email " + kAddress, "Google Ada"));

    Revoke();  // and so there is no new one
    server->Scenario("tokens expire");
    // The renewal needs the refresh token, which is revoked by now, so this time the refusal
    // reaches the game.
    EXPECT_EQ(Unlink(Google), -6002);
}

TEST_F(ServedTest, AGuestLinksAndUnlinksProviders) {
    ASSERT_EQ(Login(Guest), 0);
    const std::string pid = Player().pid;
    ASSERT_EQ(LinkAs(Google, "Ada").errorCode, 0);
    EXPECT_EQ(Player().pid, pid);
    // An account holds one link for each provider, so a second Google name is refused. The only
    // link there is can't be undone either.
    EXPECT_EQ(LinkAs(Google, "Ben").errorCode, -1303);
    EXPECT_EQ(Unlink(Google), -1342);

    ASSERT_EQ(LinkEmail(kAddress, "secret"), 0);
    EXPECT_THAT(Linked(), ElementsAre("Email " + kAddress, "Google Ada"));
    const auto social = Await<ProviderInfoResult>(
        [](auto done) { OVAuth::GetProviderInfo(ProviderSearchType::Social, done); });
    // Asked for social providers, the answer leaves the address out, though it is linked as well.
    EXPECT_THAT(social.ProviderInfoList, ElementsAre(testing::Field(&ProviderInfo::Provider, Google)));
    // An address stays even while another link exists, whereas Google can go now that it isn't the
    // last one. A second try finds nothing to undo.
    EXPECT_EQ(Unlink(Email), -1341);
    EXPECT_EQ(Unlink(Google), 0);
    EXPECT_EQ(Unlink(Google), -1301);
    EXPECT_THAT(Linked(), ElementsAre("Email " + kAddress));

    // Of the three ways that have led there, one is left.
    OVAuth::Logout();
    ASSERT_EQ(Login(Guest), 0);
    EXPECT_NE(Player().pid, pid);
    OVAuth::Logout();
    // Unlinked, the Google name is free and gets an account of its own. The address still belongs
    // to the first account and can't be taken over by this one.
    ASSERT_EQ(LoginAs(Google, "Ada"), 0);
    EXPECT_NE(Player().pid, pid);
    EXPECT_EQ(LinkEmail(kAddress, "mine now"), -1304);
    OVAuth::Logout();
    ASSERT_EQ(Login(Email, kAddress, "secret"), 0);
    EXPECT_EQ(Player().pid, pid);
}

// The service has made the link, and nobody has heard of it.
TEST_F(ServedTest, ALinkWhoseAnswerIsLostCostsNoAccount) {
    for (const bool tries_again : {false, true}) {
        SCOPED_TRACE(tries_again);
        ASSERT_EQ(Login(Guest), 0);
        const std::string pid = Player().pid, name = tries_again ? "Ben" : "Ada";
        harness::ExpectError("status 500");
        // Makes the link request of just this player answer with status 500. The pid is part of
        // the path, so the scenario is set anew in each round.
        server->Scenario("web /Auth/v3/LinkAccounts/A1B2C/" + pid + "/Social status 500");
        EXPECT_NE(LinkAs(Google, name).errorCode, 0);
        // A status 500 doesn't tell whether the link was made, so the provider is noted until
        // something settles it.
        EXPECT_THAT(LoginKeyStore::GetUnansweredLinks(), ElementsAre(Google));
        if (tries_again) {
            // Trying once more is accepted although the service already holds this link, and it
            // settles the note.
            EXPECT_EQ(LinkAs(Google, name).errorCode, 0);
            EXPECT_THAT(Linked(), ElementsAre("Google Ben"));
            EXPECT_THAT(LoginKeyStore::GetUnansweredLinks(), IsEmpty());
        }

        // With the link made, the stored guest key no longer opens the account, though the game
        // was told of a failure.
        EXPECT_FALSE(Launch().IsAutoLoggedIn());
        // Only asked in the round where the note still stands, as it is the note that holds the
        // guest sign-in back.
        if (!tries_again) EXPECT_EQ(Login(Guest), -5201) << "a new account would take the old one's place";
        ASSERT_EQ(LoginAs(Google, name), 0);
        EXPECT_EQ(Player().pid, pid);
        EXPECT_THAT(LoginKeyStore::GetUnansweredLinks(), IsEmpty()) << "he has found it";
        OVAuth::Logout();
    }
    ASSERT_EQ(Login(Guest), 0) << "who wants a new one gets it";

    // This refusal says clearly that the link belongs to somebody else, so nothing stays open,
    // unlike after the lost answer.
    EXPECT_EQ(LinkAs(Google, "Ada").errorCode, -1304);
    EXPECT_THAT(LoginKeyStore::GetUnansweredLinks(), IsEmpty()) << "that was an answer";
}

TEST_F(ServedTest, ALinkThatIsAnothersLeadsToThatAccount) {
    ASSERT_EQ(LoginAs(Facebook, "Ada"), 0);
    const std::string owner = Player().pid;
    OVAuth::Logout();
    ASSERT_EQ(Login(Guest), 0);
    const UserInfo guest = Player();

    const LinkResult refused = LinkAs(Facebook, "Ada");
    EXPECT_EQ(refused.errorCode, -1304);
    // Being refused changes nothing for the guest, neither the player nor the stored token. Only
    // the call below, which is given the refused result, moves over to the owner's account.
    EXPECT_EQ(Player().pid, guest.pid);
    EXPECT_EQ(LoginKeyStore::GetOVRefreshToken(), guest.OrvaneRefreshToken);

    EXPECT_TRUE(
        Await([&](auto done) { OVAuth::LoginToAlreadyLinkedAnotherAccount(refused, done); }).IsSuccess());
    EXPECT_TRUE(Launch().IsAutoLoggedIn());
    EXPECT_EQ(Player().pid, owner);
}

TEST_F(ServedTest, TheTermsAreAgreedToInTheBrowser) {
    ASSERT_EQ(Login(Guest), 0);
    const auto agreed = [&] {
        // Asks anew on each call, so the second one shows what was agreed to on the page in
        // between.
        const auto ask = [](auto done) { OVTerms::GetTermsInfo(TermsType::requiredCheck, done); };
        return Await<TermsResult>(ask).TermsAgreeInfoDic.at(TermsType::requiredCheck);
    };
    EXPECT_FALSE(agreed());
    Await([&](auto done) {
        // The state of the page doesn't matter here. An empty result is passed on only to end the
        // wait.
        OVWebView::ShowTermsInfo([done](WebState) { done({}); });
        Click(OpenedPage(), "I agree");
    });
    EXPECT_TRUE(OVTerms::IsTermsAgree());
    EXPECT_TRUE(agreed());
}

}  // namespace
}  // namespace orvane
