/*
 * Draws reels to a canvas in memory and judges the pixels, so that clipping, translated words,
 * dimming and smearing are tested by what a player would see. Shots taken before and after a
 * change are compared, where need be by counting pixels with a margin. The last test follows the
 * speed from frame to frame instead. Two environment variables make the tests save pictures to
 * look at, on which no check depends.
 */
#include "engine/content/terms.h"
#include "engine/draw/canvas.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

class ReelsDrawingTest : public testing::Test, protected TestReels {
protected:
    // Every shot has a canvas of its own. Pixel places in the tests count from the corner of the
    // cropped part: (0, 0) is (20, 400) on the screen.
    engine::Picture Shot() {
        const auto screen = engine::Canvas::InMemory(720, 1280);
        screen->Begin(1, {122, 58, 26});
        ui.Draw(*screen);
        screen->End();
        return screen->Shot().Cropped(20, 400, 680, 480);
    }
};

TEST_F(ReelsDrawingTest, OnlyUnclippedLooksReachOutOfTheWindow) {
    for (const bool unclipped : {false, true}) {
        Build("columns='3' rows='3'");
        At(1).symbolPool->SetTable(SymbolTable::Parse(
            fmt::format("<symbols><symbol id='1' letter='A' plate='slot-held'>"
                        "<look type='Hit' pose='Vanish' unclipped='{}'/></symbol></symbols>",
                        unclipped),
            "test"));
        // Row 2 is the top one, next to the upper edge of the window.
        At(1).ChangeMainSymbol(2, "1");
        const engine::Picture before = Shot();
        At(1).GetMainSymbol(2)->SetVisual(SymbolVisualType::Hit);  // it grows as it vanishes
        world.StepFor(0.2);
        const engine::Picture after = Shot();
        int changed = 0;
        // Looks at 220 pixels of one line above the window, over the middle reel. Only a look that
        // isn't clipped may change more than 100 of them.
        for (int x = 230; x < 450; ++x) changed += before.Pixel(x, 8) == after.Pixel(x, 8) ? 0 : 1;
        EXPECT_EQ(changed > 100, unclipped);
        group->GetObject().Destroy();
    }
}

TEST_F(ReelsDrawingTest, RibbonsFollowTheLanguage) {
    Build("columns='3' rows='3'");
    At(1).symbolPool->SetTable(SymbolTable::Parse(
        "<symbols><symbol id='1' letter='A' word='slot_word_collect'/></symbols>", "test"));
    At(1).ChangeMainSymbol(2, "1");
    const std::string english = Shot().EncodePng();
    engine::Terms::SetLanguage("KO");
    EXPECT_NE(Shot().EncodePng(), english);
    // The language is set for the whole program, so it has to go back before other tests draw. The
    // same bytes as at first show that nothing of the other language stays behind.
    engine::Terms::SetLanguage("EN");
    EXPECT_EQ(Shot().EncodePng(), english);
}

