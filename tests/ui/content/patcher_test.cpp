// Content by manifest.
#include "ui/content/asset_bundle_patcher.h"

#include "app/config/game_config.h"
#include "app/login_steps.h"
#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "tests/ui/content/content_test.h"

namespace app {
namespace {

// One row of a manifest: the name, the MD5 of the content in hex, and its size in bytes.
std::string Line(const std::string& name, const std::string& bytes) {
    return name + "," + engine::ToHex(engine::Md5(bytes)) + "," + std::to_string(bytes.size()) + "\n";
}

TEST(ManifestTest, LeavesOutWhatIsBrokenOrLeadsOutside) {
    // A name has to start with one slash. Spaces are allowed, and so is "/..a", which merely
    // begins with dots and leads nowhere.
    const char* const kInside[] = {"/a.png", "/art/b c.png", "/..a"};
    const char* const kRefused[] = {"a.png", "/../a.png", "/art/../../a.png", "//etc/a.png",
                                    "/art/", "/..",       "/./a.png",         "/art\\..\\a.png",
                                    "/",     "",          "/art/../a",        "../../a.png"};
    // A byte order mark opens the text and must not become part of the first name.
    std::string text = "\xEF\xBB\xBF";
    for (const auto* name : kInside) text += Line(name, "x");
    for (const auto* name : kRefused) text += Line(name, "x");
    // Too few fields, too many, a size that is no number and one below zero: such rows are left
    // out and the others stay.
    text += "/two,fields\n/four,a,1,x\n/size,a,many\n/negative,a,-1\n";

    const Manifest files = ReadManifest(text);
    // The count has to match as well, since that is what shows that none of the refused names came
    // through.
    EXPECT_EQ(files.size(), std::size(kInside));
    for (const auto* name : kInside) EXPECT_TRUE(files.count(name)) << name;
}

TEST(ManifestTest, FindsWhatIsNewChangedCutOffOrGone) {
    const engine::TempFolder folder;
    // The manifest of the last load and the one the server has now. "/gone" stands in both, but
    // its file is missing from the folder, while "/new" has a file that the old manifest doesn't
    // know.
    std::string had, now;
    for (const char* name : {"/same", "/changed", "/cut", "/gone"}) had += Line(name, "12345");
    for (const char* name : {"/same", "/cut", "/gone", "/new"}) now += Line(name, "12345");
    // As long as the old content, so the hash alone gives the change away.
    now += Line("/changed", "54321");
    engine::WriteFile(PathOf(folder.Path(), kManifestName), had);
    for (const char* name : {"/same", "/changed", "/new"})
        engine::WriteFile(PathOf(folder.Path(), name), "12345");
    // Three bytes where both manifests say five, as after a load that was broken off.
    engine::WriteFile(PathOf(folder.Path(), "/cut"), "123");

    std::vector<std::string> outdated;
    for (const auto& [name, file] : FindOutdated(ReadManifest(now), folder.Path())) outdated.push_back(name);
    EXPECT_THAT(outdated, testing::UnorderedElementsAre("/changed", "/cut", "/gone", "/new"));
}

// The fixture takes the place of the login, to count how often the patcher lets it go on.
class PatcherTest : public ContentTest, private LoginSteps {
protected:
    PatcherTest() {
        LoginSteps::SetCurrent(this);
        GameConfig::Current().SetGameUrlzone(SERVERZONE::QA);
        http.Answer("/assetbundle/aos/qa/", [this](const engine::HttpRequest& request) {
            // Skips "/qa" but keeps the slash behind it, so that an address ending in "/qa/c.txt"
            // gives "/c.txt", the form of the keys in server.
            const std::string path = request.url.substr(request.url.find("/qa/") + 3);
            const auto file = server.find(path);
            return engine::ScriptedHttp::Status(file == server.end() ? 404 : 200,
                                                file == server.end() ? "" : file->second);
        });
    }
    // The login steps are held by pointer, which must not outlive the fixture.
    ~PatcherTest() override { LoginSteps::SetCurrent(nullptr); }
    void SetState(LoginState state) override { went_on += state == LoginState::LS_Connect; }

    void Open() {
        went_on = 0;
        // The old panel goes first, or its texts and buttons could be found in place of the new
        // one's.
        if (panel) panel->GetObject().Destroy();
        panel = engine::Layouts::Build<AssetBundlePatcher>(canvas);
    }
    std::string Loaded(const std::string& name) {
        return engine::ReadFile(engine::DataFolder() / "AssetBundle" / name).value_or("none");
    }

    std::map<std::string, std::string> server;  // files by path
    int went_on = 0;
    engine::Ref<AssetBundlePatcher> panel;
};

TEST_F(PatcherTest, LoadsWhatIsMissingOnceAndGoesOn) {
    // The server is asked for the escaped name, while the manifest and the file on the disk have a
    // plain space.
    server = {{"/art/a%20b.png", "first"}, {"/c.txt", "second"}};
    server["/md5.csv"] = Line("/art/a b.png", "first") + Line("/c.txt", "second");
    Open();
    ASSERT_TRUE(Says(engine::Terms::Text("download_main_btn_down")));
    Press("btn_DualType_Right");
    ASSERT_TRUE(
        Until([&] { return panel->GetState() == AssetBundlePatcher::DownloadState::DownloadComplete; }));
    // A further second, in which a login that went on twice would be noticed.
    world.StepFor(1);
    EXPECT_EQ(went_on, 1);
    EXPECT_EQ(Loaded("art/a b.png"), "first");
    EXPECT_EQ(Loaded("c.txt"), "second");
    EXPECT_EQ(Loaded("md5.csv"), server["/md5.csv"]);

    // The second time no button is pressed: everything fits the manifest, and the login goes on by
    // itself.
    Open();
    EXPECT_TRUE(Until([&] { return went_on == 1; })) << "nothing is left to load";
}

TEST_F(PatcherTest, KeepsNothingThatIsNotWhatTheManifestSays) {
    // Both words have five bytes, so the size fits and the hash has to find the fault.
    server = {{"/a", "wrong"}, {"/b", "right"}};
    server["/md5.csv"] = Line("/a", "right") + Line("/b", "right");
    Open();
    ASSERT_TRUE(Says(engine::Terms::Text("download_main_btn_down")));
    Press("btn_DualType_Right");
    ASSERT_TRUE(Says(engine::Terms::Text("download_error")));
    EXPECT_EQ(Loaded("a"), "none");
    // The manifest isn't stored after a failure, although "/b" was right. It is kept once the
    // whole load has succeeded, as below.
    EXPECT_EQ(Loaded("md5.csv"), "none");

    server["/a"] = "right";
    Press("btn_DualType_Right");  // try again
    ASSERT_TRUE(
        Until([&] { return panel->GetState() == AssetBundlePatcher::DownloadState::DownloadComplete; }));
    EXPECT_EQ(Loaded("a"), "right");
    EXPECT_EQ(Loaded("md5.csv"), server["/md5.csv"]);
}

TEST_F(PatcherTest, WithoutAServerTheLoginGoesOn) {
    // No files were given to the server, so the manifest itself is answered with 404. That must
    // neither stop the player from logging in nor leave the panel on the screen.
    Open();
    EXPECT_TRUE(Until([&] { return went_on == 1; }));
    EXPECT_FALSE(panel->GetObject().ActiveInTree());
}

}  // namespace
}  // namespace app
