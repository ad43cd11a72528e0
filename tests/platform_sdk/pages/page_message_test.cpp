/*
 * Checks both directions of talk with a web page. ReadPageMessage turns the address a page went to
 * into the JSON message for the game, and the purpose of the page decides which words count. What
 * a purpose doesn't allow comes out as state 1, just as a plain close does. GetOrvaneHTML goes the
 * other way and writes a page whose script posts a form.
 */
#include "platform_sdk/webview/page_message.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

using engine::Json;
using Mode = WebViewMode;
using Purpose = PagePurpose;

TEST(PageMessageTest, SaysWhatItsPurposeAllows) {
    const struct {
        const char* said;
        Purpose purpose;
        Mode mode;
        const char* message;
    } kCases[] = {
        {"orvane://close", Purpose::Reading, Mode::Promotion,
         R"({"WebViewState":"1","WebLocation":"PCWeb_Promotion"})"},
        {"Orvane://Fail", Purpose::Reading, Mode::None, R"({"WebViewState":"2","WebLocation":"PCWeb"})"},
        {"orvane://success?marketingAgree&pushNight", Purpose::Reading, Mode::TermsInfo,
         R"({"WebViewState":"3","WebLocation":"PCWeb_TermsInfo","requiredCheck":"true",)"
         R"("marketingAgreement":"true","smsAgreement":"false","pushAgreement":"false",)"
         R"("nightPushAgreement":"true"})"},
        {"orvane://success?marketingagree", Purpose::Reading, Mode::Notice,
         R"({"WebViewState":"3","WebLocation":"PCWeb_Notice"})"},
        {"uniwebview://reqHaltUppSurvey", Purpose::Reading, Mode::UPPTest,
         R"({"WebViewState":"2","WebLocation":"PCWeb"})"},
        {"uniwebview://other", Purpose::Reading, Mode::UPPTest,
         R"({"WebViewState":"3","WebLocation":"PCWeb","OptString":"uniwebview://other"})"},

        {"orvane://at=Ab&format=x&it=I=&rt=R", Purpose::SignIn, Mode::None,
         R"({"WebViewState":"10","WebLocation":"PCWeb_SocialLogin","IDToken":"I=","AccessToken":"Ab",)"
         R"("RefreshToken":"R"})"},
        {"lumbra://login?state=1&at=A", Purpose::SignIn, Mode::None,
         R"({"WebViewState":"8","WebLocation":"PCWeb_LumbraLogin","IDToken":"","AccessToken":"A",)"
         R"("RefreshToken":""})"},
        {"orvane://at=stolen", Purpose::Reading, Mode::None, R"({"WebViewState":"1","WebLocation":"PCWeb"})"},
        {"lumbra://login?at=stolen", Purpose::Shop, Mode::None,
         R"({"WebViewState":"1","WebLocation":"PCWeb"})"},

        {"orvane://purchasesuccess?orderid=Ab-12&x=1", Purpose::Shop, Mode::None,
         R"({"WebViewState":"4","WebLocation":"PCWebStore","OptString":"ab-12"})"},
        {"invoice=5&status=done", Purpose::Shop, Mode::None,
         R"({"WebViewState":"4","WebLocation":"PCWebStore"})"},
        {"status=troubled", Purpose::Shop, Mode::None, R"({"WebViewState":"5","WebLocation":"PCWebStore"})"},
        {"orvane://purchasesuccess?orderid=1", Purpose::SignIn, Mode::None,
         R"({"WebViewState":"1","WebLocation":"PCWeb"})"},
        {"orvane://close?status=done", Purpose::Shop, Mode::None,
         R"({"WebViewState":"1","WebLocation":"PCWeb"})"},
        {"orvane://what", Purpose::Shop, Mode::None, R"({"WebViewState":"1","WebLocation":"PCWeb"})"},
    };
    for (const auto& [said, purpose, mode, message] : kCases)
        EXPECT_EQ(ReadPageMessage(said, purpose, mode), Json::parse(message)) << said;
}

TEST(PageMessageTest, AFormCantLeaveItsScript) {
    // The quotes in the address must come out escaped, or the text between them would run as
    // script.
    const std::string html = GetOrvaneHTML("https://shop.test/\"+evil()+\"",
                                           {"Post", {{"titleId", "A1"}, {"note", "</script><script>\"x"}}});
    EXPECT_THAT(html, testing::HasSubstr(R"(form.action = "https://shop.test/\"+evil()+\"";)"));
    EXPECT_THAT(html, testing::HasSubstr(R"(elem0.name = "titleId";)"));
    EXPECT_THAT(html, testing::HasSubstr(R"(elem1.value = "\u003c/script>\u003cscript>\"x";)"));
    // The fields have to be in the form before it joins the document.
    EXPECT_LT(html.find("form.appendChild(elem1)"), html.find("document.body.appendChild(form)"));
    EXPECT_EQ(GetOrvaneHTML("https://shop.test", {"Post", {}}).find("elem"), std::string::npos);
}

}  // namespace
}  // namespace orvane