// SHEET=sheet.png shows them: at rest, with a win, at speed, and on light reels.
TEST_F(ReelsDrawingTest, SymbolsAreDimmedLitAndSmeared) {
    Build("columns='5' rows='3'");
    // One list for each reel, from the lowest row up.
    const std::vector<std::vector<std::string>> ids{
        {"5", "1", "6"}, {"8", "1", "2"}, {"3", "7", "10"}, {"6", "1", "8"}, {"9", "11", "4"}};
    for (int32 i = 0; i < 5; ++i)
        for (int32 row = 0; row < 3; ++row) At(i).ChangeMainSymbol(row, ids[size_t(i)][size_t(row)]);
    At(4).GetMainSymbol(1)->SetValue("25K");
    engine::Picture sheet(1360, 960);
    const engine::Picture idle = Shot();
    sheet.Paste(idle, 0, 0);

    // All are dimmed first and the winners lit afterwards; the other way round the dimming would
    // replace their look.
    for (int32 i = 0; i < 5; ++i) At(i).SetVisualAllSymbols(SymbolVisualType::Disable);
    for (const auto& [reel, row] : {std::pair{0, 1}, {1, 1}, {2, 2}, {3, 1}})
        At(reel).GetMainSymbol(row)->SetVisual(SymbolVisualType::Hit);
    At(4).AddStickyMainSymbol(1, "11").SetValue("1.5M");
    world.StepFor(0.2);
    const engine::Picture won = Shot();
    sheet.Paste(won, 680, 0);
    const auto brightness = [](engine::Color c) { return c.r + c.g + c.b; };
    // The middle of an "A" in the lowest row, which didn't win, and the edge of a cell that did.
    int dimmed = 0;
    // Of these 10,000 pixels more than 500 must have lost over 30 in the sum of their three
    // colours.
    for (int y = 340; y < 440; ++y)
        for (int x = 30; x < 130; ++x)
            dimmed += brightness(idle.Pixel(x, y)) > brightness(won.Pixel(x, y)) + 30 ? 1 : 0;
    EXPECT_GT(dimmed, 500);
    EXPECT_GT(brightness(won.Pixel(13, 240)), brightness(idle.Pixel(13, 240)) + 100);

    At(4).RemoveAllStickySymbols(true);
    group->StartSpin();
    world.StepFor(0.6);
    const engine::Picture fast = Shot();
    sheet.Paste(fast, 0, 480);
    // Counts the places where the brightness jumps by more than 60 from a pixel to the one below.
    // Smearing along the movement evens out such steps, so at speed fewer than a third may be
    // left.
    const auto edges = [&](const engine::Picture& picture) {
        int count = 0;
        for (int y = 20; y < 459; ++y)
            for (int x = 20; x < 660; x += 3)
                count += std::abs(brightness(picture.Pixel(x, y)) - brightness(picture.Pixel(x, y + 1))) > 60
                             ? 1
                             : 0;
        return count;
    };
    EXPECT_LT(edges(fast), edges(idle) / 3);

    group->GetObject().Destroy();
    Build("columns='3' rows='3' ground='slot-reel-ivory'", "1008");
    sheet.Paste(Shot(), 680, 480);
    if (const char* file = std::getenv("SHEET")) sheet.SavePng(file);
}

// FILM=film.png shows a reel of three rows, picture by picture.
TEST_F(ReelsDrawingTest, ReelsGatherSpeedAndLoseItWithoutAJolt) {
    for (const int32 rows : {1, 3, 5}) {
        Build(fmt::format("columns='5' rows='{}'", rows));
        const char* file = rows == 3 ? std::getenv("FILM") : nullptr;
        // Five lines of 24 pictures for the 120 frames, with a small gap between them. Frame 25
        // goes to (134, 484), the second place of the second line.
        engine::Picture film(134 * 24, 484 * 5);
        // Begins with standstill, so the first jolt is measured too.
        std::vector<float> speeds{0};
        for (int frame = 0; frame < 120; ++frame) {
            if (frame == 0) group->StartSpin();
            if (frame == 40) group->StopSpin({{0, 0, 11, 0}});
            world.Step(1.0 / 60);
            // Movement in a frame, divided by the cell height and times 60, gives cells per
            // second. It is negative while the reel spins.
            if (At(0).IsBusy()) speeds.push_back(At(0).DeltaSpeed() / At(0).symbolSize.y * 60);
            if (file) film.Paste(Shot().Cropped(0, 0, 132, 480), frame % 24 * 134, frame / 24 * 484);
        }
        if (file) film.SavePng(file);
        EXPECT_LT(*std::min_element(speeds.begin(), speeds.end()), -14);
        for (size_t i = 1; i < speeds.size(); ++i)
            EXPECT_LT(std::abs(speeds[i] - speeds[i - 1]), 3.5f) << rows << " rows, frame " << i;
        group->GetObject().Destroy();
    }
}

}  // namespace
}  // namespace slots
