// Decisions of the login that need no run of the game.
#include "app/text/program.h"
#include "engine/ui/testing.h"
#include "login/app_version.h"
#include "login/bundle_downloader.h"
#include "login/game_config_file.h"
#include "login/login_by_orvane.h"
#include "login/patch_language_csv.h"
#include "login/start_up.h"
#include "login/web_list.h"
#include "tests/harness/log/errors.h"
#include "tests/login/login_test.h"

namespace app {
namespace {

TEST(LoginRulesTest, VersionsDemandUpdates) {
    // Both limits include the version they name: 2.0.5 must update when 2.0.5 is forced. The
    // forced limit goes before the recommended one. Parts count as numbers from the left, so 2.1.0
    // is newer than 2.0.150. An own version without exactly three parts demands nothing, even
    // against 3.0.0, and a limit that cannot be read, such as "three", drops out while the other
    // still counts.
    const struct {
        const char *own, *recommended, *forced;
        UpdateNeed need;
    } cases[] = {
        {"2.0.5", "2.0.4", "2.0.4", UpdateNeed::None},
        {"2.0.5", "2.0.5", "2.0.4", UpdateNeed::Recommended},
        {"2.0.5", "2.0.5", "2.0.5", UpdateNeed::Forced},
        {"2.0.5", "1.0.0", "2.0.5.9", UpdateNeed::Forced},
        {"2.1.0", "0.0.1", "2.0.150", UpdateNeed::None},
        {"2.0", "3.0.0", "3.0.0", UpdateNeed::None},
        {"2.0.5.1", "3.0.0", "3.0.0", UpdateNeed::None},
        {"2.0.5", "", "", UpdateNeed::None},
        {"2.0.5", "3.0.0", "three", UpdateNeed::Recommended},
        {"2.0.5", "", "2.0.5", UpdateNeed::Forced},
    };
    for (const auto& c : cases)
        EXPECT_EQ(CheckAppVersion(c.own, c.recommended, c.forced), c.need) << c.own << " " << c.forced;
}

TEST(LoginRulesTest, TheTimeUntilAnAccountComesBackHasItsLargestParts) {
    // 90061 s is 86400 + 3600 + 60 + 1, and the last second is dropped: seconds appear only when
    // less than an hour is left.
    EXPECT_EQ(GetWithdrawalTime(90'061), "1 d 01 h 01 min");
    EXPECT_EQ(GetWithdrawalTime(3'600), "01 h 00 min");
    EXPECT_EQ(GetWithdrawalTime(60), "1 min 00 s");
    EXPECT_EQ(GetWithdrawalTime(59), "59 s");
}

TEST(LoginRulesTest, TheConfigurationFileChangesOnlyWhatItSays) {
    harness::ExpectError("game configuration:1");
    harness::ExpectError("_HistoryDateCount");
    GameConfig config;
    const std::string qa = config.web_roots[int(SERVERZONE::QA)];
    EXPECT_FALSE(ReadGameConfigFile("no file", config));
    // GAMEINFO without serverinfo is refused as a whole, so the count stays at 10 instead of 3.
    EXPECT_FALSE(
        ReadGameConfigFile("<a><GAMEINFO><_bookmarkCount>3</_bookmarkCount></GAMEINFO></a>", config));
    EXPECT_EQ(config.bookmarkCount, 10);
    EXPECT_TRUE(ReadGameConfigFile(R"(<any><serverinfo>
          <server_url_real>https://check.test</server_url_real><useMaintenance> TRUE </useMaintenance>
          <down_msg>New felt</down_msg></serverinfo>
        <GAMEINFO><_bookmarkCount>7</_bookmarkCount><_HistoryDateCount>many</_HistoryDateCount></GAMEINFO></any>)",
                                   config));
    EXPECT_EQ(config.web_roots[int(SERVERZONE::REAL)], "https://check.test");
    EXPECT_EQ(config.web_roots[int(SERVERZONE::QA)], qa);
    EXPECT_TRUE(config.is_maintenance);
    EXPECT_EQ(config.maintenance_message, "New felt");
    EXPECT_EQ(config.bookmarkCount, 7);
    EXPECT_EQ(config.HistoryDateCount, 30);
    // Reading the file raised this flag. It is static, so it is cleared in the same step as it is
    // checked.
    EXPECT_TRUE(std::exchange(ThisRun::isBlock, false));
}

// No game runs here. The tests put components on the canvas of TestScreen and step its world
// themselves, and a temporary data folder keeps them from the real preferences.
class OnDeviceTest : public testing::Test, protected engine::TestScreen {
protected:
    OnDeviceTest() {
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        engine::StoredPreferences().DeleteAll();
        engine::SetLogWritten(false);
    }
    engine::TempFolder folder;
    engine::ScriptedDevice device;
    engine::ScriptedHttp http;
};

TEST_F(OnDeviceTest, DownloadedTextsReplaceTheProgramsOwn) {
    const std::string before = engine::Terms::Text("update_later");
    const auto copy = engine::DataFolder() / "Localize" / "Localize.csv";
    PatchLanguageCSV& patch = canvas.Add<PatchLanguageCSV>();
    patch.PatchCSV("missing.csv");
    world.Step(0);
    EXPECT_EQ(engine::Terms::Text("update_later"), before);

    http.Answer("old.csv", "key,EN\nupdate_later,Old\n");
    http.Answer("new.csv", "key,EN\nupdate_later,Some other time\n");
    ProcessRole::Set(session::Role::lobby);
    // Holds the replies back so that both requests are under way together; the text of the later
    // one has to win.
    http.Hold();
    patch.PatchCSV("old.csv");
    patch.PatchCSV("new.csv");
    EXPECT_FALSE(std::filesystem::exists(copy));
    http.Release();
    world.Step(0);
    EXPECT_EQ(engine::Terms::Text("update_later"), "Some other time");
    EXPECT_EQ(engine::Terms::Text("update_now"), "Update") << "others stay";
    EXPECT_TRUE(std::filesystem::exists(copy)) << "for the other windows";

    ProcessRole::Set(session::Role::phone);
    // Terms are shared by the whole process, so the first text is merged back for the tests that
    // follow.
    engine::Terms::Merge("key,EN\nupdate_later," + before + "\n", "test");
}

TEST_F(OnDeviceTest, ListsAreLoadedOnlyWhenTheServiceHasNewerOnes) {
    WebList::ForgetOthers();
    http.Answer("", R"({"result":0,"list":[{"no":1}]})");
    EXPECT_FALSE(kRPShop.IsCurrent(7));
    kRPShop.Load(7, &canvas);
    world.Step(0);
    EXPECT_TRUE(kRPShop.IsCurrent(7));
    // The number is the version the service names: a list loaded as 7 is out of date once 8 is
    // asked for.
    EXPECT_FALSE(kRPShop.IsCurrent(8));
    EXPECT_EQ(kRPShop.Content(), R"([{"no":1}])");

    http.Answer("", R"({"result":0})");
    // The same reply without a list is judged differently: kBanner stays out of date and is loaded
    // again, while kDailybonus counts as loaded.
    for (const WebList& list : {kBanner, kDailybonus}) list.Load(1, &canvas);
    world.Step(0);
    EXPECT_FALSE(kBanner.IsCurrent(1)) << "an empty one is loaded again";
    EXPECT_TRUE(kDailybonus.IsCurrent(1));

    // The device now belongs to another zone.
    GameConfig::Current().SetGameUrlzone(SERVERZONE::CHECK);
    WebList::ForgetOthers();
    EXPECT_FALSE(kRPShop.IsCurrent(0));
    GameConfig::Current() = GameConfig();
}

TEST_F(OnDeviceTest, TheIntroSpeaksTheDevicesLanguage) {
    // A stored choice wins over the device: with 4 stored, a Japanese device keeps 4. Otherwise
    // the language decides, for zh together with the region (TW 2, CN 3), and fr gets 1, the same
    // as ko.
    const struct {
        int stored;  // 0: nothing
        const char *language, *region;
        int chosen;
    } cases[] = {{0, "ja", "JP", 5}, {0, "zh", "TW", 2}, {0, "zh", "CN", 3}, {0, "ko", "KR", 1},
                 {0, "fr", "FR", 1}, {4, "ja", "JP", 4}, {3, "ja", "JP", 3}};
    for (const auto& c : cases) {
        engine::StoredPreferences().DeleteAll();
        if (c.stored) engine::StoredPreferences().SetInteger("Global_IntroLanguage", c.stored);
        device.facts.language = c.language;
        device.facts.region = c.region;
        ChooseIntroLanguage();
        EXPECT_EQ(engine::StoredPreferences().GetInteger("Global_IntroLanguage"), c.chosen) << c.language;
        EXPECT_EQ(engine::Terms::CurrentIndex() + 1, c.chosen);
    }
    engine::Terms::SetLanguage("EN");
}

TEST(LoginRulesTest, FileSizesHaveTheirLargestUnit) {
    // A unit begins at its full size, so 1023 stays in bytes and 1024 is 1 KB. 1572864 is 1.5
    // times 1048576; 1330000000 / 1073741824 is about 1.2387, shown as 1.24.
    const std::pair<int64_t, const char*> cases[] = {{0, "0 Bytes"},
                                                     {1023, "1023Bytes"},
                                                     {1024, "1 KB"},
                                                     {1'572'864, "1.5 MB"},
                                                     {1'330'000'000, "1.24 GB"}};
    for (const auto& [bytes, text] : cases) EXPECT_EQ(BundleDownloader::GetFileSize(bytes), text);
}

TEST_F(OnDeviceTest, ADownloadThatFailsIsNoFullBar) {
    const auto download = std::make_shared<engine::ContentPacks::Download>();
    download->total = 200;
    const engine::Ref<engine::Image> bar = canvas.Add<engine::Image>();
    const engine::Ref<engine::Text> percent = canvas.AddChild("percent").Add<engine::Text>();
    // Empty until the callback comes, so a download that never reports its end fails the test too.
    std::optional<bool> whole;
    percent->Start(
        BundleDownloader::CheckDownload(download, bar, percent, true, [&](bool all) { whole = all; }));
    download->loaded = 113;
    world.Step(0.02);
    // 113 of 200 is 0.565; the text shows it as whole percent, 56.
    EXPECT_FLOAT_EQ(bar->Shown(), 0.565f);
    EXPECT_EQ(percent->Get(), "56%");
    download->state = engine::ContentPacks::Download::State::Failed;
    world.Step(0.02);
    EXPECT_EQ(whole, false);
}

}  // namespace
}  // namespace app
