// A new version of the program, loaded and installed.
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/platform/scripted.h"
#include "tests/harness/log/errors.h"
#include "tests/ui/content/content_test.h"
#include "tests/ui/content/scripted_installer.h"
#include "ui/content/apk_downloader.h"

namespace app {
namespace {

// The web, the installer and the browser are all scripted, so a test sees what would have been
// installed or opened.
class PackageTest : public ContentTest {
protected:
    PackageTest() {
        http.Answer("/new.apk", "version 2");
        panel = engine::Layouts::Build<APKDownloader>(canvas);
    }
    // The hash is made from the announced text while the web serves "version 2", so the argument
    // decides whether the package passes.
    void Start(const std::string& announced) {
        panel->Start_APKDownLoad("https://content.cardroom.example/new.apk",
                                 engine::ToHex(engine::Sha256(announced)));
    }

    ScriptedInstaller installer;
    engine::ScriptedBrowser browser;
    engine::Ref<APKDownloader> panel;
};

TEST_F(PackageTest, InstallsTheAnnouncedPackage) {
    harness::ExpectError("no provider");
    Start("version 2");
    EXPECT_FALSE(Find("_text").Get<engine::Text>()->Get().empty());
    // The size is that of the served text: "version 2" has 9 bytes.
    ASSERT_TRUE(Says("Done downloading. Size: 9"));
    world.StepFor(1.5);
    EXPECT_THAT(installer.installed, testing::ElementsAre("version 2"));
    // The package is still there, and a press hands it to the installer again without a new
    // download.
    Press("_funcButton");  // the player had refused
    EXPECT_EQ(installer.installed.size(), 2u);

    installer.error = "no provider";
    Press("_funcButton");
    EXPECT_TRUE(Says(engine::Terms::Text("download_error")));
    // After the error the same button opens the browser instead.
    Press("_funcButton");
    EXPECT_EQ(browser.opened.size(), 1u);
}

TEST_F(PackageTest, NothingElseIsKeptOrInstalled) {
    harness::ExpectError("the file is damaged");
    // Neither hash fits what is served. The file must be gone both times, and the second start
    // must work after a failure.
    for (const std::string announced : {"version 1", ""}) {
        Start(announced);
        ASSERT_TRUE(Says(engine::Terms::Text("download_error")));
        EXPECT_FALSE(std::filesystem::exists(engine::DataFolder() / "KRV_Global.apk"));
    }
    // Longer than the 1.5 seconds in which the right package gets installed.
    world.StepFor(2);
    EXPECT_TRUE(installer.installed.empty());
    Press("_funcButton");
    EXPECT_EQ(browser.opened.size(), 1u);
}

}  // namespace
}  // namespace app
