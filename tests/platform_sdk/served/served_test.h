// The SDK with nothing scripted between it and the sandbox: both talk HTTP on loopback, and so does the
// player's browser.
#pragma once
#include <regex>

#include "engine/data/encoding.h"
#include "engine/http/curl_http.h"
#include "platform_sdk/auth/ov_auth.h"
#include "sandbox/server/server_thread.h"
#include "tests/harness/log/posted_form.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {

// Puts the sandbox in the place of the scripted service. The helpers start an SDK call, let frames
// go by until it has answered, and play the browser where a page is needed. The test, the SDK's
// callbacks and the browser share one thread, so nothing moves on unless somebody waits in Until.
class ServedTest : public SdkTest {
protected:
    ServedTest() {
        engine::ReplaceHttp(&curl_);
        StartSandbox();
    }
    // Stands here and not in the constructor because a failed ASSERT returns from its function,
    // which a constructor doesn't allow. After a failure here the test's body isn't run.
    void SetUp() override { ASSERT_TRUE(Launch().IsSuccess()); }
    // curl_ is destroyed before the base class is, so the engine has to be given back the base's
    // http while both still exist.
    ~ServedTest() override { engine::ReplaceHttp(&http); }

    void StartSandbox() {
        // Ends a server that is already running and begins a new one, whose address may differ.
        // That is why both settings are written again each time. The {0} stays in the address for
        // the SDK to fill in.
        server.emplace();
        OrvaneSharedSettings& settings = OVUtils::OrvaneSettings();
        settings.ConfigUrl = server->WebAddress() + "/orvane-client-config-url-list/{0}/Urlist";
        settings.TelemetryUrl = server->WebAddress();
    }

    // --- Waiting

    // Frames go by until it holds; as many as it takes, for ten seconds of real time.
    bool Until(const std::function<bool()>& holds) {
        // The condition is asked before the clock, so one that already holds costs no frame.
        for (const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10); !holds();) {
            if (std::chrono::steady_clock::now() > end) return false;
            world.Step(0.001);
            // Gives replies from other threads up to a millisecond to arrive. The limit is taken
            // from the steady clock, because the world's own time moves only by the steps made
            // here.
            engine::DrainMainQueueUntil(holds, std::chrono::milliseconds(1));
        }
        return true;
    }
    // The answer to what `ask` starts.
    template <class Answered = AuthResult>
    Answered Await(const std::type_identity_t<std::function<void(Callback<Answered>)>>& ask) {
        // Shared with the callback, so an answer that comes after the time is up still has a place
        // to go when this function has long returned.
        const auto answer = std::make_shared<std::optional<Answered>>();
        ask([answer](const Answered& heard) {
            EXPECT_FALSE(*answer) << "answered twice";
            *answer = heard;
        });
        EXPECT_TRUE(Until([&] { return answer->has_value(); })) << "no answer";
        // Without an answer the code is -1, so comparisons with 0 fail as well and the test
        // doesn't read an empty optional.
        return answer->value_or(Answered(-1, "no answer"));
    }

    // --- The game. A number is the code of the answer: 0 for success.

    // As at each start of the program: with nothing but what is stored.
    OrvaneInitResult Launch() {
        return Await<OrvaneInitResult>(
            [](auto done) { OV::Initialize({.downloadPlatform = DownloadPlatform::APK}, done); });
    }
    // Gives a copy, so a test can keep it and compare it with the player after later steps. When
    // nobody is signed in it is an empty UserInfo.
    static UserInfo Player() { return OV::Instance().UserInfo.value_or(UserInfo()); }
    static std::vector<std::string> Linked() {
        std::vector<std::string> linked;
        for (const ProviderInfo& info : Player().providerInfoList)
            linked.push_back(packets::ToText(info.Provider) + " " + info.Id);
        return linked;
    }

    int Login(AuthPlatform provider, const std::string& email = {}, const std::string& password = {}) {
        return Await([&](auto done) { OVAuth::Login(provider, done, nullptr, email, password); }).errorCode;
    }
    int LoginAs(AuthPlatform provider, const std::string& name) {
        return OnPage<AuthResult>(name, [&](auto done) { OVAuth::Login(provider, done); }).errorCode;
    }
    LinkResult LinkAs(AuthPlatform provider, const std::string& name) {
        return OnPage<LinkResult>(name, [&](auto done) { OVAuth::Link(provider, done); });
    }
    int LinkEmail(const std::string& email, const std::string& password) {
        // An address has no page to prove itself on. Its code has to be confirmed for Link first,
        // and the link itself then needs only the password.
        Confirm(email, EmailVerifyCallType::Link);
        return Await<LinkResult>([&](auto done) { OVAuth::Link(AuthPlatform::Email, done, password); })
            .errorCode;
    }
    int Unlink(AuthPlatform provider) {
        return Await<LinkResult>([&](auto done) { OVAuth::Unlink(provider, done); }).errorCode;
    }
    void Revoke() {
        // This callback brings no result, so an empty one is handed on to end the wait.
        Await([](auto done) { OVAuth::RevokeOrvaneRefreshToken([done] { done({}); }); });
    }
    int SendCode(const std::string& email, EmailVerifyCallType purpose) {
        return Await([&](auto done) { OVAuth::SendVerificationCodeWithEmail(email, purpose, done); })
            .errorCode;
    }
    int CheckCode(const std::string& code, EmailVerifyCallType purpose) {
        return Await([&](auto done) { OVAuth::VerifyEmailVerificationCode(code, purpose, done); }).errorCode;
    }
    void Confirm(const std::string& email, EmailVerifyCallType purpose) {
        EXPECT_EQ(SendCode(email, purpose), 0);
        EXPECT_EQ(CheckCode(MailedCode(), purpose), 0);
    }
    int SignUp(const std::string& password) {
        return Await([&](auto done) { OVAuth::SignUpEmail(password, done); }).errorCode;
    }
    int ChangePassword(const std::string& password) {
        return Await([&](auto done) { OVAuth::ChangeEmailPassword(password, done); }).errorCode;
    }

    // --- The player's browser

    // The page at which it ends up.
    std::string Browse(const std::string& address) {
        const auto page = std::make_shared<std::optional<std::string>>();
        Load(engine::HttpRequest::Get(address), page);
        if (const auto form = PostedForm::On(page->value_or("")))
            Load({.method = "POST", .url = form->address, .body = form->body}, page);
        return page->value_or("");
    }
    // The one that the game has just asked for.
    std::string OpenedPage() {
        EXPECT_TRUE(Until([&] { return !web_view.address.empty(); })) << "no page";
        // The address is taken away, so the next call waits for a new page instead of opening this
        // one twice.
        return Browse(std::exchange(web_view.address, ""));
    }
    // The text becomes part of a regular expression as it is. The href has to be the last
    // attribute, directly before the link's text.
    void Click(const std::string& page, const std::string& link) {
        Browse(Find(page, "href=\"([^\"]*)\">" + link + "<"));
    }
    std::string MailedCode() { return Find(Browse(server->WebAddress() + "/mail"), "<b>(\\d+)</b>"); }

    // Optional so that StartSandbox can replace it in the middle of a test.
    std::optional<sandbox::ServerThread> server;

