/*
 * These tests drive the cropping of pictures, their loading from the web and the animation of
 * cards against a scripted HTTP server, with stored data in a folder of their own. The loads are
 * asynchronous: a test starts one, drains the main queue until a callback has counted it, and then
 * compares counters, visible parts and the number of requests made. Requests are counted from the
 * start of a test, so a picture that comes without a new one was kept from before.
 */
#include "engine/anim/figure.h"
#include "engine/base/main_queue.h"
#include "engine/http/scripted_http.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/cards/spine_helper.h"
#include "ui/widgets/pictures/image_loader_utility.h"
#include "ui/widgets/pictures/texture_tools.h"
#include "ui/widgets/pictures/web_image_loader.h"
#include "ui/widgets/pictures/web_texture_manager.h"

namespace ui {
namespace {

using engine::Picture;
using engine::Ref;

class PicturesTest : public WidgetTest {
protected:
    // Members are made before the constructor's body runs, so the folder exists by now, and no
    // test has stored anything yet.
    PicturesTest() { setenv("XDG_DATA_HOME", folder.Path().c_str(), 1); }

    engine::TempFolder folder;
    engine::ScriptedHttp http;
};

// Each pixel says where it lies.
Picture Map(int width, int height) {
    // A coordinate has to fit into a byte. From 256 on it would wrap to 0, and two places would
    // look alike; the widest map here has 200.
    Picture map(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            map.SetPixel(x, y, {static_cast<uint8_t>(x), static_cast<uint8_t>(y), 0, 255});
    return map;
}

TEST_F(PicturesTest, CropsTheMiddleInTheWantedShape) {
    struct Case {
        int width, height, to_width, to_height;
        engine::Color first, last;
    };
    // From 200x100 to a square, the middle 100x100 is kept, which begins at x = 50. Every second
    // pixel is taken, so the last one comes from 50 + 49 * 2 = 148 and 49 * 2 = 98. From 60x107,
    // (107 - 60) / 2 = 23.5 rows go at the top, hence the first green of 23.
    for (const Case& c :
         {Case{200, 100, 50, 50, {50, 0, 0}, {148, 98, 0}}, Case{60, 107, 40, 40, {0, 23, 0}, {59, 82, 0}},
          Case{20, 10, 40, 20, {0, 0, 0}, {19, 9, 0}}, Case{7, 5, 7, 5, {0, 0, 0}, {6, 4, 0}}}) {
        const Picture cropped =
            TextureTools::ResampleAndCrop(Map(c.width, c.height), c.to_width, c.to_height);
        ASSERT_EQ(cropped.Width(), c.to_width);
        ASSERT_EQ(cropped.Height(), c.to_height);
        const engine::Color first = cropped.Pixel(0, 0),
                            last = cropped.Pixel(c.to_width - 1, c.to_height - 1);
        EXPECT_EQ(first, c.first) << c.width;
        // Scaling may round either way at the far edge, so the last pixel has a tolerance of one.
        EXPECT_NEAR(last.r, c.last.r, 1) << c.width;
        EXPECT_NEAR(last.g, c.last.g, 1) << c.width;
    }
    EXPECT_TRUE(TextureTools::ResampleAndCrop({}, 10, 10).Empty());
    EXPECT_EQ(QRCodeMaker::generateQR("uid 12").NativeSize(), (engine::Vec2{256, 256}));
}

TEST_F(PicturesTest, LoaderShowsWhatItWaitsForAndGetsItWhenSeen) {
    http.Answer("good", Map(4, 4).EncodePng());
    const Ref<WebImageLoader> loader = Build<WebImageLoader>();
    const auto shows = [&] {
        std::string parts;
        for (const char* part : {"_image", "_obj_Default", "_loading"})
            if (loader->GetObject().Find(part)->Active()) parts += part;
        return parts;
    };
    int failed = 0, loaded = 0;
    const auto load = [&](const char* address) {
        loader->Set(
            address, [&](const engine::Sprite&) { ++loaded; }, [&] { ++failed; });
    };
    // Nothing is scripted for this address, so it fails, but only once the queue is drained.
    load("https://pictures.example/missing");
    EXPECT_EQ(shows(), "_obj_Default_loading");
    engine::DrainMainQueueUntil([&] { return failed == 1; });
    EXPECT_EQ(shows(), "_obj_Default");
    // A file address is refused within the call: the count rises without draining the queue.
    load("file:///etc/passwd");
    EXPECT_EQ(failed, 2);

    loader->GetObject().SetActive(false);
    load("https://pictures.example/good");
    // The one request is that for the missing picture. Neither the file address nor the hidden
    // loader has asked for anything.
    EXPECT_EQ(http.Requests().size(), 1u);
    loader->GetObject().SetActive(true);
    engine::DrainMainQueueUntil([&] { return loaded == 1; });
    EXPECT_EQ(shows(), "_image");
    // The second time the callback runs within the call, and the requests stay at two.
    load("https://pictures.example/good");
    EXPECT_EQ(loaded, 2);
    EXPECT_EQ(http.Requests().size(), 2u);
}

TEST_F(PicturesTest, StoredPicturesAreFoundAgainAndGrowOld) {
    http.Answer("good", Map(4, 4).EncodePng());
    const Ref<engine::Image> image = Build<engine::Image>("<Image/>");
    int loaded = 0;
    const auto load = [&] {
        ImageLoaderUtility::LoadImage("https://pictures.example/good.png", image, [&] { ++loaded; });
    };
    load();
    // The cancelled load has made its request but must not call back. Otherwise the count below
    // would be 3, not 2.
    ImageLoaderUtility::CancelActiveLoad(image);
    load();
    engine::DrainMainQueueUntil([&] { return loaded > 0; });
    load();
    EXPECT_EQ(loaded, 2);
    EXPECT_EQ(http.Requests().size(), 2u);

    const std::filesystem::path stored = engine::DataFolder() / "pictures";
    // Takes the first entry, so a picture must have been stored by the loads above.
    const std::filesystem::path file = std::filesystem::directory_iterator(stored)->path();
    const auto after = [&](std::chrono::hours age) {
        // Setting the time of writing back stands in for waiting. The younger age has to be tried
        // first, as the older one deletes the file.
        std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() - age);
        WebTextureManager::DeleteExpiredCache(stored);
        return std::filesystem::exists(file);
    };
    EXPECT_TRUE(after(std::chrono::hours(24 * 29)));
    EXPECT_FALSE(after(std::chrono::hours(24 * 30 + 1)));
}

TEST_F(PicturesTest, CardsKeepTheBackOfTheirDeck) {
    const Ref<engine::Figure> card = Build<engine::Figure>(
        "<Node class='Figure' animations='playercard'><Image name='back'/><Image name='front'/></Node>");
    const auto back = [&] { return card->GetObject().Find("back")->Get<engine::Image>()->SpriteName(); };
    SpineHelper::PlayAnimation(card, SpineHelper::ANIM_HOLE_CARD_FOLD_USER_CLOSE, false, true, 501);
    EXPECT_EQ(SpineHelper::GetCurrentAnimationName(card), SpineHelper::ANIM_HOLE_CARD_FOLD_USER_CLOSE);
    const std::string blue = back();
    SpineHelper::PlayEndFrame(card, SpineHelper::ANIM_HOLE_CARD_SELECT_ME, false, 502);
    EXPECT_NE(back(), blue);
    EXPECT_EQ(SpineHelper::GetCurrentAnimationName(card), SpineHelper::ANIM_HOLE_CARD_SELECT_ME);
    // An unknown clip leaves the current one in place.
    SpineHelper::PlayAnimation(card, "no such clip", false, true, 502);
    EXPECT_EQ(SpineHelper::GetCurrentAnimationName(card), SpineHelper::ANIM_HOLE_CARD_SELECT_ME);
    // Without a card there is nothing to compare; the call just has to return.
    SpineHelper::PlayAnimation({}, SpineHelper::ANIM_COMM_RABBIT, false, true, 500);
}

}  // namespace
}  // namespace ui
