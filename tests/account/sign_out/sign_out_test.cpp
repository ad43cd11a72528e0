/*
 * Signs in on a staged platform SDK, signs out again and looks at what is left: the session, the
 * social providers and the stored guest key. XDG_DATA_HOME is pointed at a temporary folder before
 * the stage is created, so each test begins with a folder of its own.
 */
#include "account/sign_out/sign_out.h"

#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/core/ov.h"
#include "tests/platform_sdk/sdk_test.h"

namespace app {
namespace {

using orvane::OV;

struct Providers : engine::ScriptedSocialSignIn {
    std::set<std::string> signed_out;
    void SignOut(const std::string& provider) override { signed_out.insert(provider); }
};

TEST(SignOut, ReachesEveryProvider) {
    engine::TempFolder folder;
    setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
    orvane::SdkStage sdk;
    sdk.StartAndSignIn();
    Providers providers;

    LogoutAll();
    EXPECT_FALSE(OV::IsLoggedIn());
    EXPECT_THAT(providers.signed_out, testing::IsSupersetOf({"Facebook", "Google", "LineBiz"}));
    LogoutAll();  // also when nobody is signed in
}

TEST(SignOut, LeavesGuestsTheirAccount) {
    engine::TempFolder folder;
    setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
    orvane::SdkStage sdk;
    // Both functions get a new sign-in and a newly saved key, so neither result depends on the
    // other.
    for (const auto sign_out : {Logout, LogoutAll}) {
        sdk.StartAndSignIn();
        orvane::LoginKeyStore::SaveGuestKey("key");
        sign_out();
        EXPECT_FALSE(OV::IsLoggedIn());
        EXPECT_EQ(orvane::LoginKeyStore::GetGuestKey(), "key");
    }
}

}  // namespace
}  // namespace app