private:
    void Load(const engine::HttpRequest& request, const std::shared_ptr<std::optional<std::string>>& page) {
        // Emptied first, or the wait below would end at once with the page before this one.
        page->reset();
        curl_.Send(request, [page](const auto& reply) { *page = reply.body; });
        EXPECT_TRUE(Until([&] { return page->has_value(); })) << request.url;
    }
    // The pattern needs a group, whose text is given back. Without a match the test fails and the
    // result is empty. The match points into the page, so the text is copied out before returning.
    static std::string Find(const std::string& page, const std::string& pattern) {
        std::smatch found;
        EXPECT_TRUE(std::regex_search(page, found, std::regex(pattern))) << pattern << " in " << page;
        return found.str(1);
    }
    // The answer to what opens a provider's page, on which the player types the name.
    template <class Answered>
    Answered OnPage(const std::string& name, const std::function<void(Callback<Answered>)>& ask) {
        return Await<Answered>([&](auto done) {
            // The call comes first, since it is what opens the page. All the browser's steps then
            // run before Await begins to wait for the answer.
            ask(done);
            const std::string form = Find(OpenedPage(), "(<form.*?</form>)");
            // The name is encoded, so an & in it can't end the field: "a & b" stays one value.
            std::string address = Find(form, "action=\"([^\"]*)") + "?name=" + engine::UrlEncode(name);
            // The hidden fields have to go back with the name, as a browser would send them. The
            // pattern itself contains )", which would end a plain raw string, hence the delimiter
            // "re". It also needs a name of its own, because the iterator keeps pointing to it.
            const std::regex hidden(R"re("hidden" name="(\w+)" value="([^"]*))re");
            for (std::sregex_iterator field(form.begin(), form.end(), hidden), end; field != end; ++field)
                address += "&" + field->str(1) + "=" + engine::UrlEncode(field->str(2));
            Browse(address);
        });
    }

    engine::CurlHttp curl_;
};

}  // namespace orvane
