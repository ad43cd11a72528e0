#include "app/account/account_manager.h"
#include "tests/app/login/login_test.h"

namespace app {
namespace {

using ui::SceneType;

std::string Refusal(int code, const std::string& more = "") {
    return R"({"error":{"code":)" + std::to_string(code) + R"(,"message":"no")" + more + "}}";
}

// Whatever the platform answers, the player reads why and finds the buttons again.
TEST_F(LoginTest, RefusedSignInsAreExplained) {
    const std::string guest = "/guest";
    const struct {
        int code;
        const char* term;
    } cases[] = {{7001, "krv_login_Cancle_notice"},
                 {7011, "krv_login_Cancle_notice"},
                 {-1204, "krv_login_Cancle_notice"},
                 {-1203, "dormant_account_guide"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.code);
        web_fault = WebFault{guest, 400, Refusal(c.code)};
        StartAgain();
        run->SignInAsGuest();
        EXPECT_TRUE(run->Says(c.term));
        run->PressIfShown("btn_single");
        run->PressIfShown("btn_DualType_Left");
        EXPECT_TRUE(run->Offers("_goGuestButton"));
    }
    web_fault.reset();
    run->SignInAsGuest();
    EXPECT_TRUE(run->ComesTo(SceneType::Lobby));
}

TEST_F(LoginTest, AQuestionAnsweredWithNoSignsNobodyIn) {
    ASSERT_TRUE(run->Offers("_goGuestButton"));
    run->screen.Press("_goGuestButton");
    ASSERT_TRUE(run->Offers("btn_DualType_Left"));
    run->screen.Press("btn_DualType_Left");
    run->Wait(5);
    EXPECT_TRUE(run->screen.Shows("_goGuestButton"));
    EXPECT_EQ(engine::StoredPreferences().GetText("LoginType"), "");
}

// An account that needs a hand on it isn't signed in by itself, nor is one of a kind that there is no more.
TEST_F(LoginTest, OnlyProvidersSignInByThemselves) {
    for (const char* type : {"None", "Email", "UserID", "WeChat"}) {
        engine::StoredPreferences().SetText("LoginType", type);
        StartAgain();
        EXPECT_TRUE(run->Offers("_goGuestButton")) << type;
    }
}

}  // namespace
}  // namespace app
