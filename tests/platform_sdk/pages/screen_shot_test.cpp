/*
 * Covers pictures of hands from drawing to file name. TakePrefabSnapshot stacks objects into one
 * picture and saves it in the gallery, or in the folder the player chose through SetDownloadPath.
 * The other functions build names from a hand's data and make them fit for files. Saving and
 * choosing answer through callbacks, so the world has to be stepped before a result is looked at.
 */
#include "platform_sdk/services/screen_shot_manager.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/content/background.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "engine/ui/surface.h"
#include "engine/ui/testing.h"

namespace orvane {
namespace {

using Hand = ScreenShotManager::Hand;
using packets::_e_currency;
using packets::_e_si_no;
using packets::tour::_e_tour_type;

// Background work runs on the main thread while a Stage lives, so stepping the world is enough to
// finish a picture.
struct Stage : engine::TestScreen {
    Stage() { engine::KeepBackgroundOnMain(true); }
    ~Stage() { engine::KeepBackgroundOnMain(false); }
};

TEST(ScreenShotTest, StacksThePartsOnBlack) {
    Stage screen;
    engine::ScriptedGallery gallery;
    engine::Object& part = screen.canvas.AddChild("part");
    part.SetSize({40, 10});
    std::vector<bool> saved;
    const auto done = [&](bool worked) { saved.push_back(worked); };
    // Each part comes with its height, and the last argument is the scale. The null part leaves a
    // gap of 5, so the height is (30 + 5 + 10) * 2 = 90 and the width 40 * 2 = 80.
    ScreenShotManager::TakePrefabSnapshot({{&part, 30}, {nullptr, 5}, {&part, 10}}, "a/b", done, 2);
    screen.world.StepFor(0.1);
    EXPECT_EQ(part.Size().y, 10);

    const auto picture = engine::Picture::Decode(gallery.saved["KRV/a_b.png"]);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Width(), 80);
    EXPECT_EQ(picture->Height(), 90);
    EXPECT_EQ(picture->Pixel(5, 5).a, 255);

    // Null parts alone make no picture, and that is answered with false, as is a gallery that
    // doesn't save.
    ScreenShotManager::TakePrefabSnapshot({{nullptr, 5}}, "nothing", done);
    gallery.saves = false;
    ScreenShotManager::TakePrefabSnapshot({{&part, 30}}, "full", done);
    screen.world.StepFor(0.1);
    EXPECT_THAT(saved, testing::ElementsAre(true, false, false));
}

TEST(ScreenShotTest, PicturesGoWhereThePlayerWantsThem) {
    Stage screen;
    engine::ScriptedGallery gallery;
    const engine::TempFolder folder;
    engine::Object& part = screen.canvas.AddChild("part");
    part.SetSize({40, 10});
    const auto choose = [&](const std::filesystem::path& path) {
        gallery.folder = path;
        // A value that none of the checks accepts for a refusal.
        int answer = 1000;
        ScreenShotManager::SetDownloadPath([&](int result) { answer = result; });
        screen.world.StepFor(0.1);
        return answer;
    };
    // Positive for a folder that exists, 0 for one that doesn't, -2 when no path was chosen.
    EXPECT_GT(choose(folder.Path()), 0);
    EXPECT_EQ(choose(folder.Path() / "gone"), 0);
    EXPECT_EQ(choose({}), -2);
    // The two failed choices have not replaced the first folder. The callback may be empty.
    ScreenShotManager::TakePrefabSnapshot({{&part, 10}}, "hand", {});
    screen.world.StepFor(0.1);
    EXPECT_TRUE(std::filesystem::exists(folder.Path() / "hand.png"));
    EXPECT_TRUE(gallery.saved.empty());
    // The folder goes with this test, so its path must not be left for later ones.
    engine::StoredPreferences().Delete("HandHistoryPath");
}

TEST(ScreenShotTest, NamesAHand) {
    // POSIX counts west as positive, so this zone is nine hours ahead of UTC.
    setenv("TZ", "UTC-9", 1);
    tzset();
    const Hand cash{.game = _e_si_no::HO_NORMAL,
                    .money = _e_currency::gold,
                    .small_blind = 100,
                    .big_blind = 200,
                    .number = 12345,
                    .date = "2024-01-01 18:04:05",
                    .in_big_blinds = true};
    // The lobby's date is UTC and moves to the player's zone: 18:04 becomes 03:04 on the next day.
    // In the game it is taken as it stands.
    EXPECT_EQ(ScreenShotManager::SetFileNameLobby(cash), "NLH_C100_C200_#12345_2024-01-02_030405_bb");
    EXPECT_EQ(ScreenShotManager::SetFileNameInGame(cash), "NLH_C100_C200_#12345_2024-01-01_180405_bb");

    Hand other = cash;
    other.game = _e_si_no::HO_TOURNEY_SECOND;
    other.tournament = _e_tour_type::mtt_game_poker_chip;
    other.money = _e_currency::poker_chip;
    // A date that can't be read is kept as text, with the slash replaced.
    other.date = "today/now";
    EXPECT_EQ(ScreenShotManager::SetFileNameLobby(other), "MTT_100_200_#12345_today_now_bb");
    EXPECT_EQ(ScreenShotManager::SetFileNameInGame(other), "MTT_P100_P200_#12345_today_now_bb");
    // Here the buy-in and its multiple take the place of the blinds.
    other.tournament = _e_tour_type::png_game;
    other.buy_in = "1.5K";
    other.multiple = 3;
    EXPECT_EQ(ScreenShotManager::SetFileNameInGame(other), "PNG_1.5Kx3_#12345_today_now_bb");
    unsetenv("TZ");
    tzset();
}

TEST(ScreenShotTest, FileNamesHoldWhatFilesCan) {
    // A run of unfit characters becomes one underscore, and dots at the end count as unfit. A dot
    // inside a name stays.
    for (const auto& [text, name] : {std::pair("a/b", "a_b"),
                                     {"a//:b", "a_b"},
                                     {"a...", "a_"},
                                     {"a/..", "a_"},
                                     {"..", "_"},
                                     {"a.b", "a.b"}})
        EXPECT_EQ(ScreenShotManager::SanitizeFilename(text), name);
}

}  // namespace
}  // namespace orvane
