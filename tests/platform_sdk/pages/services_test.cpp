#include <stdlib.h>

#include "engine/content/background.h"
#include "engine/data/dates.h"
#include "platform_sdk/services/gps_manager.h"
#include "platform_sdk/services/local_push_manager.h"
#include "platform_sdk/services/platform_manager.h"
#include "platform_sdk/services/web_load_texture_manager.h"
#include "tests/harness/log/errors.h"
#include "tests/net/session/recording_host.h"
#include "tests/platform_sdk/sdk_test.h"

namespace orvane {
namespace {

using engine::Picture;
using engine::Sprite;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class ServicesTest : public SdkTest {
protected:
    // The text must be a readable date, since the result is used unchecked. It may carry its own
    // offset, as the reminder tests do with "+09:00".
    void SetTime(const std::string& utc) {
        world.clock.SetUtcTicks(engine::TicksSinceYear1(*engine::ReadDate(utc)));
    }
    session::RecordingHost host;
};

// --- Reminders

class ReminderTest : public ServicesTest {
protected:
    ReminderTest() {
        setenv("TZ", "UTC-9", 1);  // nine hours ahead
        tzset();
    }
    // The zone belongs to the whole process, so it is taken back for the tests that follow.
    ~ReminderTest() override {
        unsetenv("TZ");
        tzset();
    }
    // Minutes until the reminders of a tournament, both times in the player's zone.
    std::vector<int> Reminders(const std::string& now, const std::string& start, bool at_night) {
        SetTime(now + "+09:00");
        const auto reminders = LocalPushManager::Instance();
        reminders->SetTournamentLocalPush("Sunday", 12345,
                                          engine::UnixSeconds(*engine::ReadDate(start + "+09:00")), at_night);
        std::vector<int> minutes;
        for (const auto& entry : notifications.scheduled)
            minutes.push_back(static_cast<int>(std::lround(entry.second.seconds / 60)));
        // The entries come in the order of their numbers, and the one ending in 05 precedes the
        // one ending in 20 although it rings later.
        std::ranges::sort(minutes);
        // Leaves nothing for the next call in the same test, and checks on the way that cancelling
        // finds both reminders.
        reminders->CancelTournamentLocalPush(12345);
        EXPECT_THAT(notifications.scheduled, IsEmpty());
        return minutes;
    }
};

TEST_F(ReminderTest, ComeTwentyAndFiveMinutesBefore) {
    EXPECT_THAT(Reminders("2024-01-05 12:00:00", "2024-01-05 13:00:00", true), ElementsAre(40, 55));
    // Twenty minutes before would already be past, so only the later reminder is left.
    EXPECT_THAT(Reminders("2024-01-05 12:00:00", "2024-01-05 12:10:00", true), ElementsAre(5));
    EXPECT_THAT(Reminders("2024-01-05 12:00:00", "2024-01-05 11:00:00", true), IsEmpty());
    EXPECT_THAT(notifications.channels, ElementsAre("game_channel0", "news_channel2", "reminder_channel1"));
}

TEST_F(ReminderTest, LetPlayersSleep) {
    // The reminders would ring at 07:50 and 08:05, and both still count as night.
    EXPECT_THAT(Reminders("2024-01-05 07:00:00", "2024-01-05 08:10:00", false), IsEmpty());
    EXPECT_THAT(Reminders("2024-01-05 07:00:00", "2024-01-05 08:10:00", true), ElementsAre(50, 65));
    EXPECT_THAT(Reminders("2024-01-05 21:00:00", "2024-01-05 22:03:00", false), ElementsAre(43, 58));
    // Each reminder is judged by its own time, not by the start: 21:46 is kept and 22:01 dropped.
    // In the line above, 21:43 and 21:58 both pass.
    EXPECT_THAT(Reminders("2024-01-05 21:00:00", "2024-01-05 22:06:00", false), ElementsAre(46));
}

TEST_F(ReminderTest, RegisteringAgainReplacesThem) {
    SetTime("2024-01-05 03:00:00");
    const auto start = engine::UnixSeconds(*engine::ReadDate("2024-01-05 05:00:00"));
    for (int i = 0; i < 2; ++i) LocalPushManager::Instance()->SetTournamentLocalPush("A", 1, start, true);
    // Two reminders, not four: the second call takes the place of the first.
    EXPECT_EQ(notifications.scheduled.size(), 2u);
}

// A desktop forgets them with the program.
TEST_F(ReminderTest, OutliveTheProgram) {
    SetTime("2024-01-05 03:00:00");
    const auto start = engine::UnixSeconds(*engine::ReadDate("2024-01-05 04:00:00"));
    LocalPushManager::Instance()->SetTournamentLocalPush("A", 1, start, true);
    // Imitates a restart. The scheduled list is emptied as a desktop would lose it, and the step
    // lets the removal take effect before Instance() is asked again. The clock has to be set
    // before that, because the new object schedules what is still ahead.
    const auto opened_again_at = [&](const char* time) {
        notifications.scheduled.clear();
        LocalPushManager::Instance()->RemoveObject();
        world.Step(0);
        SetTime(time);
        LocalPushManager::Instance();
        return notifications.scheduled;
    };
    const auto left = opened_again_at("2024-01-05 03:50:00");
    // Number 105 is tournament 1 followed by 05. Its twin at 03:40 is past by now, and 03:55 is
    // 300 seconds away.
    ASSERT_THAT(left, ElementsAre(testing::Key(105)));
    EXPECT_NEAR(left.at(105).seconds, 300, 1);
    EXPECT_THAT(left.at(105).notification.text, testing::HasSubstr("A"));
    LocalPushManager::Instance()->CancelTournamentLocalPush(1);
    EXPECT_THAT(opened_again_at("2024-01-05 03:51:00"), IsEmpty());
}

TEST_F(ReminderTest, AreCancelledByTheirStoredNumbers) {
    const auto reminders = LocalPushManager::Instance();
    engine::Preferences& stored = engine::StoredPreferences();
    SetTime("2024-01-05 12:00:00+09:00");
    const auto at = [](const char* time) { return engine::UnixSeconds(*engine::ReadDate(time)); };
    reminders->SetTournamentLocalPush("A", 12345, at("2024-01-05 13:00:00+09:00"), false);
    // At 08:10 both reminders would fall into the night. The ones already scheduled for the
    // earlier start stay.
    reminders->SetTournamentLocalPush("A", 12345, at("2024-01-06 08:10:00+09:00"), false);  // changes nothing
    EXPECT_EQ(stored.GetText("tourny_12345"), "1234520,1234505");
    EXPECT_THAT(notifications.scheduled, ElementsAre(testing::Key(1234505), testing::Key(1234520)));

    // Parts that are no numbers are skipped, and the number that can be read is cancelled,
    // whichever tournament it was made for.
    stored.SetText("tourny_7", "x,,1234520");  // of an earlier run
    reminders->CancelTournamentLocalPush(7);
    EXPECT_THAT(notifications.scheduled, ElementsAre(testing::Key(1234505)));
    // The entry is emptied but not deleted, so the fallback "absent" isn't used. Cancelling an
    // unknown tournament doesn't create an entry.
    EXPECT_EQ(stored.GetText("tourny_7", "absent"), "");
    reminders->CancelTournamentLocalPush(8);
    EXPECT_FALSE(stored.Has("tourny_8"));
}

TEST_F(ReminderTest, ANameIsNoMarkupOnTheDesktop) {
    engine::ScriptedProcesses processes;
    engine::Notifications::Native().Schedule({"Soon", "<a href='x'>Q&A</a>", "news"}, 1);
    world.StepFor(2);
    // The text is the last argument of the started process. "&" and "<" are escaped, which is
    // enough to keep a tag from opening; ">" stays.
    EXPECT_EQ(processes.running.at(1).back(), "&lt;a href='x'>Q&amp;A&lt;/a>");
}

// --- Pictures of the service

class TextureTest : public ServicesTest {
protected:
    TextureTest() {
        // Banners kept on disk by an earlier test would answer without a download and spoil the
        // counts.
        std::filesystem::remove_all(engine::DataFolder() / "CachingBannerImage");
        // The picture is 2 wide, so a width of 2 means that it has arrived.
        http.Answer("https://pictures.test/", Picture(2, 2).EncodePng());
    }
    // How wide the picture is that arrives; 0 for an empty one, -1 for no answer.
    int Width(const std::string& key) {
        int width = -1;
        const auto load = WebLoadTextureManager::Instance()->LoadTextrueByKey(
            key, "https://pictures.test/", [&](const Sprite& picture, const std::string& of) {
                // Every load may answer once only, so a second call finds width already changed.
                EXPECT_EQ(width, -1) << "answered twice";
                EXPECT_EQ(of, key);
                width = static_cast<int>(picture.NativeSize().x);
            });
        Arrive();
        return width;
    }
    int BannerWidth(const std::string& key) {
        int width = -1;
        const auto load = WebLoadTextureManager::Instance()->LoadTextrue(
            key, "https://pictures.test/",
            [&](const Sprite& picture) { width = static_cast<int>(picture.NativeSize().x); });
        Arrive();
        return width;
    }
    size_t Downloads() const { return Requests("pictures.test").size(); }
    static bool Kept(const char* file) { return std::filesystem::exists(engine::DataFolder() / file); }

private:
    void Arrive() {
        world.StepFor(0.1);
        // Decoding may still run after the reply is there. The marker passes through the
        // background and then the main queue, so it comes true only behind the work queued before
        // it.
        bool decoded = false;  // after what waits in the background
        engine::InBackground([&] { engine::PostToMain([&] { decoded = true; }); });
        EXPECT_TRUE(engine::DrainMainQueueUntil([&] { return decoded; }));
    }
};

TEST_F(TextureTest, ANewVersionReplacesTheOldOne) {
    EXPECT_EQ(Width("cimg_12345_2.png"), 2);
    // The second load comes from the disk, hence the single download.
    EXPECT_EQ(Width("cimg_12345_2.png"), 2);
    EXPECT_EQ(Downloads(), 1u);
    EXPECT_EQ(Width("cimg_12345_3.png"), 2);
    EXPECT_FALSE(Kept("CachingImage/cimg_12345_2.png"));
    EXPECT_TRUE(Kept("CachingImage/cimg_12345_3.png"));
    // The name without its version is the key, and the number after the last underscore is the
    // value. The folder's name in front keeps it apart from other preferences.
    EXPECT_EQ(engine::StoredPreferences().GetInteger("CachingImage_cimg_12345"), 3);
    EXPECT_FALSE(engine::StoredPreferences().Has("cimg_12345"));

    // Red and blue differ in name, so one must not push the other out although both are version 1.
    for (const char* key : {"tagicon_a_red_1.png", "tagicon_a_blue_1.png"}) Width(key);
    EXPECT_TRUE(Kept("CachingImage/tagicon_a_red_1.png")) << "the same version of another picture";
}

TEST_F(TextureTest, OnlySomePicturesAreKeptAsPng) {
    // The ending alone doesn't decide: "series_a_1.png" is kept as JPEG among the images but as
    // PNG among the banners. The first bytes of each file tell the format.
    for (const char* key : {"tagicon_a_1.png", "tagicon_b_1.jpg", "series_a_1.png"}) Width(key);
    for (const char* key : {"series_a_1.png", "series"}) BannerWidth(key);
    for (const auto& [file, start] : {std::pair("CachingImage/tagicon_a_1.png", "\x89PNG"),
                                      {"CachingImage/tagicon_b_1.jpg", "\xFF\xD8"},
                                      {"CachingImage/series_a_1.png", "\xFF\xD8"},
                                      {"CachingBannerImage/series_a_1.png", "\x89PNG"},
                                      {"CachingBannerImage/series", "\xFF\xD8"}})
        EXPECT_TRUE(engine::ReadFile(engine::DataFolder() / file).value_or("").starts_with(start)) << file;
    // A JPEG under a name ending in .png can still be read back. The count stays at the five
    // downloads made above.
    EXPECT_EQ(Width("series_a_1.png"), 2);
    EXPECT_EQ(Downloads(), 5u);
}

TEST_F(TextureTest, NamesFromServersStayInTheirFolder) {
    // None of these may become a path or a request. They are answered with an empty picture, which
    // gives width 0.
    for (const char* key :
         {"", "../../a_b_1.png", "/etc/a_b_1.png", ".._b_1.png", "a\\b_1.png", "no_ending_1"}) {
        EXPECT_EQ(Width(key), 0) << key;
    }
    // Banners fail differently: the callback isn't called at all, so the width stays -1. A 404
    // from the server ends the same two ways.
    EXPECT_EQ(BannerWidth("../a.png"), -1);
    EXPECT_EQ(Downloads(), 0u);

    http.Answer("/gone", [](auto&) { return ScriptedHttp::Status(404); });
    EXPECT_EQ(Width("gone_1_1.png"), 0);
    EXPECT_EQ(BannerWidth("gone.png"), -1);
    EXPECT_EQ(Width("a b&c_1.png"), 2);
    // The key is escaped before it joins the address, or its "&" and space would change the
    // request.
    EXPECT_EQ(http.Requests().back().url, "https://pictures.test/a%20b%26c_1.png");
}

TEST_F(TextureTest, BannersStayForTheMonth) {
    // The date of the last clearing. 31 March is still in the same month, so the banner survives
    // until Initialize runs in April and stores the new date.
    engine::StoredPreferences().SetText("clear_web_bannerimage", "2024-03-01 00:00:00");
    SetTime("2024-03-31 23:00:00");
    EXPECT_EQ(BannerWidth("series.png"), 2);
    EXPECT_TRUE(Kept("CachingBannerImage/series.png"));
    SetTime("2024-04-01 00:00:00");
    WebLoadTextureManager::Instance()->Initialize();  // as at the next start
    EXPECT_FALSE(Kept("CachingBannerImage/series.png"));
    EXPECT_EQ(engine::StoredPreferences().GetText("clear_web_bannerimage"), "2024-04-01 00:00:00");
}

// --- Portraits

class UploadTest : public ServicesTest {
protected:
    // Permission and a picture are there from the start, so each test takes away or changes only
    // what it is about.
    UploadTest() {
        permissions.granted[engine::Permissions::Kind::Pictures] = true;
        gallery.picture = Picture(500, 500);
        http.Answer("/blob", R"({"result":0,"ver":3,"name":"cimg_7_3.png"})");
    }
    // What was heard of.
    std::vector<PlatformManager::Upload> Upload() {
        std::vector<PlatformManager::Upload> heard;
        PlatformManager::Instance()->UploadUserImage("https://web.test/blob",
                                                     [&](const auto& upload) { heard.push_back(upload); });
        world.StepFor(0.1);
        return heard;
    }
    engine::ScriptedPermissions permissions;
};

TEST_F(UploadTest, SendsASmallPortrait) {
    const auto heard = Upload();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(heard[0].result, 0);
    EXPECT_EQ(heard[0].name, "cimg_7_3.png");
    // The picture of 500 was made smaller before it was sent.
    EXPECT_EQ(heard[0].picture.Width(), 240);
    const std::string body = Requests("/blob").at(0).body;
    EXPECT_THAT(body, HasSubstr("name=\"userNo\"\r\nContent-Type: multipart/form-data\r\n\r\n7\r\n"));
    EXPECT_THAT(body, HasSubstr("name=\"image\"; filename=\"image.png\""));
    // The waiting sign is put up twice and taken down once.
    EXPECT_THAT(host.Take(), ElementsAre("wait 10 image", "wait 10 image", "hide"));
}

TEST_F(UploadTest, TellsWhatTheServerRefuses) {
    // The server's own refusal is passed on unchanged, while a reply that can't be read becomes
    // -1.
    http.Answer("/blob", R"({"result":-12})");
    EXPECT_EQ(Upload().at(0).result, -12);
    http.Answer("/blob", "what?");
    EXPECT_EQ(Upload().at(0).result, -1);
    http.Answer("/blob", R"({"result":0})");
    EXPECT_EQ(Upload().at(0).result, -1) << "a portrait without a name";
}

TEST_F(UploadTest, AClubPictureGoesWithTheKeyOfTheMoment) {
    // A club's picture succeeds without a name in the reply, unlike a portrait.
    http.Answer("/blob", R"({"result":0})");
    int result = -1;
    PlatformManager::Instance()->UploadClubImage("https://web.test/blob", 55,
                                                 [&](const auto& upload) { result = upload.result; });
    // Set after the call but before the world moves. The body must hold this key, so it has to be
    // read when the request is made and not when the upload is asked for.
    host.facts.session_key = "after-reconnecting";
    world.StepFor(0.1);
    EXPECT_EQ(result, 0);
    EXPECT_THAT(Requests("/blob").at(0).body,
                testing::AllOf(HasSubstr("after-reconnecting"), HasSubstr("\r\n55\r\n")));
    EXPECT_THAT(host.Take(), IsEmpty());
}

TEST_F(UploadTest, EndsQuietlyWithoutAPicture) {
    // An empty picture stands for a player who picked nothing. The callback stays silent, but the
    // waiting sign must still be hidden.
    gallery.picture = {};
    EXPECT_THAT(Upload(), IsEmpty());
    EXPECT_THAT(host.Take(), ElementsAre("wait 10 image", "hide"));
    permissions.granted.clear();
    // Without permission the call itself says no, and nothing is sent.
    EXPECT_FALSE(PlatformManager::Instance()->UploadUserImage("https://web.test/blob", {}));
    EXPECT_THAT(Requests("/blob"), IsEmpty());
}

TEST_F(UploadTest, ANewPickEndsTheOneBefore) {
    // Replies are held back so that the first upload is still under way when the second begins.
    // After the release only one callback may be heard.
    http.Hold();
    int heard = 0;
    for (int i = 0; i < 2; ++i) {
        PlatformManager::Instance()->UploadUserImage("https://web.test/blob", [&](const auto&) { ++heard; });
        world.StepFor(0.1);
    }
    http.Release();
    world.StepFor(0.1);
    EXPECT_EQ(heard, 1);
}

// --- The device's place

TEST_F(ServicesTest, ThePlaceOfAnAddress) {
    // The key would travel readable over plain http, so the request is refused and an error
    // logged.
    harness::ExpectError("No key goes to");
    const auto gps = GPSManager::Instance();
    gps->DoGetLocationInfoByIP("http://places.test/check", "key");
    EXPECT_THAT(Requests("places.test"), IsEmpty());
    // No JSON, nulls and a missing longitude all leave the place unknown. Half a position doesn't
    // count.
    for (const char* reply : {"nowhere", R"({"latitude":null,"longitude":null})", R"({"latitude":1.5})"}) {
        http.Answer("places.test", reply);
        gps->DoGetLocationInfoByIP("https://places.test/check", "key");
        world.StepFor(0.1);
        EXPECT_FALSE(gps->isLoadComplete) << reply;
    }
    http.Answer("places.test", R"({"latitude":37.5665,"longitude":126.978})");
    gps->DoGetLocationInfoByIP("https://places.test/check", "key");
    world.StepFor(0.1);
    EXPECT_TRUE(gps->isLoadComplete);
    EXPECT_EQ(gps->longititude, 126.978);
    // A place found by address doesn't pass for one from the device.
    EXPECT_EQ(GPSManager::GetGPSType(), _e_gps::none);
}

}  // namespace
}  // namespace orvane
