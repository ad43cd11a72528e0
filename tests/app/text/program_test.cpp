/*
 * Checks what the program reports about its platform, address and version, with a scripted device
 * and a version file written halfway through.
 */
#include "app/text/program.h"

#include "engine/platform/scripted.h"
#include "tests/app/player_test.h"
#include "tests/harness/log/errors.h"

namespace app {
namespace {

class Program : public PlayerTest {};

TEST_F(Program, KnowsWhatItIsAndWhereItRuns) {
    harness::ExpectError("version.txt");
    harness::ExpectError("slotVersion");
    engine::ScriptedDevice device;
    EXPECT_EQ(GetPlatform(), packets::_e_platform::android_apk);
    EXPECT_TRUE(IsInAndroid());
    SetRole(session::Role::table);
    EXPECT_EQ(GetPlatform(), packets::_e_platform::pc);
    EXPECT_TRUE(IsInWinOS());
    device.facts.system = "Mac OS X 14";
    EXPECT_FALSE(IsInWinOS());
    device.facts.address = "";
    EXPECT_EQ(GetMyIP(), "127.0.0.1");

    EXPECT_EQ(GetBuildVersion(), "") << "without the file";
    // The lines end differently on purpose: the value before \r\n must come back without the \r,
    // and a key with nothing after it reads as empty. A text that lacks the key gives "Unknown".
    engine::WriteFile(engine::DataFolder() / "version.txt", "name: x\nbuildVersion: 1.2.3\r\nslotVersion:\n");
    EXPECT_EQ(GetBuildVersion(), "1.2.3");
    EXPECT_EQ(GetSlotVersion(), "");
    EXPECT_EQ(ExtractSlotVersion("buildVersion: 1"), "Unknown");
}

}  // namespace
}  // namespace app
