/*
 * Checks how pictures from the web are fetched, kept in memory or in a folder, and handed to
 * callbacks. A scripted HTTP service supplies the answers, so no test needs the network, and
 * callbacks write lines to a log that the tests compare. The handle returned by Get must be kept,
 * because dropping it cancels the callback. An empty handle means that the matter was settled
 * inside the call.
 */
#include "engine/content/web_pictures.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/http/scripted_http.h"

namespace engine {
namespace {

using testing::ElementsAre;

constexpr const char* kAddress = "https://pictures.example/a.png";

class WebPicturesTest : public testing::Test {
protected:
    // The picture is 3 by 2, which is why successful lines in the log end in 3, the width. Tests
    // add more specific answers where they need something else.
    WebPicturesTest() { http.Answer("pictures.example", Picture(3, 2).EncodePng()); }
    auto Note(const std::string& who) {
        return [this, who](const Sprite& picture, const std::string& key) {
            log.push_back(who + " " + key + " " + std::to_string(static_cast<int>(picture.NativeSize().x)));
        };
    }
    auto Failure() {
        return [this](const std::string&) { log.push_back("failed"); };
    }
    // Waits for a total number of lines, counting those already in the log.
    void WaitFor(size_t lines) {
        DrainMainQueueUntil([&] { return log.size() >= lines; });
    }

    ScriptedHttp http;
    std::vector<std::string> log;
};

TEST_F(WebPicturesTest, KeepsPicturesInMemoryOrOnDisk) {
    const TempFolder folder;
    WebPictures in_memory, on_disk(folder.Path() / "cache");
    for (WebPictures* one : {&in_memory, &on_disk}) {
        WebPictures& pictures = *one;
        log.clear();
        const size_t asked = http.Requests().size();
        const WebPictures::Load load = pictures.Get(kAddress, "a.png", Note("first"));
        EXPECT_TRUE(log.empty());
        WaitFor(1);
        EXPECT_FALSE(pictures.Get(kAddress, "a.png", Note("second"))) << "it completes inside the call";
        EXPECT_THAT(log, ElementsAre("first a.png 3", "second a.png 3"));
        EXPECT_EQ(http.Requests().size(), asked + 1);
        if (one == &on_disk) {
            // A second object on the same folder has nothing in memory, so this load must come
            // from the file. The unchanged number of requests proves it.
            WebPictures next_run(folder.Path() / "cache");
            const WebPictures::Load again = next_run.Get(kAddress, "a.png", Note("third"));
            EXPECT_EQ(log.size(), 2u) << "it is decoded beside the frames";
            WaitFor(3);
            EXPECT_EQ(http.Requests().size(), asked + 1);
        }
        pictures.Clear();
        EXPECT_TRUE(pictures.Find("a.png").Empty());
    }
}

// Others choose their portraits, and no place shows one large.
TEST_F(WebPicturesTest, AFolderKeepsSmallPicturesAndOnlySoMany) {
    const TempFolder folder;
    // Pictures of 80 by 40 shrink to 20 by 10 to fit the longest side.
    const PictureLimits limits{.longest_side = 20, .most_bytes = 3000};
    for (int i = 0; i < 8; ++i) {
        Picture picture(80, 40);
        for (int x = 0; x < 80 * 40; ++x) picture.Row(0)[x] = 0xFF000000 | uint32_t(x * x * (i + 7919));
        http.Answer(std::to_string(i), picture.EncodePng());
        // A new object in each round must judge the folder by its files, having no memory of
        // earlier rounds.
        WebPictures pictures(folder.Path(), limits);
        const auto load =
            pictures.Get("https://pictures.example/" + std::to_string(i), std::to_string(i), Note("row"));
        WaitFor(log.size() + 1);
        EXPECT_EQ(log.back(), "row " + std::to_string(i) + " 20");
        // Picture 0 is made 9 hours old and picture 7 only 2, so the order of age doesn't depend
        // on how fast the test runs. The file must exist by the time the callback has run, or this
        // call would throw.
        last_write_time(folder.Path() / std::to_string(i),
                        std::filesystem::file_time_type::clock::now() - std::chrono::hours(9 - i));
    }
    uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder.Path())) bytes += file.file_size();
    EXPECT_LE(bytes, 3000u);
    // The lower bound shows that the folder was trimmed, not emptied. The oldest file has gone and
    // the newest remains, stored in its reduced size.
    EXPECT_GT(bytes, 1000u);
    const auto newest = Picture::Load(folder.Path() / "7");
    ASSERT_TRUE(newest);
    EXPECT_EQ(newest->Height(), 10);
    EXPECT_FALSE(std::filesystem::exists(folder.Path() / "0"));
}

TEST_F(WebPicturesTest, AFileThatCantBeReadIsFetchedAgain) {
    const TempFolder folder;
    ASSERT_TRUE(WriteFile(folder.Path() / "a.png", "damaged"));
    WebPictures pictures(folder.Path());
    const WebPictures::Load load = pictures.Get(kAddress, "a.png", Note("row"));
    WaitFor(1);
    EXPECT_THAT(log, ElementsAre("row a.png 3"));
    // The damaged file has been replaced by a readable one, so the next run needn't fetch it.
    EXPECT_TRUE(Picture::Load(folder.Path() / "a.png"));
}

TEST_F(WebPicturesTest, ALatePictureNeverReachesAReusedRow) {
    WebPictures pictures;
    http.Hold();
    WebPictures::Load row = pictures.Get(kAddress, "old", Note("row"), Failure());
    // Assigning the new load drops the old handle, and with it the callback for "old", as happens
    // when a list row is reused. Holding the answers makes sure that both requests are still open.
    row = pictures.Get("https://pictures.example/b.png", "new", Note("row"), Failure());
    WebPictures::Load hidden = pictures.Get(kAddress, "old", Note("hidden"), Failure());
    hidden = nullptr;
    http.Release();
    WaitFor(1);
    // One more drain gives a stray callback the chance to show itself before the log is compared.
    DrainMainQueue();
    EXPECT_THAT(log, ElementsAre("row new 3"));
}

TEST_F(WebPicturesTest, FailuresAreToldOnce) {
    WebPictures pictures;
    http.Answer("missing", [](const HttpRequest&) { return ScriptedHttp::Status(404); });
    http.Answer("broken", "<html>no picture</html>");
    const auto missing = pictures.Get("https://pictures.example/missing", "1", Note("1"), Failure());
    const auto broken = pictures.Get("https://pictures.example/broken", "2", Note("2"), Failure());
    // The picture has 3 * 2 = 6 pixels, one more than this limit allows.
    WebPictures portraits({}, {.most_pixels = 5});
    const auto large = portraits.Get(kAddress, "4", Note("4"), Failure());
    WaitFor(3);
    // An address that isn't on the web is refused inside the call, so the fourth line needs no
    // wait.
    EXPECT_FALSE(pictures.Get("file:///etc/passwd", "3", Note("3"), Failure()));
    EXPECT_THAT(log, ElementsAre("failed", "failed", "failed", "failed"));
}

TEST_F(WebPicturesTest, FilesAreNamedByTheAddress) {
    // A name has 64 characters before its extension. The extension is taken from the address in
    // lower case; with a query behind it, ".png" is used.
    EXPECT_EQ(WebPictures::FileName("https://a/b.JPG").substr(64), ".jpg");
    EXPECT_EQ(WebPictures::FileName("https://a/b.jpg?size=2").substr(64), ".png");
    EXPECT_NE(WebPictures::FileName("https://a/1.png"), WebPictures::FileName("https://a/2.png"));
}

}  // namespace
}  // namespace engine
